/*
 * Converts bytes to padded Base64 text and back with nettle, sizing each buffer from the input's
 * length before the call.
 */
#include "engine/runtime/Base64.h"

#include <nettle/base64.h>

std::string Base64::encode(std::string_view plain) {
    std::string text(BASE64_ENCODE_RAW_LENGTH(plain.size()), '\0');
    base64_encode_raw(text.data(), plain.size(), asBytes(plain).data());
    return text;
}

Bytes Base64::decodeToByteArray(std::string_view text) {
    base64_decode_ctx decoder;
    base64_decode_init(&decoder);
    Bytes bytes(BASE64_DECODE_LENGTH(text.size()));
    std::size_t length = bytes.size();
    const bool sound = base64_decode_update(&decoder, &length, bytes.data(), text.size(), text.data());
    // The buffer has room for the longest possible result: "Zg==" reserves 3 bytes but yields 1.
    bytes.resize(sound ? length : 0);
    return bytes;
}
