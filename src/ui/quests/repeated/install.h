#pragma once

namespace quests {

void installRepeatedQuests();

}
