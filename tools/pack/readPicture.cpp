/*
 * Reads PNG files into drawings and writes bitmaps as PNG files, both by way of cairo's ARGB32
 * surfaces. Their pixels are 32-bit numbers with premultiplied alpha, so shifting gives the same
 * bytes on every processor. Cairo keeps errors as a status instead of throwing; the functions here
 * turn it into exceptions.
 */
#include "pack/readPicture.h"

#include <cairo.h>

#include <algorithm>
#include <cstdint>
#include <cstring>
#include <memory>
#include <stdexcept>

namespace {

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

// The pixel 0x80402010 becomes the bytes 40, 20, 10, 80 (hexadecimal).
constexpr int shifts[] = {16, 8, 0, 24}; // of red, green, blue and alpha in a surface's pixel

}

Drawing readPicture(const std::filesystem::path& file) {
    // On failure cairo returns a surface that carries the error, not a null pointer, so its status
    // can be asked for right away.
    const Surface png{cairo_image_surface_create_from_png(file.c_str()), cairo_surface_destroy};
    if (const auto status = cairo_surface_status(png.get())) {
        // If the file couldn't be found or read, cairo's own message is kept; any other status is
        // blamed on the picture.
        const bool isRead = status != CAIRO_STATUS_FILE_NOT_FOUND && status != CAIRO_STATUS_READ_ERROR;
        throw std::runtime_error(file.string() + ": " + (isRead ? "not a sound PNG picture" : cairo_status_to_string(status)));
    }
    Drawing drawing{.name = file.stem().string(),
                    .width = cairo_image_surface_get_width(png.get()),
                    .height = cairo_image_surface_get_height(png.get())};

    // Painting converts every kind of PNG to premultiplied 32-bit pixels.
    const Surface plain{cairo_image_surface_create(CAIRO_FORMAT_ARGB32, drawing.width, drawing.height), cairo_surface_destroy};
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> painter{cairo_create(plain.get()), cairo_destroy};
    cairo_set_source_surface(painter.get(), png.get(), 0, 0);
    cairo_paint(painter.get());
    // Cairo requires this before the pixels are read directly, as drawing may still be pending.
    cairo_surface_flush(plain.get());

    drawing.pixels.reserve(std::size_t(drawing.width) * std::size_t(drawing.height) * 4);
    for (int y = 0; y < drawing.height; ++y)
        for (int x = 0; x < drawing.width; ++x) {
            std::uint32_t argb;
            // Rows are a stride apart, which cairo may choose larger than width * 4.
            std::memcpy(&argb,
                        cairo_image_surface_get_data(plain.get()) + y * cairo_image_surface_get_stride(plain.get()) + x * 4, 4);
            for (const int shift : shifts) drawing.pixels.push_back(u8(argb >> shift));
        }
    return drawing;
}

void writePicture(const Bitmap& picture, const std::filesystem::path& file) {
    const Surface surface{cairo_image_surface_create(CAIRO_FORMAT_ARGB32, picture.width, picture.height), cairo_surface_destroy};
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            const u8* const pixel = picture.at(x, y);
            std::uint32_t argb = 0;
            // Lossy compression can lift a colour above its alpha, which premultiplied pixels
            // don't allow: 130 with an alpha of 128 is cut to 128.
            for (int part = 0; part < 4; ++part) argb |= std::uint32_t(std::min(pixel[part], pixel[3])) << shifts[part];
            std::memcpy(cairo_image_surface_get_data(surface.get()) + y * cairo_image_surface_get_stride(surface.get()) + x * 4,
                        &argb, 4);
        }
    // Tells cairo that the pixels were changed behind its back; it must come before the surface is
    // used again.
    cairo_surface_mark_dirty(surface.get());
    if (const auto status = cairo_surface_write_to_png(surface.get(), file.c_str()))
        throw std::runtime_error(file.string() + ": " + cairo_status_to_string(status));
}
