#include "packmap/mapFiles.h"

#include "engine/display/Astc.h"
#include "engine/display/Bitmap.h"
#include "engine/runtime/compression.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre, testing::Key;

// A pixel's red and green show the column and row of its tile.
Drawing pictureOf(int columns, int rows) {
    Drawing picture{.width = columns * 56, .height = rows * 40};
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x)
            picture.pixels.insert(picture.pixels.end(), {u8(x / 256 * 255), u8(y / 256 * 255), 0, 255});
    return picture;
}

TEST(MapFiles, CellsGoColumnByColumn) {
    const Bytes cells = inflate(mapFiles(7, pictureOf(3, 2), {".#o", "#.."}).at("mapdata_7.cfg"), 1000).value();
    EXPECT_THAT(Bytes(cells.begin() + 42, cells.end()), ElementsAre(3, 0, 2, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 17, 0, 1, 0));
}

TEST(MapFiles, TilesAreNamedRowFirstAndFilledToTheirEdge) {
    const MapFiles files = mapFiles(7, pictureOf(5, 7), CellPlan(7, "....."));
    ASSERT_THAT(files, ElementsAre(Key("map_7_nyx_00_00.tex"), Key("map_7_nyx_00_01.tex"), Key("map_7_nyx_01_00.tex"),
                                   Key("map_7_nyx_01_01.tex"), Key("mapdata_7.cfg")));
    Bytes pixels(256 * 256 * 4);
    AstcDecoder{}.decode(AstcTexture::read(files.at("map_7_nyx_00_01.tex")), pixels);
    EXPECT_THAT(Bytes(pixels.end() - 4, pixels.end()), ElementsAre(255, 0, 0, 255));
}

TEST(MapFiles, TheSmallMapFitsItsWindow) {
    for (const auto& [columns, rows, width, height] :
         {std::tuple{60, 1, 840, 10}, {1, 60, 14, 600}, {100, 1, 800, 5}, {1, 100, 8, 571}}) {
        const Bitmap small = Bitmap::decode(minimapFile(pictureOf(columns, rows)));
        EXPECT_EQ(std::pair(small.width, small.height), std::pair(width, height));
    }
}

TEST(MapFiles, RefusesAPlanThatDoesNotFit) {
    for (const CellPlan& plan : {CellPlan{}, {".."}, {"..", "."}, {"..", ".x"}})
        EXPECT_THROW(mapFiles(7, pictureOf(2, 2), plan), std::runtime_error);
}

}
