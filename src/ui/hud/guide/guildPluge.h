#pragma once

#include "engine/component/Q8Label.h"
#include "engine/config/featureRows.h"

namespace hud {

// What an arrow and a bubble share: a picture with the step's text on it.
class GuideSign : public Container {
public:
    virtual void setLocal(Rect control) = 0;             // points at this rectangle of its parent
    virtual void setPoint(Point at) { setPosition(at); } // points at this point
    virtual Point swung() const { return {}; }           // how far it has moved from its usual place

protected:
    GuideSign(const stGuideStep&, const Atlases&, const std::string& pictureName, float textWidth);
    void arrange(Point pivot, Point textPlace);

private:
    Image picture;
    Q8Label label;
};

// The arrow. If it points at an edge, it moves to and fro, and its glow pulses with the movement.
class guildPluge final : public GuideSign {
public:
    guildPluge(const stGuideStep&, const Atlases&);

    void setLocal(Rect control) override;
    void setPoint(Point) override;
    Point swung() const override { return position() - tip; }

    struct Geometry;

private:
    void bob();

    const Geometry& geometry;
    const bool staysAtCorner; // true for a corner arrow that points at the control's top left corner
    Image glowPicture;
    Point tip;
    int swing = 0; // the distance from `tip`, down or to the right
    bool swingsOn = true;
    Scope scope;
};

// The speech bubble. It doesn't move by itself.
class guideplusone final : public GuideSign {
public:
    guideplusone(const stGuideStep&, const Atlases&);

    void setLocal(Rect control) override;

    struct Geometry;

private:
    const Geometry& geometry;
    Point nudge;
};

}
