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
    double sleeves = 0;   // how far they hang; 0: tight sleeves
    const Ramp* jewels = &material::gold;
    const Ramp* gem = &material::red;
    const Ramp* armour = nullptr;
    std::optional<Color> coat, cape, shawl;
};

// Builds a person's model in any pose.
class Person {
public:
    // Figures on the map have larger heads and bolder features, because they are small.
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

// The face from the front. The middle of the canvas is the middle of the head, and ten points are one unit in `buildHead`.
std::shared_ptr<const Canvas> paintFace(const Looks&, double bold);
void buildHead(Model&, const Place& centre, const Pose&, const Looks&, const Costume&, const Canvas& face);
