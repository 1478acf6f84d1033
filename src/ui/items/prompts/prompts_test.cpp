/*
 * Tests the prompts about using items: when the server's record leads to an offer or to automatic
 * use, which requests the buttons send, and what happens without a connection. Most tests share a
 * fixture that begins with two stacks of pills. They feed in records through the server's script
 * and compare the requests sent since the last look, since asked() empties the list each time.
 */
#include "game/items/ItemUse.h"
#include "game/items/TestItems.h"
#include "ui/items/prompts/SpecItemUseTips.h"

#include <gmock/gmock.h>

namespace items {

namespace {

// In the sample table, the pill is offered from 5 pieces on, at most three times, and may be used automatically.
struct AutoUsePrompt : testing::Test, TestItems {
    static constexpr int pill = 501;
    static constexpr std::string_view prompt = AutoUse::prompt;
    // The stacks hold 4 and 2 pills, 6 together, which is one more than an offer needs.
    AutoUsePrompt() { give({item(1, pill, 0, 4), item(2, pill, 1, 2)}); }

    void offer(int item) { script(formatText(R"(opendialog`SpecItemUseTips`1`{"ITEMID": %d, "USENUM": 1})", item)); }
    void record(const std::string& fields) {
        script(R"(opendialog`SpecItemUseTips`1`{"ITEMID": 501, )" + fields + "}");
        pass(600ms); // until a tap on 使用 counts
    }
    // Changes the first stack alone. The second keeps its 2 pills, so the total is count + 2.
    void recount(int count) { server.push(stCretItemCountChanged{TYPE_BAG, {1}, u32(count)}); }
    std::vector<std::string> asked() {
        pass(40ms);
        const auto all = requests();
        server.forget();
        return all;
    }
};

}

using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(AutoUsePrompt, TheRecordSaysWhetherToOfferOrToUse) {
    // The bag holds 6 pills. An automatic use from 7 on therefore does nothing, while one from 6
    // on uses all 6, even with FORBID set. A COUNT of 3 has used up the three offers, and 2 leaves
    // one. The last record repeats that one while the prompt is showing, so the offer isn't
    // reported again.
    const std::pair<std::string, std::vector<std::string>> cases[] = {
        {R"("USENUM": 0)", {}},
        {R"("USENUM": 1, "COUNT": 3)", {}},
        {R"("USENUM": 1, "FORBID": 1)", {}},
        {R"("USENUM": 1, "ISUSE": 1, "USECNT": 7)", {}},
        {R"("USENUM": 1, "ISUSE": 1, "USECNT": 6, "FORBID": 1)", {"LoopUseItem(501,6,1)"}},
        {R"("USENUM": 1, "COUNT": 2)", {"SET_AUTO_USE_ITEM_CNT(501)"}},
        {R"("USENUM": 1, "COUNT": 2)", {}},
    };
    for (const auto& [fields, expected] : cases) {
        record(fields);
        EXPECT_EQ(asked(), expected) << fields;
    }
}

TEST_F(AutoUsePrompt, AsksWhileItIsHiddenAndGoesWhenTheItemRunsShort) {
    // 3 and 2 make 5, just enough for an offer, so the server is asked for its record.
    recount(3);
    EXPECT_THAT(asked(), ElementsAre("GET_AUTO_USE_ITEM(501,SpecItemUseTips,1)"));
    record(R"("USENUM": 1)");
    asked();
    // With 11 pills there is plenty to offer, but the prompt already shows, so no new question may
    // go out. At 2 and 2, which make 4, it has to hide.
    recount(9);
    EXPECT_TRUE(dialogIsShown(prompt));
    recount(2);
    EXPECT_FALSE(dialogIsShown(prompt));
    EXPECT_THAT(asked(), IsEmpty());
}

TEST_F(AutoUsePrompt, GoesWhenAWholeStackLeavesTooFewButNotWithAListThatBeginsAnew) {
    record(R"("USENUM": 1)");
    // The list begins anew with an empty part, and for a moment the bag has no pills. The prompt
    // must not take that for a shortage.
    list(TYPE_BAG, {}, BagItemListDecoder::first);
    list(TYPE_BAG, {item(1, pill, 0, 4), item(2, pill, 1, 5)}, BagItemListDecoder::last);
    // Without the first stack 5 pills remain, still enough. Without the second none remain, and
    // the prompt goes.
    for (const auto& [stack, isOffered] : {std::pair{1u, true}, {2u, false}}) {
        server.push(BagItemDeleteDecoder{TYPE_BAG, {stack}});
        EXPECT_EQ(dialogIsShown(prompt), isOffered) << stack;
    }
}

TEST_F(AutoUsePrompt, UseSendsTheChoicesAndTheFirstStackAndLooksAgain) {
    record(R"("USENUM": 1, "USECNT": 8)");
    asked();
    tap(prompt, 13);
    tap(prompt, 17);
    // The field takes digits only, so the comma and the bracket are dropped. It already holds 8
    // from the record, and 12 is added behind it, which makes 812.
    window.textTyped("1,2)");
    tap(prompt, 5);
    // The settings go first and the use second. The use covers the first stack of 4 and not all 6
    // pills; what is left is looked at again within the next second.
    EXPECT_THAT(asked(), ElementsAre("SET_AUTO_USE_ITEM(501,SpecItemUseTips,2,0,812,1,0)", "LoopUseItem(501,4,1)"));
    pass(1s);
    EXPECT_THAT(asked(), ElementsAre("GET_AUTO_USE_ITEM(501,SpecItemUseTips,1)"));
}

TEST_F(AutoUsePrompt, StaysWhileTheItemCantBeUsed) {
    record(R"("USENUM": 1)");
    // Without a connection the use isn't accepted, so the prompt must stay. The same tap works
    // once the connection is back.
    server.close();
    tap(prompt, 5);
    EXPECT_TRUE(dialogIsShown(prompt));
    pass(100ms);
    server.open();
    tap(prompt, 5);
    EXPECT_FALSE(dialogIsShown(prompt));
    EXPECT_EQ(requests().back(), "LoopUseItem(501,4,1)");
}

TEST_F(AutoUsePrompt, AsksBeforeItEndsARivalBuffAndUsesNothingByItself) {
    constexpr int tripleExperience = 6011;
    me().m_BuffMap[tripleExperience] = {};
    // There are enough pills for an automatic use, but it would end the running buff without a
    // question, so nothing is sent.
    record(R"("USENUM": 1, "ISUSE": 1, "USECNT": 6)");
    EXPECT_THAT(asked(), IsEmpty());
    record(R"("USENUM": 1)");
    asked();
    tap(prompt, 5);
    EXPECT_TRUE(dialogIsShown("jingyanTip"));
    pass(2s);
    // The tap sent the settings and opened the question. No use may go out while the question is
    // unanswered.
    EXPECT_THAT(asked(), ElementsAre("SET_AUTO_USE_ITEM(501,SpecItemUseTips,2,0,,0,0)"));
}

TEST_F(AutoUsePrompt, BackLeavesEachPromptInPlaceOfTheGame) {
    for (const std::string_view name : {"SpecItemUseTips", "jingyanTip", "JinZhuanTiShi"}) {
        openDialog(name);
        // back() returns true when the dialog has dealt with the key itself, so that it doesn't
        // reach the game behind it.
        EXPECT_TRUE(dialog(name).back()) << name;
        EXPECT_FALSE(dialogIsShown(name)) << name;
    }
}

// Runs through all four cases: ticked or not, and left by a change of map or by a loss of focus. A
// tick is saved exactly once in both ways, and without a tick no such request goes out.
TEST_F(AutoUsePrompt, ItsTicksAreSavedWithoutATap) {
    for (const bool isTicked : {false, true})
        for (const bool changesMap : {false, true}) { // else the game goes to the background
            record(R"("USENUM": 1)");
            if (isTicked) tap(prompt, 13);
            asked();
            if (changesMap) TestMap::enter(*this, TestMap::field);
            else window.focus(false);
            EXPECT_EQ(std::ranges::count(requests(), "SET_AUTO_USE_ITEM(501,SpecItemUseTips,2,0,,1,0)"), int{isTicked});
        }
}

TEST_F(AutoUsePrompt, ARemovedTickIsSavedAtOnce) {
    // The texts stand for the last choices in the request: the "do not remind" box, the empty
    // number and the automatic box. Box 12 gives 1,,0 and box 13 gives 0,,1.
    for (const auto& [box, ticked] : {std::pair{12, "1,,0"}, {13, "0,,1"}}) {
        record(R"("USENUM": 1)");
        tap(prompt, box);
        window.focus(false);
        window.focus(true);
        EXPECT_EQ(requests().back(), formatText("SET_AUTO_USE_ITEM(501,SpecItemUseTips,2,%s,0)", ticked));
        // The loss of focus has told the server of the tick. Taking it away must send zeros at
        // once, or the server would keep the old choice.
        tap(prompt, box);
        EXPECT_EQ(requests().back(), "SET_AUTO_USE_ITEM(501,SpecItemUseTips,2,0,,0,0)");
    }
}

TEST_F(AutoUsePrompt, ATapForTheLastItemDoesntUseTheNext) {
    constexpr int goldBrick = 630;
    give({item(1, pill, 0, 4), item(2, goldBrick, 1, 5)});
    // The second brick follows at once and may be used at once, since it is the same item. The
    // pill that comes next is a different one, so the first tap is dropped and the prompt stays.
    // After a rest of 600 ms the tap counts.
    const std::tuple<int, Milliseconds, bool> offers[] = {
        {goldBrick, 600ms, true}, {goldBrick, 0ms, true}, {pill, 0ms, false}, {pill, 600ms, true}};
    for (const auto& [baseId, rest, isUsed] : offers) {
        offer(baseId);
        pass(rest);
        tap(prompt, 5);
        EXPECT_NE(dialogIsShown(prompt), isUsed) << baseId;
        pass(1s);
    }
    // The item changes again here, so a tap on the use button would be dropped. Button 14 must
    // still close the prompt without a wait.
    offer(goldBrick);
    tap(prompt, 14);
    EXPECT_FALSE(dialogIsShown(prompt)) << "only its use waits";
}

TEST_F(AutoUsePrompt, AnOfferAndTheRevivalHoldBackOnlyTheirOwnTaps) {
    script("opendialog`reviveDialog`1+狼+10+5+1");
    offer(pill);
    pass(100ms);
    // Just 100 ms after it opened, the revival dialog ignores the tap, so the list holds nothing
    // but the report of the offer.
    tap("reviveDialog", 5);
    EXPECT_THAT(requests(), ElementsAre("SET_AUTO_USE_ITEM_CNT(501)")) << "a hasty tap mustn't pay";
    tap(prompt, 14);
    EXPECT_FALSE(dialogIsShown(prompt));

    pass(400ms);
    give({item(2, 630, 1, 5)});
    // The new item makes the prompt's use button wait again. The revival dialog has been open for
    // at least 800 ms by the next tap, and its own wait must not start over because of the offer.
    offer(630);
    pass(300ms);
    server.forget();
    tap("reviveDialog", 5);
    EXPECT_THAT(requests(), testing::Contains("FuHuoQianDuan(2)")) << "it has waited long enough";
}

TEST_F(AutoUsePrompt, DoNotRemindSilencesCountsButNotAFullJadeUntilHeLeaves) {
    record(R"("USENUM": 1)");
    tap(prompt, 12);
    tap(prompt, 14);
    // The choice not to be reminded must survive a new login. The 9 pills of the recount would
    // otherwise lead to a question about item 501.
    TestMap::relogin();
    give({item(1, pill, 0, 4), item(2, pill, 1, 2)});
    asked();
    recount(9);
    stItem jade = item(3, 398, 2);
    update(TYPE_BAG, jade);
    // The jade's first update, before its experience is full, asks nothing. At 10 of 10 it does,
    // although counts are silenced for the pill.
    jade.curExp = jade.maxExp = 10;
    update(TYPE_BAG, jade);
    EXPECT_THAT(asked(), ElementsAre("GET_AUTO_USE_ITEM(398,SpecItemUseTips,1)"));
}

TEST_F(AutoUsePrompt, SomeOffersLeadElsewhereThanToAUse) {
    constexpr int eldersToken = 20060, forceJade = 399, goldBrick = 630;
    give({item(1, eldersToken, 0), item(2, IRON_MINE_ITEM_ID, 1), item(3, goldBrick, 2)});
    const std::tuple<int, std::vector<std::string>, std::size_t> cases[] = {
        {eldersToken, {R"(xfxmove(CHECK,1001~68~47~"findpoint`1001`68`47",1,1))"}, 0},
        {forceJade, {"SendNGYTodayCount()"}, 0},
        {IRON_MINE_ITEM_ID, {"TiShi_Set(dz,dz,qh)", "IntensifyPanel(0,3)"}, 0}, // the forge opens
        {goldBrick, {}, 1},
    };
    for (const auto& [baseId, expected, uses] : cases) {
        // Calls accept() without the prompt. The first three items lead to other requests and no
        // use, while the gold brick sends one use and no script request.
        AutoUse::getme().accept(baseId);
        EXPECT_EQ(server.sent<AvatarUseItemEncoder>().size(), uses) << baseId;
        EXPECT_EQ(asked(), expected) << baseId;
    }
}

TEST(GoldBrickPrompt, OpensByItsCodeAndLeadsToTheVipScreen) {
    TestItems game;
    // The code 1 in the script is what shows the dialog; its yes button then leads to the VIP
    // screen and closes the prompt.
    game.script("opendialog`JinZhuanTiShi`1");
    game.pass(500ms);
    game.tap("JinZhuanTiShi", 5);
    EXPECT_THAT(game.requests(), testing::Contains("VIP_OpenPlane()"));
    EXPECT_FALSE(dialogIsShown("JinZhuanTiShi"));
}

TEST(ExperiencePrompt, UsesTheItemOnlyAfterAYes) {
    for (const auto& [button, uses] : {std::pair{5, 1u}, {6, 0u}}) {
        TestItems game;
        game.me().m_BuffMap[6010] = {};
        game.give({game.item(7, 502, 0)});
        ItemUse::getme().useItem(*game.store().getbasestItem(502));
        // The text names the new item first and then the one whose buff would end.
        EXPECT_THAT(game.textOf("jingyanTip", 3), testing::ContainsRegex("三倍经验丹.*双倍经验丹"));
        game.server.close();
        // Only the yes button is tried without a connection: it must leave the prompt open. The no
        // button needs no server and would close it before the check below.
        if (uses > 0) game.tap("jingyanTip", button);
        EXPECT_TRUE(dialogIsShown("jingyanTip"));
        game.server.open();
        game.tap("jingyanTip", button);
        // After the connection is back, yes sends a single use in spite of its two taps, and no
        // sends none.
        EXPECT_EQ(game.server.sent<AvatarUseItemEncoder>().size(), uses);
        EXPECT_FALSE(dialogIsShown("jingyanTip"));
    }
}

}
