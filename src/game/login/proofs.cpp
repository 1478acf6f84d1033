#include "game/login/proofs.h"

#include "engine/runtime/codepage.h"
#include "engine/runtime/compression.h"

#include <fmt/ranges.h>
#include <nettle/des.h>
#include <nettle/md5.h>

namespace {

std::array<u8, MD5_DIGEST_SIZE> md5(std::string_view text) {
    const std::string encoded = toGB2312(text);
    std::array<u8, MD5_DIGEST_SIZE> digest;
    md5_ctx context;
    md5_init(&context);
    md5_update(&context, encoded.size(), asBytes(encoded).data());
    md5_digest(&context, digest.size(), digest.data());
    return digest;
}

}

std::array<u8, 16> passwdCypto(std::string_view password, const PassKey& key) {
    auto blocks = md5(password);
    des_ctx context;
    des_set_key(&context, key.data()); // the result is ignored: a weak key works too, and the server has chosen it
    des_encrypt(&context, blocks.size(), blocks.data(), blocks.data());
    return blocks;
}

i32 passwordCrc32(std::string_view password) { return static_cast<i32>(crc32(asBytes(toGB2312(password)))); }

std::string platformDigest(std::string_view wireAccount, std::string_view time, int zone, std::string_view key) {
    const auto digest = md5(fmt::format("account={}&time={}&server_id={}{}", wireAccount, time, zone, key));
    return fmt::format("{:02x}", fmt::join(digest, ""));
}
