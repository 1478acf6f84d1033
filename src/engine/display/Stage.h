#pragma once

#include "engine/display/Container.h"
#include "engine/display/Touches.h"
#include "engine/runtime/Clock.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/Window.h"

// The scene: a logical stage of fixed height or width in points, fitted to the window with its aspect kept, and its seven layers.
// It reacts to the window's size, touches and lost graphics context, and sets the shape of the mouse pointer.
class Stage : public One<Stage, Lifetime::run> {
public:
    Stage();

    float StageWidth = 1366, StageHeight = 768; // points
    // On phones one side grows to the screen's aspect; the stage of a desktop window never changes.
    static Point phoneStage(float screenWidth, float screenHeight, bool notched);

    void fit(int windowWidth, int windowHeight);                   // pixels
    Rect viewport() const { return view; }                         // the stage's rectangle in the window, pixels
    float contentScale() const { return view.width / StageWidth; } // window pixels per point
    Point toStage(float windowX, float windowY) const {
        return {StageWidth * (windowX - view.x) / view.width, StageHeight * (windowY - view.y) / view.height};
    }

    // The root and its layers, from bottom to top.
    Container root;
    Container gamemap;    // the world, enlarged by worldScale
    Container background; // full-screen pictures behind the login screens
    Container UIRoot;     // the HUD, and the dialogs, which are drawn over it
    Container OverUIRoot; // tips
    Container GuideLayer; // the tutorial
    Container TopBGLayer; // the picture behind the loading screen
    Container LoadMapUI;  // the loading screen and other top dialogs
    static constexpr float worldScale = 1.4f;

    // Every other frame handles the server's messages; the frames between do the other work that can wait. Each stops when its budget is
    // used up.
    bool boFreeDraw = false; // this frame handles messages
    Milliseconds nThisFrameTimeBeginAt{};
    Milliseconds averageFrameTime{16};
    bool hasTimeLeft() const { return Clock::getme().now() - nThisFrameTimeBeginAt <= averageFrameTime; }
    void beginFrame();

    void draw();        // the whole scene, into the window's back buffer; first cancels touches on hidden objects
    bool drawChanges(); // the same, but only if the window shows something else; false if it drew nothing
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
    bool mustDraw = true; // draw the next frame even if the scene hasn't changed
    Milliseconds drawnAt{};
    float averageLength = 16;                              // the average length of a frame, in milliseconds
    std::vector<std::int64_t> fingers{TouchReport::mouse}; // the device's ids; the index is `Touch::id`
    Pointer pointer = Pointer::arrow;
    Painter painter;
    Scope scope;
};
