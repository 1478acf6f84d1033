#pragma once

#include "engine/runtime/types.h"

#include <optional>

// zlib streams, a whole one at a time. Any thread may call these.

// Inflates into a buffer of the caller and allocates nothing. Returns the inflated size; nothing if the stream is damaged or
// larger than the buffer.
std::optional<std::size_t> inflate(std::span<const u8> stream, std::span<u8> into);
// The same for a stream of unknown size, up to `most` bytes.
std::optional<Bytes> inflate(std::span<const u8> stream, std::size_t most);
// The first `most` bytes of a stream's content; nothing if it is damaged. The end of the stream may be missing.
std::optional<Bytes> inflateHead(std::span<const u8> stream, std::size_t most);
Bytes deflate(std::span<const u8> bytes);
void deflate(std::span<const u8> bytes, Bytes& behind); // appends the stream

u32 crc32(std::span<const u8> bytes);
