/*
 * Lays a see-through panel, four edges one unit thick and a small caption over each other; the
 * caption's text also serves as the stored name. `setSize` keeps these parts and the clip in step,
 * so a resize has to go through it.
 */
#include "engine/display/MissingPicture.h"

MissingPicture::MissingPicture(std::string name, float width, float height) {
    touchable = false;
    setSize(width, height);
    caption.setText(std::move(name));

    face.setColour(Colour{0x46506A});
    face.setAlpha(0.55f);
    addChild(face);
    for (Box& edge : edges) {
        edge.setColour(Colour{0x8C98B8});
        addChild(edge);
    }
    caption.setFormat({.size = 12, .colour = Colour{0xD0D8EC}});
    caption.setAlignment(alignment("topleft")); // away from a control's own text, which is usually in the middle
    caption.setWordWrap(true);
    caption.setPosition(3, 1);
    addChild(caption);
}

void MissingPicture::setSize(float width, float height) {
    face.setSize(width, height);
    clipRect = face.bounds();
    const Rect lines[] = {{0, 0, width, 1}, {0, height - 1, width, 1}, {0, 0, 1, height}, {width - 1, 0, 1, height}};
    for (int i = 0; i < 4; ++i) {
        edges[i].setPosition(lines[i].x, lines[i].y);
        edges[i].setSize(lines[i].width, lines[i].height);
    }
    // Leaves 3 units free on both sides of the text. A width of 4 would give -2, so it becomes 0.
    caption.setSize(std::max(width - 6, 0.f), height);
}
