/*
 * Presents a hero the player has gained, with its figure and its joint skill, while a bar runs for
 * about three seconds. A server code starts it, or a hero summary without a hero once the map and
 * the level are known. When the bar is full, the dialog reports the gain, closes and lets the
 * guide go on. A tap ends the presentation early and leads to the heroes' window, but not for the
 * first hero.
 */
#include "ui/hero/HeroOpenDialog.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/skillIds.h"
#include "game/guide/guideManager.h"
#include "game/hero/Heroes.h"
#include "game/hints/IconTip.h"
#include "game/hud/Hud.h"
#include "game/items/effects.h"
#include "game/login/Session.h"
#include "game/map/MapLoader.h"
#include "game/script/orders.h"

namespace hero {

namespace {

// The bar's steps last 50 ms each, so the bar takes 60 * 50 ms = 3 seconds.
constexpr int lastStep = 60;

// Centres the large frame in the holder and then raises it: a holder 600 high gives (600 - 1024) /
// 2 - 130 = -342.
PaperDoll::Style presentedIn(const Q8Panel& holder) {
    constexpr float frameSide = 1024, raisedBy = 130;
    return {.y = (holder.height() - frameSide) / 2 - raisedBy, .step = 200ms};
}

// The texts `heroDress` and `heroWeapon` contain the id of an item or the number of a look.
int lookOf(int itemId) {
    const stItemBase* row = items::getItemBase(itemId);
    return row ? row->looks : itemId;
}

// Remembers that the player has no hero, until the first map and the player's level are known.
struct DueHero : Scope, One<DueHero, Lifetime::role> {
    // The map and the level may come in either order, so each of them tries again.
    DueHero() {
        for (Signal<>* told : {&MapLoader::getme().mapchangefinish, &player.levelTold}) listen(*told, [this] { present(); });
    }
    void present() {
        // `isDue` is cleared only once the map and the level are known, so an early call loses
        // nothing. It is cleared even if the level is too low, and then only another summary can
        // bring the dialog.
        if (!Session::getme().ClientMapchangeComplete || player.level() == 0 || !std::exchange(isDue, false)) return;
        if (player.level() >= HERO_OPEN_FIRST) HeroOpenDialog::getme().showHeroOpen();
    }
    bool isDue = false;
    MainPlayer& player = MainPlayer::getme();
};

}

void HeroOpenDialog::listenToServer() {
    MsgProc::getme().on([](const HeroInfoDecoder& summary) {
        DueHero& due = DueHero::getme();
        // A later summary with a hero takes back what an earlier one without a hero left waiting.
        due.isDue = summary.btHeroJob <= 0;
        due.present();
    });
}

HeroOpenDialog::HeroOpenDialog() : Q8Dialog("heroOpen"), doll(figure, presentedIn(figure)) {
    firstGlow.stop();
    description.setWordWrap(true);
    description.setLeading(6);
    onTap([this] { goToWindow(); });
    onBack([this] { goToWindow(); });
    onCode(1, &HeroOpenDialog::onServerCode);
}

void HeroOpenDialog::onShow() {
    constexpr int levelOfTheButton = 30; // at this level, the HUD's hero button gets a dot
    const MainPlayer& player = MainPlayer::getme();
    combat::AutoPlay::getme().hold(*this);
    if (dialogIsShown("HeroDialog")) closeDialog("HeroDialog");
    if (player.level() == levelOfTheButton) hints::IconTip::getme().heroWaits = true;
    requestBaseInfo(player.currentHeroJob);
    // For a dialog opened without a hero. `showHeroActive` sets `job` before it calls `show`, so
    // this doesn't run a second time.
    if (job == 0) showHeroOpen();
}

void HeroOpenDialog::onServerCode(const std::string& jobAndIsFurther) {
    const Fields<','> fields{jobAndIsFurther};
    // "2,1" is a further hero of job 2, and "2,0" the first one. An invalid job is ignored.
    if (isHeroJob(fields.number(0))) showHeroActive(fields.number(0), fields.number(1) <= 0);
}

void HeroOpenDialog::showHeroOpen() { showHeroActive(heroOrder(MainPlayer::getme().nJob()).front(), true); }

// `progress` starts first, so that the player gets the hero even if an error occurs in the rest.
void HeroOpenDialog::showHeroActive(int heroJob, bool first) {
    job = heroJob;
    isFirst = first;
    guide::guideManager::getme().isGuiding_newfun = true;
    bar.setValue(0, lastStep);
    progress.stop();
    // The step comes from the clock, not from a count of ticks, so late ticks don't make the bar
    // slower. The first tick, at 50 ms, gives step 0.
    progress = every(50ms, [this, begin = Clock::getme().now()] { advance(int((Clock::getme().now() - begin) / 50ms) - 1); });
    show();

    if (first) firstGlow.start();
    else firstGlow.hide();
    get<Q8Panel>(6).setVisible(first);
    get<Q8Button>(11).setVisible(!first);
    showFigure();
    showSkill();
}

// The dress depends on the player's sex, not on the hero's.
void HeroOpenDialog::showFigure() {
    // The key is the job followed by 1 for a woman or 2 for a man: job 2 and a woman give 21.
    const int dress = textNumber("heroDress", job * 10 + (MainPlayer::getme().isFemale() ? 1 : 2));
    doll.setLooks({.dress = lookOf(dress), .weapon = lookOf(textNumber("heroWeapon", job))});
}

void HeroOpenDialog::showSkill() {
    const int skillId = skillIds::SKILL_JOINTBLOW1 + indexOfJob(job);
    get<Q8Panel>(18).setBgImage("skillIcon_" + toText(skillId), "1");
    get<Q8Panel>(19).setBgImage("zhiye" + toText(job), "1");
    const Json skill = textJson("herocoskill", skillId);
    get<Q8Label>(15).setText(skill.text("name", ""));
    description.setText(skill.text("des", ""));
}

void HeroOpenDialog::advance(int step) {
    bar.setValue(step);
    // A late tick can jump past the last step, so this mustn't test for equality.
    if (step >= lastStep) finish();
}

void HeroOpenDialog::finish() {
    if (isFirst) {
        orderAtEnd(ThisRole::getme(), "firstGenHero");
        MainPlayer::getme().isJustActiveHero = true;
    }
    hud::Hud::getme().jointAttackGained(job);
    Close(); // first, because automatic play is paused until the dialog closes
    guide::guideManager& guide = guide::guideManager::getme();
    // Cleared before the guide is told, so that it no longer counts this presentation as running.
    guide.isGuiding_newfun = false;
    guide.functionPresented();
}

void HeroOpenDialog::goToWindow() {
    // The first hero's presentation can't be cut short, because `finish` still has to send its
    // order.
    if (isFirst) return;
    Close();
    guide::guideManager& guide = guide::guideManager::getme();
    guide.isGuiding_newfun = false;
    if (!guide.isForcing()) openDialog("HeroDialog", {.page = "hero", .argument = toText(job)});
}

}
