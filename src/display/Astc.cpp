/*
 * Reads, decodes and writes ASTC textures with blocks of 4 x 4 pixels. Reading only checks the
 * header and marks off the blocks within the given bytes. Decoding shares the rows of blocks out
 * among up to four threads, each with a Lane of its own, which writes blocks of one colour itself
 * and gathers the others for astcenc. Encoding builds the header and lets the library fill in the
 * blocks behind it. Failures in the library become exceptions in the calling thread.
 */
#include "display/Astc.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <thread>

// The library exports plain C names, which its header only says when it is built as that library.
extern "C" {
#include <astcenc.h>
}

namespace {

// The header is the signature's 7 bytes and three sizes of 3 bytes each.
constexpr std::size_t headerSize = 16, blockSize = 16;
constexpr std::array<u8, 7> signature{0x13, 0xAB, 0xA1, 0x5C, 4, 4, 1}; // and the size of a block
constexpr astcenc_swizzle asTheyAre{ASTCENC_SWZ_R, ASTCENC_SWZ_G, ASTCENC_SWZ_B, ASTCENC_SWZ_A};

struct ContextEnd {
    void operator()(astcenc_context* context) const { astcenc_context_free(context); }
};
using Context = std::unique_ptr<astcenc_context, ContextEnd>;

// The second step only runs if the first succeeded, so one error covers both. The caller owns the
// context, and ContextEnd frees it.
Context makeContext(float quality, unsigned flags, unsigned threads) {
    astcenc_config config{};
    astcenc_context* context = nullptr;
    auto error = astcenc_config_init(ASTCENC_PRF_LDR, 4, 4, 1, quality, flags, &config);
    if (error == ASTCENC_SUCCESS) error = astcenc_context_alloc(&config, threads, &context);
    if (error != ASTCENC_SUCCESS) throw std::runtime_error(astcenc_get_error_string(error));
    return Context{context};
}

// Lowest byte first: 0, 4, 0 is 1024.
int size24(const u8* at) { return at[0] | at[1] << 8 | at[2] << 16; }

// Most of an atlas is one colour block after another. Those are written here, which takes a fraction of the library's time.
bool isOneColour(const u8* block) {
    // A block of one colour that does not begin like this merely goes to the library, so a miss
    // costs time and not correctness.
    static constexpr std::array<u8, 8> mark{0xFC, 0xFD, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF};
    return std::memcmp(block, mark.data(), mark.size()) == 0;
}

// The colour stands behind the mark as four 16-bit numbers, low byte first. Adding 32767 before
// the division rounds to the nearest: 0x8000 becomes 128, and 0xFFFF becomes 255.
std::array<u8, 4> colourOf(const u8* block) {
    std::array<u8, 4> colour;
    for (std::size_t i = 0; i < 4; ++i) colour[i] = u8(((block[8 + 2 * i] | block[9 + 2 * i] << 8) * 255 + 32767) / 65535);
    return colour;
}

}

AstcTexture AstcTexture::read(std::span<const u8> file) {
    // The length is tested first, since the other tests read up to byte 15. The last one demands a
    // depth of 1.
    if (file.size() < headerSize || !std::ranges::equal(file.first(signature.size()), signature) || size24(&file[13]) != 1)
        throw std::runtime_error("not a texture of 4 x 4 blocks");
    AstcTexture texture{.width = size24(&file[7]), .height = size24(&file[10])};
    if (std::min(texture.width, texture.height) < 1 || std::max(texture.width, texture.height) > largest)
        throw std::runtime_error("a texture of an impossible size");
    // Widened before multiplying, so that the product is not formed in int.
    const auto length = std::size_t(texture.columns()) * std::size_t(texture.rows()) * blockSize;
    if (file.size() - headerSize < length) throw std::runtime_error("a texture that is cut short");
    texture.blocks = file.subspan(headerSize, length);
    // Whatever follows the blocks is left out, so a caller may pass bytes that go on beyond the
    // texture.
    texture.file = file.first(headerSize + length);
    return texture;
}

// What one thread needs for itself. It is kept between calls, so the context is made once and the
// buffers keep their memory.
struct AstcDecoder::Lane {
    Context context;
    std::vector<u8> blocks, pixels;
    std::vector<int> places;

