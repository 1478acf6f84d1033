/*
 * Builds a dressed person as sheets in a Model. Person::build lets a Tailor make body and clothes
 * from the skeleton, looks and costume, then adds the head with the face painted in the
 * constructor. Clothes are laid over two surfaces, onChest above the waist and onSkirt below it,
 * and a `lift` keeps one layer outside another. Patterns stay in the model after the Tailor is
 * gone, so they hold copies of what they need.
 */
#include "Person.h"

namespace {
using Finish = Stuff::Finish;

// Rings from the hips up to the neck, so v = 0 is the lowest. Both chests have seven rings at
// similar heights, which lets belt, coat and armour use the same v for men and women.
const Rings mansChest{{-5, 7.2, 5.2},   {0.5, 6.7, 4.9},        {7, 7.9, 5.5, 0.3}, {13, 9.2, 6, 0.5},
                      {18.6, 9.6, 4.8}, {21.6, 5.6, 3.6, -0.3}, {23.4, 2.7, 2.8}};
const Rings womansChest{{-5, 6.4, 4.7},   {1.5, 4.9, 3.9},      {7.5, 5.7, 4.3, 0.3}, {12.6, 7, 5.8, 1.2},
                        {18.4, 7.7, 3.9}, {21, 4.4, 2.9, -0.3}, {22.8, 2.1, 2.2}};

Color darker(Color c, double by) { return mix(c, rgb(0x120a18), by); }

// A pattern of embroidered curls: 1 on the threads, 0 between them.
double curls(double x, double y) {
    // Every second row is shifted by half a cell. dx and dy are measured from the middle of the
    // cell, and the curl fades out before r reaches 0.5, so neighbouring cells meet without a
    // visible edge.
    const double row = std::floor(y), dx = fraction(x + row / 2) - 0.5, dy = y - row - 0.5, r = std::hypot(dx, dy);
    return ease(0.2, 0.7, std::sin(r * 30 + std::atan2(dy, dx))) * ease(0.47, 0.4, r);
}

// A woven border: `across` goes from 0 to 1 over its width, and `along` is a length in units of that width.
Color border(Color trim, double along, double across) {
    // The outer 14 hundredths on either side are plain gold lines; the curls lie between them.
    if (std::abs(across - 0.5) > 0.36) return rgb(0xf0cd7a);
    return mix(trim, rgb(0xf0cd7a), 0.6 * curls(along, across));
}

// Cloth whose colour changes from `top` to `bottom`. `hem` and `edge` are the widths of the borders at its bottom and sides.
Stuff woven(Color top, Color bottom, Color trim, double repeats, double hem, double edge = 0) {
    // The hem is tested first, so it runs through at the lower corners. With a hem of 0.1, v =
    // 0.95 lies in the middle of the border. `hem` must not be 0, as it is a divisor; an `edge` of
    // 0 gives no side borders.
    return {.finish = Finish::silk, .pattern = [=](double u, double v) {
                if (v > 1 - hem) return border(trim, u * repeats * 3, (1 - v) / hem);
                if (const double in = std::min(u, 1 - u); in < edge) return border(trim, v / hem, in / edge);
                const Color dye = mix(top, bottom, ease(0.25, 0.95, v));
                return mix(dye, rgb(0xfbe9b8), 0.24 * ease(0.3, 0.85, v) * curls(u * repeats, v * 0.4 / hem));
            }};
}

Stuff scales(const Ramp& sheen, double columns, double rows) {
    return metal(sheen, [=](double u, double v) {
        // Rows are shifted by half a scale, as on a fish. Brightness rises from 0.62 at the upper
        // end of a scale towards its lower end, and falls to 0.4 of that at the rounded rim.
        const double row = std::floor(v * rows), x = fraction(u * columns + row / 2) * 2 - 1, y = v * rows - row;
        const double light = (0.62 + 0.5 * y) * (1 - 0.6 * ease(0.8, 1, std::hypot(x * 0.85, y * 0.95)));
        return Color{light, light, light};
    });
}

// Holds references to its arguments, so it may not outlive them. Only `model` is changed.
class Tailor {
public:
    Tailor(Model& model, const Skeleton& bones, const Looks& looks, const Costume& costume)
        : model(model), bones(bones), looks(looks), costume(costume) {}

