/*
 * Draws the round icons of the main screen: a coloured disc with a sign on it and, for many, a
 * name below. Signs are functions that draw in a space of 64 x 64 and know nothing of the final
 * size; medal() scales them onto the disc. The table in pictures() joins a picture name, a text, a
 * face, a sign and a size, and its rows become the painter's pictures. A new icon usually needs
 * just a new row.
 */
#include "kit.h"

namespace {
namespace hudIcons {
using namespace kit;
using Draw = std::function<void(Canvas&)>;

const Face jadeFace{{{0, rgb(0x2f8f70)}, {0.5, rgb(0x1a5c48)}, {1, rgb(0x0c3128)}}, paint::leaf};
const Face violetFace{{{0, rgb(0x6f48b0)}, {0.5, rgb(0x452a7c)}, {1, rgb(0x241446)}}, paint::violet};

// Signs, 64 x 64

Draw of(void (*draw)(Canvas&, const Ramp&), const Ramp& stuff) {
    return [draw, &stuff](Canvas& c) { draw(c, stuff); };
}

// Makes a sign from one character. Just the pointer is kept, which suits string literals.
Draw letter(const char* character) {
    return [character](Canvas& c) {
        c.text(serif, 50, {32, 31}, character);
        carve(c, material::gold, 1.6, 0.72);
    };
}

Draw people(int count) {
    return [count](Canvas& c) {
        const auto bust = [&](double x, double y, double size, const Ramp& stuff) {
            // A figure is drawn around its own origin, so the same shape can be placed and scaled
            // for the front and the back.
            c.moved(x, y, 0, size, size, [&] {
                c.circle(0, -13, 10).path("M 0 -1 C 14 -1 19 9 20 22 L -20 22 C -19 9 -14 -1 0 -1 Z");
                carve(c, stuff, 3, 0.6);
            });
        };
        // The smaller silver figures come first, so the gold one stands in front of them. With two
        // people it moves left to x 25 to leave room for the other; with one or three it stays in
        // the middle at x 32.
        if (count > 1) bust(46, 29, 0.8, material::silver);
        if (count > 2) bust(18, 29, 0.8, material::silver);
        bust(count == 2 ? 25 : 32, 34, 1, material::gold);
    };
}

void flag(Canvas& c) {
    c.box(12, 5, 4, 55, 2);
    carve(c, material::gold, 1.4);
    c.path("M 17 9 C 30 4 40 15 57 9 L 50 23 L 57 37 C 40 43 30 32 17 37 Z");
    carve(c, material::red, 3, 0.56);
    c.star(33, 23, 8, 3.4, 5).relief(material::gold, 1, 0.7);
}

void envelope(Canvas& c) {
    c.box(6, 14, 52, 37, 3);
    carve(c, material::paper, 1.6, 0.6);
    c.path("M 7 16 L 32 37 L 57 16").stroke(rgb(0x6b4a26), 1.8);
    gem(c, {32, 36}, 4.5, material::red);
}

void cup(Canvas& c) {
    // The handles come before the bowl, which then covers their inner ends.
    c.path("M 17 14 C 2 12 4 32 21 33 M 47 14 C 62 12 60 32 43 33").drawn(3.4);
    carve(c, material::gold, 1.2);
    c.path("M 16 8 L 48 8 C 49 28 42 37 35 40 L 35 48 L 44 52 L 44 58 L 20 58 L 20 52 L 29 48 L 29 40 C 22 37 15 28 16 8 Z");
    carve(c, material::gold, 3, 0.6);
}

void hammer(Canvas& c) {
    // The hammer is drawn upright around the origin and then turned by 35 degrees. Its head
    // overlaps the top of the handle by 4, so it has to come second.
    c.moved(32, 32, 35, 1, 1, [&] {
        c.box(-3, -12, 6, 44, 2);
        carve(c, material::wood, 1.8);
        c.box(-19, -27, 38, 19, 4);
        carve(c, material::silver, 3, 0.5);
    });
}

void pouch(Canvas& c) {
    c.path("M 21 7 L 28 11 L 33 6 L 38 11 L 44 7 L 40 20 C 60 32 60 58 32 58 C 4 58 4 32 24 20 Z");
    carve(c, material::wood, 5, 0.66);
    // The band follows the bag because it lies across its neck, and the coin goes on the front.
    c.box(21, 18, 22, 5, 2.5);
    carve(c, material::red, 1.4, 0.6);
    coin(c, 32, 41, 10);
}

void gear(Canvas& c) {
    // The cog is drawn small around the origin, and the scale of 2.7 applies to the hub as well:
    // its radius of 3 becomes 8.1.
    c.moved(32, 32, 0, 2.7, 2.7, [&] {
        cog(c);
        c.relief(material::silver, 1.1, 0.6);
        c.circle(0, 0, 3).fill(paint::night);
    });
}

void rising(Canvas& c) {
    c.polygon({{32, 5}, {56, 31}, {42, 31}, {42, 58}, {22, 58}, {22, 31}, {8, 31}});
    carve(c, material::jade, 4, 0.64);
}

void redPacket(Canvas& c) {
    c.box(13, 6, 38, 52, 5);
    carve(c, material::red, 2.5, 0.6);
    c.path("M 14 20 C 24 30 40 30 50 20").stroke(paint::brightGold, 1.6);
    coin(c, 32, 29, 8);
}

struct Medal {
    // A medal without a name needs an empty string, not null, because medal() reads the first
    // character.
    const char *picture, *name; // without a name, the medal fills the picture
    Face look;
    Draw sign;
    // Width and height of the square picture; rows that leave it out get 88.
    int side = 88;
};

void medal(Canvas& c, const Medal& m) {
    // A sign has its natural size on a disc of 86. With a name, a side of 88 gives a disc of about
    // 67 and a scale of 0.78, which leaves the lower part for the text. Without one, a side of 56
    // gives a disc of 51 and a scale of 0.59.
    const double diameter = *m.name ? c.width * 0.76 : c.width - 5, scale = diameter / 86;
    const Point centre{c.width / 2, diameter / 2 + (*m.name ? 4 : 1.5)};
    face(c, {centre.x - diameter / 2, centre.y - diameter / 2, diameter, diameter, diameter / 2}, m.look, up);
    // Going back by 32 scaled units puts the middle of the sign on the centre of the disc.
    c.moved(centre.x - 32 * scale, centre.y - 32 * scale, 0, scale, scale, [&] { m.sign(c); });
    if (!*m.name) return;
    // The text is 18 high whatever the medal's size, and its place is measured from the bottom
    // edge. Shadow and outline come before the fill so that they stay behind the letters.
    c.text(sans, 18, {c.width / 2, c.height - 13}, m.name).shadow(paint::black, 2, 0, 1).stroke(outline::brown, 3.4);
    c.fill(Paint::down(c.height - 22, c.height - 4, {{0, paint::white}, {1, paint::brightGold}}));
}

Pictures pictures() {
    constexpr int activity = 80, small = 56, tip = 54;
    // Plain drawing functions and the results of of(), letter() and people() can stand side by
    // side here, because both convert to Draw.
    const Medal medals[] = {
        {"main_role", "角色", blueFace, armour},
        {"main_hero", "英雄", blueFace, helmet},
        {"main_legend", "传世", blueFace, of(sword, material::gold)},
        {"main_growth", "成长", blueFace, rising},
        {"main_bag", "背包", blueFace, pouch},
        {"main_achievement", "成就", blueFace, cup},
        {"main_social", "社交", blueFace, people(2)},
        {"main_settings", "设置", blueFace, gear},
        {"main_forge", "锻造", blueFace, hammer},
        {"main_treasure", "宝物", blueFace, shield},
        {"main_rune", "符文", blueFace, letter("符")},
        {"main_compound", "合成", blueFace, crystal},
        {"main_exchange", "兑换", blueFace, coins},
        {"main_team", "组队", blueFace, people(3)},
        {"main_friend", "好友", blueFace, people(2)},
        {"main_guild", "帮会", blueFace, flag},
        {"main_rank", "排行", blueFace, letter("榜")},
        {"main_mail", "邮件", blueFace, envelope},

        {"main_shop", "商城", amberFace, coins, activity},
        {"main_charge", "充值", redFace, ingot, activity},
        {"main_offline", "离线", jadeFace, of(potion, material::violet), activity},
        {"main_meiribizuo", "日常", jadeFace, scroll, activity},
        {"main_yrewardsBtn", "福利", redFace, redPacket, activity},
        {"main_yrewardsBtn3", "首充", redFace, of(sword, material::gold), activity},
        {"main_xinfuhuodong", "开服", redFace, letter("庆"), activity},
        {"main_hequhuodong", "合服", redFace, letter("合"), activity},
        {"main_hongbao", "红包", amberFace, redPacket, activity},
        {"main_jingcaihuodong", "精彩", violetFace, letter("彩"), activity},
        {"main_quanminjingcai", "竞猜", amberFace, letter("猜"), activity},
        {"main_top_treature", "寻宝", violetFace, chest, activity},
        {"main_top_hvd", "龙城", amberFace, flag, activity},
        {"main_zhizuntequan", "特权", amberFace, letter("尊"), activity},
        {"main_specialringBtn", "特戒", violetFace, ring, activity},
        {"main_qifu", "祈福", jadeFace, letter("福"), activity},
        {"main_yunexplvl", "炼制", amberFace, of(potion, material::red), activity},
        {"main_meirichongzhi", "日充", redFace, ingot, activity},
        {"main_guanwang", "官网", blueFace, scroll, activity},
        {"main_weiduan", "下载", blueFace, chest, activity},
        {"main_pingtai", "平台", redFace, redPacket, activity},
        {"main_bossccha_btn", "首领", redFace, letter("魔"), activity},
        {"yxtu2", "经脉", jadeFace, letter("脉"), activity},
        {"yxtu3", "光翼", jadeFace, letter("翼"), activity},
        {"yxtu4", "天赋", jadeFace, book, activity},
        {"yxtu5", "转生", jadeFace, letter("转"), activity},
        {"yxtu6", "英雄", jadeFace, helmet, activity},

        {"control_hunt", "挂机", amberFace, of(sword, material::silver), 76},
        {"control_pick", "拾取", blueFace, coins, 76},
        {"main_fly", "", jadeFace, boots, 66},
        {"main_clean", "", greyFace, letter("隐"), small},
        {"main_gm", "", greyFace, gear, small},
        {"main_heroBtn0", "", jadeFace, letter("随"), small},
        {"main_heroBtn1", "", redFace, letter("攻"), small},
        {"main_heroBtn4", "", blueFace, letter("守"), small},
        {"gengqiang_jstx", "角色", blueFace, people(1), 64},
        {"gengqiang_yxtx", "英雄", jadeFace, helmet, 64},
        {"zhiye1", "", redFace, letter("战"), 28},
        {"zhiye2", "", blueFace, letter("法"), 28},
        {"zhiye3", "", jadeFace, letter("道"), 28},
        {"bag_full", "", redFace, letter("满"), 34},
        {"safearea", "", jadeFace, letter("安"), 32},
        {"pkarea", "", redFace, letter("战"), 32},

        {"tip_friend", "", amberFace, people(2), tip},
        {"tip_guild", "", amberFace, flag, tip},
        {"tip_team", "", amberFace, people(3), tip},
        {"tip_mail", "", amberFace, envelope, tip},
        {"tip_redpacket", "", amberFace, redPacket, tip},
        {"main_bossTBtn", "", redFace, letter("限"), tip},
    };
    Pictures all;
    for (const Medal& m : medals)
        all.push_back({"ui_control", std::string{m.picture} + "_1", m.side, m.side, [m](Canvas& c) { medal(c, m); }, 3});
    return all;
}

const Painter painter{pictures};
}
}
