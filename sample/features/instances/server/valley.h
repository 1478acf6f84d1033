#pragma once

struct Realm;

namespace instances::server {

// The valley, map 4012: wolves cross it in waves, and the guards that the player has put up strike at them.
void installValley(Realm&);

}
