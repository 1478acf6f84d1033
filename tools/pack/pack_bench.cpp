/*
 * Measures a pack of 200 generated icons in two ways: loading it through `AssetManager` against
 * zlib and astcenc called directly, and decoding its texture alone. `icons` computes the same
 * drawings each time, so both benchmarks work on equal input. Anything that goes wrong aborts, so
 * that no figure comes from a load that failed.
 */
#include "bench.h"
#include "engine/display/AssetManager.h"
#include "engine/runtime/TestDevice.h"
#include "engine/runtime/compression.h"
#include "pack/writePack.h"

#include <zlib.h>
extern "C" {
#include <astcenc.h>
}

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace {

// Discs in five sizes from 40 to 104 pixels, with patterns that depend on the number, so that the
// packer gets cells of different sizes and the decoder varied blocks.
std::vector<Drawing> icons() {
    std::vector<Drawing> drawings;
    for (int i = 0; i < 200; ++i) {
        const int size = 40 + i % 5 * 16;
        Drawing& icon = drawings.emplace_back(Drawing{.name = "icon_" + std::to_string(i), .width = size, .height = size});
        for (int y = 0; y < size; ++y)
            for (int x = 0; x < size; ++x) {
                // The centre of the pixel on a scale from -1 to 1: at size 40, x = 0 gives -0.975.
                const float u = (float(x) + 0.5f) / float(size) * 2 - 1, v = (float(y) + 0.5f) / float(size) * 2 - 1;
                // The disc ends at a radius of 0.95. Its edge fades within 2 / size, which is the
                // width of one pixel.
                const float far = std::hypot(u, v), alpha = std::clamp((0.95f - far) * float(size) / 2, 0.f, 1.f);
                const float light =
                    far > 0.8f ? 0.9f : 0.5f + 0.3f * std::sin(u * float(i % 7) * 3) * std::cos(v * float(i % 11) * 2);
                // Colours are multiplied by alpha, as a `Drawing` needs them; the last factor, 1,
                // yields alpha itself.
                for (const float part : {light, light * float(i % 3) / 2, 1 - light, 1.f})
                    icon.pixels.push_back(u8(part * alpha * 255));
            }
    }
    return drawings;
}

// Loads a pack with zlib and astcenc alone, on one thread.
class PlainLoader {
public:
    // Finds sizes and offsets in advance, so that `load` is left with inflating and decoding only.
    explicit PlainLoader(const Bytes& file) {
        const Bytes inflated = inflate(file, 64 << 20).value();
        const Pack pack{file};
        const AstcTexture& texture = pack.entries().at(0).texture;
        inflatedSize = inflated.size();
        // Relies on the blocks being the last part of the texture's file. If that file ends at
        // 1116 in the inflated data and has 1000 bytes of blocks, they start at 116.
        blocksAt = std::size_t(std::ranges::search(inflated, texture.file).end() - inflated.begin()) - texture.blocks.size();
        blocksSize = texture.blocks.size();
        width = unsigned(texture.width);
        height = unsigned(texture.height);

        astcenc_config config{};
        // Blocks of 4 x 4 pixels. The quality of 0 matters only for compressing, which this
        // context can't do.
        if (astcenc_config_init(ASTCENC_PRF_LDR, 4, 4, 1, 0, ASTCENC_FLG_DECOMPRESS_ONLY, &config) != ASTCENC_SUCCESS)
            std::abort();
        if (astcenc_context_alloc(&config, 1, &context) != ASTCENC_SUCCESS) std::abort();
    }
    ~PlainLoader() { astcenc_context_free(context); }

    void load(const Bytes& file) {
        // Both buffers are made anew in each call, so their cost is part of the measured time.
        Bytes inflated(inflatedSize);
        uLongf length = inflatedSize;
        if (uncompress(inflated.data(), &length, file.data(), file.size()) != Z_OK) std::abort();

        Bytes pixels(std::size_t{width} * height * 4);
        void* slice = pixels.data();
        astcenc_image image{width, height, 1, ASTCENC_TYPE_U8, &slice};
        constexpr astcenc_swizzle order{ASTCENC_SWZ_R, ASTCENC_SWZ_G, ASTCENC_SWZ_B, ASTCENC_SWZ_A};
        // The context is kept between calls and has to be made ready for another image.
        astcenc_decompress_reset(context);
        if (astcenc_decompress_image(context, &inflated[blocksAt], blocksSize, &image, &order, 0) != ASTCENC_SUCCESS)
            std::abort();
    }

private:
    std::size_t inflatedSize, blocksAt, blocksSize;
    unsigned width, height;
    astcenc_context* context = nullptr;
};

// Compares the processor time of all threads, because our decoder uses several.
void load() {
    constexpr auto path = "icons.vmpk";
    const Bytes file = writePack({{.name = "icons", .drawings = icons()}});
    const TemporaryFolder assets;
    const DataFolder folder{assets.path};
    folder.write(path, file);
    const TestDevice device{assets.path};

    const auto ours = [] {
        AssetManager::getme().dropUnused();
        if (AssetManager::getme().getTextureAtlas("icons")) std::abort(); // else `loadNow` would load nothing
        // Handle and texture are temporaries, so nothing holds the atlas when the next turn wants
        // to drop it.
        if (!AssetManager::getme().loadNow(path).texture("icon_199")) std::abort();
    };
    PlainLoader plain{file};
    // Reads the file each time, since `loadNow` has to do that too.
    const auto libraries = [&] { plain.load(folder.read(path).value()); };
    const Medians times = selfTimedInTurns(
        51, [&] { return processorTime(ours); }, [&] { return processorTime(libraries); });
    figure("pack", times.ours, "ms", times.other, "the libraries alone");
}

void decode() {
    const Pack pack{writePack({{.name = "icons", .drawings = icons()}})};
    const AstcTexture& texture = pack.entries().at(0).texture;
    AstcDecoder decoder;
    // A block of 16 bytes becomes 16 pixels of 4 bytes, hence four times the size.
    Bytes pixels(texture.blocks.size() * 4);
    const Medians times = inTurns(
        51, [&] { decoder.decode(texture, pixels); }, [] {});
    figure("pack-decode", times.ours, "ms");
}

const Bench packBench{"pack", load}, decodeBench{"pack-decode", decode};

}
