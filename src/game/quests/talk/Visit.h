#pragma once

#include "game/quests/talk/Talk.h"

struct stTaskNpcTalk;

namespace quests {

// The main player's values that decide what a visit does.
struct Caller {
    int level = 0, rebirths = 0;
    int mainQuest = 0, mainStatus = 0; // `mainQuest` 0: there is none
};

// The effects of a visit to an NPC. Each member that is set takes effect.
struct Visit {
    enum class TalkDialog {
        untouched,
        refilled, // gets the new talk, but isn't opened
        shown,
        hidden
    };
    enum class Function { none, teleporter, loopQuest, warehouse, unknown, demonSlaying };

    TalkDialog talk = TalkDialog::untouched;
    Function function = Function::none;
    std::string_view dialog, page;
    std::string_view request;
    std::string_view notice;

    bool operator==(const Visit&) const = default;
};

// `function` is the NPC's row of the table of NPC functions, if it has one.
Visit whereVisitLeads(const Talk&, const Caller&, const stTaskNpcTalk* function);

}
