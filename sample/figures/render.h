#pragma once

#include "Canvas.h"
#include "Model.h"

struct Camera {
    Place view;        // from the model to pixels: x to the right, y up, z towards the eye
    int samples = 3;   // in each direction of a pixel
    double line = 0.7; // width of the outline, in pixels
    double gap = 3.5;  // inside the figure, a step in depth of this many pixels gets a line too
    Color rim = rgb(0xbfdcff, 0.45);
};

// A rendered model. Its corner is counted from where the model's origin is seen, y down.
struct Image {
    int left = 0, top = 0, width = 0, height = 0;
    std::vector<Color> pixels;

    void paint(Canvas&, Point origin) const; // over what is there
};

// What lies behind `cover` is left out; the cover itself doesn't show.
Image render(const Model&, const Camera&, const Model* cover = nullptr);
