/*
 * Lays out the tip for one item from top to bottom and passes button taps on to `ItemTips`.
 * `showitempanel` hides all blocks, fills the texts for equipment or for other goods, then adds
 * the split row, the buttons and the closing lines. The blocks share the field `bottom`: stacking
 * one places it there and moves the value down, so the order of the calls is the order on the
 * screen. Once the height is known, the panel is scaled and moved to fit the stage.
 */
#include "ui/widgets/itemshowpanel.h"

#include "engine/component/Q8UIManager.h"
#include "engine/display/Stage.h"
#include "game/items/tip/tipTexts.h"

using items::TipAction;

namespace {

enum Control {
    equipmentHeader = 52,
    equipmentCell = 32,
    goodsHeader = 183,
    goodsCell = 184,
    baseBlock = 138,
    baseTitle = 139,
    baseText = 141,
    castingText = 192,
    castingNote = 193,
    specialText = 168,
    runeBlock = 162,
    runeTitle = 163,
    runeText = 167,
    tessalyBlock = 169,
    tessalyTitle = 171,
    tessalyText = 170,
    partnerCaption = 188,
    partnerText = 189,
    description = 65,
    buttonRow = 21,
    worthText = 174
};

// An action's value is the id of its button. One that is missing here would get no tap handler and
// would not be hidden between tips.
constexpr TipAction allActions[] = {TipAction::wear,      TipAction::wearOnHero,  TipAction::takeOff,       TipAction::store,
                                    TipAction::fetch,     TipAction::use,         TipAction::split,         TipAction::discard,
                                    TipAction::destroy,   TipAction::recycleRune, TipAction::takeFromGuild, TipAction::donate,
                                    TipAction::putOnStall};

// The last break would add an empty line.
std::string withoutLastBreak(std::string lines) {
    constexpr std::string_view lineBreak = "<br>";
    if (lines.ends_with(lineBreak)) lines.resize(lines.size() - lineBreak.size());
    return lines;
}

float bottomOf(const Q8Component& placed) { return std::floor(placed.y() + placed.height()); }

}

itemshowpanel::itemshowpanel() : Q8Dialog("itemshowpanel") {
    onBack([this] { hide(); });
    // The layout's controls for the score and for folding the tip are unused.
    for (const int id : {190, 142, 143, 17, 144, 165, 173})
        if (Q8Component* unused = find(id)) unused->hide();
    for (const int id : {baseText, castingText, specialText, runeText, tessalyText, worthText}) get<Q8Label>(id).wrap();
    get<Q8Panel>(equipmentHeader).setHeight(105);
    get<Q8Label>(description).wrap("topleft").setWidth(512);
    get<Q8Panel>(buttonRow).setHeight(80);
    // Otherwise a tap on the cell would open the tip again; here it closes it.
    cell.isShowTip = false;
    cell.onTap([this] { hide(); });

    for (const TipAction action : allActions)
        get<Q8Component>(int(action)).onTap([this, action] {
            hide();
            // `getItem` refers to the cell's own item, which the next tip overwrites, so the
            // action gets a copy.
            items::ItemTips::getme().perform(action, items::stItem{getItem()}, splitCount);
        });
    splitSlider.setMinValue(0);
    listen(splitSlider.slid, [this] { setSplitCount(int(std::lround(splitSlider.ratio() * getItem().dwCount))); });
    for (const auto& [id, step] : {std::pair{97, -1}, {98, 1}})
        get<Q8Component>(id).onTap([this, step] {
            // The upper limit is applied here, the lower one in `setSplitCount`. The sum is made
            // in 64 bits so that it can't overflow.
            setSplitCount(int(std::min<i64>(i64{splitCount} + step, getItem().dwCount)));
            splitSlider.setRatio(double(splitCount) / getItem().dwCount);
        });

    listen(Stage::getme().UIRoot.touched, [this](const Touch& touch) {
        if (touch.phase == Touch::began && !touch.isTouchingQ8component(*this)) hide();
    });
    Q8UIManager& dialogs = Q8UIManager::getme();
    for (auto* gone : {&dialogs.dialogHidden, &dialogs.dialogClosed})
        listen(*gone, [this](const Q8Dialog& dialog) {
            if (dialog.showControlBg || &dialog == opener) hide();
        });
}