    // Turns one row of blocks into four lines of pixels at `out`. A block is 4 pixels of 4 bytes
    // wide, so a line has 16 bytes a column.
    void decodeRow(const u8* row, int columns, u8* out) {
        const std::size_t pitch = std::size_t(columns) * 16;
        blocks.clear();
        places.clear();
        for (int column = 0; column < columns; ++column, row += blockSize) {
            if (isOneColour(row)) {
                const auto colour = colourOf(row);
                for (std::size_t y = 0; y < 4; ++y)
                    for (std::size_t x = 0; x < 4; ++x)
                        std::memcpy(out + y * pitch + std::size_t(column) * 16 + x * 4, colour.data(), 4);
            } else {
                // Remembers the column, because the gathered blocks lie side by side without the
                // gaps.
                places.push_back(column);
                blocks.insert(blocks.end(), row, row + blockSize);
            }
        }
        if (places.empty()) return;

        // Made at the first block that needs it; a lane that meets only single colours never pays
        // for a context.
        if (!context) context = makeContext(0, ASTCENC_FLG_DECOMPRESS_ONLY, 1);
        const std::size_t width = places.size() * 16;
        pixels.resize(width * 4);
        void* slice = pixels.data();
        // To the library the gathered blocks are an image of their own, one block high: three of
        // them make 12 x 4 pixels.
        astcenc_image image{unsigned(places.size()) * 4, 4, 1, ASTCENC_TYPE_U8, &slice};
        if (const auto error = astcenc_decompress_image(context.get(), blocks.data(), blocks.size(), &image, &asTheyAre, 0);
            error != ASTCENC_SUCCESS)
            throw std::runtime_error(astcenc_get_error_string(error));
        // Puts each block back into its column. If columns 2 and 5 were gathered, their pixels go
        // to bytes 32 and 80 of each line.
        for (std::size_t y = 0; y < 4; ++y)
            for (std::size_t i = 0; i < places.size(); ++i)
                std::memcpy(out + y * pitch + std::size_t(places[i]) * 16, &pixels[y * width + i * 16], 16);
    }
};

// Constructor and destructor stand here because the lanes can only be destroyed where Lane is a
// complete type.
AstcDecoder::AstcDecoder() = default;
AstcDecoder::~AstcDecoder() = default;

void AstcDecoder::decode(const AstcTexture& texture, std::span<u8> pixels) {
    const int rows = texture.rows(), columns = texture.columns();
    // The count decides on the threads below: 256 x 256 pixels are 4096 blocks and get one, 512 x
    // 512 are 16384 and get up to four, if the processor has them.
    const std::size_t blocks = std::size_t(rows) * std::size_t(columns);
    // The pixels must cover whole blocks, 16 pixels of 4 bytes each, even where the picture ends
    // within a block.
    if (texture.blocks.size() != blocks * blockSize || pixels.size() != blocks * 64)
        throw std::invalid_argument("decode: sizes differ");

    // A thread is worth its start from some 256 x 256 pixels on.
    const std::size_t threads =
        std::clamp<std::size_t>(blocks / 4096, 1, std::clamp(std::thread::hardware_concurrency(), 1u, 4u));
    while (lanes.size() < threads) lanes.push_back(std::make_unique<Lane>());

    // Each thread takes the next row that nobody has taken, so a lane with easy rows simply does
    // more of them.
    std::atomic<int> next = 0;
    // One slot a lane needs no lock. An exception must not leave a thread's function, as that
    // would end the program.
    std::vector<std::exception_ptr> failures(threads);
    const auto work = [&](std::size_t lane) {
        try {
            for (int row; (row = next++) < rows;) {
                const auto first = std::size_t(row) * std::size_t(columns);
                lanes[lane]->decodeRow(&texture.blocks[first * blockSize], columns, &pixels[first * 64]);
            }
        } catch (...) { failures[lane] = std::current_exception(); }
    };
    {
        // The end of this block joins the threads, also when starting one of them throws. Only
        // then may the failures be read.
        std::vector<std::jthread> others;
        for (std::size_t lane = 1; lane < threads; ++lane) others.emplace_back(work, lane);
        // The calling thread works as lane 0, so a small texture starts no thread at all.
        work(0);
    }
    for (const auto& failure : failures)
        if (failure) std::rethrow_exception(failure);
}

// Takes pixels of four bytes, line after line. Sizes are rounded up to whole blocks: 5 x 4 pixels
// need 2 blocks, which makes a file of 48 bytes.
Bytes encodeAstc(int width, int height, std::span<const u8> pixels) {
    const std::size_t blocks = std::size_t((width + 3) / 4) * std::size_t((height + 3) / 4);
    Bytes file(headerSize + blocks * blockSize);
    std::ranges::copy(signature, file.begin());
    const std::array<int, 3> sizes{width, height, 1};
    // Writes width, height and depth in 3 bytes each, low byte first, as size24 reads them.
    for (std::size_t i = 0; i < 9; ++i) file[7 + i] = u8(sizes[i / 3] >> (i % 3 * 8));

    const unsigned threads = std::max(std::thread::hardware_concurrency(), 1u);
    const Context context = makeContext(ASTCENC_PRE_MEDIUM, 0, threads);
    void* slice = const_cast<u8*>(pixels.data()); // only read
    astcenc_image image{unsigned(width), unsigned(height), 1, ASTCENC_TYPE_U8, &slice};
    // Each thread writes only its own slot, and all are read after the threads have been joined.
    std::vector<astcenc_error> errors(threads);
    const auto work = [&](unsigned thread) {
        errors[thread] = astcenc_compress_image(context.get(), &image, &asTheyAre, &file[headerSize], blocks * blockSize, thread);
    };
    {
        std::vector<std::jthread> others;
        for (unsigned thread = 1; thread < threads; ++thread) others.emplace_back(work, thread);
        // All threads share one context and one image; the library divides the blocks among them
        // by the thread's number.
        work(0);
    }
    for (const auto error : errors)
        if (error != ASTCENC_SUCCESS) throw std::runtime_error(astcenc_get_error_string(error));
    return file;
}