    // coat, armour, cape and shawl read their optional part of the costume unchecked, so these
    // tests must stay.
    void dress() {
        torso();
        skirts();
        belt();
        for (int i : {0, 1}) leg(i), arm(i), hand(i);
        if (costume.coat) coat();
        if (costume.armour) armour();
        if (costume.cape) cape();
        if (costume.shawl) shawl();
    }

private:
    // Angle 0 is the front and `lift` the distance from the body.
    Vec onChest(double angle, double v, double lift) const { return bones.chest(spline(chest, v).at(angle, lift)); }

    // A point on the skirt. `t` is 0 at the waist and 1 at the ankles.
    Vec onSkirt(double angle, double t, double lift) const {
        const Vec out = bones.hips.way({sine(angle), 0, cosine(angle)});
        // The upper 0.14 of the skirt stays level with the top of the legs, and the rest follows
        // them down: t = 0.57 is halfway. `hang` moves from the waist's outline to that around the
        // legs, and is complete at t = 0.24.
        const double down = std::max(0.0, (t - 0.14) / 0.86), hang = sine(std::min(1.0, t / 0.24) * 90);
        const Vec right = bones.legs[0].at(down), left = bones.legs[1].at(down), apart = (left - right) * 0.5;
        // The angle has whole factors, so the folds at -180 and 180 degrees agree and the skirt
        // closes at the back. They grow with t, which keeps the waist smooth.
        const double fold = sine(angle * 9 + 60 * sine(angle * 4 + t * 120)) * 1.6 * t +
                            sine(angle * 2 + pose.ripple + t * 200) * t * t * length(pose.wind) * 0.09;
        // The tanh draws each point towards the leg on its own side, and gradually from one to the
        // other in front and behind. With the legs apart the cloth spans them instead of
        // splitting.
        const Vec around = between(right, left, 0.5) + apart * std::tanh(dot(apart, out) * 0.5) +
                           out * (4.9 + 4 * t + 5 * t * t * t + lift + fold);
        const Vec waist = bones.chest(spline(chest, 0.14).at(angle, lift * 0.4));
        // Cloth on the side to which the wind blows is carried along most; the side facing the
        // wind stays against the legs.
        const double lee = ease(-0.5, 0.8, dot(out, unit(pose.wind)));
        Vec at = between(waist, around, hang) + pose.wind * (t * t * lee * (0.6 + lift * 0.2));
        // The height is set separately, because it has to leave the waist sooner (by t = 0.14)
        // than the outline widens.
        at.y = std::lerp(waist.y, around.y, std::min(1.0, t / 0.14)) + pose.wind.y * t * t * lee;
        return at;
    }

    // Takes about one column for 9 degrees. `point` shortens the sides: with 0.2 they end at 80
    // percent of the length, so the lower edge comes to a point in the middle.
    void panel(const Stuff& stuff, double from, double to, double length, double lift, double point = 0) {
        model.sheet(stuff, 4 + static_cast<int>((to - from) / 9), 9, [&](double u, double v) {
            return onSkirt(std::lerp(from, to, u), v * length * (1 - point * std::abs(2 * u - 1)), lift);
        });
    }

