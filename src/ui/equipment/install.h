/*
 * Declares the one call that sets up the equipment screens.
 */
#pragma once

namespace equipment {

void install();

}
