/*
 * Places the guide's arrow and speech bubble at the control that a step explains. Each constructor
 * picks a row of its table by the step's direction, `GuideSign` builds the picture and the text,
 * and the row then fixes the pivot and the text's place. Later `setLocal` turns a control's
 * rectangle into a point and passes it to `setPoint`. The arrow's `setPoint` stores the resting
 * point in `tip`, and `bob` calls it again with that `tip` to show each change of `swing`.
 */
#include "ui/hud/guide/guildPluge.h"

#include "engine/config/BdfManager.h"
#include "game/guide/guideManager.h"
#include "game/script/notice.h"

namespace hud {

struct guildPluge::Geometry {
    std::string_view direction;
    Point pivot, text;
    Point onControl; // where the pivot is put, as a fraction of the control's size
    Point bobs;      // the axis along which it moves; {0, 0} for a corner arrow
    Point glow;
};

struct guideplusone::Geometry {
    std::string_view direction;
    Point pivot, text;
    float rightOfMiddle;
    bool isBelow;
};

namespace {

// Fields left out of a row are zero. "rbottom" and "rtop" spell out an empty `bobs` only to reach
// `glow`.
constexpr guildPluge::Geometry arrowGeometry[] = {
    {"top", {100, 120}, {0, 12}, {0.5, 0}, {0, 1}}, {"bottom", {100, 0}, {0, 40}, {0.5, 1}, {0, 1}},
    {"left", {230, 40}, {0, 8}, {0, 0.5}, {1, 0}},  {"right", {0, 40}, {30, 8}, {1, 0.5}, {1, 0}},
    {"ltop", {168, 88}, {5, -6}, {0.5, 0}},         {"rbottom", {168, 0}, {5, 24}, {0.5, 1}, {}, {-21, -18}},
    {"lbottom", {130, -30}, {5, 25}, {0.5, 1}},     {"rtop", {65, 130}, {5, -6}, {0.5, 0}, {}, {-6, -6}},
};

constexpr guideplusone::Geometry bubbleGeometry[] = {
    {"ltop", {168, 88}, {5, -6}, 7, false},
    {"rbottom", {168, 0}, {5, 24}, 78, true},
    {"lbottom", {130, -30}, {5, 25}, 7, true},
    {"rtop", {65, 130}, {5, -6}, 78, false},
};

constexpr float arrowTextWidth = 200, bubbleTextWidth = 160;

// An unknown direction gets the table's last entry.
template <class Geometry, std::size_t size> const Geometry& geometryFor(const stGuideStep& step, const Geometry (&table)[size]) {
    // The range ends one entry early, so a failed search returns the last entry itself and not a
    // pointer past the table.
    return *std::ranges::find(table, table + size - 1, step.arrow, &Geometry::direction);
}

const std::string& pictureIsMissing() { return text("system", 152); }

}

GuideSign::GuideSign(const stGuideStep& step, const Atlases& atlases, const std::string& pictureName, float textWidth)
    : picture(atlases.find(pictureName)) {
    constexpr float textHeight = 65, fontSize = 17;
    // A missing picture is only reported. The sign is still built with its text.
    if (!picture.texture()) notice(pictureIsMissing());
    label.setSize(textWidth, textHeight);
    label.setFontsize(fontSize);
    label.setWordWrap(true);
    label.setTextColor(Colour{0xFFF6DC});
    label.setText(step.text);
    label.touchable = false;
    addChild(picture);
    addChild(label);
}

void GuideSign::arrange(Point pivot, Point textPlace) {
    setPivot(pivot);
    label.setPosition(textPlace);
}

// The arrow

guildPluge::guildPluge(const stGuideStep& step, const Atlases& atlases)
    : GuideSign(step, atlases, guide::isArrow(step) ? "lead_" + step.arrow + "_arrow_1" : step.arrow, arrowTextWidth),
      geometry(geometryFor(step, arrowGeometry)), staysAtCorner(geometry.bobs == Point{} && !step.isforce && !step.global) {
    arrange(geometry.pivot, geometry.text);
    // Without an arrow, the step's `arrow` string itself names the picture, and the sign gets
    // neither a glow nor movement, so `swing` stays 0.
    if (!guide::isArrow(step)) return;

    glowPicture.setTexture(atlases.find("lead_" + step.arrow + "_arrowmc_1"));
    glowPicture.setPosition(geometry.glow);
    glowPicture.touchable = false;
    addChildAt(glowPicture, 0);
    scope.everyFrame([this](int frame) {
        constexpr int framesAStep = 3;
        if (frame % framesAStep == 0) bob();
    });
}

void guildPluge::setLocal(Rect control) {
    // A zero share gives the control's top left corner. Otherwise "bottom", with the share {0.5,
    // 1}, points at {140, 90} for a control at {100, 50} that is 80 wide and 40 high.
    const Point share = staysAtCorner ? Point{} : geometry.onControl;
    setPoint({control.x + control.width * share.x, control.y + control.height * share.y});
}

void guildPluge::setPoint(Point at) {
    // `tip` leaves `swing` out, so that repeated calls with `tip` don't add up.
    tip = {std::round(at.x), std::round(at.y)};
    setPosition(tip + geometry.bobs * float(swing));
}

// A corner arrow doesn't move: its glow only fades out.
void guildPluge::bob() {
    constexpr int turnsBeyond = 6;
    constexpr float glowStep = 0.08f;
    if (geometry.bobs != Point{}) swing += swingsOn ? 1 : -1;
    // `swing` runs from -1 to 7: at 7 the direction turns round, at -1 it turns back, and in
    // between `swingsOn` keeps its value.
    if (swing > turnsBeyond || swing < 0) swingsOn = swing < 0;
    glowPicture.setAlpha(glowPicture.alpha() + (swingsOn ? -glowStep : glowStep));
    setPoint(tip);
}

// The bubble

guideplusone::guideplusone(const stGuideStep& step, const Atlases& atlases)
    : GuideSign(step, atlases, step.arrow, bubbleTextWidth), geometry(geometryFor(step, bubbleGeometry)) {
    constexpr int afterValleyGuide = 101;
    // Only `setLocal` adds `nudge`. A point given straight to `setPoint` is used as it is.
    if (step.id == afterValleyGuide) nudge = {-30, 40};
    arrange(geometry.pivot, geometry.text);
}

void guideplusone::setLocal(Rect control) {
    // For "ltop" and a control at x 100 that is 81 wide, the middle 140.5 is rounded to 141, and
    // the bubble is put at 148.
    const float x = std::round(control.x + control.width / 2) + geometry.rightOfMiddle;
    setPoint(Point{x, geometry.isBelow ? control.bottom() : control.y} + nudge);
}

}
