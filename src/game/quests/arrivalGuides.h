#pragma once

namespace quests {

void installArrivalGuides(); // call it once, at the start: some maps then begin a guide on arrival

}
