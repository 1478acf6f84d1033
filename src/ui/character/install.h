/*
 * Declares the call that registers the character dialogs and hint category.
 */
#pragma once

namespace character {

void install();

}
