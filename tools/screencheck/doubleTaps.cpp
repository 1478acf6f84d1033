/*
 * Plays an impatient player who taps a control again before its answer is there, and compares what
 * each tap orders. `tapTwice` runs two experiments: a double tap whose first frame is long, and
 * series of taps over a delayed line. The helpers work inside `tellFromCopy` and answer with a
 * text, in which an empty one means that there is nothing to say. Both tables at the top excuse
 * known cases, so a new harmless repetition belongs there and not in the logic.
 */
#include "screencheck/doubleTaps.h"

#include "app/onScreen.h"
#include "game/script/notice.h"

#include <fmt/ranges.h>

namespace screencheck {

namespace {

// These orders are erased before two taps are compared, so they count neither as the first order
// nor as the second.
constexpr Exception mayRepeat[] = {
    {"2/50 ", "a skill, as often as it is tapped"},
    {"2/57 ", "a line of the console"},
    {"2/108 ", "one more of an item"},
    {"2/169 ", "a skill's switch, there and back"},
    {"setHeroSkillSwitch", "the same for the hero's"},
    {"shuxingxitong_huoqukeshengji", "a question of a window that closes"},
    {"10/6 ", "the next player's request"},
    {"2/170 ", "the settings"},
    {"4/40 ", "a visit to an NPC, who talks once"},
    {"SuiShengShangDian_BuyItem", "one more from the bag's shop"},
    {"goumai_sys", "one more from a drawer"},
    {"BaoWuBuyItem", "one more from a drawer"},
    {"Rune_Buy", "one more from a drawer"},
    {"CTG_GouMai", "one more potion"},
    {"ShieldExchange", "one more from a drawer"},
    {"SkillBookChange", "one more book"},
    {"hongbao_lingqu", "the next red packet"},
    {"ExChangeFeather", "one more feather"},
    {"XLDCompound", "one more of a recipe"},
    {"rxEquipCompound", "one more of a recipe"},
    {"exchangeWarSoulExp", "one more exchange for gold"},
    {"exchangeRealGas(", "one more exchange for gold"},
    {"exchangeXiuWei", "one more exchange for gold"},
    {"advanceHeroWing", "one more attempt at a wing"},
    {"advancePlayerWing", "one more attempt at a wing"},
    {"equipIntensify", "one more attempt at the forge"},
    {"weaponLukcy", "one more attempt at a blessing"},
    {"upgradeBloodJade", "one more level"},
    {"upgradeDragonSoul", "one more level"},
    {"upgradeOfficialSeal", "one more level"},
    {"upgradeSoulPower", "one more level"},
    {"upgradeShield", "one more level"},
    {"upgradeSoulStone", "one more level"},
    {"upgradeWarSoul", "one more level"},
    {"shuxingxitong_shengji", "one more level"},
    {"activeJingMai", "one more level"},
    {"SkillUpgrade", "one more level"},
};

// Differs from an empty text on purpose: empty means no finding, while this says that a working
// control stayed silent. Compare with it before you treat a result of `tapAgain` as an order.
constexpr std::string_view nothing = "nothing";

// Looked up with the later order and also with the control's name, so both sorts of text stand
// here.
constexpr Exception mayBeIgnored[] = {
    {"xfxmove", "a journey, and he is there"},
    {"GuaJi_ZhaoGuai", "a walk that has begun"},
    {"4/40 ", "a visit to an NPC, who talks once"},
    {"minimap#31", "a scroll that leads to another map"},
    {"40/10 ", "an invitation: nothing shows until the other player answers"},
    {"42/20 ", "the same notice for the guild once more"},
    {"upgradeSoulStone", "one more level, before the server has confirmed the last"},
    {"JY_JieQu_Quest", "the quest that he has just bought: he may want to buy another"},
};

// Taps with these gaps, and reports a second order. After `untilMeant` it taps once more. Returns the order of this last tap,
// `nothing` if the tap does nothing, otherwise an empty text.
std::string tapAgain(Meeting& meeting, const TriedTap& tap, std::initializer_list<Milliseconds> gaps, Milliseconds untilMeant) {
    TestClient& game = meeting.game();
    const auto hasGone = [&] { // or has moved: a list may have a gap in its place
        return std::ranges::none_of(tapsInReach(meeting),
                                    [&](const Tap& each) { return each.key == tap.key && each.place == tap.place; });
    };
    return tellFromCopy([&] {
        // The flag stands before the scope, so the scope with its listener is destroyed first.
        // Messages up to `lastOfTheWorld` don't count as an answer, because they may come without
        // any tap.
        bool isAnswered = false;
        const Scope scope;
        scope.listen(TcpSock::getme().arrived,
                     [&](const RawMessage& message) { isAnswered |= message.id.cmd > ToldMessages::lastOfTheWorld; });
        std::string ordered;
        const auto tapImpatiently = [&] {
            // Throws away what was sent earlier, so the orders below come from this tap alone.
            takeSent(game);
            game.tap(tap.place);
            std::vector<std::string> orders = ordersAmong(takeSent(game), game);
            std::erase_if(orders, [](const std::string& each) { return isAmong(mayRepeat, each); });
            if (orders.empty()) return;
            // `ordered` outlives taps that order nothing, so idle taps in between don't hide a
            // repetition. Three taps that order A, B and C give two entries: "A, then B" and "B,
            // then C".
            if (!ordered.empty()) meeting.report.add(tap.key.name, "twice", ordered + ", then " + orders.front());
            ordered = orders.front();
        };
        tapImpatiently();
        const Milliseconds begin = game.clock.now();
        for (const Milliseconds gap : gaps) {
            game.pass(gap);
            // Within `doubleTapTime` of the first tap the next one lands even if the control has
            // gone, because a real finger would hit whatever is there now. After that time a
            // player sees the change, and the series ends.
            if (game.clock.now() - begin > doubleTapTime && hasGone()) return ""s;
            tapImpatiently();
        }
        game.pass(untilMeant);
        // Without an answer the control may still be waiting with good reason, so its silence
        // proves nothing.
        if (!isAnswered || hasGone()) return ""s;
        // The notice is read and the sent messages are emptied before the last tap, otherwise
        // earlier effects would pass for its own.
        const std::string before = shownNotice();
        takeSent(game);
        game.tap(tap.place);
        const std::vector<std::string> sent = takeSent(game), orders = ordersAmong(sent, game);
        // A message that is no order still shows that the control reacts, so the result is empty
        // and not `nothing`.
        if (!sent.empty()) return orders.empty() ? ""s : orders.front();
        return shownNotice() == before ? std::string{nothing} : ""s;
    });
}

// What the second tap of a double tap does. The first one's frame may take so long that the player sees nothing new before.
std::string doneBySecondTap(Meeting& meeting, Point place, bool frameIsLong) {
    constexpr Milliseconds usualGap = 150ms, longFrame = 400ms;
    TestClient& game = meeting.game();
    return tellFromCopy([&] {
        game.tap(place);
        if (frameIsLong) {
            // After a single frame the clock alone moves on by 400 ms. The other branch lets the
            // game itself run for 150 ms, so it can show the effect of the first tap.
            game.frame();
            game.clock.pass(longFrame);
        } else {
            game.pass(usualGap);
        }
        // The state between the taps is the base: dialogs that the first tap opened are already in
        // `before`, and its orders are dropped in the next line.
        const std::vector<std::string> before = namesOfDialogsOnScreen();
        takeSent(game);
        game.tap(place);
        const std::vector<std::string> after = namesOfDialogsOnScreen();
        std::vector<std::string> done = ordersAmong(takeSent(game), game);
        std::erase_if(done, [](const std::string& each) { return isAmong(mayRepeat, each); });
        if (after != before) done.push_back(fmt::format("the dialogs are now {}", fmt::join(after, " ")));
        // Joining an empty list gives an empty text, which `tapTwice` reads as a second tap
        // without effect.
        return fmt::format("{}", fmt::join(done, ", "));
    });
}

}

void tapTwice(Meeting& meeting, const std::vector<TriedTap>& taps) {
    constexpr Milliseconds aLook = 450ms, muchLater = 3s;
    const auto eachTap = [&](const std::string& how, std::string_view line, std::initializer_list<Milliseconds> gaps) {
        tellFromCopy([&] {
            // Set once inside the outer copy, so the delay holds for the whole series of taps.
            slowDown(meeting.game(), line);
            for (const TriedTap& tap : taps) {
                if (!tap.orders) continue;
                meeting.step(how + " on " + tap.key.name);
                // The series runs again with a wait of 3 s only if the tap after 450 ms did
                // nothing. If the later tap does order something, the control works, and the
                // earlier tap was swallowed without a word.
                if (tapAgain(meeting, tap, gaps, aLook) != nothing) continue;
                const std::string later = tapAgain(meeting, tap, gaps, muchLater);
                if (later.empty() || later == nothing || isAmong(mayBeIgnored, later) || isAmong(mayBeIgnored, tap.key.name))
                    continue;
                meeting.report.add(tap.key.name, "ignored", "the last one does nothing, and later it orders " + later);
            }
            return ""s;
        });
    };
    for (const TriedTap& tap : taps) {
        meeting.step("a double tap in a long frame on " + tap.key.name);
        const std::string done = doneBySecondTap(meeting, tap.place, true);
        // The normal double tap is the yardstick: if it does the same, the long frame isn't to
        // blame. It is tried only when the second tap in the long frame did something.
        if (!done.empty() && done != doneBySecondTap(meeting, tap.place, false)) meeting.report.add(tap.key.name, "blind", done);
    }
    // The gaps add up: these taps come at about 0, 60 and 350 ms, those of the next line at 0, 600
    // and 1,050 ms.
    eachTap("quick taps", unevenLine, {60ms, 290ms});
    eachTap("taps over a slow connection", "800", {600ms, 450ms});
}

}
