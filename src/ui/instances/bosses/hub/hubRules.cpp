#include "ui/instances/bosses/hub/hubRules.h"

#include "engine/runtime/text.h"

namespace instances {

BossRequirement personalRequirement(const LevelRange& range, Challenger player) {
    const auto [minlv, maxlv, minzslv, maxzslv] = range;
    if (minlv > 0) {
        const bool met = player.level >= minlv;
        if (maxlv == 0 && maxzslv == 0 && minzslv == 0) return {formatText("%d级", minlv), met};
        if (maxlv > 0) return {formatText("%d级到%d级", minlv, maxlv), met};
        return {formatText("%d级到%d转", minlv, maxzslv), met};
    }
    if (maxzslv > 0 && minzslv == 0) return {formatText("%d转以上", maxzslv), player.rebirths >= maxzslv};
    const bool met = player.rebirths >= minzslv;
    if (maxlv == 0 && maxzslv == 0) return {formatText("%d转", minzslv), met};
    return {formatText("%d转到%d转", minzslv, maxzslv), met};
}

BossRequirement realmRequirement(std::string_view rule, Challenger player) {
    const Fields<'@'> parts{rule};
    const Fields<'-'> range{parts[1]};
    const int value = parts[0].find("转") != std::string::npos ? player.rebirths : player.level;
    if (range.size() < 2) return {parts[0], value <= range.number(0)};
    return {parts[0], value >= range.number(0) && (range[1] == "999" || value <= range.number(1))};
}

BossRequirement homeRequirement(int needed, int mostRebirths, Challenger player) {
    if (needed > mostRebirths) return {formatText("%d级", needed), player.level >= needed};
    return {formatText("%d转", needed), player.rebirths >= needed};
}

std::optional<std::size_t> preselection(BossKind kind, const BossList& list, int mainQuest, int level) {
    constexpr int firstPersonalQuest = 788, secondPersonalQuest = 802, wildQuest = 812;
    constexpr int mysteriousTries = 3, mysteriousAboveLevel = 65;

    std::size_t index = 0;
    if (kind == BossKind::wild && mainQuest == wildQuest) {
        const auto isWanted = [](const ListedBoss& boss) { return boss.name.find("Grell教主") != std::string::npos; };
        index = std::size_t(std::ranges::find_if(list, isWanted) - list.begin());
    } else if (kind == BossKind::personal) {
        const auto mysterious = std::ranges::find(list, mysteriousBoss, &ListedBoss::bossId);
        const bool hasTriesLeft = mysterious == list.end() || mysterious->timesUsed < mysteriousTries;
        if (mainQuest == firstPersonalQuest || mainQuest == secondPersonalQuest) index = 1;
        else if (hasTriesLeft && level > mysteriousAboveLevel && !list.empty()) index = list.size() - 1;
    }
    return index < list.size() ? std::optional{index} : std::nullopt;
}

}
