/*
 * Runs each rebirth test twice, once on the player's dialog and once on the hero's, with the
 * control ids and expected texts taken from a table. The fixture opens the page at level 40
 * without rebirths. The tests then play the server by sending coded messages, and check label
 * texts, visibility and the requests that the page has sent.
 */
#include "ui/widgets/RebirthPage.h"

#include "engine/component/Q8UIManager.h"
#include "game/items/TestItems.h"
#include "game/script/formats.h"

#include <gmock/gmock.h>

namespace {

struct RebirthSubject {
    const char *dialog, *name;
    int argument, effectId;
    const char *currentAttack, *nextAttack;
    RebirthControls ids; // those that the tests look at
};
// GoogleTest finds this by its name and argument type and prints the dialog's name for a
// parameter, instead of the raw bytes of the struct.
void PrintTo(const RebirthSubject& subject, std::ostream* out) { *out << subject.dialog; }

// Ids that aren't named here are zero, so a test that needs another control must add its id to
// both entries.
const RebirthSubject rebirthSubjects[] = {{.dialog = "characterDialog",
                                           .name = "角色",
                                           .argument = 0,
                                           .effectId = 192101,
                                           .currentAttack = "6-12",
                                           .nextAttack = "12-24",
                                           .ids = {.current = {623, 624, 626},
                                                   .next = {627, 628, 630},
                                                   .topMark = 205,
                                                   .cultivation = 478,
                                                   .requirement = 479,
                                                   .currentProperties = 162,
                                                   .nextProperties = 163,
                                                   .rebirthButton = 93,
                                                   .effect = 710,
                                                   .exchangesLeft = 112,
                                                   .experienceCost = 481,
                                                   .goldCost = 109,
                                                   .exchangeButton = 124,
                                                   .drawerButton = 127,
                                                   .pill = {.buy = 125},
                                                   .superPill = {.price = 166, .buy = 126}}},
                                          {.dialog = "HeroDialog",
                                           .name = "英雄",
                                           .argument = 1,
                                           .effectId = 240001,
                                           .currentAttack = "5-10",
                                           .nextAttack = "10-20",
                                           .ids = {.current = {243, 299, 301},
                                                   .next = {302, 303, 305},
                                                   .topMark = 200,
                                                   .cultivation = 204,
                                                   .requirement = 205,
                                                   .currentProperties = 193,
                                                   .nextProperties = 197,
                                                   .rebirthButton = 198,
                                                   .effect = 572,
                                                   .exchangesLeft = 215,
                                                   .experienceCost = 235,
                                                   .goldCost = 213,
                                                   .exchangeButton = 230,
                                                   .drawerButton = 231,
                                                   .pill = {.buy = 222},
                                                   .superPill = {.price = 229, .buy = 228}}}};

struct EitherRebirth : testing::TestWithParam<RebirthSubject>, items::TestItems {
    EitherRebirth() {
        // `who` is already set here, because default member initialisers run before the
        // constructor's body.
        subject = who.dialog;
        setLevels(40, 0);
        openDialog(subject, {.page = "rebirth"});
        frame();
    }

    // Sets the levels of the player or of the hero, not of both.
    void setLevels(int level, int rebirths) {
        if (who.argument == 0) {
            me().setLevel(level);
            me().m_nRLevel = rebirths;
        } else {
            // The hero's levels arrive as a server message, whereas the player's are set directly
            // on the object. A test that changes levels must work with both ways.
            server.push(HeroInfoDecoder{.btHeroJob = 1, .btHeroRlvl = i8(rebirths), .wHeroLvl = u16(level)});
        }
    }
    // The message goes to the dialog under test, and its leading number picks the handler: 5 for
    // the state, 6 for the exchange, 7 for the cultivation.
    void tell(const std::string& message) { script(formatText("opendialog`%s`%s", who.dialog, message)); }
    void tellState(int cultivation) {
        // Demands 1 rebirth and level 40, and promises level 30 afterwards. The subject starts
        // without rebirths, so it meets the level but not the rebirths.
        tell(formatText(R"(5`{"xw": %d, "maxxw": 100, "xwlvl": 1, "beforelvl": 40, "afterlvl": 30, "effid": %d})", cultivation,
                        who.effectId));
    }
    // No exchanges are left in these terms, and the two pill ids are those that the catalogue test
    // sells later.
    void tellExchange() { tell(R"(6`{"xw": 20, "count": 0, "exp": 500, "gold": 70, "pill": 1401, "superpill": 1402})"); }
    // Counts exact matches among all requests so far, so a test can tell a single request from a
    // repeated one.
    auto sent(const std::string& text) const { return std::ranges::count(requests(), text); }

