#include "screencheck/doubleTaps.h"

#include "server/Realm.h"

namespace screencheck {

namespace {

constexpr Milliseconds slowLine = 800ms; // until an answer comes

constexpr Exception mayRepeat[] = {
    {"2/50 ", "a skill, as often as it is tapped"},
    {"2/57 ", "a line of the console"},
    {"2/108 ", "one more of an item"},
    {"2/169 ", "a skill's switch, there and back"},
    {"setHeroSkillSwitch", "the same for the hero's"},
    {"10/6 ", "the next player's request"},
    {"2/170 ", "the settings"},
    {"4/40 ", "a visit to an NPC, who talks once"},
    {"SuiShengShangDian_BuyItem", "one more from the bag's shop"},
    {"goumai_sys", "one more from a drawer"},
    {"BaoWuBuyItem", "one more from a drawer"},
    {"Rune_Buy", "one more from a drawer"},
    {"CTG_GouMai", "one more potion"},
    {"ExChangeFeather", "one more feather"},
    {"XLDCompound", "one more of a recipe"},
    {"rxEquipCompound", "one more of a recipe"},
    {"exchangeWarSoulExp", "one more exchange for gold"},
    {"exchangeRealGas(", "one more exchange for gold"},
    {"advanceHeroWing", "one more attempt at a wing"},
    {"advancePlayerWing", "one more attempt at a wing"},
    {"equipIntensify", "one more attempt at the forge"},
    {"weaponLukcy", "one more attempt at a blessing"},
    {"upgradeBloodJade", "one more level"},
    {"upgradeDragonSoul", "one more level"},
    {"upgradeOfficialSeal", "one more level"},
    {"upgradeShield", "one more level"},
    {"upgradeWarSoul", "one more level"},
    {"shuxingxitong_shengji", "one more level"},
    {"activeJingMai", "one more level"},
    {"SkillUpgrade", "one more level"},
};

std::vector<std::string> takeSingleOnes(TestClient& game) {
    std::vector<std::string> sent = takeSent(game);
    std::erase_if(sent, [](const std::string& each) { return isAmong(mayRepeat, each); });
    return sent;
}

void tapAgain(Meeting& meeting, const TriedTap& tap, std::initializer_list<Milliseconds> gaps) {
    TestClient& game = meeting.game();
    tellFromCopy([&] {
        std::string ordered;
        const auto tapOnce = [&] {
            takeSent(game);
            game.tap(tap.place);
            const std::vector<std::string> orders = ordersAmong(takeSingleOnes(game), game);
            if (orders.empty()) return;
            if (!ordered.empty()) meeting.report.add(tap.key.name, "twice", ordered + ", then " + orders.front());
            ordered = orders.front();
        };
        tapOnce();
        for (const Milliseconds gap : gaps) {
            game.pass(gap);
            if (gap > doubleTapTime && std::ranges::count(tapsInReach(meeting), tap.key, &Tap::key) == 0)
                break; // he sees that it has gone
            tapOnce();
        }
        return ""s;
    });
}

}

void tapTwice(Meeting& meeting, const std::vector<TriedTap>& taps) {
    const auto eachTap = [&](const std::string& how, std::initializer_list<Milliseconds> gaps) {
        for (const TriedTap& tap : taps) {
            if (!tap.sends) continue;
            meeting.step(how + " on " + tap.key.name);
            tapAgain(meeting, tap, gaps);
        }
    };
    eachTap("two quick taps", {60ms});
    eachTap("two taps", {250ms});
    tellFromCopy([&] {
        meeting.game().realm().scenario.delay = slowLine;
        meeting.game().pass(2s); // the client has measured the line
        eachTap("three taps over a slow line", {600ms, 450ms});
        return ""s;
    });
}

}
