#pragma once

#include "engine/runtime/types.h"

#include <array>
#include <string>

// How a login proves who it is. The server computes the same, so all of it is part of the protocol, even the outdated algorithms. Texts are
// encoded in the protocol's code page first.

using PassKey = std::array<u8, 8>;

// The MD5 digest of the password, enciphered with DES block by block.
std::array<u8, 16> passwdCypto(std::string_view password, const PassKey&);
i32 passwordCrc32(std::string_view password);

// Signs a platform login: 32 hexadecimal digits in lower case. `time` counts seconds since 1970.
std::string platformDigest(std::string_view wireAccount, std::string_view time, int zone, std::string_view key);
