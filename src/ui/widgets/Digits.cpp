/*
 * Draws a text as a row of pictures, one for each character, then scales and aligns the row in its
 * holder. Changes of the text or the alignment end in `addtexture`, which lays out the whole row
 * anew.
 */
#include "ui/widgets/Digits.h"

#include "engine/runtime/text.h"

Digits::Digits(Q8Component& holder, DigitStyle style) : style(style) {
    touchable = false;
    holder.addChild(*this);
}

void Digits::setText(std::string characters) {
    if (characters == shown) return;
    shown = std::move(characters);
    addtexture();
}

void Digits::setAlign(DigitStyle::Align align, Point at) {
    style.at = at;
    style.align = align;
    addtexture();
}

// With the pattern "fpNum%s_1", the character 7 gives "fpNum7_1". Only 0 and the comma can have
// names of their own.
std::string Digits::pictureOf(char character) const {
    if (character == ',' && !style.comma.empty()) return std::string{style.comma};
    return formatText(style.pattern, character == '0' ? style.zero : std::string_view{&character, 1});
}

// Pictures are never deleted. A shorter text hides the surplus ones, and a longer one later uses
// them again.
void Digits::addtexture() {
    while (pictures.size() < shown.size()) addChild(*pictures.emplace_back(std::make_unique<Image>()));
    Point covered;
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        Image& picture = *pictures[i];
        picture.setVisible(i < shown.size());
        // Hidden pictures must not add to the covered size.
        if (!picture.visible()) continue;
        picture.setTexture(atlases().find(pictureOf(shown[i])));
        picture.setX(style.pitch > 0 ? style.pitch * float(i) : covered.x);
        covered = {picture.x() + picture.width(), std::max(covered.y, picture.height())};
    }
    setSize(covered.x, covered.y);
    // With `room` 100, a row 125 wide is drawn at scale 0.8.
    const float scale = style.room > 0 && covered.x > style.room ? style.room / covered.x : 1;
    setScale(scale);

    const bool countsPitches = style.align == DigitStyle::centred && style.pitch > 0;
    // When centred, the last character counts with its full pitch: three at pitch 35 make 105,
    // however wide the last picture is.
    const float rowWidth = countsPitches ? style.pitch * float(shown.size()) : covered.x;
    const float spare = (host() ? host()->width() : 0) - rowWidth * scale;
    const float x = style.align == DigitStyle::left ? 0 : style.align == DigitStyle::right ? spare : std::floor(spare / 2);
    // Scaling keeps the top left corner, so a smaller row is moved down to keep its middle line:
    // at height 40 and scale 0.8, by 4.
    setPosition(Point{x, (1 - scale) * covered.y / 2} + style.at);
}
