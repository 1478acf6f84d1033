#pragma once

#include "engine/display/AtlasHandle.h"

#include <map>

namespace combat {

// The pictures of one stage of a spell.
class SpellClip {
public:
    SpellClip(int pack, std::string prefix);
    const TextureRef& picture(int frame); // from 0; null while the pack is loading, and for a frame that it lacks

private:
    AtlasHandle atlas;
    std::string prefix;
    std::vector<TextureRef> pictures;
    bool isResolved = false;
    TextureRef none;
};

// The clips that were requested on this map. References to them stay valid.
class SpellPictures {
public:
    static constexpr int anyDirection = -1;
    SpellClip& clip(int pack, std::string_view stage, int direction = anyDirection); // `stage` must be a literal

private:
    std::map<std::tuple<int, std::string_view, int>, SpellClip> clips;
};

}
