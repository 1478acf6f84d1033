#pragma once

#include "engine/display/Graphics.h"
#include "engine/display/Stage.h"
#include "engine/runtime/TestDevice.h"

// A test device with a stage. Every frame is turned into vertices, but no graphics library sees them.
class TestStage : public TestDevice {
public:
    explicit TestStage(const std::filesystem::path& assets = world()) : TestDevice(assets) {
#ifdef __SANITIZE_ADDRESS__
        // With the sanitizers, decoding textures would take most of a test's time. So this build keeps them as blocks, as phones do.
        Graphics::getme().storeOfBlocks = Graphics::blocks;
#endif
    }
    Stage& stage = Stage::getme();

    void frame() override {
        stage.beginFrame();
        TestDevice::frame();
        stage.draw();
    }

    void touch(Touch::Phase phase, Point at, int finger = 0) {
        const Window::Hearing mark{window};
        Touches::getme().feed(stage.root, finger, phase, at);
    }
    void tap(Point at) {
        touch(Touch::began, at);
        touch(Touch::ended, at);
    }
};
