#include "app/Morv_Main.h"
#include "app/TestClient.h"
#include "bench.h"

namespace {

// Counts how many frames are drawn in half a minute on the login screen.
void idling() {
    TestClient game{PROG_LOGIN};
    Morv_Main& program = Morv_Main::getme();
    program.drawsOnlyChanges = true;
    game.pass(2s); // until the login form has appeared
    const int before = game.window.shown;
    int frames = 0;
    for (const Milliseconds end = game.clock.now() + 30s; game.clock.now() < end; ++frames) {
        game.clock.pass(Milliseconds{1s} / program.fps());
        game.frame();
    }
    figure("idle", game.window.shown - before, "frames drawn", frames, "all");
}

const Bench idleBench{"idle", idling};

}
