/*
 * Stores texts in the installation's folder, encrypted and authenticated with ChaCha20-Poly1305.
 * One random key serves all the files; the first write creates it, while reading without it gives
 * nothing. Writing fills in the nonce, encrypts and then adds the tag, and reading repeats these
 * steps and compares the tags before it returns any text.
 */
#include "engine/runtime/protectedStorage.h"

#include "engine/runtime/Files.h"
#include "engine/runtime/log.h"

#include <nettle/chacha-poly1305.h>
#include <nettle/memops.h>
#include <unistd.h>

#include <array>

namespace fs = std::filesystem;

// An encrypted file contains a nonce, the encrypted text and an authentication tag.
namespace {

constexpr auto keyFolder = "private", keyFile = "private/storage.key";
constexpr std::size_t keySize = CHACHA_POLY1305_KEY_SIZE, nonceSize = CHACHA_POLY1305_NONCE_SIZE,
                      tagSize = CHACHA_POLY1305_DIGEST_SIZE;

// getentropy gives at most 256 bytes a call, which is enough for a key or a nonce.
void fillRandomly(std::span<u8> bytes) {
    if (getentropy(bytes.data(), bytes.size()) != 0) throw std::system_error{errno, std::generic_category(), "getentropy"};
}

// Throws if the write fails, so that `guarded` in writeProtected logs it and returns false.
void writeForOwner(const DataFolder& data, std::string_view path, const Bytes& bytes) {
    if (!data.write(path, bytes)) throw std::runtime_error{"not written"};
    fs::permissions(data.place(path).value(), fs::perms::owner_read | fs::perms::owner_write);
}

// A key of the wrong size counts as missing. The next write then replaces it, and files encrypted
// with an earlier key can't be read any more.
std::optional<Bytes> keptKey(const DataFolder& data) {
    auto key = data.read(keyFile);
    return key && key->size() == keySize ? key : std::nullopt;
}

Bytes keyForWriting(const DataFolder& data) {
    if (auto key = keptKey(data)) return *key;
    const fs::path folder = data.place(keyFolder).value();
    fs::create_directories(folder);
    fs::permissions(folder, fs::perms::owner_all); // before the key is written into it
    Bytes key(keySize);
    fillRandomly(key);
    writeForOwner(data, keyFile, key);
    return key;
}

// Reads the nonce from the start of `sealed`, so it must already be there. The key must be set
// before the nonce.
chacha_poly1305_ctx cipherFor(const Bytes& key, const Bytes& sealed) {
    chacha_poly1305_ctx cipher;
    chacha_poly1305_set_key(&cipher, key.data());
    chacha_poly1305_set_nonce(&cipher, sealed.data());
    return cipher;
}

}

bool writeProtected(std::string_view path, std::string_view text) {
    return guarded("protect " + std::string{path}, [&] {
        const DataFolder& data = Files::getme().installation;
        // For a text of 5 bytes, this is 12 + 5 + 16 = 33 bytes: the text starts at 12 and the tag
        // at 17.
        Bytes sealed(nonceSize + text.size() + tagSize);
        // Each write needs a new nonce: two texts encrypted with the same key and nonce would
        // reveal how they differ.
        fillRandomly({sealed.data(), nonceSize});
        auto cipher = cipherFor(keyForWriting(data), sealed);
        chacha_poly1305_encrypt(&cipher, text.size(), &sealed[nonceSize], asBytes(text).data());
        // The tag covers the encrypted text, so it can be taken only after encrypting.
        chacha_poly1305_digest(&cipher, tagSize, &sealed[nonceSize + text.size()]);
        writeForOwner(data, path, sealed);
    });
}

std::optional<std::string> readProtected(std::string_view path) {
    const DataFolder& data = Files::getme().installation;
    const auto key = keptKey(data), sealed = data.read(path);
    // The size test also keeps the unsigned subtraction below from wrapping round. A file of
    // exactly nonce and tag holds an empty text.
    if (!key || !sealed || sealed->size() < nonceSize + tagSize) return {};

    Bytes text(sealed->size() - nonceSize - tagSize);
    std::array<u8, tagSize> tag;
    auto cipher = cipherFor(*key, *sealed);
    chacha_poly1305_decrypt(&cipher, text.size(), text.data(), sealed->data() + nonceSize);
    chacha_poly1305_digest(&cipher, tagSize, tag.data());
    // Until the tags match, `text` may be garbage and must not leave this function. memeql_sec
    // takes equally long wherever the tags differ.
    if (!memeql_sec(tag.data(), sealed->data() + nonceSize + text.size(), tagSize)) return {};
    return std::string{asText(text)};
}
