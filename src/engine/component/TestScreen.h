#pragma once

#include "engine/component/Q8UIManager.h"
#include "engine/display/TestStage.h"

// A test stage on which dialogs live, with a finger for them.
class TestScreen : public TestStage {
public:
    using TestStage::tap;
    using TestStage::TestStage;

    // A layout of these controls, which may use the base atlas. `frame`: more keys of the dialog, each with a comma behind it.
    static std::shared_ptr<const Layout> layout(const std::string& controls, const std::string& frame = "") {
        return std::make_shared<const Layout>("test", R"({"dialog": {)" + frame + R"("controls": [)" + controls + "]}}");
    }

    void tap(const Q8Component& control) { tap(control.centreOnStage()); }
    // A finger goes down, moves in even steps, a frame each, and is lifted.
    void drag(Point from, Point way, int frames = 10) {
        touch(Touch::began, from);
        for (int i = 1; i <= frames; ++i) {
            pass(frameTime);
            touch(Touch::moved, from + way * (float(i) / float(frames)));
        }
        touch(Touch::ended, from + way);
    }

protected:
    void work() override { Q8UIManager::getme().updateDialogs(); }
};
