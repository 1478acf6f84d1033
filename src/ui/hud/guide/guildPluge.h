#pragma once

#include "engine/component/Q8Label.h"
#include "engine/config/featureRows.h"

namespace hud {

// What an arrow and a bubble share: a picture with the step's text on it.
class GuideSign : public Container {
public:
    virtual void setLocal(Rect control) = 0;             // points at this rectangle of its parent
    virtual void setPoint(Point at) { setPosition(at); } // or at this point
    virtual Point swung() const { return {}; }           // how far it has bobbed away from there

protected:
    GuideSign(const stGuideStep&, const Atlases&, const std::string& pictureName, float textWidth);
    void arrange(Point pivot, Point textPlace);

private:
    Image picture;
    Q8Label label;
};

// The arrow. It bobs towards its control if it points at an edge, and its glow pulses with that.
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
    const bool staysAtCorner; // a corner arrow that hangs inside its control stands at that control's origin
    Image glowPicture;
    Point tip;
    int swing = 0; // points from the tip, down or to the right
    bool swingsOn = true;
    Scope scope;
};

// The speech bubble. It stands still.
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
