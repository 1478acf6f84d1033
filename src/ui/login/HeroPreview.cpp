/*
 * Shows a hero's picture, job title and up to two animated effects, which it looks up by job and
 * sex. The choice of control for each effect can also depend on the screen.
 */
#include "ui/login/HeroPreview.h"

#include "engine/runtime/text.h"

namespace login {

namespace {

struct Effect {
    const char* name = ""; // empty: no effect
    int frames = 0;
};
struct HeroEffects {
    Effect first, second;
    bool crossOnSelection = false; // on the selection screen, the second control plays `first`
};
struct JobEffects {
    HeroEffects man, woman;
};
// The rows follow the job numbers from HeroKind::warrior on, because show uses the job as an
// index.
constexpr JobEffects effectsByJob[]{
    {{{"zhanshinan", 5}, {"zhanshiquan", 6}}, {{"zhanshinv", 5}, {}}},
    {{{"fashihuoqiu", 6}, {"fashiyouhuoqiu", 6}}, {{"fazhang", 6}, {"nvhuoqiu", 6}, true}},
    {{{"daoshihuofu", 5}, {"daoshishanzi", 6}, true}, {{"nvdaoshijian", 6}, {"nvdaoshihuofu", 6}, true}},
};

void play(Q8Animation& animation, Effect effect) {
    if (effect.frames == 0) return animation.stop();
    animation.setBgImage(effect.name, toText(effect.frames));
    animation.start();
}

}

HeroPreview::HeroPreview(Screen screen, Q8Component& picture, Q8Animation& first, Q8Animation& second, Q8Component* jobTitle)
    : screen(screen), picture(picture), effects{&first, &second}, jobTitle(jobTitle) {
    picture.touchable = false;
}

void HeroPreview::show(HeroKind hero) {
    // `shown` starts as sex 0 and job 0, so a first call with that hero changes nothing.
    if (std::exchange(shown, hero) == hero) return;
    picture.setBgImage(formatText("login_hero%d%d", hero.isMale() ? HeroKind::male : HeroKind::female, hero.job), "1");
    if (jobTitle) jobTitle->setBgImage(formatText("login_jobtl%d", hero.job), "1");
    // The table has no row for other jobs, so this must come before the lookup.
    if (!hero.hasKnownJob()) return;
    const JobEffects& ofJob = effectsByJob[hero.job - HeroKind::warrior];
    const HeroEffects& own = hero.isMale() ? ofJob.man : ofJob.woman;
    const bool crosses = own.crossOnSelection && screen == Screen::selection;
    // For a female mage, crossing puts "fazhang" on the second control and "nvhuoqiu" on the
    // first.
    play(*effects[crosses], own.first);
    play(*effects[!crosses], own.second);
}

}
