#pragma once

#include "server/Visitor.h"

namespace quests::server {

// An NPC's answer to a visit. `quest` is a <quest> element, or empty. The words may contain mark-up, but no double quote.
void talk(Visitor&, int npcId, std::string_view words, std::string_view quest = {});

void installTalk(Realm&); // lets answer files do the same: talk NPC WORDS [<quest>…</quest>]

}
