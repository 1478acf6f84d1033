#include "app/Morv_Main.h"
#include "app/TestClient.h"
#include "bench.h"
#include "engine/component/Q8UIManager.h"
#include "engine/display/AssetManager.h"
#include "game/script/orders.h"

#include <thread>

namespace {

// A player in the town, with a real worker thread.
class Opener {
public:
    Opener() { game.client.put(std::make_unique<Jobs>()); }

    // The longest frame's processor time in milliseconds, until the dialog shows its sample data and pictures.
    double longestFrame(const DialogEntry& dialog) {
        const SampleState usual = dialog.rules.samples.empty() ? SampleState{} : dialog.rules.samples.front();
        double longest = frame([&] {
            order("Shot", dialog.name);
            if (!usual.name.empty()) order("Shot", dialog.name, usual.name);
            Q8UIManager::getme().creategetmeDialog(dialog.name);
        });
        const auto someFrames = [&] {
            for (int i = 0; i < 30 || AssetManager::getme().busy(); ++i) {
                longest = std::max(longest, frame([] {}));
                if (AssetManager::getme().busy()) std::this_thread::sleep_for(1ms);
            }
        };
        someFrames();
        if (usual.prepare) usual.prepare();
        longest = std::max(longest, frame([&] { openDialog(dialog.name, usual.wish); }));
        someFrames();
        closeDialog(dialog.name);
        game.pass(1s);
        game.takeErrors();
        return longest;
    }

private:
    double frame(const std::function<void()>& handle) {
        game.clock.pass(game.frameTime);
        game.serve();
        return threadTime([&] {
            handle();
            Morv_Main::getme().frame();
        });
    }
    TestClient game{PROG_GAME, TestClient::sampleServer};
};

// Measures the longest frame while dialogs open for the first time.
void opening() {
    constexpr double lengthOfAFrame = 1000. / Morv_Main::FRAMERATEMAX;
    Opener opener;
    double longest = 0;
    std::string slowest;
    for (const DialogEntry& dialog : Q8UIManager::getme().entries()) {
        if (dialog.rules.metAt != MetAt::game || Q8UIManager::getme().findDialog(dialog.name)) continue;
        const double time = opener.longestFrame(dialog);
        if (time < longest) continue;
        longest = time;
        slowest = dialog.name;
    }
    figure("open", longest, "ms for the longest frame", lengthOfAFrame, "the time there is");
    figure("open-" + slowest, longest, "ms");
}

const Bench openBench{"open", opening};

}
