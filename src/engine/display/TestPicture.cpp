/*
 * Draws the stage into a hidden window, reads the pixels back and compares them with a kept PNG.
 * The constructor sets up window and graphics, picture() draws and cuts out an area, and save()
 * and differenceFrom() build on it.
 */
#include "engine/display/TestPicture.h"

#include "engine/display/GlGraphics.h"
#include "engine/display/Stage.h"
#include "engine/runtime/Files.h"

#include <fmt/core.h>

#include <cstdlib>
#include <cstring>

namespace {

// Versions of the font library smooth letters a little differently.
constexpr int tolerance = 64, strayPixels = 8;

// Counts pixels in which red, green or blue is off by more than the tolerance: 64 passes, 65
// counts. The fourth byte is ignored. Both bitmaps must have the same size, since the loop is
// bounded by `a` alone.
int pixelsApart(const Bitmap& a, const Bitmap& b) {
    int count = 0;
    for (std::size_t i = 0; i < a.pixels.size(); i += 4) {
        const auto off = [&](std::size_t part) { return std::abs(a.pixels[i + part] - b.pixels[i + part]); };
        count += std::max({off(0), off(1), off(2)}) > tolerance;
    }
    return count;
}

void write(const std::filesystem::path& file, const Bitmap& picture) {
    if (!DataFolder{absolute(file).parent_path()}.write(file.filename().string(), picture.png()))
        throw std::runtime_error(file.string() + " can't be written");
}

}

TestPicture::TestPicture(int width, int height) : window(Window::openHidden(width, height)) {
    GlGraphics::install();
    Window::getme().resize(width, height);
}

TestPicture::~TestPicture() {
    // The setting belongs to the graphics about to be released, so it is carried over to those
    // that getme() returns afterwards.
    const Graphics::Store store = Graphics::getme().storeOfBlocks;
    Client::current().release<Graphics>(); // must be destroyed before its context
    Graphics::getme().storeOfBlocks = store;
}

Bitmap TestPicture::picture(Rect area) const {
    // Draws twice, because letters adapt to a new scale only in the second frame.
    for (int frame = 0; frame < 2; ++frame) Stage::getme().draw();
    Bitmap all;
    all.width = window->width();
    all.height = window->height();
    all.pixels = Graphics::getme().picture(all.width, all.height);
    if (area.empty()) return all;

    // Cuts off what lies outside the window, so that the copying below stays within `all`: from x
    // = 1300, a width of 100 becomes 66 in a window of 1366.
    area = area.shared({0, 0, float(all.width), float(all.height)});
    if (area.empty()) throw std::invalid_argument("an area outside the window");
    Bitmap part{int(area.width), int(area.height)};
    for (int y = 0; y < part.height; ++y)
        std::memcpy(part.at(0, y), all.at(int(area.x), int(area.y) + y), std::size_t(part.width) * 4);
    return part;
}

void TestPicture::save(const std::filesystem::path& png, Rect area) const { write(png, picture(area)); }

std::string TestPicture::differenceFrom(const std::string& name, Rect area) const {
    const std::string keptFile = "tests/pictures/" + name + ".png", newFile = "build/pictures/" + name + ".png";
    const Bitmap now = picture(area);
    // Any value counts, even an empty one, and then the test passes without a comparison.
    if (std::getenv("RENEW_PICTURES")) {
        write(keptFile, now);
        return "";
    }

    std::string difference = "is missing";
    if (const auto file = Folder{"."}.read(keptFile)) {
        const Bitmap kept = Bitmap::decode(*file);
        // Sizes are compared first, because pixelsApart() needs them equal.
        if (kept.width != now.width || kept.height != now.height) difference = "has another size";
        else if (const int apart = pixelsApart(kept, now); apart > strayPixels)
            difference = fmt::format("differs in {} pixels", apart);
        else return "";
    }
    write(newFile, now);
    return fmt::format("{} {}: look at {}, and keep it with RENEW_PICTURES=1 if it is right", keptFile, difference, newFile);
}
