/*
 * Draws the pictures for two pages: the viewer of somebody's equipment and the wardrobe with its
 * attire icons and title banners. Each page has its own list function and pack, and the last line
 * passes both functions to Painter constants. Shapes such as wings and banners are drawn once and
 * take a colour ramp, so the variants in the lists differ by material and words.
 */
#include "dollStage.h"

namespace {

void titleBanner(Canvas& c, const std::string& words, const Ramp& stuff) {
    // The pill is 44 high with corners of 22, so its ends are half circles. Glow, ground and the
    // outline of the words are picks from the same ramp, with the darkest behind the gold letters
    // for contrast.
    c.box(42, 18, c.width - 84, 44, 22).glow(pick(stuff, 0.4), 7).fill(pick(stuff, 0.15)).stroke(paint::gold, 1.5);
    cloud(c, {30, 42}, 22);
    c.mirrored([&] { cloud(c, {30, 42}, 22); });
    c.text(serif, 32, {c.width / 2, 39}, words).stroke(pick(stuff, 0.05), 4).relief(material::gold, 1.2, 0.8);
}

void wingPair(Canvas& c, const Ramp& plumage) {
    // Only one wing is described. The second call flips it and moves it by 64, so x becomes 64 -
    // x: the root at 30 lands on 34 and the tip at 3 on 61. The gem comes last and covers the gap
    // between the roots.
    const auto wing = [&] {
        c.path("M 30 44 C 28 26 18 14 3 9 C 3 18 6 23 10 26 L 5 27 C 8 34 12 37 16 38 L 12 41 C 17 48 24 49 30 44 Z");
        kit::carve(c, plumage, 3, 0.62);
    };
    wing();
    c.moved(64, 0, 0, -1, 1, wing);
    gem(c, {32, 43}, 5, material::gold);
}

// Builds names such as icon_101_1 for square icons of 64 pixels. The titles icon_1_1 to icon_3_1
// are 250 by 80 and so are listed without it.
Picture attireIcon(int number, std::function<void(Canvas&)> draw) {
    return {"ui_zhuangban", "icon_" + std::to_string(number) + "_1", 64, 64, std::move(draw), 4};
}

Pictures viewerPictures() {
    using namespace kit;
    const std::string pack = "ui_otherequip";
    Pictures all{
        caption(pack, "viewertitle_1", "查看装备", 160, 40, {material::gold, outline::brown}),
        {pack, "viewerstage_1", 728, 626, [](Canvas& c) { dollStage(c, 500); }, 1},
        {pack, "viewername_1", 420, 52, [](Canvas& c) { gildedBand(c, faded(paint::lacquer, 0.92)); }},
        caption(pack, "zjshengzhuangzi_1", "圣装", 72, 34, {material::gold, outline::deep}),
        caption(pack, "zjzhanzhuangzi_1", "战装", 72, 34, {material::gold, outline::deep}),
    };
    inStates(all, pack, "viewerswitch", 116, 58, [](Canvas& c, State s) { button(c, blueFace, s); });
    return all;
}

Pictures wardrobePictures() {
    using namespace kit;
    const std::string pack = "ui_zhuangban";
    Pictures all{
        caption(pack, "attiretitle_1", "装扮", 96, 40, {material::gold, outline::brown}),
        {pack, "attirestage_1", 438, 626, [](Canvas& c) { dollStage(c, 560); }, 1},
        {pack, "attirenote_1", 400, 34, [](Canvas& c) { gildedBand(c, faded(paint::slate, 0.9)); }},
        {pack, "attireframe_1", 96, 96, [](Canvas& c) { cell(c, material::gold, 0.3); }},
        {pack, "attirestar_1", 24, 24, [](Canvas& c) { star(c, true); }},
        attireIcon(101, [](Canvas& c) { robe(c, material::jade); }),
        attireIcon(102, armour),
        attireIcon(103, [](Canvas& c) { robe(c, material::blue); }),
        attireIcon(201, [](Canvas& c) { sword(c, material::red); }),
        attireIcon(202, [](Canvas& c) { sword(c, material::blue); }),
        attireIcon(401, [](Canvas& c) { wingPair(c, material::silver); }),
        attireIcon(402, [](Canvas& c) { wingPair(c, material::red); }),
        {pack, "icon_1_1", 250, 80, [](Canvas& c) { titleBanner(c, "初入江湖", material::jade); }},
        {pack, "icon_2_1", 250, 80, [](Canvas& c) { titleBanner(c, "名震一方", material::blue); }},
        {pack, "icon_3_1", 250, 80, [](Canvas& c) { titleBanner(c, "天下无双", material::red); }},
    };
    inStates(all, pack, "attiretab", 100, 70, [](Canvas& c, State s) { tab(c, s, true); });
    inStates(all, pack, "attirebutton", 132, 56, [](Canvas& c, State s) { button(c, amberFace, s); });
    // The state is ignored and the face stays up, so the grey button looks the same in each of its
    // states and doesn't seem to react.
    inStates(all, pack, "gray_attirebutton", 132, 56, [](Canvas& c, State) { button(c, greyFace, up); });
    return all;
}

const Painter paintsViewer{viewerPictures}, paintsWardrobe{wardrobePictures};

}
