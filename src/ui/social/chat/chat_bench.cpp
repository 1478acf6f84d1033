/*
 * Measures what a stream of arriving chat lines adds to the cost of a frame. The bytes are encoded
 * beforehand, so that only receiving and showing them is timed. Busy and quiet rounds of equal
 * length take turns, and both results are divided by the frames in a round.
 */
#include "bench.h"
#include "ui/social/chat/TestChat.h"

namespace social {
namespace {

// Compares frames in which 200 lines a second arrive with frames in which none do.
void chatFlood() {
    constexpr int framesARound = 50, linesASecond = 200;
    constexpr int linesAFrame = linesASecond * TestDevice::frameTime / 1s;
    // The division above drops fractions, so this stops a frame time that would make the real rate
    // differ from `linesASecond`.
    static_assert(linesAFrame * 1s == linesASecond * TestDevice::frameTime);
    constexpr Channel channels[] = {Channel::CHAT_TYPE_REFMSG, Channel::CHAT_TYPE_WORLD, Channel::CHAT_TYPE_CLAN,
                                    Channel::CHAT_TYPE_GROUP, Channel::CHAT_TYPE_PRIVATE};
    TestChat game;
    game.openWindow();

    FrameWriter writer;
    std::vector<Bytes> arrivals(framesARound);
    std::size_t said = 0;
    for (Bytes& bytes : arrivals) {
        for (int i = 0; i < linesAFrame; ++i) {
            ++said;
            const ChatMessageEnDecoder line{.btChatType = channels[said % std::size(channels)],
                                            .szName = "[2区]踏雪寻梅的旅人",
                                            .szChatMsg = "今晚八点在东门集合，记得多带些药，不见不散。" + toText(said)};
            std::ranges::copy(writer.frame(line), std::back_inserter(bytes));
        }
    }
    const auto flood = [&] {
        for (const Bytes& bytes : arrivals) {
            game.socket.arrive(bytes);
            game.pass(TestDevice::frameTime);
        }
    };
    // Ten rounds fill the list to its limit before timing starts; otherwise early rounds would
    // only add rows and not drop old ones.
    for (int filling = 0; filling < 10; ++filling) flood();
    if (game.windowLines().size() != Chat::getme().history(Chat::allLines).limit) throw std::logic_error("the list isn't full");

    const auto [flooded, atRest] = selfTimedInTurns(
        101, [&] { return threadTime(flood); },
        [&] {
            game.pass(5s); // until `Chat` has shown all the lines
            return threadTime([&] { game.pass(framesARound * TestDevice::frameTime); });
        });
    figure("chat_flood", flooded / framesARound, "ms a frame", atRest / framesARound, "at rest");
}

const Bench floodBench{"chat_flood", chatFlood};

}
}
