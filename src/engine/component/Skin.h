#pragma once

#include "engine/display/AssetManager.h"
#include "engine/display/MissingPicture.h"

#include <memory>
#include <string>
#include <vector>

// What stands in for a picture that doesn't exist: a named box in development builds, else null.
std::unique_ptr<MissingPicture> standInFor(const std::string& picture);

// Where the controls of one layout find their pictures. Whoever holds it keeps the atlases loaded.
struct Atlases {
    static constexpr std::string_view BASE_ATLAS_NAME = "ui_base", UI_ATLAS_NAME = "ui_miniui";
    Atlases() = default;
    explicit Atlases(const std::string& own, const std::string& append = {});

    enum class Search { appendFirst, baseFirst }; // after the own atlas
    TextureRef find(std::string_view picture, Search = Search::appendFirst) const;
    // For a picture that need not exist: the screen check doesn't report it as missing.
    TextureRef findOptional(std::string_view picture, Search = Search::appendFirst) const;

    AtlasHandle own, append, base;
};

// How a control looks, by name. "atlas:name" takes the pictures from that atlas. The index text tells the form:
//   "1,11,21"     the pictures name_1, name_11, name_21; each ten indices are one state
//   "#x,y,w,h"    the picture `name`, stretched about that centre
//   ""            the picture `name`, for controls that draw their skin themselves
// A name with "#mir#" in it is name_1 beside its mirror image.
struct Skin {
    std::string name, star;
    bool operator==(const Skin&) const = default;

    bool stretches() const { return star.starts_with('#'); }
    bool mirrors() const { return !stretches() && name.find("#mir#") != name.npos; }
    Rect centre() const;                  // of one that stretches
    std::vector<int> indices() const;     // ascending
    std::string picture(int index) const; // empty when the index text doesn't list it
};

// The pictures of a skin in one state, as they lie behind a control.
class Background final : public Container {
public:
    void show(const Skin&, int state, const Atlases&);
    void fit(Point size);  // what stretches follows the control; all else keeps its own size
    Image* single() const; // when the skin is one picture

private:
    template <class Kind> Kind& add(TextureRef);

    std::vector<std::unique_ptr<Image>> pieces;
    GridImage* stretched = nullptr;
    std::unique_ptr<MissingPicture> missing;
};
