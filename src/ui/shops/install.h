/*
 * Declares the one call that sets up the shops' models and dialogs.
 */
#pragma once

namespace shops {

void install();

}
