#pragma once

#include "engine/component/Q8Label.h"
#include "engine/config/featureRows.h"

namespace hud {

// The base of the guide's arrow and speech bubble: a picture with the step's text on it.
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

// The arrow. It moves back and forth, unless it is a corner arrow ("ltop", "rbottom" and so on).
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
    const bool staysAtCorner; // the arrow points at the control's top left corner
    Image glowPicture;
    Point tip;
    int swing = 0; // the distance from `tip`, down or to the right
    bool swingsOn = true;
    Scope scope;
};

// The speech bubble.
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
