/*
 * Builds one scene with pictures, clips, grids and texts, and compares it with a kept picture
 * under conditions that could spoil its textures: a lost context, atlases loaded without a
 * context, and pages that come and go. The fixture fills the stage in its constructor, so a test
 * body starts with the complete tree. The suite runs once with each of the two stores.
 */
#include "engine/display/AssetManager.h"
#include "engine/display/FrameStatistics.h"
#include "engine/display/GlGraphics.h"
#include "engine/display/MissingPicture.h"
#include "engine/display/TestPicture.h"
#include "engine/display/TestStage.h"
#include "engine/runtime/SystemUtil.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <numbers>

namespace {

// Everything that the display can draw.
struct Scene : testing::TestWithParam<Graphics::Store>, TestStage {
    // Members are initialised in the order of their declaration, so the store is chosen before the
    // atlases below are loaded into it.
    const Graphics::Store store = Graphics::getme().storeOfBlocks = GetParam();
    static constexpr Rect area{0, 0, 960, 560};
    AssetManager& assets = AssetManager::getme();
    AtlasHandle base = assets.loadUIVmpk("ui_base"), icons = assets.loadNow(SystemUtil::platformAsset("itemicons.vmpk"));
    std::vector<std::unique_ptr<DisplayObject>> all;

    // `all` owns the object, and the container gets a reference to it. The reference stays valid
    // while the vector grows, because just the pointers move. The objects are destroyed before the
    // TestStage base that they were added to.
    template <class T, class... A> T& put(Container& in, Point at, A&&... arguments) {
        DisplayObject& object = *all.emplace_back(std::make_unique<T>(std::forward<A>(arguments)...));
        object.setPosition(at);
        in.addChild(object);
        return static_cast<T&>(object);
    }
    template <class T, class... A> T& put(Point at, A&&... arguments) {
        return put<T>(stage.UIRoot, at, std::forward<A>(arguments)...);
    }
    TextureRef icon(int number) const { return icons.texture("itemicon_" + std::to_string(number)); }

    GridImage& grid(const char* name, Rect centre, Rect place) {
        auto& image = put<GridImage>({place.x, place.y}, base.texture(name));
        image.setGrid(centre);
        image.setSize(place.width, place.height);
        return image;
    }
    TextField& text(Point at, float size, Colour colour, const char* markup) {
        auto& field = put<TextField>(at);
        field.setFormat({.size = size, .colour = colour, .leading = 6});
        field.setAlignment(alignment("topleft"));
        field.setSize(400, 100);
        field.setWordWrap(true);
        field.setHtmlText(markup);
        return field;
    }

