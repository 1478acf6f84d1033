/*
 * Reads, decodes and makes .astc textures with blocks of 4 x 4 pixels. `read` checks the header
 * and returns spans into the caller's bytes. The decoder then walks the blocks row by row, writes
 * those of one colour directly and collects the others in a `Batch`, which the astcenc library
 * decodes on up to four threads. Errors of the library become exceptions.
 */
#include "engine/display/Astc.h"

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <future>
#include <stdexcept>
#include <thread>

// The library exports C functions, but its header lacks `extern "C"` for users of the library.
extern "C" {
#include <astcenc.h>
}

namespace {

constexpr std::size_t headerSize = AstcTexture::headerSize, blockSize = 16;
constexpr std::array<u8, 7> signature{0x13, 0xAB, 0xA1, 0x5C, 4, 4, 1}; // the format's mark, and the size of a block
constexpr astcenc_swizzle asTheyAre{ASTCENC_SWZ_R, ASTCENC_SWZ_G, ASTCENC_SWZ_B, ASTCENC_SWZ_A};

struct ContextEnd {
    void operator()(astcenc_context* context) const { astcenc_context_free(context); }
};
using Context = std::unique_ptr<astcenc_context, ContextEnd>;

// `threads` is the largest number of threads that may later work with the context, so calls
// through `onThreads` must not use more.
Context makeContext(float quality, unsigned flags, unsigned threads) {
    astcenc_config config{};
    astcenc_context* context = nullptr;
    auto error = astcenc_config_init(ASTCENC_PRF_LDR, 4, 4, 1, quality, flags, &config);
    if (error == ASTCENC_SUCCESS) error = astcenc_context_alloc(&config, threads, &context);
    if (error != ASTCENC_SUCCESS) throw std::runtime_error(astcenc_get_error_string(error));
    return Context{context};
}

// Calls the library on `count` threads, including the current one. The library divides the picture between them.
template <class Call> void onThreads(unsigned count, Call call) {
    std::vector<std::future<astcenc_error>> others;
    // Each thread needs its own index, from 0 to `count` - 1; the current thread takes 0.
    for (unsigned thread = 1; thread < count; ++thread) others.push_back(std::async(std::launch::async, call, thread));
    astcenc_error error = call(0);
    // Waits for all threads before throwing, because they still use the caller's buffers.
    for (auto& other : others)
        if (const auto its = other.get(); its != ASTCENC_SUCCESS) error = its;
    if (error != ASTCENC_SUCCESS) throw std::runtime_error(astcenc_get_error_string(error));
}

// Three bytes, lowest first: 6, 2, 0 gives 6 + 2 * 256 = 518.
int size24(const u8* at) { return at[0] | at[1] << 8 | at[2] << 16; }

// Most blocks of an atlas have a single colour. Decoding them here is much faster than in the library.
bool isOneColour(const u8* block) {
    static constexpr std::array<u8, 8> mark{0xFC, 0xFD, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF};
    // A block that doesn't match exactly goes to the library, so a miss costs time but not
    // correctness.
    return std::memcmp(block, mark.data(), mark.size()) == 0;
}

std::array<u8, 4> colourOf(const u8* block) {
    std::array<u8, 4> colour;
    // Each part is a 16-bit number, low byte first, scaled to 8 bits with rounding: 32896 * 255 +
    // 32767 = 8421247, and divided by 65535 that is 128. The largest sum, 16744192, fits an int.
    for (std::size_t i = 0; i < 4; ++i) colour[i] = u8(((block[8 + 2 * i] | block[9 + 2 * i] << 8) * 255 + 32767) / 65535);
    return colour;
}

void fillBlock(std::array<u8, 4> colour, u8* place, std::size_t pitch) {
    for (std::size_t y = 0; y < 4; ++y)
        for (std::size_t x = 0; x < 4; ++x) std::memcpy(place + y * pitch + x * 4, colour.data(), 4);
}

}

AstcTexture AstcTexture::readSize(std::span<const u8> file) {
    // Needs only the 16 bytes of the header: the signature in bytes 0 to 6, then width, height and
    // depth with three bytes each. The depth must be 1.
    if (file.size() < headerSize || !std::ranges::equal(file.first(signature.size()), signature) || size24(&file[13]) != 1)
        throw std::runtime_error("not a texture of 4 x 4 blocks");
    AstcTexture texture{.width = size24(&file[7]), .height = size24(&file[10])};
    if (std::min(texture.width, texture.height) < 1 || std::max(texture.width, texture.height) > largest)
        throw std::runtime_error("a texture of an impossible size");
    return texture;
}

AstcTexture AstcTexture::read(std::span<const u8> file) {
    AstcTexture texture = readSize(file);
    // Partial blocks at the edges count as whole ones: 518 x 301 pixels are 130 x 76 blocks, or
    // 158080 bytes.
    const auto length = std::size_t(texture.columns()) * std::size_t(texture.rows()) * blockSize;
    // The subtraction can't wrap, because `readSize` has refused files shorter than the header.
    // Bytes after the last block are left out of both spans.
    if (file.size() - headerSize < length) throw std::runtime_error("a texture that is cut short");
    texture.blocks = file.subspan(headerSize, length);
    texture.file = file.first(headerSize + length);
    return texture;
}

