/*
 * Builds a head: a skin surface with the painted face on its front, two ears, and then hair,
 * ornaments and beard. buildHead() picks the skull, lays the skin over it and hands the same head
 * place to a short-lived Hair, whose build() adds a cap and fringe before the parts of the chosen
 * hairdo. Parts fixed to the head are given in its axes; loose locks and ribbons are computed in
 * the model's axes, so they fall downwards when the head tilts.
 */
#include "Person.h"

namespace {
using Finish = Stuff::Finish;

// Each ring holds a height, the radii in x and z, and a shift forwards that brings out the chin.
// The rings go from crown to chin, and the zero radii at both ends close the surface.
const Rings mansSkull{{7.6, 0, 0},         {6.5, 3.5, 3.8},     {4, 5.4, 5.8},  {0.8, 5.7, 6.1}, {-2.3, 5.25, 5.8, 0.3},
                      {-5, 4.1, 4.6, 1.2}, {-7.3, 1.8, 2.3, 3}, {-7.9, 0, 0, 4}};
const Rings womansSkull{{7.6, 0, 0},           {6.5, 3.5, 3.8},       {4, 5.5, 5.8},    {0.8, 5.8, 6.1}, {-2.3, 5.35, 5.8, 0.3},
                        {-4.7, 3.9, 4.4, 1.4}, {-6.6, 1.6, 2.1, 3.2}, {-7.2, 0, 0, 4.3}};

// Holds references to its arguments, so it must not outlive the call that made it. What its
// patterns need is copied into them.
class Hair {
public:
    Hair(Model& model, const Place& head, const Pose& pose, const Looks& looks, const Costume& costume)
        : model(model), head(head), pose(pose), looks(looks), costume(costume) {}

    void build() {
        cap();
        fringe();
        switch (looks.hairdo) {
        case Hairdo::topknot: topknot(); break;
        case Hairdo::ponytail: ponytail(); break;
        case Hairdo::flowing: topknot(), mane(40); break;
        case Hairdo::lotus: lotus(), mane(44); break;
        case Hairdo::buns: buns(), mane(32); break;
        }
        if (looks.woman) earrings();
        if (looks.beard) beard();
    }

private:
    // A point on the hair's surface. The angle `around` is counted from the front, `down` from the top of the head.
    static Vec scalp(double around, double down, double lift = 0) {
        // With no lift the crown is at 8.5 and the widest part, at `down` 90, has radii of 6.6 and
        // 7. That is about 0.9 outside the skull, which keeps the skin from showing through.
        return Ring{0.9 + (7.6 + lift) * cosine(down), (6.6 + lift) * sine(down), (7 + lift) * sine(down), -0.2}.at(around);
    }

    Stuff strands(double count) const {
        return {.finish = Finish::hair, .pattern = [color = looks.hair, count](double u, double v) {
                    const double streak = noise(u * count, v * 1.5, 2);
                    return mix(mix(color, paint::black, 0.3), mix(color, paint::mist, 0.2), streak);
                }};
    }

    void cap() {
        model.sheet(strands(90), 24, 8, [&](double u, double v) {
            // The angle runs from -180 to 180, which puts the seam at the back. The cap ends at 56
            // degrees over the forehead, 98 at the sides and 140 at the nape.
            const double around = u * 360 - 180, off = std::abs(around);
            return head(scalp(around, v * (56 + 42 * ease(25, 85, off) + 42 * ease(95, 140, off)), -0.15));
        });
    }

