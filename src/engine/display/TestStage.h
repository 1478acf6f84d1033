#pragma once

#include "engine/display/Graphics.h"
#include "engine/display/Stage.h"
#include "engine/runtime/TestDevice.h"

// A test device with a stage. Nothing is drawn unless a TestPicture exists.
class TestStage : public TestDevice {
public:
    // Tests keep textures as blocks, because decoding them would take most of the time. Benchmarks decode them, as desktops do.
    static inline Graphics::Store storeOfBlocks = Graphics::blocks;

    explicit TestStage(const std::filesystem::path& assets = world()) : TestDevice(assets) {
        Graphics::getme().storeOfBlocks = storeOfBlocks;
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
