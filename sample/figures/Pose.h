#pragma once

#include "space.h"

#include <array>

// In each pair of hands, feet or shoulders, the right one comes first.
constexpr std::array<double, 2> sides{-1, 1};

// The pose of a figure on two legs. Elbows and knees follow from hands and feet.
struct Pose {
    Vec hips{0, 53.5, 0};
    double twist = 0, lean = 0, sway = 0; // of the chest
    double look = 0, nod = 0;             // of the head, relative to the figure's front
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

// A limb of two equally long bones, bent towards `bend`.
Limb reach(Vec root, Vec end, double bone, Vec bend);

struct Skeleton {
    Skeleton(const Pose&, double shoulderWidth, double hipWidth); // widths: from the body's middle

    Pose pose;
    Place hips, chest, head; // the chest's origin is at the waist
    std::array<Limb, 2> arms, legs;
    std::array<Place, 2> feet;
};

enum class Action { stand, walk, run, attack, cast, beaten, die, hold };

struct Moment {
    Action action;
    int picture;    // from 0
    double advance; // how far the figure travels from one picture to the next
};

// The place of a foot in a step of six pictures. In the first `planted` pictures it is on the ground. Then it swings forward,
// about `lift` high. `kick` makes the swing longer.
Vec footfall(int picture, int planted, double advance, double lift, double kick);

Pose poseAt(const Moment&);
