/*
 * Runs a dialog in which four treasures share one set of controls, with the selected tab deciding
 * whose data they show. Selecting a tab clears the old status, prepares the drawer and the stage
 * list, asks for the new status and draws at once from the worn item alone. The answer reaches
 * `takeStatus`, which draws again. Taps send orders or explain a refusal; a new level then shows
 * up as a change of the worn item, which redraws the dialog and lets the success animation play.
 */
#include "ui/equipment/treasures/treasureSystemDialog.h"

#include "engine/component/Ink.h"
#include "engine/component/Q8ProgressBar.h"
#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/sounds.h"
#include "game/guide/guideManager.h"
#include "game/items/ItemStore.h"
#include "game/map/gamemap.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/script/teleport.h"
#include "ui/widgets/Grade.h"

namespace equipment {

namespace {

const std::string& treasureText(int index) { return text("treasureSystem", index); }

// An NPC in town. A link teleports players of at least `level` to it.
struct TreasureSource {
    int level, refusal;
    int npc, x, y;
};

// Links and refusals are entries of the texts "treasureSystem"; 0: none.
struct TreasureTab {
    // Must equal the row's index, because the code reads `treasureTabs[kind]`.
    Treasure::Kind kind;
    int button;
    // `takeStatus` compares this with the number at the start of a message's code to tell whose
    // status it is.
    int statusCode;
    std::string_view openerCode;
    int firstLink, secondLink;
    int refusal, secondRefusal;
    TreasureSource source{};
};
// clang-format off
constexpr TreasureTab treasureTabs[Treasure::kindCount] = {
    {Treasure::bloodJade,  2, 1, "203", 16, 0,  31, 35},
    {Treasure::shield,     3, 2, "202", 18, 19, 32, 36, {.level = 68, .refusal = 22, .npc = 303, .x = 69, .y = 56}},
    {Treasure::seal,       4, 3, "200", 20, 21, 33, 0,  {.level = 42, .refusal = 25, .npc = 171, .x = 54, .y = 30}},
    {Treasure::dragonSoul, 5, 4, "201", 37, 21, 34, 0,  {.level = 68, .refusal = 26, .npc = 300, .x = 46, .y = 54}},
};
// clang-format on

TabColumn::Rules treasureColumn() {
    TabColumn::Rules rules{.gates = hud::GateBase::treasures, .hints = "bw"};
    for (const TreasureTab& tab : treasureTabs) rules.tabs.push_back({tab.button, Treasure::of(tab.kind).hint});
    return rules;
}

bool passesLinkLevel(int level, int refusal) {
    const bool passes = MainPlayer::getme().level() >= level;
    if (!passes) notice(treasureText(refusal));
    return passes;
}

}

DialogRules treasureSystemDialog::rules() {
    DialogRules rules{.earlyGate = {"200", "201", "202", "203"}};
    for (const TreasureTab& tab : treasureTabs)
        rules.shortcuts.push_back({.codes = {tab.openerCode}, .wish = {.page = std::string{Treasure::of(tab.kind).page}}});
    return rules;
}

treasureSystemDialog::treasureSystemDialog() : Q8Dialog("treasureSystem"), column(*this, tabs, treasureColumn()) {
    for (const TreasureTab& tab : treasureTabs) {
        tabs.onSelect(tab.kind, [this] { onActTab(); });
        onCode(tab.statusCode, &treasureSystemDialog::takeStatus);
    }
    // `treasure()` reads the tab index, so one must be selected before the first call.
    tabs.setSelectIndex(Treasure::shield);
    firstLinkHint.stop();
    secondLinkHint.stop();

    activate.onTap([this] { onActivate(); });
    levelUp.onTap([this] { onLevelUp(); });
    firstLink.onTap([this] { followFirstLink(); });
    secondLink.onTap([this] { followSecondLink(); });

    items::ItemStore& store = items::ItemStore::getme();
    redraw.on(store.changed);
    // Only items worn at a treasure's position ask for the status again; for the rest the redraw
    // above is enough.
    listen(store.putOn, [this](const items::stItem& item) {
        if (Treasure::isWornAt(item.row().subtype)) refresh.request();
    });
}

const items::stItem* treasureSystemDialog::worn() const {
    return items::ItemStore::getme().getEquipByWearPos(treasure().position);
}

bool treasureSystemDialog::showsPage(std::string_view name) const { return visible() && treasure().page == name; }

void treasureSystemDialog::onWish(const Wish& wish) {
    if (visible()) pressTabOf(wish.page); // otherwise `onShow` does it
}

void treasureSystemDialog::onShow() {
    for (const TreasureTab& tab : treasureTabs)
        get<Q8TabButton>(tab.button).setVisible(MainPlayer::getme().level() >= Treasure::of(tab.kind).openingLevel());
    // Without a tab for the wished page, or if its press fails, the first open tab with a hint is
    // chosen, else the shield's.
    if (!pressTabOf(wish().page)) column.select(treasureTabs[firstHinted().kind].button);
}

bool treasureSystemDialog::pressTabOf(std::string_view page) {
    for (const TreasureTab& tab : treasureTabs)
        if (Treasure::of(tab.kind).page == page) return tabs.press(get<Q8TabButton>(tab.button));
    return false;
}

const Treasure& treasureSystemDialog::firstHinted() const {
    const hints::Hints& hints = hints::IconTip::getme()["bw"];
    for (const TreasureTab& tab : treasureTabs) {
        const Treasure& one = Treasure::of(tab.kind);
        // Both levels must be reached: a tab visible from level 40 but gated until 42 counts from
        // 42.
        const int opensAt = std::max(one.openingLevel(), hud::openingLevel(hud::GateBase::treasures, tab.button));
        if (MainPlayer::getme().level() >= opensAt && !hints.about(one.hint).entries.empty()) return one;
    }
    return Treasure::of(Treasure::shield);
}

// The order matters: the status still belongs to the former tab and must go before anything is
// drawn, and the stage rows must be filled before the refresh scrolls to one of them.
void treasureSystemDialog::onActTab() {
    status.reset();
    // Drops a level-up awaited on the former tab, whose level says nothing about this treasure.
    levelUpEffect.requestedAt({});
    drawer.turnTo(treasure());
    stages.fill(treasure().firstStageItem(MainPlayer::getme().nJob()));
    refresh.now();
}

void treasureSystemDialog::refreshTreasure() {
    constexpr int shieldGuide = 29;
    ask(*this, treasure().panelRequest);
    if (treasure().kind == Treasure::shield) guide::guideManager::getme().SetStudyByID(shieldGuide);
    redraw.now();
}

void treasureSystemDialog::takeStatus(const ScriptMsg& message) {
    // A late answer for a tab the player has left is dropped, or it would be shown for the wrong
    // treasure.
    if (leadingInt(message.code) != treasureTabs[treasure().kind].statusCode) return;
    status = TreasureStatus::read(Json::parse(message.first()));
    redraw.now();
}

void treasureSystemDialog::drawTreasure() {
    const items::stItem* item = worn();
    drawItem(item);
    drawStanding(item);
    drawProgress(item);
    drawLinks();
    // 0 removes the badge: for other treasures, before the status is known and at the highest
    // level.
    drawer.showExchanges(status && treasure().kind == Treasure::shield && !status->isFull ? status->exchanges : 0);
    if (item) levelUpEffect.showLevel(item->dwLevel);
}

// `item` is null until the treasure is activated.
void treasureSystemDialog::drawItem(const items::stItem* item) {
    constexpr int firstStar = 22;
    // Without an item level 1 is drawn. Level 10 is tier 1 with ten stars, level 11 tier 2 with
    // one.
    const Grade grade = Grade::of(item ? item->dwLevel : 1);
    const int stage = std::min(grade.tier, Treasure::stageCount);
    Q8Label& name = get<Q8Label>(101);
    if (item) {
        cell.setitem(*item);
        name.setText(item->showname(), Colour{item->row().namecolor});
    } else {
        cell.setItemIdandCount(treasure().firstStageItem(MainPlayer::getme().nJob()));
        name.setText("");
    }
    showStars(*this, firstStar, grade.stars);
    get<Q8Panel>(51).setBgImage("jie" + toText(stage), "1");
    stages.turnTo(stage);
    activate.setVisible(!item);
    levelUp.setVisible(item != nullptr);
}

void treasureSystemDialog::drawStanding(const items::stItem* item) {
    constexpr int invitation = 214, thisLevel = 110, nextLevel = 115;
    constexpr float inactiveRise = 30, markerStep = 46, firstMarkerX = 35;
    // Until the status arrives a worn item counts as active, so its lines don't vanish for a
    // moment after a change of tab.
    const bool isActive = item && (!status || status->isActive);
    Q8Label& lines = get<Q8Label>(127);
    Q8Label& nextLines = get<Q8Label>(128);
    if (Q8Component* shown = find(invitation)) shown->setVisible(!isActive);
    get<Q8Panel>(thisLevel).setVisible(isActive);
    get<Q8Panel>(nextLevel).hide();
    lines.setVisible(isActive);
    nextLines.setVisible(isActive);
    // Computed from the saved positions, not the current ones, so repeated draws don't move the
    // controls further.
    divider.setY(isActive ? dividerY : dividerY - inactiveRise);
    sources.setY(isActive ? sourcesY : sourcesY - inactiveRise);
    if (!isActive) return;

    const TreasureStanding standing{treasure().kind, *item, status ? status->innerValue : 0, MainPlayer::getme().nJob()};
    power.setNumber(standing.power);
    lines.setText(standing.lines);
    nextLines.setText(standing.nextLines);
    if (!standing.addedPower || (status && status->isFull)) return;
    get<Q8Panel>(nextLevel).show();
    addedPower.setNumber(*standing.addedPower);
    // Places the marker by the length of the number: three characters give 46 * 3 + 35 = 173. It
    // needs the text that `setNumber` has just set.
    get<Q8Panel>(117).setX(markerStep * float(addedPower.text().size()) + firstMarkerX);
}

// For the shield, one piece of its material in the bag is enough.
treasureSystemDialog::Cost treasureSystemDialog::cost() const {
    if (treasure().kind != Treasure::shield) return {treasure().resourceName(), status->gathered, status->needed};
    return {items::getItemName(status->material), items::ItemStore::getme().getItemCount(status->material), 1};
}

void treasureSystemDialog::drawProgress(const items::stItem* item) {
    constexpr int costPattern = 15, belowTop[] = {17, 125, 126}, atTop = 133;
    constexpr Ink materialInk{0xFAC341};
    const bool isShield = treasure().kind == Treasure::shield;
    const bool isFull = status && status->isFull;
    // Stricter than in `drawStanding`: the status must have arrived, since the cost is read from
    // it.
    const bool isActive = item && status && status->isActive;
    for (const int block : belowTop) get<Q8Panel>(block).setVisible(!isFull);
    get<Q8Panel>(atTop).setVisible(isFull);
    levelUp.setText(isShield ? "修复" : "升级");
    levelUp.setEnabled(status.has_value());
    // `cost()` stands last because it dereferences `status`, which `isActive` has checked by then.
    glow.set(isActive && !isFull && cost().isMet());

    Q8ProgressBar& bar = get<Q8ProgressBar>(19);
    Q8Label& progress = get<Q8Label>(68);
    Q8Label& costLine = get<Q8Label>(95);
    bar.setVisible(status.has_value());
    progress.setVisible(isActive);
    costLine.setVisible(isActive && item->dwLevel < Treasure::topLevel);
    if (!status) return;

    bar.setValue(double(status->gathered), double(status->needed));
    progress.setText(toText(status->gathered) + '/' + toText(status->needed));
    const auto [resource, held, _] = cost();
    const Ink enough = isShield ? materialInk : green;
    // With 99 of 100 points gathered the 99 is red; with 100 it takes the colour for enough.
    costLine.setText(::formatText(treasureText(costPattern), resource, (cost().isMet() ? enough : red)(toText(held))));
}

void treasureSystemDialog::drawLinks() {
    const TreasureTab& tab = treasureTabs[treasure().kind];
    get<Q8Label>(96).formatText(treasure().resourceName());
    firstLink.setText(treasureText(tab.firstLink));
    secondLink.setVisible(tab.secondLink != 0);
    if (tab.secondLink != 0) secondLink.setText(treasureText(tab.secondLink));
}

void treasureSystemDialog::onActivate() {
    if (!order(treasure().activateRequest)) return;
    success.setBgImage("activeSuc", "4");
    // 0 lies below the first level, so the animation plays once the new piece appears at level 1.
    levelUpEffect.requestedAt(0);
    playActiveSound();
}

void treasureSystemDialog::onLevelUp() {
    // `cost()` needs a status, which holds here because `drawProgress` disables the button without
    // one. A short cost is not refused while a result is awaited.
    if (!cost().isMet() && !Answers::getme().awaitsResult()) refuseLevelUp();
    else if (!orderAttempt(treasure().upgradeRequest)) return;
    success.setBgImage("upgradeSuc", "4");
    // Also after a refused tap: the effect then plays at the next new level.
    if (const items::stItem* item = worn()) levelUpEffect.requestedAt(item->dwLevel);
}

void treasureSystemDialog::refuseLevelUp() {
    constexpr int hintCycles = 2;
    const TreasureTab& tab = treasureTabs[treasure().kind];
    // `repeats` is asked only for treasures that have a second text; the others show the first one
    // again.
    const bool insists = tab.secondRefusal != 0 && refusals.repeats();
    notice(treasureText(insists ? tab.secondRefusal : tab.refusal), levelUp);

    firstLinkHint.start(hintCycles);
    if (tab.secondLink != 0) secondLinkHint.start(hintCycles);
    // The shield has no shop request, so a refusal there leaves the drawer as it is.
    if (!treasure().shopRequest.empty()) drawer.open();
}

void treasureSystemDialog::followFirstLink() {
    // The jade has no source in the table, only zeros, so it must return before the lookup below.
    if (treasure().kind == Treasure::bloodJade) {
        LuaScript::getme().script("opendialog`ShiLianTaDialog`0");
        return;
    }
    const TreasureSource& source = treasureTabs[treasure().kind].source;
    // At level 67 the shield's link only shows text 22; from 68 on it teleports to 69, 56.
    if (passesLinkLevel(source.level, source.refusal))
        teleport({.destination = ::formatText("%d~%d~%d~", gamemap::MAP_TORSK_ID, source.x, source.y),
                  .followUp = ::formatText("findnpc`%d`%d`%d", source.npc, source.x, source.y)});
}

void treasureSystemDialog::followSecondLink() {
    constexpr int bossHubLevel = 52, bossHubRefusal = 24;
    // This serves the seal and the dragon soul; the jade's second link is hidden.
    if (treasure().kind != Treasure::shield) drawer.open();
    else if (passesLinkLevel(bossHubLevel, bossHubRefusal)) hud::openOrAlert("BossJiZhan", {.page = "outside"});
}

}
