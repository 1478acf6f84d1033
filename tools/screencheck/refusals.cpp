#include "screencheck/refusals.h"

#include "game/login/records.h"
#include "screencheck/looks.h"
#include "screencheck/loss.h"
#include "server/Realm.h"

#include <ranges>

namespace screencheck {

namespace {

constexpr Exception mayChangeWithATap[] = {
    {"chat#35", "a name's menu closes"},
    {"control#133", "automatic play waits for the connection"},
    {"control#162", "the menu of fighting modes closes"},
    {"control#446", "the menu of the hero's modes closes"},
    {"control#103", "the offer of better equipment ends by itself"},
    {"guildDialog#144", "a name's menu closes"},
    {"itemshowpanel", "a tip closes when something of it is chosen, as a menu does"},
    {"minimap#", "the region that was tapped last is lit"},
    {"xingyun#12", "an automatic mode waits for the connection"},
    {"yingxiong#329", "an automatic mode waits for the connection"},
    {"yx_tianfu#527", "the summary closes with any tap"},
};

Looks withoutMarks(Looks looks) {
    std::erase_if(looks, [](const auto& each) { return marksChoice(each.second); });
    return looks;
}

// Where a tap hits the dialog, but none of its controls.
std::optional<Point> emptyPlace(Meeting& meeting) {
    constexpr float step = 20;
    if (!meeting.dialog()) return {};
    for (float y = step; y < stageHeight(); y += step)
        for (float x = step; x < stageWidth(); x += step)
            if (const auto* hit = dynamic_cast<Q8Component*>(meeting.game().stage.root.hit({x, y}));
                hit && hit->isWithin(*meeting.dialog()) && !hit->isTappable())
                return Point{x, y};
    return {};
}

// Cuts the client's connection, which stays down until `sentOnceBack`.
class WithoutLine {
public:
    WithoutLine(Meeting& meeting, std::string when) : meeting(meeting), when(std::move(when)) {
        game.realm().scenario.closesAt = PreLoginEncoder::value;
        breakLine(game, false);
        game.pass(200ms);
    }

    void tapEach(const std::vector<Tap>& taps) {
        const Looks before = looksOf(meeting);
        std::optional<Looks> undisturbed;
        std::vector<Tap> refused;
        for (const Tap& tap : taps) {
            meeting.step(when + "while the connection is lost, a tap on " + tap.key.name);
            const Looks after = looksAfterRefusal(tap);
            if (after.empty()) continue;
            if (after != before) {
                if (!undisturbed) undisturbed = looksAfterATapBeside();
                compare(withoutMarks(before), withoutMarks(*undisturbed), withoutMarks(after), "refused", meeting.report,
                        mayChangeWithATap);
            }
            if (std::ranges::equal(std::views::keys(before), std::views::keys(after)) &&
                !isAmong(mayChangeWithATap, tap.key.name))
                refused.push_back(tap);
        }
        if (!refused.empty()) comeBackAndTap(refused);
    }

private:
    // Even a tap on an empty place may close something, such as a menu.
    Looks looksAfterATapBeside() {
        const auto act = [&] {
            if (const std::optional<Point> place = emptyPlace(meeting)) game.tap(*place);
            game.pass(1s);
            return true;
        };
        return looksAfter(act, meeting);
    }

    // Empty if no order is refused.
    Looks looksAfterRefusal(const Tap& tap) {
        const auto act = [&] {
            bool isRefused = false;
            Scope scope;
            scope.listen(TcpSock::getme().refused, [&] { isRefused = true; });
            tapAndAgree(game, tap.place);
            if (isRefused) game.pass(1s);
            return isRefused;
        };
        return looksAfter(act, meeting);
    }

    void comeBackAndTap(const std::vector<Tap>& refused) {
        meeting.step(when + "once the connection is back");
        const std::string usual = sentOnceBack(refused, false), now = sentOnceBack(refused, true);
        const Fields<'\n'> usually{usual}, then{now};
        for (std::size_t index = 0; index < refused.size(); ++index)
            if (kindOf(usually[index]) != kindOf(then[index]))
                meeting.report.add(refused[index].key.name, "dead",
                                   formatText("sends %s, and after a refusal %s", usually[index], then[index]));
    }

    // One line for each tap.
    std::string sentOnceBack(const std::vector<Tap>& taps, bool tapsBeforeToo) {
        return tellFromCopy([&] {
            for (const Tap& tap : taps) {
                game.pass(500ms);
                if (tapsBeforeToo) tapAndAgree(game, tap.place);
            }
            game.realm().scenario.closesAt = {};
            game.pass(10s);
            std::string lines;
            for (const Tap& tap : taps) {
                lines += tellFromCopy([&] {
                    const std::vector<std::string> sent = sentBy(game, tap.place);
                    return (sent.empty() ? "nothing" : sent.front()) + '\n';
                });
            }
            return lines;
        });
    }

    Meeting& meeting;
    TestClient& game = meeting.game();
    const std::string when;
};

}

void tapWithoutLine(Meeting& meeting, const std::vector<TriedTap>& taps) {
    tellFromCopy([&] {
        std::vector<Tap> sending;
        std::ranges::copy_if(taps, std::back_inserter(sending), &TriedTap::sends);
        if (!sending.empty()) WithoutLine{meeting, ""}.tapEach(sending);
        return ""s;
    });
    std::set<std::string> known;
    tapOnwards(meeting, taps, known, [&](const std::string& behind, const std::vector<Tap>& brought) {
        WithoutLine{meeting, behind}.tapEach(brought);
    });
}

}
