#pragma once

#include <string>

// Notes an account that came without a role. True only the first time on this installation, so that it is reported as new once.
bool noteRegistration(const std::string& account);
