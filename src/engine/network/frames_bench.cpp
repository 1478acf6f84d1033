/*
 * Measures two costs of receiving messages, each beside a baseline that does only the bare work on
 * the same bytes. One benchmark builds a stream of mixed frames, pushes it through a TestNetwork
 * and pumps until the handlers have counted the messages; its baseline inflates or copies each
 * body. The other decodes one record again and again; its baseline is a memcpy of the fields.
 */
#include "bench.h"
#include "engine/network/TestNetwork.h"
#include "engine/runtime/TestWindow.h"

#include <zlib.h>

#include <cstdlib>
#include <random>

namespace {

// What a server sends on a crowded map.
struct Step {
    static constexpr MsgId value{2, 31};
    i32 id;
    i8 dir;
    u16 x, y, z;
    u8 kind;
};
struct Blow {
    static constexpr MsgId value{2, 40};
    i32 id, target, damage, health, maxHealth;
};
struct Sight {
    static constexpr MsgId value{2, 6};
    u32 map;
    u16 x, y, z;
    i32 id;
    Text<48> name;
    i8 life;
    u16 level;
    std::array<i32, 6> powers;
    i8 dir;
    Text<20> guild;
    std::array<u32, 6> looks;
};
// The fields take 134 bytes and the head 8.
static_assert(wire::length<Sight> == 142);
struct Talk {
    static constexpr MsgId value{2, 57};
    Id64 from;
    Text<48> name;
    CountedText<> text;
};

Sight sightOf(i32 id) {
    return {1, u16(id % 500), u16(id % 300), 0, id, "逍遥剑客" + std::to_string(id % 100), 0, 42, {900, 1200, 300, 400},
            3, "天下会",      {7, 12}};
}

Bytes mixedFrames(int count) {
    Bytes stream;
    FrameWriter writer;
    // The frame lies in the writer's buffer only until the next call, so it is copied to the
    // stream at once.
    const auto add = [&](const auto& message) { wire::Writer{stream}.append(writer.frame(message)); };
    std::minstd_rand random;
    for (i32 id = 0; id < count; ++id) {
        // The generator keeps its default seed, so each run measures the same stream.
        const auto kind = random() % 10;
        // With the head, a Step has 20 bytes and a Blow 28, so both stay plain; a Sight and a Talk
        // are compressed.
        if (kind < 5) add(Step{id, 2, u16(id), 80});
        else if (kind < 7) add(Blow{id, id + 1, 35, 900, 1200});
        else if (kind < 9) add(sightOf(id));
        else add(Talk{{u64(id)}, "逍遥剑客", "有没有人一起去打首领, 还差两个 " + std::to_string(id)});
    }
    return stream;
}

// The least work that any client must do.
void inflateAndCopy(std::span<const u8> stream) {
    z_stream zlib{};
    inflateInit(&zlib);
    // The largest body is a Sight's: 2 bytes of id and 134 of fields.
    std::array<u8, 256> body;
    for (const u8* frame = stream.data(); frame < stream.data() + stream.size();) {
        u32 size;
        std::memcpy(&size, frame, sizeof size);
        if (frame[5]) {
            inflateReset(&zlib);
            zlib.next_in = const_cast<u8*>(frame + 10), zlib.avail_in = size;
            zlib.next_out = body.data(), zlib.avail_out = body.size();
            if (inflate(&zlib, Z_FINISH) != Z_STREAM_END) std::abort();
        } else {
            std::memcpy(body.data(), frame + 6, size);
        }
        // Skips the padding too: a Step's body of 14 bytes makes 20 with its prefix, rounded up to
        // 24.
        frame += (size + (frame[5] ? 10 : 6) + 7) / 8 * 8;
    }
    inflateEnd(&zlib);
}

void frames() {
    constexpr int count = 100'000;
    Client client;
    client.put<Socket>(std::make_unique<TestSocket>());
    client.put<Window>(std::make_unique<TestWindow>());
    TestNetwork server;
    server.open();
    int handled = 0;
    MsgProc::getme().on([&](const Step&) { ++handled; });
    MsgProc::getme().on([&](const Blow&) { ++handled; });
    MsgProc::getme().on([&](const Sight&) { ++handled; });
    MsgProc::getme().on([&](const Talk&) { ++handled; });

    const Bytes stream = mixedFrames(count);
    const auto ours = [&] {
        handled = 0;
        // A piece may end inside a frame. The loop below ends only when the handlers have seen
        // `count` messages, so a lost one would hang it.
        for (wire::Reader from{stream}; from.left() > 0;) server.pushBytes(from.take(16 << 10));
        while (handled < count) server.pump();
    };
    const Medians times = inTurns(21, ours, [&] { inflateAndCopy(stream); });
    figure("frames", times.ours, "ms for 100,000", times.other, "inflating and copying");
}

// The empty assembly claims to use the memory, so the compiler can't drop the repeated writes.
void keep(const void* result) { asm volatile("" : : "r"(result) : "memory"); }

void record() {
    constexpr int count = 100'000;
    const Bytes fields = wire::encode(sightOf(12));
    Sight sight{};
    std::array<u8, wire::size<Sight>> copy;
    const auto decode = [&] {
        for (int i = 0; i < count; ++i) wire::Reader{fields}.read(sight), keep(&sight);
    };
    const auto justCopy = [&] {
        for (int i = 0; i < count; ++i) std::memcpy(copy.data(), fields.data(), copy.size()), keep(&copy);
    };
    const Medians times = inTurns(21, decode, justCopy);
    figure("record", times.ours * 1e6 / count, "ns", times.other * 1e6 / count, "copying it");
}

const Bench framesBench{"frames", frames}, recordBench{"record", record};

}
