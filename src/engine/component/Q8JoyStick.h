#pragma once

#include "engine/component/Q8Component.h"

// The direction pad. It comes under the finger that touches it and its knob follows that finger. It tells nobody: who walks asks.
class Q8JoyStick : public Q8Component {
public:
    Q8JoyStick();
    std::string_view qualifiedName() const override { return "Q8JoyStick"; }

    int Direction() const { return direction; } // 0 up, then clockwise to 7; -1: none
    int Step() const { return step; }           // tiles: 0 near the centre, 1 or 2
    bool held() const { return finger.has_value(); }

    std::optional<Rect> hitRect; // takes touches as well; seen from the centre
    void setJoyBtnImage(std::string name, std::string star) { knob.setBgImage(std::move(name), std::move(star), true); }
    using Q8Component::setPosition;
    void setPosition(float x, float y) override; // its home, to which it returns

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
