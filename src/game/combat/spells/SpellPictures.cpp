/*
 * Loads the pictures of spells and keeps one clip for each pack, stage and direction, so a
 * repeated request loads nothing again.
 */
#include "game/combat/spells/SpellPictures.h"

#include "game/scene/CreatureEffects.h"
#include "game/scene/FigureLook.h"

namespace combat {

SpellClip::SpellClip(int pack, std::string prefix) : atlas(loadMagic(pack, toText(pack))), prefix(std::move(prefix)) {}

const TextureRef& SpellClip::picture(int frame) {
    // The pictures are looked up once, at the first request after the pack has arrived.
    if (!isResolved && atlas.arrived()) {
        pictures = numberedPictures(atlas, prefix);
        isResolved = true;
    }
    return frame >= 0 && frame < std::ssize(pictures) ? pictures[std::size_t(frame)] : none;
}

SpellClip& SpellPictures::clip(int pack, std::string_view stage, int direction) {
    // The key only views the text of `stage`, which must therefore outlive the map.
    const std::tuple key{pack, stage, direction};
    if (const auto known = clips.find(key); known != clips.end()) return known->second;
    return clips.try_emplace(key, pack, std::string{stage} + (direction == anyDirection ? "" : toText(direction))).first->second;
}

}
