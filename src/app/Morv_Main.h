#pragma once

#include "app/ChannelGate.h"
#include "app/OpeningDoor.h"
#include "engine/runtime/Window.h"
#include "launcher/Vrell_Mobile.h"

// The program, on any device. Its constructor connects the parts of the game, `launch` shows the launcher, which leads to `start` and the
// login screen, and `frame` does the work of one frame.
class Morv_Main : public One<Morv_Main, Lifetime::run> {
public:
    static constexpr int FRAMERATEMAX = 60, FRAMERATEMIN = 30;

    Morv_Main();

    // Lets the worker load the first packs, unless it has begun already. It needs no window, so it can run while the window opens.
    struct FirstPacks {
        AtlasHandle base, login, scenery;
    };
    static FirstPacks loadAssets();

    void launch(const StartParameters& known = {});
    // `start` and `frame` throw if the game can't run because something is missing. The error's text is for the player.
    void start(const StartParameters& = {});
    void frame();
    bool drawsOnlyChanges = false; // skips the drawing of a frame that would look like the previous one
    void awaitNextFrame();         // sleeps, in real time, until the frame rate allows the next frame

    bool leaving() const { return wantsToLeave; }
    int fps() const { return frameRate; }

private:
    void awaitArrival(const AtlasHandle&) const;
    bool mayDraw() const;
    void work();
    void governFrameRate();
    void onKeyUp(Key);
    void onActivate();
    void onDeactivate();
    void dispatchActive(Milliseconds delay);

    std::optional<StartParameters> launched; // set when the launcher is done: the next frame starts the game
    bool isActive = true, wantsToLeave = false;
    int frameRate = FRAMERATEMAX;
    Milliseconds lastOperateTime{}; // 0: the player has done nothing yet
    std::chrono::steady_clock::time_point nextFrame;
    std::optional<OpeningDoor> door; // exists until the login screen is ready
    std::optional<ChannelGate> channelGate;
    Scope scope;
};