    // The robe's left side lies over its right side.
    void torso() {
        // The pattern works in the chest's own measures, before the pose. Two slanting lines meet
        // at height 14.5 in front: more than 1.8 inside both is skin, then comes a white
        // undergarment, then the lapel 4.4 wide. At x = 0, height 17 is skin, 15 is white and 13
        // is lapel. `rings` can be a reference, as it names one of the constant chests above.
        const Stuff robe{.finish = Finish::silk, .pattern = [&rings = chest, c = costume, skin = looks.skin](double u, double v) {
                             const Vec at = spline(rings, v).at(u * 360 - 180);
                             if (at.z < 0) return at.y > 21.5 ? c.trim : c.robe;
                             const double over = at.y - 14.5 - at.x * 1.7, under = at.y - 14.5 + at.x * 1.7;
                             const double in = over > 0 ? std::min(over, under) : over,
                                          lapel = over > 0 && under < 0 ? under : in;
                             if (in > 1.8) return darker(skin, 0.04);
                             if (in > 0) return rgb(0xf7f2e8);
                             return lapel > -4.4 ? border(c.trim, at.y / 2.4, -lapel / 4.4) : c.robe;
                         }};
        model.loft(robe, bones.chest, chest);
        const double neck = looks.woman ? 1.9 : 2.6;
        // Starts inside the chest and ends inside the head, so that no gap opens when the head
        // turns.
        model.tube(skin, {{bones.chest({0, 18.5, 0.9}), neck * 1.35},
                          {bones.chest({0, 21.8, 0.3}), neck * 1.25},
                          {bones.head.origin, neck},
                          {bones.head({0, 4, 0}), neck}});
    }

    void skirts() {
        const double length = costume.length;
        // `hem` counts as a part of the panel, so dividing by the length keeps the border equally
        // wide on short and long robes: at length 0.5 it is 0.12 of the panel, still 0.06 of the
        // whole skirt.
        panel(woven(costume.robe, costume.hem, costume.trim, 10, 0.06 / length), -180, 180, length, 0);
        panel(woven(mix(costume.sash, costume.trim, 0.3), costume.sash, costume.trim, 1.5, 0.05, 0.13), -16, 16,
              std::min(0.8, length + 0.14), 2, 0.1);
    }

    void belt() {
        // With armour the belt must lie outside the breastplate, which is lifted by 0.8.
        const double top = looks.woman ? 0.31 : 0.26, lift = costume.armour ? 1.5 : 0.8;
        model.sheet({costume.sash, Finish::silk}, 16, 3,
                    [&](double u, double v) { return onChest(u * 360, std::lerp(0.1, top, v), lift); });
        for (double v : {0.1, top}) {
            // The hoops follow the belt's two edges, so the ring is widened by the same lift.
            const Ring ring = spline(chest, v);
            model.hoop(jewels, bones.chest, {ring.y, ring.wide + lift, ring.deep + lift, ring.forward}, 0.38);
        }
        const Place buckle{onChest(0, (0.1 + top) / 2, lift), bones.chest.x, bones.chest.y, bones.chest.z};
        brooch(buckle, costume.armour ? 3 : 2.1);
        if (costume.armour) return;
        for (double side : sides) { // cords with a gem and a tassel
            // Lifted by 3 to hang in front of the panels, which are lifted by 2 at most here.
            auto at = [&](double t) { return onSkirt(side * 36, t, 3); };
            model.tube({costume.sash}, {{at(0.02), 0.3}, {at(0.15), 0.3}, {at(0.36), 0.3}});
            model.ball(gem, Place{at(0.28 + side * 0.03)}, {1.5, 1.5, 0.7});
            model.tube({costume.sash, Finish::silk}, {{at(0.35), 0.4}, {at(0.39), 0.85}, {at(0.52), 1.1}});
        }
    }

    void brooch(const Place& place, double size) {
        model.ball(jewels, place, {size, size * 0.9, size * 0.4});
        model.ball(gem, place.moved({0, 0, size * 0.3}), Vec{0.52, 0.52, 0.35} * size);
        // The two side hooks end in a radius of 0, which closes them to a point.
        for (double side : sides)
            model.tube(jewels, place.sided(side).scaled(size),
                       {{{0.6, -0.3, 0}, 0.3}, {{1.4, 0, -0.1}, 0.3}, {{1.9, 0.7, -0.3}, 0}}, {0.5});
    }

