#pragma once

#include "Canvas.h"
#include "Model.h"
#include "Pose.h"

#include <optional>

enum class Hairdo { topknot, ponytail, flowing, lotus, buns };

struct Looks {
    bool woman = false;
    Color skin = rgb(0xf6d2b2), hair = rgb(0x2b2733), eyes = rgb(0x6b3c1e);
    Hairdo hairdo = Hairdo::topknot;
    double stern = 0; // 0 mild to 1 fierce
    bool beard = false;
    std::optional<Color> mark; // a sign on the forehead
};

struct Costume {
    Color robe, hem; // the robe's colour changes from `robe` at the top to `hem`
    Color trim, sash;
    Color trousers = rgb(0x2f2c3a), boots = rgb(0x33262a);
    double length = 0.55; // of the robe's skirts, as a part of the legs' length
    double sleeves = 0;   // how far they hang; 0 is tight, with bracers
    const Ramp* jewels = &material::gold;
    const Ramp* gem = &material::red;
    const Ramp* armour = nullptr;
    std::optional<Color> coat, cape, shawl;
};

// Someone who can be built in any pose.
class Person {
public:
    // Figures on the map have larger heads and bolder features, to be clear at their size.
    enum class Scale { map, portrait };
    Person(const Looks&, const Costume&, Scale);

    Skeleton skeleton(const Pose&) const;
    void build(Model&, const Skeleton&) const;

private:
    Looks looks;
    Costume costume;
    double headSize;
    std::shared_ptr<const Canvas> face;
};

// The eyes, nose and mouth, seen from the front. Ten points of the canvas are one unit, and its middle is the middle of the head.
std::shared_ptr<const Canvas> paintFace(const Looks&, double bold);
void buildHead(Model&, const Place& centre, const Pose&, const Looks&, const Costume&, const Canvas& face);
