#pragma once

#include "game/items/Reward.h"
#include "ui/instances/bosses/Deadline.h"

#include <optional>

// The lists of the boss hub, from the server's data and the texts "bossjizhan".
namespace instances {

enum class BossKind { home = 6, wild = 7, personal = 8, realm = 9, tower = 182 }; // the ids of the hub's tab buttons

constexpr int mysteriousBoss = 66666; // stands for a boss that is kept secret

// The levels and rebirths for which a personal boss is meant; 0 means no limit. If only `maxzslv` is set, it is the minimum.
struct LevelRange {
    int minlv = 0, maxlv = 0, minzslv = 0, maxzslv = 0;
};

struct ListedBoss {
    int id = 0; // personal bosses: the key in the server's list; homes: counted from 0; others: from 1
    int bossId = 0;
    std::string name;         // as mark-up
    std::vector<int> maps;    // of home, wild and realm bosses
    std::string minutes;      // the respawn interval of wild and realm bosses
    Deadline respawn;         // of wild and tower bosses, and of the mysterious boss
    std::optional<bool> isUp; // of home and tower bosses

    // Only for boss homes
    int vipLvl = 0;
    bool namesVip = false;

    // Only for personal bosses
    LevelRange range;
    std::optional<items::Reward> cost;
    int timesUsed = 0;
};
using BossList = std::vector<ListedBoss>;

BossList homeBosses(const Json& entries);
BossList wildBosses(const Json& respawns); // the living bosses first
BossList personalBosses(const Json& entries);
BossList realmBosses();
BossList towerBosses(const Json& entries);

items::Rewards dropsOf(int bossId);
std::string realmRuleOf(int bossId); // the rule for `realmRequirement`, or empty

}
