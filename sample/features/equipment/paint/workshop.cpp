/*
 * Paints the pictures of two packs, ui_hecheng and ui_xingyun, and one item icon. workshopRoom and
 * workshopDish are the shared parts: a lit background and a round dish, which the larger scenes
 * combine with their own shapes. workshopPictures lists each picture with its size and drawing
 * function, and the Painter at the end receives that list. Coordinates inside the drawings are
 * fixed to those sizes, so a size and its drawing must change together.
 */
#include "kit.h"

namespace {

// The colour is strongest at `light` and has faded to night at the distance `reach`. The light may
// lie outside the picture.
void workshopRoom(Canvas& c, Point light, double reach, Color colour) {
    const Area whole = kit::whole(c, 1, 8);
    c.box(whole).fill(Paint::around(light, reach, {{0, mix(paint::night, colour, 0.42)}, {1, paint::night}}));
    rim(c, whole, 2, material::bronze);
}

// The inner ring lies 7 units inside the edge, so the radius must be larger than that; a dish of
// 68 gets a ring of 61.
void workshopDish(Canvas& c, Point centre, double radius, Color light) {
    c.circle(centre.x, centre.y, radius).glow(faded(light, 0.7), 6).fill(paint::ink).stroke(paint::gold, 2.5);
    c.circle(centre.x, centre.y, radius - 7).stroke(faded(paint::brightGold, 0.35), 1);
}

// These cards overlap on the screen, so the lower part of each is transparent.
void recipeCard(Canvas& c) {
    // The card ends at 160 of the picture's 233 units of height; the rest stays empty for the
    // overlap.
    const Area card{8, 2, c.width - 16, 158, 8};
    ground(c, card, inkGround);
    rim(c, card, 1.5, material::bronze);
    for (const double side : {-1, 1}) c.moved(c.width / 2, 66, 0, side, 1, [&] { cloud(c, {74, 0}, 14, material::bronze); });
}

// Faint, because the client may draw the buttons of the recipe groups over it.
void cauldron(Canvas& c) {
    c.layer(0.55, [&] {
        // The flame comes first because the rim, from 72 to 88, must cover its flat lower edge at
        // 76.
        c.path("M 110 8 C 128 34 146 44 140 76 L 80 76 C 72 54 92 48 94 30 C 104 36 110 26 110 8 Z")
            .glow(paint::flame, 8)
            .fill(Paint::down(8, 76, {{0, paint::flame}, {1, paint::brightGold}}));
        for (const double side : {-1, 1})
            c.moved(110, 0, 0, side, 1, [&] {
                // A leg and a handle for one side, mirrored about x = 110, the middle of the 220
                // wide picture. They precede the belly, which hides the tops of the legs.
                c.path("M 30 160 L 58 150 C 66 176 56 190 66 208 L 44 208 Z").box(58, 46, 20, 34, 6);
                kit::carve(c, material::bronze, 3);
            });
        c.path("M 40 84 L 180 84 C 196 140 160 174 110 174 C 60 174 24 140 40 84 Z");
        kit::carve(c, material::bronze, 9);
        c.box(28, 72, 164, 16, 6);
        kit::carve(c, material::gold, 3);
        cloud(c, {110, 128}, 30);
    });
}

void recipeRow(Canvas& c) {
    workshopDish(c, {191, 85}, 68, paint::azure);
    workshopDish(c, {551, 85}, 68, paint::amber);
    // The arrow points from the left dish to the right one and is symmetrical about their common
    // height of 85: the shaft reaches 11 units up and down, the head 27.
    c.polygon({{311, 74}, {397, 74}, {397, 58}, {435, 85}, {397, 112}, {397, 96}, {311, 96}});
    kit::carve(c, material::gold, 3, 0.6);
}

void blessingStage(Canvas& c) {
    const Point centre{c.width / 2, 205};
    workshopRoom(c, centre, 280, paint::jade);
    c.star(centre.x, centre.y, 122, 92, 8);
    kit::carve(c, material::bronze, 5, 0.45);
    // Eight points stand 45 degrees apart, so a turn of 22.5 puts these points over the notches of
    // the bronze star. There the jade reaches 106 and the bronze 92, so both stars stay visible.
    c.star(centre.x, centre.y, 106, 80, 8, 22.5);
    kit::carve(c, material::jade, 5, 0.4);
    workshopDish(c, centre, 70, paint::amber);
    for (const double side : {-1, 1}) c.moved(centre.x, centre.y, 0, side, 1, [&] { cloud(c, {168, 40}, 28); });
}

Pictures workshopPictures() {
    using namespace kit;
    const Lettering gilded{material::gold, outline::brown};
    Pictures all{
        caption("ui_hecheng", "compoundtitle_1", "合成", 96, 40, gilded),
        {"ui_hecheng", "compoundstage_1", 746, 626,
         [](Canvas& c) {
             // The light sits 14 units below the 626 high picture, so the glow rises from the
             // lower edge and is gone 560 units above its centre, at a height of 80.
             workshopRoom(c, {373, 640}, 560, paint::flame);
         },
         1},
        {"ui_hecheng", "compoundrow_1", 742, 220, recipeRow},
        {"ui_hecheng", "compoundcauldron_1", 220, 220, cauldron},
        {"ui_hecheng", "hcdi1_1", 234, 233, recipeCard},
        {"ui_hecheng", "hec_1", 320, 90, [](Canvas& c) { face(c, whole(c, 4, 8), blueFace, up); }},
        {"ui_hecheng", "hec_selected_1", 320, 90,
         [](Canvas& c) {
             // Same area and state as hec_1; the ground and the colour alone mark the selection.
             face(c, whole(c, 4, 8), {lacquerGround, paint::flame}, up);
         }},
        {"ui_hecheng", "btn_1", 322, 72, [](Canvas& c) { c.box(whole(c, 4, 6)).fill(paint::slate).stroke(paint::steel, 1.2); }},
        {"ui_hecheng", "btn_selected_1", 322, 72,
         [](Canvas& c) { c.box(whole(c, 4, 6)).fill(mix(paint::slate, paint::azure, 0.3)).stroke(paint::gold, 2); }},

        caption("ui_xingyun", "blesstitle_1", "武器祝福", 160, 40, gilded),
        {"ui_xingyun", "blessstage_1", 470, 546, blessingStage},
        {"ui_xingyun", "blesstag_1", 48, 24, [](Canvas& c) { c.box(whole(c, 0, 4)).fill(paint::lacquer); }},
        {"itemicons", "itemicon_25", 64, 64, [](Canvas& c) { potion(c, material::gold); }, 4},
    };
    // Zero has a picture too, so this makes ten, shuzi0_1 to shuzi9_1.
    for (int luck = 0; luck <= 9; ++luck)
        all.push_back(caption("ui_xingyun", "shuzi" + std::to_string(luck) + "_1", std::to_string(luck), 56, 64, gilded));
    return all;
}

const Painter paintsWorkshop{workshopPictures};

}
