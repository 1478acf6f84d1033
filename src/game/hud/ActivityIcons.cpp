/*
 * Keeps the icons that the server has opened at the top of the HUD, and which of them glow.
 * Definitions and the list of open ids arrive in separate messages, so a list that comes first
 * waits for the definitions. Handlers that change open icons or glows finish with `settle`, which
 * applies the rules between icons and then emits `changed`. A click runs the Lua command from the
 * icon's definition.
 */
#include "game/hud/ActivityIcons.h"

#include "engine/component/Q8UIManager.h"
#include "game/combat/state/Gains.h"
#include "game/hints/HintCategories.h"
#include "game/hints/IconTip.h"
#include "game/script/DialogCommands.h"
#include "game/script/orders.h"

namespace hud {

namespace {
constexpr int firstChargeIcon = 18, dailyChargeIcon = 19, openingEventsIcon = 23, mergeEventsIcon = 27;

// The id of the icon's limited-time activity in the texts "ActiveDialog"; 0 if it has none.
int getLimitedActId(int icon) {
    // The icon id minus 25 is the index: icon 27 gives `activities[2]`, which is 4, and icon 37
    // gives the last one, 103. Icon 38 is already out of range and gives 0.
    constexpr int firstIcon = 25, activities[] = {2, 3, 4, 7, 8, 10, 11, 12, 13, 14, 101, 102, 103};
    return icon >= firstIcon && icon < firstIcon + std::ssize(activities) ? activities[icon - firstIcon] : 0;
}
}

std::optional<IconVO> IconVO::from(std::string_view definition) {
    const Fields<'='> fields{definition};
    if (fields.size() != 5) return std::nullopt;
    return IconVO{fields.number(0), fields.number(1), fields.number(2), fields[3], replaceAll(fields[4], "*", "`")};
}

bool IconVO::isHidden() const { return sortType == 1 && (pic == "main_lxguaji" || pic == "tishi_chumorenwu"); }

void ActivityIcons::listenToServer() {
    onHudCode<Head>(19, [](const Head& head) { getme().list(head); });
    onHudCode<Json>(20, [](const Json& data) { getme().countDown(data); });
    onHudCode<Head>(21, [](const Head& head) { getme().glowByRewards(head); });
    onHudCode<Head>(191, [](const Head& head) { getme().remove(head); });
    onHudCode<Head>(192, [](const Head& head) { getme().define(head); });
    onHudCode<Head>(202, [](const Head& head) { getme().drawAttention(head); });
    DialogCommands::getme().claim({.name = "LimitedActShortCut"}, [](const ScriptMsg&) { getme().openLimitedActivity(); });
}

ActivityIcons::ActivityIcons() {
    // `askAboutRewards` runs only when a list arrives, so a level change has to repeat this
    // question itself.
    scope.listen(combat::Gains::getme().levelChanged, [this](const combat::LevelChange&) {
        if (listed.contains(openingEventsIcon)) ask(scope, "kaifuqingdian_kelingqujiangli");
    });
}

const IconVO* ActivityIcons::find(int id) const {
    const auto found = openIcons.find(id);
    return found == openIcons.end() ? nullptr : &found->second;
}

// Replaces all earlier definitions; if an id occurs twice, the later entry wins. Icons that are
// already open keep their old definition until the next list.
void ActivityIcons::define(const Head& head) {
    definitions.emplace();
    for (std::size_t i = 2; i < head.size(); ++i)
        if (const auto icon = IconVO::from(head[i])) definitions->insert_or_assign(icon->id, *icon);
    // `earlyList` is emptied before `list` runs, and `definitions` is set by now, so the waiting
    // list is applied once and not stored again.
    if (earlyList) list(*std::exchange(earlyList, {}));
}

void ActivityIcons::list(const Head& head) {
    if (!definitions) {
        earlyList = head;
        return;
    }
    const std::set<int> before = std::exchange(listed, {});
    for (std::size_t i = 1; i < head.size(); ++i) listed.insert(head.number(i));
    for (const int id : before)
        if (!listed.contains(id)) openIcons.erase(id);
    // An id without a definition stays in `listed` but opens no icon. Going from {16, 18} to {18,
    // 23} closes 16, refreshes 18 and opens 23.
    for (const int id : listed)
        if (definitions->contains(id)) openIcons.insert_or_assign(id, definitions->at(id));
    // Must follow the update of `openIcons`, because `showBtnAni` ignores icons that are not open,
    // and precede `settle`, so that `changed` already covers the new glow.
    askAboutRewards();
    settle();
}

// The server requires that the client asks about one of the two top-up icons only while `glowing` lacks the other.
void ActivityIcons::askAboutRewards() {
    if (listed.contains(firstChargeIcon) && !glowing.contains(dailyChargeIcon)) ask(scope, "shouchong_sys", "control`25,0");
    if (listed.contains(dailyChargeIcon) && !glowing.contains(firstChargeIcon)) ask(scope, "meirichongzhi_sys", "control`26,0");
    if (listed.contains(openingEventsIcon)) ask(scope, "kaifuqingdian_kelingqujiangli");
    if (listed.contains(mergeEventsIcon)) {
        showBtnAni(mergeEventsIcon, true);
        ask(scope, "hefuqingdian_kelingqujiangli");
    }
}

// `listed` is left alone, so an icon removed here opens again if the next list still names it.
void ActivityIcons::remove(const Head& head) {
    for (std::size_t i = 1; i < head.size(); ++i) openIcons.erase(head.number(i));
    settle();
}

void ActivityIcons::settle() {
    constexpr int yieldingIcon = 8, itsSuccessor = 15;
    // Comes before the clean-up of `glowing`, so that the glow of icon 8 goes together with the
    // icon.
    if (openIcons.contains(itsSuccessor)) openIcons.erase(yieldingIcon);
    std::erase_if(glowing, [this](const auto& glow) { return !find(glow.first) || find(glow.first)->isHidden(); });
    changed();
}

// Switching off stores false instead of erasing the entry, so `glowing.contains` and `glows` can
// differ.
void ActivityIcons::showBtnAni(int id, bool shown) {
    if (find(id)) glowing[id] = shown;
}

// Each entry is "KEY=VALUE". A value other than 0 means that a reward can be claimed.
void ActivityIcons::glowByRewards(const Head& head) {
    constexpr int hallIcon = 16, hallKeys[] = {1, 2, 8, 11};
    constexpr int loginIcon = 15, loginKey = 9;
    // Both start as false, so a message without the keys concerned switches the glow off. With
    // "2=0", "8=1" and "9=0" the hall glows, as one of its keys is enough, and the login icon does
    // not.
    bool hallGlows = false, loginGlows = false;
    for (std::size_t i = 1; i < head.size(); ++i) {
        const Fields<'='> entry{head[i]};
        if (std::ranges::count(hallKeys, entry.number(0))) hallGlows |= entry[1] != "0";
        if (entry.number(0) == loginKey) loginGlows = entry[1] != "0";
    }
    showBtnAni(hallIcon, hallGlows);
    showBtnAni(loginIcon, loginGlows);
    settle();
}

// Each entry is "ICON#GLOWS#LIFTED", with 1 for yes. A lifted icon appears in the middle of the screen.
void ActivityIcons::drawAttention(const Head& head) {
    constexpr int rivals[] = {8, 13, 3}; // of these, a message lets only the first in this order glow
    std::set<int> noted;
    for (std::size_t i = 1; i < head.size(); ++i) {
        const Fields<'#'> entry{head[i]};
        const IconVO* icon = find(entry.number(0));
        if (icon && entry.number(1) == 1) noted.insert(icon->id);
        if (icon && entry.number(2) == 1) lifted(*icon);
    }
    const auto winner = std::ranges::find_if(rivals, [&](int id) { return noted.contains(id); });
    // If 3, 13 and 20 are noted, 13 wins over 3, and 13 and 20 glow. `winner` is dereferenced only
    // for a noted rival, and then the search has found one. The loop only switches glows on.
    for (const int id : noted)
        if (!std::ranges::count(rivals, id) || id == *winner) showBtnAni(id, true);
    settle();
}

void ActivityIcons::countDown(const Json& data) {
    const int id = data.number("id"), seconds = data.number("time");
    if (!find(id)) return;
    countedIcon = id;
    // The remaining seconds become a point in time, which `isLimitActOpen` compares with the
    // clock. A new countdown replaces the previous one, whichever icon that was for.
    opensAt = Clock::getme().now() + std::chrono::seconds{seconds};
    countdownBegan(id, seconds);
}

// Before the countdown ends, or without one, the general page opens. Afterwards the counted icon
// selects the activity, and nothing opens if it has none.
void ActivityIcons::openLimitedActivity() const {
    if (!isLimitActOpen()) openDialog("activeDialog", {.page = "first"});
    else if (const int activity = getLimitedActId(countedIcon); activity > 0)
        openDialog("XianShiHuoDong", {.argument = toText(activity)});
}

void ActivityIcons::onClickIcons(const IconVO& icon) {
    if (const hints::HintCategories::Category* category = hints::HintCategories::getme().onIcon(icon.pic)) {
        const auto& [name, rules] = *category;
        if (!rules.seenByTap.empty() && hints::IconTip::getme()[name].available() > 0)
            hints::IconTip::seen(name, rules.seenByTap);
    }
    // Read before the command runs, because `icon` may refer to an entry of `openIcons` that is
    // gone afterwards.
    const bool opensTreasureHunt = icon.pic == "main_top_treature";
    const std::string command = icon.lua; // a copy, since running it may remove the icon
    LuaScript::getme().script(command);
    if (opensTreasureHunt && dialogIsShown("treasuredialog")) askFor("treasuredialog", "cangbaogeopen");
    else if (opensTreasureHunt) order("cangbaogeopen");
}

}
