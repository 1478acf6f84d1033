/*
 * Paints the animations of the spells frame by frame. Each effect is a function of a canvas and a
 * phase, which starts at 0 and stays below 1. addStage and addBlow turn such functions into
 * numbered pictures in the atlases of a spell, and the list in spells says which effect, size and
 * number of frames belong to which id. Effects are built from shared parts, above all the glowing
 * orb, and get their irregular shapes from scatter. Loops must end where they began, while single
 * effects fade out towards the last frame.
 */
#include "Picture.h"
#include "ornaments.h"
#include "space.h"

namespace {
// Made to loop: the glow pulses through one full circle, and the three arcs turn by 120 degrees,
// after which each is where its neighbour started.
void magicShield(Canvas& c, double phase, Color color) {
    // In a picture of 124 by 208 the middle is (62, 62), so the radius of 58 leaves 4 units at the
    // top and at the sides.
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

void castCircle(Canvas& c, double phase, Color color) {
    // The square keeps the light strong at first and lets it fade quickly at the end: 0.75 at half
    // time, about 0.31 in the last of six frames.
    const Color light = faded(color, 1 - phase * phase);
    const double r = 30 + 26 * phase;
    onGround(c, phase * 60, [&] {
        c.circle(0, 0, r).circle(0, 0, r * 0.82).drawn(2).glow(light, 3).fill(light);
        // Two squares, turned by 45 degrees against each other, form a star. Their corners lie at
        // 0.58 times the root of 2, about 0.82 of r, and so touch the inner circle.
        for (double turn : {0, 45})
            c.moved(0, 0, turn, 1, 1, [&] { c.box(-r * 0.58, -r * 0.58, r * 1.16, r * 1.16).stroke(light, 1.6); });
    });
}

// The creature's feet are in the middle of each picture, except in the projectiles and the lightning.
Point feet(const Canvas& c) { return {c.width / 2, c.height / 2}; }
Point chest(const Canvas& c) { return {c.width / 2, c.height / 2 - 46}; }
// Depends on index and seed alone, not on the phase, so a particle keeps its own deviation through
// the frames. Different seeds give one particle independent values.
double scatter(int index, unsigned seed) { return noise(index * 7.31, 0.5, 1, seed); }

void orb(Canvas& c, Point at, double radius, Color color, double strength) {
    // White in the middle, coloured at about a third of the radius and transparent at the edge, so
    // that overlapping orbs melt together without visible borders.
    const Ramp light{{0, faded(paint::white, strength)}, {0.35, faded(color, strength * 0.85)}, {1, faded(color, 0)}};
    c.circle(at.x, at.y, radius).fill(Paint::around(at, radius, light));
}

void bladeTrail(Canvas& c, double phase, int direction, double spread, Color color) {
    // Direction 0 points to -90 degrees, 2 to 0 and 4 to 90. The head starts at 35 percent of the
    // spread and reaches its end at a phase of about 0.54; in the remaining frames the trail just
    // fades.
    const double ahead = direction * 45 - 90, head = ahead - spread / 2 + spread * std::min(1.0, 0.35 + phase * 1.2);
    const Color light = faded(color, 1 - phase * phase);
    // The lower vertical scale flattens the circle of the swing.
    c.moved(feet(c).x, feet(c).y - 36, 0, 1, 0.7, [&] {
        // The strands go inwards from radius 74 to 53, and each is thinner and shorter than the
        // one before and 4 degrees further behind.
        for (int strand = 0; strand < 4; ++strand)
            c.arc(0, 0, 74 - strand * 7, head - spread * (0.75 - strand * 0.15), head - strand * 4)
                .drawn(5 - strand)
                .glow(light, 4)
                .fill(faded(paint::white, light.a));
    });
}

// Projectiles point up: the client turns them.
void fireball(Canvas& c, double phase) {
    // Counts down so that the large, bright head is painted last, over its tail. Puff 0 has radius
    // 21 and doesn't sway; puff 7 has radius 7, lies 56 lower and sways most.
    for (int puff = 7; puff >= 0; --puff)
        orb(c, {c.width / 2 + puff * 0.7 * sine(phase * 360 + puff * 80), 24.0 + puff * 8}, 21 - puff * 2, paint::flame,
            1 - puff / 9.0);
}

void flyingTalisman(Canvas& c, double phase) {
    // Rocks by up to 7 degrees to each side, one full swing per loop.
    c.moved(c.width / 2, c.height / 2, 7 * sine(phase * 360), 1, 1, [&] {
        c.box(-8, -20, 16, 40, 1).glow(paint::amber, 5).fill(rgb(0xf6d663));
        c.path("M 0 -15 L 0 14 M -5 -10 L 5 -10 M -5 -3 L 5 1 L -5 6 L 4 11").stroke(paint::cinnabar, 1.6);
    });
}

void blast(Canvas& c, double phase, Color color) {
    const Point at = chest(c);
    orb(c, at, 26 + 34 * phase, color, 1 - phase);
    for (int spark = 0; spark < 12; ++spark) {
        // The sparks start 30 degrees apart. Seed 1 shifts the angle and seed 2 the distance, so
        // the ring looks uneven but each spark flies straight outwards.
        const double angle = spark * 30 + 25 * scatter(spark, 1), far = (18 + 44 * phase) * (0.6 + 0.5 * scatter(spark, 2));
        orb(c, {at.x + far * cosine(angle), at.y + far * sine(angle)}, 7 - 4 * phase, color, 1 - phase * phase);
    }
}

void iceSpikes(Canvas& c, double phase) {
    // Full height is reached at a phase of 0.325, which is the third of six frames.
    const double grown = std::min(1.0, 0.35 + phase * 2);
    // Opaque until a phase of about 0.58; then the last two of six frames have 0.8 and 0.4. The
    // layer fades the spikes as a whole, so they don't shine through one another.
    c.layer(std::min(1.0, 2.4 * (1 - phase)), [&] {
        // The outer, shorter spikes come first, so that the two long ones stand in front. Only the
        // height is scaled, from the feet, so they grow out of the ground.
        for (const auto& [lean, length] : {std::pair{-32, 36}, {28, 40}, {-10, 62}, {10, 48}})
            c.moved(feet(c).x + lean / 3.0, feet(c).y, lean, 1, grown, [&, tip = -double(length)] {
                c.polygon({{0, tip}, {7, -12}, {0, 2}, {-7, -12}}).glow(paint::sky, 3).relief(material::blue, 3, 0.75);
            });
    });
}

void poisonCloud(Canvas& c, double phase) {
    for (int puff = 0; puff < 9; ++puff) {
        // Nine puffs at steps of 40 degrees make a full ring, which widens, turns and rises with
        // the phase.
        const Point at{chest(c).x + (14 + 20 * phase) * cosine(puff * 40 + phase * 70),
                       chest(c).y + 26 * sine(puff * 97) - 16 * phase};
        // The opacity starts at about 0.34, not at 0, so the cloud is visible in the first frame.
        // It is strongest near a phase of 0.42.
        const Color green = faded(mix(rgb(0x3f9a2c), rgb(0xb4e84a), scatter(puff, 3)), 0.8 * sine(25 + phase * 155));
        c.circle(at.x, at.y, 22).fill(Paint::around(at, 22, {{0, green}, {1, faded(green, 0)}}));
    }
}

void risingLight(Canvas& c, double phase, Color color, double height) {
    // Runs from 20 towards 180 degrees: visible at once, brightest in the middle and gone where
    // the phase would be 1.
    const double strength = sine(20 + phase * 160);
    onGround(c, 0, [&] {
        c.circle(0, 0, 26 + 22 * phase).drawn(3).glow(faded(color, strength), 4).fill(faded(paint::white, strength));
    });
    for (int mote = 0; mote < 16; ++mote) {
        const double up = height * (0.35 * scatter(mote, 4) + 0.75 * phase * (0.4 + scatter(mote, 5)));
        // The limit keeps the motes inside the picture. For a height of 228 the feet are at 114,
        // and the highest mote reaches 104 + 8 = 112 above them. A larger height argument needs a
        // taller picture.
        orb(c, {feet(c).x + 32 * cosine(mote * 67 + phase * 140), feet(c).y - std::min(up, height)}, 8, color, strength);
    }
}

void levelUp(Canvas& c, double phase) {
    const Color light = faded(paint::amber, 0.3 * sine(10 + phase * 170));
    // The three columns lie on top of one another, so their light adds up towards the middle.
    for (const double half : {34, 24, 12})
        c.box(feet(c).x - half, 6, 2 * half, feet(c).y, half).fill(Paint::down(6, feet(c).y, {{0, faded(light, 0)}, {1, light}}));
    risingLight(c, phase, paint::amber, 150);
}

void groundFire(Canvas& c, double phase, double size) {
    onGround(c, 0, [&] { orb(c, {0, 0}, 36 * size, paint::cinnabar, 0.6); });
    for (int puff = 0; puff < 18; ++puff) {
        // The puffs are evenly spread over one life, and fmod starts a puff again at the bottom
        // when its life ends: puff 9 has age 0.5 at first and 0 at half time. This closes the
        // loop. The fire also narrows upwards, as the factor falls from 1.2 to 0.4.
        const double age = std::fmod(phase + puff / 18.0, 1.0), across = 44 * (scatter(puff, 6) - 0.5) * (1.2 - age * 0.8);
        // The strength falls to 0 at the end of a life, so the jump back to the bottom isn't seen.
        orb(c, {feet(c).x + across * size, feet(c).y - 2 - 46 * age * size}, (15 - 10 * age) * size, paint::flame,
            0.7 * (1 - age * age));
    }
}

// The bolt runs from the caster up. The client turns it to the target and stretches it.
void lightning(Canvas& c, double phase) {
    constexpr double toCaster = 25; // the client puts the caster this far above the picture's middle
    std::vector<Point> bends;
    // Nine bends at even heights, from 4 down to 95 in a picture of 240. The phase goes into the
    // seed, unlike elsewhere, so that the bolt jumps to another shape in each frame.
    for (int bend = 0; bend <= 8; ++bend)
        bends.push_back(
            {c.width / 2 + 26 * (scatter(bend, unsigned(phase * 9)) - 0.5), 4 + bend * (c.height / 2 - toCaster - 4) / 8});
    c.curve(bends, false).drawn(2.5).glow(paint::sky, 4).fill(paint::white);
}

using Frame = std::function<void(Canvas&, double phase)>;

// Adds the pictures STAGE001, STAGE002 and so on to the atlas of this spell.
void addStage(Pictures& all, int magic, const std::string& stage, int frames, Point size, const Frame& paintFrame) {
    const std::string id = std::to_string(magic);
    // The number has three digits: frame 0 becomes "001" and frame 9 "010". This holds for up to
    // 99 frames. The phase is frame / frames, so the last frame stays below 1 and a loop doesn't
    // show its first picture twice.
    for (int frame = 0; frame < frames; ++frame)
        all.push_back({"magic/magic_" + id + '/' + id, stage + (frame < 9 ? "00" : "0") + std::to_string(frame + 1), int(size.x),
                       int(size.y), [=](Canvas& c) { paintFrame(c, double(frame) / frames); }, 1});
}

// One atlas for each of five directions. The client mirrors them for the other three.
void addBlow(Pictures& all, int magic, double spread, Color color) {
    const std::string pack = "magic_" + std::to_string(magic);
    for (int direction = 0; direction < 5; ++direction) {
        // The direction is part of both the atlas and the picture names. The first frame of
        // direction 3 is "start_301" in an atlas that ends in "_start_3".
        const std::string stage = "start_" + std::to_string(direction);
        // The frame has a single digit after the 0, so a blow can't have more than nine frames in
        // this scheme.
        for (int frame = 0; frame < 6; ++frame)
            all.push_back({"magic/" + pack + '/' + pack + '_' + stage, stage + '0' + std::to_string(frame + 1), 176, 200,
                           [=](Canvas& c) { bladeTrail(c, frame / 6.0, direction, spread, color); }, 1});
    }
}

// The timings are in magicinfo.xml.
Pictures spells() {
    Pictures all;
    // The middle number is the spread in degrees: a narrow thrust of 70, a wide sweep of 220 and a
    // swing of 140.
    addBlow(all, 1001, 70, paint::sky);
    addBlow(all, 1003, 220, paint::amber);
    addBlow(all, 1004, 140, paint::flame);

    const std::pair<int, Color> casts[] = {{2002, rgb(0x7cc8ff)}, {2005, paint::sky},  {2008, paint::flame}, {3001, paint::leaf},
                                           {3002, paint::amber},  {3004, paint::jade}, {3005, paint::violet}};
    // The function keeps its own copy of the pair, because it runs long after the loop.
    for (const auto& cast : casts)
        addStage(all, cast.first, "start_", 6, {132, 80}, [=](Canvas& c, double t) { castCircle(c, t, cast.second); });
    // Both states of the shield share one painter and differ in colour alone.
    addStage(all, 2004, "last_", 6, {124, 208}, [](Canvas& c, double t) { magicShield(c, t, rgb(0xffc860)); });
    addStage(all, 2004, "beaten_", 6, {124, 208}, [](Canvas& c, double t) { magicShield(c, t, rgb(0xff6a40)); });

    addStage(all, 2002, "fly_", 3, {48, 96}, fireball);
    addStage(all, 3002, "fly_", 3, {48, 64}, flyingTalisman);
    addStage(all, 2002, "bomb_", 6, {148, 240}, [](Canvas& c, double t) { blast(c, t, paint::flame); });
    addStage(all, 2005, "bomb_", 6, {148, 240}, [](Canvas& c, double t) { blast(c, t, paint::azure); });
    addStage(all, 3002, "bomb_", 6, {148, 240}, [](Canvas& c, double t) { blast(c, t, paint::amber); });
    addStage(all, 2105, "bomb_", 6, {88, 144}, iceSpikes);
    addStage(all, 3001, "bomb_", 6, {120, 228}, poisonCloud);
    addStage(all, 3004, "bomb_", 6, {120, 228}, [](Canvas& c, double t) { risingLight(c, t, paint::leaf, 104); });
    addStage(all, 10000, "bomb_", 12, {120, 328}, levelUp);

    // The fire grows through 0.3, 0.53 and 0.77 to the loop's size of 1, then shrinks through 0.8,
    // 0.53 and 0.27. Keep the three stages in step if a size changes, or the fire jumps between
    // them.
    addStage(all, 2008, "g_s_", 3, {88, 120}, [](Canvas& c, double t) { groundFire(c, t, 0.3 + t * 0.7); });
    addStage(all, 2008, "g_", 6, {88, 120}, [](Canvas& c, double t) { groundFire(c, t, 1); });
    addStage(all, 2008, "g_e_", 3, {88, 120}, [](Canvas& c, double t) { groundFire(c, t, 0.8 - t * 0.8); });
    addStage(all, 9999, "lock_", 3, {48, 240}, lightning);
    return all;
}

const Painter paintsSpells{spells};
}
