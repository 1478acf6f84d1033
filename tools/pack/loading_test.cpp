/*
 * Tests how `AssetManager` loads packs and pictures, shares them between users and drops them
 * again. The fixture writes small packs into a temporary folder and collects in `added` each name
 * that `textureAdded` reports. The tests move on with `frame()` and `pass()`, which is when
 * requests that didn't wait are answered and unused atlases go.
 */
#include "allocations.h"
#include "engine/display/AssetManager.h"
#include "engine/display/Bitmap.h"
#include "engine/display/Image.h"
#include "engine/display/TestStage.h"
#include "pack/writePack.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// `TemporaryFolder` stands before `TestStage` because bases are built in this order and the stage
// needs the `path`.
struct Loading : testing::Test, TemporaryFolder, TestStage {
    static constexpr const char* wolf = "assets/monster/wolf.vmpk";
    static constexpr int motions = 10;
    const DataFolder folder{path};
    AssetManager& assets = AssetManager::getme();
    std::vector<std::string> added;
    // Declared after `added`, so it is destroyed first: the listener tied to it writes there.
    Scope scope;

    // Two opaque white pictures, 4 and 8 pixels wide, so that the width tells which one a test
    // got.
    static PackSource atlas(std::string name) {
        return {std::move(name), {{"small", 4, 4, Bytes(4 * 4 * 4, 255)}, {"wide", 8, 4, Bytes(8 * 4 * 4, 255)}}};
    }
    Loading() : TestStage(path) {
        // Static, so that the packs are made once and not again for each test.
        static const Bytes bag = writePack({atlas("bag")}), base = writePack({atlas("ui_base")}), beast = [] {
            std::vector<PackSource> all;
            for (int i = 0; i < motions; ++i) all.push_back(atlas("wolf_" + std::to_string(i)));
            return writePack(all);
        }();
        folder.write("assets/res_and/textures/bag.vmpk", bag);
        folder.write("assets/res_and/textures/ui_base.vmpk", base);
        folder.write(wolf, beast);
        // Two damaged files for the failure cases: a pack cut off after 40 bytes and a picture
        // that ends after its first few.
        folder.write("assets/broken.vmpk", std::span{bag}.first(40));
        folder.write("assets/broken.jpg", asBytes("\xFF\xD8\xFF and no more"));
        folder.write("assets/map.png", Bitmap{30, 20}.png());
        scope.listen(assets.textureAdded, [this](std::string_view name) { added.emplace_back(name); });
    }
    // Asks `PicturePages`, because asking `AssetManager` would count as a use of the atlas.
    static bool anyLoaded() { return PicturePages::getme().used() > 0; }
};

}

// The waits bracket the two stays. After a plain release the atlas is still there at 14.9 seconds
// and gone at 15.2; after a short one it is gone at 1.2.
TEST_F(Loading, AnAtlasGoesSomeTimeAfterItsLastUser) {
    AtlasHandle first = assets.loadUIVmpk("bag"), second = assets.loadUIVmpk("bag");
    EXPECT_EQ(first.texture("wide")->framewidth, 8);
    // A lookup must not allocate, whether it finds something or not.
    EXPECT_EQ(
        allocationsOf([&] { EXPECT_TRUE(assets.getTexture("bag") && !assets.getTextureInAtlas("bag", "a name that is long")); }),
        0u);
    // `second` still holds the atlas, so the short stay must not end it during the next 20
    // seconds.
    first.release(AtlasHandle::shortStay);
    pass(20s);
    second = {};
    pass(14900ms);
    first = assets.loadUIVmpk("bag");
    EXPECT_THAT(added, ElementsAre("bag"));

    // The exchange empties `first`, which leaves the texture alone to keep the atlas alive.
    TextureRef shown = std::exchange(first, {}).texture("small");
    pass(20s);
    EXPECT_TRUE(assets.getTextureAtlas("bag"));
    shown = nullptr;
    pass(15200ms);
    EXPECT_FALSE(anyLoaded());

    assets.loadUIVmpk("bag").release(AtlasHandle::shortStay);
    pass(1200ms);
    EXPECT_FALSE(anyLoaded());
}

