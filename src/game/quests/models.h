#pragma once

namespace quests {

void installModels(); // once, at the start

}
