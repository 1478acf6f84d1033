#include "Robot.h"
#include "app/onScreen.h"
#include "engine/display/Stage.h"
#include "engine/display/TestPicture.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/TestWindow.h"

#include <SDL.h>

namespace {

// Loads what is missing, and lets no time pass, so that two pictures are the same. The guide is left out: it moves with each frame.
Bitmap pictureOfNow(const TestPicture& screen) {
    for (int frames = 0; frames < 100 && !picturesHaveArrived(); ++frames) Morv_Main::getme().frame();
    Container& guide = Stage::getme().GuideLayer;
    const bool isGuided = guide.visible();
    guide.setVisible(false);
    const Bitmap picture = screen.picture();
    guide.setVisible(isGuided);
    return picture;
}

// As if the player used another app on his phone. Afterwards the screen must look as if all pictures had just been loaded.
void stayAway(Robot& robot, Words& words) {
    if (SystemUtil::isDesktop()) throw std::invalid_argument("only a phone takes the graphics away from a hidden window");
    const TestPicture screen;
    auto& window = dynamic_cast<TestWindow&>(Window::getme());
    SDL_Window* const owner = SDL_GL_GetCurrentWindow();
    const SDL_GLContext context = SDL_GL_GetCurrentContext();

    window.focus(false);
    window.minimised = true;
    SDL_GL_MakeCurrent(owner, nullptr); // as the window library does on a phone
    robot.pass(words.seconds());
    SDL_GL_MakeCurrent(owner, context);
    window.minimised = false;
    window.focus(true);

    robot.frame();
    const Bitmap shown = pictureOfNow(screen);
    window.contextLost(); // loads all pictures again
    if (pictureOfNow(screen).pixels != shown.pixels) throw std::runtime_error("pictures are wrong since the player was away");
}

const Step phoneSteps[]{
    {"away", stayAway},
    {"asleep", [](Robot& robot, Words& words) { robot.sleep(words.seconds()); }},
};

}
