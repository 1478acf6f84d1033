#pragma once

#include "engine/display/AssetManager.h"
#include "engine/display/MissingPicture.h"

#include <memory>
#include <string>
#include <vector>

// A placeholder for a missing picture: a labelled box in development builds, null in others.
std::unique_ptr<MissingPicture> standInFor(const std::string& picture);

// The atlases in which a layout's controls look up their pictures. They stay loaded as long as this object exists.
struct Atlases {
    static constexpr std::string_view BASE_ATLAS_NAME = "ui_base", UI_ATLAS_NAME = "ui_miniui";
    Atlases() = default;
    explicit Atlases(const std::string& own, const std::string& append = {});

    enum class Search { appendFirst, baseFirst }; // which atlas is searched next after `own`
    TextureRef find(std::string_view picture, Search = Search::appendFirst) const;
    // For a picture that need not exist: tools/screencheck doesn't report it as missing.
    TextureRef findOptional(std::string_view picture, Search = Search::appendFirst) const;

    bool drawable() const { return own.drawable() && append.drawable(); }

    AtlasHandle own, append, base;
};

// Names a control's pictures. A name "atlas:name" takes them from that atlas. The index text, `star`, has three forms:
//   "1,11,21"     the pictures name_1, name_11, name_21; the index divided by ten is the state
//   "#x,y,w,h"    the picture `name`, stretched about that centre
//   ""            the picture `name`, for controls that draw their skin themselves
// If the name contains "#mir#", the picture name_1 is drawn next to its mirror image.
struct Skin {
    std::string name, star;
    bool operator==(const Skin&) const = default;

    bool stretches() const { return star.starts_with('#'); }
    bool mirrors() const { return !stretches() && name.find("#mir#") != name.npos; }
    Rect centre() const;                  // the centre rectangle of a stretching skin
    std::vector<int> indices() const;     // ascending
    std::string picture(int index) const; // empty when the index text doesn't list it
};

// Draws one state of a skin behind a control.
class Background final : public Container {
public:
    void show(const Skin&, int state, const Atlases&);
    void fit(Point size);  // resizes a stretching skin; other pictures keep their size
    Image* single() const; // null unless the skin is a single picture

private:
    template <class Kind> Kind& add(TextureRef);
    DisplayObject* hitOwn(Point) override;

    std::vector<std::unique_ptr<Image>> pieces;
    GridImage* stretched = nullptr;
    std::unique_ptr<MissingPicture> missing;
    bool blocksTouches = false; // all of `area` takes touches, not only the pictures
    Rect area;
};
