#pragma once

#include "engine/component/Q8Animation.h"
#include "engine/runtime/types.h"

namespace login {

// The sex and job of a character, in the protocol's numbers.
struct HeroKind {
    static constexpr i8 male = 1, female = 2;
    static constexpr i8 warrior = 1, mage = 2, taoist = 3;

    i8 sex = 0, job = 0;
    bool isMale() const { return sex == male; } // every other number is drawn as a woman
    bool hasKnownJob() const { return job >= warrior && job <= taoist; }
    bool operator==(const HeroKind&) const = default;
};

// A character's full picture with its effects and, if `jobTitle` isn't null, the title of its job.
class HeroPreview {
public:
    enum class Screen { selection, creation };
    HeroPreview(Screen, Q8Component& picture, Q8Animation& first, Q8Animation& second, Q8Component* jobTitle);

    void show(HeroKind); // does nothing if this hero is shown already

private:
    const Screen screen;
    Q8Component& picture;
    std::array<Q8Animation*, 2> effects;
    Q8Component* jobTitle;
    HeroKind shown;
};

}
