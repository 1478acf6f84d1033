#pragma once

#include <string>

// Notes an account that has logged in and has no character yet. True only the first time on this installation, so that it is reported as new only once.
bool noteRegistration(const std::string& account);
