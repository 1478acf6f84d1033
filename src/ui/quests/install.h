/*
 * Declares the one call that sets up the quest interface.
 */
#pragma once

namespace quests {

void install();

}
