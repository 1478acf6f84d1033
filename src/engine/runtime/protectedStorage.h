#pragma once

#include <optional>
#include <string>

// Encrypted files in the installation folder, for secrets. The key is random, and lies in a folder that only this user can open.
// A port to phones should take the key from the system's key store.

bool writeProtected(std::string_view path, std::string_view text); // a failure is logged
// Nothing if the file is missing or was changed, or if its key is lost.
std::optional<std::string> readProtected(std::string_view path);
