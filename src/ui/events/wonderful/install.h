/*
 * Declares the call that registers the wonderful events' hints and dialog.
 */
#pragma once

namespace events {

void installWonderful();

}
