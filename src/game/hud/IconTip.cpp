/*
 * Collects the server's hints by category and turns them into badges for buttons and icons. A
 * script message goes through `OnScriptMsg` to `take`, which replaces the category's entries,
 * passes the bag's on to `BagState`, emits the signals and may start guides. Screens then ask
 * `badgeOf` for a place or `badgeOfIcon` for an activity icon. Nothing stores a finished badge:
 * each is worked out from the entries, the item store, recycling and the two watched flags, whose
 * changes emit `badgesChanged`.
 */
#include "game/hud/IconTip.h"

#include "engine/component/Q8UIManager.h"
#include "game/hud/guideManager.h"
#include "game/items/BagState.h"
#include "game/items/ItemStore.h"
#include "game/items/recycling/Recycling.h"
#include "game/script/DialogCommands.h"
#include "game/script/LuaScript.h"

namespace hud {

namespace {

struct CategoryRow {
    // The key of the category in the script's messages and requests.
    std::string_view name;
    std::string_view icon; // the picture of the activity icon that carries its badge
};
// In the order of IconTip::Category.
constexpr CategoryRow categories[] = {
    {"juese"},
    {"hero"},
    {"dz"},
    {"dh"},
    {"cj"},
    {"fw"},
    {"bw"},
    {"bh"},
    {"bag"},
    {"boss", "main_bossccha_btn"},
    {"activity", "main_meiribizuo"},
    {"fuli", "main_yrewardsBtn"},
    {"baozang", "main_top_treature"},
    {"hvd", "main_top_hvd"},
    {"xinfu", "main_xinfuhuodong"},
    {"shop", "main_top_shop"},
    {"tequan", "main_zhizuntequan"},
    {"vip"},
    {"shouchong", "main_yrewardsBtn3"},
    {"tejie", "main_specialringBtn"},
    {"qifu", "main_qifu"},
    {"hqhd", "main_hequhuodong"},
    {"jchd", "main_jingcaihuodong"},
};
// Catches a missing row, but not a swapped one: the enum value is used directly as the index here.
static_assert(std::size(categories) == IconTip::categoryCount);

}

// The number drawn is 1, whatever the sum behind the badge is.
void showBadge(Q8Component& control, Badge badge, Q8Component::HintPlace place, Point offset) {
    if (badge == Badge::counted) control.showHintNum(1, place, offset);
    else if (badge == Badge::plain) control.showHint(place, offset);
    else control.hideHint();
}

// Filters a copy, so the stored entries stay whole.
Hints Hints::about(std::string_view code) const {
    Hints some = *this;
    std::erase_if(some.entries, [code](const Entry& entry) { return entry.t2 != code; });
    return some;
}

int Hints::available() const { return int(std::ranges::count(entries, int{Entry::available}, &Entry::st)); }

int Hints::sum() const {
    // Three sums at the limit give 3,000,000, which still fits in an int. The total itself is 64
    // bits wide, so it can't overflow before the clamp.
    constexpr i64 most = 1'000'000; // so that sums can be added
    i64 total = 0;
    for (const Entry& entry : entries) total += entry.st == Entry::counted ? entry.co : 0;
    return int(std::clamp(total, -most, most));
}

Badge Hints::badge() const {
    // A count takes precedence over a plain mark. Counts of 2 and -2 cancel out to 0, and then
    // only available entries give a badge.
    if (sum() != 0) return Badge::counted;
    return available() > 0 ? Badge::plain : Badge::none;
}

void IconTip::listenToServer() {
    // The handler looks up the instance for each message instead of keeping a pointer to one.
    DialogCommands::getme().claim({.name = "IconTip"},
                                  [](const ScriptMsg& message) { getme().OnScriptMsg(Json::parse(message.first())); });
}

IconTip::IconTip() {
    const auto tell = [this](const auto&...) { badgesChanged(); };
    scope.listen(canCompound.changed, tell);
    scope.listen(heroWaits.changed, tell);
    scope.listen(items::ItemStore::getme().changed, tell);
    scope.listen(items::Recycling::getme().hintChanged, tell);
    onRelogin(scope, [this] {
        // Reset before the signals, so that listeners that ask for the bag's badge don't see the
        // old count.
        items::BagState::getme().twcnt = 0;
        for (const Signal<>& signal : signals) signal();
        badgesChanged();
    });
}

void IconTip::seen(Category category, std::string_view code) {
    request("TiShi_Set", categories[category].name, categories[category].name, code);
}

void IconTip::OnScriptMsg(const Json& message) {
    // The category's name is nested twice: {"bag": {"bag": {"content": ...}}} is read as the bag's
    // content. Names that `categories` lacks are skipped.
    for (const auto& [name, outer] : message.members()) {
        const auto row = std::ranges::find(categories, name, &CategoryRow::name);
        if (row != std::end(categories)) take(Category(row - categories), outer[name]["content"]);
    }
}

// The new list replaces the old one entirely, so an entry that is no longer sent disappears.
void IconTip::take(Category category, const Json& content) {
    Hints told;
    const auto add = [&told](std::string key, const Json& entry) {
        told.entries.push_back({std::move(key), entry.text("t2", ""), entry.number("st", 0), entry.number("co", 0)});
    };
    for (const auto& [key, entry] : content.members()) add(key, entry);
    // The elements of an array get the keys "1", "2" and so on, as the table would have had; the
    // VIP badge looks for key "1".
    if (!content.isObject()) // a script's table whose keys count from 1 may come as an array
        for (const Json& entry : content.sequence()) add(toText(told.entries.size() + 1), entry);
    // Stored first, because `tellBag`, the listeners and `askForGuides` all read `contents`.
    contents[category] = std::move(told);
    // Must precede the signals: the bag's badge is computed from `twcnt`, which this updates.
    if (category == bag) tellBag();
    signals[category]();
    badgesChanged();
    askForGuides(category);
}

void IconTip::tellBag() const {
    std::vector<items::BagState::HintEntry> entries;
    for (const Hints::Entry& entry : contents[bag].entries) entries.push_back({entry.t2, entry.st, entry.co});
    items::BagState& state = items::BagState::getme();
    state.processIconTip(entries);
    state.twcnt = contents[bag].sum();
    items::Recycling::getme().requestDays();
}

void IconTip::askForGuides(Category category) const {
    constexpr int skillGuide = 91, achievementGuide = 92, sealGuide = 87;
    guideManager& guides = guideManager::getme();
    // Runs for each message of the category, so a hint that is sent again asks for its guide
    // again.
    for (const Hints::Entry& entry : contents[category].entries) {
        if (category == juese && entry.t2 == "jn" && entry.co > 0) guides.SetStudyByID(skillGuide);
        // No guide is requested while the dialog it concerns already exists.
        if (category == cj && entry.t2 == "cj4" && !Q8UIManager::getme().findDialog("AchievementDialog"))
            guides.SetStudyByID(achievementGuide);
        if (category == bw && entry.t2 == "gy") guides.SetStudyByID(sealGuide);
    }
}

// Some places build on others: `summary` asks `growth`, which asks `forge`. A new case must not
// lead back to itself, or the recursion wouldn't end.
Badge IconTip::badgeOf(Spot spot) const {
    const auto shows = [this](Spot other) { return badgeOf(other) != Badge::none; };
    const items::ItemStore& store = items::ItemStore::getme();
    switch (spot) {
    case Spot::character: return contents[juese].badge();
    case Spot::heroHead: return countedIf(contents[hero].sum() != 0);
    // The plain mark appears only if the head has no badge; otherwise the head's badge is used
    // here too.
    case Spot::hero: return heroWaits && !shows(Spot::heroHead) ? Badge::plain : badgeOf(Spot::heroHead);
    case Spot::forge: return countedIf(contents[dz].sum() != 0 || store.hasHolyPair());
    case Spot::exchange: return contents[dh].badge();
    case Spot::runes: return contents[fw].badge();
    case Spot::treasures: return contents[bw].badge();
    case Spot::compound: return countedIf(canCompound);
    case Spot::growth: return countedIf(shows(Spot::forge) || canCompound || contents[dh].sum() + contents[fw].sum() != 0);
    case Spot::achievements: return contents[cj].badge();
    case Spot::guild: return contents[bh].badge();
    case Spot::bag: // a full bag has a mark of its own
        return countedIf(!store.isBagFull() && items::BagState::getme().twcnt + items::Recycling::getme().huishoucnt() > 0);
    case Spot::vip: {
        Hints first = contents[vip];
        // Only the first entry matters. One with a count of -1 must go as well, since `badge`
        // treats any sum other than 0 as counted.
        std::erase_if(first.entries,
                      [](const Hints::Entry& entry) { return entry.key != "1" || (entry.st == entry.counted && entry.co <= 0); });
        return first.badge();
    }
    case Spot::summary:
        return countedIf(
            std::ranges::any_of(std::array{Spot::growth, Spot::achievements, Spot::guild, Spot::bag, Spot::character}, shows));
    }
    return Badge::none;
}

Badge IconTip::badgeOfIcon(std::string_view picture) const {
    const auto row = std::ranges::find(categories, picture, &CategoryRow::icon);
    // Categories without an icon have an empty one, so an empty picture would match the first row;
    // the check prevents that.
    return picture.empty() || row == std::end(categories) ? Badge::none : contents[std::size_t(row - categories)].badge();
}

}
