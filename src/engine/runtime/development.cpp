/*
 * Defines the build's constants; the login form's account and password come from buildSettings
 * only if DEVELOPMENT is defined.
 */
#include "engine/runtime/development.h"

#include "buildSettings.h"

#ifdef DEVELOPMENT
const bool development::isOn = true;
const char* const development::account = buildSettings::developerAccount;
const char* const development::password = buildSettings::developerPassword;
#else
const bool development::isOn = false;
const char* const development::account = "";
const char* const development::password = "";
#endif
