#pragma once

#include "engine/component/Q8Animation.h"
#include "engine/runtime/types.h"

namespace login {

// What a player chooses for a role, in the protocol's numbers.
struct HeroKind {
    static constexpr i8 male = 1, female = 2;
    static constexpr i8 warrior = 1, mage = 2, taoist = 3;

    i8 sex = 0, job = 0;
    bool isMale() const { return sex == male; } // every other number is drawn as a woman
    bool hasKnownJob() const { return job >= warrior && job <= taoist; }
    bool operator==(const HeroKind&) const = default;
};

// A hero at full height, with the two effects that play around it, and the title of its job where the screen has a place for one.
class HeroPreview {
public:
    enum class Screen { selection, creation }; // their layouts place some heroes' effects the other way round
    HeroPreview(Screen, Q8Component& picture, Q8Animation& first, Q8Animation& second, Q8Component* jobTitle);

    void show(HeroKind); // doesn't restart the effects of the same hero

private:
    const Screen screen;
    Q8Component& picture;
    std::array<Q8Animation*, 2> effects;
    Q8Component* jobTitle;
    HeroKind shown;
};

}