    void leg(int i) {
        const Limb& leg = bones.legs[i];
        const double g = girth;
        const Stuff boot{costume.boots, Finish::silk};
        // A longer robe hides the legs, so trousers and greaves are left out and the boot starts
        // only at 0.85.
        if (costume.length < 0.8) {
            model.tube({costume.trousers},
                       {{leg.at(0.1), 3.9 * g}, {leg.at(0.3), 4.3 * g}, {leg.joint, 3.5 * g}, {leg.at(0.64), 2.9 * g}},
                       {.folds = 0.06});
            // y points from the ankle up to the knee; the negative heights below therefore run
            // down the shin.
            const Place shin = Place::pointing(leg.at(0.58), leg.joint - leg.end);
            model.hoop(jewels, shin, {0, 3.6 * g, 3.6 * g}, 0.5);
            if (costume.armour) {
                model.tube(jewels, shin, {{{0, -4, 3.2 * g}, 0}, {{0, 2, 3.5 * g}, 2.9 * g}, {{0, 8.5, 3.8 * g}, 0}}, {0.5});
                model.loft(scales(*costume.armour, 9, 9), shin,
                           {{0, 3.6 * g, 3.8 * g}, {-6, 3.9 * g, 4 * g}, {-17, 2.8 * g, 3 * g}});
                model.tube(jewels, shin, {{{0, -1, 3.8 * g}, 1.9 * g}, {{0, -8, 3.9 * g}, 1.4 * g}, {{0, -17, 3.1 * g}, 0.8 * g}},
                           {0.5});
                model.hoop(jewels, shin, {-17, 3 * g, 3.2 * g}, 0.7);
            }
        }
        model.tube(boot, {{leg.at(costume.length < 0.8 ? 0.58 : 0.85), 3.4 * g}, {leg.at(0.88), 2.7 * g}, {leg.end, 2.4 * g}});
        model.ball({rgb(0xd8d0c2)}, bones.feet[i].moved({0, -3.4, 2.6 * g}), {3 * g, 0.9, 6.2 * g});
        // The foot runs along z, almost the default `face` of a Section, which couldn't give a
        // direction across it. Hence {0, 1, 0}. The radius of 0 closes heel and toe.
        model.tube(boot, bones.feet[i],
                   {{{0, -1.6, -3}, 0},
                    {{0, -1.3, -1.6}, 2.6 * g},
                    {{0, -1.7, 3}, 2.6 * g},
                    {{0, -2.3, 6.4 * g}, 1.8 * g},
                    {{0, -0.9, 9 * g}, 0}},
                   {1, {0, 1, 0}});
    }

    void arm(int i) {
        const Limb& arm = bones.arms[i];
        const Color cloth = costume.coat.value_or(costume.robe);
        const double g = girth, hang = costume.sleeves;
        // Sleeves begin inside the chest, so the shoulder stays covered when the arm moves.
        const Knot collarbone{bones.chest({sides[i] * 4.5 * g, 19.3, 0}), 2.2 * g};
        model.tube(skin, {{arm.at(0.7), 1.9 * g}, {arm.at(0.95), 1.4 * g}});
        // A wide sleeve hangs lower towards the wrist: 0.3, 0.8 and finally the whole of `hang`.
        // It ends here with a return, as bracers belong only to narrow sleeves.
        if (hang > 0) {
            model.tube(woven(cloth, costume.coat ? cloth : costume.hem, costume.trim, 4, 0.1),
                       {collarbone,
                        {arm.at(0.03), 3.1 * g},
                        {arm.at(0.25), 3.5 * g},
                        {arm.joint, 3.9 * g, hang * 0.3},
                        {arm.at(0.7), 4.4 * g, hang * 0.8},
                        {arm.at(0.85), 4.8 * g, hang}},
                       {.folds = 0.09});
            // The white inner sleeve reaches 0.89 and the outer one 0.85, so a rim of it shows.
            model.tube({rgb(0xf7f2e8)}, {{arm.at(0.7), 3 * g}, {arm.at(0.89), 2.8 * g, hang * 0.4}}, {.folds = 0.08});
            return;
        }
        model.tube({cloth, Finish::silk},
                   {collarbone, {arm.at(0.03), 3.4 * g}, {arm.at(0.28), 3.4 * g}, {arm.joint, 3 * g}, {arm.at(0.66), 2.3 * g}},
                   {.folds = 0.07});
        const Stuff bracer = costume.armour ? metal(*costume.armour) : Stuff{costume.boots, Finish::silk};
        model.tube(bracer, {{arm.at(0.6), 2.9 * g}, {arm.at(0.75), 2.5 * g}, {arm.at(0.9), 1.9 * g}});
        // Position and radius repeat the ends of the bracer, and must change along with it.
        for (auto [t, radius] : {std::pair{0.6, 2.9 * g}, {0.9, 1.9 * g}})
            model.hoop(jewels, Place::pointing(arm.at(t), arm.end - arm.joint), {0, radius, radius}, 0.45);
    }

