/*
 * Draws the box for its ticked and enabled state and puts the caption beside it. Changes of either
 * state go through `addtexture`, which swaps the picture and then has `arrange` place the caption.
 */
#include "engine/component/Q8CheckBox.h"

Q8CheckBox::Q8CheckBox() {
    tap.steady = false;
    addChildAt(box, 0);
    setHVAlign("left");
}

void Q8CheckBox::setSelected(bool on) {
    ticked = on;
    addtexture();
}

void Q8CheckBox::setText(std::string words) {
    field.setVisible(!words.empty());
    field.setText(std::move(words));
}

void Q8CheckBox::addtexture() {
    // Ticked and disabled gives 1 + 10 + 20 = 31. A skin without the wanted index falls back to
    // index 1.
    std::string picture = skin().picture(1 + (ticked ? 10 : 0) + (enabled() ? 0 : 20));
    if (picture.empty()) picture = skin().picture(1);
    box.setTexture(picture.empty() ? nullptr : atlases().find(picture, Atlases::Search::baseFirst));
    missing = box.texture() || picture.empty() ? nullptr : standInFor(picture);
    if (missing) addChildAt(*missing, 0);
    field.setAlpha(enabled() ? 1 : 0.5f);
    arrange();
}

void Q8CheckBox::arrange() {
    if (missing) missing->setSize(height(), height());
    field.setX(missing ? height() : box.width());
    // Some layouts give only the size of the box. Then the caption gets the same width.
    field.setSize(width() > field.x() ? width() - field.x() : width(), height());
}
