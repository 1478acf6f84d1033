/*
 * Lists the publisher's pictures, from a large poster to a small help button, and passes the
 * listing function to a Painter. Scenes are painted from the background forward, with frames and
 * lettering near the end. The red packets of one scene come from a single helper that draws a
 * packet around its own centre, so that it can be placed, scaled and turned freely.
 */
#include "kit.h"
#include "landscape.h"

// Pictures for the promotions of the game's publisher.
namespace {

const std::string publisherPack = "ui_publisher";

const Mood publisherDawn{.sky = {{0, rgb(0x1a2c5a)}, {0.5, rgb(0x6a6fa8)}, {1, rgb(0xf2b98a)}},
                         .light = {560, 150},
                         .radius = 46,
                         .glow = rgb(0xffd9a0),
                         .disc = rgb(0xfff4d6),
                         .haze = rgb(0xc9a0a0),
                         .rock = rgb(0x26304e),
                         .horizon = 330};

void publisherPoster(Canvas& c) {
    sky(c, publisherDawn);
    ridge(c, publisherDawn, {.foot = 350, .height = 200, .width = 150, .far = 0.75, .seed = 7});
    mistBand(c, publisherDawn, 320, 70, 0.7, 9);
    ridge(c, publisherDawn, {.foot = 420, .height = 170, .width = 210, .far = 0.3, .seed = 21});
    pagoda(c, {640, 380}, 190, 5, rgb(0x1c2440), rgb(0xffd27a));
    cranes(c, {420, 110}, 26, paint::white);
    c.text(serif, 62, {250, 170}, "江湖盛会").glow(paint::bronze, 4, 3).relief(material::gold, 3, 0.78);
    c.text(sans, 26, {250, 236}, "官网活动火热进行中").glow(paint::night, 3, 2).fill(paint::cream);
    // The face spans 165 to 335 and 280 to 338, so its centre is (250, 309), the point given to
    // the label. Move both together.
    kit::face(c, {165, 280, 170, 58, 8}, kit::amberFace, kit::up);
    c.text(sans, 24, {250, 309}, "点击前往").fill(paint::cream);
}

void clientGiftScene(Canvas& c) {
    const Area all = kit::whole(c, 1, 8);
    c.box(all).fill(Paint::line({0, 0}, {c.width, 0}, {{0, rgb(0x24508f)}, {0.5, rgb(0x16284a)}, {1, paint::night}}));
    c.star(128, 80, 110, 46, 14).fill(Paint::around({128, 80}, 110, {{0, faded(paint::sky, 0.5)}, {1, faded(paint::azure, 0)}}));
    // At 1.9 the 64 unit chest is about 122 wide, which puts its middle near (128, 80), the centre
    // of the star.
    c.moved(68, 20, 0, 1.9, 1.9, [&] { kit::chest(c); });
    rim(c, all, 2, material::bronze);
}

// The size is a scale factor on a packet of 80 by 112, not a length, and the turn is in degrees.
void redPacketOf(Canvas& c, Point at, double size, double turn) {
    c.moved(at.x, at.y, turn, size, size, [&] {
        c.box(-40, -56, 80, 112, 8)
            .shadow(paint::black, 5, 0, 3)
            .fill(Paint::down(-56, 56, {{0, rgb(0xe8452f)}, {1, rgb(0xa81f1a)}}));
        // The flap's curve dips to y -18 at the middle, where the seal, from -31 to -1, covers its
        // tip. The seal must therefore follow the flap.
        c.path("M -40 -48 C -30 -8 30 -8 40 -48 L 40 -56 L -40 -56 Z").fill(rgb(0xc22a20));
        c.circle(0, -16, 15);
        kit::carve(c, material::gold, 2);
        c.text(serif, 18, {0, -16}, "福").fill(paint::lacquer);
    });
}

void packetsScene(Canvas& c) {
    const Area all = kit::whole(c, 1, 8);
    c.box(all).fill(Paint::around({180, 150}, 900, {{0, rgb(0xb63a24)}, {0.4, rgb(0x6b1a17)}, {1, rgb(0x22090d)}}));
    // The star reaches 250 from y 153, beyond the top and bottom of the 306 high picture, so it is
    // drawn inside the box.
    c.box(all).inside([&] {
        c.star(180, 153, 250, 90, 18)
            .fill(Paint::around({180, 153}, 250, {{0, faded(paint::cream, 0.35)}, {1, faded(paint::amber, 0)}}));
        c.layer(0.2, [&] {
            for (const Point at : {Point{840, 60}, {760, 260}, {520, 280}}) cloud(c, at, 44);
        });
    });
    redPacketOf(c, {106, 178}, 1.05, -16);
    redPacketOf(c, {256, 178}, 1.05, 16);
    // Drawn last, so that the large upright packet overlaps the two tilted ones.
    redPacketOf(c, {180, 156}, 1.45, 0);
    rim(c, all, 2, material::bronze);
}

Pictures publisherPictures() {
    const kit::Lettering gilded{material::gold, kit::outline::brown};
    return {
        {"assets/icon/picture", "publisher_large.jpg", 800, 450, publisherPoster},
        kit::caption(publisherPack, "clientgift_title_1", "下载有礼", 160, 40, gilded),
        {publisherPack, "clientgift_scene_1", 692, 160, clientGiftScene},
        kit::caption(publisherPack, "packets_title_1", "平台红包", 160, 40, gilded),
        {publisherPack, "packets_scene_1", 908, 306, packetsScene},
        {publisherPack, "publisherhelp_1", 56, 56,
         [](Canvas& c) {
             // A margin of 3 leaves 50 of the 56 units, and a corner radius of 25 makes that a
             // circle.
             kit::face(c, kit::whole(c, 3, 25), kit::blueFace, kit::up);
             c.text(sans, 26, {28, 28}, "?").fill(paint::cream);
         }},
    };
}

const Painter paintsPublisher{publisherPictures};

}
