/*
 * Declares the one call that registers the login dialogs with Q8UIManager.
 */
#pragma once

namespace login {

void install();

}
