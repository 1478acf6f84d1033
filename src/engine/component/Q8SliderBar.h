#pragma once

#include "engine/component/Q8Button.h"
#include "engine/component/Q8ProgressBar.h"

// A slider for a ratio from 0 to 1: a thumb, a track filled up to it, and the percentage below or beside it.
// Its tap handlers run when a finger goes down on it and on each move of that finger; these taps don't bubble.
class Q8SliderBar : public TextComponent {
public:
    Q8SliderBar();
    std::string_view qualifiedName() const override { return "Q8SliderBar"; }

    double ratio() const { return current; }
    void setRatio(double);
    void setMinValue(double least) { minimum = least; }                                     // 0.01 by default
    void setRatioCallBack(std::function<void(double)> f) { onRatio = guard(std::move(f)); } // called on setRatio too
    Signal<> slid; // emitted only when the player moves the slider

    void setTextVisible(bool);

protected:
    void read(const LayoutItem&) override;
    void onResized() override { arrange(); }
    bool takesTaps() const override { return true; }
    void onEnabled() override { setGrey(!enabled()); }
    void onTouch(const Touch&) override;

private:
    float along(Point p) const { return vertical ? p.y : p.x; }
    float travel() const { return std::max(0.f, along({width() - thumb.width(), height() - thumb.height()})); }
    void follow(const Touch&);
    void arrange();

    Q8ProgressBar track;
    Q8Button thumb;
    double current = 0, minimum = 0.01;
    std::function<void(double)> onRatio;
    std::optional<int> finger;
    float grip = 0; // the distance from the thumb's edge to the finger
    bool vertical = false, showsText = true, textCentred = false;
    float textOffset = 0;
};
