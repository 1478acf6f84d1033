#include "screencheck/doubleTaps.h"

#include "engine/network/frames.h"
#include "game/login/records.h"
#include "game/login/worldRecords.h"
#include "game/script/Questions.h"
#include "screencheck/monkey.h"

namespace screencheck {

namespace {

constexpr Milliseconds gaps[] = {60ms, 250ms};

struct Exception {
    std::string_view request, why;
};
constexpr Exception mayRepeat[] = {
    {"1/", "keeps the line alive"},
    {"2/50 ", "a skill, as often as it is tapped"},
    {"2/57 ", "a line of the console"},
    {"2/169 ", "a skill's switch, there and back"},
    {"2/170 ", "the settings"},
    {"4/40 ", "a visit to an NPC, who talks once"},
    {"SuiShengShangDian_BuyItem", "one more from the bag's shop"},
    {"goumai_sys", "one more from a drawer"},
    {"BaoWuBuyItem", "one more from a drawer"},
    {"Rune_Buy", "one more from a drawer"},
    {"advance", "one more attempt at a wing"},
    {"equipIntensify", "one more attempt at the forge"},
    {"weaponLukcy", "one more attempt at a blessing"},
    {"upgrade", "one more level"},
    {"shuxingxitong_shengji", "one more level"},
    {"activeJingMai", "one more level"},
    {"SkillUpgrade", "one more level"},
};

// The request to a script, or the number of another message and a sum of its bytes.
std::string wordsOf(const RawMessage& message) {
    if (message.id == stQuestClientDataEncoder::value) return message.as<stQuestClientDataEncoder>().str;
    const std::string_view bytes{reinterpret_cast<const char*>(message.fields.data()), message.fields.size()};
    return message.id.text() + formatText(" (%d)", std::hash<std::string_view>{}(bytes) % 10000);
}

std::vector<std::string> takeSent(TestClient& game) {
    std::vector<std::string> sent;
    FrameCutter cutter;
    cutter.feed(std::exchange(game.socket.written, {}));
    for (RawMessage message; cutter.next(message) == FrameCutter::Found::message;) sent.push_back(wordsOf(message));
    return sent;
}

// They alone would go out again on another connection.
std::vector<std::string> openQuestions(TestClient& game) {
    TcpSock::getme().opened(TcpSock::Purpose::serverChange);
    takeSent(game);
    Questions::getme().goOut();
    return takeSent(game);
}

bool isOrder(const std::string& sent, const std::vector<std::string>& questions) {
    const bool isExcepted =
        std::ranges::any_of(mayRepeat, [&](const auto& exception) { return sent.starts_with(exception.request); });
    return !isExcepted && std::ranges::count(questions, sent) == 0;
}

}

void tapTwice(Meeting& meeting) {
    TestClient& game = meeting.game();
    for (const auto& [key, control] : targetsOf(meeting)) {
        const Point place = control->centreOnStage();
        const DisplayObject* hit = game.stage.root.hit(place);
        if (!hit || !hit->isWithin(*control)) continue;
        for (const Milliseconds gap : gaps) {
            tellFromCopy([&] {
                meeting.step(formatText("two taps on %s, %d ms apart", key.name, gap.count()));
                takeSent(game);
                game.tap(place);
                game.pass(gap);
                std::vector<std::string> first = takeSent(game);
                game.tap(place);
                std::vector<std::string> second = takeSent(game);
                const std::vector<std::string> questions = openQuestions(game);
                std::erase_if(first, [&](const std::string& sent) { return !isOrder(sent, questions); });
                std::erase_if(second, [&](const std::string& sent) { return !isOrder(sent, questions); });
                if (!first.empty() && !second.empty())
                    meeting.report.add(key.name, "twice", first.front() + ", then " + second.front());
                return ""s;
            });
        }
    }
}

}
