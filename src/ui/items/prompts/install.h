/*
 * Declares the function that registers the prompts about using items.
 */
#pragma once

namespace items {

void installPrompts();

}
