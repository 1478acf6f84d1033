/*
 * Draws one item cell as a stack of images: frame, icon, glow, then small marks and the count.
 * Filling it with a different item, emptying it and changing its container type go through
 * `drawItem`, which derives every picture but the compound hint and the owner mark from the stored
 * item. Glows are shared: glowing cells ask one object for the current frame and redraw when its
 * timer ticks. A tap hands the stored item to the tip panel.
 */
#include "ui/widgets/itembox.h"

#include "engine/display/MissedPictures.h"
#include "engine/runtime/SystemUtil.h"
#include "game/items/Wearer.h"
#include "ui/widgets/itemshowpanel.h"

#include <map>

using namespace items;

namespace {

// The atlases of all cells, and one timer that moves their glows. The timer stops while no cell glows.
class CellPictures : public One<CellPictures, Lifetime::run> {
public:
    static constexpr int glowFrames = 5;

    TextureRef find(std::string_view name) const { return found(icons, name); }
    TextureRef findRune(int baseId) {
        if (!runes) runes = load("runeItems.vmpk");
        return found(runes, formatText("runeitem_%d", baseId));
    }
    // Asking for a picture is what keeps the timer alive, so a glowing cell must ask again on each
    // tick. The five names are looked up only on the first use of an effect; later calls format no
    // strings. Effects 8 to 11 repeat picture 1 in all five entries.
    const TextureRef& glow(int effect) {
        isGlowWanted = true;
        if (!ticker.running()) ticker = scope.every(200ms, [this] { tick(); });
        const auto [entry, isNew] = glows.try_emplace(effect);
        const bool isStill = effect >= 8 && effect <= 11;
        for (int i = 0; isNew && i < glowFrames; ++i)
            entry->second[std::size_t(i)] = find(formatText("itemiconMc%d_%d", effect, isStill ? 1 : i + 1));
        return entry->second[std::size_t(frame)];
    }

    Signal<> ticked;

private:
    // The flag is cleared before the signal, and glowing cells set it again by calling `glow`
    // while they redraw. If it is still clear afterwards, no cell glows and the timer stops; the
    // next `glow` call restarts it at the frame where it stopped.
    void tick() {
        frame = (frame + 1) % glowFrames;
        isGlowWanted = false;
        ticked();
        if (!isGlowWanted) ticker.stop();
    }
    static AtlasHandle load(std::string_view pack) { return AssetManager::getme().loadNow(SystemUtil::platformAsset(pack)); }
    static TextureRef found(const AtlasHandle& atlas, std::string_view name) {
        TextureRef picture = atlas.texture(name);
        if (!picture) picture = AssetManager::getme().getTexture(name); // perhaps in another atlas of its pack
        MissedPictures::note(name, picture != nullptr);
        return picture;
    }

    AtlasHandle icons = load("itemicons.vmpk"), runes;
    std::map<int, std::array<TextureRef, glowFrames>> glows;
    int frame = 0;
    bool isGlowWanted = false;
    Scope scope;
    Timer ticker;
};

TextureRef cellPicture(std::string_view name, bool wanted = true) { return wanted ? CellPictures::getme().find(name) : nullptr; }

constexpr std::string_view plainFrame = "itemicon_default_1";

// From 100000 on, the count is given in ten thousands, rounded up: 100000 gives 99999 / 10000 + 1
// = 10, so "10T", and 100001 gives "11T".
std::string countText(i64 count) {
    constexpr int tenThousand = 10'000, sixDigits = 100'000;
    if (count < 2) return "";
    return count < sixDigits ? toText(count) : toText((count - 1) / tenThousand + 1) + 'T';
}

// A stage spans ten levels: 39 is stage 4 and has no glow, 40 is stage 5 with effect 3, 60 gives
// effect 2 and 80 gives 1.
int wingEffect(int level) {
    const int stage = level / 10 + 1;
    return stage >= 9 ? 1 : stage >= 7 ? 2 : stage >= 5 ? 3 : 0;
}

// The icon steps up one level later than the glow's stage, since 1 is taken off first: level 40
// adds 3, level 41 adds 4. Level 0 adds nothing.
i64 iconNumber(const stItem& item) {
    const bool growsWithLevel = isWing(item.row().subtype) && item.dwLevel > 0;
    return i64{item.row().icon} + (growsWithLevel ? (item.dwLevel - 1) / 10 : 0);
}

bool holdsSpareItems(ContainerType type) {
    constexpr ContainerType spare[] = {TYPE_BAG,      TYPE_STORE,        TYPE_GUILDSTORE,
                                       TYPE_GUILDBAG, TYPE_TREASURE_BAG, TYPE_RUNE_RUNEBAG};
    return std::ranges::count(spare, type) > 0;
}

}

