#pragma once

#include "engine/display/AtlasHandle.h"

#include <array>
#include <optional>

// The pictures of one pack: a dress, a weapon, a wing, a monster or an NPC. All creatures that wear it share one FigureLook.
class FigureLook {
public:
    enum Kind { dress, weapon, wing, monster, npc };
    enum Action { stand, walk, run, attack, skill, fight, magic, beaten, die, hold, actions };
    static constexpr int drawnDirections = 5; // the other three are mirror images

    static std::shared_ptr<FigureLook> of(Kind, int id);
    FigureLook(Kind kind, int id) : kind(kind), id(id) {}

    using Clip = std::vector<TextureRef>;         // picture 1 first; empty when the pack has none
    const Clip* clip(Action, int drawnDirection); // null while it loads; the first call starts loading

private:
    struct Slot {
        AtlasHandle atlas;
        std::optional<Clip> pictures;
    };
    const Kind kind;
    const int id;
    std::array<std::array<Slot, drawnDirections>, actions> slots;
};

// The pictures whose names are `prefix` and a number, sorted by number from 1 on. A missing picture is null.
std::vector<TextureRef> numberedPictures(const AtlasHandle&, std::string_view prefix);
