#pragma once

#include "space.h"

#include <array>

// Of two hands, feet or shoulders, the right one is always the first.
constexpr std::array<double, 2> sides{-1, 1};

// The pose of a figure on two legs. The places of elbows and knees are computed from those of hands and feet.
struct Pose {
    Vec hips{0, 53.5, 0};
    double twist = 0, lean = 0, sway = 0; // of the chest
    double look = 0, nod = 0;             // of the head, relative to the way the figure faces
    std::array<Vec, 2> feet{{{-5.5, 0, -1}, {5.5, 0, 2}}};
    std::array<Vec, 2> hands{{{-14, 52, 4}, {13.5, 51.3, 2}}};
    std::array<bool, 2> open{false, false}; // whether the hands are open
    Vec blade{-0.3, -0.55, 0.8};            // the direction of what the right hand holds
    Vec wind;                               // how far it moves the ends of cloth and hair
    double ripple = 0;                      // phase of the waves in cloth, in degrees
    double wings = 0;                       // from -1 (folded back) to 1 (spread)
};

struct Limb {
    Vec root, joint, end;
    Vec at(double t) const { return t < 0.5 ? between(root, joint, t * 2) : between(joint, end, t * 2 - 1); }
};

// Two bones of one length, bent towards `bend`. The end is always reached: what a hand holds and a foot stands on doesn't move.
Limb reach(Vec root, Vec end, double bone, Vec bend);

struct Skeleton {
    Skeleton(const Pose&, double shoulderWidth, double hipWidth); // widths: from the body's middle

    Pose pose;
    Place hips, chest, head; // the chest's origin is at the waist
    std::array<Limb, 2> arms, legs;
    std::array<Place, 2> feet;
};

enum class Action { stand, walk, run, attack, cast, beaten, die, hold };

// One picture of an action.
struct Moment {
    Action action;
    int picture;    // from 0
    double advance; // how far the figure travels from one picture to the next
};

// Where a foot is in each of the six pictures of a step. In the first `planted` pictures it is on the ground, and moves back as fast as the
// figure advances. In the others it swings forward, about `lift` high, and up to `kick` beyond the places where it leaves and meets the ground.
Vec footfall(int picture, int planted, double advance, double lift, double kick);

Pose poseAt(const Moment&);
