#pragma once

#include "engine/display/Bitmap.h"

#include <memory>
#include <span>
#include <vector>

// A compressed texture: blocks of 4 x 4 pixels, premultiplied by alpha. The spans refer to bytes that the caller must keep.
struct AstcTexture {
    int width = 0, height = 0;
    std::span<const u8> blocks;
    std::span<const u8> file; // the blocks with their header

    int columns() const { return (width + 3) / 4; }
    int rows() const { return (height + 3) / 4; }

    static constexpr int largest = 2048; // pixels
    static constexpr std::size_t headerSize = 16;
    // Reads the .astc file at the beginning of `file`. Throws if it is damaged.
    static AstcTexture read(std::span<const u8> file);
    static AstcTexture readSize(std::span<const u8> header);
};

// Turns blocks into pixels. Only one thread at a time may call it.
class AstcDecoder {
public:
    AstcDecoder();
    ~AstcDecoder();

    // Writes RGBA of 4 * columns() x 4 * rows() pixels.
    void decode(const AstcTexture&, std::span<u8> pixels);
    Bitmap decode(const AstcTexture&);

private:
    struct Batch;
    std::unique_ptr<Batch> batch;
};

// Makes an .astc file from premultiplied RGBA.
Bytes encodeAstc(int width, int height, std::span<const u8> pixels);
