#pragma once

#include "engine/runtime/types.h"

#include <array>
#include <string>

// The protocol prescribes these algorithms for the login, though they are outdated. Texts are first encoded in GB2312.

using PassKey = std::array<u8, 8>;

std::array<u8, 16> passwdCypto(std::string_view password, const PassKey&);
i32 passwordCrc32(std::string_view password);

// Signs a platform login: 32 hexadecimal digits in lower case. `time` counts seconds since 1970.
std::string platformDigest(std::string_view wireAccount, std::string_view time, int zone, std::string_view key);
