/*
 * Turns what a player has done into achievements that can be claimed. Kills are added up as they
 * happen, while the other counts are read when needed; `countAchievements` compares them with the
 * goals and writes each reached one to a role variable, "1" for claimable or "2" for claimed. The
 * panel and the claim request read these variables, so they show no more than the last count
 * found.
 */
#include "features/events/server/achievements.h"

#include "engine/config/mydb_gamecfg.h"
#include "features/combat/server/Arena.h"
#include "features/equipment/server/forge.h"
#include "features/guild/server/Guilds.h"
#include "features/items/server/Belongings.h"
#include "features/social/server/relations.h"

namespace events::server {

namespace {

constexpr std::size_t categoryCount = 8; // the client has a ninth, for hidden achievements

struct Deeds {
    explicit Deeds(const SampleRole& role) : monsters(role.given ? 120 : 0), isUncounted(role.given) {}

    int monsters, bosses = 0; // killed
    // For each category, the index of the first goal not yet reached. It only grows, so a count
    // that falls later, such as the dedication of a player without a guild, takes nothing back.
    std::array<std::size_t, categoryCount> goalsReached{};
    bool isUncounted; // if true, the next count marks most goals as already claimed
};

i64 guildDedication(Visitor& visitor) {
    guild::server::SampleGuild* guild = guild::server::guildOf(visitor);
    return guild ? guild->member(guild::server::nameOf(visitor))->dwGuildDedication : 0;
}

// The texts "achievementList" must name the same goals.
struct Category {
    std::vector<i64> goals;
    std::function<i64(Visitor&)> count;
};
const std::array<Category, categoryCount> categories{{
    {{10, 20, 30, 45, 50, 60, 70}, [](Visitor& visitor) { return visitor.role.info.nlevel; }},
    {{100, 1'000, 5'000, 20'000, 50'000}, [](Visitor& visitor) { return visitor.role.state<Deeds>().monsters; }},
    {{1, 10, 50, 200, 500}, [](Visitor& visitor) { return visitor.role.state<Deeds>().bosses; }},
    {{1, 3, 7, 15, 30}, [](Visitor& visitor) { return leadingInt(visitor.variable("loginDays")); }},
    {{10, 30, 60, 100, 150}, equipment::server::strengtheningOf},
    {{100'000, 500'000, 2'000'000, 10'000'000, 50'000'000},
     [](Visitor& visitor) { return visitor.role.state<items::server::Belongings>().goldEarned; }},
    {{1, 5, 10, 20, 50}, social::server::friendsOf},
    {{100, 500, 2'000, 8'000, 20'000}, guildDedication},
}};

// The third goal of category 2 is achievement 203. The arguments count from 0.
int achievementId(std::size_t category, std::size_t goal) { return int(100 * (category + 1) + goal + 1); }
std::string keyOf(int achievement) { return "achievement" + toText(achievement); }

void tellAchievements(Visitor& visitor, const Fields<','>& asked) {
    // The client counts categories from 1. A 0 wraps round to the largest `std::size_t`, so the
    // one check below refuses it too.
    const std::size_t category = std::size_t(asked.number(0)) - 1;
    if (category >= categoryCount) return;
    countAchievements(visitor);
    std::string states;
    for (std::size_t goal = 0; goal < categories[category].goals.size(); ++goal) {
        const int id = achievementId(category, goal);
        states += formatText(R"(%s"%d": %s)", goal > 0 ? ", " : "", id, visitor.variable(keyOf(id)));
    }
    visitor.script("opendialog`AchievementDialog`1`{" + states + '}');
}

void claimAchievement(Visitor& visitor, const Fields<','>& asked) {
    // Achievement 203 gives number 3, and so the amounts 150 and 6000. The variable is only
    // checked here, not changed.
    const int id = asked.number(1), number = id % 100;
    if (visitor.variable(keyOf(id)) == "1")
        visitor.answer(formatText("Achievement_Claim(%d,%d,%d)", id, 50 * number, 2000 * number));
}

}

void countAchievements(Visitor& visitor) {
    constexpr int opensAt = 5;                   // the player's level
    constexpr int unclaimed[] = {102, 103, 402}; // if `isUncounted`, all others are already claimed
    // Returning here leaves `isUncounted` set, so that the first real count, at level 5 or later,
    // still treats old goals as claimed.
    if (visitor.role.info.nlevel < opensAt) return;
    Deeds& own = visitor.role.state<Deeds>();
    for (std::size_t category = 0; category < categoryCount; ++category) {
        const i64 count = categories[category].count(visitor);
        std::size_t& reached = own.goalsReached[category];
        // One count can pass several goals, which is why they must ascend: level 47 reaches 10,
        // 20, 30 and 45 at once, achievements 101 to 104. Since `reached` moves on, no goal is
        // written twice, and a claimed "2" is not set back to "1".
        while (reached < categories[category].goals.size() && categories[category].goals[reached] <= count) {
            const int id = achievementId(category, reached++);
            const bool isClaimed = own.isUncounted && std::ranges::count(unclaimed, id) == 0;
            visitor.role.variables[keyOf(id)] = isClaimed ? "2" : "1";
            if (!isClaimed) visitor.answer(formatText("Achievement_Reached(%d,%d)", category + 1, id));
        }
    }
    own.isUncounted = false;
}

void installAchievements(Realm& realm) {
    realm.answers.onRequest("achievementPanel", tellAchievements);
    realm.answers.onRequest("getAchievementReward", claimAchievement);
    realm.listen(realm.state<combat::server::Arena>().slain, [](Visitor& winner, int monster, MapPlace) {
        Deeds& own = winner.role.state<Deeds>();
        ++own.monsters;
        // A boss counts in both categories, as a monster and as a boss.
        own.bosses += mydb_gamecfg::getme().monster(monster).isBoss();
    });
}

}
