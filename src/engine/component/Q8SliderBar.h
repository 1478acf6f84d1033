#pragma once

#include "engine/component/Q8Button.h"
#include "engine/component/Q8ProgressBar.h"

// A ratio from 0 to 1 that a finger sets: a thumb, a track filled up to it, and the percentage below or beside it.
class Q8SliderBar : public TextComponent {
public:
    Q8SliderBar();
    std::string_view qualifiedName() const override { return "Q8SliderBar"; }

    double ratio() const { return current; }
    void setRatio(double);
    void setMinValue(double least) { minimum = least; }                                     // 0.01 unless it is set
    void setRatioCallBack(std::function<void(double)> f) { onRatio = guard(std::move(f)); } // at every setting, by code too
    Signal<> slid;                                                                          // by the player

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
    void slideTo(float place);
    void arrange();

    Q8ProgressBar track;
    Q8Button thumb;
    double current = 0, minimum = 0.01;
    std::function<void(double)> onRatio;
    std::optional<int> finger;
    float grip = 0; // from the thumb's edge to the finger
    bool vertical = false, showsText = true, textCentred = false;
    float textOffset = 0;
};
