#pragma once

#include "game/hud/DailyCounts.h"
#include "game/quests/QuestState.h"

namespace quests {

// A row of the tracker. Each row has a different type.
struct taskVO {
    int type = -1;
    std::string title, body; // mark-up
    int questid = 0;         // of a main or branch quest
    int queststatus = QUESTNEW;
    std::string npcLink; // set if the row leads to the NPC of the loop or elite quest
    std::string DATA;    // what a tap on a daily row does
    bool opensTomorrow = false;
    bool operator==(const taskVO&) const = default;
};

// An entry of the table of daily rows.
struct DailyRow {
    int lvl = 0;
    std::string title, body, DATA;
    int kuangtype = 0; // the row's type
};
std::vector<DailyRow> dailyRowsOf(std::string_view table);

// What the rows depend on, besides the quests.
struct Day {
    int level = 0;
    std::array<hud::DailyCounts::Count, std::size_t(hud::Daily::count)> counts{};
    bool IsChumo = false;
    std::vector<DailyRow> table;

    hud::DailyCounts::Count& operator[](hud::Daily activity) { return counts[std::size_t(activity)]; }
    hud::DailyCounts::Count operator[](hud::Daily activity) const { return counts[std::size_t(activity)]; }
};

std::vector<taskVO> trackerRows(const QuestState&, const Day&); // the most useful first
std::vector<taskVO> trackerRows();

}
