#include "Picture.h"
#include "ornaments.h"
#include "space.h"

namespace {
void magicShield(Canvas& c, double phase, Color color) {
    const Point heart{c.width / 2, c.height / 2 - 42};
    c.circle(heart.x, heart.y, 58)
        .fill(Paint::around(
            heart, 58, {{0.55, faded(color, 0.04)}, {0.9, faded(color, 0.4 + 0.1 * sine(phase * 360))}, {1, faded(color, 0)}}));
    for (double turn : {0, 120, 240})
        c.arc(heart.x, heart.y, 53, turn + phase * 120, turn + phase * 120 + 50)
            .drawn(1.6)
            .glow(color, 2)
            .fill(faded(paint::white, 0.8));
}

// Opens under the caster's feet and fades.
void castCircle(Canvas& c, double phase) {
    const Color light = faded(rgb(0x7cc8ff), 1 - phase * phase);
    const double r = 30 + 26 * phase;
    onGround(c, phase * 60, [&] {
        c.circle(0, 0, r).circle(0, 0, r * 0.82).drawn(2).glow(light, 3).fill(light);
        for (double turn : {0, 45})
            c.moved(0, 0, turn, 1, 1, [&] { c.box(-r * 0.58, -r * 0.58, r * 1.16, r * 1.16).stroke(light, 1.6); });
    });
}

// Their timings stand in magicinfo.xml.
Pictures spells() {
    Pictures all;
    for (int frame = 0; frame < 6; ++frame) {
        const std::string number = "00" + std::to_string(frame + 1), guard = "magic/magic_2004/2004";
        const double t = frame / 6.0;
        all.push_back({guard, "last_" + number, 124, 208, [t](Canvas& c) { magicShield(c, t, rgb(0xffc860)); }});
        all.push_back({guard, "beaten_" + number, 124, 208, [t](Canvas& c) { magicShield(c, t, rgb(0xff6a40)); }});
        all.push_back({"magic/magic_2002/2002", "start_" + number, 132, 80, [t](Canvas& c) { castCircle(c, t); }});
    }
    return all;
}

const Painter paintsSpells{spells};
}
