/*
 * Shows and raises the soul stones of the selected position for the player or his hero. Levels are
 * read from the game data at each draw, while the experience for the next step comes from the
 * server: askServer() requests it and takeExperience() shows the answer. curSubPos() derives the
 * stone to raise from the levels and the configured order, so it moves on by itself after an
 * upgrade. A level change therefore causes both a redraw and a new request.
 */
#include "ui/equipment/forge/SoulStonePanel.h"

#include "game/creatures/MainPlayer.h"
#include "game/items/Wearer.h"
#include "game/items/propertyTexts.h"
#include "game/items/soulChains.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "ui/equipment/forge/forgeRules.h"
#include "ui/widgets/SoulChainTip.h"
#include "ui/widgets/textInk.h"

namespace equipment {

namespace {

struct StoneControls {
    int stone, level, line;
};
// `step` counts from 1 and is not checked, so it must be 1 to 6. The ids do not follow the order
// of steps: step 1 is control 164, step 3 is 160.
const StoneControls& stoneControls(int step) {
    static constexpr StoneControls byStep[] = {{164, 167, 187}, {168, 171, 188}, {160, 163, 189},
                                               {172, 175, 192}, {176, 179, 191}, {180, 183, 190}};
    return byStep[step - 1];
}

enum SoulStoneText { stoneNameInk = 1, stoneValueInk = 2, stoneAtTop = 8 }; // entries of "soulStoneMsg"

}

SoulStonePanel::SoulStonePanel(Q8Dialog& frame, ForgeBoard& board)
    : SidedForgePage(frame, {.name = "soulstones", .deafUntilShown = true}, board,
                     {.sheet = 425, .powerFrame = 406, .powerHolder = 408}, {.player = 155, .hero = 156}),
      upgradeOrder(readUpgradeOrder()) {
    get<Q8Label>(193).formatText("0/0");
    get<Q8Panel>(547).touchable = false;
    upgradeButton.onTap([this] { upgrade(); });
    SoulChainTip::attach(get<Q8Button>(197), SoulChain::soulStones, [this] { return isMain(); });

    listen(board.activationPressed, [this](int position) {
        // Selects first: select() hides the popup through clearOperation(), and the terms are read
        // for the new curPos().
        select(position);
        popup.setVisible(showActivationTerms());
    });
    get<Q8Button>(662).onTap([this] { activate(1); });
    get<Q8Button>(665).onTap([this] { activate(0); });

    get<Q8Button>(301).onTap([this] { quickBuy.toggle(); });
    const auto hideOffers = [this] {
        for (Offer& offer : offers) offer.panel.hide();
    };
    // The offers are hidden from the start and again whenever the drawer has closed, so they show
    // just while it is open.
    hideOffers();
    listen(quickBuy.opened, [this] { showOffers(); });
    listen(quickBuy.closed, hideOffers);

    redraw.on(shops::MallAllDatas::getme().changed);
    redraw.on(MainPlayer::getme().m_dwMoney.changed);
    // The price is for the next step, which depends on the levels.
    listen(hud::GameData::getme().levelsChanged, [this] {
        if (isShown()) askServer();
    });
    onCode(3, &SoulStonePanel::takeExperience);
    onCode(9, &SoulStonePanel::askServer);
}

// If the player has no hero, the hero's view shows a warrior's stones.
int SoulStonePanel::job() const { return std::max(isMain() ? items::jobOrOwn(0) : items::currentHeroJob(), 1); }

int SoulStonePanel::curSubPos() const { return stepToRaise(upgradeOrder, levels(), curPos()); }

void SoulStonePanel::askServer() {
    // Waits for a new price when the wearer or position has changed. A repeated request for the
    // same selection, such as after an upgrade, does not start this wait.
    if (hasTurned()) price.await();
    priceTold.ask(*this, "soulStonePanel", wearerType(), curPos(), curSubPos());
}

void SoulStonePanel::draw() {
    showBoard();
    showStones();
    showChainCount();
    totalPower.setNumber(soulStoneFightPower(levels(), job()));
    // An open drawer and popup are refreshed too, since they show prices, item counts and money,
    // whose changes also lead here.
    if (quickBuy.isOpen()) showOffers();
    if (popup.visible()) showActivationTerms();
}

// A position has one of three looks. An active one shows its total, such as "+12". One without
// known terms shows an empty level. An inactive one shows its key item and amount, such as name*5,
// in green once 5 are held and otherwise in the item's own colour.
void SoulStonePanel::showBoard() {
    for (int position = 0; position < items::MAX_BASE_EQUIP_COUNT; ++position) {
        const auto* terms = hud::GameData::getme().getSoulOpenLvls(position);
        const std::string total = terms && isActive(*terms) ? '+' + toText(levels().getSoulStonePosLvl(position)) : "";
        if (position == curPos()) get<Q8Label>(704).setText(total);
        if (!terms || isActive(*terms)) {
            board.showLevel(position, total, GREEN_COLOR);
            continue;
        }
        const items::stItem key{.dwBaseID = terms->itemId};
        const bool isHeld = store.getItemCount(terms->itemId) >= terms->itemNum;
        board.showActivation(position, key.showname() + '*' + toText(terms->itemNum), isHeld ? green : Ink{key.row().namecolor});
    }
}

void SoulStonePanel::showStones() {
    constexpr int levelThatOffersOption = 8;
    constexpr Point frameInset{10, 10};
    const int count = openStoneCount(levels(), curPos());
    // Each number of open stones has its own list of coordinates. With 3 open stones, entry 3 is
    // read, and step 2 takes its second number, at index 1.
    const Fields<','> xs{text("soulStonePosX", count)}, ys{text("soulStonePosY", count)};
    showPositionPicture(159);
    marker.hide();
    // Taken over all six steps, hidden stones included, so a single stone below level 8 keeps the
    // option hidden.
    int lowest = items::MAX_SOUL_LEVEL;
    for (int step = 1; step <= items::MAX_SOUL_STONE_POS; ++step) {
        Q8Panel& stone = get<Q8Panel>(stoneControls(step).stone);
        stone.setVisible(step <= count);
        if (step <= count) stone.setPosition(float(xs.number(std::size_t(step - 1))), float(ys.number(std::size_t(step - 1))));
        get<Q8Label>(stoneControls(step).level).formatText(stepLevel(step));
        showLine(step);
        lowest = std::min(lowest, stepLevel(step));
    }
    option.setVisible(lowest >= levelThatOffersOption);
    // Runs after the loop, which may have moved the stone. A stone at (100, 60) puts the frame at
    // (110, 70).
    get<Q8Panel>(547).setPosition(get<Q8Panel>(stoneControls(curSubPos()).stone).position() + frameInset);
}

void SoulStonePanel::showLine(int step) {
    constexpr int attackStep = 4;
    constexpr float markerInset = 75;
    const int level = stepLevel(step), property = soulStoneProperty(job(), step);
    const items::PropRange pair = items::rangeOf(property);
    const std::string name = items::getPropName(pair.ceil != 0 ? pair.ceil : property) + '(' + toText(level) + "阶)";
    const stItemEffect* bonus = soulStoneBonus(job(), step, level);
    // A step without a bonus shows zero; the attack step shows a range, hence "0-0".
    const std::string value = bonus ? toText(items::getValue(*bonus, property)) : step == attackStep ? "0-0" : "0";
    Q8Label& line = get<Q8Label>(stoneControls(step).line);
    line.setText(textInk("soulStoneMsg", stoneNameInk)(name + "  ") + textInk("soulStoneMsg", stoneValueInk)(value));

    // The marker with the next level's value belongs to the step that is raised next. showStones()
    // has hidden it before, so it stays hidden at the top level or without a known next bonus.
    if (step != curSubPos() || level >= items::MAX_SOUL_LEVEL) return;
    const stItemEffect* next = soulStoneBonus(job(), step, level + 1);
    if (!next) return;
    marker.show();
    // A line at x = 20 with width 300 and a marker 30 wide give x = 20 + 300 - 30 - 75 = 215.
    // Vertically the marker is centred on the line.
    marker.setPosition(line.x() + line.width() - marker.width() - markerInset, line.y() + (line.height() - marker.height()) / 2);
    get<Q8Label>(549).setText(toText(items::getValue(*next, property)));
}

void SoulStonePanel::showChainCount() {
    const items::Chain chain = items::soulStoneChain(isMain() ? 0 : items::currentHeroJob());
    const int total = levels().getTotalStoneSoulLvl();
    // An empty chain has no entry to index, so the goal is then 0.
    const int goal = chain.empty() ? 0 : chain[items::getStoneSoulEffect(chain, total, true)].lvl;
    get<Q8Label>(699).setText(formatText("(%d/%d)", total, goal));
}

void SoulStonePanel::showOffers() {
    for (Offer& offer : offers) offer.panel.setVisible(offer.controls.showForIngots(offer.itemId));
}

// Checks the terms and the key item before it writes a label. On false, a press on the activation
// button leaves the popup hidden.
bool SoulStonePanel::showActivationTerms() {
    const auto* terms = hud::GameData::getme().getSoulOpenLvls(curPos());
    const stItemBase* key = terms ? items::getItemBase(terms->itemId) : nullptr;
    if (!key) return false;
    get<Q8Label>(660).formatText(terms->itemNum, key->showname);
    get<Q8Label>(659).setText(toText(store.getItemCount(key->id)));
    get<Q8Label>(661).formatText(terms->cost);
    get<Q8Label>(664).setText(toText(MainPlayer::getme().m_dwMoney.get()));
    return true;
}

void SoulStonePanel::takeExperience(const Json& told) {
    if (!priceTold.answered()) return;
    price.answered();
    const i64 held = told.number64("curexp");
    // An answer without "needexp" keeps the previous need. With 40 held of 100, the 40 is red; at
    // 100 of 100 it is not.
    neededExperience = told.number64("needexp", neededExperience);
    get<Q8Label>(193).formatText((held < neededExperience ? red(toText(held)) : toText(held)) + '/' + toText(neededExperience));
}

void SoulStonePanel::upgrade() {
    // `paysIngots` is an int, so the order carries 0 or 1. A hidden option counts as 0, even if it
    // is still selected.
    const int total = levels().getTotalStoneSoulLvl(), paysIngots = option.visible() && option.selected();
    if (stepLevel(curSubPos()) >= items::MAX_SOUL_LEVEL) return notice(text("soulStoneMsg", stoneAtTop), upgradeButton);
    if (raisedFrom.unanswered() == total) return; // the same stone would rise twice
    if (!orderAttempt("upgradeSoulStone", wearerType(), curPos(), curSubPos(), paysIngots)) return;
    // Stored after the order has gone out, so a failed attempt does not block the next tap. Once
    // the total rises, say from 30 to 31, the check above lets a tap through again.
    raisedFrom = total;
    if (paysIngots) dropSecondTap();
}

void SoulStonePanel::activate(int payKind) {
    // The popup stays open if the order was not sent, so the player can try again.
    if (order("SoulStoneActive", wearerType(), curPos(), payKind)) popup.hide();
}

}
