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

// A map as a model. Both its picture and its cell flags are made from it.
class Scene {
public:
    // Land at a height of about 0 is walkable, except near the map's edge and where `block` is called.
    Scene(int columns, int rows, const Daylight&, Field heights, Material ground);

    const int columns, rows;
    const Daylight daylight;
    const Field heights;

    const std::deque<Triangle>& triangles() const { return shapes; }
    const std::vector<Lamp>& lamps() const { return lights; }
    bool isFree(Vec place) const;

    // The next random number. The sequence is the same in every run.
    float roll(float from, float to) { return from + (to - from) * lot(++rolls, 77); }
    Vec anyWay();
    // Calls the function for random places on and just around the map, about `spacing` cells apart.
    void scatter(float spacing, const std::function<void(Vec)>&);

    // Calls `build`. All that it adds to the scene is moved to `at`, turned and scaled.
    void place(Vec at, float degrees, float scale, const std::function<void()>& build);
    Vec onMap(Vec) const;
    const Material& keep(Material material) { return kept.emplace_back(std::move(material)); }

    void sheet(int across, int down, const std::function<Vec(float u, float v)>& point, const Finish&); // u, v from 0 to 1
    void panel(Vec corner, Vec across, Vec down, const Finish&);
    void box(Vec foot, Vec size, const Finish&);
    // Rotates the outline around `foot`; its points are {radius, height}. With up to 8 sides the body has edges.
    void lathe(Vec foot, const Path& outline, int sides, const Finish&);
    void ball(Vec centre, Vec radii, const Finish&);
    void tube(const Path&, float firstRadius, float lastRadius, const Finish&);
    // The light falls on the leaf as if it faced `normal`.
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
