#pragma once

#include "engine/display/Bitmap.h"
#include "engine/display/geometry.h"

#include <filesystem>
#include <memory>
#include <string>

class Window;

// While it exists, the client draws into a hidden window, which is slow. Create it after the fixture's TestDevice, when the
// screen is ready to be compared.
//
//     TestPicture screen;
//     EXPECT_EQ(screen.differenceFrom("alert", {400, 200, 566, 368}), "");
class TestPicture {
public:
    explicit TestPicture(int width = 1366, int height = 768); // pixels
    ~TestPicture();

    // `area` is in pixels of the window; empty: the whole window.
    Bitmap picture(Rect area = {}) const;
    void save(const std::filesystem::path& png, Rect area = {}) const;

    // Empty if the picture matches tests/pictures/NAME.png. Otherwise it describes the difference, and how to keep the new
    // picture.
    std::string differenceFrom(const std::string& name, Rect area = {}) const;

private:
    std::unique_ptr<Window> window;
};
