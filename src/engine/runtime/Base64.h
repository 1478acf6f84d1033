#pragma once

#include "engine/runtime/types.h"

#include <string>

// The standard alphabet, padded with "=". Invalid Base64 decodes to nothing.
namespace Base64 {
std::string encode(std::string_view); // a text, or bytes through `asText`
Bytes decodeToByteArray(std::string_view);
inline std::string decode(std::string_view text) { return std::string{asText(decodeToByteArray(text))}; }
}