    void pictures() {
        put<Image>({50, 50}, icon(3));
        put<Image>({120, 50}, icon(3)).setMirrored(true);
        put<Image>({190, 50}, icon(1)).setGrey(true);
        put<Image>({260, 50}, icon(1)).setAlpha(0.5f);
        put<Image>({330, 50}, icon(9)).setTint(Colour{0x60FF60});
        put<Image>({400, 50}, icon(14));
        put<Image>({420, 50}, icon(17)).setAdditive(true);
        auto& turned = put<Image>({530, 82}, icon(13));
        turned.setPivot({32, 32});
        turned.setRotation(0.5f);
        auto& chosen = put<Container>({590, 50});
        put<Image>(chosen, {}, icon(6));
        chosen.glow = Colour{0xFFD060};
        put<Image>({680, 42}, assets.loadNow(SystemUtil::platformAsset("textures/loading1.png")).texture());
        put<MissingPicture>({790, 50}, "no_such_1", 110.f, 64.f);

        // The angles go from 0.4 pi to 2 pi in equal steps, so the last one is a whole turn.
        for (int i = 0; i < 5; ++i)
            put<PartImage>({50 + 70 * float(i), 130}, icon(13)).setColdingData(float(i + 1) * 0.4f * std::numbers::pi_v<float>);
        put<PartImage>({400, 130}, icon(20)).setPart(PartImage::left, 0.6f);
        put<PartImage>({470, 130}, icon(20)).setPart(PartImage::bottom, 0.6f);
        put<DigitImage>({570, 132}, base.texture("goldnum_1")).setNumData("+12,345/67890", 20, 28, "0123456789+-,/");
        put<DigitImage>({570, 168}, base.texture("whitenum_1")).setNumData("2048", 16, 24);
    }
    void clips() {
        grid("inset_scale9", {12, 12, 24, 24}, {50, 220, 260, 150});
        auto& outer = put<Container>({56, 226});
        // The clip lies 6 points inside the frame above on all sides: it spans 56 to 304 across
        // and 226 to 364 down, the frame 50 to 310 and 220 to 370.
        outer.clipRect = {0, 0, 248, 138};
        auto& inner = put<Container>(outer, {150, 40});
        // Reaches beyond the outer clip on purpose of nesting: it spans 206 to 366 across, but the
        // outer one ends at 304, so 98 of its 160 points may show. If an inner clip replaced the
        // outer one instead of being cut by it, the picture would differ.
        inner.clipRect = {0, 0, 160, 60};
        // Larger than the inner clip on all four sides, so its edges on the picture are those of
        // the clips.
        put<Box>(inner, {-20, -20}, 300.f, 200.f, Colour{0x305080});
        for (int i = 0; i < 3; ++i) {
            put<Image>(outer, {-24 + 50 * float(i), -20 + 58 * float(i)}, icon(7 + i));
            put<Image>(inner, {-24 + 50 * float(i), -16 + 20 * float(i)}, icon(10 + i));
        }
        auto& rune = put<Container>({330, 226});
        rune.clipTriangle = {{{0, 0}, {128, 0}, {64, 128}}};
        put<Box>(rune, {}, 128.f, 128.f, Colour{0x603040});
        put<Image>(rune, {}, icon(14)).setScale(2);

        grid("bar_scale9", {12, 8, 36, 4}, {50, 390, 400, 20});
        // Sits 3 points inside the bar above at the left, top and bottom, and ends early at the
        // right, like a bar that is partly full.
        grid("bar_red_scale9", {10, 6, 36, 2}, {53, 393, 250, 14}).setSkipRightTex(true);
        grid("panel_scale9", {16, 16, 28, 28}, {50, 430, 200, 80});
        // At 24 by 24 this is smaller than even the 28 by 28 centre of its grid, the tight case
        // for dividing a picture into nine parts.
        grid("panel_scale9", {16, 16, 28, 28}, {260, 430, 24, 24});
        put<Box>({300, 430}, 150.f, 80.f, Colour{0}, 0.5f).setCorner(12);
    }
    void texts() {
        text({500, 220}, 24, Colour{0xFFE08A}, "青云城主 Warden of the Gate").setOutline(Outline{.colour = Colour{0x802010}});
        text({500, 262}, 14, Colour{0xFFFFFF}, "小字也要清楚 Small print, 0123456789").setOutline(Q8Filter::nameNativeFilter);
        // The markup mixes sizes and styles within one paragraph, has no spaces where the Chinese
        // part must wrap, and ends with a four-digit colour and a bare `<` that isn't a tag.
        text({500, 296}, 18, Colour{0xE8DCC0},
             "击败<font color='#ff5040' size='24'>赤焰魔王</font>可得 <b>粗体 bold</b>、<i>斜体 italic</i>与<u>下划线</u>，"
             "长句在任意两个汉字之间换行。<br><font color='#cc00'>1 < 2</font>");
        text({500, 440}, 20, Colour{0x60C0FF}, "灰色 Grey").setGrey(true);
        text({640, 460}, 20, Colour{0x60C0FF}, "倾斜 Turned").setRotation(-0.2f);
    }
    Scene() {
        // Comes first because later children are drawn over earlier ones, and this one fills the
        // whole area.
        grid("dialog_scale9", {60, 60, 72, 72}, area);
        pictures();
        clips();
        texts();
    }
};

}

