#pragma once

struct TalkWithNPCDecoder;

namespace quests {

// Handles the server's answer to a visit to an NPC: opens the talk or another dialog.
void addTalkText(const TalkWithNPCDecoder&);

}
