#pragma once

#include "display/DisplayObject.h"
#include "display/Markup.h"
#include "display/Q8Filter.h"
#include "runtime/Scope.h"

#include <optional>

// Where a text stands in its field: 0 left or top, 0.5 in the middle, 1 right or bottom.
struct Alignment {
    float x = 0.5f, y = 0.5f;
    bool operator==(const Alignment&) const = default;
};
Alignment alignment(std::string_view name); // "center", "topleft", ...; others stand in the middle
Alignment alignment(int code);              // of layouts, 0 to 8

// Text in one or several formats, laid out when it is first needed and drawn as letters of the common stream.
class TextField final : public DisplayObject {
public:
    void setText(std::string text) { take(std::move(text), false); }
    void setHtmlText(std::string text) { take(std::move(text), true); }
    const std::string& text() const { return source; } // as it was set

    const TextFormat& format() const { return base; } // of all that mark-up doesn't change
    void setFormat(const TextFormat& format) { change(base, format); }
    void setAlignment(Alignment to) { change(aligned, to); }
    void setWordWrap(bool on) { change(wraps, on); } // at the field's width
    void setShrink(bool on) { change(shrinks, on); } // letters get smaller where the field is too small
    enum AutoSize { fixed, horizontal, vertical };
    void setAutoSize(AutoSize mode) { change(grows, mode); } // the width or the height follows the text
    void setSize(float width, float height) { change(given, {width, height}); }
    void setOutline(std::optional<Outline>);

    float width() const override { return bounds().width; }
    float height() const override { return bounds().height; }
    Rect bounds() const override;
    Rect textBounds() const; // of the lines
    // Told once the text or its layout has changed, after the frame's work and before it is drawn.
    Signal<> textredrawed;

    // For edit boxes: places between characters, counted from 0.
    std::size_t length() const;
    Point caret(std::size_t index) const; // the top of its line
    std::size_t caretAt(Point) const;

protected:
    void draw(Painter&, const Inherited&) const override;

private:
    struct Letter {
        char32_t character;
        std::uint32_t format;
        float advance, x; // points; from the beginning of the line
    };
    struct Line {
        std::size_t first, end; // letters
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
        changed();
    }
    void take(std::string text, bool html);
    void changed();

    void layOut() const;
    void breakLines() const;
    void endLine(std::size_t first, std::size_t end, bool wrapped) const;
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

    // What follows from the above.
    mutable bool laidOut = false;
    mutable Point size;
    mutable Rect covered;
    mutable float shrunk = 1;
    mutable std::vector<TextFormat> formats;
    mutable std::vector<Letter> letters;
    mutable std::vector<Line> lines; // one at least

    // The letters as they are drawn, outlines first, for one scale and one generation of glyphs.
    mutable std::vector<Quad> quads;
    mutable std::size_t outlines = 0;
    mutable float drawnScale = 0, lastScale = 0;
    mutable int generation = 0;
};
