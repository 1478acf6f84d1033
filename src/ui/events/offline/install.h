/*
 * Declares the one call that registers the offline dialogs.
 */
#pragma once

namespace events {

void installOffline();

}
