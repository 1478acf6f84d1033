#pragma once

#include "engine/display/DisplayObject.h"
#include "engine/display/Texture.h"

#include <string>

// Shows a texture. `setTexture` gives it the texture's size; `setSize` then stretches it.
class Image : public DisplayObject {
public:
    Image() = default;
    explicit Image(TextureRef texture) { setTexture(std::move(texture)); }

    void setTexture(TextureRef);
    const TextureRef& texture() const { return shown; }
    void setSize(float width, float height);

    Colour tint() const { return colour; }
    void setTint(Colour);
    void setAdditive(bool on); // adds its colours to what is drawn behind it
    void setSmooth(bool on) { usual.kind = on ? Vertex::smooth : Vertex::sharp; }
    void setMirrored(bool on); // horizontally, inside its own rectangle

    float width() const override { return size.x; }
    float height() const override { return size.y; }
    Rect bounds() const override { return {0, 0, size.x, size.y}; }

protected:
    void draw(Painter&, const Inherited&) const override;
    Painter::Look look(const Inherited& mine) const {
        return {colour.premultiplied(mine.alpha, additive), usual.page, usual.kind, mine.grey};
    }
    // Draws `piece`, in pixels of the full picture, into `target`, in the object's coordinates.
    void drawPiece(Painter&, const Inherited&, Rect piece, Rect target) const;

    TextureRef shown;
    Point size;

private:
    void settle();
    Rect place;                                                           // in the object, without the picture's trimmed borders
    Painter::Source from{};                                               // the same part on the texture page
    Painter::Look usual{Colour{}.premultiplied(1), 0, Vertex::smooth, 0}; // for an opaque object that isn't grey
    bool mirrored = false, additive = false;
    Colour colour;
};

// Shows only a part of its picture, for bars and orbs that fill and empty.
class PartImage final : public Image {
public:
    using Image::Image;
    enum Side { left, bottom };
    void setPart(Side, float share);  // 0 to 1
    void setColdingData(float angle); // shows only the sector of this angle, in radians clockwise from 12 o'clock

protected:
    void draw(Painter&, const Inherited&) const override;

private:
    void drawSector(Painter&, const Inherited&) const;
    Rect part{0, 0, 1, 1};
    float sector = -1; // negative: `part` is shown instead
};

// A nine-slice picture: its corners keep their size when it is stretched.
class GridImage final : public Image {
public:
    using Image::Image;
    void setGrid(Rect centre) { grid = centre; }        // in pixels of the full picture
    void setSkipRightTex(bool skip) { openEnd = skip; } // leaves out the right column, for a bar that isn't full

protected:
    void draw(Painter&, const Inherited&) const override;

private:
    Rect grid;
    bool openEnd = false;
};

// Draws a text with a texture that has one glyph for each character of `set`, side by side and equally wide.
class DigitImage final : public Image {
public:
    using Image::Image;
    void setNumData(std::string text, int glyphWidth, int glyphHeight, std::string set = "0123456789");

protected:
    void draw(Painter&, const Inherited&) const override;

private:
    std::string text, set;
    Point glyph;
};

// A rectangle of one colour.
class Box final : public DisplayObject {
public:
    Box() = default;
    Box(float width, float height, Colour colour, float alpha = 1) : size{width, height}, colour(colour) { setAlpha(alpha); }
    void setSize(float width, float height) { size = {width, height}; }
    void setColour(Colour c) { colour = c; }
    void setCorner(float radius) { corner = radius; }
    Rect bounds() const override { return {0, 0, size.x, size.y}; }

protected:
    void draw(Painter&, const Inherited&) const override;

private:
    Point size;
    Colour colour;
    float corner = 0;
};
