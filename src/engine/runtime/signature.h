#pragma once

#include "engine/runtime/types.h"

#include <nettle/sha2.h>

#include <string>

class Sha256 {
public:
    Sha256() { sha256_init(&state); }
    void add(std::span<const u8> bytes) { sha256_update(&state, bytes.size(), bytes.data()); }
    std::string digest(); // returns 64 hexadecimal digits, in lower case, and resets this object

private:
    sha256_ctx state;
};

// Signed JSON objects. The last member, "signature", signs all the text before it. Keys and signatures are Ed25519, in Base64.
namespace signature {

std::string makeKey(); // makes a private key
std::string publicKeyOf(std::string_view privateKey);
std::string sign(std::string object, std::string_view privateKey);
bool isSigned(std::string_view object, std::string_view publicKey);

}
