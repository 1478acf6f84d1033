/*
 * Shows the legend piece of the slot chosen on the board, previews its next level, and sends the
 * requests to activate or advance it. The worn piece and the materials held are read from the
 * store at each draw, while the advance terms and the exchange table are asked of the server and
 * arrive through codes 4 and 5. `askForTerms` remembers which piece it asked about and drops the
 * terms when that changes. `draw` looks up the worn piece once and hands it to the show methods,
 * where null means an empty slot.
 */
#include "ui/equipment/forge/ChensPanel.h"

#include "engine/component/Q8UIManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/propertyTexts.h"
#include "game/items/requests.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "ui/equipment/forge/forgeRules.h"
#include "ui/widgets/SoulChainTip.h"
#include "ui/widgets/textInk.h"

namespace equipment {

using items::stItem;

namespace {

// The values are keys into `chensEquipMsg` and count up from 1, so `lacksMaterial` is 5. A new
// entry in the middle would shift the texts of those after it.
enum class LegendText { nameInk = 1, valueInk, nextInk, nextValue, lacksMaterial, lacksPiece };
const std::string& legendText(LegendText which) { return text("chensEquipMsg", int(which)); }
Ink legendInk(LegendText which) { return textInk("chensEquipMsg", int(which)); }

bool isTopLegend(const stItem* worn) { return worn && worn->row().level >= items::MAX_CHENS_LEVEL; }

// Null if there is no such item or it has no effect. `showProperties` relies on this for a piece
// without a next level.
const stItemEffect* legendEffect(int itemId) {
    const stItemBase* row = items::getItemBase(itemId);
    return row ? items::effectFor(*row) : nullptr;
}

}

ChensPanel::ChensPanel(Q8Dialog& frame, ForgeBoard& board)
    : ForgePage(frame, {.name = "godequipment", .deafUntilShown = true}, board,
                {.sheet = 426, .powerFrame = 412, .powerHolder = 414}) {
    get<Q8Button>(298).onTap([this] { activate(); });
    advanceButton.onTap([this] { advance(); });
    get<Q8Component>(545).onTap([this] { openTreasureHunt(); });
    SoulChainTip::attach(get<Q8Button>(339), SoulChain::legend);

    redraw.on(MainPlayer::getme().m_nRLevel.changed);
    listen(store.changed, [this] {
        const stItem* worn = wornLegend(curPos());
        // The store also changes for reasons that do not concern this slot. The comparison limits
        // new requests to a worn piece other than the one last asked about, such as one that has
        // just advanced.
        if (isShown() && worn && *worn != askedAbout) askForTerms();
    });
    onCode(4, &ChensPanel::takeTerms);
    onCode(5, &ChensPanel::takeExchangeTable);
}

// Made up from its id alone to look up rows, names and counts; the player need not own it.
stItem ChensPanel::firstPiece() const { return {.dwBaseID = firstLegendId(foldedPosition(curPos())), .dwCount = 1}; }

// False while the terms are unknown, so callers must check `terms` themselves: `advance` returns
// early and `showTerms` hides the label.
bool ChensPanel::lacksRebirths() const { return terms && MainPlayer::getme().m_nRLevel.get() < terms->rebirths; }

void ChensPanel::askServer() {
    // `exchange` returns the old flag and sets it in one step, so the table is requested once in
    // the panel's lifetime.
    if (!std::exchange(hasAskedForTable, true)) ask(*this, "exchangeLegendEquipPanel");
    askForTerms();
}

void ChensPanel::askForTerms() {
    const stItem* worn = wornLegend(curPos());
    const stItem piece = worn ? *worn : stItem{};
    if (std::exchange(askedAbout, piece) != piece) terms.reset(); // they were about another slot or level
    // An empty slot, an inactive piece and one at the top level send no request.
    if (isActivated(worn) && !isTopLegend(worn)) termsTold.ask(*this, "legednEquipPanel", slot());
}

void ChensPanel::draw() {
    const stItem* worn = wornLegend(curPos());
    showBoard();
    showPreviews(worn);
    showPowers(worn);
    showProperties(worn);
    showActivation(worn);
    get<Q8Panel>(284).setVisible(isActivated(worn) && !isTopLegend(worn));
    // Uses `find` and a null check, because this control may be absent from the layout.
    if (Q8Component* topMark = find(1402)) topMark->setVisible(isActivated(worn) && isTopLegend(worn));
    showTerms();

    const bool hasPieceForSale = curPos() != items::EQUIP_WEAPONS && curPos() != items::EQUIP_CLOTHES;
    exchange.show(firstPiece().dwBaseID, hasPieceForSale && !isActivated(worn));
    get<Q8Label>(327).formatText(store.getItemCount(items::CHENS_DRILL_ITEM_ID));
    get<Q8Label>(700).setText(formatText("(%d/%d)", wornLegendCount(), items::MAX_BASE_EQUIP_COUNT));
}

void ChensPanel::showBoard() {
    i64 power = 0;
    for (int position = 0; position < items::MAX_BASE_EQUIP_COUNT; ++position) {
        const stItem* worn = wornLegend(position);
        // A worn piece adds its score even if it is not activated; that state affects only the
        // label.
        if (worn) power += worn->getEquipScore();
        if (isActivated(worn)) board.showLevel(position, toText(worn->row().level) + "阶", GREEN_COLOR);
        else board.showLevel(position, "未激活", GRAY_COLOR);
    }
    totalPower.setNumber(power);
}

void ChensPanel::showPreviews(const stItem* worn) {
    const int position = foldedPosition(curPos());
    if (worn) {
        const stItemBase& row = worn->row();
        wornPreview.show({.position = position, .itemId = row.id, .level = row.level, .framed = row.level > 1});
        nextPreview.show({.position = position, .itemId = row.upgradeid, .level = row.level + 1});
    } else {
        // Nothing is worn, so the first piece takes the place of the next level.
        const stItem piece = firstPiece();
        const stItemBase& first = piece.row();
        wornPreview.show({.position = position});
        nextPreview.show({.position = position, .itemId = first.id, .level = first.level});
    }
}

void ChensPanel::showPowers(const stItem* worn) {
    get<Q8Panel>(644).setVisible(worn && worn->row().level > 0);
    get<Q8Panel>(647).setVisible(!isTopLegend(worn));
    wornPower.setNumber(worn ? worn->getEquipScore() : 0);
    if (!worn) return nextPower.setNumber(stItem{.dwBaseID = firstLegendId(curPos())}.getEquipScore());
    const stItemEffect* now = worn->ItemEffectBase();
    // The next power follows the effect rows, not `upgradeid`: the row named by `effectid1` of the
    // present one is used to score the worn piece again.
    nextPower.setNumber(worn->geteffectidScore(now ? items::getItemEffect(now->effectid1) : nullptr));
}

void ChensPanel::showProperties(const stItem* worn) {
    using namespace items;
    const stItemEffect* first = legendEffect(firstPiece().dwBaseID);
    // Three cases: an activated piece compares its own row with its upgrade's, a worn but inactive
    // one shows the first piece's row on both sides, and an empty slot has no present row and the
    // first piece as its next.
    const stItemEffect* now = isActivated(worn) ? legendEffect(worn->dwBaseID) : worn ? first : nullptr;
    const stItemEffect* next = isActivated(worn) ? legendEffect(worn->row().upgradeid) : first;

    const auto showLine = [&](int label, const std::string& name, PropRange range) {
        const auto valueIn = [range](const stItemEffect* row) {
            const auto end = [row](int index) { return toText(row ? getValue(*row, index) : 0); };
            // A `ceil` of 0 marks a property with a single value. Otherwise both ends are shown,
            // such as 5-9; without a row they read 0-0.
            return range.ceil != 0 ? end(range.floor) + '-' + end(range.ceil) : end(range.floor);
        };
        std::string value = valueIn(now);
        // Without a next row the line ends after the present value.
        if (next) value += legendInk(LegendText::nextInk)(formatText(legendText(LegendText::nextValue), valueIn(next)));
        get<Q8Label>(label).setText(legendInk(LegendText::nameInk)(name + ": ") + legendInk(LegendText::valueInk)(value));
    };
    showLine(320, getAttackPropName(), attackRange());
    for (const auto& [label, index] : {std::pair{323, PROP_INDEX_MINAC},
                                       {321, PROP_INDEX_MINMAC},
                                       {324, PROP_INDEX_INTERNAL},
                                       {322, PROP_INDEX_INTERNAL_REST}})
        showLine(label, getPropName(index), rangeOf(index));
}

void ChensPanel::showActivation(const stItem* worn) {
    get<Q8Panel>(285).setVisible(!isActivated(worn));
    const stItem piece = firstPiece();
    // A worn piece counts as one held, so with none in the bag the label still reads 1/1 in green.
    const int count = store.getItemCount(piece.dwBaseID) + (worn ? 1 : 0);
    activationCell.setitem(piece.ItemBase() ? &piece : nullptr);
    get<Q8Label>(299).setText(toText(count) + "/1", greenIf(count > 0));
}

void ChensPanel::showTerms() {
    // Unknown terms are shown as zeros: an item id of 0 empties the material labels and hides the
    // panel of `soul`.
    const AdvanceTerms shown = terms.value_or(AdvanceTerms{});
    showMaterial(shown.drill, 203, 205);
    showMaterial(shown.soul, 336, 338);
    get<Q8Panel>(334).setVisible(shown.soul.itemId > 0);
    Q8Label& rebirths = get<Q8Label>(207);
    rebirths.setVisible(terms.has_value());
    rebirths.formatText(shown.rebirths);
    rebirths.setTextColor(greenIf(!lacksRebirths()));
}

void ChensPanel::showMaterial(const Material& material, int nameLabel, int countLabel) {
    const bool isKnown = material.itemId > 0;
    get<Q8Label>(nameLabel).setText(isKnown ? std::string{items::getItemName(material.itemId)} + '*' + toText(material.count)
                                            : "");
    get<Q8Label>(countLabel).setText(isKnown ? toText(store.getItemCount(material.itemId)) : "", greenIf(!lacks(material)));
}

void ChensPanel::takeTerms(const Json& told) {
    // `termsTold` decides whether this answer is still wanted; if not, the present terms stay.
    if (!termsTold.answered()) return;
    // Missing `soul` and `zslvl` fields become 0. Then `advance` skips that material and the
    // rebirths hold nobody back.
    terms = AdvanceTerms{.drill = {told.number("drillid"), told.number("drillnum")},
                         .soul = {told.number("soulid", 0), told.number("soulnum", 0)},
                         .rebirths = told.number("zslvl", 0)};
    showTerms();
}

void ChensPanel::takeExchangeTable(const Json& rows) {
    exchange.takeTable(rows);
    // The table feeds `exchange.show`, which is called from `draw`, so the whole page is redrawn.
    redraw.now();
}

void ChensPanel::activate() {
    const int pieceId = firstPiece().dwBaseID;
    // A piece in the bag is put on, whatever the slot holds. The notice needs an empty slot too,
    // so with a piece worn and none in the bag the tap does nothing.
    if (const stItem* held = store.getbasestItem(pieceId)) items::putonEquip(*held, items::TYPE_EQUIP, slot());
    else if (!wornLegend(curPos())) notice(std::string{items::getItemName(pieceId)} + legendText(LegendText::lacksPiece));
}

void ChensPanel::advance() {
    if (!terms) return;
    std::string refusal = lacksRebirths() ? "您的转生等级未满足，无法进阶" : "";
    // Each shortage overwrites the refusal before it, so the order sets the priority: if rebirths,
    // `soul` and `drill` are all lacking, the notice names `drill`.
    for (const Material& material : {terms->soul, terms->drill})
        if (material.itemId > 0 && lacks(material))
            refusal = std::string{items::getItemName(material.itemId)} + legendText(LegendText::lacksMaterial);
    // A refusal holds only while no result is awaited; otherwise the order is sent in spite of it.
    if (refusal.empty() || Answers::getme().awaitsResult()) order("advanceLegendEquip", slot());
    else notice(refusal, advanceButton);
}

void ChensPanel::openTreasureHunt() {
    frame.Close();
    openDialog("treasuredialog", {.page = "outside"});
    askFor("treasuredialog", "cangbaogeopen");
}

}
