#pragma once

struct TalkWithNPCDecoder;

namespace quests {

// Takes the server's answer to a visit, and opens what it leads to: the talk, or the NPC's function.
void addTalkText(const TalkWithNPCDecoder&);

}