    // The fingers point along y and close towards z.
    void hand(int i) {
        const Limb& arm = bones.arms[i];
        const bool open = pose.open[i];
        const Vec along = arm.end - arm.joint;
        // A closed hand 0 turns its palm at right angles to both blade and forearm, so that the
        // fingers close around the grip. The other closed hand has a fixed direction.
        const Vec palm = open ? Vec{0, 1, 0.5} : i == 0 ? cross(pose.blade, along) * -1 : Vec{-1, 0, -0.4};
        const Place hand = Place::pointing(arm.end, along, palm).sided(-sides[i]).scaled(girth * 1.05);
        model.ball(skin, hand.moved({0, -0.4, -0.5}), {2, 2.3, 1.1});
        for (int finger = 0; finger < 4; ++finger) {
            // The reach is longest near the middle: 4.0 for the first finger, 4.8 for the third.
            // It matters only for an open hand.
            const double x = finger * 0.95 - 1.45, reach = 4.9 - 0.5 * std::abs(finger - 1.8);
            const Vec knuckle = open ? Vec{x * 1.3, 3.2, -0.3} : Vec{x, 2.2, 0.5},
                      tip = open ? Vec{x * 1.6, reach, 1.1} : Vec{x, 0.4, 1.7};
            // The extra knot, 0.4 beyond the tip with radius 0, rounds off the finger.
            model.tube(skin, hand, {{{x, 0.8, -0.7}, 0.6}, {knuckle, 0.55}, {tip, 0.45}, {tip + unit(tip - knuckle) * 0.4, 0}});
        }
        model.tube(skin, hand,
                   {{{1, -1.5, 0}, 0.85}, {{2.4, -0.2, 0.7}, 0.62}, {open ? Vec{3.3, 1.4, 1.2} : Vec{1.6, 1.2, 1.8}, 0.3}});
    }

    void coat() {
        const Color cloth = *costume.coat;
        model.sheet(woven(cloth, cloth, costume.trim, 0, 0.1, 0.05), 20, 10, [&](double u, double v) {
            // Half the opening in front, in degrees: 54 at the top, narrowing to 32 from v = 0.35
            // down. The sheet goes around the back from one edge to the other.
            const double gap = 32 + 22 * ease(0.35, 0, v);
            return onChest(std::lerp(gap, 360 - gap, u), 0.99 - v * 0.87, 0.55);
        });
        // Ends 0.05 above the robe, so the robe's hem shows below it.
        panel(woven(cloth, darker(mix(cloth, costume.hem, 0.35), 0.1), costume.trim, 9, 0.06, 0.035), 44, 316,
              costume.length - 0.05, 2);
        model.sheet(woven(costume.trim, costume.trim, costume.trim, 2, 0.7), 12, 3, [&](double u, double v) { // a standing collar
            // Open in front from -50 to 50 degrees. The sine makes the collar highest at the nape
            // and about a third as high at its ends.
            return bones.chest(
                Ring{21 + v * 4.2 * sine(20 + u * 140), (4 + v * 1.2) * girth, (3.6 + v * 1.2) * girth, -0.5}.at(50 + u * 260));
        });
        for (int i : {0, 1})
            for (int layer : {0, 1}) { // stiff shoulder pieces whose edges curl up
                const Place shoulder = bones.chest.sided(sides[i]).moved({3.6 * girth, 22.3 - layer * 1.5, 0}).scaled(girth);
                model.sheet(woven(costume.trim, costume.trim, costume.sash, 1, 0.2, 0.1), 8, 6, [&](double u, double v) {
                    // `w` runs from front to back. The piece is 30 percent shorter at its corners,
                    // which also hang down, while the cube of v bends up only the outer part. The
                    // lower layer is longer and bends less.
                    const double w = 2 * u - 1, out = v * (11 + layer * 1.2) * (1 - 0.3 * w * w);
                    return shoulder({out, 0.8 - out * 0.16 + (2.4 - layer * 1.8) * v * v * v * (1 - w * w) - 4.6 * w * w,
                                     w * (5.9 - 1.4 * v)});
                });
            }
    }