// Nobody keeps the handles of `ui_base` and `wolf_0`, yet only `wolf_0` goes with `dropUnused`;
// `ui_base` stays until it is removed by name.
TEST_F(Loading, LeavingAMapDropsOnlyWhatNobodyNeeds) {
    assets.loadUIVmpk("ui_base");
    assets.loadNow(wolf, "wolf_0");
    const AtlasHandle held = assets.loadNow(wolf, "wolf_1");
    assets.dropUnused();
    EXPECT_FALSE(assets.getTexture("wolf_0"));
    EXPECT_TRUE(assets.getTexture("wolf_1") && assets.getTexture("ui_base"));
    assets.removeTextureAtlas("ui_base");
    EXPECT_FALSE(assets.getTexture("ui_base"));
}

TEST_F(Loading, APackIsOpenedOnceAndItsEntriesArriveAFewAFrame) {
    const AtlasHandle first = assets.loadTextureFromVmpk(wolf, "wolf_0");
    EXPECT_EQ(assets.loadTextureFromVmpk(wolf, "wolf_0"), first);
    EXPECT_FALSE(first.arrived());
    frame();
    EXPECT_THAT(added, ElementsAre("wolf_0"));

    // With the file gone, the other entries can come only from the pack that is already open.
    folder.remove(wolf);
    for (int i = 1; i < motions; ++i) assets.loadTextureFromVmpk(wolf, "wolf_" + std::to_string(i));
    // Nine entries are waiting: one frame isn't enough for them, two are.
    frame();
    EXPECT_TRUE(assets.busy());
    frame();
    EXPECT_FALSE(assets.busy());
    EXPECT_TRUE(assets.getTextureInAtlas("wolf_9", "wide"));
}

// `loadNow` delivers an entry that was already requested. The worker's result must then neither
// replace the texture nor be reported a second time.
TEST_F(Loading, WhoCannotWaitOvertakesTheWorker) {
    const AtlasHandle early = assets.loadTextureFromVmpk(wolf, "wolf_0");
    const TextureRef picture = assets.loadNow(wolf, "wolf_0").texture("wide");
    frame();
    EXPECT_TRUE(picture && early.texture("wide") == picture);
    EXPECT_THAT(added, ElementsAre("wolf_0"));
}

// Decoding takes longer than a frame, so a dialog is laid out first and drawn when its pixels are decoded.
TEST_F(Loading, ADialogKnowsItsPicturesBeforeTheirPixels) {
    struct Uploads : Graphics {
        std::vector<std::uint8_t> pixels; // the first byte of each uploaded picture
        void upload(Store store, int, int, int, int, int, std::span<const std::uint8_t> all) override {
            if (store == Graphics::pictures) pixels.push_back(all.front());
        }
    };
    const auto& uploads = fake<Graphics, Uploads>();
    const AtlasHandle bag = assets.loadForDialog("bag");
    EXPECT_EQ(bag.texture("wide")->framewidth, 8);
    EXPECT_TRUE(!bag.drawable() && assets.busy());
    // The place on the page is filled with transparent pixels first; the opaque ones follow as a
    // second upload after the frame.
    EXPECT_THAT(uploads.pixels, ElementsAre(0)) << "transparent";
    frame();
    EXPECT_TRUE(bag.drawable() && !assets.busy());
    EXPECT_THAT(uploads.pixels, ElementsAre(0, 255));
    EXPECT_THAT(added, ElementsAre("bag"));
}

// Without its last byte the pack still yields names and sizes, which is enough to lay out a
// dialog, but nothing that can be drawn.
TEST_F(Loading, ADialogNeedsOnlyTheHeadOfItsPack) {
    const Bytes whole = writePack({atlas("cut")});
    folder.write("assets/res_and/textures/cut.vmpk", std::span{whole}.first(whole.size() - 1));
    EXPECT_EQ(assets.loadForDialog("cut").texture("wide")->framewidth, 8);
    EXPECT_FALSE(assets.loadUIVmpk("cut").drawable());
}

