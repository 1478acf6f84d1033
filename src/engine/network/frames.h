#pragma once

#include "engine/network/wire.h"

// How messages lie in the byte stream, the same in both directions. Each frame is filled with zeros up to a multiple of 8 bytes.
//
//     plain        i32 length of the body     00 00   the body: cmd, subcmd, fields
//     compressed   i32 length of the stream   00 80   u32 length of the body   the body as a zlib stream

// A message whose fields are not read yet. It doesn't own the bytes.
struct RawMessage {
    MsgId id;
    std::span<const u8> fields;

    template <wire::Message T> T as() const { return wire::decode<T>(fields); }
};

// Makes frames: messages of more than 32 bytes compressed, the others plain. A frame is valid until the next one is made.
class FrameWriter {
public:
    template <wire::Message T> std::span<const u8> frame(const T& message) {
        begin(T::value).write(message);
        return finish();
    }
    std::span<const u8> frame(RawMessage);

private:
    wire::Writer begin(MsgId);
    std::span<const u8> finish();

    Bytes plain, compressed;
};

// Cuts a stream that arrives in any pieces into messages.
class FrameCutter {
public:
    static constexpr std::size_t largestBody = 1 << 20;

    enum class Found {
        message,
        damaged, // a frame that doesn't inflate to what it announces; the next frame follows it
        nothing, // until more bytes come
        garbage  // a head with an impossible length: nobody can tell where the next frame begins
    };

    void feed(std::span<const u8>);
    Found next(RawMessage&); // the message is valid until the next call of `feed` or `next`
    void clear();

private:
    Found inflated(std::span<const u8> stream, std::size_t announced, RawMessage&);

    Bytes received, body;
    std::size_t start = 0; // of the next frame
};
