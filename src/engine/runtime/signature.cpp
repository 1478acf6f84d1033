#include "engine/runtime/signature.h"

#include "engine/runtime/Base64.h"

#include <nettle/base16.h>
#include <nettle/eddsa.h>
#include <unistd.h>

#include <array>
#include <system_error>

namespace {

constexpr std::string_view signatureHead = ",\n\"signature\": \"", signatureEnd = "\"}\n";
constexpr std::size_t signatureLetters = (ED25519_SIGNATURE_SIZE + 2) / 3 * 4;

Bytes keyFrom(std::string_view text) {
    Bytes key = Base64::decodeToByteArray(text);
    if (key.size() != ED25519_KEY_SIZE) throw std::invalid_argument("this is no key");
    return key;
}

}

std::string Sha256::digest() {
    std::array<u8, SHA256_DIGEST_SIZE> bytes;
    sha256_digest(&state, bytes.size(), bytes.data());
    std::string digits(BASE16_ENCODE_LENGTH(bytes.size()), '\0');
    base16_encode_update(digits.data(), bytes.size(), bytes.data());
    return digits;
}

std::string signature::makeKey() {
    Bytes key(ED25519_KEY_SIZE);
    if (getentropy(key.data(), key.size()) != 0) throw std::system_error{errno, std::generic_category(), "getentropy"};
    return Base64::encode(asText(key));
}

std::string signature::publicKeyOf(std::string_view privateKey) {
    Bytes key(ED25519_KEY_SIZE);
    ed25519_sha512_public_key(key.data(), keyFrom(privateKey).data());
    return Base64::encode(asText(key));
}

std::string signature::sign(std::string object, std::string_view privateKey) {
    object.resize(object.rfind('}'));
    Bytes proof(ED25519_SIGNATURE_SIZE);
    ed25519_sha512_sign(keyFrom(publicKeyOf(privateKey)).data(), keyFrom(privateKey).data(), object.size(),
                        asBytes(object).data(), proof.data());
    return object.append(signatureHead).append(Base64::encode(asText(proof))).append(signatureEnd);
}

bool signature::isSigned(std::string_view object, std::string_view publicKey) {
    constexpr std::size_t tail = signatureHead.size() + signatureLetters + signatureEnd.size();
    if (object.size() < tail || !object.ends_with(signatureEnd)) return false;
    const std::string_view covered = object.substr(0, object.size() - tail), rest = object.substr(covered.size());
    const Bytes proof = Base64::decodeToByteArray(rest.substr(signatureHead.size(), signatureLetters));
    return rest.starts_with(signatureHead) && proof.size() == ED25519_SIGNATURE_SIZE &&
           ed25519_sha512_verify(keyFrom(publicKey).data(), covered.size(), asBytes(covered).data(), proof.data());
}
