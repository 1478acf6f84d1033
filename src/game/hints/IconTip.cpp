/*
 * Stores the server's hints by category and derives from them, and from the bag, the heroes and
 * recycling, which badge each spot of the interface shows. A message goes through `OnScriptMsg` to
 * `take`, which replaces the hints of a category, emits the signals and asks for guides. Badges
 * aren't stored: `badgeOf` works them out on each call, so a change in anything that it reads must
 * lead to `badgesChanged`. Categories must be registered in HintCategories before they are looked
 * up here, or the lookup throws.
 */
#include "game/hints/IconTip.h"

#include "engine/component/Q8UIManager.h"
#include "engine/runtime/log.h"
#include "game/guide/guideManager.h"
#include "game/hints/HintCategories.h"
#include "game/items/BagState.h"
#include "game/items/ItemStore.h"
#include "game/items/recycling/Recycling.h"
#include "game/script/DialogCommands.h"
#include "game/script/orders.h"

namespace hints {

void showBadge(Q8Component& control, Badge badge, Q8Component::HintPlace place, Point offset) {
    // A Badge carries no number, so a counted one shows 1.
    if (badge == Badge::counted) control.showHintNum(1, place, offset);
    else if (badge == Badge::plain) control.showHint(place, offset);
    else control.hideHint();
}

Hints Hints::about(std::string_view code) const {
    Hints some = *this;
    std::erase_if(some.entries, [code](const Entry& entry) { return entry.t2 != code; });
    return some;
}

int Hints::available() const { return int(std::ranges::count(entries, int{Entry::available}, &Entry::st)); }

int Hints::sum() const {
    // `badgeOf` adds two such sums as ints, which this limit keeps far from overflowing.
    constexpr i64 most = 1'000'000;
    i64 total = 0;
    for (const Entry& entry : entries) total += entry.st == Entry::counted ? entry.co : 0;
    return int(std::clamp(total, -most, most));
}

Badge Hints::badge() const {
    if (sum() != 0) return Badge::counted;
    // Available entries matter only if the counts add up to 0.
    return available() > 0 ? Badge::plain : Badge::none;
}

void IconTip::listenToServer() {
    DialogCommands::getme().claim({.name = "IconTip"},
                                  [](const ScriptMsg& message) { getme().OnScriptMsg(Json::parse(message.first())); });
}

IconTip::IconTip() {
    // The sources below decide badges too, although no hint changes with them.
    const auto tell = [this](const auto&...) { badgesChanged(); };
    scope.listen(canCompound.changed, tell);
    scope.listen(heroWaits.changed, tell);
    scope.listen(items::ItemStore::getme().changed, tell);
    scope.listen(items::Recycling::getme().hintChanged, tell);
    onRelogin(scope, [this] {
        // No new hints have come at this point; the signals make the listeners read again.
        for (const auto& [category, signal] : signals) signal();
        badgesChanged();
    });
}

const Hints& IconTip::operator[](std::string_view category) const {
    const auto told = contents.find(HintCategories::getme().nameOf(category));
    // A category that the server hasn't mentioned yet reads as `none`.
    return told == contents.end() ? none : told->second;
}

Signal<>& IconTip::changed(std::string_view category) { return signals[HintCategories::getme().nameOf(category)]; }

void IconTip::seen(std::string_view category, std::string_view code) {
    const std::string& name = HintCategories::getme().nameOf(category);
    ask("TiShi_Set", name, name, code);
}

void IconTip::OnScriptMsg(const Json& message) {
    for (const auto& [name, outer] : message.members()) {
        // The name occurs twice, as in {"bag": {"bag": {"content": …}}}. An unknown category is
        // logged and skipped, so the others in the message still arrive.
        if (HintCategories::getme().has(name)) take(name, outer[name]["content"]);
        else filelog("error", "the server hints at what no feature has registered", name);
    }
}

void IconTip::take(const std::string& category, const Json& content) {
    Hints told;
    const auto add = [&told](std::string key, const Json& entry) {
        told.entries.push_back({std::move(key), entry.text("t2", ""), entry.number("st", 0), entry.number("co", 0)});
    };
    for (const auto& [key, entry] : content.members()) add(key, entry);
    // The keys made here count from 1 as well, which matters to Spot::vip: it looks for the key
    // "1".
    if (!content.isObject()) // a Lua table with keys from 1 may come as an array
        for (const Json& entry : content.sequence()) add(toText(told.entries.size() + 1), entry);
    // The hints must be stored before the calls below, which read them through `operator[]`.
    // BagState comes before the signals, so that their listeners find it up to date.
    contents[category] = std::move(told);
    if (category == "bag") tellBag();
    changed(category)();
    badgesChanged();
    askForGuides(category);
}

void IconTip::tellBag() const {
    std::vector<items::BagState::HintEntry> entries;
    for (const Hints::Entry& entry : (*this)["bag"].entries) entries.push_back({entry.t2, entry.st, entry.co});
    items::BagState& state = items::BagState::getme();
    state.processIconTip(entries);
    // The badge of Spot::bag adds this to the count from recycling.
    state.twcnt = (*this)["bag"].sum();
    items::Recycling::getme().requestDays();
}

void IconTip::askForGuides(std::string_view category) const {
    constexpr int skillGuide = 91, achievementGuide = 92, sealGuide = 87;
    guide::guideManager& guides = guide::guideManager::getme();
    // The skill guide needs a count above 0, the seal guide just the entry. The achievement guide
    // is left out while its dialog is open.
    for (const Hints::Entry& entry : (*this)[category].entries) {
        if (category == "juese" && entry.t2 == "jn" && entry.co > 0) guides.SetStudyByID(skillGuide);
        if (category == "cj" && entry.t2 == "cj4" && !Q8UIManager::getme().findDialog("AchievementDialog"))
            guides.SetStudyByID(achievementGuide);
        if (category == "bw" && entry.t2 == "gy") guides.SetStudyByID(sealGuide);
    }
}

// Some spots are built from others: summary asks growth, which asks forge. A spot must not depend
// on one that contains it, or the calls would never end.
Badge IconTip::badgeOf(Spot spot) const {
    const auto shows = [this](Spot other) { return badgeOf(other) != Badge::none; };
    const items::ItemStore& store = items::ItemStore::getme();
    const IconTip& hints = *this;
    switch (spot) {
    case Spot::character: return hints["juese"].badge();
    case Spot::heroHead: return countedIf(hints["hero"].sum() != 0);
    // A badge on the hero's head comes before the plain one for a waiting hero.
    case Spot::hero: return heroWaits && !shows(Spot::heroHead) ? Badge::plain : badgeOf(Spot::heroHead);
    case Spot::forge: return countedIf(hints["dz"].sum() != 0 || store.hasHolyPair());
    case Spot::exchange: return hints["dh"].badge();
    case Spot::runes: return hints["fw"].badge();
    case Spot::treasures: return hints["bw"].badge();
    case Spot::compound: return countedIf(canCompound);
    // Only the counts of "dh" and "fw" matter here. An entry that is merely available gives
    // exchange or runes a plain badge but doesn't reach growth.
    case Spot::growth: return countedIf(shows(Spot::forge) || canCompound || hints["dh"].sum() + hints["fw"].sum() != 0);
    case Spot::achievements: return hints["cj"].badge();
    case Spot::guild: return hints["bh"].badge();
    case Spot::bag: // a full bag shows another mark instead
        return countedIf(!store.isBagFull() && items::BagState::getme().twcnt + items::Recycling::getme().huishoucnt() > 0);
    case Spot::vip: {
        // Works on a copy, so the stored hints stay whole. Only the entry with key "1" may give a
        // badge, and not with a negative count, which would otherwise make the sum differ from 0.
        Hints first = hints["vip"];
        std::erase_if(first.entries,
                      [](const Hints::Entry& entry) { return entry.key != "1" || (entry.st == entry.counted && entry.co <= 0); });
        return first.badge();
    }
    // A plain badge on one of these spots is enough, such as that of an available achievement
    // hint.
    case Spot::summary:
        return countedIf(
            std::ranges::any_of(std::array{Spot::growth, Spot::achievements, Spot::guild, Spot::bag, Spot::character}, shows));
    }
    return Badge::none;
}

Badge IconTip::badgeOfIcon(std::string_view picture) const {
    const HintCategories::Category* category = HintCategories::getme().onIcon(picture);
    return category ? (*this)[category->first].badge() : Badge::none;
}

}