    void fringe() {
        for (double side : sides) {
            for (int i = 0; i < 5; ++i) {
                // The parting lies 9 degrees off the middle: the first locks start at 10 and 8 and
                // sweep to 48 and -40. With a beard they end 14 degrees higher.
                const double from = 9 + side * (1 + i * 3), to = side * (44 + i * 12) + 4,
                             end = 94 + i * 4 - (looks.beard ? 14 : 0);
                std::vector<Knot> knots;
                // The lift is 0.8 halfway along and -0.3 at both ends, deeper than the cap's
                // -0.15, so the ends sink into the hair.
                for (double t : {0.0, 0.2, 0.4, 0.6, 0.8, 1.0})
                    knots.push_back({scalp(std::lerp(from, to, sine(t * 90)), std::lerp(50.0 - i * 11, end, t * (0.4 + 0.6 * t)),
                                           1.1 * sine(t * 180) - 0.3),
                                     (1 - t) * (0.6 + 4.2 * t)});
                model.tube(strands(9), head, knots, {0.3, scalp(from, 50 - i * 11)});
            }
            // The wind's share below is multiplied by `drop`, so longer sidelocks swing further.
            const double drop = looks.woman ? 19 : looks.hairdo == Hairdo::flowing ? 16 : 6;
            model.tube(strands(9), head,
                       {{scalp(side * 58, 62), 0.6},
                        {{side * 6, 0, 3.2}, 0.85},
                        {{side * 5.6, -drop * 0.4, 3.6}, 0.65},
                        {Vec{side * 5.6, -drop * 0.75, 5} + pose.wind * (drop * 0.004), 0.45},
                        {Vec{side * 4.6, -drop, 6} + pose.wind * (drop * 0.011), 0}},
                       {0.55});
        }
        model.tube(strands(6), head,
                   {{scalp(8, 48), 0.3}, {scalp(-8, 57, 1.3), 0.5}, {scalp(-22, 73, 0.9), 0.35}, {scalp(-23, 90, 0.2), 0}},
                   {0.5});
    }

    // A lock of hair that leaves the head through `bend`, then hangs down.
    void lock(Vec root, Vec bend, Vec spread, double drop, double width, int number) {
        // Root and bend follow the head, but the knots after them are offset in the model's axes.
        std::vector<Knot> knots{{head(root), width * 0.7}, {head(bend), width}};
        // The length depends on the lock's number and not on the frame, so it does not flicker in
        // an animation.
        const double own = 0.75 + 0.5 * noise(number * 3.7, 0);
        for (double t : {0.3, 0.65, 1.0}) {
            // The factor t keeps the bend still and lets the tip swing most; stronger wind widens
            // the swing.
            const double wave = sine(pose.ripple + number * 50 + t * 330) * t * (1 + length(pose.wind) * 0.14);
            knots.push_back({head(bend) + spread * t + Vec{wave, -drop * own * t + wave * 0.5, -2.5 * t} +
                                 pose.wind * (t * t * own * drop / 34),
                             width * (t < 1 ? 1.15 - t * 0.6 : 0)});
        }
        model.tube(strands(12), knots, {0.6, head.z});
    }

    void mane(double drop) {
        // Eleven locks cover the back from 105 to 255 degrees. They start 1 below the hair's
        // surface, which hides their roots, and the outer ones spread further sideways.
        for (int i = -5; i <= 5; ++i)
            lock(scalp(180 + i * 15, 65, -1), scalp(180 + i * 15, 112, 0.3), {-i * 0.6, 0, -1 - std::abs(i) * 0.6}, drop, 2.3,
                 i + 5);
    }

    void topknot() {
        const Place top = head.moved({0, 8.5, -1.6}).bowed(-14).scaled(0.85);
        model.ball(strands(30), top.moved({0, 2, 0}), {2.5, 2.8, 2.7});
        model.loft(jewels, top, {{-0.4, 3, 3.2}, {0.8, 2.7, 2.9}, {2, 3, 3.2}});
        // Five points of a crown, 36 degrees apart, from 6.6 high in the middle down to 4.4 at the
        // outside.
        for (int i = -2; i <= 2; ++i)
            model.tube(jewels, top.turned(i * 36),
                       {{{0, 0, 3}, 0.9}, {{0, 2.6, 3.3}, 1.15}, {{0, 6.6 - std::abs(i) * 1.1, 2.4}, 0}}, {0.35});
        model.ball(gem, top.moved({0, 1.7, 3.6}), {0.8, 1, 0.6});
        model.tube(jewels, top, {{{-7.5, 1.9, 0}, 0.1}, {{0, 2.2, 0}, 0.4}, {{6.5, 2.5, 0}, 0.45}});
        model.ball(gem, top({6.8, 2.5, 0}), 0.9);
        for (double side : sides) ribbon(top({side * 2.5, 0.5, -2.5}), side);
    }

