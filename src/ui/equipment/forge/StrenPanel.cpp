#include "ui/equipment/forge/StrenPanel.h"

#include "engine/component/Q8CheckBox.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/Wearer.h"
#include "game/items/propertyTexts.h"
#include "game/items/purse.h"
#include "game/items/soulChains.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/shops/MallAllDatas.h"
#include "ui/equipment/forge/forgeRules.h"
#include "ui/widgets/SoulChainTip.h"
#include "ui/widgets/textInk.h"

namespace equipment {

namespace {

enum class StrenText { nameInk = 1, atTop = 11, lacksGold, lacksOre, verdictYes, verdictNo, lacksFineOre };
const std::string& strenText(StrenText which) { return text("strenMsg", int(which)); }

}

StrenPanel::StrenPanel(Q8Dialog& frame, ForgeBoard& board)
    : SidedForgePage(frame, {.name = "strengthen"}, board, {.sheet = 422, .powerFrame = 394, .powerHolder = 396},
                     {.player = 16, .hero = 17}) {
    Q8Panel& area = get<Q8Panel>(3);
    area.clipRect = Rect{0, 0, area.width(), area.height()};
    success.setBgImage("qhcg", "4");
    success.stop();
    shortage.stop();
    result.hide();
    progress.setRatio(0);

    wireRules();
    once.onTap([this] { attempt(); });
    get<Q8Button>(102).onTap([this] { startAutomatic(); });
    SoulChainTip::attach(get<Q8Button>(120), SoulChain::strengthening, [this] { return isMain(); });

    listen(hud::GameData::getme().levelsChanged, [this] { stopIfLevelDiffers(level()); });
    redraw.on(MainPlayer::getme().m_dwGold.changed);
    redraw.on(MainPlayer::getme().m_dwBindGold.changed);

    onCode(1, &StrenPanel::takeTerms);
    onCode(1001, &StrenPanel::playSuccess);
    onCode(1002, &StrenPanel::noteFailure);
    onCode(1003, &StrenPanel::showVerdict);
}

void StrenPanel::wireRules() {
    constexpr int rulesText = 17;
    get<Q8Button>(103).onTap([this] { rules.toggle(); });
    rules.panel.onTap([this] { rules.hide(); });
    get<Q8Label>(727).wrap().setText(text("strenMsg", rulesText));
}

int StrenPanel::job() const { return items::jobOrOwn(isMain() ? 0 : items::currentHeroJob()); }

void StrenPanel::clearOperation() {
    attempts.stop();
    levelAtStart.reset();
    hasFailed = false;
    resultTimer.stop();
    result.hide();
}

void StrenPanel::askServer() {
    if (hasTurned()) terms.reset();
    termsTold.ask(*this, "IntensifyPanel", wearerType(), curPos());
}

void StrenPanel::draw() {
    constexpr int currentLines = 61, nextLines = 64, nextMarks = 68, lineCount = 3;
    for (int position = 0; position < items::MAX_BASE_EQUIP_COUNT; ++position)
        board.showLevel(position, StrenGrade{levels().getStrenLvl(position)}.text(), GREEN_COLOR);
    totalPower.setNumber(strenFightPower(levels(), job()));

    showPositionPicture(60);
    get<Q8Label>(703).setText(StrenGrade{level()}.text());
    showStars(level());
    const stItemEffect* next = level() < items::MAX_STREN_COUNT ? strenBonus(job(), curPos(), level() + 1) : nullptr;
    showBonus(currentLines, strenBonus(job(), curPos(), level()), false);
    showBonus(nextLines, next, true);
    for (int line = 0; line < lineCount; ++line) get<Q8Panel>(nextMarks + line).setVisible(next != nullptr);
    showCosts();
    showChainCount();
}

void StrenPanel::showStars(int shownLevel) {
    constexpr int firstStar = 72;
    const StrenGrade grade{shownLevel};
    const char* lit = grade.hearts ? "heart" : "star";
    const char* unlit = grade.hearts ? "heartBg" : "starbg";
    for (int i = 0; i < StrenGrade::marksInTier; ++i) get<Q8Panel>(firstStar + i).setBgImage(i < grade.marks ? lit : unlit, "1");
    get<Q8Panel>(405).setBgImage(grade.hearts ? "qianghuazi2" : "qianghuazi1", "1");
}

void StrenPanel::showBonus(int firstLine, const stItemEffect* bonus, bool isNext) {
    using namespace items;
    constexpr int valueInk = 2;
    int line = firstLine;
    for (const PropRange range : {attackRange(job()), rangeOf(PROP_INDEX_MAXAC), rangeOf(PROP_INDEX_MAXMAC)}) {
        Q8Label& label = get<Q8Label>(line++);
        const std::string& name = getPropName(range.ceil);
        if (!bonus) {
            label.setText(name + " 0-0");
            continue;
        }
        const std::string values = toText(getValue(*bonus, range.floor)) + '-' + toText(getValue(*bonus, range.ceil));
        label.setText(textInk("strenMsg", int(StrenText::nameInk))(name + "  ") +
                      textInk("equipMsg", valueInk)(isNext ? green(values) : values));
    }
}

void StrenPanel::showCosts() {
    constexpr Ink enough{0xF0EDD0};
    Q8Label& material = get<Q8Label>(106);
    Q8Label& held = get<Q8Label>(94);
    Q8Label* goldCost = find<Q8Label>(1401);
    if (goldCost)
        goldCost->setText(terms ? toText(terms->gold) : "", terms && !items::isGoldSatisfy(terms->gold) ? RED_COLOR : enough);
    if (!terms) {
        material.setText("");
        held.setText("");
        get<Q8Panel>(88).hide();
        return;
    }
    const int count = store.getItemCount(terms->itemId);
    material.setText(terms->itemId == 0 ? "已满级" : std::string{items::getItemName(terms->itemId)} + '*' + toText(terms->count));
    held.setText(toText(count), count < terms->count ? RED_COLOR : enough);
}

void StrenPanel::showChainCount() {
    const items::Chain chain = items::strengthenChain(job());
    const auto all = levels().strenLvls();
    const int count = chain.empty() ? 0 : positionsReaching(all, chain[items::getStrenSoulChainCfg(chain, all)].lvl);
    get<Q8Label>(698).setText(formatText("(%d/%d)", count, items::MAX_BASE_EQUIP_COUNT));
}

void StrenPanel::flashResult() {
    result.show();
    resultTimer.stop();
    resultTimer = after(800ms, [this] { result.hide(); });
}

// The server's messages name no position. Until `termsTold` is answered, they are about the previously selected one.

void StrenPanel::playSuccess() {
    if (termsTold.answered()) success.start(1);
}

void StrenPanel::noteFailure() { hasFailed = termsTold.answered(); }

void StrenPanel::takeTerms(const Json& told) {
    if (!termsTold.answered()) return;
    terms = Terms{told.number("lvl"), told.number64("gold", 0), told.number("itemid", 0), told.number("count", 0)};
    stopIfLevelDiffers(terms->level);
    showProgress(told);
    redraw.now();
    showStars(terms->level);
}

void StrenPanel::showProgress(const Json& told) {
    get<Q8Panel>(88).setVisible(told.has("maxexp"));
    if (!told.has("maxexp")) return;
    const i64 reached = told.number64("curexp", 0), needed = told.number64("maxexp");
    if (std::exchange(hasFailed, false)) {
        result.formatText(reached - i64(progress.value()));
        flashResult();
    }
    progress.setValue(double(reached), double(needed));
    get<Q8Label>(90).setText(toText(reached) + '/' + toText(needed));
}

void StrenPanel::showVerdict(const Fields<','>& code) {
    if (!termsTold.answered()) return;
    result.setText(strenText(code[1] == "1" ? StrenText::verdictYes : StrenText::verdictNo));
    flashResult();
}

void StrenPanel::startAutomatic() {
    levelAtStart = level();
    attempts.start();
}

void StrenPanel::stopIfLevelDiffers(int now) {
    if (!levelAtStart || *levelAtStart == now) return;
    levelAtStart.reset();
    attempts.stop();
}

void StrenPanel::attempt() {
    if (!terms) return;
    const int missing = terms->count - store.getItemCount(terms->itemId);
    if (missing > 0 && attempts.mustBuy(terms->itemId)) supply(missing);
    else if (!items::isGoldSatisfy(terms->gold) && !Answers::getme().awaitsResult()) refuse(strenText(StrenText::lacksGold));
    else if (level() >= items::MAX_STREN_COUNT) refuse(strenText(StrenText::atTop));
    else orderAttempt("equipIntensify", wearerType(), curPos());
}

void StrenPanel::supply(int missing) {
    if (!get<Q8CheckBox>(98).selected()) {
        shortage.start(2);
        return refuse(strenText(terms->itemId == items::IRON_MINE2_ITEM_ID ? StrenText::lacksFineOre : StrenText::lacksOre));
    }
    const auto ware = shops::MallAllDatas::getme().getItemById(ShopType::materials, terms->itemId);
    // If the levels differ, `terms` is out of date.
    if (!ware || terms->level != level()) return attempts.stop();
    if (attempts.buy(terms->itemId, missing, ware->price())) return;
    attempts.stop();
    items::showChargeInvoke(hud::GameData::getme().hasCharged.get());
}

void StrenPanel::refuse(const std::string& why) {
    notice(why, once);
    attempts.stop();
}

}
