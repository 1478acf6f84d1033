#pragma once

#include "engine/display/DisplayObject.h"
#include "engine/display/Markup.h"
#include "engine/display/Q8Filter.h"
#include "engine/runtime/Scope.h"

#include <optional>

// Where a text is placed in its field: 0 left or top, 0.5 in the middle, 1 right or bottom.
struct Alignment {
    float x = 0.5f, y = 0.5f;
    bool operator==(const Alignment&) const = default;
};
Alignment alignment(std::string_view name); // "center", "topleft", ...; any other name means the middle
Alignment alignment(int code);              // the code in layouts, 0 to 8

// Text in one or several formats.
class TextField final : public DisplayObject {
public:
    void setText(std::string text) { take(std::move(text), false); }
    void setHtmlText(std::string text) { take(std::move(text), true); }
    const std::string& text() const { return source; }

    const TextFormat& format() const { return base; } // the format where mark-up doesn't change it
    void setFormat(const TextFormat&);
    void setAlignment(Alignment to) { change(aligned, to); }
    void setWordWrap(bool on) { change(wraps, on); }
    void setShrink(bool on) { change(shrinks, on); } // makes the letters smaller if the field is too small
    enum AutoSize { fixed, horizontal, vertical };
    void setAutoSize(AutoSize mode) { change(grows, mode); } // the width or the height follows the text
    void setSize(float width, float height) { change(given, {width, height}); }
    void setOutline(std::optional<Outline>);

    float width() const override { return bounds().width; }
    float height() const override { return bounds().height; }
    Rect bounds() const override { return {0, 0, size.x, size.y}; }
    Rect textBounds() const { return covered; }
    // Emitted before the next frame is drawn, if the text or its layout has changed.
    Signal<> textredrawed;

    std::string shownText() const;             // without its mark-up
    std::vector<Rect> inkBounds() const;       // around each word; Chinese text without blanks counts as one word
    float shrinkage() const { return shrunk; } // the scale of the letters; 1: full size

    // For edit boxes. An index is a place between characters, counted from 0.
    std::size_t length() const { return letters.size(); }
    Point caret(std::size_t index) const; // the top of the caret
    std::size_t caretAt(Point) const;

protected:
    void draw(Painter&, const Inherited&) const override;

private:
    struct Letter {
        char32_t character;
        TextFormat format;
        float advance, x; // in points; `x` is from the beginning of the line
    };
    struct Line {
        std::size_t first, end; // indices into `letters`
        float x, top, width, height, baseline;
    };
    struct Quad {
        Rect place; // pixels, from the field's origin
        Painter::Source from;
        Colour colour;
        std::uint8_t page;
    };

    template <class T> void change(T& value, const T& to) {
        if (value == to) return;
        value = to;
        layOut();
    }
    void take(std::string text, bool html);

    void readLetters();
    void layOut();
    void breakLines();
    void endLine(std::size_t first, std::size_t end, bool wrapped);
    void reserveQuads();
    void collect(float scale) const;
    void collectLetters(float scale, float outlined, std::optional<Colour>) const;

    std::string source;
    bool markup = false, wraps = false, shrinks = false;
    AutoSize grows = fixed;
    TextFormat base;
    Alignment aligned;
    Point given;
    std::optional<Outline> outline;
    Scope scope;
    Timer notice;

    // The layout, calculated from the members above.
    Point size;
    Rect covered;
    float shrunk = 1;
    std::vector<Letter> letters;
    std::vector<Line> lines; // empty without letters

    // A cache of the letters as they are drawn, outlines first.
    mutable std::vector<Quad> quads;
    mutable std::size_t outlines = 0;
    mutable float drawnScale = 0, lastScale = 0;
    mutable int generation = 0;
};
