/*
 * Tests how markup is read, how a text field lays out, aligns, sizes and paints its text, and how
 * the glyph store picks a font and refills its pages. The expected numbers rest on simple
 * measures: at size 10 a Chinese character is 10 wide and a line is 12 high. The markup results
 * are turned into strings by one helper before they are compared. The field tests share a fixture,
 * which gives each test a new client and field.
 */
#include "engine/display/TextField.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/TestDevice.h"

#include "engine/display/Glyphs.h"
#include "engine/runtime/utf8.h"
#include "timing.h"

#include <gmock/gmock.h>

namespace {

// The client is declared first, so it exists before the field and is destroyed after it.
struct TextFieldTest : testing::Test {
    Client client;
    TextField field;
};

// The pieces of a text, separated by "|". Each begins with its differences from the plain format.
std::string described(std::string_view markup) {
    std::string made;
    // Empty at first, so the first piece always counts as a change and gets its prefix.
    // Neighbouring pieces of equal format are joined without a "|", so the cases don't depend on
    // where the reader cuts the text.
    std::optional<TextFormat> last;
    readMarkup(markup, {}, [&](std::string_view piece, const TextFormat& format) {
        if (std::exchange(last, format) != format) {
            if (!made.empty()) made += '|';
            if (format.colour != Colour{}) made += '#' + std::to_string(format.colour.rgb) + ' ';
            if (format.size != 16) made += std::to_string(int(format.size)) + ' ';
            if (format.bold) made += "b ";
            if (format.italic) made += "i ";
            if (format.underline) made += "u ";
        }
        // Decoding and encoding again turns malformed bytes into U+FFFD, as the last case below
        // expects.
        made += encodeUtf8(decodeUtf8(piece));
    });
    return made;
}

}

TEST(Markup, ReadsWhateverComes) {
    // Colours appear in decimal: #cc00 is 0xCC00, or 52224. Values that can't be used, such as the
    // colour "red" or the size -3, leave the format as it was, while 99999 is limited to 100. A
    // closing tag ends its own format even if a later one is still open, so in "<b>a<i>b</b>c" the
    // "c" stays italic.
    const struct {
        std::string_view text, runs;
    } cases[] = {
        {"", ""},
        {"plain 文字", "plain 文字"},
        {"<font color='#0000ff' size='20'>a<font size=\"30\">b</font>c</font>d", "#255 20 a|#255 30 b|#255 20 c|d"},
        {"<FONT  size = 20  color=#cc00 >a</Font>", "#52224 20 a"},
        {"<b>a<i>b</b>c", "b a|b i b|c"},
        {"a<br>b<br/>c", "a\nb\nc"},
        {"<a href='event:user+<b>'>name</a>: <u>hi</u>", "name: |u hi"},
        {"<font color='red' size='-3' face='x'>a</font><odd>b</odd></font>", "ab"},
        {"1 < 2 <3 <", "1 < 2 <3 <"},
        {"<font color='#ff", "<font color='#ff"},
        {"<b title='>a", "b a"},
        {"&lt;b&gt; &amp; &#20013;&#x6587; &what; & &#xD800;", "<b> & 中文 &what; & \uFFFD"},
        {"<font size='99999'>a</font>", "100 a"},
        {"\xff中\xe4\xb8", "\uFFFD中\uFFFD"},
    };
    for (const auto& c : cases) EXPECT_EQ(described(c.text), c.runs) << c.text;
    const std::string_view name = "<b>'&lt;\"";
    EXPECT_EQ(described(escapeMarkup(name)), name);
}

// A compressed message of a thousand bytes can contain a megabyte of text.
TEST(Markup, ReadsAMegabyteOfTagsInAMoment) {
    constexpr int each = 100'000;
    const auto repeated = [](std::string_view tag) {
        std::string all;
        for (int i = 0; i < each; ++i) all += tag;
        return all;
    };
    // Both texts punish a reader that starts its search again at each tag. In the first, each
    // "</i>" finds no partner among 100,000 open tags, which would make 10^10 comparisons. In the
    // second, every ">" stands between quotes, so looking for the end of a tag leads to the end of
    // the text each time.
    for (const std::string& text : {repeated("<b>") + repeated("</i>"), repeated("<b\">\"")})
        EXPECT_LT(threadTime([&] { readMarkup(text, {}, [](auto, auto&) {}); }), 1000) << text.substr(0, 6);
}