// The cases are a file that doesn't exist, a cut pack, a cut picture, an entry that the pack
// lacks, and a path that leaves the folder. Each must call back exactly once and leave nothing
// pending, so that nobody waits forever.
TEST_F(Loading, AFailureArrivesWithoutPictures) {
    const std::pair<const char*, const char*> cases[] = {
        {"assets/none.vmpk", ""}, {"assets/broken.vmpk", "a"}, {"assets/broken.jpg", ""}, {wolf, "wolf_99"}, {"../out.png", ""}};
    for (const auto& [file, entry] : cases) {
        const AtlasHandle atlas = assets.loadTextureFromVmpk(file, entry);
        int told = 0;
        atlas.whenArrived(scope, [&] { ++told; });
        LateTexture late;
        late.ask(atlas, "wide", [](TextureRef) { FAIL(); });
        pass(100ms);
        EXPECT_TRUE(told == 1 && atlas.arrived() && !atlas.loaded() && !late.pending()) << file;
    }
}

// No pack of the name `wolf_0` lies where `loadUIVmpk` looks. Loading that name from the right
// file must also fill the handle given out before.
TEST_F(Loading, AWrongFileDoesNotSpoilTheName) {
    const AtlasHandle guessed = assets.loadUIVmpk("wolf_0");
    EXPECT_FALSE(guessed.loaded());
    EXPECT_TRUE(assets.loadNow(wolf, "wolf_0").loaded() && guessed.loaded());
}

// The wolf picture is 8 wide and arrives after the newer request for the one that is 4 wide, so a
// width of 4 proves that it was ignored. A `LateTexture` that is already destroyed must show
// nothing either.
TEST_F(Loading, ALateTextureNeverReplacesANewerOne) {
    Image image, other;
    LateTexture late;
    late.show(image, assets.loadTextureFromVmpk(wolf, "wolf_0"), "wide");
    late.show(image, assets.loadUIVmpk("bag"), "small");
    LateTexture{}.show(other, assets.loadTextureFromVmpk(wolf, "wolf_1"), "wide");
    frame();
    EXPECT_EQ(image.width(), 4);
    EXPECT_FALSE(other.texture());

    // A new request clears the image at once, so the old picture isn't shown while the new one
    // loads.
    late.show(image, assets.loadPicture("assets/map.png"), "map");
    EXPECT_FALSE(image.texture());
    frame();
    EXPECT_EQ(image.bounds(), (Rect{0, 0, 30, 20}));
}

TEST_F(Loading, TheQueueReachesOneOnceWhenAllIsThere) {
    std::vector<float> shares;
    int completed = 0;
    // The folder counts as its two packs, which makes four files and steps of a quarter; the one
    // that doesn't exist counts as well. `completed` grows only if the textures are there by the
    // time of the call.
    assets.loadQueue(
        scope, {wolf, "assets/none.vmpk", "assets/res_and/textures/"}, [&](float share) { shares.push_back(share); },
        [&] { completed += assets.getTexture("wolf_9") && assets.getTexture("bag"); });
    // An empty queue completes too, but not within the call, as the zero below shows.
    assets.loadQueue(scope, {}, {}, [&] { ++completed; });
    // This scope ends with the statement, so its callback must not run.
    assets.loadQueue(Scope{}, {"assets/map.png"}, [](float) { FAIL(); });
    EXPECT_EQ(completed, 0);
    pass(20s);
    EXPECT_THAT(shares, ElementsAre(0.25f, 0.5f, 0.75f, 1.f));
    EXPECT_EQ(completed, 2);
    EXPECT_TRUE(assets.getTexture("wolf_0"));
}

TEST_F(Loading, WorksWithARealWorker) {
    client.put(std::make_unique<Jobs>());
    bool done = false;
    assets.loadQueue(scope, {wolf}, {}, [&] { done = true; });
    // Real threads need real time: a millisecond after each frame, and after 10,000 frames the
    // test gives up instead of hanging.
    for (int i = 0; i < 10'000 && !done; ++i) frame(), std::this_thread::sleep_for(1ms);
    EXPECT_EQ(added.size(), std::size_t{motions});
}
