#pragma once

#include <string>

// Notes an account that has logged in without a character. True only the first time on this installation.
bool noteRegistration(const std::string& account);