    void armour() {
        const Ramp& plates = *costume.armour;
        model.sheet(scales(plates, 26, 11), 18, 10,
                    [&](double u, double v) { return onChest(u * 360 - 180, 0.8 - v * 0.62, 0.8); });
        for (double side : sides) {
            std::vector<Knot> strap, rib;
            // `strap` rises from the middle of the chest to the shoulder, `rib` runs around under
            // the arm. Both start at angle 0, close to the brooch added below.
            for (double t : {0.0, 0.3, 0.65, 1.0}) {
                strap.push_back({onChest(side * 48 * t, 0.56 + 0.27 * t * t, 1.2), 0.75});
                rib.push_back({onChest(side * 95 * t, 0.44 - 0.08 * sine(t * 180) + 0.08 * t, 1.1), 0.55});
            }
            model.tube(jewels, strap), model.tube(jewels, rib);
            const double length = std::min(costume.length - 0.08, 0.44);
            // A plain plate below the scales, 5 degrees wider on each side and 0.03 longer, so
            // that it shows as a metal rim around them.
            panel(metal(*costume.jewels), side * 78 - 52, side * 78 + 52, length + 0.03, 1.5, 0.2);
            panel(scales(plates, 9, 8), side * 78 - 47, side * 78 + 47, length, 2.1, 0.2);
        }
        brooch({onChest(0, 0.52, 1.2), bones.chest.x, bones.chest.y, bones.chest.z}, 3.2 * girth);
        model.hoop({costume.cape.value_or(costume.sash), Finish::silk}, bones.chest.moved({0, 21.8, 0.2}).bowed(16),
                   {0, 4.2 * girth, 3.9 * girth}, 1.6 * girth);
        for (int i : {0, 1}) pauldron(i);
    }

    void pauldron(int i) {
        const Limb& arm = bones.arms[i];
        // Follows the upper arm, so the plates turn with a raised arm, but leans outwards to keep
        // clear of the neck.
        const Vec up = unit(arm.root - arm.joint) + bones.chest.way({sides[i] * 0.9, 0.7, 0});
        const Place top = Place::pointing(arm.root, up, bones.chest.z).sided(sides[i]).scaled(girth);
        for (int layer = 0; layer < 3; ++layer) {
            // Each plate lies 2.3 further out than the one before, is tilted 11 degrees more and
            // has a smaller scale: 1, 0.9, 0.8.
            const Place plate = top.moved({layer * 2.3, 0.9 - layer * 0.5, 0}).tilted(layer * 11).scaled(1 - layer * 0.1);
            model.loft(metal(*costume.armour), plate, {{4.3, 0, 0}, {3.6, 3, 2.9}, {1.8, 4.9, 4.6}, {0, 5.7, 5.2}});
            model.hoop(jewels, plate, {0, 5.7, 5.2}, 0.6);
        }
        model.tube(jewels, top, {{{-0.5, 4, 0}, 1.8}, {{0.8, 7, 0}, 1.1}, {{-0.8, 10.5, 0}, 0}}, {0.6});
        model.ball(gem, top({0, 3, 4.3}), 1.15);
    }

