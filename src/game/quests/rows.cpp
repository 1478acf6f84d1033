/*
 * Turns the quest state and the day's counts into the sorted rows of the tracker. The rows for
 * quests come first, then addDailyRows adds the activities that are still open, and sortRows puts
 * the whole list in order. The daily step must follow the quest rows, because it skips an activity
 * whose type is already listed. The trackerRows without arguments gathers the input from the
 * global objects and hands it to the other one.
 */
#include "game/quests/rows.h"

#include "engine/config/BdfManager.h"
#include "engine/runtime/text.h"
#include "game/creatures/MainPlayer.h"
#include "game/quests/Lead.h"
#include "game/quests/Quests.h"

namespace quests {

namespace {

using hud::Daily;
using Count = hud::DailyCounts::Count;
using Rows = std::vector<taskVO>;

const std::string notDoneMark = "<font color='#e50000'>(未完成)</font>", doneMark = "<font color='#33dd00'>(完成)</font>";
const std::string& canBeTakenMark() { return text("questreceive", 1); }
const std::string& prestigeDoneMark() { return text("questreceive", 2); }
std::string countMark(Count count) { return formatText("<font color='#dfd4ab'>(%d/%d)</font>", count.done, count.allowed); }

taskVO rowOf(const stQuestInfo& quest) {
    return {.type = quest.questtype, .title = quest.questname, .body = quest.targetdis, .queststatus = quest.queststatus};
}

taskVO threadRow(const stQuestInfo& quest) {
    taskVO row = rowOf(quest);
    row.questid = quest.id;
    // With any other status the title stays plain.
    if (row.queststatus == QUESTDOING) row.title += notDoneMark;
    if (row.queststatus == QUESTCOMPLETED) row.title += doneMark;
    return row;
}

taskVO prestigeRow(const stQuestInfo& quest) {
    taskVO row = rowOf(quest);
    // The mark goes on a fixed title, which replaces the quest's own name; the body still shows
    // the quest's goal.
    if (row.queststatus == QUESTCOMPLETED) row.title = "威名:威望任务" + prestigeDoneMark();
    return row;
}

taskVO leadRow(int type, int status) {
    const Lead lead{type, status};
    return {.type = type, .title = lead.title, .body = lead.body, .queststatus = status, .npcLink = lead.npcLink()};
}

// A row for the loop or elite quest. Between two quests, it leads to the NPC who has the next one.
std::optional<taskVO> repeatedRow(int type, const Tracked& kind, Count count) {
    const bool isBetween = !kind.quest || kind.status == QUESTFINISH;
    const bool outlastsTheCount = type == RANDOMSTARQUEST_ID && !isBetween; // the count includes a quest that is under way
    // With nothing left, a loop quest under way still gets its row (0 < 0 is false), but an elite
    // quest or the time between two quests does not (0 < 1). Without countedSince the count is not
    // consulted at all.
    if (kind.countedSince && count.left() < (outlastsTheCount ? 0 : 1)) return {};
    if (kind.countedSince && isBetween) {
        taskVO row = leadRow(type, kind.status);
        row.body += countMark(count);
        return row;
    }
    if (!kind.quest) return {};

    // Once completed, the row takes the lead's text and its link to the NPC; before that it shows
    // the quest's own goal.
    taskVO row = kind.status == QUESTCOMPLETED ? leadRow(type, kind.status) : rowOf(*kind.quest);
    if (kind.status == QUESTDOING) row.title = Lead{type, QUESTDOING}.heading + notDoneMark;
    // A loop quest may come without a goal, so its description fills the body.
    if (row.body.empty() && type == RANDOMSTARQUEST_ID) row.body = kind.quest->dis;
    return row;
}

void addDailyRows(Rows& rows, const QuestState& quests, const Day& day) {
    constexpr std::size_t fewestEntries = 2;
    constexpr Daily activities[] = {Daily::materials,     Daily::demonSlaying, Daily::demonValley,
                                    Daily::climbingTrial, Daily::prestige,     Daily::worship}; // in the table's order
    if (day.table.size() < fewestEntries) return;

    for (std::size_t i = 0; i < std::min(day.table.size(), std::size(activities)); ++i) {
        // Entries and activities are paired by position: entry 0 belongs to materials, entry 4 to
        // prestige. Reordering one without the other would check the wrong counts. Entries after
        // the sixth are ignored.
        const DailyRow& entry = day.table[i];
        const Daily activity = activities[i];
        if (day.level < entry.lvl || day[activity].left() <= 0) continue;
        // A prestige quest in hand already has its own row from prestigeRow.
        if (activity == Daily::prestige && quests.prestige.quest) continue;
        // Keeps the types unique: a quest row or an earlier entry of the same type wins.
        if (std::ranges::count(rows, entry.kuangtype, &taskVO::type) > 0) continue;
        rows.push_back({.type = entry.kuangtype,
                        .title = entry.title + canBeTakenMark(),
                        .body = activity == Daily::worship ? entry.body + countMark(day[activity]) : entry.body,
                        .DATA = entry.DATA,
                        .opensTomorrow = entry.kuangtype == CHUMO_ID && day.IsChumo});
    }
}

// While the main quest asks for a higher level, the rows that bring experience come first.
void sortRows(Rows& rows, const QuestState& quests, const Day& day) {
    constexpr std::array forExperience{5, 103, 0, 1, 105, 11, 101, 10, 104, 9}, usual{0, 1, 5, 103, 105, 101, 10, 11, 104, 9};
    const Tracked& main = quests.main;
    const bool mainIsDone = main.status == QUESTCOMPLETED || main.status == QUESTFINISH;
    const bool levelsUp = isUplevelTask(main.id) && !mainIsDone;
    // While the main quest waits for a level, the status matters only once the loop count is known
    // and used up. Otherwise it matters unless a level or equipment quest is already done. When it
    // doesn't matter, the type alone decides.
    const bool byStatus = levelsUp ? quests.loopCountIsKnown && day[Daily::loopQuest].left() <= 0
                                   : !(mainIsDone && (isUplevelTask(main.id) || isCollectEquipTask(main.id)));
    const auto& order = levelsUp ? forExperience : usual;

    std::ranges::stable_sort(rows, {}, [&](const taskVO& row) {
        // New and finished quests get -1, which the negation below turns into 1, so they sort
        // behind rows whose status is 0 or more.
        const int urgency = row.queststatus == QUESTNEW || row.queststatus == QUESTFINISH ? -1 : row.queststatus;
        const auto place = std::ranges::find(order, row.type);
        // Type 103 has place 1 in forExperience but 3 in usual. A type in neither list gets place
        // 0 and ties with the first; the stable sort then keeps the order in which the rows were
        // added.
        return std::pair{byStatus ? -urgency : 0, place == order.end() ? 0 : place - order.begin()};
    });
}

}

// The entries are separated by "+". Each is LEVEL`TITLE`BODY`DATA`…`TYPE.
std::vector<DailyRow> dailyRowsOf(std::string_view table) {
    std::vector<DailyRow> entries;
    for (const std::string_view entry : splitText(table, '+')) {
        const Fields<'`'> fields{entry};
        // Field 4 is skipped: "50`A`B`C`x`11" gives level 50, title A, body B, DATA C and type 11.
        entries.push_back({fields.number(0), fields[1], fields[2], fields[3], fields.number(5)});
    }
    return entries;
}

std::vector<taskVO> trackerRows(const QuestState& quests, const Day& day) {
    Rows rows;
    if (quests.main.quest) rows.push_back(threadRow(*quests.main.quest));
    if (quests.branch.quest) rows.push_back(threadRow(*quests.branch.quest));
    if (const auto loop = repeatedRow(RANDOMSTARQUEST_ID, quests.loop, day[Daily::loopQuest])) rows.push_back(*loop);
    if (const auto elite = repeatedRow(JINGYING_ID, quests.elite, day[Daily::eliteQuest])) rows.push_back(*elite);
    if (quests.prestige.quest) rows.push_back(prestigeRow(*quests.prestige.quest));
    addDailyRows(rows, quests, day);
    sortRows(rows, quests, day);
    return rows;
}

std::vector<taskVO> trackerRows() {
    const hud::DailyCounts& daily = hud::DailyCounts::getme();
    Day day{.level = MainPlayer::getme().level(), .IsChumo = daily.IsChumo == 1, .table = dailyRowsOf(text("strongerguide", 0))};
    // The index is cast to Daily, so its values must run from 0 to count without gaps.
    for (std::size_t i = 0; i < day.counts.size(); ++i) day.counts[i] = daily[Daily(i)];
    return trackerRows(Quests::getme().state(), day);
}

}
