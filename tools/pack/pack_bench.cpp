#include "bench.h"
#include "engine/runtime/compression.h"
#include "pack/writePack.h"

#include <zlib.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace {

// 200 pictures as a screen has them: round icons with a shaded face and a rim.
std::vector<Drawing> icons() {
    std::vector<Drawing> drawings;
    for (int i = 0; i < 200; ++i) {
        const int size = 40 + i % 5 * 16;
        Drawing& icon = drawings.emplace_back(Drawing{.name = "icon_" + std::to_string(i), .width = size, .height = size});
        for (int y = 0; y < size; ++y)
            for (int x = 0; x < size; ++x) {
                const float u = (float(x) + 0.5f) / float(size) * 2 - 1, v = (float(y) + 0.5f) / float(size) * 2 - 1;
                const float far = std::hypot(u, v), alpha = std::clamp((0.95f - far) * float(size) / 2, 0.f, 1.f);
                const float light =
                    far > 0.8f ? 0.9f : 0.5f + 0.3f * std::sin(u * float(i % 7) * 3) * std::cos(v * float(i % 11) * 2);
                for (const float part : {light, light * float(i % 3) / 2, 1 - light, 1.f})
                    icon.pixels.push_back(u8(part * alpha * 255));
            }
    }
    return drawings;
}

void load() {
    const Bytes file = writePack({{.name = "icons", .drawings = icons()}});
    const std::size_t size = inflate(file, 64 << 20).value().size();
    const auto ours = [&] {
        if (Pack{file}.entries().at(0).pictures.size() != 200) std::abort();
    };
    const auto zlib = [&] {
        Bytes bytes(size);
        uLongf length = size;
        if (uncompress(bytes.data(), &length, file.data(), file.size()) != Z_OK) std::abort();
    };
    const Medians times = inTurns(51, ours, zlib);
    figure("pack", times.ours, times.other);
}

// What devices add that can't draw the blocks.
void decode() {
    const Pack pack{writePack({{.name = "icons", .drawings = icons()}})};
    const AstcTexture& texture = pack.entries().at(0).texture;
    AstcDecoder decoder;
    Bytes pixels(texture.blocks.size() * 4);
    figure("pack-decode", inTurns(
                              51, [&] { decoder.decode(texture, pixels); }, [] {})
                              .ours);
}

const Bench packBench{"pack", load}, decodeBench{"pack-decode", decode};

}
