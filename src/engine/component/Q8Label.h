#pragma once

#include "engine/component/TextComponent.h"

// A text label. With `setAutoSize` it resizes to its text whenever the text changes.
class Q8Label : public TextComponent {
public:
    std::string_view qualifiedName() const override { return "Q8Label"; }

    void setHVAlign(std::string_view name) { field.setAlignment(alignment(name)); } // "center", "left", "topright", …
    void setWordWrap(bool);
    void setShrink(bool on) { field.setShrink(on); } // reduces the font size of a text that doesn't fit
    void setAutoSize(TextField::AutoSize);
    Q8Label& wrap(std::string_view alignment = {}); // wraps words and grows downwards; {} keeps the layout's alignment
    Q8Label& growRight();                           // for a single line: left-aligned, and as wide as its text
    Rect gettextBounds() const { return field.textBounds(); }

protected:
    void read(const LayoutItem&) override;
    void onResized() override;
    void onTextChanged() override;

private:
    bool follows = false;
};

// A label that acts as a button: it shrinks while pressed and is grey while disabled.
class Q8LabelButton : public Q8Label {
public:
    Q8LabelButton() { tap.steady = false; }
    std::string_view qualifiedName() const override { return "Q8LabelButton"; }

    void setTextColor(Colour) override;
    bool selected() const { return heldSelected; }
    void setSelected(bool);

protected:
    bool takesTaps() const override { return true; }
    void onPress(Press) override;
    void onEnabled() override { setTextColor(usual); }

private:
    Colour usual;
};
