/*
 * Declares the one call that registers the number-guessing dialog.
 */
#pragma once

namespace events {

void installGuessing();

}
