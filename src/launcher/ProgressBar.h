#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/Container.h"
#include "engine/display/Image.h"
#include "engine/display/TextField.h"

#include <array>

// The bar of a download, with a spark at its end that burns while there is more to come.
class ProgressBar final : public Container {
public:
    ProgressBar(float nWidth, float nHeight);

    void setMaxValue(u64);
    void setValue(u64); // at most the maximum; a bar without one stays empty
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
