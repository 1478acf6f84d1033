/*
 * Fills a bar up to a stored ratio and can print the value and the maximum on it. The setters and
 * a resize end in redraw, which works out the picture's size and the text from that ratio. The
 * ratio is what the bar keeps; the value is calculated from it and the maximum.
 */
#include "engine/component/Q8ProgressBar.h"

Q8ProgressBar::Q8ProgressBar() {
    touchGroup = false; // a button in a bar must get its own touches
    addChildAt(cut, 0);
    addChildAt(stretched, 0);
    field.touchable = false;
    field.setOutline(Q8Filter::nameNativeFilter); // keeps the text readable on both the filled and the empty part
    setFontsize(20);
}

void Q8ProgressBar::read(const LayoutItem& keys) {
    vertical = keys.integer("barstyle") == 1;
    // The text needs an explicit 0 here; without the key it stays hidden.
    showsText = keys.has("hideshowtext") && keys.integer("hideshowtext") == 0;
    maximum = keys.keys.real("maxvalue", 100);
    TextComponent::read(keys);
}

// A maximum of 0 can't be a divisor, so then 0 empties the bar and another value fills it.
void Q8ProgressBar::setValue(double value) { setRatio(maximum != 0 ? value / maximum : value != 0); }

void Q8ProgressBar::setValue(double value, double maxValue) {
    maximum = maxValue;
    setValue(value);
}

void Q8ProgressBar::setMaxValue(double maxValue) {
    maximum = maxValue;
    redraw();
}

void Q8ProgressBar::setRatio(double ratio) {
    filled = ratio > 0 ? std::min(ratio, 1.) : 0; // NaN gives 0 too
    redraw();
}

// Goes by the rounded value, not the ratio: 0.374 of 100 counts as 37, and a width of 250 then
// gives 92 rather than 93.
float Q8ProgressBar::getPositionWidth() const { return maximum == 0 ? 0 : float(std::trunc(value() / maximum * width())); }

void Q8ProgressBar::setVertical(bool on) {
    vertical = on;
    redraw();
}

void Q8ProgressBar::setShowText(bool on) {
    showsText = on;
    redraw();
}

void Q8ProgressBar::addtexture() {
    const bool named = !skin().name.empty() && !skin().star.empty(), stretches = skin().stretches();
    // At most one of the two pictures gets a texture, so redraw can size both without asking which
    // is in use.
    cut.setTexture(named && !stretches ? atlases().find(skin().name + '_' + skin().star) : nullptr);
    stretched.setTexture(named && stretches ? atlases().find(skin().name) : nullptr);
    if (stretches) stretched.setGrid(skin().centre());
    missing = named && !cut.texture() && !stretched.texture() ? standInFor(skin().name) : nullptr;
    if (missing) addChildAt(*missing, 0);
    redraw();
}

void Q8ProgressBar::redraw() {
    const auto share = float(filled);
    const Point reach = vertical ? Point{width(), height() * share} : Point{width() * share, height()};
    cut.setPart(vertical ? PartImage::bottom : PartImage::left, share);
    stretched.setVisible(stretched.texture() && share > 0);
    stretched.setSize(reach.x, reach.y);
    stretched.setSkipRightTex(!vertical && share < 1);
    if (missing) missing->setSize(reach.x, reach.y);

    field.setSize(width(), height());
    // The bar's own setText ignores its argument, so this must name the base class.
    TextComponent::setText(showsText ? toText(value()) + '/' + toText(maximum) : "");
}
