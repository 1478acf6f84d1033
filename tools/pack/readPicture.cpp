#include "pack/readPicture.h"

#include <cairo.h>

#include <cstdint>
#include <cstring>
#include <memory>
#include <stdexcept>

namespace {
using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
}

Drawing readPicture(const std::filesystem::path& file) {
    const Surface png{cairo_image_surface_create_from_png(file.c_str()), cairo_surface_destroy};
    if (const auto status = cairo_surface_status(png.get()))
        throw std::runtime_error(file.string() + ": " + cairo_status_to_string(status));
    Drawing drawing{.name = file.stem().string(),
                    .width = cairo_image_surface_get_width(png.get()),
                    .height = cairo_image_surface_get_height(png.get())};

    // Painting converts every kind of PNG to premultiplied 32-bit pixels.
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
