/*
 * Draws the skill page: its rows, tabs, help button, slot parts and the large circle that the
 * slots stand on. The small drawing functions each paint one picture, some with a flag, a colour
 * or a frame number to make variants. The list function gathers them with names and sizes, and the
 * Painter at the end takes that function. The slot, its halo and the circle share measures, so
 * they should be changed together.
 */
#include "kit.h"

#include <cmath>
#include <numbers>

namespace {

void skillRowGround(Canvas& c, bool withBar) {
    kit::row(c, false);
    if (withBar) c.box(108, 62, 254, 24, 8).fill(paint::black).stroke(faded(paint::steel, 0.9), 1.2);
}

void skillRule(Canvas& c) {
    // Clear at both ends and strongest from 0.3 to 0.7, which on the 620 pixel rule is x = 186 to
    // 434.
    const Ramp fade{
        {0, faded(paint::gold, 0)}, {0.3, faded(paint::gold, 0.7)}, {0.7, faded(paint::gold, 0.7)}, {1, faded(paint::gold, 0)}};
    // Starting at 4.5 with height 1 centres the line on y = 5, where the gem sits.
    c.box(0, 4.5, c.width, 1).fill(Paint::line({0, 0}, {c.width, 0}, fade));
    gem(c, {c.width / 2, 5}, 3.5, material::jade);
}

void skillHelp(Canvas& c, kit::State state) {
    kit::face(c, {8, 8, 40, 40, 20}, kit::blueFace, state);
    c.text(serif, 26, {28, 28}, "?").fill(paint::cream);
}

void skillPointer(Canvas& c, int frame) {
    // Frames 1 to 4 shift the arrow by 0, 3, 6 and 3 pixels, so it goes out and back without a
    // jump when the frames repeat. The tip reaches 24 + 6 = 30 at most, inside the 32 pixel
    // picture.
    c.moved(frame == 4 ? 3 : 3 * (frame - 1), 0, 0, 1, 1, [&] {
        c.polygon({{2, 12}, {12, 12}, {12, 5}, {24, 16}, {12, 27}, {12, 20}, {2, 20}});
        kit::carve(c, material::gold, 2, 0.7);
    });
}

void moreSkills(Canvas& c) {
    c.polygon({{18, 4}, {46, 4}, {32, 17}});
    kit::carve(c, material::gold, 2, 0.7);
}

void emptySkillSlot(Canvas& c) {
    c.circle(44, 44, 41).fill(paint::night).innerGlow(paint::black, 8);
    c.circle(44, 44, 41).drawn(4).relief(material::iron, 2, 0.65);
}

// The halo is centred in 112 pixels and the empty slot in 88. With their centres together, radius
// 45 surrounds the slot's ring of radius 41.
void skillHalo(Canvas& c, Color light) { c.circle(56, 56, 45).drawn(3).glow(light, 4, 2.2).fill(mix(light, paint::white, 0.5)); }

void skillSlotPlate(Canvas& c) { c.circle(15, 15, 13.5).fill(paint::lacquer).stroke(paint::gold, 1.6); }

// The client puts the slots on a circle of radius 196 around 315, 245.
void skillCircle(Canvas& c) {
    constexpr Point centre{315, 245};
    c.box(0, 0, c.width, c.height)
        .fill(Paint::around(centre, 400, {{0, rgb(0x24407a)}, {0.55, rgb(0x14203c)}, {1, paint::night}}));
    // A track 22 wide around radius 196 runs from 185 to 207, which is where the two gold lines of
    // the next step edge it.
    c.circle(centre.x, centre.y, 196).drawn(22).fill(faded(paint::black, 0.35));
    for (const double radius : {185.0, 207.0}) c.circle(centre.x, centre.y, radius).stroke(faded(paint::gold, 0.7), 1.4);
    // The second star is turned by 45 degrees, so its points fall halfway between those of the
    // first. Their radius of 184 ends just inside the track.
    for (const double turn : {0.0, 45.0}) c.star(centre.x, centre.y, 184, 130, 4, turn).stroke(faded(paint::sky, 0.22), 1.2);
    c.circle(centre.x, centre.y, 122).fill(faded(paint::night, 0.75)).stroke(faded(paint::gold, 0.55), 1.2);
    // Eight gems sit on the track in steps of 45 degrees. The first is at 511, 245 on the right;
    // since y grows downwards, they go on clockwise and the third is at 315, 441.
    for (int i = 0; i < 8; ++i) {
        const double angle = i * std::numbers::pi / 4;
        gem(c, {centre.x + 196 * std::cos(angle), centre.y + 196 * std::sin(angle)}, 5, material::jade);
    }
    rim(c, kit::whole(c, 1, 3), 2, material::bronze);
}

Pictures skillPagePictures() {
    using namespace kit;
    const Lettering onButton{material::paper, outline::brown};
    Pictures all{
        {"assets/icon/picture", "pic_skillselectbg.jpg", 620, 626, skillCircle},
        {"ui_hero", "skillcellbg_1", 380, 104, [](Canvas& c) { skillRowGround(c, false); }},
        {"ui_hero", "skillcellbg2_1", 380, 104, [](Canvas& c) { skillRowGround(c, true); }},
        {"ui_hero", "skill_cover_scale3", 48, 48, [](Canvas& c) { c.box(whole(c, 1, 7)).fill(faded(paint::black, 0.6)); }},
        {"ui_hero", "jn_exp_di", 56, 14, [](Canvas& c) { barFill(c, material::jade); }},
        {"ui_hero", "skill_tabbtns_1", 184, 56, [](Canvas& c) { tab(c, down, false); }},
        {"ui_hero", "skillmore_1", 64, 20, moreSkills},
        {"ui_hero", "skillrule_1", 620, 10, skillRule},
        {"ui_hero", "skill_ssk_1", 88, 88, emptySkillSlot},
        {"ui_hero", "skillchosen_1", 112, 112, [](Canvas& c) { skillHalo(c, paint::amber); }},
        {"ui_hero", "skillslotopen_1", 112, 112, [](Canvas& c) { skillHalo(c, paint::leaf); }},
        {"ui_hero", "skillslotplate_1", 30, 30, skillSlotPlate},
        {"ui_hero", "hero_item_1", 82, 82, [](Canvas& c) { cell(c, material::iron, 0); }},
        caption("ui_hero", "btnfontsj_1", "升级", 72, 32, onButton),
        caption("ui_hero", "btnfontts_1", "提升", 72, 32, onButton),
    };
    inStates(all, "ui_hero", "skill_tabbtn", 184, 56, [](Canvas& c, State s) { tab(c, s, false); });
    inStates(all, "ui_hero", "skillhelp", 56, 56, skillHelp);
    // The frame number is copied into the lambda, which is kept in the list after the loop
    // variable has ended.
    for (int frame = 1; frame <= 4; ++frame)
        all.push_back(
            {"ui_hero", "skillpointer_" + std::to_string(frame), 32, 32, [frame](Canvas& c) { skillPointer(c, frame); }});
    return all;
}

const Painter paintsSkillPages{skillPagePictures};

}
