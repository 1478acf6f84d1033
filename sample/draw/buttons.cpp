/*
 * Paints push buttons, icon buttons and tabs, and lists each in four states. `face` paints the
 * plate that buttons, icon buttons and the chosen tab share. The signs merely add shapes to the
 * path, centred on the origin, and `iconButton` places, turns and paints them. `inStates` turns
 * one drawing function into four pictures whose names end in the number of the state.
 */
#include "kit.h"

namespace kit {
void face(Canvas& c, Area a, const Face& wanted, State state) {
    // Swapped before anything is painted, so a disabled plate loses both the ground and the light
    // of the wanted face.
    const Face& look = state == disabled ? greyFace : wanted;
    // A pressed plate casts its shadow closer, as if it lay nearer to the surface.
    c.box(a).shadow(faded(paint::black, 0.8), 2.5, 0, state == down ? 0.5 : 1.5);
    ground(c, a, look.ground);
    c.box(a).inside([&] {
        const double strength = state == over ? 0.75 : state == down ? 0.25 : state == disabled ? 0.1 : 0.5;
        // A light rising from the lower edge: a unit circle stretched to an ellipse around the
        // middle of that edge. For a button of 170 by 58 the plate is 164 by 52 and the ellipse
        // reaches 90 sideways and 39 up. It is wider than the plate, so it needs the clipping of
        // `inside`.
        c.moved(a.x + a.w / 2, a.y + a.h, 0, a.w * 0.55, a.h * 0.75, [&] {
            c.circle(0, 0, 1).fill(Paint::around({0, 0}, 1, {{0, faded(look.light, strength)}, {1, faded(look.light, 0)}}));
        });
        // The gloss fades to nothing at 60% of the height and so leaves no seam. Its corners can
        // be square, since `inside` already clips them.
        if (state != down)
            c.box(a.x, a.y, a.w, a.h * 0.6, 0)
                .fill(
                    Paint::down(a.y, a.y + a.h * 0.6,
                                {{0, faded(paint::white, 0.26)}, {0.4, faded(paint::white, 0.1)}, {1, faded(paint::white, 0)}}));
    });
    // Moved down by 3, so the dark is thickest under the upper edge and the plate looks sunk.
    if (state == down) c.box(a).innerGlow(faded(paint::black, 0.8), 7, 0, 3);
    rim(c, a, a.h > 44 ? 3 : 2.4, state == disabled ? material::iron : material::gold);
}

void button(Canvas& c, const Face& look, State state) {
    // The plate keeps 2 free above and 4 below, where the shadow falls. The negative radius makes
    // the corners concave.
    face(c, {3, 2, c.width - 6, c.height - 6, c.height > 44 ? -7.0 : -5.0}, look, state);
    // The small buttons, 108 wide, have no room for the ornaments at the sides.
    if (c.width < 130) return;
    const Ramp& metal = state == disabled ? material::iron : material::gold;
    // The second pass starts at the right edge with x reversed, so 13 from the left becomes 13
    // from the right.
    for (const double side : {1.0, -1.0})
        c.moved(side > 0 ? 0 : c.width, 0, 0, side, 1, [&] {
            const double y = c.height / 2 - 1;
            c.polygon({{13, y}, {18, y - 5}, {23, y}, {18, y + 5}})
                .shadow(faded(paint::black, 0.6), 1, 0, 1)
                .relief(metal, 1.2, 0.6);
        });
}

void cross(Canvas& c) { c.path("M -6 -6 L 6 6 M 6 -6 L -6 6").drawn(3.6); }
void plus(Canvas& c) { c.path("M -7.5 0 L 7.5 0 M 0 -7.5 L 0 7.5").drawn(4); }
void minus(Canvas& c) { c.path("M -7.5 0 L 7.5 0").drawn(4); }
void arrow(Canvas& c) { c.path("M -6 -10 L 9 0 L -6 10 L -2.6 0 Z"); }
void back(Canvas& c) { c.path("M 9 7.5 C 9 -1 4 -3.6 -1 -3.6 L -1 -8.5 L -9.5 -0.6 L -1 7 L -1 2.2 C 3.4 2 6.4 3.4 9 7.5 Z"); }
// The ovals reach 9.6 from the centre and the circle 7, so the teeth stand out by 2.6. The hub is
// painted later by `iconButton`.
void cog(Canvas& c) {
    for (int tooth = 0; tooth < 8; ++tooth) c.oval(0, 0, 9.6, 1.9, tooth * 45);
    c.circle(0, 0, 7);
}

void iconButton(Canvas& c, Sign sign, double turn, bool round, const Face& look, State state) {
    const double size = c.width;
    face(c, {2, 1, size - 4, size - 4, round ? size / 2 - 2 : 6}, look, state);
    // The signs are drawn for a picture of 36, so at 54 they grow by 1.5. A pressed sign sits 1
    // lower.
    const double u = size / 36, push = state == down ? 1 : 0;
    c.moved(size / 2, size / 2 - 1 + push, turn, u, u, [&] {
        sign(c);
        c.shadow(faded(paint::black, 0.85), 1, 0, 1).relief(state == disabled ? material::iron : material::gold, 1.1, 0.66);
        // A hub in the last ground colour of `look` makes the cog seem pierced. It has to follow
        // the relief, which would cover it.
        if (sign == cog) c.circle(0, 0, 3).fill(pick(look.ground, 1)).innerGlow(paint::black, 1);
    });
}

// The chosen tab has the state `down`.
void tab(Canvas& c, State state, bool upright) {
    const bool chosen = state == down;
    // A level tab reaches down to the last row of the picture, while an upright one keeps a margin
    // on all sides.
    const Area a = upright ? Area{3, 2, c.width - 5, c.height - 5, 6} : Area{2, 3, c.width - 4, c.height - 3, 6};
    const Face quiet{{{0, rgb(0x2b3d5e)}, {0.5, rgb(0x1c2942)}, {1, rgb(0x121b2e)}}, paint::steel};
    if (chosen) {
        // Passes `up`, because `down` would make the plate look sunk instead of chosen.
        face(c, a, amberFace, up);
    } else {
        ground(c, a, quiet.ground);
        if (state == over) c.box(a).innerGlow(faded(paint::sky, 0.35), 6);
        rim(c, a, 2, material::bronze);
    }
}

void inStates(Pictures& all, const std::string& pack, const std::string& name, int w, int h,
              const std::function<void(Canvas&, State)>& draw) {
    // The lambda copies `draw` and `state`, since it runs after this function has returned.
    for (const State state : {up, over, down, disabled})
        all.push_back({pack, name + "_" + std::to_string(state), w, h, [=](Canvas& c) { draw(c, state); }});
}

Pictures buttons() {
    Pictures all;
    for (const auto& [name, look] : {std::pair{"an1", amberFace}, {"an2", blueFace}, {"an3", redFace}})
        inStates(all, "ui_base", name, 170, 58, [look](Canvas& c, State s) { button(c, look, s); });
    inStates(all, "ui_base", "small1", 108, 42, [](Canvas& c, State s) { button(c, amberFace, s); });
    inStates(all, "ui_base", "small2", 108, 42, [](Canvas& c, State s) { button(c, blueFace, s); });

    struct Icon {
        const char* name;
        Sign sign;
        double turn;
        int size;
        bool round;
        Face look;
    };
    // One arrow serves four directions: it points right at 0 and turns clockwise, so 90 is down.
    for (const Icon& icon : {Icon{"close", cross, 0, 54, true, redFace}, Icon{"back", back, 0, 54, true, blueFace},
                             Icon{"settings", cog, 0, 54, true, blueFace}, Icon{"plus", plus, 0, 40, false, blueFace},
                             Icon{"minus", minus, 0, 40, false, blueFace}, Icon{"right", arrow, 0, 40, false, blueFace},
                             Icon{"down", arrow, 90, 40, false, blueFace}, Icon{"left", arrow, 180, 40, false, blueFace},
                             Icon{"up", arrow, 270, 40, false, blueFace}})
        inStates(all, "ui_base", icon.name, icon.size, icon.size,
                 [icon](Canvas& c, State s) { iconButton(c, icon.sign, icon.turn, icon.round, icon.look, s); });

    inStates(all, "ui_base", "tab", 148, 50, [](Canvas& c, State s) { tab(c, s, false); });
    inStates(all, "ui_base", "sidetab", 54, 132, [](Canvas& c, State s) { tab(c, s, true); });
    for (const auto& [name, look] : {std::pair{"an1_1", amberFace}, {"an2_1", blueFace}})
        all.push_back({"ui_tishimianban", name, 170, 58, [look](Canvas& c) { button(c, look, up); }});
    return all;
}
}
