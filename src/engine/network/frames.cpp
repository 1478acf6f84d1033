#include "engine/network/frames.h"

#include "engine/runtime/compression.h"

namespace {

struct Head {
    i32 size;
    u8 type, compressed;
};
constexpr std::size_t plainHead = wire::size<Head>, compressedHead = plainHead + sizeof(u32), idSize = wire::size<MsgId>;
constexpr std::size_t largestPlain = 32;
constexpr u8 compressedMark = 0x80;

std::size_t filled(std::size_t size) { return (size + 7) / 8 * 8; }
bool possible(std::size_t bodySize) { return bodySize >= idSize && bodySize <= FrameCutter::largestBody; }
RawMessage messageIn(std::span<const u8> body) { return {{body[0], body[1]}, body.subspan(idSize)}; }

std::span<const u8> sealed(Bytes& frame, std::size_t head) {
    const auto size = i32(frame.size() - head);
    std::memcpy(frame.data(), &size, sizeof size);
    frame.resize(filled(frame.size()));
    return frame;
}

}

std::span<const u8> FrameWriter::frame(RawMessage message) {
    begin(message.id).append(message.fields);
    return finish();
}

wire::Writer FrameWriter::begin(MsgId id) {
    plain.clear();
    wire::Writer to{plain};
    to.write(Head{});
    to.write(id);
    return to;
}

std::span<const u8> FrameWriter::finish() {
    if (plain.size() <= largestPlain) return sealed(plain, plainHead);
    const auto body = std::span{plain}.subspan(plainHead);
    compressed.clear();
    wire::Writer to{compressed};
    to.write(Head{.compressed = compressedMark});
    to.write(u32(body.size()));
    deflate(body, compressed);
    return sealed(compressed, compressedHead);
}

void FrameCutter::feed(std::span<const u8> bytes) {
    received.erase(received.begin(), received.begin() + std::ptrdiff_t(std::exchange(start, 0)));
    received.insert(received.end(), bytes.begin(), bytes.end());
}

FrameCutter::Found FrameCutter::next(RawMessage& message) {
    wire::Reader from{std::span{received}.subspan(start)};
    if (from.left() < plainHead) return Found::nothing;
    const auto head = from.next<Head>();
    const auto size = std::size_t(head.size); // a negative size becomes huge, so it is refused
    if (!possible(size)) return Found::garbage;
    const std::size_t length = filled(size + (head.compressed ? compressedHead : plainHead));
    if (received.size() - start < length) return Found::nothing;
    start += length;
    if (head.compressed) {
        const auto announced = from.next<u32>();
        return inflated(from.take(size), announced, message);
    }
    message = messageIn(from.take(size));
    return Found::message;
}

FrameCutter::Found FrameCutter::inflated(std::span<const u8> stream, std::size_t announced, RawMessage& message) {
    if (!possible(announced)) return Found::damaged;
    if (body.size() < announced) body.resize(announced);
    const auto room = std::span{body}.first(announced);
    if (inflate(stream, room) != announced) return Found::damaged;
    message = messageIn(room);
    return Found::message;
}

void FrameCutter::clear() {
    received.clear();
    start = 0;
}
