/*
 * Writes what the client knows of the player into one text of many lines and registers it as the
 * value `state`. stateNow passes a single State through the helpers in a fixed order, and each
 * appends its topics from the live objects. Because a topic keeps its own line, a script can
 * `note` the state, disturb the client and let `same` quote the first line that differs.
 */
#include "controls.h"
#include "engine/component/Q8UIManager.h"
#include "engine/network/names.h"
#include "game/combat/skills/QuickSlots.h"
#include "game/combat/skills/Skills.h"
#include "game/creatures/MainPlayer.h"
#include "game/hints/IconTip.h"
#include "game/hud/ActivityIcons.h"
#include "game/hud/DailyCounts.h"
#include "game/hud/GameData.h"
#include "game/hud/Hud.h"
#include "game/items/ItemStore.h"
#include "game/quests/Quests.h"
#include "game/settings/UserSettings.h"
#include "vocabulary.h"

#include <algorithm>
#include <fmt/ranges.h>
#include <set>

namespace {

// A line for each topic, so that a comparison of two states names the topics that differ.
struct State {
    // Each topic starts with its line break, so the finished text begins with an empty line. The
    // topic "purse" with the values 5 and 0 becomes "  purse: 5 0".
    void add(std::string_view topic, const auto&... values) {
        text += fmt::format("\n  {}:", topic);
        ((text += fmt::format(" {}", values)), ...);
    }
    // The order in which the server has sent the elements makes no difference.
    void list(std::string_view topic, const auto& elements, const auto& describe) {
        // The descriptions are sorted, not the elements, so the element types need no order of
        // their own. The order is that of texts: "10/1" comes before "9/1". Equal descriptions
        // stay, so two equal stacks still count as two.
        std::vector<std::string> described;
        for (const auto& element : elements) described.push_back(describe(element));
        std::ranges::sort(described);
        add(topic, described);
    }
    std::string text;
};

void addPlayer(State& state, const MainPlayer& player) {
    state.add("player", player.level(), player.curExp(), player.baseability.get().i64MaxExp, wire::dump(player.ability.get()));
    state.add("purse", player.m_dwMoney.get(), player.m_dwBindMoney.get(), player.m_dwGold.get(), player.m_dwBindGold.get(),
              player.m_dwHonorvalue.get(), player.m_GuildJF.get());
    state.add("standing", player.fightPower.get(), player.m_nRLevel.get(), player.m_nPKModel.get(), player.vipLevel(),
              player.groupId(), player.guildId(), player.m_nGroupType, player.m_nCreateday, player.m_nLoginDays);
    state.add("hero", player.currentHeroJob.get(), player.currentHeroLvl.get(), player.currentHeroRLvl.get(),
              player.currentHeroDead.get(), player.heroState.get(), player.heroExp.get(), player.heroFightPower.get());
    // The set puts the ids in ascending order, whatever order the map yields them in.
    std::set<int> buffs;
    for (const auto& [id, buff] : player.m_BuffMap) buffs.insert(id);
    state.add("buffs", buffs);
}

void addSkills(State& state) {
    state.list("skills", combat::Skills::getme().all(),
               [](const auto& each) { return fmt::format("{}/{}", each.first, int{each.second.level}); });
    // This list isn't sorted, because the row is part of the state: two skills that have changed
    // places must show as a difference.
    std::vector<int> ring;
    for (int row = 0; row < combat::QuickSlots::rows; ++row) ring.push_back(combat::QuickSlots::getme().at(row).id);
    state.add("ring", ring);
}

void addItems(State& state) {
    const items::ItemStore& store = items::ItemStore::getme();
    // Three pieces of item 1001 give "1001x3". The slot is left out, so the same stacks in other
    // slots make no difference.
    const auto describe = [](const items::stItem& item) { return fmt::format("{}x{}", item.dwBaseID, item.dwCount); };
    state.list("worn", store.worn(), describe);
    state.list("bag", store.bag(), describe);
}

void addQuests(State& state) {
    // After sorting, the line no longer tells which of the five members a quest came from. The
    // last part is true or false: whether the quest itself is present.
    const quests::QuestState& now = quests::Quests::getme().state();
    state.list(
        "quests", std::array{&now.main, &now.branch, &now.loop, &now.elite, &now.prestige},
        [](const quests::Tracked* each) { return fmt::format("{}/{}/{}", each->id, each->status, each->quest.has_value()); });
}

void addHud(State& state) {
    std::vector<std::string> counts;
    for (int daily = 0; daily < int(hud::Daily::count); ++daily) {
        // The position in the line stands for the activity, so the counts stay in the order of the
        // enum.
        const auto count = hud::DailyCounts::getme()[hud::Daily(daily)];
        counts.push_back(fmt::format("{}/{}", count.done, count.allowed));
    }
    state.add("today", counts);
    const hud::ActivityIcons& icons = hud::ActivityIcons::getme();
    // A glowing icon gets a star after its id: 7 becomes "7*".
    state.list("icons", icons.open(),
               [&](const auto& each) { return fmt::format("{}{}", each.first, icons.glows(each.first) ? "*" : ""); });
    std::vector<int> badges;
    // `summary` is itself a spot, hence <=, whereas `count` above is one past the last activity.
    for (int spot = 0; spot <= int(hints::IconTip::Spot::summary); ++spot)
        badges.push_back(int(hints::IconTip::getme().badgeOf(hints::IconTip::Spot(spot))));
    state.add("badges", badges);
    const hud::GameData& data = hud::GameData::getme();
    state.add("scripts", hud::Hud::getme().isluaReady.get(), data.hasActiveTransRing.get(), data.hasOpenTrans.get(),
              data.hasCharged.get(), data.hasGotFirstCharge.get(), data.hasGotLoginAward.get(), data.fightSoulLvl.get(),
              data.openSvrDays.get());
    constexpr int questArea = 70;
    // Without this dialog the topic is missing altogether, so a state taken with it differs from
    // one taken without it.
    if (Q8Dialog* frame = Q8UIManager::getme().findDialog("control"))
        state.add("tracker", shownTexts(frame->get<Q8Panel>(questArea)));
}

// What the client knows of the player. After a disturbed login it must be the same as after an undisturbed one.
std::string stateNow(Words&) {
    // "none" is an ordinary value and not an exception, so a script can also note it or wait for
    // it.
    const MainPlayer* player = MainPlayer::live();
    if (!player) return "none";
    State state;
    addPlayer(state, *player);
    addSkills(state);
    addItems(state);
    addQuests(state);
    addHud(state);
    state.add("settings", wire::dump(UserSettings::getme().record()));
    return state.text;
}

const Value stateValues[]{{"state", stateNow}};

}
