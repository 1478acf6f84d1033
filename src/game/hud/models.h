#pragma once

namespace hud {

void installModels(); // call it once, at the start

}
