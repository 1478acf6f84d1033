#pragma once

#include "app/Announcer.h"
#include "app/Backdrop.h"
#include "game/login/Session.h"

// The root of the game. While it exists, each change of the progress shows the screens that belong to it.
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
    Scope scope;
};
