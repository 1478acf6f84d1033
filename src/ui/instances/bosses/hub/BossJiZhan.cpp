/*
 * Runs the boss hub. Choosing a tab leads to `processMsg`, which asks the server for that kind's
 * list or, for realm bosses, builds it at once. The answers come back by code to the handlers set
 * in the constructor; `receive` parses them and `showList` rebuilds the rows and selects a boss,
 * whose key `challenge` then sends. `tab` tells which kind is shown, and `msgOpen` steers where a
 * hint leads.
 */
#include "ui/instances/bosses/hub/BossJiZhan.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/map/MapRoute.h"
#include "game/quests/Quests.h"
#include "game/script/orders.h"
#include "game/script/teleport.h"

namespace instances {

BossJiZhan::BossJiZhan() : Q8Dialog("ui_jizhanBOSS") {
    using enum BossKind;
    Q8Panel& tabHolder = get<Q8Panel>(11);
    // Taken out first so that the tabs can't be counted among the holder's children, then put just
    // before its last child. Four children give index 3; an empty holder gives 0, because `max`
    // keeps the unsigned size from wrapping.
    tabs.removeFromParent();
    tabHolder.addChildAt(tabs, std::max<std::size_t>(tabHolder.children().size(), 1) - 1);
    sheet.setStyle(Q8TouchSheet::TOUCH_STYLE_VERTICAL);
    sheet.setCross(false);

    for (const BossKind kind : {home, wild, personal, realm, tower})
        tabs.onSelect(get<Q8TabButton>(int(kind)).tabidx, [this, kind] { processMsg(kind); });
    challengeButton.onTap([this] { challenge(); });

    onCode(1, &BossJiZhan::receive<personal, personalBosses>);
    onCode(2, [this] { Close(); });
    onCode(3, &BossJiZhan::takeKillMarkers);
    onCode(11, &BossJiZhan::takeHomeMaps);
    onCode(12, &BossJiZhan::receive<home, homeBosses>);
    onCode(13, &BossJiZhan::receive<wild, wildBosses>);
    onCode(14, &BossJiZhan::receive<tower, towerBosses>);
    onCode(20, &BossJiZhan::openOnWildBosses);
    // Comes last because the press runs `processMsg` through the callbacks above, which sends the
    // first request as soon as the hub is created.
    setSelectBtn(personal);
}

bool BossJiZhan::showsPage(std::string_view page) const { return page == wildPage && tab == BossKind::wild; }

void BossJiZhan::onWish(const Wish& wish) {
    if (wish.page != wildPage && wish.page != outsidePage) return Q8Dialog::onWish(wish);
    // Without a hint, the page "outside" leaves the current tab as it is.
    if (wish.page == wildPage || hints.firstHinted()) setSelectBtn(BossKind::wild);
}

void BossJiZhan::onShow() { statusQuestion.request(); }

void BossJiZhan::landOnHint() {
    if (hints.firstHinted()) setSelectBtn(msgOpen ? BossKind::personal : BossKind::wild);
}

void BossJiZhan::openOnWildBosses() {
    setSelectBtn(BossKind::wild);
    // Stays false until the home, personal or realm tab is chosen. Kill markers are dropped
    // meanwhile.
    msgOpen = false;
}

void BossJiZhan::setSelectBtn(BossKind kind) { tabs.press(get<Q8TabButton>(int(kind))); }

void BossJiZhan::processMsg(BossKind kind) {
    // `tab` starts empty, so the first choice always counts as a change. Choosing the same tab
    // again keeps the rows but still asks for the list below.
    if (std::exchange(tab, kind) != kind) {
        cells.restart();
        details.setKind(kind);
        challengeButton.setText(kind == BossKind::tower ? "传送至npc" : "立即挑战");
    }
    if (kind != BossKind::wild && kind != BossKind::tower) msgOpen = true;
    if (kind == BossKind::wild) statusQuestion.request();

    switch (kind) {
    case BossKind::home: return ask(*this, "WorldBoss_Open");
    case BossKind::wild: return ask(*this, "YeWaiBoss_Open");
    case BossKind::personal: return ask(*this, "GeRenBoss_Open");
    case BossKind::realm: return showList(realmBosses());
    case BossKind::tower: return ask(*this, "BossSuoYaoTa");
    }
}

// Ignores a list that arrives after the player has left its tab.
template <BossKind kind, BossList (*read)(const Json&)> void BossJiZhan::receive(const Json& entries) {
    if (tab == kind) showList(read(entries));
}

// Keeps the selected boss if the new list contains it.
void BossJiZhan::showList(const BossList& list) {
    // Must come before `details.clear()`, because `before` refers to the selection held there. The
    // id alone isn't enough: a tower boss's id is just its position, which another boss may have
    // in the next list.
    const auto kept = std::ranges::find_if(list, [&before = details.boss()](const ListedBoss& boss) {
        return before && before->id == boss.id && before->bossId == boss.bossId;
    });
    const Point place = sheet.offset();
    cells.clear();
    details.clear();
    for (const ListedBoss& boss : list) {
        bossJiZhanCell& cell = cells.add();
        cell.setInfo(*tab, boss);
        // The boss is copied because the list is gone by the time of a tap.
        cell.face.onTap([this, &cell, boss] { select(cell, boss); });
    }
    if (kept != list.end()) {
        select(cells[std::size_t(kept - list.begin())], *kept);
        sheet.scrollTo(place); // `setSelected` has scrolled to the boss
    } else if (const auto first = preselection(*tab, list, quests::Quests::getme().MainquestID(), MainPlayer::getme().level())) {
        // One index fits both, as the rows were added in the order of the list.
        select(cells[*first], list[*first]);
    }
}

void BossJiZhan::select(const bossJiZhanCell& chosen, const ListedBoss& boss) {
    for (bossJiZhanCell& cell : cells) cell.face.setSelected(&cell == &chosen);
    details.show(boss);
}

void BossJiZhan::takeKillMarkers(const Json& markers) {
    if (msgOpen) details.setKillMarkers(markers);
}

void BossJiZhan::challenge() {
    constexpr int wayToTheTower = 20060, bossOfTheQuest = 2;
    if (tab == BossKind::tower) {
        if (teleportAlong(textJson("itemUse", wayToTheTower))) Close();
        return;
    }
    if (!details.boss()) return;
    bool& isLedByQuest = quests::Quests::getme().bossFlag;
    // The quest's flag replaces the selected key for one order. If `order` returns false, the flag
    // stays set for the next tap.
    if (!order("GeRenBoss_Enter", isLedByQuest ? bossOfTheQuest : details.boss()->id)) return;
    isLedByQuest = false;
    MapRoute::getme().ClearMapRoadPoint();
}

}