TEST_F(TextFieldTest, BreaksLinesBetweenChineseCharactersAndAtBlanks) {
    field.setFormat({.size = 10, .leading = 6});
    field.setWordWrap(true);
    field.setSize(45, 100);
    // Four characters, 40 wide, fit into 45. Blanks at a line's end may hang over, so "五" after
    // four blanks starts its line at 8. "Wednesday" moves to a new line whole and is split only
    // because it is too wide even there. "。" may not begin a line and takes "四" along, and "（" may
    // not end one, which gives 3 and 6.
    const struct {
        std::string text;
        std::vector<std::size_t> starts; // of lines
    } cases[] = {
        {"", {0}},
        {"一二三四", {0}},
        {"一二三四五六七八九", {0, 4, 8}},
        {"一二\n三四五六七\n", {0, 3, 7, 9}},
        {"one two six", {0, 8}},
        {"一two one", {0, 5}},
        {"一Wednesday", {0, 1, 8}},
        {"一二三四    五", {0, 8}},
        {"一二三四。五（六）", {0, 3, 6}},
    };
    for (const auto& c : cases) {
        field.setText(c.text);
        std::vector<std::size_t> starts{0};
        // A line starts where the caret moves down. The loop includes the place after the last
        // character, so an empty line after a final line break counts too.
        for (std::size_t i = 1; i <= field.length(); ++i)
            if (field.caret(i).y > field.caret(i - 1).y) starts.push_back(i);
        EXPECT_EQ(starts, c.starts) << c.text;
    }
    field.setText("一二三四五六七八九");
    EXPECT_FLOAT_EQ(field.textBounds().height, 3 * 12 + 2 * 6);
    // Without wrapping, all nine characters stand in one line: 9 * 10 = 90.
    field.setWordWrap(false);
    EXPECT_FLOAT_EQ(field.textBounds().width, 90);
}

TEST_F(TextFieldTest, StandsWhereItsAlignmentSays) {
    field.setFormat({.size = 10});
    field.setText("一二");
    field.setSize(100, 50);
    // The text measures 20 by 12 in a field of 100 by 50. Centred it stands at (100 - 20) / 2 = 40
    // and (50 - 12) / 2 = 19, and at the far edges at 80 and 38. An unknown code or name means the
    // centre.
    const struct {
        int code;
        std::string_view name;
        float x, y;
    } cases[] = {{0, "center", 40, 19},    {1, "top", 40, 0},     {2, "left", 0, 19},     {3, "bottom", 40, 38},
                 {4, "right", 80, 19},     {5, "topleft", 0, 0},  {6, "topright", 80, 0}, {7, "bottomright", 80, 38},
                 {8, "bottomleft", 0, 38}, {9, "nowhere", 40, 19}};
    for (const auto& c : cases) {
        EXPECT_EQ(alignment(c.code), alignment(c.name));
        field.setAlignment(alignment(c.code));
        EXPECT_EQ(field.textBounds(), (Rect{c.x, c.y, 20, 12})) << c.name;
    }
}

TEST_F(TextFieldTest, SizesItselfOrItsLetters) {
    field.setFormat({.size = 10});
    field.setSize(30, 15);
    field.setHtmlText("一二三四<br>五<font size='20'>六</font>");
    EXPECT_EQ(field.bounds(), (Rect{0, 0, 30, 15}));
    // The first line is 4 * 10 = 40 wide. The second contains a letter of size 20 and is 24 high,
    // so both together are 36 high. The size set above isn't lost: each direction that doesn't
    // adapt goes back to 30 or 15.
    field.setAutoSize(TextField::horizontal);
    EXPECT_EQ(field.bounds(), (Rect{0, 0, 40, 15}));
    field.setAutoSize(TextField::vertical);
    EXPECT_EQ(field.bounds(), (Rect{0, 0, 30, 36}));
    field.setText("");
    EXPECT_EQ(field.height(), 0);

    field.setAutoSize(TextField::fixed);
    field.setShrink(true);
    // Three characters fill the width of 30 exactly and must keep their size. Six would need 60,
    // so they must shrink, but not to 20 or less. The extra 0.01 allows for rounding.
    for (const bool wraps : {false, true}) {
        field.setWordWrap(wraps);
        field.setText("一二三");
        EXPECT_FLOAT_EQ(field.textBounds().width, 30);
        field.setText("一二三四五六");
        EXPECT_LE(field.textBounds().width, 30.01f);
        EXPECT_GT(field.textBounds().width, 20);
        EXPECT_LE(field.textBounds().height, 18.01f);
    }
}

TEST_F(TextFieldTest, FindsCaretPlaces) {
    field.setFormat({.size = 10});
    field.setAlignment(alignment("topleft"));
    field.setText("一二\n三");
    EXPECT_EQ(field.caret(1), (Point{10, 0}));
    EXPECT_EQ(field.caret(2), (Point{20, 0}));
    // An index past the end means the end, here after "三" in the second line.
    EXPECT_EQ(field.caret(99), (Point{10, 12}));
    // One point right of and below a caret is still nearest to that caret, as the next one is 10
    // away. Index 2, before the line break, and index 3, after it, differ only by their line.
    for (std::size_t i = 0; i <= field.length(); ++i) EXPECT_EQ(field.caretAt(field.caret(i) + Point{1, 1}), i);
    EXPECT_EQ(field.caretAt({500, -5}), 2u);
    field.setText("");
    EXPECT_EQ(field.caretAt({5, 5}), 0u);
}

