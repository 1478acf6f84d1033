#pragma once

#include "engine/runtime/types.h"

#include <string>

// Invalid text decodes to an empty result.
namespace Base64 {
std::string encode(std::string_view); // for bytes, pass `asText(bytes)`
Bytes decodeToByteArray(std::string_view);
inline std::string decode(std::string_view text) { return std::string{asText(decodeToByteArray(text))}; }
}
