/*
 * Turns an action and a picture number into a pose, and a pose into the joints that models are
 * built on. `poseAt` chooses the source: some poses are calculated from the picture number, others
 * are read from tables. A Skeleton then works from the hips up to the head and lets `reach` find
 * elbows and knees, so a pose states where hands and feet are and the limbs follow.
 */
#include "Pose.h"

namespace {
// Four pictures make one breath: `breath` is 0, 1, 0, -1. The feet keep their default places, so
// the knees take up the movement of the hips between 52.85 and 53.55.
Pose standing(int picture) {
    const double breath = sine(picture * 90);
    Pose pose{
        .lean = -breath, .wind = {0.6 * cosine(picture * 90), 0, -1.5}, .ripple = picture * 90.0, .wings = 0.3 + 0.15 * breath};
    pose.hips.y += 0.35 * breath - 0.3;
    for (Vec& hand : pose.hands) hand.y += 0.6 * breath;
    return pose;
}

Pose walking(const Moment& moment) {
    // At pictures 0 and 3 both feet are on the ground and farthest apart, 1.5 times `advance`
    // before and behind, so the hips sink to let the legs reach.
    const double swing = cosine(moment.picture * 60), dip = moment.picture % 3 == 0 ? moment.advance * 0.25 : 0;
    Pose pose{.hips = {0, 52.5 - dip, 0}, .twist = -7 * swing, .lean = 3, .wind = {0, 0, -5}, .ripple = moment.picture * 60.0};
    for (int i : {0, 1}) {
        pose.feet[i] = footfall(moment.picture + 3 * i, 4, moment.advance, 6, 0) + Vec{sides[i] * 4.5, 0, 0};
        // The sign from `sides` makes a hand swing against the foot on its own side: at picture 0
        // the right foot is in front and the right hand is back at z = -6.
        pose.hands[i] = {sides[i] * 13, 52.5 - dip, 3 + sides[i] * 9 * swing};
    }
    return pose;
}

Pose running(const Moment& moment) {
    // A foot is planted for two pictures here, so both are in the air at pictures 2 and 5, where
    // `bounce` is highest.
    const double swing = cosine(moment.picture * 60 + 50), bounce = std::array{-2.5, -1.5, 1.0}[moment.picture % 3];
    Pose pose{.hips = {0, 51 + bounce, 1},
              .twist = -13 * swing,
              .lean = 15,
              .blade = {-0.45, -0.12 - 0.1 * swing, -0.85},
              .wind = {0, 6, -17},
              .ripple = moment.picture * 120.0,
              .wings = -0.4 + 0.12 * bounce};
    for (int i : {0, 1}) pose.feet[i] = footfall(moment.picture + 3 * i, 2, moment.advance, 16, 17) + Vec{sides[i] * 4, 0, 0};
    pose.hands = {{{-15, 58 + bounce, -1 - 9 * swing}, {11.5, 63 + bounce + 4 * swing, 9 + 13 * swing}}};
    return pose;
}

// The attack, cast and guarding poses share these feet, so that the soles stay put while the body
// moves.
constexpr std::array<Vec, 2> braced{{{-8, 0, -10}, {8, 0, 11}}};

// The right hand starts high behind the body, goes over and comes down in front, while the hips
// sink from 50 to 45. The last pose returns part of the way. The picture is the index, so it must
// be 0 to 4.
const Pose attack[] = {
    {.hips = {0, 50, -3},
     .twist = -35,
     .lean = -6,
     .feet = braced,
     .hands = {{{-17, 90, -9}, {9, 70, 17}}},
     .blade = {0.1, 0.55, -0.8},
     .wings = 0.4},
    {.hips = {0, 50.5, 1},
     .twist = -12,
     .lean = 5,
     .feet = braced,
     .hands = {{{-11, 99, 11}, {14, 66, 11}}},
     .blade = {-0.15, 1, 0.15},
     .wind = {0, 1, -5},
     .wings = 0.9},
    {.hips = {0, 47, 5},
     .twist = 22,
     .lean = 19,
     .feet = braced,
     .hands = {{{-6, 69, 38}, {19, 60, -4}}},
     .blade = {0.05, 0.1, 1},
     .wind = {-3, 5, -13},
     .ripple = 90,
     .wings = -0.2},
    {.hips = {0, 45, 6},
     .twist = 42,
     .lean = 25,
     .feet = braced,
     .hands = {{{8, 51, 30}, {19, 61, -9}}},
     .blade = {0.7, -0.5, 0.55},
     .wind = {-6, 4, -9},
     .ripple = 180,
     .wings = -0.5},
    {.hips = {0, 48, 3},
     .twist = 18,
     .lean = 14,
     .feet = braced,
     .hands = {{{-4, 54, 23}, {17, 58, 0}}},
     .blade = {0.3, -0.3, 0.9},
     .wind = {-2, 1, -3},
     .ripple = 270},
};

const Pose cast[] = {
    {.hips = {0, 50, -1},
     .twist = 15,
     .lean = 4,
     .feet = braced,
     .hands = {{{-14, 60, 10}, {2, 72, 11}}},
     .open = {false, true},
     .blade = {-0.2, 0.8, 0.5}},
    {.hips = {0, 51.5, -2},
     .twist = 22,
     .lean = -6,
     .feet = braced,
     .hands = {{{-19, 68, 8}, {14, 94, 2}}},
     .open = {false, true},
     .blade = {-0.3, 1, 0.2},
     .wind = {0, 4, -3},
     .ripple = 70,
     .wings = 0.6},
    {.hips = {0, 52, -1},
     .twist = 8,
     .lean = -9,
     .nod = -12,
     .feet = braced,
     .hands = {{{-23, 72, 2}, {11, 106, 5}}},
     .open = {false, true},
     .blade = {-0.5, 1, 0},
     .wind = {0, 8, -7},
     .ripple = 140,
     .wings = 1},
    {.hips = {0, 48, 4},
     .twist = -30,
     .lean = 14,
     .feet = braced,
     .hands = {{{-21, 60, -6}, {5, 76, 39}}},
     .open = {false, true},
     .blade = {-0.5, 0.1, -0.8},
     .wind = {0, 7, -16},
     .ripple = 210,
     .wings = 0.2},
    {.hips = {0, 49, 3},
     .twist = -22,
     .lean = 9,
     .feet = braced,
     .hands = {{{-19, 57, -3}, {6, 72, 32}}},
     .open = {false, true},
     .blade = {-0.6, -0.3, -0.6},
     .wind = {0, 2, -7},
     .ripple = 280},
};

Pose beaten(int picture) {
    const double blow = std::array{1.0, 0.7, 0.25}[picture];
    Pose pose{.hips = {0, 52.5 - 2 * blow, -5 * blow},
              .twist = 12 * blow,
              .lean = -19 * blow,
              .nod = -16 * blow,
              .wind = {0, 2 * blow, 5 * blow},
              .wings = blow};
    for (int i : {0, 1}) pose.hands[i] = {sides[i] * (14 + 5 * blow), 54 + 9 * blow, 4};
    return pose;
}

Pose guarding(int picture) {
    const double breath = 0.6 * sine(picture * 120);
    return {.hips = {0, 49 + breath, 0},
            .twist = -18,
            .lean = 8,
            .feet = braced,
            .hands = {{{-13, 60 + breath, 13}, {10, 67 + breath, 17}}},
            .blade = {0.05, 0.65, 0.75},
            .wind = {0, 0, -3},
            .ripple = picture * 120.0,
            .wings = 0.2 * breath};
}

// The pose itself is upright: creatures.cpp lays the dead figure down.
const Pose fallen{.look = 35,
                  .feet = {{{-9, 1, 0}, {6, 6, 0}}},
                  .hands = {{{-27, 63, -2}, {25, 88, -2}}},
                  .open = {false, true},
                  .blade = {-0.45, -0.9, 0},
                  .wind = {3, 0, 4},
                  .wings = 1};
}

