/*
 * Draws the fixed parts of the main screen: plates, badges, buttons, the orb, the control stick,
 * animated lights and words. Small helpers compose a look from the kit's shapes, and pictures()
 * binds them to names, sizes and texts in one list for the painter. Animated pictures are separate
 * frames, numbered from 1, whose drawing functions work out the whole image from the frame number,
 * so no state passes from one frame to the next.
 */
#include "kit.h"

#include <cmath>
#include <numbers>

namespace {
namespace hudFrame {
using namespace kit;

const Lettering jadeWords{material::jade, outline::forest};

// A square whose corner radius is half its side, so whatever takes an Area can draw a circle.
Area disc(Point centre, double radius) { return {centre.x - radius, centre.y - radius, 2 * radius, 2 * radius, radius}; }
// The radius comes from the width alone, so this suits square pictures: a width of 108 with margin
// 3 gives radius 51 around (54, 54).
Area disc(const Canvas& c, double margin) { return disc(Point{c.width / 2, c.height / 2}, c.width / 2 - margin); }

void write(Canvas& c, const std::string& words, Point at, double size, Color colour = paint::cream, const char* font = sans) {
    // The stroke comes before the fill, so the dark outline stays behind the letters. It grows
    // with the text: size 21 gets an outline of 3.
    c.text(font, size, at, words).stroke(faded(paint::black, 0.85), size / 7).fill(colour);
}

void plate(Canvas& c, Area a, const Ramp& metal = material::bronze) {
    // The layer makes just the ground translucent; the rim is drawn outside it and keeps its full
    // strength.
    c.layer(0.86, [&] { ground(c, a, inkGround); });
    rim(c, a, 2, metal);
}

// A strip that fades out over the outer 18 percent at both ends, which is about 119 of a width of
// 660. The thin lines at its top and bottom fade in the same way.
void band(Canvas& c, double top, double height, Color colour = faded(paint::night, 0.8), bool lined = true) {
    const auto fading = [&](Color middle) {
        // The ends use the middle colour at zero opacity, so the fade changes the opacity and not
        // the hue.
        return Paint::line({0, 0}, {c.width, 0}, {{0, faded(middle, 0)}, {0.18, middle}, {0.82, middle}, {1, faded(middle, 0)}});
    };
    c.box(0, top, c.width, height).fill(fading(colour));
    if (lined) c.box(0, top, c.width, 1).box(0, top + height - 1, c.width, 1).fill(fading(faded(paint::gold, 0.8)));
}

void badge(Canvas& c, Area a, const Ramp& field = inkGround) {
    ground(c, a, field);
    rim(c, a, 2.2);
}

void pill(Canvas& c, const Face& look, const char* words) {
    face(c, {3, 5, c.width - 6, c.height - 12, 20}, look, up);
    // The face leaves 5 above and 7 below, so its middle lies 1 above the picture's middle, and
    // the words move up with it.
    write(c, words, {c.width / 2, c.height / 2 - 1}, 20);
}

void handle(Canvas& c, double turn) {
    plate(c, {2, 2, c.width - 4, c.height - 4, 8});
    // The arrow is drawn around the origin, so the turn happens on the spot: 180 makes the handle
    // point the other way.
    c.moved(c.width / 2, c.height / 2, turn, 1, 1, [&] {
        arrow(c);
        carve(c, material::gold, 1.2, 0.66);
    });
}

// The orb

void liquid(Canvas& c, const Ramp& stuff, double centreX) {
    c.circle(centreX, 48, 48)
        .fill(Paint::around({centreX, 66}, 66, {{0, pick(stuff, 0.74)}, {0.45, pick(stuff, 0.52)}, {1, pick(stuff, 0.2)}}));
}

// The moving edge on top of the liquid. It starts at the orb's middle, the right side of the left
// half or the left side of the right half, and fades out 18 short of the other side.
void surface(Canvas& c, const Ramp& stuff, int frame, bool left) {
    const double inner = left ? c.width : 0, outer = left ? 18 : c.width - 18;
    std::vector<Point> wave;
    for (int i = 0; i <= 6; ++i)
        wave.push_back({std::lerp(inner, outer, i / 6.0), 4 + 1.3 * std::sin(i * 1.3 + frame * std::numbers::pi / 2)});
    c.curve(wave, false)
        .stroke(Paint::line({inner, 0}, {outer, 0}, {{0, pick(stuff, 0.9)}, {1, faded(pick(stuff, 0.8), 0)}}), 2.4);
}

void orbFrame(Canvas& c) {
    const Point centre{80, 67};
    // There is no solid ground here, so what lies under the frame shows through. The layers go
    // from the inside out: shading and shine, the dividing bar, then the ornaments.
    c.circle(centre.x, centre.y, 48).innerGlow(faded(paint::black, 0.8), 7);
    c.oval(centre.x, 38, 28, 14).fill(Paint::down(24, 52, {{0, faded(paint::white, 0.5)}, {1, faded(paint::white, 0)}}));
    c.box(79, 19, 2, 96).relief(material::gold, 0.8, 0.5);
    const auto wing = [&] {
        c.path("M 36 88 C 34 106 22 116 4 121 L 64 121 C 50 114 41 104 36 88 Z");
        carve(c, material::gold, 2.4, 0.46);
    };
    wing();
    c.mirrored(wing);
    // The rim follows the wings to cover their inner ends, which reach inside its radius of 54.
    // The gem comes after it because it sits on the rim's top.
    rim(c, disc(centre, 54), 6);
    gem(c, {centre.x, 14}, 5, material::jade);
}

// Buttons for the right thumb

void attack(Canvas& c) {
    face(c, disc(c, 4), redFace, up);
    c.circle(63, 63, 50).stroke(faded(paint::brightGold, 0.35), 1.2);
    // At 1.35 the sword's 64 units become about 86, and starting at 20 puts their middle at 63,
    // the centre of the button.
    c.moved(20, 20, 0, 1.35, 1.35, [&] { sword(c, material::silver); });
}

void sign(Canvas& c, const char* words) {
    plate(c, {1, 2, c.width - 2, c.height - 4, 13}, material::gold);
    write(c, words, {c.width / 2, c.height / 2}, 17);
}

void chevron(Canvas& c, double turn) {
    c.moved(12, 12, turn, 0.9, 0.9, [&] {
        arrow(c);
        carve(c, material::gold, 1.2, 0.7);
    });
}

// Two lights that run round a circle. `cycle` goes from 0 to 1.
void comets(Canvas& c, double radius, double cycle, Color light) {
    // The two lights are half a circle apart and look the same, so half a turn already brings back
    // the first picture. That is why a whole cycle adds 180 degrees and not 360. With 8 frames a
    // step is 22.5 degrees.
    for (const double start : {0.0, 180.0})
        for (int piece = 0; piece < 14; ++piece) {
            // A light consists of 14 short arcs that grow from a faint, thin tail to a bright,
            // thick head. They are 7.5 degrees long at steps of 7, so the small overlap closes the
            // gaps between them.
            const double at = start + cycle * 180 + piece * 7, strength = (piece + 1) / 14.0;
            c.arc(c.width / 2, c.height / 2, radius, at, at + 7.5)
                .drawn(1 + 2.2 * strength)
                .glow(faded(light, strength), 2.5, 1.3);
            // A whiter core goes over the coloured glow.
            c.fill(faded(mix(light, paint::white, 0.7), strength));
        }
}

void buttonGlow(Canvas& c, int frame) {
    // Eight frames make one full pulse: the strength is 1 at frame 2 and drops to 0.2 at frame 6.
    // The glow's reach follows it, from 9 down to 5.8.
    const double strength = 0.6 + 0.4 * std::sin(frame * std::numbers::pi / 4);
    c.box(42, 36, 166, 54, 6)
        .drawn(2.5)
        .glow(faded(paint::amber, strength), 5 + 4 * strength, 2.2)
        .fill(faded(paint::cream, strength));
}

// Animated words

void busyWords(Canvas& c, const char* words, int frame, const Ramp& stuff) {
    band(c, 24, 46, faded(paint::night, 0.6), false);
    // The words stand 16 left of the middle to make room for the dots.
    c.text(serif, 26, {c.width / 2 - 16, 47}, words)
        .stroke(outline::night, 4)
        .fill(Paint::down(34, 60, {{0, paint::white}, {1, pick(stuff, 0.72)}}));
    // Frame 1 has no dots and frame 4 has three, so the row grows and starts again.
    for (int dot = 1; dot < frame; ++dot)
        c.circle(c.width / 2 + 48 + dot * 11, 55, 3).stroke(outline::night, 2).fill(pick(stuff, 0.8));
}

void questWords(Canvas& c, const char* words, int frame) {
    // One entry for each of the six frames, read at frame - 1; a longer animation needs longer
    // tables. The words shrink from 59.4 to 44 while they appear, rest, and are half faded in the
    // last frame.
    constexpr double sizes[] = {1.35, 1.1, 1, 1, 1, 1}, alphas[] = {0.4, 0.9, 1, 1, 1, 0.5};
    c.layer(alphas[frame - 1], [&] {
        band(c, 22, 66, faded(paint::lacquer, 0.8));
        c.text(serif, 44 * sizes[frame - 1], {180, 55}, words).glow(faded(paint::amber, 0.6), 6);
        carve(c, material::gold, 1.6, 0.74);
        // The spark runs over the words from x 102 in frame 1 to x 312 in frame 6.
        spark(c, {60.0 + frame * 42, 32}, 16);
    });
}

void signal(Canvas& c, int bars, Color colour) {
    // The bars share a bottom edge at y 25 and are 8, 15 and 22 high. Unlit ones stay visible in
    // grey, and zero bars add a red cross.
    for (int bar = 0; bar < 3; ++bar)
        c.box(4 + bar * 9, 17 - bar * 7, 6, 8 + bar * 7, 1.5).fill(bar < bars ? colour : faded(paint::mist, 0.3));
    if (bars == 0) c.path("M 3 3 L 13 13 M 13 3 L 3 13").stroke(paint::cinnabar, 3);
}

// Opaque, because it covers activity icons.
void targetPlate(Canvas& c, const Ramp& metal) {
    // The plate's own ground is translucent, so black goes beneath it. It is 1 smaller on each
    // side to stay hidden under the rim.
    c.box(2, 2, c.width - 4, c.height - 4, 9).fill(paint::black);
    plate(c, {1, 1, c.width - 2, c.height - 2, 10}, metal);
    c.box(18, 34, 176, 26, 6).fill(faded(paint::black, 0.8));
}

void bossFace(Canvas& c) {
    const auto horn = [&] {
        c.path("M 36 36 C 22 32 14 20 16 5 C 24 16 34 20 44 22 Z");
        carve(c, material::paper, 2.5, 0.55);
    };
    // The face comes before the horns, whose roots overlap it, and the character goes on top.
    face(c, disc(Point{56, 49}, 38), redFace, up);
    horn();
    c.mirrored(horn);
    c.text(serif, 44, {56, 50}, "魔");
    carve(c, material::gold, 1.6, 0.72);
}

// Builds the whole list. The drawing functions in it outlive this call, so they hold copies of
// what they need, not references to local variables.
Pictures pictures() {
    Pictures all;
    const auto add = [&](const std::string& name, int w, int h, std::function<void(Canvas&)> draw) {
        all.push_back({"ui_control", name, w, h, std::move(draw)});
    };
    // Adds one picture per frame, named before + number + after. The numbers start at 1, so a
    // drawing function that reads a table has to subtract 1.
    const auto addFrames = [&](const std::string& before, const std::string& after, int count, int w, int h,
                               void (*draw)(Canvas&, int)) {
        for (int frame = 1; frame <= count; ++frame)
            add(before + std::to_string(frame) + after, w, h, [=](Canvas& c) { draw(c, frame); });
    };

    add("power_plate_1", 290, 100, [](Canvas& c) {
        plate(c, {70, 58, 216, 36, 18});
        write(c, "战力", {143, 76}, 21, paint::brightGold, serif);
    });
    add("portrait_frame_1", 108, 108, [](Canvas& c) { rim(c, disc(c, 3), 5); });
    add("level_badge_1", 46, 41, [](Canvas& c) { badge(c, {1, 3, 44, 35, 17}); });
    add("rebirth_badge_1", 46, 41, [](Canvas& c) { badge(c, {6, 3, 35, 35, 17}, lacquerGround); });
    add("hero_plate_1", 178, 108, [](Canvas& c) {
        plate(c, {14, 83, 164, 25, 12});
        write(c, "战力", {42, 95}, 17, paint::brightGold, serif);
        badge(c, {0, 27, 42, 33, 16});
    });
    add("hero_frame_1", 82, 82, [](Canvas& c) { rim(c, disc(c, 2), 4, material::silver); });
    add("hero_cover_1", 72, 72, [](Canvas& c) { c.box(disc(c, 0)).fill(faded(paint::black, 0.7)); });
    add("main_vip_1", 88, 52, [](Canvas& c) { pill(c, amberFace, "VIP"); });
    add("main_buff_1", 88, 52, [](Canvas& c) { pill(c, blueFace, "状态"); });
    // The first element fixes the tuple type for the braced ones after it. The number becomes part
    // of the picture's name, so it has to stay with its words.
    for (const auto& [mode, words, look] : {std::tuple{0, "和平", blueFace},
                                            {1, "组队", blueFace},
                                            {2, "帮会", blueFace},
                                            {5, "善恶", amberFace},
                                            {6, "全体", redFace},
                                            {7, "安全", greyFace}})
        add("main_pkmode" + std::to_string(mode) + "_1", 88, 52,
            [name = words, colours = look](Canvas& c) { pill(c, colours, name); });
    inStates(all, "ui_control", "menubtn", 132, 56, [](Canvas& c, State s) { face(c, {3, 2, 126, 50, -7}, blueFace, s); });
    inStates(all, "ui_control", "modebtn", 84, 56, [](Canvas& c, State s) { face(c, {3, 2, 78, 50, -7}, blueFace, s); });
    inStates(all, "ui_control", "goldbtn", 132, 56, [](Canvas& c, State s) { face(c, {3, 2, 126, 50, -7}, amberFace, s); });
    add("rule_1", 310, 2, [](Canvas& c) { band(c, 0, 1, faded(paint::gold, 0.5), false); });
    add("menu_tail_1", 30, 14, [](Canvas& c) { c.polygon({{2, 3}, {28, 3}, {15, 13}}).relief(material::gold, 1.2, 0.5); });

    add("main_other_info1_1", 206, 68, [](Canvas& c) { targetPlate(c, material::bronze); });
    add("main_other_info_1", 206, 68, [](Canvas& c) { targetPlate(c, material::silver); });
    add("main_other_info2_1", 206, 68, [](Canvas& c) { targetPlate(c, material::red); });
    add("target_badge_1", 40, 40, [](Canvas& c) { badge(c, disc(c, 2)); });
    add("bossIcon_1", 112, 98, bossFace);

    add("map_plate_1", 174, 84, [](Canvas& c) {
        plate(c, {1, 1, 172, 82, 10}, material::gold);
        band(c, 41, 1, faded(paint::gold, 0.5), false);
    });
    add("control_wifi_lose_1", 32, 28, [](Canvas& c) { signal(c, 0, paint::mist); });
    for (const char* network : {"control_wifi_", "control_wwan_"})
        addFrames(network, "_1", 3, 32, 28, [](Canvas& c, int grade) {
            // Grade 1 is the best: it lights 3 bars in leaf, grade 2 lights 2 in amber and grade 3
            // lights 1 in flame. No signal at all has its own picture above.
            signal(c, 4 - grade, std::array{paint::leaf, paint::amber, paint::flame}[std::size_t(grade - 1)]);
        });
    add("main_actbtnl_1", 46, 64, [](Canvas& c) { handle(c, 0); });
    add("main_actbtnr_1", 46, 64, [](Canvas& c) { handle(c, 180); });
    add("main_lTaskBtn_1", 44, 46, [](Canvas& c) { handle(c, 180); });
    add("main_rTaskBtn_1", 44, 46, [](Canvas& c) { handle(c, 0); });
    // The cycle runs from 1/8 to 1, and 1 looks like 0, so frame 8 leads smoothly into frame 1.
    addFrames("iconglow_", "", 8, 96, 96, [](Canvas& c, int frame) { comets(c, 32, frame / 8.0, paint::amber); });
    add("preview_plate_1", 190, 84, [](Canvas& c) { plate(c, {40, 10, 148, 64, 12}); });
    for (const auto& [name, unit] : {std::pair{"main_gdikqdt_1w3_1", "级之遥"}, {"main_gdikqdt_1w4_1", "转之遥"}})
        add(name, 100, 64, [words = unit](Canvas& c) {
            write(c, words, {76, 18}, 16);
            write(c, "开启新功能", {52, 44}, 18, paint::brightGold);
        });
    // Two sets of digits, 18 and 22 wide, with one picture for each digit so that numbers can be
    // put together from them.
    for (char digit = '0'; digit <= '9'; ++digit) {
        all.push_back(caption("ui_control", std::string{"main_openLevel"} + digit + "_1", {digit}, 18, 28, jadeWords));
        all.push_back(caption("ui_control", std::string{"jyhqsz"} + digit + "_1", {digit}, 22, 28, jadeWords));
    }

    add("control_stick_1", 170, 170, [](Canvas& c) {
        c.box(disc(c, 4)).fill(faded(paint::night, 0.45)).innerGlow(faded(paint::sky, 0.35), 10);
        rim(c, disc(c, 4), 2.5, material::silver);
        // One triangle is turned about the centre in quarter turns. Its tip is 72 from the centre,
        // inside the rim's radius of 81.
        for (int way = 0; way < 4; ++way)
            c.moved(85, 85, way * 90, 1, 1, [&] { c.polygon({{72, 0}, {60, -9}, {60, 9}}).fill(faded(paint::snow, 0.8)); });
    });
    add("exp_ground", 32, 14, [](Canvas& c) {
        c.box(0, 0, c.width, 14).fill(faded(paint::black, 0.85));
        c.box(0, 0, c.width, 1.5).fill(paint::deepGold);
    });
    add("exp_fill", 32, 9, [](Canvas& c) {
        c.box(0, 0, 32, 9, 3).fill(Paint::down(0, 9, {{0, paint::brightGold}, {0.5, paint::gold}, {1, paint::deepGold}}));
    });
    add("orb_ground_1", 106, 106, [](Canvas& c) { c.box(disc(c, 3)).fill(faded(paint::black, 0.88)); });
    // The two halves are 48 x 96, so side by side they fill the circle of radius 48 that
    // orbFrame() shades.
    add("orb_life_1", 48, 96, [](Canvas& c) { liquid(c, material::red, 48); });
    add("orb_magic_1", 48, 96, [](Canvas& c) { liquid(c, material::blue, 0); });
    addFrames("orb_lifetop_", "", 4, 48, 8, [](Canvas& c, int frame) { surface(c, material::red, frame, true); });
    addFrames("orb_magictop_", "", 4, 48, 8, [](Canvas& c, int frame) { surface(c, material::blue, frame, false); });
    add("orb_frame_1", 160, 136, orbFrame);

    add("main_attack_1", 126, 126, attack);
    add("main_slot_1", 80, 80, [](Canvas& c) {
        plate(c, disc(c, 2), material::gold);
        c.path("M 30 40 L 50 40 M 40 30 L 40 50").stroke(faded(paint::mist, 0.6), 3);
    });
    add("control_circle_0", 70, 70, [](Canvas& c) { c.box(disc(c, 0.5)).fill(faded(paint::black, 0.68)); });
    addFrames("main_skillopen_", "", 4, 92, 92, [](Canvas& c, int frame) { comets(c, 38, frame / 4.0, paint::sky); });
    add("sign_up_1", 56, 30, [](Canvas& c) { sign(c, "玩家"); });
    add("sign_down_1", 56, 30, [](Canvas& c) { sign(c, "怪物"); });
    add("ring_more_1", 24, 24, [](Canvas& c) { chevron(c, -25); });
    add("ring_back_1", 24, 24, [](Canvas& c) { chevron(c, 65); });
    add("joint_ground_1", 84, 84, [](Canvas& c) { plate(c, disc(c, 0.5)); });
    // The narrow bright stroke lies on the wide one and leaves a border of flame on both sides.
    add("coattack2_1", 84, 84, [](Canvas& c) { c.circle(42, 42, 38).stroke(paint::flame, 6).stroke(paint::brightGold, 2); });
    add("joint_cover_1", 70, 70, [](Canvas& c) {
        c.box(disc(c, 0)).fill(faded(paint::night, 0.7));
        write(c, "合击", {35, 35}, 20, faded(paint::mist, 0.8), serif);
    });
    addFrames("joint_glow_", "", 4, 108, 108, [](Canvas& c, int frame) { comets(c, 44, frame / 4.0, paint::flame); });
    // Raised by 5 with radius 31, the lights fit around a named medal of side 76 from hudIcons.cpp
    // when both pictures share a centre: its disc has radius 29 and sits about 5 above the middle.
    addFrames("hunt_ring_", "", 8, 96, 96,
              [](Canvas& c, int frame) { c.moved(0, -5, 0, 1, 1, [&] { comets(c, 31, frame / 8.0, paint::leaf); }); });
    addFrames("anniu1_", "", 8, 250, 128, buttonGlow);

    addFrames("char_autoroad_", "_1", 4, 210, 94,
              [](Canvas& c, int frame) { busyWords(c, "自动寻路中", frame, material::jade); });
    addFrames("char_autoatt_", "_1", 4, 300, 130,
              [](Canvas& c, int frame) { busyWords(c, "自动战斗中", frame, material::gold); });
    addFrames("char_startquest_", "_1", 6, 360, 110, [](Canvas& c, int frame) { questWords(c, "接受任务", frame); });
    addFrames("char_overquest_", "_1", 6, 360, 110, [](Canvas& c, int frame) { questWords(c, "完成任务", frame); });
    add("fly_caption_1", 80, 24, [](Canvas& c) { write(c, "立即传送", {40, 12}, 18); });
    add("tips_ground_1", 400, 60, [](Canvas& c) {
        c.oval(200, 30, 200, 30).fill(Paint::around({200, 30}, 90, {{0, faded(paint::night, 0.3)}, {1, faded(paint::night, 0)}}));
    });
    add("marquee_ground_1", 660, 44, [](Canvas& c) { band(c, 2, 40); });
    add("rise_ground_1", 460, 98, [](Canvas& c) {
        band(c, 18, 62, faded(paint::lacquer, 0.88));
        c.text(serif, 36, {128, 49}, "战力");
        carve(c, material::gold, 1.4, 0.72);
    });
    add("worship_ground_1", 482, 62, [](Canvas& c) {
        plate(c, {1, 8, 480, 53, 10});
        write(c, "膜拜获得经验", {134, 31}, 20);
        c.box(15, 46, 452, 11, 4).fill(paint::black);
    });
    add("equipexpbg", 126, 29, [](Canvas& c) { plate(c, {1, 1, 124, 27, 13}, material::gold); });
    add("equipexp", 72, 19, [](Canvas& c) { barFill(c, material::jade); });

    add("score_caption_1", 48, 38, [](Canvas& c) { write(c, "评分", {22, 20}, 20); });
    add("line_mark_1", 12, 12, [](Canvas& c) { c.star(6, 6, 5.5, 3.9, 4).relief(material::gold, 1, 0.6); });
    add("wear_plate_1", 252, 48, [](Canvas& c) {
        button(c, amberFace, up);
        write(c, "立即装备", {126, 23}, 22);
    });
    all.push_back(caption("ui_control", "worn_caption_1", "已装备", 140, 50, jadeWords));
    add("newskill_caption_1", 152, 32, [](Canvas& c) { write(c, "学会了新技能", {76, 16}, 22, paint::brightGold, serif); });
    return all;
}

// hudIcons.cpp uses the names pictures and painter too; the inner namespace keeps them apart even
// within one translation unit.
const Painter painter{pictures};
}
}
