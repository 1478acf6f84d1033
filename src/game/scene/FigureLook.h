#pragma once

#include "engine/display/AtlasHandle.h"

#include <array>
#include <optional>

// The pictures of one pack: a dress, a weapon, a wing, a monster or an NPC. All who wear it share one, so a picture's name is looked
// up once, and what one of them has needed stays loaded for the others.
class FigureLook {
public:
    enum Kind { dress, weapon, wing, monster, npc };
    enum Action { stand, walk, run, attack, skill, fight, magic, beaten, die, hold, actions };
    static constexpr int drawnDirections = 5; // the other three are mirror images

    static std::shared_ptr<FigureLook> of(Kind, int id);
    FigureLook(Kind kind, int id) : kind(kind), id(id) {}

    using Clip = std::vector<TextureRef>;         // picture 1 first; empty when the pack has none
    const Clip* clip(Action, int drawnDirection); // null while it loads; the first call starts that

private:
    struct Slot {
        AtlasHandle atlas;
        std::optional<Clip> pictures;
    };
    const Kind kind;
    const int id;
    std::array<std::array<Slot, drawnDirections>, actions> slots;
};

// The pictures whose names are `prefix` and a number from 1, by that number. A gap is null.
std::vector<TextureRef> numberedPictures(const AtlasHandle&, std::string_view prefix);
