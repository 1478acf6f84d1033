#pragma once

struct TalkWithNPCDecoder;

namespace quests {

// Takes the server's answer when the player visits an NPC, and opens what that leads to, such as the talk or a teleporter.
void addTalkText(const TalkWithNPCDecoder&);

}
