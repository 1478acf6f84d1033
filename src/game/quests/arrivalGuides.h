#pragma once

namespace quests {

void installArrivalGuides(); // once, at the start: some maps begin a guide on arrival

}
