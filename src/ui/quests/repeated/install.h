#pragma once

namespace quests {

void installRepeatedQuests(); // the dialogs of the loop quest and of the elite quest

}
