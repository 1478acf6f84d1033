#pragma once

#include "engine/display/Container.h"
#include "engine/display/Touches.h"
#include "engine/runtime/Clock.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/Window.h"

// The root of the display tree, and its layers. Scales itself to the window, and passes the window's touches to the objects.
class Stage : public One<Stage, Lifetime::run> {
public:
    Stage();

    float StageWidth = 1366, StageHeight = 768; // points
    // The size of a phone's stage: its width or height grows to match the screen's aspect.
    static Point phoneStage(float screenWidth, float screenHeight, bool notched);

    void fit(int windowWidth, int windowHeight);
    Rect viewport() const { return view; }                         // the stage's rectangle in the window, in pixels
    float contentScale() const { return view.width / StageWidth; } // window pixels per point
    Point toStage(float windowX, float windowY) const {
        return {StageWidth * (windowX - view.x) / view.width, StageHeight * (windowY - view.y) / view.height};
    }

    // The root and its layers, from bottom to top.
    Container root;
    Container gamemap;    // the world, enlarged by worldScale
    Container background; // objects behind the HUD, such as the login screens' pictures
    Container UIRoot;     // the HUD, and the dialogs, which are drawn over it
    Container OverUIRoot; // tips and notices
    Container GuideLayer; // the tutorial
    Container TopBGLayer; // full-screen pictures, such as the loading screen's
    Container LoadMapUI;  // the loading screen, and dialogs above it
    static constexpr float worldScale = 1.4f;

    bool boFreeDraw = false; // true in every other frame: only these frames handle the queued server messages
    Milliseconds nThisFrameTimeBeginAt{};
    Milliseconds averageFrameTime{16};
    bool hasTimeLeft() const { return Clock::getme().now() - nThisFrameTimeBeginAt <= averageFrameTime; }
    void beginFrame();

    void draw();        // into the window's back buffer
    bool drawChanges(); // draws only after a change, but at least once a second; false if it drew nothing
    std::size_t quadsDrawn() const { return painter.quads().size() / 4; }
    int getAllChildCount() const { return root.objectCount(); }

private:
    void report(TouchReport);
    void report(WheelReport);
    void shapePointer();
    void traverse();
    void drawQuads();

    Rect view;
    int windowWidth = 0, windowHeight = 0;
    bool mustDraw = true; // even if the scene hasn't changed
    Milliseconds drawnAt{};
    float averageLength = 16;                              // of a frame, in milliseconds
    std::vector<std::int64_t> fingers{TouchReport::mouse}; // the device's ids; the index is `Touch::id`
    Pointer pointer = Pointer::arrow;
    Painter painter;
    Scope scope;
};
