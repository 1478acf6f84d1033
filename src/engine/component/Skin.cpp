/*
 * Turns picture names into textures by searching a chain of atlases, and builds a control's
 * background from them. Background::show asks the Skin which of its forms applies, fetches the
 * textures through Atlases::find and adds one piece for each. It rebuilds the pieces from nothing,
 * and a size given to fit earlier isn't applied to the new ones, so fit has to follow show.
 */
#include "engine/component/Skin.h"

#include "engine/component/Layout.h"
#include "engine/display/MissedPictures.h"
#include "engine/runtime/development.h"
#include "engine/runtime/text.h"

std::unique_ptr<MissingPicture> standInFor(const std::string& picture) {
    return development::isOn ? std::make_unique<MissingPicture>(picture) : nullptr;
}

Atlases::Atlases(const std::string& ownName, const std::string& appendName) {
    AssetManager& assets = AssetManager::getme();
    base = assets.loadUIVmpk(BASE_ATLAS_NAME);
    own = assets.loadForDialog(ownName);
    append = assets.loadForDialog(appendName);
}

TextureRef Atlases::find(std::string_view picture, Search search) const {
    TextureRef found = findOptional(picture, search);
    const bool ofLayout = !base.name().empty(); // a control made in code has no atlases until it is put into a dialog
    if (found || ofLayout) MissedPictures::note(picture, found != nullptr);
    return found;
}

// A name such as "shop:icon" replaces the first step only: the atlas shop is tried instead of own,
// then the rest of the chain is searched for "icon". The UI atlas comes last in both search
// orders.
TextureRef Atlases::findOptional(std::string_view picture, Search search) const {
    AssetManager& assets = AssetManager::getme();
    const std::size_t colon = picture.find(':');
    const std::string_view name = colon == picture.npos ? picture : picture.substr(colon + 1);
    TextureRef found = colon == picture.npos ? own.texture(name) : assets.getTextureInAtlas(picture.substr(0, colon), name);
    if (!found && search == Search::appendFirst) found = append.texture(name);
    if (!found) found = assets.getTextureInAtlas(BASE_ATLAS_NAME, name);
    if (!found && search == Search::baseFirst) found = append.texture(name);
    return found ? found : assets.getTextureInAtlas(UI_ATLAS_NAME, name);
}

// Needs a stretching skin: the leading '#' is cut off, so "#7,7,7,7" is read as 7,7,7,7. With an
// empty index text, substr would throw.
Rect Skin::centre() const { return readRect(std::string_view{star}.substr(1)); }

std::vector<int> Skin::indices() const {
    std::vector<int> all;
    if (star.empty() || stretches()) return all;
    for (const std::string_view index : splitText(star, ',')) all.push_back(leadingInt(index));
    // show adds the pieces in this order, so "21,1,11" and "1,11,21" draw alike.
    std::ranges::sort(all);
    return all;
}

// The suffix is the entry's own text, not the number parsed from it. Without an index text, only
// index 1 has a picture.
std::string Skin::picture(int index) const {
    if (name.empty() || stretches()) return {};
    if (star.empty()) return index == 1 ? name : "";
    for (const std::string_view listed : splitText(star, ','))
        if (leadingInt(listed) == index) return name + '_' + std::string{listed};
    return {};
}

template <class Kind> Kind& Background::add(TextureRef texture) {
    auto piece = std::make_unique<Kind>(std::move(texture));
    // The reference stays valid when the vector grows, because the vector holds pointers and the
    // piece itself doesn't move.
    Kind& made = *piece;
    addChild(*pieces.emplace_back(std::move(piece)));
    return made;
}

void Background::show(const Skin& skin, int state, const Atlases& atlases) {
    pieces.clear();
    // It pointed into the pieces just destroyed, and fit would use it.
    stretched = nullptr;
    missing.reset();
    blocksTouches = false;

    if (skin.stretches()) {
        if (TextureRef texture = atlases.find(skin.name)) {
            stretched = &add<GridImage>(std::move(texture));
            stretched->setGrid(skin.centre());
        }
    } else if (skin.mirrors()) {
        if (const TextureRef texture = atlases.find(skin.name + "_1")) {
            add<Image>(texture);
            Image& mirrored = add<Image>(texture);
            mirrored.setMirrored(true);
            // The second half starts where the first ends: at 40 for a picture 40 wide.
            mirrored.setX(texture->framewidth);
        }
    } else if (skin.star.empty()) {
        // Leaving here also skips the placeholder below, since no picture was expected.
        return;
    } else {
        // A state counts as present if its first piece is listed. With "1,11", state 2 looks for
        // 21, doesn't find it and falls back to state 0, which draws index 1. In the loop, the
        // last digit numbers the pieces of a state, and indices ending in 0 are skipped.
        if (state != 0 && skin.picture(state * 10 + 1).empty()) state = 0;
        for (const int index : skin.indices())
            if (index / 10 == state && index % 10 != 0)
                if (TextureRef texture = atlases.find(skin.picture(index))) add<Image>(std::move(texture));
        // Smoothing would show the seams between the pieces.
        if (pieces.size() > 1)
            for (const auto& piece : pieces) piece->setSmooth(false);
    }
    if (!pieces.empty()) return;
    missing = standInFor(skin.name);
    if (missing) addChild(*missing);
    // A stretching picture would have covered the whole control, so the control takes touches even without it.
    blocksTouches = missing || skin.stretches();
}

DisplayObject* Background::hitOwn(Point own) { return blocksTouches && area.contains(own) ? this : Container::hitOwn(own); }

void Background::fit(Point size) {
    area = {0, 0, size.x, size.y};
    if (stretched) stretched->setSize(size.x, size.y);
    if (missing) missing->setSize(size.x, size.y);
}

// The next show destroys the image, so don't keep the pointer.
Image* Background::single() const { return pieces.size() == 1 ? pieces.front().get() : nullptr; }
