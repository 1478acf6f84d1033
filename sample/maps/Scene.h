#pragma once

#include "Field.h"
#include "materials.h"

#include <array>
#include <deque>

struct Finish {
    const Material& material;
    Vec tint;
};

struct Corner {
    Vec at, normal;
    float u = 0, v = 0;
};

struct Triangle {
    std::array<Corner, 3> corners;
    Vec tint;
    const Material* material;
};

struct Lamp {
    Vec at, light;
    float reach;
};

struct Daylight {
    Vec toSun; // with z = 1
    Vec sun, sky, bounce;
    Vec water, mirroredSky;
    float lamps = 1; // multiplies the light of all lamps
};

// A map as a model: its land, the things on it, its lights, and the cells that they take. The picture and the cell flags are both
// made from it, so they can't disagree.
class Scene {
public:
    // Land that is level and dry can be walked on, until something is put there.
    Scene(int columns, int rows, const Daylight&, Field heights, Material ground);

    const int columns, rows;
    const Daylight daylight;
    const Field heights;

    const std::deque<Triangle>& triangles() const { return shapes; }
    const std::vector<Lamp>& lamps() const { return lights; }
    bool isFree(Vec place) const;

    // A random number, the same in every run.
    float roll(float from, float to) { return from + (to - from) * lot(++rolls, 77); }
    Vec anyWay();
    // Calls the function for places on land, all over the map and just around it, about `spacing` apart.
    void scatter(float spacing, const std::function<void(Vec)>&);

    // Calls `build`. What it adds with the functions declared after this one is moved to `at`, turned and scaled.
    void place(Vec at, float degrees, float scale, const std::function<void()>& build);
    Vec onMap(Vec) const;
    const Material& keep(Material material) { return kept.emplace_back(std::move(material)); }

    void sheet(int across, int down, const std::function<Vec(float u, float v)>& point, const Finish&); // u, v from 0 to 1
    void panel(Vec corner, Vec across, Vec down, const Finish&);
    void box(Vec foot, Vec size, const Finish&);
    // A body like a vase: the outline of {radius, height} is turned around `foot`. With up to eight sides it has edges, with more it looks round.
    void lathe(Vec foot, const Path& outline, int sides, const Finish&);
    void ball(Vec centre, Vec radii, const Finish&);
    void tube(const Path&, float firstRadius, float lastRadius, const Finish&);
    // Leaves and blades are lit as if they faced `normal`: that shows the shape of a crown or a lawn and not of each leaf.
    void leaf(Vec stalk, Vec toTip, Vec toSide, Vec normal, Vec color);
    void blade(Vec foot, Vec toTip, float width, Vec color);
    void lamp(Vec at, Vec light, float reach) { lights.push_back({onMap(at), light, reach}); }

    void block(Vec centre, float width, float depth) { mark(centre, width + 0.5f, depth + 0.5f, false); }
    void open(Vec centre, float width, float depth) { mark(centre, width, depth, true); }

private:
    struct Frame {
        Vec origin, east{1, 0};
        float scale = 1;
    };

    Vec turned(Vec) const;
    void add(Corner, Corner, Corner, const Finish&);
    void mark(Vec centre, float width, float depth, bool walkable);

    std::deque<Triangle> shapes;
    std::deque<Material> kept;
    std::vector<Lamp> lights;
    std::vector<bool> free;
    Frame frame;
    int rolls = 0;
};
