/*
 * Keeps a label and its text field the same size: a resized label passes its size to the field,
 * and with auto-size on, the label then takes the size that the field reports. The button adds a
 * pressed look and a disabled colour.
 */
#include "engine/component/Q8Label.h"

void Q8Label::read(const LayoutItem& keys) {
    TextComponent::read(keys);
    field.setAlignment(alignment(keys.integer("labeltextloc")));
    if (text() == "静态文本框") setDefaultText(""); // the layout editor's placeholder for a new label
}

void Q8Label::setWordWrap(bool on) {
    field.setWordWrap(on);
    onTextChanged();
}

void Q8Label::setAutoSize(TextField::AutoSize mode) {
    field.setAutoSize(mode);
    follows = mode != TextField::fixed;
    onTextChanged();
}

Q8Label& Q8Label::wrap(std::string_view alignment) {
    if (!alignment.empty()) setHVAlign(alignment);
    setWordWrap(true);
    setAutoSize(TextField::vertical);
    return *this;
}

Q8Label& Q8Label::growRight() {
    setHVAlign("left");
    setAutoSize(TextField::horizontal);
    return *this;
}

void Q8Label::onResized() {
    field.setSize(width(), height());
    onTextChanged();
}

void Q8Label::onTextChanged() {
    if (follows) setSize(field.width(), field.height());
}

void Q8LabelButton::setTextColor(Colour colour) {
    usual = colour;
    // The grey is not stored in `usual`, so enabling the button can bring its colour back.
    Q8Label::setTextColor(enabled() ? colour : Colour{0xA8A8A8});
}

void Q8LabelButton::setSelected(bool on) {
    heldSelected = on;
    onPress(Press::up);
}

void Q8LabelButton::onPress(Press press) {
    const float scale = press == Press::down || heldSelected ? 0.9f : 1;
    field.setScale(scale);
    // Keeps the shrunken field centred: at a width of 100 and a scale of 0.9 it moves 5 to the
    // right.
    field.setPosition(Point{width(), height()} * ((1 - scale) / 2));
}
