/*
 * Offers the one call that registers the timed-quest dialogs by name.
 */
#pragma once

namespace quests {

void installTimedQuests();

}
