/*
 * Declares the guide's set-up step, which `hud::install` calls after `installModels`.
 */
#pragma once

namespace hud {

void installGuide();

}
