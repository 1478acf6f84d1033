#include "bench.h"
#include "ui/social/chat/TestChat.h"

namespace social {
namespace {

// Frames of the client with the window open and its lists full, against the same at rest. Both are walked to their vertices but not
// rasterised, and the flooded ones include the test server's encoding of the lines.
void chatFlood() {
    constexpr int framesARound = 50, linesASecond = 200;
    constexpr int linesAFrame = linesASecond * TestDevice::frameTime / 1s;
    static_assert(linesAFrame * 1s == linesASecond * TestDevice::frameTime);
    constexpr Channel channels[] = {Channel::CHAT_TYPE_REFMSG, Channel::CHAT_TYPE_WORLD, Channel::CHAT_TYPE_CLAN,
                                    Channel::CHAT_TYPE_GROUP, Channel::CHAT_TYPE_PRIVATE};
    TestChat game;
    game.openWindow();

    std::size_t said = 0;
    const auto round = [&](int lines) {
        for (int frame = 0; frame < framesARound; ++frame) {
            for (int i = 0; i < lines; ++i) {
                ++said;
                game.server.push(
                    ChatMessageEnDecoder{.btChatType = channels[said % std::size(channels)],
                                         .szName = "[2区]踏雪寻梅的旅人",
                                         .szChatMsg = "今晚八点在东门集合，记得多带些药，不见不散。" + toText(said)});
            }
            game.pass(TestDevice::frameTime);
        }
    };
    for (int filling = 0; filling < 10; ++filling) round(1);

    const auto [flooded, atRest] = selfTimedInTurns(
        41, [&] { return threadTime([&] { round(linesAFrame); }); },
        [&] {
            game.pass(5s); // until the queue is empty
            return threadTime([&] { round(0); });
        });
    figure("chat_flood", flooded / framesARound, atRest / framesARound);
}

const Bench floodBench{"chat_flood", chatFlood};

}
}