// Frame and icon take the indices 0 and 1 and push the digits forward; `setMark` counts on this
// when it puts the glow at 2. `ClearImage` then brings all pictures into the empty state.
itembox::itembox(ContainerType type, bool hideBg)
    : type(type), hidesFrame(hideBg), digits(*this, {.pattern = "itemicons:itemNum%s_1", .pitch = 12, .room = side - 4}) {
    setSize(side, side);
    setCountAlign(DigitStyle::right);
    addChildAt(frame, 0);
    addChildAt(icon, 1);
    ClearImage();
}

itembox::itembox(Q8Component& holder, ContainerType type, bool hideBg) : itembox(type, hideBg) { holder.addChild(*this); }

void itembox::setitem(const stItem& item) {
    if (isFilled && item == shown) { // for an equal item, only the glow and the arrows can differ
        showEffect(ownEffect());
        return drawArrows();
    }
    shown = item;
    isFilled = true;
    drawItem();
}

void itembox::setitem(const stItem* item) {
    if (item) setitem(*item);
    else ClearImage();
}

// The hint and the owner mark are not derived from the item, so `drawItem` leaves them alone and
// they must be hidden here. A refill through `setitem` keeps them.
void itembox::ClearImage() {
    shown = {};
    isFilled = false;
    showCompoundHint(false);
    showOwenerImg(Owner::nobody);
    drawItem();
}

void itembox::setType(ContainerType next) {
    type = next;
    drawItem();
}

void itembox::setEquipPos(int position) {
    wearPosition = position;
    drawFrame();
}

// Maps the hero's and the god positions onto the basic ones, so that they share pictures. A rune
// position gives an empty name, which `drawFrame` takes as no frame; numbers out of range give the
// plain frame.
std::string itembox::getEquipTextureName(int position) {
    if (isRune(position)) return "";
    if (position < 0 || position > EQUIP_HELM || position == EQUIP_HERO_DRAGONHEART) return std::string{plainFrame};
    if (position == EQUIP_HERO_WING) position = EQUIP_WING;
    else if (isGodPosition(position)) position -= EQUIP_GOD_HEAD;
    else if (heroJobOf(position) > 0) position = (position - EQUIP_HERO_START) % MAX_BASE_EQUIP_COUNT;
    return formatText("equip_item%d_1", position);
}

// The comparison can't be switched off again. The job mark is drawn on the first call only, but
// the arrows on every call, so calling it again refreshes them after the worn items changed.
void itembox::checkStrongState() {
    if (!std::exchange(compares, true)) drawJobMark();
    drawArrows();
}

void itembox::showEffect(int id) {
    effect = id;
    if (effect > 0 && !std::exchange(hearsTicks, true)) listen(CellPictures::getme().ticked, [this] { drawGlow(); });
    drawGlow();
}

void itembox::setHideEffect(bool hidden) {
    hidesEffect = hidden;
    showEffect(ownEffect());
}

void itembox::setNoTips(bool on) {
    isNoTips = on;
    touchable = isFilled && !isNoTips;
}

void itembox::showCompoundHint(bool on) { setMark(compound, cellPicture("main_mainup_1", on), {60, 54}); }

void itembox::showOwenerImg(Owner who) {
    setMark(owner, cellPicture(who == Owner::hero ? "heroFont_1" : "mainFont_1", who != Owner::nobody), {side - 41, side - 22});
}

void itembox::setCountAlign(DigitStyle::Align align) {
    const float height = Image{cellPicture("itemNum0_1")}.height();
    digits.setAlign(align, {align == DigitStyle::right ? -2.f : 0.f, side - height - 4});
}

void itembox::changeCount(i64 count) {
    shown.dwCount = count;
    digits.setText(countText(count));
}

void itembox::act() {
    if (!isShowTip || !hasItem() || type == items::TYPE_NO_TIP || type == items::TYPE_STRENGBAG) return;
    itemshowpanel::getme().showitempanel(shown, type, toGlobal({0, 0}), name == "shield", within<Q8Dialog>());
}

// Drawing

