#include "game/hud/Hud.h"

namespace hud {

Hud::Hud() = default;

}
