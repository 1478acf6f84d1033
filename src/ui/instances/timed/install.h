/*
 * Declares the function that registers the timed events' dialogs.
 */
#pragma once

namespace instances {

void installTimedEvents();

}
