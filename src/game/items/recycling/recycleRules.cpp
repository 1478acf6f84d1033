#include "game/items/recycling/recycleRules.h"

#include "engine/runtime/text.h"
#include "game/items/BetterEquipHint.h"
#include "game/items/ItemStore.h"

namespace items {

namespace {

constexpr std::size_t mostRules = 6;

bool coversDay(const std::string& configured, int day) {
    const int number = leadingInt(configured);
    if (!startsWithInt(configured)) return false;
    return configured.ends_with('-') ? day <= number : configured.ends_with('+') ? day > number : day == number;
}

}

RecycleRule::RecycleRule(std::string_view configured) {
    constexpr i64 far = i64{1} << 40;
    const Fields<'&'> parts{configured};
    const std::string& limit = parts[1];
    const i64 number = leadingInt(limit);
    const auto has = [&](std::string_view sign) { return limit.find(sign) != limit.npos; };
    const auto take = [&](i64 from, i64 to, std::string_view words) {
        if (startsWithInt(limit)) std::tie(least, most) = std::pair{from, to};
        bound = words;
    };
    byLevel = parts[0] == "lv";
    range = has("-") ? limit : toText(number);
    if (has("-")) take(number, Fields<'-'>{limit}.number(1), "");
    else if (has("<=")) take(-far, number, "以及以下");
    else if (has("<")) take(-far, number - 1, "以下");
    else if (has(">=")) take(number, far, "以及以上");
    else if (has(">")) take(number + 1, far, "以上");
    else take(number, number, "");
}

bool RecycleRule::matches(const stItemBase& row) const {
    const int value = byLevel ? row.wearlvl : row.rebirthlvl;
    return (!byLevel || row.rebirthlvl == 0) && value >= least && value <= most;
}

std::string RecycleRule::label(std::size_t count) const {
    return formatText("点击回收%s%s%s装备(%d)", range, byLevel ? "级" : "转", bound, count);
}

std::vector<RecycleRule> rulesForDay(const Json& entries, int day) {
    const std::vector<Json> all = entries.isNull() ? std::vector<Json>{} : entries.list();
    if (all.empty()) return {};
    const auto chosen =
        std::find_if(all.begin(), all.end() - 1, [&](const Json& entry) { return coversDay(entry.text("day", ""), day); });
    std::vector<RecycleRule> rules;
    for (const Json& limit : chosen->list("limits"))
        if (rules.size() < mostRules) rules.emplace_back(limit.text());
    return rules;
}

bool isSpare(const stItem& item) {
    const stItemBase& row = item.row();
    if (!isEquip(row) || !isBasePosition(row.subtype) || row.quality > QUALITY_SAINT) return false;
    if (ItemStore::getme().promisedTo(item.i64ItemID)) return false; // it is leaving the bag
    const auto gains = [&](const Wearer& wearer) { return wearer.suits(row) && wearer.wouldGain(item); };
    if (BetterEquipHint::getWearPoisition(item) >= 0 || gains(Wearer::player())) return false;
    if (currentHeroJob() <= 0 || !isOpenHeroEquip()) return true;
    return std::ranges::none_of(Wearers::getme().heroes(), gains);
}

Candidates collectCandidates(std::span<const RecycleRule> rules, const std::vector<Id64>* among) {
    Candidates found{.byRule = std::vector<Candidates::Group>(rules.size())};
    for (const stItem& item : ItemStore::getme().bag()) {
        if (among && std::ranges::count(*among, item.i64ItemID) == 0) continue;
        const auto rule = std::ranges::find_if(rules, [&](const RecycleRule& each) { return each.matches(item.row()); });
        if (rule == rules.end() || !isSpare(item)) continue;
        for (auto* group :
             {&found.byRule[std::size_t(rule - rules.begin())], rule->isByLevel() ? &found.byLevel : &found.byRebirths}) {
            group->ids.push_back(item.i64ItemID);
            group->experience += item.row().recexp1;
        }
    }
    return found;
}

}