void itembox::setMark(Mark mark, const TextureRef& picture, Point at) {
    // Marks are created when first needed; after that, a null picture only hides them.
    std::unique_ptr<Image>& image = marks[mark];
    if (!image && !picture) return;
    if (!image) {
        image = std::make_unique<Image>();
        image->touchable = false;
        addChildAt(*image, mark == glow ? 2 : children().size()); // the glow is in front of the icon, but behind all other marks
        if (mark == casting) image->setScale(0.8f);
    }
    image->setTexture(picture);
    image->setVisible(picture != nullptr);
    image->setPosition(at);
}

void itembox::drawItem() {
    // Bindings 1 to 3 show the lock, but a worn rune shows none.
    const bool isLocked = shown.btBinding >= 1 && shown.btBinding <= 3 && !(isRune(shown.row()) && isWornView());
    // Only the last entry decides, so a cast entry counts only at the end of the list.
    const bool isCast = !shown.Nonpareils.empty() && shown.Nonpareils.back().ntNpFrom == fineCastSource;

    touchable = isFilled && !isNoTips;
    drawFrame();
    drawIcon();
    showEffect(ownEffect());
    setMark(heroItem, cellPicture("itemicon_yx_1", shown.row().level == heroItemLevel), {0, 0});
    setMark(casting, cellPicture("jingzhu_1", isCast), {side - 43, 4});
    setMark(lock, cellPicture("itemlock_1", isLocked), {side - 25, 4});
    drawRuneDots();
    drawJobMark();
    drawArrows();
    changeCount(shown.dwCount);
}

void itembox::drawFrame() {
    const bool goesByPosition = wearPosition && (!isFilled || isRune(*wearPosition)); // a rune's socket never has a frame
    const std::string name = goesByPosition ? getEquipTextureName(*wearPosition) : std::string{plainFrame};
    frame.setTexture(cellPicture(name, !hidesFrame && !name.empty()));
}

TextureRef itemIcon(const stItem& item) {
    const TextureRef own = cellPicture(formatText("itemicon_%d", iconNumber(item)));
    return own ? own : cellPicture("itemicon_0");
}

bool itembox::showsRunePicture() const { return isRune(shown.row()) && (isWornView() || type == TYPE_RUNE_EXT); }

void itembox::drawIcon() {
    icon.setVisible(isFilled);
    if (!isFilled) return icon.setTexture(nullptr);
    if (showsRunePicture()) {
        icon.setTexture(CellPictures::getme().findRune(shown.dwBaseID));
        return icon.setPosition(0, 0);
    }
    icon.setTexture(itemIcon(shown));
    // Centred on whole pixels: a 64 wide icon starts at (82 - 64) / 2 = 9.
    icon.setPosition(std::floor((side - icon.width()) / 2), std::floor((side - icon.height()) / 2));
}

int itembox::ownEffect() const {
    if (hidesEffect || showsRunePicture()) return 0;
    return isWing(shown.row().subtype) ? wingEffect(shown.dwLevel) : shown.row().goditemcolor;
}

void itembox::drawGlow() { setMark(glow, effect > 0 ? CellPictures::getme().glow(effect) : nullptr, {-5, -5}); }

void itembox::drawRuneDots() {
    std::size_t count = 0;
    if (isRune(shown.row()) && !isWornView())
        for (int source = RUNE_MAX_VALUENP; source < RUNE_MAX_VALUENP + RUNE_MAX_NP; ++source)
            if (shown.getRuneNonpareils(source)) ++count;

    // This may only shrink the list, as growing it here would add null pointers; the loop below
    // creates what is lacking.
    runeDots.resize(std::min(count, runeDots.size()));
    while (runeDots.size() < count) {
        auto dot = std::make_unique<Image>(cellPicture("itemd_1"));
        dot->setPosition(4 + (dot->width() - 2) * float(runeDots.size()), 4);
        addChild(*runeDots.emplace_back(std::move(dot)));
    }
}

void itembox::drawJobMark() {
    const stItemBase& row = shown.row();
    const bool isForOneJob = compares && isEquip(row) && row.job != 0;
    setMark(job, isForOneJob ? cellPicture(formatText("prof_%d", row.job)) : nullptr, {2, 4});
}

void itembox::drawArrows() {
    if (!compares) return;
    const Gainers gainers = holdsSpareItems(type) ? whoWouldGain(shown) : Gainers{};
    setMark(playerArrow, cellPicture("main_mainup_1", gainers.player), {0, 53});
    setMark(heroArrow, cellPicture("hero_main_up2_1", gainers.hero), {60, 53});
}
