#pragma once

#include "engine/display/Bitmap.h"

#include <memory>
#include <span>
#include <vector>

// A compressed texture: blocks of 4 x 4 pixels in 16 bytes each, row by row, colours premultiplied by alpha. Phones draw them as
// they are. The spans refer to bytes that the caller keeps.
struct AstcTexture {
    int width = 0, height = 0; // the blocks cover both rounded up to multiples of 4
    std::span<const u8> blocks;
    std::span<const u8> file; // the blocks with their header

    int columns() const { return (width + 3) / 4; }
    int rows() const { return (height + 3) / 4; }

    static constexpr int largest = 2048; // pixels, in width and in height
    static constexpr std::size_t headerSize = 16;
    // Reads a texture in the format of .astc files, whose header gives its length. Throws if the format differs or the file is cut short.
    static AstcTexture read(std::span<const u8> file);
    static AstcTexture readSize(std::span<const u8> header); // without the blocks
};

// Turns blocks into pixels for devices that can't draw them. It decodes one texture at a time, on several processors.
class AstcDecoder {
public:
    AstcDecoder();
    ~AstcDecoder();

    // Writes red, green, blue and alpha of 4 * columns() x 4 * rows() pixels.
    void decode(const AstcTexture&, std::span<u8> pixels);
    Bitmap decode(const AstcTexture&);

private:
    struct Batch;
    std::unique_ptr<Batch> batch;
};

// An .astc file of premultiplied red, green, blue and alpha. Used when packs are made.
Bytes encodeAstc(int width, int height, std::span<const u8> pixels);
