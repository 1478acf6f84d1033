#include "screencheck/retelling.h"

#include "screencheck/choices.h"
#include "screencheck/looks.h"
#include "screencheck/taps.h"

namespace screencheck {

namespace {

constexpr Exception notToldAgain[] = {
    {"ActRankInfoDialog`1`", "another event's data in some states"},
    {"KaiFuHuoDong`1`", "opens the first tab"},
    {"SpecItemUseTips`1`", "answers a question that isn't asked while the prompt shows"},
    {"WonderfulActDialog`1`", "opens the first tab"},
    {"YunRewardHallDialog`11`", "selects the first tab"},
    {"control`17`", "one more line of a log"},
    {"control`99`", "one more line of the chat"},
    {"hongbaochirra`1`", "opens the first tab"},
};

}

void tellAgain(Meeting& meeting) {
    if (!meeting.dialog()) return;
    TestClient& game = meeting.game();
    const auto wait = [&] {
        game.pass(1s);
        return true;
    };
    const auto retell = [&] {
        FrameWriter writer;
        for (const ToldMessages::Message& each : std::vector{meeting.told().all()})
            if (!isAmong(notToldAgain, each.kind)) game.server.pushBytes(writer.frame(RawMessage{each.id, each.fields}));
        return wait();
    };
    tellFromCopy([&] {
        choose(meeting);
        meeting.step("its data told again");
        const Looks before = looksOf(meeting), after = looksAfter(retell, meeting);
        if (after != before) compare(before, looksAfter(wait, meeting), after, "told", meeting.report, mayChangeWhenTold);
        return ""s;
    });
}

}
