/*
 * Declares the function that registers the item dialogs and their prompts.
 */
#pragma once

namespace items {

void install();

}
