#include "engine/runtime/TemporaryFolder.h"
#include "pack/packFiles.h"
#include "pack/readPicture.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <map>

namespace {

Drawing drawing(int number) {
    const int width = 20 + number * 7 % 60, height = 12 + number * 11 % 50;
    Drawing made{.name = "picture_" + std::to_string(number), .width = width, .height = height};
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const bool shown = x >= number % 9 && y >= number % 4 && x < width - number % 5 && y < height - number % 3;
            const int alpha = shown ? 255 - number % 40 : 0;
            for (const int part : {number * 37 % 256, 2 * x + y, 128, 255}) made.pixels.push_back(u8(part * alpha / 255));
        }
    return made;
}

}

TEST(WritePack, EveryPictureComesBackWhole) {
    std::map<std::string, Drawing> drawn;
    PackSource icons{.name = "icons"}, pair{.name = "pair"}, sky{.name = "sky", .alone = true};
    for (int i = 0; i < 150; ++i) icons.drawings.push_back(drawing(i));
    pair.drawings = {drawing(200), {.name = "nothing", .width = 9, .height = 5, .pixels = Bytes(9 * 5 * 4)}};
    sky.drawings = {drawing(300)};
    sky.drawings[0].name = "sky";
    for (const PackSource& source : {icons, pair, sky})
        for (const Drawing& d : source.drawings) drawn[source.name + d.name] = d;

    const Pack pack{writePack({icons, pair, sky})};
    AstcDecoder decoder;
    std::size_t seen = 0;
    for (const Pack::Entry& entry : pack.entries()) {
        const int width = entry.texture.columns() * 4;
        Bytes pixels(std::size_t(width * entry.texture.rows() * 4 * 4));
        decoder.decode(entry.texture, pixels);
        for (const auto& [name, place, frame] : entry.pictures) {
            const Drawing& original = drawn.at(entry.name + name);
            ++seen;
            EXPECT_EQ(int(frame.width), original.width);
            EXPECT_EQ(int(frame.height), original.height);
            const int border = entry.name == "sky" ? 0 : 2; // pixels around the picture, which repeat its edge
            double wrong = 0;
            for (int y = 0; y < original.height; ++y)
                for (int x = 0; x < original.width; ++x) {
                    const int column = x + int(frame.x), row = y + int(frame.y); // in the trimmed picture
                    const bool stored = column >= 0 && row >= 0 && column < int(place.width) && row < int(place.height);
                    for (int part = 0; part < 4; ++part) {
                        const int wanted = original.pixels[std::size_t((y * original.width + x) * 4 + part)];
                        if (!stored) {
                            ASSERT_EQ(wanted, 0) << name << ": trimmed where it shows";
                            continue;
                        }
                        const auto difference = [&](int dx, int dy) {
                            const int at = (int(place.y) + row + dy) * width + int(place.x) + column + dx;
                            return std::abs(pixels[std::size_t(at * 4 + part)] - wanted);
                        };
                        wrong = std::max<double>(wrong, difference(0, 0));
                        if (column == 0) wrong = std::max<double>(wrong, difference(-border, 0));
                        if (row == int(place.height) - 1) wrong = std::max<double>(wrong, difference(0, border));
                    }
                }
            EXPECT_LE(wrong, 12) << entry.name << ' ' << name;
        }
    }
    EXPECT_EQ(seen, drawn.size());
}

TEST(UnpackFiles, WritesPicturesThatPackAgain) {
    Drawing wanted = drawing(8); // with transparent borders
    const TemporaryFolder folder;
    unpackFiles(Pack{writePack({{.name = "icons", .drawings = {wanted, drawing(9)}}})}, folder.path);

    const Pack again{packFiles("other", {{"icons/picture_8.png", folder.path / "icons/picture_8.png"}}, false)};
    ASSERT_TRUE(again.find("icons"));
    const Drawing written = readPicture(folder.path / "icons/picture_8.png");
    ASSERT_EQ(std::pair(written.width, written.height), std::pair(wanted.width, wanted.height));
    for (std::size_t i = 0; i < wanted.pixels.size(); ++i) ASSERT_NEAR(written.pixels[i], wanted.pixels[i], 12) << i;
}
