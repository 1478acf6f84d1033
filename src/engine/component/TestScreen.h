#pragma once

#include "engine/component/Q8UIManager.h"
#include "engine/component/doubleTap.h"
#include "engine/display/TestStage.h"

// A TestStage that also updates dialogs, with helpers for taps and drags.
class TestScreen : public TestStage {
public:
    using TestStage::tap;
    using TestStage::TestStage;

    // Builds a layout from the JSON of its controls. `frame` holds extra keys of the dialog, each followed by a comma.
    static std::shared_ptr<const Layout> layout(const std::string& controls, const std::string& frame = "") {
        return std::make_shared<const Layout>("test", R"({"dialog": {)" + frame + R"("controls": [)" + controls + "]}}");
    }

    void tap(const Q8Component& control) { tap(control.centreOnStage()); }
    // Presses at `from`, moves by `way` in equal steps, one a frame, and releases.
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
