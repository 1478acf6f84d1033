#pragma once

#include "app/ChannelGate.h"
#include "app/OpeningDoor.h"
#include "engine/runtime/Window.h"
#include "launcher/Vrell_Mobile.h"

// The program, on whatever device the client has been handed: making it wires the floors together, `launch` shows the launcher, which
// leads to `start` and the login screen, and `frame` is all that happens from then on.
class Morv_Main : public One<Morv_Main, Lifetime::run> {
public:
    static constexpr int FRAMERATEMAX = 60, FRAMERATEMIN = 30;

    Morv_Main();

    // Has the worker begin on them, or joins it there. It needs no window, so it can work while that opens.
    struct FirstPacks {
        AtlasHandle base, login, scenery;
    };
    static FirstPacks loadAssets();

    void launch(const StartParameters& known = {});
    // Both throw, in words for the player, when something is missing that the game can't do without.
    void start(const StartParameters& = {});
    void frame();
    bool drawsOnlyChanges = false; // for a player: a picture that the window shows already is not drawn again
    void awaitNextFrame();         // sleeps, in the device's own time, for what the frame rate leaves over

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

    std::optional<StartParameters> launched; // the launcher is done, and the next frame starts the game
    bool isActive = true, wantsToLeave = false;
    int frameRate = FRAMERATEMAX;
    Milliseconds lastOperateTime{}; // 0: the player has done nothing yet
    std::chrono::steady_clock::time_point nextFrame;
    std::optional<OpeningDoor> door; // until the login screen stands
    std::optional<ChannelGate> channelGate;
    Scope scope;
};
