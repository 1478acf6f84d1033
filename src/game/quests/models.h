#pragma once

namespace quests {

void installModels(); // call it once, at the start

}
