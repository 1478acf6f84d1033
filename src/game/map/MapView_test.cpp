/*
 * Tests the camera, the loading of tiles, the depth rows and the finished picture of a map. The
 * tile tests move the view, let frames pass and count uploads in a fake `Graphics`, which tells
 * newly loaded tiles from kept or dropped ones. The picture tests draw for real and look at the
 * pixels. Tests on a sample map call `enter` first, because the view and its layers belong to the
 * current map.
 */
#include "allocations.h"
#include "engine/display/AssetManager.h"
#include "engine/display/Astc.h"
#include "engine/display/Image.h"
#include "engine/display/TestPicture.h"
#include "engine/display/TestStage.h"
#include "game/map/MapPack.h"
#include "game/map/MapView.h"
#include "game/map/TestMap.h"
#include "game/map/gamemap.h"

#include <gmock/gmock.h>

namespace {

using namespace TestMap;

TEST(MapCamera, FollowsInsideTheMap) {
    const Point large{12000, 8000}, desktop{1366, 768};
    const struct {
        MapCell player;
        Point map, stage, view; // `view`: where the map's corner lies on the stage
        TileWindow window;
    } cases[] = {
        {{100, 50}, large, desktop, {-7196.2f, -2388}, {19, 6, 24, 9}},
        {{0, 0}, large, desktop, {0, 0}, {0, 0, 5, 3}},
        {{213, 199}, large, desktop, {1366 - 16800, 768 - 11200}, {41, 28, 46, 31}},
        {{3, 50}, {500, 8000}, desktop, {333, -2388}, {0, 6, 1, 9}},
        {{100, 50}, large, {1624, 750}, {-7067.2f, -2397}, {18, 6, 24, 9}},
        {{100, 36}, large, {1366, 1070}, {-7196.2f, -1453}, {19, 3, 24, 7}},
    };
    for (const auto& [player, map, stage, view, window] : cases) {
        const MapCamera camera{centreOfCell(player), map, stage};
        EXPECT_NEAR(-camera.seen.x * Stage::worldScale, view.x, 0.01);
        EXPECT_NEAR(-camera.seen.y * Stage::worldScale, view.y, 0.01);
        EXPECT_EQ(camera.window, window) << player.x << ' ' << player.y;
    }
}

// Counts only uploads of exactly one tile's size, so pictures of other sizes don't disturb the
// numbers. Nothing is passed on to a real texture.
struct CountedGraphics : Graphics {
    int tiles = 0;
    void upload(Store, int, int, int, int width, int height, std::span<const u8>) override {
        tiles += width == TITLE_WIDTH && height == TITLE_HEIGHT;
    }
};

struct Tiles : testing::Test, TestStage {
    int& uploads = fake<Graphics, CountedGraphics>().tiles;
    // Moves the view and returns how many tiles were uploaded until none of the window was still
    // coming. At least one frame passes even if the view is complete at once, so that an unwanted
    // upload would be counted too. The counter starts at 0 in each frame because the limit is per
    // frame.
    int uploadsAt(MapCell cell) {
        MapView::getme().follow(centreOfCell(cell));
        int all = 0;
        for (int frames = 0; frames == 0 || !MapView::getme().complete(); ++frames) {
            // Tiles come from another thread, so a tile that never arrives must end the test
            // instead of hanging it.
            if (frames == 500) throw std::runtime_error("some tile never came");
            uploads = 0;
            pass(frameTime);
            EXPECT_LE(uploads, int(MapTiles::uploadsAFrame));
            all += uploads;
        }
        return all;
    }
};

TEST_F(Tiles, ComeAFewAFrameAndStayWithinTheirBudget) {
    enter(*this, town);
    constexpr int cellsATile = TITLE_WIDTH * TITLE_HEIGHT / (PicturePages::cell * PicturePages::cell);
    // Entering has loaded the 24 tiles of the first window. What remains is used by other pictures
    // and serves as the base for the later checks.
    const int others = PicturePages::getme().used() - 24 * cellsATile;
    EXPECT_EQ(uploadsAt({3, 3}), 0);
    EXPECT_EQ(uploadsAt({59, 0}), 24);
    // The first window is still kept: 24 + 24 tiles are fewer than the budget of 64.
    EXPECT_EQ(uploadsAt({0, 0}), 0);
    // With 48 tiles loaded, only 16 more fit, so these views force older tiles out. The count must
    // then stand at exactly 64.
    for (const MapCell far : {MapCell{59, 59}, {0, 59}, {30, 30}}) uploadsAt(far);
    EXPECT_EQ(PicturePages::getme().used() - others, int(MapTiles::budget) * cellsATile);

    AssetManager::getme().restoreTextures();
    // After the textures are restored, only the 24 tiles in view are loaded again, not all 64.
    EXPECT_EQ(uploadsAt({30, 30}), 24);
    MapLoader::getme().Exit();
    EXPECT_LE(PicturePages::getme().used(), others);
}

TEST_F(Tiles, ThatAreMissingOrDamagedAreAskedForOnce) {
    enter(*this, town);
    const DataFolder& kept = Files::getme().data;
    const std::string missing = MapPack::tilePath(town, 13, 0), damaged = MapPack::tilePath(town, 12, 0);
    const Bytes sound = kept.read(missing).value();
    // The files are spoilt after `enter` but before the view first reaches them, so the failure
    // happens while the tiles are read. Two of the 24 tiles then bring no upload.
    kept.remove(missing);
    kept.write(damaged, std::span{sound}.first(100));
    EXPECT_EQ(uploadsAt({59, 0}), 22);

    // The files are whole again, yet nothing may be uploaded: a tile that failed once stays
    // `missing` for as long as this map is shown.
    kept.write(missing, sound), kept.write(damaged, sound);
    EXPECT_EQ(uploadsAt({0, 0}) + uploadsAt({59, 0}), 0);
}

TEST_F(Tiles, ThatWereLostWithThePowerAreUnpackedAgain) {
    const DataFolder& kept = Files::getme().data;
    const std::string lost = MapPack::tilePath(town, 12, 0);
    enter(*this, town);
    const Bytes sound = kept.read(lost).value();
    // Tries an empty file and one of 1,000 bytes. The view goes to the broken tile first, then the
    // map is left and entered again, after which the file must have its old content.
    for (const std::size_t left : {0, 1000}) {
        kept.write(lost, Bytes(left));
        uploadsAt({59, 0});
        enter(*this, cave);
        enter(*this, town);
        EXPECT_EQ(kept.read(lost), sound) << left;
    }
}

TEST_F(Tiles, ThatComeTooLateAreDropped) {
    enter(*this, town);
    // No frame passes between this move and the way back, so the tiles asked for here arrive when
    // their window is no longer wanted.
    MapView::getme().follow(centreOfCell({59, 0}));
    EXPECT_EQ(uploadsAt({0, 0}) + uploadsAt({0, 0}), 0);

    MapView::getme().follow(centreOfCell({59, 59}));
    uploads = 0;
    // The 24 uploads are those of the new map. Tiles still on their way for the old one must not
    // add to them.
    enter(*this, cave);
    EXPECT_EQ(uploads, 24);
}

// Returns the indices in `all` of the visible members, from the bottom to the top. The index is a
// distance between addresses, so each visible member of `rows` must be an element of `all`.
std::vector<int> drawOrder(const DepthRows& rows, const std::vector<DepthRowMember>& all) {
    std::vector<int> order;
    for (const DisplayObject* child : rows.children())
        if (const auto* member = static_cast<const DepthRowMember*>(child); !member->isCrowdedOut())
            order.push_back(int(std::distance(all.data(), member)));
    return order;
}

TEST(DepthRows, LowerRowsAndLaterComersCoverOthers) {
    DepthRows rows{3}, dead{2};
    std::vector<DepthRowMember> all(4);
    // The members 0 and 2 share row 5, where the later one is drawn on top. Row 2 lies below them
    // and row 9 above, which gives 1, 0, 2, 3.
    for (int i = 0; const int row : {5, 2, 5, 9}) rows.add(all[i++], {0, row});
    EXPECT_EQ(drawOrder(rows, all), (std::vector{1, 0, 2, 3}));
    rows.add(all[3], {0, 2});
    // Adding a member again makes it the latest of its row, so 0 now covers 2. Adding 1 to `dead`
    // takes it out of `rows`.
    rows.add(all[0], {1, 5});
    dead.add(all[1], {0, 2});
    EXPECT_EQ(drawOrder(rows, all), (std::vector{3, 2, 0}));
}

TEST(DepthRows, AHeapInAFullRowIsThinnedOutWhileItLasts) {
    DepthRows rows{3};
    std::vector<DepthRowMember> all(17);
    for (int i = 0; i < 17; ++i) rows.add(all[i], {std::max(i, 3), 1}); // four on one cell
    std::vector<bool> told;
    const Scope scope;
    scope.listen(all[0].crowdedOutChanged, [&](bool out) { told.push_back(out); });
    {
        DepthRowMember eighteenth;
        // Seventeen members fit in the row, and the next one pushes out the first of the four that
        // share a cell. When `eighteenth` is destroyed at the end of the block, that member gets
        // its place back, hence true and then false.
        rows.add(eighteenth, {30, 1});
        EXPECT_EQ(std::ranges::count_if(all, &DepthRowMember::isCrowdedOut), 1);
    }
    EXPECT_EQ(told, (std::vector{true, false}));
}

TEST(MapView, ACrowdWalksWithoutAnAllocation) {
    TestStage game;
    enter(game, town);
    MapView& view = MapView::getme();
    std::vector<DepthRowMember> crowd(500);
    const auto step = [&](int time) {
        // Each step of `time` moves every figure to the next of 13 rows, so all 500 are sorted in
        // anew.
        for (int i = 0; i < 500; ++i) view.AddDrawCreature(crowd[i], {i % 20, (i * 7 + time) % 13}, false);
        view.follow({500.f + float(time), 300});
        game.stage.draw();
    };
    // The first step may allocate while the containers grow; only the second is measured.
    step(0);
    EXPECT_EQ(allocationsOf([&] { step(1); }), 0u);
}

TEST(MapView, ShowsTilesAndDepthRowsFromEitherStore) {
    struct Figure : DepthRowMember {
        Box body;
        Figure(MapCell cell, Colour colour) : body(40, 90, colour) {
            addChild(body);
            // The body is 40 wide and 90 high, so the middle of its lower edge stands on the
            // cell's centre.
            setPosition(centreOfCell(cell) - Point{20, 90});
            setAlpha(gamemap::getme().alphaOn(cell));
            MapView::getme().AddDrawCreature(*this, cell, false);
        }
    };
    for (const Graphics::Store store : {Graphics::pictures, Graphics::blocks}) {
        TestStage game;
        Graphics::getme().storeOfBlocks = store;
        const auto firstPage = PicturePages::getme().take(2048, 2048, store); // so that the tiles lie on later texture pages
        const MapCell behindRoof{47, 54};
        enter(game, town, behindRoof);
        const Figure player{behindRoof, Colour{0xFF2020}}, onTheRoad{{47, 52}, Colour{0x2040FF}};

        const TestPicture screen;
        game.passUntil([] { return MapView::getme().complete(); });
        EXPECT_EQ(screen.differenceFrom("town", {583, 200, 200, 320}), "");
        EXPECT_EQ(PicturePages::getme().count(Graphics::blocks) > 1, store == Graphics::blocks);
    }
}

// The largest colour difference between neighbouring pixels.
int roughness(const Bitmap& picture) {
    int most = 0;
    // Looking left and up compares each pair of neighbours once, and starting at 1 keeps both
    // inside the picture.
    for (int y = 1; y < picture.height; ++y)
        for (int x = 1; x < picture.width; ++x)
            for (int part = 0; part < 3; ++part)
                for (const u8* other : {picture.at(x - 1, y), picture.at(x, y - 1)})
                    most = std::max(most, std::abs(picture.at(x, y)[part] - other[part]));
    return most;
}

TEST(MapView, ShowsNoSeamsAndThePreviewWhereATileIsMissing) {
    TestStage game;
    const auto plain = [](u8 red, u8 green) {
        Bitmap tile{TITLE_WIDTH, TITLE_HEIGHT};
        for (std::size_t i = 0; i < tile.pixels.size(); i += 4)
            std::ranges::copy(std::array<u8, 4>{red, green, 0, 255}, &tile.pixels[i]);
        return tile;
    };
    const Bytes tile = encodeAstc(TITLE_WIDTH, TITLE_HEIGHT, plain(0, 200).pixels);
    // Fills four columns but only the rows 0 to 2, so the lowest part of the map has nothing but
    // the red preview.
    for (int i = 0; i < 12; ++i) Files::getme().data.write(MapPack::tilePath(7, i % 4, i / 4), tile);
    const TestPicture screen;
    const auto preview = TextureAtlas::make(TITLE_WIDTH, TITLE_HEIGHT, plain(200, 0).pixels);
    preview->add("", {1, 1, 100, 100}, {});

    MapView& view = MapView::getme();
    view.show(7, {1024, 1024}, texture(preview, ""));
    game.passUntil([&view] { return view.complete(); });
    // Fractional positions put the tiles' edges between screen pixels, where a seam would show as
    // a jump in colour.
    for (const Point feet : {Point{500.3f, 400.7f}, {512, 512}, {523.9f, 333.1f}}) {
        view.follow(feet);
        EXPECT_LE(roughness(screen.picture()), 1);
    }
    view.follow({512, 1000});
    const Bitmap picture = screen.picture();
    EXPECT_NEAR(picture.at(600, 100)[1], 200, 1);
    EXPECT_NEAR(picture.at(600, 700)[0], 200, 1);
}

}
