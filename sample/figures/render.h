#pragma once

#include "Canvas.h"
#include "Model.h"

struct Camera {
    Place view;        // from the model to pixels: x to the right, y up, z towards the eye
    int samples = 3;   // in each row and column of a pixel
    double line = 0.7; // width of the outline, in pixels
    double gap = 3.5;  // in pixels; inside the figure, a line is drawn where the depth changes by more than this
    Color rim = rgb(0xbfdcff, 0.45);
};

// A rendered model. `left` and `top` place its upper left corner relative to the model's origin; y runs down.
struct Image {
    int left = 0, top = 0, width = 0, height = 0;
    std::vector<Color> pixels;

    void paint(Canvas&, Point origin) const; // over what the canvas already shows
};

// `cover` hides the parts behind it, but isn't painted itself.
Image render(const Model&, const Camera&, const Model* cover = nullptr);
