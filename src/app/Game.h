/*
 * Declares the object that keeps what must last from one change of progress to the next: the
 * backdrop, the timer and the listeners.
 */
#pragma once

#include "app/Announcer.h"
#include "app/Backdrop.h"
#include "game/login/Session.h"

// Shows the screens that belong to the session's progress, whenever that changes.
class Game : public One<Game, Lifetime::run> {
public:
    static constexpr Milliseconds stageReadyAfter{500};

    Game();

    void onBack();

    const Announcer& notices() const { return announcer; }

private:
    void turnTo(Progress);
    void toLogin();
    void toRoleSelection();
    void toMapLoading();
    void toGame();
    void stageReady();

    Session& session = Session::getme();
    Announcer announcer;
    std::optional<Backdrop> backdrop;
    Timer stageReadyStep;
    // The last member is destroyed first, before the backdrop and the timer that its callbacks
    // use.
    Scope scope;
};