// Collects the blocks that the library must decode, as one picture four pixels wide.
struct AstcDecoder::Batch {
    // A full batch takes 1 MiB of pixels. Below 4096 blocks the current thread works alone; 5000
    // blocks get two threads if the machine has them.
    static constexpr std::size_t full = 16384, worthAThread = 2048; // blocks

    const unsigned mostThreads = std::clamp(std::thread::hardware_concurrency(), 1u, 4u);
    Context context;
    std::vector<u8> blocks, pixels;
    // Where the pixels of each block go. They point into the caller's output, so they must not
    // outlive one `decode` of a texture.
    std::vector<u8*> places;

    void add(const u8* block, u8* place) {
        blocks.insert(blocks.end(), block, block + blockSize);
        places.push_back(place);
    }
    void clear() {
        blocks.clear();
        places.clear();
    }

    void decode(std::size_t pitch) {
        if (places.empty()) return;
        // Made when first needed and then reused, so textures of plain colours never pay for it.
        if (!context) context = makeContext(0, ASTCENC_FLG_DECOMPRESS_ONLY, mostThreads);
        pixels.resize(places.size() * 64);
        void* slice = pixels.data();
        // At a width of 4 pixels, the 64 bytes of a block lie together: row `y` of block `i`
        // starts at i * 64 + y * 16. The copy below relies on this.
        astcenc_image image{4, unsigned(places.size()) * 4, 1, ASTCENC_TYPE_U8, &slice};
        // The library requires this before a context decodes another picture.
        astcenc_decompress_reset(context.get());
        onThreads(std::clamp(unsigned(places.size() / worthAThread), 1u, mostThreads), [&](unsigned thread) {
            return astcenc_decompress_image(context.get(), blocks.data(), blocks.size(), &image, &asTheyAre, thread);
        });
        for (std::size_t i = 0; i < places.size(); ++i)
            for (std::size_t y = 0; y < 4; ++y) std::memcpy(places[i] + y * pitch, &pixels[i * 64 + y * 16], 16);
        clear();
    }
};

AstcDecoder::AstcDecoder() : batch(std::make_unique<Batch>()) {}
AstcDecoder::~AstcDecoder() = default;

void AstcDecoder::decode(const AstcTexture& texture, std::span<u8> pixels) {
    // The pitch is in bytes: 4 pixels of 4 bytes for each column of blocks. The output covers
    // whole blocks, so it may be larger than the picture.
    const auto rows = std::size_t(texture.rows()), columns = std::size_t(texture.columns()), pitch = columns * 16;
    if (texture.blocks.size() != rows * columns * blockSize || pixels.size() != rows * columns * 64)
        throw std::invalid_argument("decode: sizes differ");

    batch->clear(); // an exception may have left blocks of another texture
    const u8* block = texture.blocks.data();
    for (std::size_t row = 0; row < rows; ++row) {
        for (u8 *place = &pixels[row * 4 * pitch], *end = place + pitch; place != end; place += 16, block += blockSize)
            if (isOneColour(block)) fillBlock(colourOf(block), place, pitch);
            else batch->add(block, place);
        // Checked after a whole row, so a batch may grow past `full` by less than one row.
        if (batch->places.size() >= Batch::full) batch->decode(pitch);
    }
    // Decodes what is left; an empty batch returns at once.
    batch->decode(pitch);
}

Bitmap AstcDecoder::decode(const AstcTexture& texture) {
    Bitmap bitmap{texture.columns() * 4, texture.rows() * 4};
    decode(texture, bitmap.pixels);
    return bitmap;
}

Bytes encodeAstc(int width, int height, std::span<const u8> pixels) {
    const std::size_t blocks = std::size_t((width + 3) / 4) * std::size_t((height + 3) / 4);
    Bytes file(headerSize + blocks * blockSize);
    std::ranges::copy(signature, file.begin());
    const std::array<int, 3> sizes{width, height, 1};
    // Writes width, height and depth as three bytes each, lowest first: `i / 3` picks the size and
    // `i % 3` its byte. It is the reverse of `size24`.
    for (std::size_t i = 0; i < 9; ++i) file[7 + i] = u8(sizes[i / 3] >> (i % 3 * 8));

    const unsigned threads = std::max(std::thread::hardware_concurrency(), 1u);
    const Context context = makeContext(ASTCENC_PRE_MEDIUM, 0, threads);
    void* slice = const_cast<u8*>(pixels.data()); // the library only reads it
    astcenc_image image{unsigned(width), unsigned(height), 1, ASTCENC_TYPE_U8, &slice};
    onThreads(threads, [&](unsigned thread) {
        return astcenc_compress_image(context.get(), &image, &asTheyAre, &file[headerSize], blocks * blockSize, thread);
    });
    return file;
}
