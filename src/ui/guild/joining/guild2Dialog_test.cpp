/*
 * Drives the window for founding and joining guilds through taps and server replies, and checks
 * the messages sent, the notices shown and the windows left open. The fixture opens the window
 * before each test and supplies the repeated steps, such as founding under a name or finding the
 * first row. A test hands in each reply itself with `hear`, so it can leave a request unanswered,
 * answer it late or answer an older one first.
 */
#include "ui/guild/joining/guild2Dialog.h"

#include "engine/component/MaskedWords.h"
#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/guild/TestGuild.h"

#include <gmock/gmock.h>

namespace guild {

namespace {

// The ids 29 and 68 are the ones `guild2Dialog` binds its founding button and tab to, so they have
// to change together with the window.
struct JoiningWindow : testing::Test, TestGuild {
    enum Control { foundButton = 29, foundingTab = 68, listTab = 69, buyButton = 105, nextPage = 108 };
    using Founding = stCreatGlobalGuild;

    JoiningWindow() {
        subject = "guild2Dialog";
        openDialog(subject);
    }

    // The wait at the end lets the next tap on the button count as a new tap instead of the second
    // half of a double tap.
    void foundAs(const std::string& name) {
        control<Q8Edit>(26).setText(name);
        tap(foundButton);
        pass(doubleTapTime);
    }
    // Checking a name and creating the guild use the same message type, so only `btOPType` tells
    // them apart. The names keep the order in which they were sent.
    std::vector<std::string> sentFor(Founding::Operation operation) const {
        std::vector<std::string> names;
        for (const Founding& sent : server.sent<Founding>())
            if (sent.btOPType == operation) names.push_back(sent.szGuildName);
        return names;
    }
    // Yields null while the list holds no row, so a list has to be heard before the result is
    // used.
    guildinfo2cell* firstRow() {
        for (DisplayObject* child : control<Q8TouchSheet>(73).getContents().children())
            if (auto* row = dynamic_cast<guildinfo2cell*>(child)) return row;
        return nullptr;
    }
};

}

// Two checks are under way here. The first reply approves and belongs to 甲, which has been
// superseded by 乙; the second refuses 乙. A window that founded on just any approval would send a
// creation after the first reply.
TEST_F(JoiningWindow, FoundsTheNameThatWasCheckedWhateverTheBoxHolds) {
    dealWithAll();
    foundAs("甲");
    foundAs("乙");
    hear(stCreatGlobalGuildRet{.btOPType = Founding::checkName});
    dealWithAll();
    hear(stCreatGlobalGuildRet{.btOPType = Founding::checkName, .errorcode = 1});
    EXPECT_TRUE(sentFor(Founding::create).empty()) << "the last name was refused";

    // The check of 丁 is lost with the connection. The one reply after the return must therefore
    // count for 丙 and not be taken for the late answer to 丁.
    server.close();
    foundAs("丁");
    comeBack();
    pass(doubleTapTime);
    foundAs("丙");
    tap(26); // empties the box
    hear(stCreatGlobalGuildRet{.btOPType = Founding::checkName});
    EXPECT_THAT(sentFor(Founding::create), testing::ElementsAre("丙"));

    // Success makes the player a member of guild 12 at once and replaces this window with the
    // guild's own.
    hear(stCreatGlobalGuildRet{.btOPType = Founding::create, .dwGuildId = 12});
    EXPECT_EQ(me().guildId(), 12);
    EXPECT_FALSE(dialogIsShown("guild2Dialog"));
    EXPECT_TRUE(dialogIsShown("guildDialog"));
}

// Taps fall at 0, 400 and 800 ms and no answer comes in between, yet only one purchase may be
// requested.
TEST_F(JoiningWindow, BuysWhatFoundingCostsOnceOnASlowLine) {
    for (int impatient = 0; impatient < 3; ++impatient) {
        tap(buyButton);
        pass(400ms);
    }
    EXPECT_THAT(requests(), testing::ElementsAre("GouMaiHaoJiao()"));
}

// An empty name, the text that asks for a name, and a name with an emoji each fail before anything
// is sent to the server.
TEST_F(JoiningWindow, SendsNoUnfitNameAndSellsNothingToAMember) {
    for (const char* name : {"", "请输入帮会名称", "甲😀"}) foundAs(name);
    ASSERT_TRUE(alertdialogmanager::getme().shown());
    alertdialogmanager::getme().ok();

    MaskedWords::getme().setFilterText({"代练"});
    // 乙 passes and its check is sent. The masked name that follows is refused on the spot, but it
    // still cancels 乙, so the approval that arrives later must not found a guild.
    foundAs("乙");
    foundAs("代练之家");
    EXPECT_EQ(control<Q8Edit>(26).text(), "*之家");
    EXPECT_EQ(shownNotice(), text("system", 238));
    dealWithAll();
    hear(stCreatGlobalGuildRet{.btOPType = Founding::checkName});
    EXPECT_EQ(sentFor(Founding::checkName), std::vector{"乙"s});
    EXPECT_TRUE(sentFor(Founding::create).empty()) << "he has given up the first name";
    server.forget();

    // The record was emptied just before, so the two expectations below see only what a member's
    // taps cause: neither a check nor a purchase.
    enterGuild(7);
    foundAs("甲");
    tap(buyButton);
    EXPECT_TRUE(server.sent<Founding>().empty());
    EXPECT_THAT(requests(), testing::IsEmpty());
}

// The same news of a guild has two outcomes. It leaves the window open while the player is using
// it, but closes it when it arrives after a new login.
TEST_F(JoiningWindow, StaysForWhoIsInvitedAndGoesWhenTheWayBackFindsAGuild) {
    enterGuild(7);
    EXPECT_TRUE(dialogIsShown(subject));
    TestMap::relogin();
    hear(TestMap::record(TestMap::town, me().cell(), me().id()));
    enterGuild(7);
    EXPECT_FALSE(dialogIsShown(subject));
}

TEST_F(JoiningWindow, GetsItsPageEvenForAMemberAndAsksForNoOtherMeanwhile) {
    enterGuild(7);
    tap(listTab);
    const stGlobalGuildGetListRet page{.dwMaxPage = 3, .guilds = std::vector(20, guildNamed("甲"))};
    hear(page);
    control<Q8TouchSheet>(73).ScrollToEnd();
    tap(nextPage);
    tap(nextPage);
    tap(listTab);
    // The first tap on the list tab and the first on the next page make two requests. The other
    // two taps come while page 2 is awaited and add none.
    EXPECT_EQ(server.sent<stGlobalGuildGetList>().size(), 2u);
    hear(page);
    ASSERT_TRUE(firstRow());
    // The same reply is heard twice, so the number has to follow from the page asked for: 20 rows
    // on page 1, hence 20 + 1 = 21.
    EXPECT_EQ(firstRow()->get<Q8Label>(103).text(), "21");
    tap(firstRow()->get<Q8Button>(38).centreOnStage()); // the button to apply
    EXPECT_EQ(shownNotice(), "您已经加入了帮会，请重新打开帮会面板");
}

// The applications arrive before the guilds, so the window has to remember their names and mark
// the rows once these exist.
TEST_F(JoiningWindow, AWithdrawnApplicationCanBeMadeAgain) {
    tap(listTab);
    hear(stGlobalGuildGetAskJoinListRet{{guildNamed("甲")}});
    hear(stGlobalGuildGetListRet{.dwMaxPage = 1, .guilds = {guildNamed("甲")}});
    Q8Button& button = firstRow()->get<Q8Button>(38);
    EXPECT_EQ(button.text(), "已申请");
    server.forget();
    tap(button.centreOnStage());
    EXPECT_THAT(server.sentIds(), testing::ElementsAre(stGlobalGuildCancelAskJoin::value, stGlobalGuildGetAskJoinList::value));

    // The empty list of applications frees the button again. The reference to it is still in use
    // afterwards, so the row must outlive this reply.
    hear(stGlobalGuildGetAskJoinListRet{});
    pass(doubleTapTime);
    tap(button.centreOnStage());
    EXPECT_EQ(server.sent<stGlobalGuildAskJoinGuild>().at(0).szGuildName, "甲");
}

TEST_F(JoiningWindow, AcknowledgesItsHintAtOnceAndAtATapButNotWhenItCloses) {
    script(R"(opendialog`IconTip`1`{"bh": {"bh": {"content": {"1": {"t2": "cjbh", "st": 1}}}}})");
    pass(2s); // a quick repeat of a request is dropped
    tap(foundingTab);
    pass(2s);
    closeDialog("guild2Dialog");
    frame();
    // One request comes from the hint's arrival in the open window and one from the tap on the
    // tab. The waits rule out that a third, at closing, was merely dropped as a repeat.
    EXPECT_EQ(std::ranges::count(requests(), "TiShi_Set(bh,bh,cjbh)"), 2);
}

}
