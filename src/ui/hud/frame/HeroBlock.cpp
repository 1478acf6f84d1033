/*
 * Keeps the hero's part of the HUD in step with the player's state and turns taps into orders.
 * Changes to the hero's job, level, power, mode or revival time each redraw their own part, and
 * showing the page asks the server for fresh hero data. A chosen mode is remembered until the
 * state catches up. The recommendation icon is picked from a fixed table and leads to a page of
 * the hero's dialog.
 */
#include "ui/hud/frame/HeroBlock.h"

#include "engine/network/TcpSock.h"
#include "game/combat/state/records.h"
#include "game/guide/guideManager.h"
#include "game/hud/gates.h"
#include "game/hud/heroRecords.h"
#include "game/items/recycling/ExperienceHold.h"
#include "game/script/orders.h"
#include "ui/hud/newfunction/NewfunctionIcon.h"

namespace hud {

namespace {

constexpr int heroJobs = 3;

// The server numbers these icons from 1, in this order.
struct HeroIcon {
    const char *picture, *page;
    int guide;
    // Tells whether the icon suits the hero's level and rebirths and the value of `m_nCreateday`.
    bool (*isDue)(int level, int rebirths, int days);
};
// Both ends of a range count: level 57 still suits the first row, and 58 the second. The position
// in the table is the server's number, so a new row belongs at the end.
constexpr HeroIcon heroIcons[] = {
    {"yxtu2", "meridians", 37, [](int level, int, int) { return level >= 49 && level <= 57; }},
    {"yxtu3", "wings", 0, [](int level, int, int) { return level >= 58 && level <= 70; }},
    {"yxtu4", "talents", 0, [](int, int rebirths, int days) { return rebirths >= 2 && rebirths <= 4 && days >= 3; }},
    {"yxtu5", "rebirth", 0, [](int level, int rebirths, int) { return level >= 80 && rebirths < 2; }},
    {"yxtu6", "hero", 53, [](int, int rebirths, int days) { return rebirths >= 5 && days >= 5; }},
};

}

HeroBlock::HeroBlock(Q8Dialog& frame) : HudPage(frame) {
    menu.hide();
    icon.hide();
    head.onTap([] { openOrAlert("HeroDialog"); });
    // The cover lies inside `head`; without the stop, a tap on it would go on to open the hero's
    // dialog.
    revivalCover.onTap([](Triggered& tap) { tap.stopped = true; });
    icon.onTap([this] { openOfferedPage(); });
    modeButton.onTap([this] { toggleMenu(); });
    get<Q8Button>(447).onTap([this] { chooseMode(stHeroState::HERO_STATE_FOLLOW); });
    get<Q8Button>(448).onTap([this] { chooseMode(stHeroState::HERO_STATE_ATTACK); });
    get<Q8Button>(449).onTap([this] { chooseMode(stHeroState::HERO_STATE_DEFENCE); });

    follow(&HeroBlock::showHero, player.currentHeroJob.changed, player.currentHeroLvl.changed, player.heroFightPower.changed,
           hud.shownChanged);
    follow(&HeroBlock::showMode, player.heroState.changed);
    follow(&HeroBlock::showRevival, player.currentHeroReliveTime.changed);
    follow(&HeroBlock::offerIcon, hud.heroIcons.changed, PresentedFunctions::getme().heroFunctionPresented);
}

void HeroBlock::onShow() {
    items::ExperienceHold::getme().heroPortraitCorner = portrait.toGlobal({});
    askForHeroes();
}

void HeroBlock::askForHeroes() const {
    ask(*this, "HeroBaseInfo", player.currentHeroJob - 1);
    // Hero jobs count from 1 but the request's index from 0, so this asks for 0, 1 and 2.
    for (i8 index = 0; index < heroJobs; ++index) ask(HeroAbilityRequest{index});
}

void HeroBlock::showHero() {
    constexpr const char* faceOfJob[heroJobs] = {"4", "5", "3"};
    constexpr float badgeWidth = 40;
    const int job = player.currentHeroJob;
    block.setVisible(job > 0);
    // This closes the menu but doesn't open it again; that is left to `toggleMenu`.
    if (job <= 0 || !hud.shown().usualBlocks) menu.hide();
    // The check keeps the index inside `faceOfJob`; for a job outside 1 to 3 the portrait keeps
    // its last picture. Job 1 takes face 4.
    if (job > 0 && job <= heroJobs) portrait.setBgImage("heroface", faceOfJob[job - 1]);
    level.showCentred(toText(player.currentHeroLvl.get()), badgeWidth);
    fightPower.show(toText(player.heroFightPower.get()));
}

void HeroBlock::showMode() { setPicture(modeButton, "main_heroBtn" + toText(player.heroState.get())); }

void HeroBlock::showRevival() {
    const int seconds = player.currentHeroReliveTime;
    head.addChild(revivalCover); // brings the cover in front of the head's hint badge
    revivalCover.setVisible(seconds > 0);
    revivalTime.setVisible(seconds > 0);
    revivalTime.setText(toText(seconds) + "秒");
}

void HeroBlock::toggleMenu() {
    menu.setVisible(!menu.visible());
    // Adding the menu again brings it to the front, and its position is then the button's right
    // edge in the frame's coordinates.
    frame.addChild(menu);
    menu.setPosition(frame.toLocal(modeButton.toGlobal({modeButton.width(), 0})));
}

void HeroBlock::chooseMode(i8 mode) {
    // Choosing the mode that is already set or on its way closes the menu without another order.
    // If the order can't be given, the menu stays open and the choice isn't recorded.
    if (mode != chosenMode.soon(player.heroState)) {
        if (!orderAtEnd(ThisRole::getme(), stHeroState{mode})) return;
        chosenMode = mode;
    }
    menu.hide();
}

void HeroBlock::offerIcon() {
    // The first unused icon that is due wins, and numbers outside the table are skipped. With 3
    // rebirths, icon 3 is passed over on day 2 and offered on day 3. If none is due, the icon
    // stays as it was.
    for (const auto& [number, used] : hud.heroIcons.get()) {
        if (used != 0 || number < 1 || number > std::ssize(heroIcons)) continue;
        const HeroIcon& row = heroIcons[number - 1];
        if (!row.isDue(player.currentHeroLvl, player.currentHeroRLvl, player.m_nCreateday)) continue;
        offeredIcon = number;
        setPicture(icon, row.picture);
        return icon.show();
    }
}

void HeroBlock::openOfferedPage() {
    if (offeredIcon == 0) return;
    // The number is copied because opening the dialog may change `offeredIcon`, while the report
    // to the server must name the icon that was tapped.
    const int used = offeredIcon;
    const HeroIcon& row = heroIcons[used - 1];
    // When the dialog doesn't open, nothing is reported and the icon stays for another try.
    if (!openOrAlert("HeroDialog", {.page = row.page})) return;
    if (row.guide != 0) guide::guideManager::getme().SetStudyByIDFromSever(row.guide);
    ask("HeroIconClick", used);
    if (offeredIcon == used) icon.hide(); // opening the dialog may have made `offerIcon` show another icon
}

}
