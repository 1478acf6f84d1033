/*
 * Paints the pictures for recycling: three captions on dark strips, ten digits and two glowing
 * orbs of four frames. The captions are finished pictures that onStrip wraps in a wider one.
 */
#include "kit.h"

namespace {

void orb(Canvas& c, double radius) {
    c.circle(70.5, 68, radius * 0.5).glow(paint::amber, radius * 0.22, 2).fill(paint::amber);
    c.circle(70.5, 68, radius * 0.34).glow(paint::white, radius * 0.1).fill(paint::white);
}

// A dark strip behind the words and behind the number that the client writes beside them.
Picture onStrip(Picture words) {
    constexpr int width = 340;
    return {words.pack,
            words.name,
            width,
            words.height,
            [words](Canvas& c) {
                c.box(1, 1, width - 2, words.height - 2, 20).fill(faded(paint::black, 0.85));
                // The caption centres itself on the canvas, here at 170 of 340, so the shift puts
                // its middle at 80 and leaves the right side free.
                c.moved(-90, 0, 0, 1, 1, [&] { words.draw(c); }); // from the middle to the left
            },
            words.detail};
}

Pictures recyclingPictures() {
    using namespace kit;
    const std::string pack = "ui_huishou";
    Pictures all{onStrip(caption(pack, "jyrenwu_1", "人物经验", 140, 44, {material::gold, outline::brown})),
                 onStrip(caption(pack, "jyyingxiong_1", "英雄经验", 140, 44, {material::silver, outline::night})),
                 onStrip(caption(pack, "tequan_1", "特权加成", 140, 44, {material::jade, outline::forest}))};
    // Picture 10 shows the digit 0, since 10 % 10 is 0; the others show their own number.
    for (int digit = 1; digit <= 10; ++digit)
        all.push_back(digits(pack, "jyshuzi" + std::to_string(digit) + "_1", std::to_string(digit % 10), 26, 38,
                             {material::gold, outline::brown}));
    for (int frame = 1; frame <= 4; ++frame) {
        // Gives 0.88, 0.94, 1 and 0.94, so the orb swells and shrinks evenly when the frames
        // repeat.
        const double swell = 1 - 0.06 * std::abs(frame - 3);
        all.push_back({pack, "guangxiao1_" + std::to_string(frame), 141, 136, [swell](Canvas& c) { orb(c, 64 * swell); }});
        all.push_back({pack, "guangxiao2_" + std::to_string(frame), 141, 136, [swell](Canvas& c) { orb(c, 44 * swell); }});
    }
    return all;
}

const Painter paintsRecycling{recyclingPictures};

}
