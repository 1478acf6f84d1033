/*
 * Paints small scenes and checks the resulting vertices by area, position and place on the texture
 * page. The fixture owns the painter and the scene; a test adds its objects, changes them and
 * paints again, each time as a new frame. The last two tests do without a painter: one follows how
 * areas are given out on texture pages, the other how a stage size is derived from a screen.
 */
#include "engine/display/Image.h"
#include "engine/display/Painter.h"
#include "engine/display/Stage.h"

#include <gmock/gmock.h>

#include <numbers>

namespace {

// The area of the quads, in square pixels.
float covered(std::span<const Vertex> quads) {
    float area = 0;
    const auto triangle = [](const Vertex& a, const Vertex& b, const Vertex& c) {
        return std::abs((b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x)) / 2;
    };
    // Uses the same two triangles as the painter, 0 1 2 and 2 1 3. Overlapping quads count twice,
    // so an area that is right also shows that nothing was drawn double.
    for (std::size_t i = 0; i < quads.size(); i += 4)
        area += triangle(quads[i], quads[i + 1], quads[i + 2]) + triangle(quads[i + 2], quads[i + 1], quads[i + 3]);
    return area;
}

struct PainterTest : testing::Test {
    // Declared first, so it exists before the other members and outlives them.
    Client client;
    Painter painter;
    Container scene;
    std::shared_ptr<TextureAtlas> atlas = TextureAtlas::make(128, 128, {});

    TextureRef picture(Rect place, Rect frame = {}) {
        atlas->add("picture", place, frame);
        return texture(atlas, "picture");
    }
    // The result refers to the painter's buffer and is valid only until the next call.
    std::span<const Vertex> paint() {
        painter.begin(1000, 1000);
        scene.paint(painter, {});
        return painter.quads();
    }
};

}

TEST_F(PainterTest, CutsPicturesByNestedClips) {
    Image image{picture({0, 0, 100, 100})};
    Container inner;
    scene.addChild(inner);
    inner.addChild(image);
    // In the sixth case the triangle of 5000 loses the part right of x = 50, a triangle of 1250.
    // In the last one the clip turns together with the picture, so its area stays 30 x 30. The two
    // triangles run in opposite directions, which must make no difference.
    const struct {
        std::optional<Rect> outer, clip;
        std::optional<std::array<Point, 3>> triangle;
        float turned, area;
    } cases[] = {
        {{}, {}, {}, 0, 10000},
        {{}, Rect{0, 50, 300, 20}, {}, 0, 2000},
        {Rect{0, 0, 10, 1000}, Rect{0, 50, 300, 20}, {}, 0, 200},
        {Rect{0, 0, 10, 1000}, Rect{20, 50, 300, 20}, {}, 0, 0},
        {{}, {}, std::array<Point, 3>{{{0, 0}, {100, 0}, {0, 100}}}, 0, 5000},
        {{}, Rect{0, 0, 50, 100}, std::array<Point, 3>{{{0, 0}, {0, 100}, {100, 0}}}, 0, 3750},
        {Rect{0, 0, 1000, 1000}, Rect{0, 0, 50, 100}, {}, std::numbers::pi_v<float> / 2, 0}, // turned out of the window
        {{}, Rect{20, 20, 30, 30}, {}, 0.1f, 900},
    };
    for (const auto& c : cases) {
        scene.clipRect = c.outer, inner.clipRect = c.clip, inner.clipTriangle = c.triangle;
        inner.setRotation(c.turned);
        EXPECT_NEAR(covered(paint()), c.area, 1);
    }
}

TEST_F(PainterTest, KeepsThePlaceOnThePageWhereItCuts) {
    Image image{picture({0, 0, 100, 100})};
    scene.addChild(image);
    scene.clipRect = Rect{25, 0, 50, 100};
    // A page is 2048 wide and the picture starts at its corner, so a vertex at x = 25 must show
    // page pixel 25. Cutting the position without u and v would squeeze the picture.
    for (const Vertex& v : paint()) EXPECT_NEAR(v.u, v.x / 2048, 1e-6);
}

TEST_F(PainterTest, MeasuresTrimmedPicturesByTheirFrame) {
    Image image{picture({10, 10, 20, 30}, {-5, -10, 60, 80})};
    scene.addChild(image);
    EXPECT_EQ(image.bounds(), (Rect{0, 0, 60, 80}));
    EXPECT_EQ(paint()[0].x, 5);
    image.setMirrored(true);
    // The borders are mirrored too: 60 - 5 - 20 = 35.
    EXPECT_EQ(paint()[0].x, 35);
    EXPECT_GT(paint()[0].u, paint()[1].u);
    image.setSize(120, 80);
    // Twice the width doubles the offset as well: the picture runs from 70 to 110.
    EXPECT_EQ(paint()[1].x, 110);
}

TEST_F(PainterTest, DrawsPartsOfPictures) {
    PartImage part{picture({0, 0, 100, 100})};
    scene.addChild(part);
    constexpr float pi = std::numbers::pi_v<float>;
    part.setPart(PartImage::left, 0.25f);
    EXPECT_NEAR(covered(paint()), 2500, 1);
    part.setPart(PartImage::bottom, 0);
    EXPECT_NEAR(covered(paint()), 0, 1);
    // An eighth of a turn from 12 o'clock reaches the square's corner and covers a triangle of 50
    // x 50 / 2 = 1250. At 1.75 pi exactly one such triangle is absent from 10000.
    for (const auto& [angle, area] :
         {std::pair{0.f, 0.f}, {pi / 4, 1250.f}, {pi, 5000.f}, {1.75f * pi, 8750.f}, {2 * pi, 10000.f}}) {
        part.setColdingData(angle);
        EXPECT_NEAR(covered(paint()), area, 5) << angle;
    }
    part.setColdingData(pi / 2); // from 12 to 3 o'clock
    for (const Vertex& v : paint()) EXPECT_TRUE(v.x >= 49.9f && v.y <= 50.1f);
}