    void lotus() {
        const Place top = head.moved({0, 8.3, -1.2}).bowed(-8);
        model.ball(strands(30), top.moved({0, 2.6, -1}), {3.1, 4.2, 2.8});
        // The outer petals are pinker and set further back, so the middle one lies in front.
        for (int i = -3; i <= 3; ++i)
            model.tube({mix(paint::white, paint::rose, 0.12 * std::abs(i)), Finish::skin},
                       top.moved({0, -0.4, 3 - 0.35 * std::abs(i)}).tilted(i * 25),
                       {{{}, 0.5}, {{0, 2.8, 0.6}, 1.35}, {{0, 5.8, 0.2}, 0}}, {0.3});
        model.ball(gem, top({0, 0.3, 3.9}), 0.95);
        // The comma keeps both calls in the loop, so each side gets a hairpin and a ribbon.
        for (double side : sides) hairpin(head.sided(side)), ribbon(top({side * 2.5, 0.5, -2.5}), side);
    }

    void hairpin(const Place& half) {
        model.tube(jewels, half, {{{3, 7, -2}, 0.35}, {{10, 8.2, -1.5}, 0.25}});
        for (int bead = 0; bead < 4; ++bead)
            model.ball(bead == 3 ? gem : jewels, half({10, 8.2 - bead * 1.2, -1.5}), bead == 3 ? 0.7 : 0.42);
    }

    void ponytail() {
        const Place tie = head.moved({0, 7.6, -3.2}).bowed(-30);
        model.loft(jewels, tie, {{-0.5, 2.5, 2.5}, {1.6, 1.8, 1.8}, {3.4, 2.3, 2.3}});
        model.ball(gem, tie({0, 1.5, 2}), 0.9);
        // For negative odd numbers i % 2 is -1, so the locks trail back by 1, 3 or 5 and do not
        // lie in one sheet.
        for (int i = -3; i <= 3; ++i)
            lock({0, 9.6, -4}, {i * 0.7, 12.6 - std::abs(i) * 0.5, -8.5}, {i * 1.1, 0, -3.0 - i % 2 * 2}, looks.woman ? 42 : 31,
                 2.1, i + 3);
        for (double side : sides) {
            ribbon(tie({side * 1.5, 1, -1}), side);
            std::vector<Knot> circlet;
            // Both halves start at the middle of the forehead, at 63 degrees, rise to about 58
            // over the temples and drop to about 70 at the sides.
            for (double around : {0, 25, 55, 90})
                circlet.push_back({scalp(side * around, 63 - 9 * sine(around * 2) + around * 0.08, 1.3), 0.4});
            model.tube(jewels, head, circlet);
            for (int i = 0; i < 3; ++i) // a wing-shaped ornament at each side of the forehead
                model.tube(
                    jewels, head.sided(side),
                    {{scalp(82, 72, 0.6), 0.5}, {scalp(90, 64, 1.6 + i * 0.4), 0.8}, {{8.6 + i * 1.1, 10.5 - i * 2.2, -2}, 0}},
                    {0.4});
        }
        model.ball(gem, head.moved(scalp(0, 62, 1.6)), {0.8, 1.1, 0.6});
    }

    void buns() {
        for (double side : sides) {
            const Place half = head.sided(side);
            // The last knot returns close to the first, so the tube makes a loop of hair.
            model.tube(strands(20), half,
                       {{{0.6, 7, -1.5}, 1.6},
                        {{1.6, 11.6, -2}, 1.7},
                        {{4.6, 13, -2.4}, 1.7},
                        {{6.2, 9.8, -2.4}, 1.6},
                        {{3.4, 6, -2}, 1.5}});
            const Place flower = half.moved(scalp(62, 46, 1.5)).turned(35);
            for (int petal = 0; petal < 5; ++petal)
                model.ball({costume.shawl.value_or(costume.sash), Finish::skin}, flower.tilted(petal * 72).moved({0, 1.2, 0}),
                           {0.85, 1.1, 0.4});
            model.ball(jewels, flower({0, 0, 0.4}), 0.65);
            hairpin(half);
        }
        for (int i = -2; i <= 2; ++i)
            model.tube(jewels, head.moved({0, 7.8, 2.6}).tilted(i * 27),
                       {{{}, 0.4}, {{0, 2.4, 0.3}, 0.85}, {{0, 5.4 - std::abs(i) * 0.6, 0}, 0}}, {0.4});
        model.ball(gem, head({0, 8.4, 3.7}), 1);
    }

