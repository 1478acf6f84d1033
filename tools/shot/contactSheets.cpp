/*
 * Scales pictures to one width and draws them with cairo, each below its file name without the
 * extension, in a grid that fills row by row in the order given. A sheet is only as large as its
 * cells need. A picture that can't be read or a sheet that can't be written throws, and the sheets
 * written before stay on disk.
 */
#include "contactSheets.h"

#include <cairo.h>

#include <memory>
#include <span>

namespace fs = std::filesystem;

namespace {

constexpr int columns = 3, rows = 3;
constexpr int cellWidth = 683, pictureHeight = 384, captionHeight = 26, gap = 6;

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

void drawCell(cairo_t* pen, const fs::path& file) {
    cairo_set_source_rgb(pen, 1, 1, 1);
    cairo_set_font_size(pen, 17);
    cairo_move_to(pen, 2, captionHeight - gap);
    cairo_show_text(pen, file.stem().c_str());

    const Surface picture{cairo_image_surface_create_from_png(file.c_str()), cairo_surface_destroy};
    // Cairo returns a surface in an error state instead of null, so the status has to be checked
    // before the width is used.
    if (cairo_surface_status(picture.get()) != CAIRO_STATUS_SUCCESS) throw std::runtime_error(file.string() + " can't be read");
    // Only the width sets the scale: 1366 by 768 gets 0.5 and fills the 384 pixels of
    // `pictureHeight`. Narrower proportions would reach below the cell.
    const double scale = double(cellWidth) / cairo_image_surface_get_width(picture.get());
    cairo_translate(pen, 0, captionHeight);
    cairo_scale(pen, scale, scale);
    cairo_set_source_surface(pen, picture.get(), 0, 0);
    cairo_paint(pen);
}

void writeSheet(std::span<const fs::path> pictures, const fs::path& file) {
    constexpr int across = cellWidth + gap, down = captionHeight + pictureHeight + gap;
    const int count = int(pictures.size());
    // Five pictures take 3 columns and (5 + 2) / 3 = 2 rows: 3 * 689 - 6 = 2061 by 2 * 416 - 6 =
    // 826 pixels.
    const int width = std::min(count, columns) * across - gap, height = (count + columns - 1) / columns * down - gap;
    const Surface sheet{cairo_image_surface_create(CAIRO_FORMAT_RGB24, width, height), cairo_surface_destroy};
    for (int i = 0; i < count; ++i) {
        // A new pen for each cell, because `drawCell` leaves its pen moved and scaled.
        const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> pen{cairo_create(sheet.get()), cairo_destroy};
        const int column = i % columns, row = i / columns;
        cairo_translate(pen.get(), column * across, row * down);
        drawCell(pen.get(), pictures[std::size_t(i)]);
    }
    if (cairo_surface_write_to_png(sheet.get(), file.c_str()) != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error(file.string() + " can't be written");
}

}

std::vector<fs::path> writeContactSheets(const std::vector<fs::path>& pictures, const fs::path& stem) {
    constexpr std::size_t perSheet = columns * rows;
    std::vector<fs::path> sheets;
    for (std::size_t first = 0; first < pictures.size(); first += perSheet) {
        sheets.emplace_back(stem.string() + '-' + std::to_string(sheets.size() + 1) + ".png");
        writeSheet(std::span{pictures}.subspan(first, std::min(perSheet, pictures.size() - first)), sheets.back());
    }
    return sheets;
}
