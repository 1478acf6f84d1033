#pragma once

#include "engine/component/Q8Component.h"
#include "engine/display/TextField.h"
#include "engine/runtime/text.h"

// A control with a caption. Captions are mark-up, so pass a player's text through `setPlainText` or `escapeMarkup`.
class TextComponent : public Q8Component {
public:
    TextComponent();

    virtual const std::string& text() const { return field.text(); }
    virtual void setText(std::string markup);
    void setText(std::string markup, Colour);
    void setHtmlText(std::string markup) { setText(std::move(markup)); }
    virtual void setPlainText(std::string_view words) { setText(escapeMarkup(words)); }

    // `formatText` puts values into a pattern: the text from the layout, or the one given to `setDefaultText`.
    void setDefaultText(std::string text) { pattern = std::move(text); }
    void formatText(const auto&... values) { setText(::formatText(pattern, values...)); }

    virtual void setTextColor(Colour);
    void setFontsize(float points);
    void setFontBold(bool);
    void setLeading(float points);
    void setNativeFilter(std::optional<Outline> outline) { field.setOutline(outline); }
    const TextField& caption() const { return field; }

protected:
    void read(const LayoutItem&) override;
    virtual void onTextChanged() {} // called when the text or its format changes

    TextField field; // already a child; the subclass sets its position and size

private:
    template <class T> void setFormat(T TextFormat::*part, T value);
    std::string pattern;
};
