/*
 * Declares the function that installs the material dungeons.
 */
#pragma once

namespace instances {

void installMaterialDungeons();

}
