#pragma once

#include "space.h"

#include <functional>
#include <string>

// A point of a surface. `u` and `v` are the distances along the surface from its first corner.
struct Spot {
    Vec at, normal, tint;
    float u, v;
};

// How a surface looks at one point. `tilt` is added to its normal; `glow` is the light that it gives off.
struct Look {
    Vec color, tilt = {}, glow = {};
    float gloss = 0;
};

using Material = std::function<Look(const Spot&)>;

Look blend(const Look& from, const Look& to, float t);
// Smooth noise between -0.5 and 0.5, with about `density` spots along a cell.
float mottle(Vec at, float density, int octaves = 1, unsigned seed = 0);
Vec bumps(Vec at, float density, int octaves); // a tilt for rough surfaces

// Each material takes its colour from the spot's tint.
namespace made {
extern const Material plain, foliage, plaster, timber, lacquer, bark, stone, rock, mossyRock, masonry, tiles, lattice, cloth,
    metal, shining, crystal;
}

// Gold letters on a board of this size, one below the other if the board is taller than wide.
Material lettering(const std::string& words, float width, float height);
// Paints the circle of signs around a gate.
Material gateSigns(Vec centre, float radius);

// The paving stone at a place. From there, the stone's edge is `inside` cells away, in the direction `outwards`. `lot` is the
// stone's random number.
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
// Carves a lotus flower into the ground.
std::function<Look(Vec at, Look ground)> lotusCarving(Vec centre, float radius);
