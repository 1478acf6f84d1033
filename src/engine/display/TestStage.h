#pragma once

#include "engine/display/Graphics.h"
#include "engine/display/Stage.h"
#include "engine/runtime/TestDevice.h"

// A test device with a stage. Every frame is turned into vertices, but no graphics library sees them.
class TestStage : public TestDevice {
public:
    explicit TestStage(const std::filesystem::path& assets = world()) : TestDevice(assets) {
#ifdef __SANITIZE_ADDRESS__
        // Decoding its textures is most of what a test costs here. So this build takes them as a phone does, and the other as a desktop.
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