TEST_F(TextFieldTest, TellsOnceThatItWasLaidOutAnew) {
    int told = 0;
    Scope scope;
    scope.listen(field.textredrawed, [&] { ++told; });
    const auto frame = [&] { Timers::getme().runTimers(); };
    // Changes within a frame are gathered: three of them lead to one signal, and only when the
    // timers run.
    field.setText("一"), field.setText("二"), field.setSize(100, 20);
    EXPECT_EQ(told, 0);
    frame(), frame();
    EXPECT_EQ(told, 1);
    // Setting the same text and size again, or moving the field, needs no new layout.
    field.setText("二"), field.setSize(100, 20), field.setPosition(5, 5);
    frame();
    EXPECT_EQ(told, 1);
    EXPECT_EQ(field.text(), "二");
}

TEST_F(TextFieldTest, DrawsOutlinesFirstOnWholePixelsAndOnlyOnce) {
    field.setFormat({.size = 15, .colour = Colour{0xFF0000}});
    field.setOutline(Q8Filter::nameNativeFilter);
    field.setText("名字name");
    Painter painter;
    const auto paint = [&](float x, float scale, float turned = 0) {
        field.setPosition(x, 3.3f);
        field.setRotation(turned);
        painter.begin(1000, 1000);
        field.paint(painter, {.matrix = {scale, 0, 0, scale, 0, 0}});
        return std::vector<Vertex>{painter.quads().begin(), painter.quads().end()};
    };
    // Scaled by 1.4, the two positions are 140.28 and 140.84. They round to 140 and 141, hence the
    // step of exactly 1.
    const auto still = paint(100.2f, 1.4f), moved = paint(100.6f, 1.4f);
    // Four corners for an outline and a letter of each of the six characters. All outlines must
    // come before the letters, or an outline could cover its neighbour's letter.
    ASSERT_EQ(still.size(), 4 * 2 * 6u);
    for (std::size_t i = 0; i < still.size(); ++i) {
        EXPECT_EQ(still[i].x, std::round(still[i].x));
        EXPECT_EQ(still[i].y, std::round(still[i].y));
        EXPECT_EQ(moved[i].x - still[i].x, 1);
        EXPECT_EQ(still[i].colour == Colour{0xFF0000}.premultiplied(1), i >= still.size() / 2);
    }
    // The glyphs drawn for scale 1.4 must serve for all scales below 2, also when the field is
    // turned. Only scale 2 may draw new ones.
    const int drawn = Glyphs::getme().drawn;
    for (float scale = 1.4f; scale < 2; scale += 0.1f) paint(100, scale, 0.1f);
    EXPECT_EQ(Glyphs::getme().drawn, drawn);
    paint(100, 2), paint(100, 2);
    EXPECT_GT(Glyphs::getme().drawn, drawn);
}

TEST(Glyphs, ComeWithTheAssetsWhereTheDeviceLacksTheUsualFont) {
    const auto widthWith = [](const char* font) {
        const TestDevice device;
        Files::getme().assets = Files::getme().assets.with({{"assets/fonts/mobileFont", font}});
        EXPECT_TRUE(Glyphs::getme().usable()) << font;
        return Glyphs::getme().advance('i', false);
    };
    // The width of "i" tells which font is in use. A missing file, a font without Chinese and a
    // file that is no font must all give the device's width. The serif font must therefore be
    // installed where this test runs.
    const float devices = widthWith("/no such file");
    EXPECT_NE(widthWith("/usr/share/fonts/opentype/noto/NotoSerifCJK-Regular.ttc"), devices);
    EXPECT_EQ(widthWith("/usr/share/fonts/truetype/dejavu/DejaVuSerif.ttf"), devices) << "it has no Chinese";
    EXPECT_EQ(widthWith("settings.cmake"), devices) << "it is no font";
}

TEST(Glyphs, StartAfreshWhenThePagesAreFull) {
    Client client;
    Glyphs& glyphs = Glyphs::getme();
    EXPECT_TRUE(glyphs.has(U'中'));
    EXPECT_FALSE(glyphs.has(0xE123));
    const int generation = glyphs.generation();
    // These large glyphs fill the pages, yet the generation may not change within a frame, because
    // places already handed out are still in use. The next `beginFrame` starts afresh, and a
    // further one with nearly empty pages doesn't.
    for (char32_t c = 0x4E00; c < 0x4E00 + 300; ++c) EXPECT_FALSE(glyphs.get(c, {.size = 200}, 0).place.empty());
    EXPECT_EQ(glyphs.generation(), generation);
    glyphs.beginFrame();
    EXPECT_GT(glyphs.generation(), generation);
    glyphs.get(U'中', {.size = 20}, 0);
    glyphs.beginFrame();
    EXPECT_EQ(glyphs.generation(), generation + 1);

    // With no further page to be had, a glyph may come back without a place. This counts as full
    // too, so the next frame starts a new generation.
    struct FullGraphics : Graphics {
        bool reserve(Store, int) override { return false; }
    };
    client.put<Graphics>(std::make_unique<FullGraphics>());
    for (char32_t c = 0x4E00; c < 0x4E00 + 50; ++c) {
        const Glyphs::Glyph& glyph = glyphs.get(c, {.size = 200}, 0);
        EXPECT_TRUE(glyph.place.empty() || glyph.page == 0) << "only the first page exists";
    }
    glyphs.beginFrame();
    EXPECT_EQ(glyphs.generation(), generation + 2);
}
