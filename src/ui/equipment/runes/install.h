/*
 * Declares the function that registers the rune dialogs and hints.
 */
#pragma once

namespace equipment {

void installRunes();

}
