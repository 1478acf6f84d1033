/*
 * Lists the pictures of the red packets and passes the listing function to a Painter: the card, a
 * coin to grab, numbered place coins and the prizes. Shapes are set on the canvas first and then
 * carved, filled or stroked by the calls that follow, so a shape and its finish must stay
 * together. The coin changes with the button state that inStates hands to it.
 */
#include "kit.h"

// Pictures for the red packets: gifts of money that every player on the server can grab.
namespace {

const std::string packetPack = "ui_hongbao";

// The client draws the sender's portrait over the round seal.
void packetCard(Canvas& c) {
    const Area all = kit::whole(c, 1, 14);
    c.box(all).fill(Paint::down(0, c.height, {{0, rgb(0xc23a2c)}, {0.4, rgb(0x9a2019)}, {1, rgb(0x5c0f0f)}}));
    c.box(all).inside([&] {
        c.layer(0.2, [&] {
            for (const Point at : {Point{50, 250}, {280, 300}, {60, 430}, {276, 500}, {150, 566}}) cloud(c, at, 40);
        });
        // The path stays current after its shadow, so the next statement fills and strokes this
        // same flap.
        c.path("M 0 0 L 330 0 L 330 170 C 290 222 40 222 0 170 Z").shadow(paint::black, 8, 0, 4);
        c.fill(Paint::down(0, 190, {{0, rgb(0xd8503a)}, {1, rgb(0xa82a1e)}})).stroke(paint::gold, 2);
    });
    rim(c, all, 3);
    // The client's portrait goes over this spot, so centre and radius cannot change here alone.
    c.circle(165, 94, 56);
    kit::carve(c, material::gold, 4, 0.6);
    c.text(serif, 64, {165, 94}, "福").fill(paint::lacquer);
}

void grabCoin(Canvas& c, kit::State state) {
    const Point centre{c.width / 2, c.height / 2};
    // A pressed coin shrinks by 4 to look pushed in. Hovering keeps the size and alters only the
    // carving; a disabled coin keeps it too but turns to iron.
    const double radius = state == kit::down ? 70 : 74;
    c.circle(centre.x, centre.y, radius);
    kit::carve(c, state == kit::disabled ? material::iron : material::gold, 6, state == kit::over ? 0.72 : 0.62);
    c.circle(centre.x, centre.y, radius - 12).stroke(state == kit::disabled ? paint::steel : paint::deepGold, 2);
    c.text(serif, 76, centre, "抢").fill(state == kit::disabled ? paint::night : paint::lacquer);
}

// Needs a place of at least 1. Places 4 to 10 share the last metal, iron.
void placeCoin(Canvas& c, int place) {
    const Ramp* const metals[] = {&material::gold, &material::silver, &material::bronze, &material::iron};
    const Ramp& metal = *metals[std::min(place, 4) - 1];
    c.circle(c.width / 2, c.height / 2, 20);
    kit::carve(c, metal, 3, 0.62);
    c.text(serif, 22, {c.width / 2, c.height / 2}, std::to_string(place)).fill(pick(metal, 0));
}

void prize(Canvas& c, const std::function<void(Canvas&)>& icon) {
    const Point centre{c.width / 2, c.height / 2};
    c.star(centre.x, centre.y, 62, 30, 16)
        .fill(Paint::around(centre, 62, {{0, faded(paint::amber, 0.7)}, {1, faded(paint::amber, 0)}}));
    // The 64 unit icon grows to 96, which with 16 on either side fills the 128 of the picture.
    c.moved(16, 16, 0, 1.5, 1.5, [&] { icon(c); });
}

Pictures packetPictures() {
    constexpr int placeCount = 10;
    Pictures all{
        kit::caption(packetPack, "redpackettitle_1", "全服红包", 160, 40, {material::gold, kit::outline::brown}),
        {packetPack, "redpacketcard_1", 330, 590, packetCard},
    };
    kit::inStates(all, packetPack, "redpacketgrab", 160, 160, grabCoin);
    kit::inStates(all, packetPack, "redpackethelp", 56, 56,
                  [](Canvas& c, kit::State state) { kit::button(c, kit::amberFace, state); });
    for (int place = 1; place <= placeCount; ++place)
        all.push_back(
            {packetPack, "paiming" + std::to_string(place) + "_1", 48, 48, [place](Canvas& c) { placeCoin(c, place); }});
    // The explicit type turns the three functions into one kind of callable. The lambda copies the
    // icon because the list is gone after the loop.
    for (int number = 0;
         const auto& icon : std::initializer_list<std::function<void(Canvas&)>>{kit::ingot, kit::chest, kit::coins})
        all.push_back(
            {packetPack, "redpacketprize" + std::to_string(++number) + "_1", 128, 128, [icon](Canvas& c) { prize(c, icon); }});
    return all;
}

const Painter paintsRedPackets{packetPictures};

}
