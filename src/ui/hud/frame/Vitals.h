#pragma once

#include "engine/component/Q8Animation.h"
#include "engine/component/Q8ProgressBar.h"
#include "ui/hud/frame/parts.h"

namespace hud {

// The player's portrait, level, life, magic, experience and fight power.
class Vitals final : public HudPage {
public:
    explicit Vitals(Q8Dialog& frame);

private:
    struct Orb {
        Q8Animation &liquid, &surface;
        void fill(int now, int most) const;
    };

    void stretchExperienceBar();
    void showHealth();
    void showExperience();
    void showLevel();
    void showFace();
    void showFightPower();
    void rise(i64 from);
    void onShow() override;

    const Orb life{get<Q8Animation>(523), get<Q8Animation>(525)}, magic{get<Q8Animation>(524), get<Q8Animation>(526)};
    Q8ProgressBar& experienceBar = get<Q8ProgressBar>(442);
    Q8Panel &experienceHolder = get<Q8Panel>(147), &portrait = get<Q8Panel>(44);
    Q8Panel &levelBadge = get<Q8Panel>(507), &rebirthBadge = get<Q8Panel>(504), &riseBanner = get<Q8Panel>(497);

    Image face;
    StripNumber experience{experienceHolder, {"expnum_1", 13, 20, "0123456789/"}, {10, -16}};
    StripNumber level{levelBadge, levelStrip, {0, 9}}, rebirths{rebirthBadge, levelStrip, {0, 9}};
    StripNumber fightPower{get<Q8Panel>(5), {"fpnumgp_1", 15, 22}, {174, 65}, 106};
    StripNumber rising{riseBanner, {"zdl_1", 22, 38}, {180, 30}}, gain{riseBanner, gainStrip, {0, 30}};
    Timer riseTimer;
};

}
