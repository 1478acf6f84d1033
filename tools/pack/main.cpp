#include "pack/writePack.h"

#include <cairo.h>

#include <algorithm>
#include <cstdint>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <memory>
#include <stdexcept>

namespace fs = std::filesystem;

namespace {

constexpr const char* usage = R"(pack FOLDER OUT.vmpk          packs the folder's PNG pictures as one atlas, named like the pack,
                              and those of each subfolder as an atlas with the subfolder's name
pack FOLDER OUT.vmpk --alone  packs each picture as a texture of its own: for pictures as large as the screen
pack --list FILE.vmpk         prints what a pack holds
)";

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

Drawing readPicture(const fs::path& file) {
    const Surface png{cairo_image_surface_create_from_png(file.c_str()), cairo_surface_destroy};
    if (const auto status = cairo_surface_status(png.get()))
        throw std::runtime_error(file.string() + ": " + cairo_status_to_string(status));
    Drawing drawing{.name = file.stem().string(),
                    .width = cairo_image_surface_get_width(png.get()),
                    .height = cairo_image_surface_get_height(png.get())};

    // Painting brings every kind of PNG to the same premultiplied 32 bits a pixel.
    const Surface plain{cairo_image_surface_create(CAIRO_FORMAT_ARGB32, drawing.width, drawing.height), cairo_surface_destroy};
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> painter{cairo_create(plain.get()), cairo_destroy};
    cairo_set_source_surface(painter.get(), png.get(), 0, 0);
    cairo_paint(painter.get());
    cairo_surface_flush(plain.get());

    drawing.pixels.reserve(std::size_t(drawing.width) * std::size_t(drawing.height) * 4);
    for (int y = 0; y < drawing.height; ++y)
        for (int x = 0; x < drawing.width; ++x) {
            std::uint32_t argb;
            std::memcpy(&argb,
                        cairo_image_surface_get_data(plain.get()) + y * cairo_image_surface_get_stride(plain.get()) + x * 4, 4);
            for (const int shift : {16, 8, 0, 24}) drawing.pixels.push_back(u8(argb >> shift));
        }
    return drawing;
}

// Sorted, so that the same pictures always give the same pack.
std::vector<fs::path> contents(const fs::path& folder) {
    std::vector<fs::path> paths{fs::directory_iterator{folder}, {}};
    std::ranges::sort(paths);
    return paths;
}

std::vector<Drawing> readPictures(const fs::path& folder) {
    std::vector<Drawing> drawings;
    for (const fs::path& path : contents(folder))
        if (path.extension() == ".png") drawings.push_back(readPicture(path));
    return drawings;
}

void pack(const fs::path& folder, const fs::path& out, bool alone) {
    std::vector<PackSource> sources;
    if (alone) {
        for (Drawing& drawing : readPictures(folder)) {
            const std::string name = drawing.name;
            sources.push_back({.name = name, .drawings = {std::move(drawing)}, .alone = true});
        }
    } else {
        sources.push_back({.name = out.stem().string(), .drawings = readPictures(folder)});
        for (const fs::path& path : contents(folder))
            if (fs::is_directory(path)) sources.push_back({.name = path.filename().string(), .drawings = readPictures(path)});
        std::erase_if(sources, [](const PackSource& source) { return source.drawings.empty(); });
    }
    if (sources.empty()) throw std::runtime_error(folder.string() + " holds no pictures");

    const Bytes bytes = writePack(sources);
    std::ofstream file{out, std::ios::binary};
    file.write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
    if (!file.flush()) throw std::runtime_error(out.string() + " can't be written");
}

void list(const fs::path& path) {
    std::ifstream file{path, std::ios::binary};
    if (!file) throw std::runtime_error(path.string() + " can't be read");
    const Pack pack{Bytes{std::istreambuf_iterator<char>{file}, {}}};
    for (const Pack::Entry& entry : pack.entries()) {
        std::printf("%s  %d x %d\n", entry.name.c_str(), entry.texture.width, entry.texture.height);
        for (const auto& [name, place, frame] : entry.pictures)
            std::printf("    %-24s %4g x %-4g at %g,%g of %g x %g\n", name.c_str(), place.width, place.height, -frame.x, -frame.y,
                        frame.width, frame.height);
    }
}

}

int main(int count, char** words) {
    const std::vector<std::string> arguments(words + 1, words + count);
    try {
        if (arguments.size() == 2 && arguments[0] == "--list") list(arguments[1]);
        else if (arguments.size() == 2) pack(arguments[0], arguments[1], false);
        else if (arguments.size() == 3 && arguments[2] == "--alone") pack(arguments[0], arguments[1], true);
        else return std::fputs(usage, stderr), 2;
    } catch (const std::exception& error) { return std::fprintf(stderr, "pack: %s\n", error.what()), 1; }
}
