#pragma once

#include "engine/runtime/types.h"

#include <optional>

// For zlib streams. Any thread may call these functions.

// Inflates into the caller's buffer and returns the inflated size. Returns nothing if the stream is damaged or the buffer too
// small.
std::optional<std::size_t> inflate(std::span<const u8> stream, std::span<u8> into);
// Returns the content, or nothing if the stream is damaged or its content is larger than `most` bytes.
std::optional<Bytes> inflate(std::span<const u8> stream, std::size_t most);
// Returns the first `most` bytes of the content, or nothing if the stream is damaged. The end of the stream may be missing.
std::optional<Bytes> inflateHead(std::span<const u8> stream, std::size_t most);
Bytes deflate(std::span<const u8> bytes);
void deflate(std::span<const u8> bytes, Bytes& behind); // appends the stream

u32 crc32(std::span<const u8> bytes);
