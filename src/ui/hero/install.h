/*
 * Declares the call that makes the hero windows known.
 */
#pragma once

namespace hero {

void install();

}
