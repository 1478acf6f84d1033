/*
 * Declares the single call that registers the social models and dialogs.
 */
#pragma once

namespace social {

void install();

}
