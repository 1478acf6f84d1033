#pragma once

#include "game/scene/WorldScene.h"

namespace quests {

// The marks over the NPC to whom the main quest is handed in, and over the one for branch quests.
class QuestMarks : public One<QuestMarks, Lifetime::map> {
public:
    static void install(); // call it once, at the start: each map that is drawn then gets its marks
    QuestMarks();

    enum class Kind { none, start, complete };
    Kind shownOver(CreatureId) const;

private:
    struct Mark {
        Mark(Kind, const BaseCreature& npc);
        const Kind kind;
        PictureLoop pictures;
    };
    void follow();

    std::map<CreatureId, Mark> marks;
    Scope scope;
};

}
