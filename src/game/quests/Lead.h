#pragma once

#include <string>

namespace quests {

// The entry of "tasktouchGuide" for a loop or elite quest in one status: its title, its text and its NPC.
struct Lead {
    Lead(int type, int status);
    std::string npcLink() const; // the opening tag of a link to the NPC

    int npcid = 0, x = 0, y = 0;
    std::string heading; // title and body, if the entry has them in one field
    std::string title, body;
};

}