void itemshowpanel::showitempanel(const items::stItem& item, items::ContainerType type, Point corner, bool inShieldShop,
                                  const Q8Dialog* from) {
    // An item without a base row leaves the panel as it is, even if it already shows another item.
    if (!item.ItemBase()) return;
    opener = from;
    centre(); // far from a notch, or its contents would keep clear of the notch where the last tip stood
    const bool isEquipment = items::isEquip(item.row());
    get<Q8Panel>(isEquipment ? equipmentCell : goodsCell).addChild(cell);
    cell.setitem(item);
    for (const int id : {equipmentHeader, goodsHeader, baseBlock, castingText, castingNote, specialText, runeBlock, tessalyBlock,
                         partnerCaption, partnerText, description, buttonRow, worthText})
        get<Q8Component>(id).hide();
    splitRow.hide();

    bottom = 0;
    if (isEquipment) fillEquipment(type, inShieldShop);
    else fillGoods();
    offer(items::tipActionsFor(item, type));
    stackText(get<Q8Label>(worthText), items::describeWorth(item.row()));
    if (get<Q8Label>(castingText).visible()) stack(get<Q8Label>(castingNote));

    background.setHeight(bottom + (isEquipment ? 10 : 0));
    setHeight(background.height());
    show();
    // This reads the height set above. Equipment reserves 610 of width even if its panel is 530
    // wide.
    modifyPosition(corner, isEquipment ? EQUIP_WIDTH : ITEM_WIDTH);
}

void itemshowpanel::fillEquipment(items::ContainerType type, bool inShieldShop) {
    const items::stItem& item = getItem();
    const items::EquipmentTexts texts = items::describeEquipment(item, items::wearerOf(item, type), inShieldShop);
    get<Q8Label>(14).setText(item.showname(), Colour{item.row().namecolor});
    get<Q8Label>(91).setText(texts.binding);
    get<Q8Label>(66).setText(texts.position);
    get<Q8Label>(67).setText(texts.level);
    get<Q8Label>(68).setText(texts.job);
    get<Q8Label>(69).setText(texts.sex);

    const bool isWide = texts.casting.has_value();
    setPanelWidth(isWide ? EQUIP_WIDTH : ITEM_WIDTH);
    for (const int id : {91, 46, 31}) get<Q8Label>(id).setX(isWide ? 390 : 320);
    for (const int id : {68, 69}) get<Q8Label>(id).setX(isWide ? 438 : 368);
    get<Q8Panel>(equipmentHeader).show();
    bottom = bottomOf(get<Q8Panel>(equipmentHeader));

    Q8Label& casting = get<Q8Label>(castingText);
    casting.setVisible(isWide);
    // Emptied for other pieces too, because its height is measured below even when it is hidden.
    casting.setText(withoutLastBreak(texts.casting.value_or("")));
    stackBlock(baseBlock, baseTitle, baseText, texts.base);
    // The cast text is placed relative to the base block, but `stackBlock` counts only the title
    // and the base text. If the cast text reaches further down, the next block must start below
    // it.
    bottom = std::max(bottom, get<Q8Panel>(baseBlock).y() + casting.y() + casting.height());
    stackText(get<Q8Label>(specialText), texts.special);
    if (!texts.runeSuit.empty()) stackBlock(runeBlock, runeTitle, runeText, texts.runeSuit);
    if (!texts.tessaly.empty()) stackBlock(tessalyBlock, tessalyTitle, tessalyText, texts.tessaly);
    if (texts.partner.empty()) return;
    Q8Label& partner = get<Q8Label>(partnerText);
    partner.setText(texts.partner);
    // The partner text shares its line with the caption: it is placed at `bottom` first, and
    // stacking the caption then moves `bottom` on.
    partner.setY(bottom);
    partner.show();
    stack(get<Q8Label>(partnerCaption));
}

