/*
 * Draws the pictures of the hero window and of the presentation of a new hero. heroPagePictures
 * lists them with pack, name, size and drawing function, and the global Painter at the end
 * receives that function. Variants of a picture share one helper, which takes the direction, the
 * state or the colour as a parameter. The glow frames are added in loops, and their functions copy
 * the frame or the colour that they need.
 */
#include "../../character/paint/dollStage.h"

namespace {

const kit::Lettering heroGilding{material::gold, kit::outline::brown};

void daisGlow(Canvas& c, double phase) {
    // Swings between 0.4 and 1 over one full period, so the last frame leads back to the first
    // without a jump.
    const double strength = 0.7 + 0.3 * std::sin(phase * 2 * M_PI);
    c.oval(160, 50, 126, 20).drawn(3).glow(faded(paint::amber, strength), 7).fill(faded(paint::cream, strength));
    for (int i = 0; i < 9; ++i) {
        // Each spark is at a different point of its rise: at phase 0.5, spark 2 has age 0.24. It
        // climbs from y 58 to 12 and fades out on the way, which hides its return to the bottom.
        const double age = std::fmod(phase + i * 0.37, 1);
        spark(c, {44.0 + 29 * i, 58 - 46 * age}, 6, faded(paint::cream, 1 - age));
    }
}

void heroArrow(Canvas& c, bool toTheLeft, bool isEnabled) {
    kit::face(c, kit::whole(c, 4, 28), isEnabled ? kit::blueFace : kit::greyFace, kit::up);
    // The triangle points right around the centre of the 64 wide picture, and half a turn makes it
    // point left.
    c.moved(32, 32, toTheLeft ? 180 : 0, 1, 1, [&] {
        c.polygon({{-7, -13}, {12, 0}, {-7, 13}}).fill(isEnabled ? paint::brightGold : paint::mist);
    });
}

void embarkButton(Canvas& c, const kit::Face& look, const std::string& words) {
    kit::button(c, look, kit::up);
    c.text(sans, 24, {c.width / 2, c.height / 2 - 1}, words).fill(paint::cream);
}

void imprintButton(Canvas& c) {
    c.circle(41, 38, 33).fill(Paint::down(5, 71, inkGround)).innerGlow(paint::violet, 12);
    c.circle(41, 38, 33).drawn(4).relief(material::gold, 2, 0.6);
    gem(c, {41, 32}, 14, material::violet);
    // The dark outline is drawn first, so that the fill on top keeps the letters at full width.
    c.text(sans, 20, {41, 68}, "烙印").stroke(kit::outline::night, 5);
    c.text(sans, 20, {41, 68}, "烙印").fill(paint::cream);
}

void jobEmblem(Canvas& c, const Ramp& metal, const std::string& letter) {
    // The gradient spans the circle exactly, from 36 - 31 = 5 to 36 + 31 = 67.
    c.circle(36, 36, 31).fill(Paint::down(5, 67, inkGround)).innerGlow(pick(metal, 0.55), 14);
    c.circle(36, 36, 31).drawn(4).relief(material::gold, 2, 0.6);
    c.text(serif, 36, {36, 36}, letter).fill(paint::cream);
}

Pictures heroPagePictures() {
    using namespace kit;
    const std::string window = "ui_yingxiong", presentation = "ui_heroopen";
    // The numbers 1 to 3 mean warrior, mage and Taoist in both heroName and zhiye.
    Pictures all{
        caption(window, "yingxiongtitle_1", "英雄", 96, 40, heroGilding),
        caption(window, "heroName1_1", "怒焰战士", 160, 40, heroGilding),
        caption(window, "heroName2_1", "雷霆法师", 160, 40, heroGilding),
        caption(window, "heroName3_1", "天尊道士", 160, 40, heroGilding),
        {window, "btnLeft_1", 64, 64, [](Canvas& c) { heroArrow(c, true, true); }},
        {window, "btnLeftgray_1", 64, 64, [](Canvas& c) { heroArrow(c, true, false); }},
        {window, "btnRight_1", 64, 64, [](Canvas& c) { heroArrow(c, false, true); }},
        {window, "btnRightgray_1", 64, 64, [](Canvas& c) { heroArrow(c, false, false); }},
        {window, "embarkBtn_1", 170, 58, [](Canvas& c) { embarkButton(c, amberFace, "出战"); }},
        {window, "embarkBtn1_1", 170, 58, [](Canvas& c) { embarkButton(c, greyFace, "已出战"); }},
        {window, "imprintBtn_1", 82, 82, imprintButton},
        {window, "imprintground_1", 330, 626,
         [](Canvas& c) { c.box(whole(c, 1, 8)).fill(paint::night).stroke(paint::deepGold, 2); }, 1},

        caption(presentation, "heroopentitle_1", "英雄降临", 160, 40, heroGilding),
        caption(presentation, "openheading_1", "喜得英雄", 320, 60, heroGilding),
        {presentation, "openstage_1", 440, 512, [](Canvas& c) { dollStage(c, 436); }, 1},
        {presentation, "zhiye1_1", 72, 72, [](Canvas& c) { jobEmblem(c, material::red, "战"); }},
        {presentation, "zhiye2_1", 72, 72, [](Canvas& c) { jobEmblem(c, material::blue, "法"); }},
        {presentation, "zhiye3_1", 72, 72, [](Canvas& c) { jobEmblem(c, material::jade, "道"); }},
    };
    // Both packs get their own copy of the eight frames. The division must be by 8., as whole
    // numbers would give 0 for frames 1 to 7.
    for (const std::string& pack : {window, presentation})
        for (int frame = 1; frame <= 8; ++frame)
            all.push_back({pack, "outglow_" + std::to_string(frame), 320, 100, [=](Canvas& c) { daisGlow(c, frame / 8.); }, 1});
    for (int frame = 1; frame <= 4; ++frame) {
        // Rises and falls over the four frames: about 0.59, 0.95, 0.95, 0.59.
        const Color light = faded(paint::flame, std::sin(frame * M_PI / 5));
        all.push_back({window, "shortglow_" + std::to_string(frame), 320, 56,
                       [=](Canvas& c) { c.box(whole(c, 8, 6)).drawn(2).glow(light, 4).fill(light); }, 1});
    }
    return all;
}

const Painter paintsHeroPage{heroPagePictures};

}
