#pragma once

#include "engine/component/Q8Component.h"

// The direction pad. It centres itself under the touching finger, and its knob follows that finger.
// It emits no signal: poll `Direction` and `Step`.
class Q8JoyStick : public Q8Component {
public:
    Q8JoyStick();
    std::string_view qualifiedName() const override { return "Q8JoyStick"; }

    int Direction() const { return direction; } // 0 is up, then clockwise to 7; -1 is none
    int Step() const { return step; }           // 0 near the centre, 1 up to half the radius, 2 beyond
    bool held() const { return finger.has_value(); }

    std::optional<Rect> hitRect; // an extra touch area, relative to the centre
    void setJoyBtnImage(std::string name, std::string star) { knob.setBgImage(std::move(name), std::move(star), true); }
    using Q8Component::setPosition;
    void setPosition(float x, float y) override; // sets the position that it returns to when released

protected:
    void read(const LayoutItem&) override;
    bool takesTaps() const override { return true; }
    DisplayObject* hitOwn(Point) override;
    void onTouch(const Touch&) override;
    void onLeftScreen() override { letGo(); }

private:
    Point middle() const { return Point{width(), height()} * 0.5f; }
    void pull(Point offset);
    void letGo();

    Q8Component knob;
    Point home;
    std::optional<int> finger;
    int direction = -1, step = 0;
};