    const RebirthSubject& who = GetParam();
    // Must stay below `who`, from which it is initialised.
    const RebirthControls& ids = who.ids;
};
INSTANTIATE_TEST_SUITE_P(PlayerAndHero, EitherRebirth, testing::ValuesIn(rebirthSubjects));

TEST_P(EitherRebirth, WritesBothLevelsInNumeralsUpToTheHighest) {
    const auto glyphs = [this](const RebirthControls::Numeral& numeral) {
        std::string shown;
        for (const int id : {numeral.first, numeral.second})
            if (control(numeral.block).visible() && control(id).visible()) shown += control(id).getImageURL();
        return shown;
    };
    const std::string ten = "prop_num1_10";
    const struct {
        int level;
        std::string current, next;
    } cases[] = {{0, "", "prop_num1_1"},
                 {10, ten, ten + "prop_num1_1"},
                 {15, ten + "prop_num1_5", ""},
                 {14, ten + "prop_num1_4", ten + "prop_num1_5"}};
    for (const auto& [level, current, next] : cases) {
        setLevels(40, level);
        tellState(0);
        EXPECT_EQ(glyphs(ids.current), current) << level;
        EXPECT_EQ(glyphs(ids.next), next) << level;
        EXPECT_EQ(control(ids.topMark).visible(), level == 15);
        EXPECT_EQ(control(ids.requirement).visible(), level < 15);
    }
}

TEST_P(EitherRebirth, AsksForItsSubjectAndPlaysTheEffectAtTheNewLevel) {
    tellState(99);
    // The state handler ends by asking for the cultivation, so this request is the last one.
    EXPECT_EQ(requests().back(), formatText("getXiuWeiPanel(%d)", who.argument));
    EXPECT_EQ(textOf(ids.requirement),
              who.name + "达到"s + RED_COLOR("1转") + GREEN_COLOR("40级") + "可转生至" + GREEN_COLOR("2转30级"));

    tell("7+100");
    // The short message changes only the 99 of the state; the needed 100 is kept from it.
    EXPECT_EQ(textOf(ids.cultivation), "100/100");
    tap(ids.rebirthButton);
    EXPECT_EQ(sent(formatText("zhuanSheng(%d)", who.argument)), 1);
    // An answer at the unchanged level must not play the effect. Only the second answer, after the
    // rebirths went from 0 to 1, may start it.
    tellState(100);
    EXPECT_FALSE(control<Q8Animation>(ids.effect).running());
    setLevels(40, 1);
    tellState(0);
    EXPECT_TRUE(control<Q8Animation>(ids.effect).running());
}

TEST_P(EitherRebirth, ComparesThePropertiesOfThisLevelAndTheNext) {
    tellState(0);
    // Looks for a part of the text, as the label also lists the names and values of other
    // properties.
    EXPECT_THAT(textOf(ids.currentProperties), testing::HasSubstr(who.currentAttack));
    EXPECT_THAT(textOf(ids.nextProperties), testing::HasSubstr(who.nextAttack));
}

TEST_P(EitherRebirth, MarksWhatAnExchangeLacks) {
    tellExchange();
    EXPECT_EQ(textOf(ids.exchangesLeft), RED_COLOR("0"));
    // Expects the cost in red because the subject has no gold yet.
    EXPECT_EQ(textOf(ids.goldCost), RED_COLOR("70"));
    // Bound gold alone covers the cost of exactly 70, which the last check of this test relies on.
    me().m_dwBindGold = 70;
    // The levels on both sides of 80 prove that the warning belongs to that level alone. The
    // experience is too low at all three.
    for (const int level : {79, 80, 81}) {
        setLevels(level, 0);
        // Lets the redraw that the level signals ask for take place before the label is read.
        frame();
        EXPECT_EQ(textOf(ids.experienceCost) == RED_COLOR("500"), level == 80) << level;
    }
    EXPECT_NE(textOf(ids.goldCost), RED_COLOR("70"));
}

TEST_P(EitherRebirth, ExchangesOnceMoreAtEachTap) {
    tellExchange();
    for (int more = 0; more < 3; ++more) {
        tap(ids.exchangeButton);
        // Spaces the taps out; each of the three must send its own request, though no answer to
        // the earlier ones arrives.
        pass(300ms);
    }
    EXPECT_EQ(sent(formatText("exchangeXiuWei(%d)", who.argument)), 3);
}

TEST_P(EitherRebirth, SellsThePillsOnceTheCatalogueHasThem) {
    tellExchange();
    tap(ids.drawerButton);
    pass(1s);
    tap(ids.pill.buy);
    // Without a catalogue the pill has no mall entry, so the tap on its button must send no
    // purchase.
    EXPECT_THAT(requests(), testing::Each(testing::Not(testing::StartsWith("goumai_sys"))));

    stMallGetAllItemRetDecoder catalogue;
    catalogue.items.push_back({.dwItemid = 1401, .dwPrices = 100, .btCostType = CostType::giftCoupons, .nMinBuyCount = 1});
    catalogue.items.push_back({.dwItemid = 1402, .dwPrices = 450, .btCostType = CostType::gold, .nMinBuyCount = 1});
    // The exchange terms are not sent again: the catalogue's change signal must make the page draw
    // the stored ones.
    server.push(catalogue);
    frame();
    tap(ids.pill.buy);
    tap(ids.superPill.buy);
    EXPECT_EQ(textOf(ids.superPill.price), "450");
    // The item id is followed by one more digit, here 2 for the pill priced in gift coupons and 1
    // for the one priced in gold. Both purchases are sent once, so the early tap has left nothing
    // pending.
    EXPECT_EQ(sent("goumai_sys,14012()"), 1);
    EXPECT_EQ(sent("goumai_sys,14021()"), 1);
}

}
