#pragma once

namespace quests {

void installTalk(); // the talk, and the small dialogs that NPCs open

}
