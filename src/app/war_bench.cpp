#include "app/Morv_Main.h"
#include "app/TestClient.h"
#include "app/onScreen.h"
#include "bench.h"
#include "engine/component/Q8UIManager.h"
#include "engine/display/StaticStandIns.h"
#include "engine/display/TestPicture.h"
#include "game/hud/chatRecords.h"
#include "server/Realm.h"
#include "server/population.h"

#include <fstream>

namespace {

// In each frame 200 / 50 = 4 chat lines arrive.
constexpr int fighters = 300, framesARound = 50, linesASecond = 200;

// The player stands among 300 fighters while the chat is flooded.
struct War : TestClient {
    War() : TestClient(PROG_SELCHAR, sampleServer) {
        stageBattle(realm(), fighters);
        goOnTo(PROG_GAME);
        pass(20s); // until everybody fights
        openDialog("bag");
        pass(2s);
    }

    // The client's processor time for one second of the game.
    double processorTime() {
        double spent = 0;
        for (int frame = 0; frame < framesARound; ++frame) {
            // The clock, the server's work and the pushing of chat lines stay outside the timed
            // part.
            clock.pass(frameTime);
            serve();
            for (int line = 0; line < linesASecond / framesARound; ++line)
                server.push(ChatMessageEnDecoder{.btChatType = ChatMessageEnDecoder::CHAT_TYPE_WORLD,
                                                 .szName = "踏雪寻梅",
                                                 .szChatMsg = "东门集合，多带些药。" + std::to_string(++linesSaid)});
            spent += threadTime([] { Morv_Main::getme().frame(); });
        }
        return spent;
    }
    // Runs on from round to round, so that no two chat lines have the same text.
    int linesSaid = 0;
};

// The second number in statm counts resident pages, taken as 4096 bytes each: 25600 pages are 100
// MB. Without that file the result is 0.
double residentMegabytes() {
    std::ifstream status{"/proc/self/statm"};
    double size = 0, pages = 0;
    status >> size >> pages;
    return pages * 4096 / (1024 * 1024);
}

// Compares a frame of the war with merely drawing as many static labels and pictures.
void war() {
    War game;
    game.processorTime();
    if (!dialogOnScreen("bag")) throw std::logic_error("the bag is closed");
    Stage& stage = game.stage;
    const Q8Dialog& hud = *dialogOnScreen("control");
    StaticStandIns standIns{stage, {&stage.gamemap, &stage.UIRoot}, hud.atlases().find("main_bag_1")};
    const auto [ours, other] = selfTimedInTurns(
        31,
        [&] {
            standIns.show(false);
            return game.processorTime();
        },
        [&] {
            standIns.show(true);
            return threadTime([&] {
                for (int frame = 0; frame < framesARound; ++frame) stage.draw();
            });
        });
    // Both sides ran 50 frames a round, so the division gives the time of one.
    figure("war", ours / framesARound, "ms a frame", other / framesARound, "static labels and pictures");

    standIns.show(false);
    const TestPicture screen;
    game.processorTime();
    figure("war-memory", residentMegabytes(), "MB with the sample server");
}

const Bench warBench{"war", war};

}
