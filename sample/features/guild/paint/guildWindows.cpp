/*
 * Paints the pictures of the guild windows: captions, crest, member row, red packets, popup parts,
 * buttons and one item icon. Shapes are laid down from back to front, mostly by setting an outline
 * and then carving it in a material, so the order of the calls decides what covers what.
 * `guildWindowPictures` ties each drawing to a pack, a name and a size, and the static `Painter`
 * is given that function.
 */
#include "kit.h"

namespace {

// With `side` 1 the flag points to the right, with -1 to the left.
void guildFlag(Canvas& c, double x, double side) {
    c.box(x - 2, 22, 4, 116, 2);
    kit::carve(c, material::gold, 1.4);
    // Multiplying each offset by `side` mirrors the cloth. In the crest, the poles at 112 and 256
    // and the tips at 38 and 330 lie evenly about the middle, 184.
    c.polygon({{x + 3 * side, 28}, {x + 74 * side, 36}, {x + 56 * side, 60}, {x + 74 * side, 86}, {x + 3 * side, 80}});
    kit::carve(c, material::red, 4, 0.5);
    c.star(x + 30 * side, 56, 12, 5, 5).relief(material::gold, 1.2, 0.7);
    c.circle(x, 20, 5);
    kit::carve(c, material::gold, 2);
}

// The lowest part stays empty for a name.
void guildCrest(Canvas& c) {
    kit::row(c, false);
    c.circle(184, 76, 46).glow(faded(paint::amber, 0.5), 22);
    guildFlag(c, 112, -1);
    guildFlag(c, 256, 1);
    c.path("M 184 14 C 200 26 220 28 236 26 C 238 78 224 116 184 138 C 144 116 130 78 132 26 C 148 28 168 26 184 14 Z");
    kit::carve(c, material::gold, 4);
    // A smaller outline over the gold one, so that a gold edge is left around the blue.
    c.path("M 184 25 C 198 34 214 37 227 36 C 227 78 215 108 184 127 C 153 108 141 78 141 36 C 154 37 170 34 184 25 Z");
    kit::carve(c, material::blue, 5, 0.36);
    c.star(184, 72, 30, 12, 4).relief(material::gold, 3, 0.65);
    c.circle(184, 72, 7);
    kit::carve(c, material::red, 3);
}

// Darker than the usual row, so that the red and the purple of the officers' names can be read.
void guildMemberRow(Canvas& c) {
    // The box keeps 1 from each side, so that the stroke of 1.5, which lies half outside it, is
    // not cut off.
    c.box(1, 1, 1036, 98, 6).fill(rgb(0x070b16));
    c.box(1, 1, 1036, 98, 6).stroke(rgb(0x3a5078), 1.5);
}

void guildBlessing(Canvas& c) {
    c.circle(36, 36, 33);
    kit::carve(c, material::gold, 2.5);
    c.circle(36, 36, 28);
    kit::carve(c, material::jade, 4, 0.35);
    c.path("M 36 15 L 52 35 L 43 35 L 43 54 L 29 54 L 29 35 L 20 35 Z");
    kit::carve(c, material::gold, 2.5, 0.65);
}

void guildHorn(Canvas& c) {
    c.path("M 7 17 C 13 36 28 37 42 19 L 58 41 C 36 61 7 51 4 19 Z");
    kit::carve(c, material::paper, 4);
    c.path("M 20 33 L 25 33 L 26 51 L 20 48 Z");
    kit::carve(c, material::red, 1.5);
    c.oval(50, 30, 6, 15, -36);
    kit::carve(c, material::gold, 2);
    // Same centre and angle as the gold oval, but narrower, so that the gold remains as the rim of
    // the dark opening.
    c.oval(50, 30, 3, 11, -36).fill(rgb(0x2c1605));
    c.circle(6, 16, 4);
    kit::carve(c, material::gold, 1.5);
}

void redPacket(Canvas& c, bool isOpen) {
    if (isOpen) {
        // Flap and coins come first because the body, drawn later with its top at 46, must cover
        // the lower parts of the coins.
        c.path("M 12 44 L 60 6 L 108 44 Z");
        kit::carve(c, material::red, 3, 0.36);
        for (const Point at : {Point{38, 42}, {82, 42}, {60, 34}}) kit::coin(c, at.x, at.y, 17);
    }
    // Both states end at 152, so the body is 142 high when closed and 106 when open.
    const double top = isOpen ? 46 : 10;
    c.box(10, top, 100, 152 - top, 8);
    kit::carve(c, material::red, 5, 0.5);
    if (!isOpen) c.path("M 12 46 C 40 76 80 76 108 46").stroke(paint::gold, 2.5);
    // When closed, the seal sits at the lowest point of the flap's curve, about 68.5; when open,
    // it sits near the middle of the body, 99.
    const double sealY = isOpen ? 100 : 70;
    c.circle(60, sealY, 23);
    kit::carve(c, material::gold, 3, 0.62);
    c.text(serif, 28, {60, sealY}, "福").fill(paint::lacquer);
    if (!isOpen) cloud(c, {60, 124}, 44);
}

// The usual panel, but opaque.
void guildPopup(Canvas& c) {
    // The fill must come before the panel, or it would hide it.
    c.box(kit::whole(c, 1, 4)).fill(paint::ink);
    kit::panel(c);
}

// Dims the page behind a popup.
void guildShade(Canvas& c) { c.box(0, 0, c.width, c.height, 6).fill(faded(paint::black, 0.66)); }

void dropArrow(Canvas& c) {
    c.polygon({{2, 3}, {20, 3}, {11, 15}});
    kit::carve(c, material::gold, 1.2);
}

Pictures guildWindowPictures() {
    const std::string pack = "ui_guild";
    const kit::Lettering golden{material::gold, kit::outline::brown};
    Pictures all{
        kit::caption(pack, "guildtitle_1", "帮会", 96, 40, golden),
        kit::caption(pack, "noticetitle_1", "帮会公告", 160, 40, golden),
        kit::caption(pack, "invitetitle_1", "帮会邀请", 160, 40, golden),
        kit::caption(pack, "guild_pic_texj_1", "捐献金币", 180, 44, golden),
        kit::caption(pack, "guild_pic_texk_1", "捐献元宝", 180, 44, golden),
        {pack, "guild_item_1", 82, 82, [](Canvas& c) { kit::cell(c, material::iron, 0); }},
        {pack, "guild_packet_1", 120, 160, [](Canvas& c) { redPacket(c, false); }},
        {pack, "guild_packet_2", 120, 160, [](Canvas& c) { redPacket(c, true); }},
        {pack, "guild_popup_scale9", 60, 60, guildPopup},
        {pack, "guild_shade_scale9", 48, 48, guildShade},
        {pack, "guild_drop_1", 22, 18, dropArrow},
        {pack, "guild_crest_1", 368, 190, guildCrest},
        {pack, "guild_memberrow_1", 1038, 100, guildMemberRow},
        {pack, "guild_blessing_1", 72, 72, guildBlessing},
        {pack, "guild_button2_1", 170, 58, [](Canvas& c) { kit::button(c, kit::amberFace, kit::up); }},
        {pack, "guild_button6_1", 170, 58, [](Canvas& c) { kit::button(c, kit::greyFace, kit::up); }},
        {"itemicons", "itemicon_20061", 64, 64, guildHorn},
    };
    kit::inStates(all, pack, "guild_tab", 100, 70, [](Canvas& c, kit::State state) { kit::tab(c, state, true); });

    // `guildDialog` shows its arrows as plain pictures, `guild2Dialog` as buttons.
    const struct {
        std::string single, withStates;
        double turn;
    } arrows[]{{"guild_prevPage", "guild_previous", 180}, {"guild_nextPage", "guild_next", 0}};
    for (const auto& arrow : arrows) {
        // `turn` is copied, and so is `draw` below, because the pictures outlive this loop and its
        // local array.
        const auto draw = [turn = arrow.turn](Canvas& c, kit::State state) {
            kit::iconButton(c, kit::arrow, turn, false, kit::blueFace, state);
        };
        // The plain kind needs just two pictures, `_1` for usable and `G_1` for disabled.
        all.push_back({pack, arrow.single + "_1", 56, 56, [draw](Canvas& c) { draw(c, kit::up); }});
        all.push_back({pack, arrow.single + "G_1", 56, 56, [draw](Canvas& c) { draw(c, kit::disabled); }});
        kit::inStates(all, pack, arrow.withStates, 56, 56, draw);
    }
    return all;
}

// sample/figures/heroes.cpp paints the members' heads.
const Painter paintsGuildWindows{guildWindowPictures};

}
