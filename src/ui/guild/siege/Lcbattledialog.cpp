/*
 * Runs the siege's window, with one page for the event and one for its rewards. Script message 1
 * brings the date, the city's owner and the state of the siege, which decides whether the action
 * button signs up or travels; message 2 replaces the list of guilds, and message 3 makes the
 * window request its data again. The level is checked both in `admitsPlayer` and at each tap on
 * the action button, as message 1 can open the window without the first check.
 */
#include "ui/guild/siege/Lcbattledialog.h"

#include "engine/component/Rows.h"
#include "engine/display/AssetManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/shownNames.h"
#include "game/script/dataInCode.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "ui/guild/siege/city.h"

#include <cmath>

namespace guild {

namespace {

// Gives the reason for turning the player away, or nothing if the level suffices. The lowest level
// and the reason are both entries of the text table "hvdLevel".
std::optional<std::string> siegeRefusal() {
    constexpr int lowestLevel = 1, tooLowText = 2;
    if (MainPlayer::getme().level() >= optionalTextNumber("hvdLevel", lowestLevel)) return {};
    return text("hvdLevel", tooLowText);
}

}

bool Lcbattledialog::admitsPlayer() {
    const std::optional<std::string> refusal = siegeRefusal();
    if (refusal) notice(*refusal);
    return !refusal;
}

Lcbattledialog::Lcbattledialog() : Q8Dialog("ui_hvddailog") {
    constexpr int closeButton = 10;
    // Index 0 puts the picture beneath the controls that the window already has.
    addChildAt(backdrop, 0);
    backdropPicture.show(backdrop, AssetManager::getme().loadPicture("assets/icon/picture/pic_hvdbg.jpg"), "pic_hvdbg");
    rulesPanel.addChildAt(rules, 0);
    rulesPanel.hide();
    date.setNativeFilter(Q8Filter::nameNativeFilter);
    date.setText(text("hvd", 0));

    onBack([this] { Close(); });
    get<Q8Button>(closeButton).onTap([this] { Close(); });
    action.setText("攻城报名");
    action.onTap([this] { signUpOrTravel(); });
    rulesButton.onTap([this] { toggleRules(); });
    // Hears touches on the rules button too, which is why `hideHvdTips` has to single that button
    // out.
    listen(touched, [this](const Touch& touch) { hideHvdTips(touch); });
    listen(tabs.tabselected, [this](int) { processTabIndex(); });

    onCode(1, &Lcbattledialog::showEvent);
    onCode(2, &Lcbattledialog::listGuilds);
    onCode(3, &Lcbattledialog::askAgain);
}

// Opens the page that has a hint. If both have hints, it opens the rewards page.
void Lcbattledialog::landOnHint() {
    // Rewards are looked at first, so a hint on the event is not acknowledged here when both are
    // present. Without hints the selected tab stays.
    const hints::Hints& hints = hints::IconTip::getme()["hvd"];
    if (!hints.about("jl").entries.empty()) {
        tabs.press(get<Q8TabButton>(rewardsTab));
    } else if (!hints.about("hvd").entries.empty()) {
        hints::IconTip::seen("hvd", "hvd");
        tabs.press(get<Q8TabButton>(eventTab));
    }
}

// The event's page

void Lcbattledialog::showEvent(const ScriptMsg& message) {
    constexpr std::size_t monthAt = 4, dayAt = 6; // in "YYYYMMDD"
    const Json event = dataInCode(message);
    const std::string next = event.text("NEXTDATE", "");
    // "20270517" gives "05" at 4 and "17" at 6. `substr` throws if it starts beyond the end, so
    // the start is capped and a short or missing date yields blanks.
    const auto twoDigits = [&next](std::size_t at) { return next.substr(std::min(at, next.size()), 2); };
    date.setPlainText(formatText("下次龙城争霸%s月%s日20:00~21:00", twoDigits(monthAt), twoDigits(dayAt)));
    owner.setText(shownName(event.text("GuildName", "")));
    // Only "2" means that the siege is on; a missing value leaves the button on signing up.
    isUnderSiege = event.text("nTime", "") == "2";
    purpose.answered();
    action.setText(isUnderSiege ? "前往龙城" : "攻城报名");
    showInPlace();
}

void Lcbattledialog::listGuilds(const ScriptMsg& message) {
    constexpr RowPlaces twoColumns{.at = {60, 4}, .columns = 2, .pitch = {240, 36}};
    constexpr Colour nameColour{0xF8E954};
    const std::vector<Json> names = dataInCode(message)["GuildList"].numbered();
    // The vector owns the labels, and clearing it also takes the old ones off the sheet.
    guildNames.clear();
    for (const Json& name : names) {
        Q8Label& label = *guildNames.emplace_back(std::make_unique<Q8Label>());
        label.setSize(240, 32);
        label.setHVAlign("left");
        label.setFontsize(24);
        label.setText(shownName(name.text()), nameColour);
        // The label is already in the vector, so its index is the size less one. The second name
        // lands at x = 60 + 240 = 300, and the third starts a new line at y = 4 + 36 = 40.
        label.setPosition(twoColumns.of(guildNames.size() - 1, label));
        guildSheet.addChild(label);
    }
}

void Lcbattledialog::askAgain() { ask(*this, dataRequest); }

void Lcbattledialog::signUpOrTravel() {
    if (const auto refusal = siegeRefusal()) return notice(*refusal, action);
    if (isUnderSiege) return travelToCity();
    // Must be set before the order, so that the answer to the sign-up appears at the button.
    LuaScript::getme().answerAt = action.centreOnStage();
    order("LCZB_BaoMing");
    LuaScript::getme().answerAt = {}; // `order` ignores a hasty second tap: the next request would then use this position
}

void Lcbattledialog::toggleRules() {
    rulesPanel.setVisible(!rulesPanel.visible());
    if (rulesPanel.visible())
        rulesPicture.show(rules, AssetManager::getme().loadPicture("assets/icon/picture/pic_hvddesc.png"), "pic_hvddesc");
}

// Hides the rules as soon as a touch begins, unless it lies on the rules button or something
// inside it. There the tap itself toggles the panel: if it were hidden first, the tap would only
// show it again.
void Lcbattledialog::hideHvdTips(const Touch& touch) {
    if (touch.phase != Touch::began) return;
    for (const DisplayObject* under = touch.target; under; under = under->parent())
        if (under == &rulesButton) return;
    rulesPanel.hide();
}

// Tabs, and the rewards' page

void Lcbattledialog::processTabIndex() {
    rulesPanel.hide();
    if (get<Q8TabButton>(rewardsTab).selected()) initAwardPanel();
    else badges.acknowledge(eventTab);
}

// Fills the rewards page on the first visit. `outfit` doubles as the mark that this is done;
// without the early return each visit would add the reward rows again.
void Lcbattledialog::initAwardPanel() {
    constexpr int outfitPanel = 24, rewardsPanel = 89;
    constexpr int mansDress = 4, womansDress = 5, weapon = 6; // entries of "hvdMsg"
    constexpr struct {
        int entry;
        float y;
    } rows[]{{1, 40}, {2, 220}, {3, 390}};
    constexpr float pitch = 100;
    if (outfit) return;

    outfit.emplace(get<Q8Panel>(outfitPanel), PaperDoll::Style{.y = -460});
    outfit->setLooks({.dress = textNumber("hvdMsg", MainPlayer::getme().isFemale() ? womansDress : mansDress),
                      .weapon = textNumber("hvdMsg", weapon)});
    Q8Panel& panel = get<Q8Panel>(rewardsPanel);
    for (const auto& [entry, y] : rows) {
        const items::Rewards row = items::readRewards(textJson("hvdMsg", entry));
        // Centres the row and drops fractions of a pixel: three rewards in a panel 605 wide start
        // at (605 - 300) / 2 = 152.5, hence 152.
        const float x = std::trunc((panel.width() - pitch * float(row.size())) / 2);
        rewards.emplace_back(panel, RewardPlaces{.at = {x, y}, .pitch = {pitch, 0}}).show(row);
    }
}

}
