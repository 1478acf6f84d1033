#pragma once

#include "game/items/TaskItem.h"

#include <optional>

namespace quests {

// An NPC's talk at a visit, with at most one quest option.
//
//     <npc id="4" npcname="镇长" text="…">
//       <quest><q qid="1" ty="0" text="…" f="questfinish(1)"><j><i id="101" co="5"/></j></q></quest>
//     </npc>
struct Talk {
    static std::optional<Talk> read(std::string_view xml); // null if the text isn't XML

    int npcId = 0;
    std::string npcname;
    std::string text;          // mark-up
    bool isScriptTalk = false; // the server's scripts handle it, so it is shown only if it starts or finishes a quest

    // The first main or branch quest that the talk names.
    struct Option {
        bool isMainQuest = false;
        std::string text;     // replaces the talk's text
        std::string function; // is sent to the server at the hand-in
        std::vector<items::TaskItem> rewards;
    };
    std::optional<Option> option;
    bool startsOrFinishesQuest = false;

    enum class Button { close, accept, complete };
    Button button() const;
    const std::string& words() const { return option ? option->text : text; }
};

// These return mark-up.
std::string nameLine(std::string_view name);
std::string speech(std::string_view name, std::string_view words);

items::Rewards rewardsFor(const Talk::Option&, int job, int sex); // only known items that suit the job and sex

}
