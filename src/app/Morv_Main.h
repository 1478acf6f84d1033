#pragma once

#include "app/ChannelGate.h"
#include "app/OpeningDoor.h"
#include "engine/runtime/Window.h"
#include "engine/runtime/updateService.h"

// The program. `launch` shows the launcher. When the launcher is done, `frame` calls `start`, which leads to the login screen.
class Morv_Main : public One<Morv_Main, Lifetime::run> {
public:
    static constexpr int FRAMERATEMAX = 60, FRAMERATEMIN = 30;

    Morv_Main();

    struct FirstPacks {
        AtlasHandle base, login, scenery;
    };
    // Starts loading the first packs. The window needn't be open yet.
    static FirstPacks loadAssets();

    void launch(const StartParameters& known = {});
    // `start` and `frame` throw if something is missing that the game can't run without.
    void start(const StartParameters& = {});
    void frame();
    bool drawsOnlyChanges = false; // skips the drawing of a frame that would look like the previous one
    void awaitNextFrame();         // sleeps until the next frame is due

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
    std::optional<OpeningDoor> door; // exists until the login screen has appeared behind it
    std::optional<ChannelGate> channelGate;
    Scope scope;
};
