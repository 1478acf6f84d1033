#pragma once

#include "Canvas.h"

// The light and the colours of a landscape.
struct Mood {
    Ramp sky; // from the top to the horizon
    Point light;
    double radius; // of the moon or sun
    Color glow, disc, haze, rock;
    double horizon;
    double stars = 0;
};

// A row of steep peaks. `far` goes from 0 (close and clear) to 1 (hidden in mist).
struct Ridge {
    double foot, height, width, far;
    unsigned seed;
    double gapFrom = 0, gapTo = 0; // between these x, the peaks are low
};

void sky(Canvas&, const Mood&);
void ridge(Canvas&, const Mood&, const Ridge&);
double peak(const Ridge&, double x); // the y of its outline at this x
void mistBand(Canvas&, const Mood&, double y, double thickness, double strength, unsigned seed);
void water(Canvas&, const Mood&, double shore);

void pagoda(Canvas&, Point foot, double height, int storeys, Color wall, Color light);
void hall(Canvas&, Point foot, double width, Color wall, Color light);
void pine(Canvas&, Point foot, double size, Color dark, Color light);
void bank(Canvas&, const std::vector<Point>& line, Color dark, Color light); // grassy ground along the lower edge
void lantern(Canvas&, Point, double size);
void boat(Canvas&, Point, double size);
void cranes(Canvas&, Point, double size, Color);