void itemshowpanel::fillGoods() {
    const items::stItem& item = getItem();
    const items::GoodsTexts texts = items::describeGoods(item);
    setPanelWidth(ITEM_WIDTH);
    get<Q8Label>(185).setText(item.showname(), Colour{item.row().namecolor});
    get<Q8Label>(186).setText(texts.requirement);
    get<Q8Label>(187).setText(texts.bookJob);
    get<Q8Panel>(goodsHeader).show();
    get<Q8Label>(description).setText(withoutLastBreak(texts.description));
    get<Q8Label>(description).show();
    // The description keeps its place from the layout, so `bottom` is read from it here instead of
    // being counted up.
    bottom = bottomOf(get<Q8Label>(description)) + 20;
}

void itemshowpanel::offer(const std::vector<TipAction>& actions) {
    using Places = float[3][3]; // by the number of buttons
    constexpr Places wide{{212}, {116, 317}, {22, 222, 422}}, narrow{{176}, {64, 289}, {14, 177, 341}};
    for (const TipAction action : allActions) get<Q8Component>(int(action)).hide();
    if (actions.empty()) return;
    if (std::ranges::count(actions, TipAction::split) > 0) {
        stack(splitRow);
        setSplitCount(getItem().dwCount);
        splitSlider.setRatio(1);
    }
    // The entry is chosen by the number of actions, of which the tables allow at most three. Two
    // on a 530 wide panel stand at 64 and 289. `setPanelWidth` must have run before, since the
    // width picks the table.
    const float* place = (width() == EQUIP_WIDTH ? wide : narrow)[actions.size() - 1];
    for (const TipAction action : actions) {
        Q8Component& button = get<Q8Component>(int(action));
        button.setPosition(*place++, 0);
        button.show();
    }
    bottom += 10;
    stack(get<Q8Panel>(buttonRow));
}

// The count never falls below 1, even at the lower end of the slider; callers keep it within the
// stack.
void itemshowpanel::setSplitCount(int count) {
    splitCount = std::max(count, 1);
    get<Q8Label>(102).setText(toText(splitCount));
}

// Layout

void itemshowpanel::stack(Q8Component& block) {
    block.show();
    block.setY(bottom);
    bottom = std::floor(bottom + block.height());
}

void itemshowpanel::stackText(Q8Label& label, std::string lines) {
    label.setText(withoutLastBreak(std::move(lines)));
    // An empty text stays hidden, as `showitempanel` left it, and takes no room.
    if (!label.text().empty()) stack(label);
}

void itemshowpanel::stackBlock(int block, int title, int body, std::string lines) {
    Q8Label& label = get<Q8Label>(body);
    label.setText(withoutLastBreak(std::move(lines)));
    // The height must be set before stacking, since `stack` adds it to `bottom`.
    get<Q8Panel>(block).setHeight(get<Q8Panel>(title).height() + label.height());
    stack(get<Q8Panel>(block));
}

void itemshowpanel::setPanelWidth(float wanted) {
    setWidth(wanted);
    background.setWidth(wanted);
    for (const int id : {baseTitle, runeTitle, tessalyTitle}) get<Q8Panel>(id).setWidth(wanted);
}

void itemshowpanel::modifyPosition(Point corner, float room) {
    constexpr float margin = 20;
    // A tip 1000 high on a stage of 768 is scaled by 748 / 1000; a shorter one is never enlarged.
    const float scale = std::min(1.f, (stageHeight() - margin) / height());
    const auto within = [](float wanted, float size, float most) {
        // A corner that leaves too little room is pulled back: 900 on a stage of 1000 with 610 to
        // place gives 1000 - 610 - 20 = 370. Results below 0 become 0.
        return std::floor(std::max(wanted + size > most ? most - size - margin : wanted, 0.f));
    };
    setScale(scale);
    setPosition(within(corner.x, room * scale, stageWidth()), within(corner.y, height() * scale, stageHeight()));
}