    void cape() {
        model.sheet(woven(*costume.cape, darker(*costume.cape, 0.25), darker(*costume.cape, 0.5), 7, 0.045), 28, 12,
                    [&](double u, double v) {
                        const double w = 2 * u - 1, gust = length(pose.wind);
                        // The upper edge follows the back of the shoulders. Folds and wind both
                        // vanish at v = 0, so the cape stays attached there.
                        const Vec from = bones.chest({w * 8.5 * girth, 21.5 - 1.5 * w * w, -5 + 2.5 * w * w});
                        const double fold = sine(u * 1500 + 70 * sine(v * 200 + u * 400)) * 2.1 * v +
                                            sine(pose.ripple + v * 400 + u * 200) * gust * 0.13 * v;
                        // The square root takes the cloth away from the back quickly at first, so
                        // it clears the body before it falls.
                        return from + Vec{w * 13 * v, -68 * v + fold * 0.6, -(9 - 3 * w * w) * std::sqrt(v) + fold} +
                               pose.wind * (1.5 * v * v);
                    });
    }

    void shawl() {
        std::vector<Knot> knots;
        for (int i : {0, 1}) {
            const double side = sides[i], wave = sine(pose.ripple + side * 50);
            const Vec elbow = bones.arms[i].at(0.56), out = bones.chest.x * side;
            // One half, from behind the back over the elbow to the hanging end. Later knots get
            // more wind, so the ends fly furthest.
            const std::vector<Knot> half{{bones.chest({side * 9, 12, -10}) + pose.wind * 0.2, 1.8},
                                         {elbow + out * 4 + Vec{0, 4, -4}, 1.7},
                                         {elbow + out * 5.5 + Vec{0, -4, 2}, 1.5},
                                         {elbow + out * (5 + wave) + Vec{0, -19, -1} + pose.wind * 0.25, 2.3},
                                         {elbow + out * (12 - 2 * wave) + Vec{0, -33, -3} + pose.wind * 0.6, 1.6},
                                         {elbow + out * (10 + 2 * wave) + Vec{0, -45, -4} + pose.wind, 2.5},
                                         {elbow + out * 17 + Vec{0, -54, -4} + pose.wind * 1.4, 1.2}};
            // The first half is reversed, so the shawl is a single tube from one end across the
            // back to the other, and v = 0.5 lies behind the back.
            if (i == 0) knots.assign(half.rbegin(), half.rend());
            else knots.insert(knots.end(), half.begin(), half.end());
        }
        // White around the back, the dye towards the ends. The cosine is near 1 or -1 at the two
        // long edges of the flat tube, which get a light stripe.
        model.tube({.finish = Finish::silk,
                    .pattern =
                        [dye = *costume.shawl](double u, double v) {
                            return mix(dye, paint::white,
                                       0.55 * ease(0.42, 0.1, std::abs(v - 0.5)) +
                                           0.4 * ease(0.85, 0.95, std::abs(cosine(u * 360))));
                        }},
                   knots, {.flat = 0.2, .folds = 0.12});
    }

    Model& model;
    const Skeleton& bones;
    const Looks& looks;
    const Costume& costume;
    // This and the fields below are initialised from `bones`, `looks` and `costume`, so they must
    // be declared after them.
    const Pose& pose = bones.pose;
    const Rings& chest = looks.woman ? womansChest : mansChest;
    const double girth = looks.woman ? 0.82 : 1;
    const Stuff skin{looks.skin, Finish::skin}, jewels = metal(*costume.jewels), gem = gemstone(*costume.gem);
};
}

// At map scale the head and the face are drawn larger. The face is painted once here and used
// again by each build.
Person::Person(const Looks& looks, const Costume& costume, Scale scale)
    : looks(looks), costume(costume), headSize(scale == Scale::map ? 1.28 : 1.02),
      face(paintFace(looks, scale == Scale::map ? 1.25 : 1)) {}

Skeleton Person::skeleton(const Pose& pose) const { return {pose, looks.woman ? 7.7 : 9.6, 3.8}; }

void Person::build(Model& model, const Skeleton& bones) const {
    // The Tailor lasts for this statement only.
    Tailor{model, bones, looks, costume}.dress();
    buildHead(model, bones.head.scaled(headSize).moved({0, 6.5, 0.4}), bones.pose, looks, costume, *face);
}