    // `from` is a point of the model. The square root carries the ribbon out early, half of its 6
    // units after a quarter of its length, while the fall is even. The side's 60 degrees keep the
    // two ribbons out of step.
    void ribbon(Vec from, double side) {
        std::vector<Knot> knots;
        for (double t : {0.0, 0.25, 0.5, 0.75, 1.0})
            knots.push_back(
                {from +
                     Vec{side * 6 * std::sqrt(t), -24 * t + sine(pose.ripple + t * 500 + side * 60) * 2 * t, -7 * std::sqrt(t)} +
                     pose.wind * (1.2 * t * t),
                 t < 1 ? 0.6 : 0.15});
        model.tube({costume.sash, Finish::silk}, knots, {0.2});
    }

    void earrings() {
        for (double side : sides) model.ball(gem, head.moved({side * 6, -4.6, 0.6}), {0.45, 0.9, 0.45});
    }

    void beard() {
        model.tube(strands(20), head, {{{0, -5.8, 4}, 2.4}, {{0, -9, 5.6}, 2.9}, {{0, -14, 7}, 1.9}, {{0.5, -20, 7.4}, 0}},
                   {0.6});
        for (double side : sides)
            model.tube(strands(6), head.sided(side), {{{0.2, -4, 6.2}, 0.5}, {{2.4, -4.8, 5.9}, 0.8}, {{3.6, -9.5, 5.6}, 0}});
    }

    Model& model;
    const Place& head;
    const Pose& pose;
    const Looks& looks;
    const Costume& costume;
    // These initialisers read `costume`, so they must stay declared after it. Both of its values
    // must be set, as they are dereferenced unchecked.
    const Stuff jewels = metal(*costume.jewels), gem = gemstone(*costume.gem);
};
}

void buildHead(Model& model, const Place& head, const Pose& pose, const Looks& looks, const Costume& costume,
               const Canvas& face) {
    const Rings& skull = looks.woman ? womansSkull : mansSkull;
    // The skull and the face are captured by reference, so the canvas must live until the model is
    // painted.
    const Stuff features{.finish = Finish::skin, .pattern = [&skull, &face, skin = looks.skin](double u, double v) {
                             // Ten canvas points make one unit, with the head's origin at the
                             // canvas middle. The point (2.6, -0.9) reads (96, 89), where
                             // paintFace() centres an eye. The nose is left out here, so its bump
                             // does not shift the features.
                             const Vec at = spline(skull, v).at(u * 360 - 180);
                             return std::abs(u - 0.5) > 0.25 ? skin
                                                             : face.at(face.width / 2 + at.x * 10, face.height / 2 - at.y * 10);
                         }};
    model.sheet(features, 28, 18, [&](double u, double v) {
        Vec at = spline(skull, v).at(u * 360 - 180);
        // The bump peaks at 0.7 for x 0 and y -3. It fades out at 0.95 to each side, slowly up to
        // y 0.5 and quickly down to -3.9, which gives a long bridge and a short underside.
        if (at.z > 0) at.z += 0.7 * ease(0.95, 0, std::abs(at.x)) * ease(0.5, -3, at.y) * ease(-3.9, -3, at.y); // the nose
        return head(at);
    });
    for (double side : sides)
        model.ball({looks.skin, Finish::skin}, head.moved({side * 5.8, -1.5, 0}).turned(-side * 25), {0.6, 1.7, 1.1});
    Hair{model, head, pose, looks, costume}.build();
}
