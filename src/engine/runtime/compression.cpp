/*
 * Inflates and deflates zlib streams in memory. Whole streams go through libdeflate, whose objects
 * are kept for each thread, so that calls needn't allocate them again or lock. The inner `inflate`
 * tells a damaged stream from a buffer that is too small. The version with `most` needs this to
 * decide whether a larger buffer is worth a try, while the version with the caller's buffer
 * returns nothing for both.
 */
#include "engine/runtime/compression.h"

#include <libdeflate.h>
#include <zlib.h>

#include <algorithm>
#include <memory>
#include <new>

namespace {

enum class Fault { none, broken, tooLarge };

// Reads the type of the first block, after zlib's two-byte header.
bool hasFixedCode(std::span<const u8> stream) { return stream.size() > 2 && (stream[2] >> 1 & 3) == 1; }

// Sets `size` only on success. Throws if libdeflate couldn't allocate this thread's inflater.
Fault inflate(std::span<const u8> stream, std::span<u8> into, std::size_t& size) {
    struct Free {
        void operator()(libdeflate_decompressor* made) const { libdeflate_free_decompressor(made); }
    };
    // The second inflater takes only streams that begin with the fixed Huffman code, as most short messages do. So it can reuse
    // its tables.
    thread_local const std::unique_ptr<libdeflate_decompressor, Free> inflaters[]{
        std::unique_ptr<libdeflate_decompressor, Free>{libdeflate_alloc_decompressor()},
        std::unique_ptr<libdeflate_decompressor, Free>{libdeflate_alloc_decompressor()}};
    // The bool is the index. With 0x4B as the third byte, 0x4B >> 1 & 3 is 1, so the second
    // inflater is used. The choice affects speed, not the result.
    const auto& inflater = inflaters[hasFixedCode(stream)];
    if (!inflater) throw std::bad_alloc{};
    // Because `&size` is given, content shorter than `into` is a success. With a null pointer,
    // libdeflate would demand an exact fit.
    switch (
        libdeflate_zlib_decompress_ex(inflater.get(), stream.data(), stream.size(), into.data(), into.size(), nullptr, &size)) {
    case LIBDEFLATE_SUCCESS: return Fault::none;
    case LIBDEFLATE_INSUFFICIENT_SPACE: return Fault::tooLarge;
    default: return Fault::broken;
    }
}

}

std::optional<std::size_t> inflate(std::span<const u8> stream, std::span<u8> into) {
    std::size_t size = 0;
    if (inflate(stream, into, size) != Fault::none) return {};
    return size;
}

std::optional<Bytes> inflate(std::span<const u8> stream, std::size_t most) {
    // For most files, four times the size is enough.
    for (std::size_t room = stream.size() * 4 + 64;; room *= 4) {
        // Each round starts from the beginning with four times the room. For a stream of 1000
        // bytes and a `most` of 10000, the rooms are 4064 and then 10000, and after that it gives
        // up.
        room = std::min(room, most);
        const auto made = std::make_unique_for_overwrite<u8[]>(room); // `Bytes` would first fill itself with zeros: slow
        std::size_t size = 0;
        const Fault fault = inflate(stream, {made.get(), room}, size);
        if (fault == Fault::none) return Bytes(made.get(), made.get() + size);
        if (fault == Fault::broken || room >= most) return {};
    }
}

// Uses zlib, because libdeflate takes only whole streams.
std::optional<Bytes> inflateHead(std::span<const u8> stream, std::size_t most) {
    Bytes head(most);
    // The fields not named here become null, which makes zlib use its own allocator.
    z_stream state{.next_in = const_cast<u8*>(stream.data()),
                   .avail_in = uInt(stream.size()),
                   .next_out = head.data(),
                   .avail_out = uInt(most)};
    if (inflateInit(&state) != Z_OK) throw std::bad_alloc{};
    const int result = inflate(&state, Z_SYNC_FLUSH);
    inflateEnd(&state);
    // Z_OK means that the input or the room ran out after some progress. An empty stream makes no
    // progress and gives nothing. The checksum is at the stream's end, so a stream cut before it
    // isn't checked against it.
    if (result != Z_OK && result != Z_STREAM_END) return {};
    head.resize(state.total_out);
    return head;
}

Bytes deflate(std::span<const u8> bytes) {
    Bytes made;
    deflate(bytes, made);
    return made;
}

void deflate(std::span<const u8> bytes, Bytes& behind) {
    struct Free {
        void operator()(libdeflate_compressor* made) const { libdeflate_free_compressor(made); }
    };
    thread_local const std::unique_ptr<libdeflate_compressor, Free> deflater{libdeflate_alloc_compressor(6)};
    if (!deflater) throw std::bad_alloc{};
    // The bound is the most that this input can need, so compressing can't fail for lack of room.
    // The second resize cuts off what wasn't used. `bytes` must not point into `behind`, whose
    // memory may move.
    const std::size_t start = behind.size(), room = libdeflate_zlib_compress_bound(deflater.get(), bytes.size());
    behind.resize(start + room);
    behind.resize(start + libdeflate_zlib_compress(deflater.get(), bytes.data(), bytes.size(), &behind[start], room));
}

u32 crc32(std::span<const u8> bytes) { return libdeflate_crc32(0, bytes.data(), bytes.size()); }
