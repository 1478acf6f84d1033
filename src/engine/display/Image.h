#pragma once

#include "engine/display/DisplayObject.h"
#include "engine/display/Texture.h"

#include <string>

// Shows a texture, or nothing while it has none. Given a texture it takes that texture's size; a size set afterwards stretches it.
class Image : public DisplayObject {
public:
    Image() = default;
    explicit Image(TextureRef texture) { setTexture(std::move(texture)); }

    void setTexture(TextureRef);
    const TextureRef& texture() const { return shown; }
    void setSize(float width, float height);

    Colour tint() const { return colour; }
    void setTint(Colour);
    void setAdditive(bool on); // adds its colours to what is drawn behind it, like light
    void setSmooth(bool on) { usual.kind = on ? Vertex::smooth : Vertex::sharp; }
    void setMirrored(bool on); // left to right, inside its own rectangle

    float width() const override { return size.x; }
    float height() const override { return size.y; }
    Rect bounds() const override { return {0, 0, size.x, size.y}; }

protected:
    void draw(Painter&, const Inherited&) const override;
    Painter::Look look(const Inherited& mine) const {
        return {colour.premultiplied(mine.alpha, additive), usual.page, usual.kind, mine.grey};
    }
    // Draws `piece` (in pixels of the full picture) into `target` (in own coordinates). Transparent borders aren't stored, and are left out.
    void drawPiece(Painter&, const Inherited&, Rect piece, Rect target) const;

    TextureRef shown;
    Point size;

private:
    void settle();
    Rect place;                                                           // where the stored part is drawn, in own coordinates
    Painter::Source from{};                                               // the stored part on the texture page
    Painter::Look usual{Colour{}.premultiplied(1), 0, Vertex::smooth, 0}; // neither faded nor grey
    bool mirrored = false, additive = false;
    Colour colour;
};

// A picture of which only a part shows, unscaled and in place: for bars and orbs that fill and empty.
class PartImage final : public Image {
public:
    using Image::Image;
    enum Side { left, bottom };
    void setPart(Side, float share);  // 0 to 1
    void setColdingData(float angle); // only the sector from 12 o'clock clockwise, 0 to 2 pi

protected:
    void draw(Painter&, const Inherited&) const override;

private:
    void drawSector(Painter&, const Inherited&) const;
    Rect part{0, 0, 1, 1};
    float sector = -1; // negative: `part` is shown instead
};

// A picture whose corners keep their size. Its edges stretch in one direction, its centre in both. Outer columns and rows may be 0 wide.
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

// A text in pictures: the texture holds glyphs of equal size side by side, one for each character of a set.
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

// A rectangle of one colour, such as the dark layer behind a dialog.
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
