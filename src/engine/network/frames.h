#pragma once

#include "engine/network/wire.h"

// The format of the byte stream, in both directions. Each frame is padded with zeros to a multiple of 8 bytes.
//
//     plain        i32 length of the body     00 00   the body: cmd, subcmd, fields
//     compressed   i32 length of the stream   00 80   u32 length of the body   the body as a zlib stream

// A message whose fields are not decoded yet. It doesn't own the bytes.
struct RawMessage {
    MsgId id;
    std::span<const u8> fields;

    template <wire::Message T> T as() const { return wire::decode<T>(fields); }
};

// Makes frames, compressed if they are longer than 32 bytes. A frame is valid until the next call of `frame`.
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

// Splits the received byte stream into messages.
class FrameCutter {
public:
    static constexpr std::size_t largestBody = 1 << 20;

    enum class Found {
        message,
        damaged, // a compressed frame with invalid content; `next` has skipped it
        nothing, // no whole frame has arrived yet
        garbage  // a frame with an impossible length; the next frame can't be found
    };

    void feed(std::span<const u8>);
    Found next(RawMessage&); // the message is valid until the next call of `feed` or `next`
    std::size_t left() const { return received.size() - start; }
    void clear();

private:
    Found inflated(std::span<const u8> stream, std::size_t announced, RawMessage&);

    Bytes received, body;
    std::size_t start = 0; // the next frame's offset in `received`
};
