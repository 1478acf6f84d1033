/*
 * While a creature is selected, watchTarget runs each frame and compares it with what the panel
 * last showed; texts, pictures and the life bar are rewritten only where something differs. A new
 * selection clears that record, which forces a full redraw. The layout depends on whether the
 * target is a player, a boss or something else, and a boss also shows its drops. The menu works
 * for players only and acts on the name noted when it was tapped open.
 */
#include "ui/hud/frame/TargetPanel.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "engine/display/Stage.h"
#include "game/creatures/shownNames.h"
#include "game/hud/gates.h"
#include "game/social/nameActions.h"

namespace hud {

namespace {
struct MenuItem {
    int button;
    void (*act)(const std::string& name);
    bool acrossServers = false; // also allowed on maps that servers share
};
constexpr MenuItem menuItems[] = {{181, social::startPrivateChat}, {182, social::viewEquipment, true},
                                  {183, social::inviteToTeam},     {184, social::inviteToGuild},
                                  {185, social::add2FriendList},   {423, social::add2BlackList}};

// Numbers from 100,000 on are written in units of 10,000, rounded down: 123,456 of 250,000 becomes
// 12W/25W, and 50,000 of 250,000 becomes 50000/25W. Points above the maximum are shortened only if
// the maximum is, so 150,000 of 90,000 stays 150000/90000.
std::string lifeText(int now, int most) {
    constexpr int shortenedFrom = 100'000, unit = 10'000;
    const auto written = [most](int points) {
        return std::min(points, most) >= shortenedFrom ? toText(points / unit) + 'W' : toText(points);
    };
    return written(now) + '/' + written(most);
}

Colour targetNameColour(const BaseCreature& target) {
    constexpr Colour boss{0xFF0000}, elite{0x1387EA}, plain{0xF3F2E4};
    if (!target.isMonster()) return plain;
    // The boss test comes first, so a boss whose name contains the elite word is still red.
    if (target.isBoss()) return boss;
    return target.name().find("精英") != std::string::npos ? elite : plain;
}
}

TargetPanel::TargetPanel(Q8Dialog& frame) : HudPage(frame) {
    portraitHolder.addChild(portrait);
    levelFrame.touchable = false; // taps must reach the portrait
    lifeBar.setVertical(false);
    panel.addChild(dropStrip);
    dropStrip.setPosition(55, 45);

    panel.onTap([this] { bringToFront(panel); });
    portraitHolder.onTap([this] { toggleMenu(); });
    // The handlers keep references to these rows, which works because the table lives as long as
    // the program. Buttons that the layout lacks are skipped.
    for (const MenuItem& item : menuItems)
        if (Q8Button* button = find<Q8Button>(item.button))
            button->onTap([this, &item] {
                if (!item.acrossServers && refusedAcrossServers()) return;
                menu.hide();
                item.act(menuTarget);
            });
    listen(Stage::getme().root.touched, [this](const Touch& touch) {
        // A touch that hits no component closes the menu.
        if (touch.phase == Touch::began && !touch.target) menu.hide();
    });
    listen(hud.nameMenuOpened, [this] { menu.hide(); });
    follow(&TargetPanel::showTarget, player.selectionChanged);
}

void TargetPanel::showTarget() {
    menu.hide();
    watch.stop();
    if (player.selected()) watch = everyFrame([this] { watchTarget(); });
    // The cleared record holds -1 for level and life, so the new target is drawn in full even if
    // it looks just like the old one.
    shown = {};
    // The direct call updates the panel without waiting a frame, and it hides the panel when
    // nothing is selected and no watch runs.
    watchTarget();
}

// Called every frame, because creatures emit no signal when their life points change.
void TargetPanel::watchTarget() {
    const BaseCreature* target = player.selected();
    // A talk, or the window that an NPC opens, would cover only a part of the panel.
    const bool isCutOff = dialogIsShown("npcdialog") || (hud.showBGPanel && target && target->isNPC());
    panel.setVisible(target && !target->isDead() && !isCutOff);
    // From here on the target isn't null. The record of what was shown is kept while the panel is
    // hidden, so when the same target comes back only differences are redrawn.
    if (!panel.visible()) return menu.hide();
    const auto* human = dynamic_cast<const Player*>(target);
    const Description told{.name = target->name(),
                           .owner = target->m_ownerboss,
                           .level = target->level(),
                           .tableRow = target->cretTypeId(),
                           .sex = human ? human->sex() : 0,
                           .job = human ? human->nJob() : 0};
    // Something that describe shows but Description doesn't hold would go stale while the target
    // stays selected.
    if (std::exchange(shown.target, told) != told) describe(*target);
    const std::pair now{target->health().m_nHp, target->health().m_nMaxHp};
    if (std::exchange(shown.life, now) == now) return;
    lifeBar.setValue(now.first, now.second);
    life.setText(lifeText(now.first, now.second));
}

void TargetPanel::describe(const BaseCreature& target) {
    name.setText(shownName(target.name()), targetNameColour(target));
    name.setHVAlign(target.isPlayer() ? "right" : "left");
    owner.setText(target.isBoss() && !target.m_ownerboss.empty() ? "归属：" + shownName(target.m_ownerboss) : "");
    level.setText(toText(target.level()));
    level.setVisible(!target.isNPC());
    life.setVisible(!target.isNPC());
    showFrame(target);
}

void TargetPanel::showFrame(const BaseCreature& target) {
    const auto* human = target.isPlayer() ? dynamic_cast<const Player*>(&target) : nullptr;
    const stMonsterInfo& monster = mydb_gamecfg::getme().monster(target.cretTypeId());
    // The table row is looked up for players and NPCs too, so it counts only once the target is
    // known to be a monster.
    const bool isBoss = target.isMonster() && monster.isBoss();

    panel.touchable = human || isBoss; // the others' panels offer nothing, so taps reach the creatures behind them
    portraitFrame.setVisible(human || isBoss);
    levelFrame.setVisible(!target.isNPC());
    levelFrame.setPosition(human || isBoss ? Point{-57, -4} : Point{-4, 26});
    dropStrip.setVisible(isBoss);
    if (human) {
        setPicture(panel, "main_other_info");
        portraitHolder.setPosition(9, 6);
        portrait.setTexture(panel.atlases().find((human->isMale() ? "bigman_" : "bigwoman_") + toText(human->nJob())));
    } else if (isBoss) {
        setPicture(panel, "main_other_info2");
        portraitHolder.setPosition(-11, -7);
        portrait.setTexture(panel.atlases().find("bossIcon_1"));
        showDrops(monster.dropid);
    } else {
        setPicture(panel, "main_other_info1");
    }
}

void TargetPanel::showDrops(const std::string& dropid) {
    // Selecting another boss with the same drops leaves the cells as they are.
    if (std::exchange(shownDrops, dropid) == dropid) return;
    hud.iconsOpen = false;
    const Fields<'#'> items{dropid};
    for (std::size_t i = 0; i < drops.size(); ++i) {
        // A cell is built on first use and then reused. Items beyond the fifth are left out, and
        // cells without an item are hidden.
        itembox& cell = drops[i] ? *drops[i] : drops[i].emplace(dropStrip);
        cell.setScale(0.4f);
        // The cells stand 32 points apart, at x = -26, 6, 38, 70 and 102.
        cell.setPosition(32 * float(i) - 26, 20);
        cell.setVisible(i < items.size());
        if (cell.visible()) cell.setItemIdandCount(items.number(i));
    }
}

void TargetPanel::toggleMenu() {
    const BaseCreature* target = player.selected();
    if (!target || !target->isPlayer()) return;
    // Noting the name here means that a menu item needs no live creature when it acts.
    menuTarget = target->name();
    menu.setPosition(130, 15);
    menu.setVisible(!menu.visible());
    bringOverAll(menu);
}

}
