/*
 * Fits the stage into the window and paints the tree of layers there. The fit leaves the window
 * size and the view behind for drawing, so it must run again when the window changes size. Each
 * frame begins by timing the one before, which feeds a running average.
 */
#include "display/Stage.h"

#include "display/Glyphs.h"

Stage::Stage() {
    for (Container* layer : {&gamemap, &background, &UIRoot, &OverUIRoot, &GuideLayer, &TopBGLayer, &LoadMapUI})
        root.addChild(*layer);
    gamemap.setScale(worldScale);
    fit(int(StageWidth), int(StageHeight));
}

Point Stage::phoneStage(float screenWidth, float screenHeight, bool notched) {
    Point stage = notched ? Point{1624, 750} : Point{1366, 768};
    if (screenWidth <= 0 || screenHeight <= 0) return stage;
    // The side with room to spare is lengthened and neither is cut: 3000 by 1536 gives the scales
    // 2.196 and 2, so 1366 by 768 becomes 1500 by 768.
    const float x = screenWidth / stage.x, y = screenHeight / stage.y;
    if (x < y) stage.y = std::trunc(screenHeight / x);
    else stage.x = std::trunc(screenWidth / y);
    return stage;
}

void Stage::fit(int width, int height) {
    if (width <= 0 || height <= 0) return;
    windowWidth = width;
    windowHeight = height;
    const float scale = std::min(float(width) / StageWidth, float(height) / StageHeight);
    const float w = StageWidth * scale, h = StageHeight * scale;
    view = {std::round((float(width) - w) / 2), std::round((float(height) - h) / 2), w, h};
}

void Stage::beginFrame() {
    const Milliseconds now = Clock::getme().now(), length = now - nThisFrameTimeBeginAt;
    // A pause is no frame: it must not hand the next frames an endless budget.
    if (nThisFrameTimeBeginAt > 0ms && length < 200ms) averageFrameTime = (averageFrameTime * 7 + length) / 8;
    nThisFrameTimeBeginAt = now;
    boFreeDraw = !boFreeDraw;
}

void Stage::draw() {
    Glyphs::getme().beginFrame();
    painter.begin(windowWidth, windowHeight);
    const float scale = contentScale();
    const Inherited window{.matrix = {scale, 0, 0, scale, view.x, view.y}};
    // The view is already in window pixels, so it is clipped without the content's scale.
    painter.clip(Matrix{}, view);
    root.paint(painter, window);
    Graphics::getme().draw(windowWidth, windowHeight, painter.quads());
}
