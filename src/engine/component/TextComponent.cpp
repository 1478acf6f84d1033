/*
 * Fills a caption from its layout keys and passes later changes on to the text field. Changes of
 * text or format end in onTextChanged, where a subclass can adapt to the new caption.
 */
#include "engine/component/TextComponent.h"

TextComponent::TextComponent() {
    touchGroup = true;
    Container::addChild(field);
}

void TextComponent::read(const LayoutItem& keys) {
    Q8Component::read(keys);
    const int size = keys.integer("fontsize");
    // This replaces the whole format, so the colour must be set after it. A font size of zero or
    // less becomes 12.
    field.setFormat({.size = size > 0 ? float(size) : 12, .bold = keys.flag("fontbold")});
    setTextColor(keys.colour("titlecolor"));
    if (keys.flag("stroke")) {
        const auto blur = float(keys.integer("strokesize"));
        field.setOutline(Q8Filter::getStrokeFilter(keys.colour("strokecolor"), 1, blur, blur));
    }
    pattern = keys.text("title");
    setText(pattern);
}

void TextComponent::setText(std::string markup) {
    field.setVisible(!markup.empty()); // an empty caption takes no touches
    field.setHtmlText(std::move(markup));
    onTextChanged();
}

void TextComponent::setText(std::string markup, Colour colour) {
    setTextColor(colour);
    setText(std::move(markup));
}

// Changes one member in a copy of the current format and writes the copy back, so the other
// members keep their values.
template <class T> void TextComponent::setFormat(T TextFormat::*part, T value) {
    TextFormat format = field.format();
    format.*part = value;
    field.setFormat(format);
    onTextChanged();
}

void TextComponent::setTextColor(Colour colour) { setFormat(&TextFormat::colour, colour); }
void TextComponent::setFontsize(float points) { setFormat(&TextFormat::size, points); }
void TextComponent::setFontBold(bool on) { setFormat(&TextFormat::bold, on); }
void TextComponent::setLeading(float points) { setFormat(&TextFormat::leading, points); }
