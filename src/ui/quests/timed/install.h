#pragma once

namespace quests {

void installTimedQuests(); // the limited-time board and demon slaying

}
