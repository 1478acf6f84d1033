#pragma once

#include "space.h"

#include <functional>
#include <string>

// A point of a surface. `u` and `v` are the cells measured along the surface from its first corner.
struct Spot {
    Vec at, normal, tint;
    float u, v;
};

// What a surface is like at one point. `tilt` bends its normal; `glow` is light of its own.
struct Look {
    Vec color, tilt = {}, glow = {};
    float gloss = 0;
};

using Material = std::function<Look(const Spot&)>;

Look blend(const Look& from, const Look& to, float t);
// Smooth noise around 0, mostly between -0.35 and 0.35, with about `density` spots along a cell.
float mottle(Vec at, float density, int octaves = 1, unsigned seed = 0);
Vec bumps(Vec at, float density, int octaves); // a tilt for rough surfaces

// What things are made of. Each takes its colour from the spot's tint.
namespace made {
extern const Material plain, foliage, plaster, timber, lacquer, bark, stone, rock, mossyRock, masonry, tiles, lattice, cloth,
    metal, shining, crystal;
}

// Gold letters on a board of this size; in a column where the board is taller than wide.
Material lettering(const std::string& words, float width, float height);
// The circle of signs that marks a gate, for a disc around `centre`.
Material gateSigns(Vec centre, float radius);

// The ground.

// The paving stone at a place: its middle, the direction and the distance to its nearest edge, and its random number.
struct Slab {
    Vec middle, outwards;
    float inside, lot;
};
Slab inCourses(Vec at, float width, float depth);
Slab inRings(Vec at, Vec centre, float size);
Slab inCobbles(Vec at, float size);

Look paving(Vec at, const Slab&, Vec color, Vec joints);
Look earth(Vec at, Vec color);
Vec grassColor(Vec at, Vec lush, Vec dry);
Look turf(Vec at, Vec color);
// Cuts a lotus in a ring of clouds into the ground.
std::function<Look(Vec at, Look ground)> lotusCarving(Vec centre, float radius);
