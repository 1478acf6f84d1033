#pragma once

#include <optional>
#include <string>

// Files of the installation's folder that hold a secret. They are sealed with a key that the device keeps for this user: on a desktop a random
// one, in a folder that nobody else may enter. A port to phones should take the key from the system's key store.

bool writeProtected(std::string_view path, std::string_view text); // a failure is logged
// Nothing when there is no such file, when it was changed, or when its key is gone.
std::optional<std::string> readProtected(std::string_view path);
