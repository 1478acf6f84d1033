#pragma once

namespace quests {

void installTalk();

}