// The joint lies beside the middle of the line from root to end. With bones of 15 and ends 24
// apart, `out` is the root of 225 - 144, which is 9. If the end is out of reach, the 0.2 keeps the
// root real: the limb is stretched almost straight and still ends where the pose wants it.
Limb reach(Vec root, Vec end, double bone, Vec bend) {
    const double half = length(end - root) / 2, out = std::sqrt(std::max(0.2, bone * bone - half * half));
    return {root, between(root, end, 0.5) + across(bend, unit(end - root)) * out, end};
}

Skeleton::Skeleton(const Pose& pose, double shoulderWidth, double hipWidth) : pose(pose) {
    // Each part passes on just a position to the next, not its axes. So the hips' share of the
    // twist is not added to the chest's, and the head does not turn with the chest.
    hips = Place{pose.hips}.turned(pose.twist * 0.4).bowed(pose.lean * 0.3).tilted(-pose.sway);
    chest = Place{hips({0, 8, 0})}.bowed(pose.lean).turned(pose.twist).tilted(pose.sway);
    head = Place{chest({0, 24.5, 0.3})}.turned(pose.look).bowed(pose.nod).tilted(-pose.sway * 0.6);
    for (int i : {0, 1}) {
        const double side = sides[i];
        arms[i] = reach(chest({side * shoulderWidth, 18.3, 0}), pose.hands[i], 15, chest.way({side * 0.6, -0.6, -0.7}));
        legs[i] = reach(hips({side * hipWidth, 0, 0}), pose.feet[i] + Vec{0, 4, 0}, 24.8, {side * 0.2, 0.1, 1});
        const double hanging = ease(0, 10, pose.feet[i].y) * (pose.feet[i].z < 0 ? 65 : 10);
        feet[i] = Place{legs[i].end}.turned(side * 12).bowed(hanging);
    }
}

Vec footfall(int picture, int planted, double advance, double lift, double kick) {
    picture %= 6;
    const double front = (planted - 1) * advance / 2;
    // The planted foot goes back by `advance` per picture, which cancels the figure's travel. With
    // 4 planted and an advance of 10, z is 15, 5, -5, -15.
    if (picture < planted) return {0, 0, front - picture * advance};
    // The values 0 and 1 would be the last and the first planted picture. With 4 planted, t is 1/3
    // and 2/3, so the swing joins the ground positions without a jump.
    const double t = double(picture - planted + 1) / (7 - planted);
    return {0, lift * sine(t * 180) * (1.35 - 0.7 * t), -front * cosine(t * 180) - kick * sine(t * 360)};
}

Pose poseAt(const Moment& moment) {
    switch (moment.action) {
    case Action::stand: return standing(moment.picture);
    case Action::walk: return walking(moment);
    case Action::run: return running(moment);
    case Action::attack: return attack[moment.picture];
    case Action::cast: return cast[moment.picture];
    case Action::beaten: return beaten(moment.picture);
    case Action::hold: return guarding(moment.picture);
    case Action::die: break;
    }
    return fallen;
}
