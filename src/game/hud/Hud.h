#pragma once

#include "engine/runtime/Client.h"

namespace hud {

// What any screen may ask of the HUD.
class Hud : public One<Hud, Lifetime::role> {
public:
    Hud();
};

}