TEST_F(PainterTest, StretchesTheMiddleAndKeepsTheCorners) {
    GridImage grid{picture({0, 0, 30, 30})};
    scene.addChild(grid);
    grid.setGrid({10, 10, 10, 10});
    grid.setSize(100, 50);
    // Nine cells of four vertices. Vertex 3 is the lower right corner of the first cell, vertex 35
    // that of the last.
    ASSERT_EQ(paint().size(), 36u);
    EXPECT_EQ(paint()[3].x, 10);
    EXPECT_EQ(paint()[35].x, 100);
    EXPECT_NEAR(covered(paint()), 5000, 1);
    grid.setSkipRightTex(true);
    // Without the right column six cells are left, and they still have to fill the whole width.
    EXPECT_EQ(paint().size(), 24u);
    EXPECT_NEAR(covered(paint()), 5000, 1);
    grid.setSkipRightTex(false);
    grid.setSize(10, 50); // narrower than its corners
    EXPECT_NEAR(covered(paint()), 500, 1);
    // This middle takes the full width of the picture, so the side columns are empty and only
    // three cells are written.
    grid.setGrid({0, 10, 30, 10});
    grid.setSize(30, 50);
    EXPECT_EQ(paint().size(), 12u);
}

TEST_F(PainterTest, WritesNumbersInPictures) {
    DigitImage digits{picture({0, 0, 110, 20})};
    scene.addChild(digits);
    // The picture holds eleven characters of 10 pixels in the order of the string, so "-" starts
    // at 100 and "4" at 40. The blank isn't among them and takes no room, hence a width of 30.
    digits.setNumData("-4 2", 10, 20, "0123456789-");
    EXPECT_EQ(digits.width(), 30);
    EXPECT_NEAR(paint()[0].u * 2048, 100, 1e-3);
    EXPECT_NEAR(paint()[4].u * 2048, 40, 1e-3);
}

TEST_F(PainterTest, StretchesAContainerWithAllThatItHolds) {
    Box left{10, 20, Colour{}}, right{10, 20, Colour{}};
    right.setX(30);
    scene.stretchTo(100, 100); // it is empty, so it keeps its scale
    EXPECT_EQ(scene.scale(), (Point{1, 1}));
    scene.addChild(left);
    scene.addChild(right);
    // The content is 40 x 20, so the scale becomes 2 and 0.5. The second call must arrive at the
    // same scale, which fails if it measures the content already stretched.
    for (int twice = 0; twice < 2; ++twice) scene.stretchTo(80, 10);
    EXPECT_EQ(right.toTop() * right.bounds(), (Rect{60, 0, 20, 10}));
}

TEST(PicturePages, GivesAndTakesBack) {
    Client client;
    PicturePages& pages = PicturePages::getme();
    EXPECT_EQ(pages.take(2049, 10), nullptr);
    std::vector<std::shared_ptr<const PicturePages::Area>> areas;
    // Sixteen squares of 512 fill a page of 2048 x 2048, so the next request opens page 1.
    for (int i = 0; i < 16; ++i) areas.push_back(pages.take(512, 512));
    EXPECT_EQ(areas.back()->page, 0);
    EXPECT_EQ(pages.take(1, 1)->page, 1);
    areas[5].reset();
    // Together these fit into the one freed square, because sizes are rounded up to cells of 32:
    // 33 becomes 64, and 64 + 448 = 512. Below the second a strip only 32 high is left, too low
    // for 481.
    const auto small = pages.take(33, 512), again = pages.take(448, 480);
    EXPECT_EQ(small->page, 0);
    EXPECT_EQ(again->page, 0);
    EXPECT_EQ(pages.take(1, 481)->page, 1);
    areas.clear();
    // Counted in cells: 64 x 512 is 2 x 16, and 448 x 480 is 14 x 15.
    EXPECT_EQ(pages.used(), 2 * 16 + 14 * 15);

    struct FullGraphics : Graphics {
        bool reserve(Store, int) override { return false; }
    };
    client.put<Graphics>(std::make_unique<FullGraphics>());
    // Page 1 exists already and is empty, so no new storage is needed. The next whole page would
    // need some and is refused, while page 0 still has room for small areas.
    const auto whole = pages.take(2048, 2048);
    EXPECT_EQ(whole->page, 1);
    EXPECT_EQ(pages.take(2048, 2048), nullptr);
    EXPECT_EQ(pages.take(1, 1)->page, 0);
}

TEST(Stage, GrowsOneSideToThePhonesAspect) {
    // A wide screen keeps the height: 768 x 2340 / 1080 = 1664. A narrower one keeps the width:
    // 1366 x 1536 / 2048 gives 1024. The notched case starts from a height of 750, and a screen of
    // size 0 gets the basic stage.
    const struct {
        Point screen;
        bool notched;
        Point stage;
    } cases[] = {{{2340, 1080}, false, {1664, 768}},
                 {{2048, 1536}, false, {1366, 1024}},
                 {{1920, 1080}, false, {1366, 768}},
                 {{2436, 1125}, true, {1624, 750}},
                 {{0, 0}, false, {1366, 768}}};
    for (const auto& c : cases) EXPECT_EQ(Stage::phoneStage(c.screen.x, c.screen.y, c.notched), c.stage) << c.screen.x;
}
