/*
 * Declares the one call that registers the activity centre's dialogs.
 */
#pragma once

namespace events {

void installCentre();

}
