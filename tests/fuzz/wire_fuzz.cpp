#include "engine/network/frames.h"
#include "engine/network/names.h"

#include <cstdlib>

template <class... T> struct Records {};
#include "allRecords.h"

namespace {

void require(bool holds) {
    if (!holds) std::abort();
}

// Decodes twice into the same record, as the dispatcher does.
template <class T> void useAs(std::span<const u8> fields) {
    T record = wire::decode<T>(fields.last(fields.size() / 2));
    wire::Reader{fields}.read(record);
    require(wire::encode(record) == wire::encode(wire::decode<T>(fields)));
    wire::dump(record);
}

using Use = void (*)(std::span<const u8>);
template <class... T> std::vector<Use> usesOf(Records<T...>) {
    std::vector<Use> uses;
    const auto add = [&]<class Record>(Record*) {
        if constexpr (wire::Message<Record>) uses.push_back(useAs<Record>);
    };
    (add(static_cast<T*>(nullptr)), ...);
    return uses;
}

// All messages that a `FrameCutter` finds if the stream arrives in pieces of `piece` bytes.
Bytes cut(std::span<const u8> stream, std::size_t piece) {
    FrameCutter cutter;
    Bytes found;
    wire::Writer to{found};
    for (wire::Reader from{stream}; from.left() > 0;) {
        cutter.feed(from.take(piece));
        RawMessage message;
        for (FrameCutter::Found what; (what = cutter.next(message)) != FrameCutter::Found::nothing;) {
            to.write(what);
            if (what == FrameCutter::Found::garbage) return found;
            if (what == FrameCutter::Found::message) to.write(message.id), to.append(message.fields);
        }
    }
    return found;
}

// Random input is never a valid zlib stream, so this makes one, reads it back, and then damages one byte.
void frameAndCut(MsgId id, std::span<const u8> fields) {
    FrameWriter writer;
    const auto made = writer.frame(RawMessage{id, fields});
    Bytes frame{made.begin(), made.end()};
    FrameCutter cutter;
    cutter.feed(frame);
    RawMessage message;
    require(cutter.next(message) == FrameCutter::Found::message && message.id == id &&
            std::ranges::equal(message.fields, fields));
    frame[id.cmd % frame.size()] = id.subcmd;
    cut(frame, frame.size());
}

}

// The first two bytes choose what is tested. The rest is read as a record's fields, and as a stream.
extern "C" int LLVMFuzzerTestOneInput(const u8* data, std::size_t size) {
    static const std::vector<Use> uses = usesOf(AllRecords{});
    wire::Reader from{{data, size}};
    const auto choice = from.next<MsgId>();
    const auto rest = from.take(from.left());
    uses[choice.number() % uses.size()](rest);
    require(cut(rest, choice.cmd + 1u) == cut(rest, rest.size()));
    frameAndCut(choice, rest);
    return 0;
}
