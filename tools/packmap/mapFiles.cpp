#include "packmap/mapFiles.h"

#include "engine/display/Astc.h"
#include "engine/runtime/compression.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <memory>
#include <stdexcept>

#include <fmt/format.h>
#include <jpeglib.h>
#include <zip.h>

namespace {

constexpr int cellWidth = 56, cellHeight = 40, tileSize = 256;

u16 flagsOf(char sign) {
    constexpr u16 walkable = 1, halfTransparent = 16;
    switch (sign) {
    case '#': return 0;
    case '.': return walkable;
    case 'o': return walkable | halfTransparent;
    default: throw std::runtime_error(fmt::format("'{}' is no sign for a cell", sign));
    }
}

Bytes cellFile(const CellPlan& plan) {
    Bytes file(42); // the client skips these bytes
    const auto put = [&](std::size_t word) { file.insert(file.end(), {u8(word), u8(word >> 8)}); };
    put(plan[0].size());
    put(plan.size());
    put(0);
    for (std::size_t column = 0; column < plan[0].size(); ++column)
        for (const std::string& row : plan) put(flagsOf(row[column]));
    return deflate(file);
}

// Beyond the picture's edge, its last pixel repeats.
const u8* pixel(const Drawing& picture, int x, int y) {
    return &picture.pixels[4 * std::size_t(std::min(y, picture.height - 1) * picture.width + std::min(x, picture.width - 1))];
}

Bytes tileFile(const Drawing& picture, int column, int row) {
    Bytes pixels(tileSize * tileSize * 4);
    for (int y = 0; y < tileSize; ++y)
        for (int x = 0; x < tileSize; ++x)
            std::memcpy(&pixels[4 * (y * tileSize + x)], pixel(picture, column * tileSize + x, row * tileSize + y), 4);
    return encodeAstc(tileSize, tileSize, pixels);
}

u8 average(const Drawing& picture, int left, int top, int step, int channel) {
    const int count = step * step;
    int sum = count / 2;
    for (int i = 0; i < count; ++i) sum += pixel(picture, left + i % step, top + i / step)[channel];
    return u8(sum / count);
}

}

MapFiles mapFiles(int fileId, const Drawing& picture, const CellPlan& plan) {
    const auto fits = [&](const std::string& row) { return std::ssize(row) * cellWidth == picture.width; };
    if (plan.empty() || std::ssize(plan) * cellHeight != picture.height || !std::ranges::all_of(plan, fits))
        throw std::runtime_error(fmt::format("the cells don't cover the picture of {} x {}", picture.width, picture.height));

    MapFiles files{{fmt::format("mapdata_{}.cfg", fileId), cellFile(plan)}};
    for (int row = 0; row * tileSize < picture.height; ++row)
        for (int column = 0; column * tileSize < picture.width; ++column)
            files[fmt::format("map_{}_nyx_{:02}_{:02}.tex", fileId, row, column)] = tileFile(picture, column, row);
    return files;
}

Bytes jpegFile(const Drawing& picture, int step) {
    jpeg_compress_struct jpeg{};
    jpeg_error_mgr errors{};
    jpeg.err = jpeg_std_error(&errors); // on an error it prints the reason and ends the program
    jpeg_create_compress(&jpeg);
    u8* written = nullptr;
    unsigned long length = 0;
    jpeg_mem_dest(&jpeg, &written, &length);
    jpeg.image_width = picture.width / step;
    jpeg.image_height = picture.height / step;
    jpeg.input_components = 3;
    jpeg.in_color_space = JCS_RGB;
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, 88, TRUE);

    jpeg_start_compress(&jpeg, TRUE);
    Bytes line(jpeg.image_width * 3);
    for (int y = 0; y < int(jpeg.image_height); ++y) {
        for (int i = 0; i < std::ssize(line); ++i) line[i] = average(picture, i / 3 * step, y * step, step, i % 3);
        u8* start = line.data();
        jpeg_write_scanlines(&jpeg, &start, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);

    Bytes file(written, written + length);
    std::free(written);
    return file;
}

Bytes minimapFile(const Drawing& picture) {
    constexpr int windowWidth = 840, windowHeight = 600;
    const auto stepFor = [](int size, int room) { return (size + room - 1) / room; };
    return jpegFile(picture, std::max({4, stepFor(picture.width, windowWidth), stepFor(picture.height, windowHeight)}));
}

void writeZip(const std::filesystem::path& path, const MapFiles& files) {
    constexpr time_t fixedDate = 1'000'000'000;
    std::unique_ptr<zip_t, decltype(&zip_discard)> zip{zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr), zip_discard};
    if (!zip) throw std::runtime_error(path.string() + " can't be written");
    const auto check = [&](zip_int64_t result) {
        if (result < 0) throw std::runtime_error(path.string() + ": " + zip_strerror(zip.get()));
        return result;
    };
    for (const auto& [name, bytes] : files) {
        const auto entry =
            check(zip_file_add(zip.get(), name.c_str(), zip_source_buffer(zip.get(), bytes.data(), bytes.size(), 0), 0));
        check(zip_set_file_compression(zip.get(), entry, ZIP_CM_STORE, 0)); // all of it is compressed already
        check(zip_file_set_mtime(zip.get(), entry, fixedDate, 0));
    }
    check(zip_close(zip.get()));
    (void)zip.release(); // zip_close has freed it
}
