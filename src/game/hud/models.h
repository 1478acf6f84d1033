#pragma once

namespace hud {

void installModels(); // once, at the start: the models of this floor hear the server from then on

}
