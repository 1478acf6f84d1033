#pragma once

#include "engine/display/Bitmap.h"
#include "engine/display/geometry.h"

#include <filesystem>
#include <memory>
#include <string>

class Window;

// While it exists, the client really draws, into a hidden window. Create it after a fixture that derives from TestDevice, at any time: what
// has been loaded is loaded again. Frames take far longer with it, so create it only when the
// screen is ready to be compared.
//
//     TestPicture screen;
//     EXPECT_EQ(screen.differenceFrom("alert", {400, 200, 566, 368}), "");
class TestPicture {
public:
    explicit TestPicture(int width = 1366, int height = 768); // pixels
    ~TestPicture();

    // The stage as it is now: all of the window, or an area of it in pixels.
    Bitmap picture(Rect area = {}) const;
    void save(const std::filesystem::path& png, Rect area = {}) const;

    // Empty when the picture is like tests/pictures/NAME.png, apart from small differences between rasterisers. Otherwise it says
    // how they differ, and the new one lies in build/pictures/. With RENEW_PICTURES=1 in the environment the new one is kept instead.
    std::string differenceFrom(const std::string& name, Rect area = {}) const;

private:
    std::unique_ptr<Window> window;
};
