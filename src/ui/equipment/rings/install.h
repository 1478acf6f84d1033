/*
 * Declares the call that registers the special ring dialogs and their hints.
 */
#pragma once

namespace equipment {

void installRings();

}
