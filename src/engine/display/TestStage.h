#pragma once

#include "engine/display/Stage.h"
#include "engine/runtime/TestDevice.h"

// A test device with a stage. Every frame is walked to its vertices, but no graphics library sees them.
class TestStage : public TestDevice {
public:
    using TestDevice::TestDevice;
    Stage& stage = Stage::getme();

    void frame() override {
        stage.beginFrame();
        TestDevice::frame();
        stage.draw();
    }

    void touch(Touch::Phase phase, Point at, int finger = 0) { Touches::getme().feed(stage.root, finger, phase, at); }
    void tap(Point at) {
        touch(Touch::began, at);
        touch(Touch::ended, at);
    }
};
