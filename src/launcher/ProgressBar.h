#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/Container.h"
#include "engine/display/Image.h"
#include "engine/display/TextField.h"

#include <array>

// A progress bar with an animated spark at the end of the filled part.
class ProgressBar final : public Container {
public:
    ProgressBar(float nWidth, float nHeight);

    void setMaxValue(u64);
    void setValue(u64); // a value above the maximum counts as the maximum
    void setText(std::string words) { text.setText(std::move(words)); }

    float width() const override { return size.x; }
    float height() const override { return size.y; }

private:
    void showSpark(int frame);

    const Point size;
    AtlasHandle groundPicture, fillPicture;
    std::array<AtlasHandle, 5> sparks;
    Image ground, spark;
    PartImage fill;
    TextField text;
    u64 maximum = 100, value = 0;
    Timer burning;
    Scope scope;
};
