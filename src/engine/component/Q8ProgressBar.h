#pragma once

#include "engine/component/TextComponent.h"

// A progress bar. Its picture is cropped to the ratio, or stretched if `Skin::stretches` is true. A new bar is full.
class Q8ProgressBar : public TextComponent {
public:
    Q8ProgressBar();
    std::string_view qualifiedName() const override { return "Q8ProgressBar"; }

    double value() const { return std::floor(maximum * filled + 0.5); }
    double maxValue() const { return maximum; }
    double ratio() const { return filled; }
    void setValue(double value);
    void setValue(double value, double maxValue);
    void setMaxValue(double); // keeps the ratio, so the value changes
    void setRatio(double);    // 0 to 1
    float getPositionWidth() const;

    void setVertical(bool);
    void setShowText(bool); // shows value and maximum, e.g. "37/100"
    using TextComponent::setText;
    void setText(std::string) override {} // ignored: the bar shows only its numbers

protected:
    void read(const LayoutItem&) override;
    void addtexture() override;
    void onResized() override { redraw(); }

private:
    void redraw();

    PartImage cut;
    GridImage stretched;
    std::unique_ptr<MissingPicture> missing;
    double maximum = 100, filled = 1;
    bool vertical = false, showsText = false;
};
