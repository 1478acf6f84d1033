#include "screencheck/doubleTaps.h"

namespace screencheck {

namespace {

constexpr Milliseconds gaps[] = {60ms, 250ms};

constexpr Exception mayRepeat[] = {
    {"2/50 ", "a skill, as often as it is tapped"},
    {"2/57 ", "a line of the console"},
    {"2/169 ", "a skill's switch, there and back"},
    {"2/170 ", "the settings"},
    {"4/40 ", "a visit to an NPC, who talks once"},
    {"SuiShengShangDian_BuyItem", "one more from the bag's shop"},
    {"goumai_sys", "one more from a drawer"},
    {"BaoWuBuyItem", "one more from a drawer"},
    {"Rune_Buy", "one more from a drawer"},
    {"ExChangeFeather", "one more feather"},
    {"XLDCompound", "one more of a recipe"},
    {"rxEquipCompound", "one more of a recipe"},
    {"exchangeWarSoulExp", "one more exchange for gold"},
    {"exchangeRealGas(", "one more exchange for gold"},
    {"advance", "one more attempt at a wing"},
    {"equipIntensify", "one more attempt at the forge"},
    {"weaponLukcy", "one more attempt at a blessing"},
    {"upgrade", "one more level"},
    {"shuxingxitong_shengji", "one more level"},
    {"activeJingMai", "one more level"},
    {"SkillUpgrade", "one more level"},
};

std::vector<std::string> takeSingleOnes(TestClient& game) {
    std::vector<std::string> sent = takeSent(game);
    std::erase_if(sent, [](const std::string& each) { return isAmong(mayRepeat, each); });
    return sent;
}

}

void tapTwice(Meeting& meeting, const std::vector<TriedTap>& taps) {
    TestClient& game = meeting.game();
    for (const TriedTap& tap : taps) {
        if (!tap.sends) continue;
        for (const Milliseconds gap : gaps) {
            tellFromCopy([&] {
                meeting.step(formatText("two taps on %s, %d ms apart", tap.key.name, gap.count()));
                takeSent(game);
                game.tap(tap.place);
                game.pass(gap);
                std::vector<std::string> first = takeSingleOnes(game);
                game.tap(tap.place);
                std::vector<std::string> second = takeSingleOnes(game);
                if (first.empty() || second.empty()) return ""s;
                first = ordersAmong(first, game);
                second = ordersAmong(second, game);
                if (!first.empty() && !second.empty())
                    meeting.report.add(tap.key.name, "twice", first.front() + ", then " + second.front());
                return ""s;
            });
        }
    }
}

}