// The assets are loaded before TestPicture creates the graphics context.
TEST_P(Scene, LooksAsKeptAlsoAfterTheContextWasLost) {
    frame();
    const TestPicture screen;
    EXPECT_EQ(screen.differenceFrom("scene", area), "");
    // Pictures, clips, grids and texts must all fit into a single call. A change that splits the
    // batch fails here even if the picture stays the same.
    EXPECT_EQ(Graphics::getme().drawCalls, 1);

    int restored = 0;
    const Scope scope;
    scope.listen(assets.texturesRestored, [&] { ++restored; });
    // Taken before the loss, so the comparison below is exact, pixel by pixel, and doesn't depend
    // on the kept picture.
    const Bitmap before = screen.picture(area);
    window.contextLost();
    EXPECT_TRUE(screen.picture(area).pixels == before.pixels);
    EXPECT_EQ(restored, 1);

    // The cast to a reference throws if the current graphics is of another kind, so the check
    // can't pass without testing this path.
    dynamic_cast<GlGraphics&>(Graphics::getme()).drawInOneRun();
    EXPECT_EQ(screen.differenceFrom("scene", area), "");
}

TEST_P(Scene, HasWhatWasLoadedWhileAPhonesWindowWasAway) {
    const TestPicture screen;
    native.platform.system = Platform::android;
    window.minimised = true;
    // Both are read while the context is still current, since SDL can't tell them after it was
    // released.
    SDL_Window* const owner = SDL_GL_GetCurrentWindow();
    const SDL_GLContext context = SDL_GL_GetCurrentContext();
    SDL_GL_MakeCurrent(owner, nullptr); // as the window library does on a phone
    const AtlasHandle late = assets.loadUIVmpk("ui_login");
    // Takes whichever picture comes first in the atlas, so the test depends on no picture's name.
    put<Image>({}, late.texture(late.pictures()->all().begin()->first));
    SDL_GL_MakeCurrent(owner, context);
    window.minimised = false;

    pass(frameTime);
    const Bitmap shown = screen.picture(area);
    // The second picture serves as the reference. If something loaded without a context had not
    // reached the texture, the first would lack it and the two would differ.
    window.contextLost(); // uploads everything again
    EXPECT_TRUE(screen.picture(area).pixels == shown.pixels);
}

TEST_P(Scene, KeepsItsPicturesWhenThePagesGrowAndShrink) {
    const TestPicture screen;
    ASSERT_EQ(Graphics::getme().storeOfBlocks, store);
    ASSERT_EQ(base.pictures()->store(), store);
    const auto wholePage = [&] { return PicturePages::getme().take(2048, 2048, store); };
    // 2048 pixels are 64 cells, a whole grid, so each of these needs an empty page and can't share
    // the one that holds the atlases.
    std::vector taken{wholePage(), wholePage(), wholePage(), wholePage()};
    // A refused request must leave the present pages as they were, which the next comparison
    // checks.
    EXPECT_FALSE(Graphics::getme().reserve(store, 1 << 20)); // far more than any device can hold
    EXPECT_EQ(screen.differenceFrom("scene", area), "");
    // Must come before `dropEmpty`: the cells are cleared when the last pointer to an area goes,
    // and until then the pages count as taken.
    taken.clear();
    PicturePages::getme().dropEmpty();
    EXPECT_EQ(PicturePages::getme().count(store), 1);
    EXPECT_EQ(screen.differenceFrom("scene", area), "");
}

TEST_P(Scene, StatisticsTellWhatAFrameHolds) {
    // Compares just the beginning of the text, so lines after the draw calls may vary. 50 frames
    // in the second that passes mean 20 ms for a frame.
    const FrameStatistics statistics;
    pass(1s);
    EXPECT_TRUE(statistics.text().starts_with("frames/s 50\ndraw calls 1\n")) << statistics.text();
}

INSTANTIATE_TEST_SUITE_P(Stores, Scene, testing::Values(Graphics::pictures, Graphics::blocks));
