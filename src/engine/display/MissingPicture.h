#pragma once

#include "engine/display/Container.h"
#include "engine/display/Image.h"
#include "engine/display/TextField.h"

// Stands in for a missing picture in development builds: a box with the picture's name.
class MissingPicture final : public Container {
public:
    explicit MissingPicture(std::string name, float width = 48, float height = 48);
    void setSize(float width, float height);
    const std::string& picture() const { return caption.text(); }
    Rect bounds() const override { return face.bounds(); }

private:
    Box face, edges[4];
    TextField caption;
};
