/*
 * Connects the window to the display tree. Touches and wheel turns are converted from window
 * pixels to stage points and passed to the objects under them. To draw, `traverse` lets the tree
 * write its quads into the painter, and `drawQuads` hands them to the graphics; `drawChanges`
 * skips the second step if nothing requires it. `fit` sets the rectangle `view`, on which both
 * directions of the conversion rest.
 */
#include "engine/display/Stage.h"

#include "engine/display/GlGraphics.h"
#include "engine/display/Glyphs.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/deviceInfo.h"
#include "engine/runtime/log.h"

Stage::Stage() {
    for (Container* layer : {&gamemap, &background, &UIRoot, &OverUIRoot, &GuideLayer, &TopBGLayer, &LoadMapUI})
        root.addChild(*layer);
    gamemap.setScale(worldScale);
    Window& window = Window::getme();
    if (!SystemUtil::isDesktop()) {
        Point screen{float(deviceInfo::Width()), float(deviceInfo::Height())}; // the window may exclude system bars
        if (screen.x <= 0 || screen.y <= 0) screen = {float(window.width()), float(window.height())};
        const Point size = phoneStage(screen.x, screen.y, deviceInfo::hasNotch());
        StageWidth = size.x;
        StageHeight = size.y;
    }
    // Needs the final StageWidth and StageHeight, because the scale is computed from them.
    fit(window.width(), window.height());
    scope.listen(window.resized, [this](int width, int height) { fit(width, height); });
    scope.listen(window.touch, [this](TouchReport touch) { guarded("touch", [&] { report(touch); }); });
    scope.listen(window.wheel, [this](WheelReport turn) { guarded("wheel", [&] { report(turn); }); });
    scope.listen(window.contextLost, GlGraphics::install);
    for (Signal<>* mayHaveLostThePicture : {&window.uncovered, &window.activated})
        scope.listen(*mayHaveLostThePicture, [this] { mustDraw = true; });
}

void Stage::report(TouchReport touch) {
    // Objects aren't drawn beyond the stage's edge, so they must not be touched there.
    Point at = toStage(touch.x, touch.y);
    // A touch can't begin outside the stage, but one that began inside may move and end there, so
    // a drag gets its end. A hover is sent far away, where it leaves whatever it was over.
    if (!view.contains({touch.x, touch.y})) {
        if (touch.phase == TouchReport::began) return;
        if (touch.phase == TouchReport::hover) at = {-1e6, -1e6};
    }
    Touches& touches = Touches::getme();
    auto id = std::size_t(std::ranges::find(fingers, touch.id) - fingers.begin());
    if (id == fingers.size()) {
        if (touch.phase != TouchReport::began) return;
        // Finds the lowest number that no running touch has: with 1 and 3 running, the new finger
        // gets 2. Index 0 stays with the mouse. Entries of ended touches remain until their number
        // is given out again.
        for (id = 1; std::ranges::count(touches.running(), int(id), &Touch::id) > 0;) ++id;
        fingers.resize(std::max(fingers.size(), id + 1));
        fingers[id] = touch.id;
    }
    // Indexed by the report's own phase, so the order must match that of TouchReport.
    constexpr Touch::Phase phases[] = {Touch::hover, Touch::began, Touch::moved, Touch::ended, Touch::cancelled};
    touches.feed(root, int(id), phases[touch.phase], at);
}

void Stage::report(WheelReport turn) {
    if (!view.contains({turn.x, turn.y})) return;
    // The innermost object is asked first, then its parents, until one accepts the turn.
    DisplayObject* asked = root.hit(toStage(turn.x, turn.y));
    while (asked && !asked->onWheel({turn.right, turn.down})) asked = asked->parent();
}

void Stage::shapePointer() {
    Pointer wanted = Pointer::arrow;
    for (const DisplayObject* at = Touches::getme().hovered(); at; at = at->parent())
        if (at->useHandCursor) wanted = Pointer::hand;
    // The window is told just when the shape changes, not in every frame.
    if (std::exchange(pointer, wanted) != wanted) Window::getme().setPointer(wanted);
}

Point Stage::phoneStage(float screenWidth, float screenHeight, bool notched) {
    Point stage = notched ? Point{1624, 750} : Point{1366, 768};
    if (screenWidth <= 0 || screenHeight <= 0) return stage;
    // The smaller ratio sets the scale and the other side grows. 2400 x 1080 without a notch gives
    // 1.757 and 1.406, so the height stays 768 and the width becomes 1706.
    const float x = screenWidth / stage.x, y = screenHeight / stage.y;
    if (x < y) stage.y = std::trunc(screenHeight / x);
    else stage.x = std::trunc(screenWidth / y);
    return stage;
}

void Stage::fit(int width, int height) {
    // An empty window keeps the last fit. Otherwise `view` would have no size, and `toStage`
    // divides by it.
    if (width <= 0 || height <= 0) return;
    windowWidth = width;
    windowHeight = height;
    mustDraw = true;
    // The whole stage stays visible, with equal margins on the longer side. A stage of 1366 x 768
    // in 1920 x 1200 gets the scale 1.406 and begins 60 pixels from the top.
    const float scale = std::min(float(width) / StageWidth, float(height) / StageHeight);
    const float w = StageWidth * scale, h = StageHeight * scale;
    view = {std::round((float(width) - w) / 2), std::round((float(height) - h) / 2), w, h};
}

void Stage::beginFrame() {
    const Milliseconds now = Clock::getme().now(), length = now - nThisFrameTimeBeginAt;
    // A pause doesn't count, or `averageFrameTime` would become far too long.
    if (nThisFrameTimeBeginAt > 0ms && length < 200ms) averageLength += (float(length.count()) - averageLength) / 8;
    // A new frame counts for an eighth: after an average of 16 ms, one of 24 ms makes it 17.
    averageFrameTime = Milliseconds{std::lround(averageLength)};
    nThisFrameTimeBeginAt = now;
    boFreeDraw = !boFreeDraw;
}

void Stage::draw() {
    traverse();
    drawQuads();
}

bool Stage::drawChanges() {
    constexpr Milliseconds longestPause = 1s; // screen recorders and overlays of other programs freeze without new frames
    // Must precede `traverse`, which begins a new frame in the same painter.
    painter.keepFrame();
    traverse();
    if (!mustDraw && !Graphics::getme().pagesChanged && Clock::getme().now() - drawnAt < longestPause &&
        painter.repeatsKeptFrame())
        return false;
    drawQuads();
    return true;
}

void Stage::traverse() {
    guarded("touch", [this] { Touches::getme().cancelLost(root); });
    shapePointer();
    Glyphs::getme().beginFrame();
    painter.begin(windowWidth, windowHeight);
    const float scale = contentScale();
    const Inherited window{.matrix = {scale, 0, 0, scale, view.x, view.y}};
    // `view` is already in window pixels, hence the identity matrix; the tree gets the matrix from
    // points to pixels.
    painter.clip(Matrix{}, view);
    root.paint(painter, window);
}

void Stage::drawQuads() {
    Graphics& graphics = Graphics::getme();
    graphics.draw(windowWidth, windowHeight, painter.quads());
    graphics.pagesChanged = mustDraw = false;
    drawnAt = Clock::getme().now();
}
