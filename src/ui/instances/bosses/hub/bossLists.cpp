/*
 * Builds the hub's lists as `ListedBoss` records. Homes, personal and tower bosses are listed as
 * the server sends them, through `keyedEntries`; realm bosses come from the configured text alone;
 * wild bosses come from the text, with only their respawn times from the server. The details later
 * ask for drops and realm rules by `bossId`.
 */
#include "ui/instances/bosses/hub/bossLists.h"

#include "engine/component/Ink.h"
#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "ui/instances/bosses/bossData.h"

namespace instances {

namespace {

constexpr std::string_view hubTexts = "bossjizhan";
enum HubText { wildEntries = 2, realmEntries = 3, realmRules = 4, privileges = 5, mysteriousDrops = 9, homeNames = 10 };

const std::string& monsterName(int bossId) { return mydb_gamecfg::getme().monster(bossId).showName; }

// The server sends a list as an object or as an array. An empty entry ends it.
std::vector<std::pair<int, Json>> keyedEntries(const Json& list) {
    std::vector<std::pair<int, Json>> all;
    if (list.isObject()) {
        for (const auto& [key, entry] : list.members()) all.emplace_back(leadingInt(key), entry);
    } else {
        for (const Json& entry : list.list()) all.emplace_back(int(all.size()), entry);
    }
    // Entries after the first empty one go too, even if they are filled. If none is empty, the
    // range is empty and nothing is erased.
    all.erase(std::ranges::find_if(all, [](const auto& keyed) { return keyed.second.text().empty(); }), all.end());
    return all;
}

// The index is a key in an object but a position from 0 in an array: 2 reads the member "2" or the
// third element.
Json elementAt(const Json& list, int index) { return list.isObject() ? list[toText(index)] : list.list().at(std::size_t(index)); }

// Looks a boss up in a text of the form "BOSS,VALUE&BOSS,VALUE".
std::string configuredFor(int bossId, HubText table) {
    // Stays empty if the boss isn't listed; if it is listed twice, the last value wins. For 604,
    // "601,1&604,2" gives "2".
    std::string value;
    for (const std::string& entry : textList(hubTexts, table, '&'))
        if (const Fields<','> fields{entry}; fields.number(0) == bossId) value = fields[1];
    return value;
}

// Each entry is "BOSS,MAP,…,MINUTES".
BossList configuredBosses(HubText table) {
    BossList list;
    for (const std::string& entry : Fields<'&'>{text(hubTexts, table)}) {
        const Fields<','> fields{entry};
        if (fields.empty()) break;
        // "601,1401,1402,30" gives boss 601, the maps 1401 and 1402, and the minutes "30". The ids
        // count from 1 in the order of the text, and `wildBosses` relies on that.
        ListedBoss boss{.id = int(list.size()) + 1, .bossId = fields.number(0), .minutes = fields[fields.size() - 1]};
        boss.name = monsterName(boss.bossId);
        for (std::size_t i = 1; i + 1 < fields.size(); ++i) boss.maps.push_back(fields.number(i));
        list.push_back(std::move(boss));
    }
    return list;
}

std::string privilegeMark(int bossId) {
    // A boss without an entry gives an empty text and so ends in `default`, with no mark.
    switch (leadingInt(configuredFor(bossId, privileges))) {
    case 1: return cyan("(特权)");
    case 2: return Ink{0xFF56ED}("(王者)");
    case 3: return Ink{0xFECB00}("(至尊)");
    default: return "";
    }
}

}

BossList homeBosses(const Json& entries) {
    const Fields<','> names{text(hubTexts, homeNames)};
    BossList list;
    for (const auto& [_, entry] : keyedEntries(entries)) {
        // The name goes by position, so the configured names must be in the same order as the
        // server's homes.
        ListedBoss boss{.id = int(list.size()), .bossId = entry.number("bossid"), .name = names[list.size()]};
        boss.namesVip = entry.number("alive1", 0) > 0;
        boss.isUp = boss.namesVip || entry.number("alive2", 0) > 0;

        for (const auto& [key, map] : byNonzeroKey(entry)) {
            boss.maps.push_back(map.number("mapid"));
            // The last positive level wins: 1, 3, 0 leaves 3.
            if (map.number("vip", 0) > 0) boss.vipLvl = map.number("vip");
        }
        list.push_back(std::move(boss));
    }
    return list;
}

BossList wildBosses(const Json& respawns) {
    BossList list = configuredBosses(wildEntries);
    // The server's keys are the ids, which are places in the text, and not monster numbers. A boss
    // without a key keeps its default deadline.
    for (ListedBoss& boss : list)
        if (const std::string key = toText(boss.id); respawns.has(key)) boss.respawn = Deadline{respawns[key].number("time", 0)};
    // Stable, so that both groups keep the text's order: times of 900, 0, 5 and 0 give the bosses
    // 2, 4, 1, 3.
    std::ranges::stable_partition(list, [](const ListedBoss& boss) { return boss.respawn.secondsLeft() == 0; });
    return list;
}

BossList personalBosses(const Json& entries) {
    enum Show { unlisted = 0, usual = 1, mysterious = 2 };
    BossList list;
    for (const auto& [key, entry] : keyedEntries(entries)) {
        // An entry without `show` is listed as usual.
        const int show = entry.number("show", usual);
        if (show == unlisted) continue;
        ListedBoss boss{.id = key, .bossId = entry.number("monsterid"), .timesUsed = entry.number("flag", 0)};
        boss.range = {entry.number("minlv", 0), entry.number("maxlv", 0), entry.number("minzslv", 0), entry.number("maxzslv", 0)};
        if (show == mysterious) {
            // Replaces the real number, so neither the name nor the drops can be looked up from it
            // later.
            boss.bossId = mysteriousBoss;
            boss.name = "神秘BOSS";
            boss.respawn = Deadline{entry.number("sec", 0)};
        } else {
            boss.name = privilegeMark(boss.bossId) + monsterName(boss.bossId);
        }
        // The count is shown only if the server sent `flag`, even if that is 0.
        if (entry.has("flag")) boss.name += formatText("(%d/%d)", boss.timesUsed, entry.number("maxcnt", 0));
        if (entry.has("xiaohao") && entry["xiaohao"].size() > 0) {
            // Only the cost at index 1 is used, with the item at its index 1 and the count at 2:
            // {"1": {"1": 3001, "2": 5}} means five of item 3001.
            const Json cost = elementAt(entry["xiaohao"], 1);
            boss.cost = {.id = elementAt(cost, 1).number(), .count = elementAt(cost, 2).number()};
        }
        list.push_back(std::move(boss));
    }
    return list;
}

BossList realmBosses() { return configuredBosses(realmEntries); }

BossList towerBosses(const Json& entries) {
    BossList list;
    for (const auto& [_, entry] : keyedEntries(entries)) {
        // A missing time counts as 0, which means that the boss is up.
        const int bossId = entry.number("bossid"), seconds = entry.number("time", 0);
        list.push_back({.id = int(list.size()) + 1,
                        .bossId = bossId,
                        .name = monsterName(bossId),
                        .respawn = Deadline{seconds},
                        .isUp = seconds <= 0});
    }
    return list;
}

items::Rewards dropsOf(int bossId) {
    // The number of the mysterious boss is only a marker, so its drops come from the text instead
    // of the monster table.
    if (bossId == mysteriousBoss) return items::rewardsOfIds(text(hubTexts, mysteriousDrops));
    return items::rewardsOfIds(mydb_gamecfg::getme().monster(bossId).dropid);
}

std::string realmRuleOf(int bossId) { return configuredFor(bossId, realmRules); }

}
