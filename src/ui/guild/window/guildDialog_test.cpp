/*
 * Tests the guild window from outside: a test plays the server or a script with `hear` and
 * `script`, taps controls by number, and then checks what is shown and what was sent.
 * `GuildWindow` holds the shared steps, and most tests begin with its `openAs`. Time moves by
 * `pass`, which matters wherever a quick second tap is ignored or a list waits before it closes
 * its gaps. The lists are checked for acting on the name that the player saw, even after a new
 * answer has moved the rows.
 */
#include "ui/guild/window/guildDialog.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/guild/TestGuild.h"
#include "ui/guild/window/GuildEditDialog.h"

#include <gmock/gmock.h>

namespace guild {

namespace {

struct GuildWindow : testing::Test, TestGuild {
    enum Tab { membersTab = 3, informationTab = 4, guildsTab = 476 };
    enum Control { menu = 144, applicationsButton = 253, editButton = 338, noticeLabel = 248 };

    // The summary is heard after the opening, as an answer would be. A test that needs a window
    // without it must do the first two steps itself.
    void openAs(Position position) {
        enterGuild(7, position);
        openDialog("guildDialog");
        hear(stGlobalGuildCurGuildInfoRet{.guildinfo = guildNamed("青石盟")});
    }
    GuildWindow() { subject = "guildDialog"; }
    // Plays the server's answer with one page of members. It also brings the number of pages and
    // of waiting applicants, which the pager and the applications button depend on.
    void listMembers(std::vector<stSingleGuildMemberInfo> members, u32 pages = 1, u32 applicants = 0) {
        hear(stGlobalGuildMemberListRet{pages, applicants, std::move(members)});
    }
    static stSingleGuildMemberInfo member(std::string name, Position position = ordinary) {
        return {.szName = std::move(name), .btJob = 1, .btSex = 1, .dwGuildPowerLvl = u32(position), .boOnline = true};
    }
    void saveNotice(const std::string& words) {
        GuildEditDialog::getme().get<Q8Edit>(4).setText(words);
        tap("GuildEditDialog", 6);
    }

    // Finds the rows among the sheet's children by their type and keeps the children's order. A
    // gap that a list keeps open counts as a row too, so an index is a place on the screen, not in
    // the server's answer.
    template <class R> std::vector<R*> rowsOf(int sheet) {
        std::vector<R*> rows;
        for (DisplayObject* child : control<Q8TouchSheet>(sheet).getContents().children())
            if (auto* row = dynamic_cast<R*>(child)) rows.push_back(row);
        return rows;
    }
    // `at` throws if there are too few rows, so the test fails instead of reading past the end.
    guildMembercell& memberRow(std::size_t index) { return *rowsOf<guildMembercell>(27).at(index); }
};

}

TEST_F(GuildWindow, TheApplicationsButtonFollowsTheLatestNews) {
    openAs(elder);
    EXPECT_EQ(server.sent<stGlobalGuildChangeGuild>().at(0).dwOnlyId, 7.0);
    hear(stGlobalGuildSelfInfoRet{member("我", elder)});
    EXPECT_FALSE(control(applicationsButton).visible());

    // Four applicants wait, so the button appears with a dot, although the own record alone had
    // not shown it.
    listMembers({}, 1, 4);
    EXPECT_TRUE(control(applicationsButton).visible() && control(applicationsButton).hintPanel());
    // A newer summary overrides the count that came with the list.
    hear(stGlobalGuildCurGuildInfoRet{.guildinfo = guildNamed("青石盟")});
    EXPECT_FALSE(control(applicationsButton).visible());

    hear(stGlobalGuildSelfInfoRet{member("我", elite)});
    EXPECT_TRUE(control(applicationsButton).visible());
    EXPECT_FALSE(control(editButton).visible());
    // The change of position comes within the guild's own message, and the edit button must follow
    // without another own record.
    hear(stGlobalGuildChangeGuild{.guildinfo = {.dwGuildId = 7, .dwPowerLeve = deputy}});
    EXPECT_TRUE(control(editButton).visible());
    EXPECT_EQ(me().guildMaster(), deputy);
}

// The second dividend has one item where the first had two, so one visible cell proves that the
// old cells were cleared and not added to.
TEST_F(GuildWindow, EachDividendReplacesTheLastAndItsDotNeedsAHintingState) {
    openAs(ordinary);
    EXPECT_THAT(requests(), testing::Contains("GuildShareClientOpen()"));
    script(R"(opendialog`guildDialog`5`{"item": [{"index": 101, "num": 1}, {"index": 102, "num": 1}], "buffid": 4201, "bj": 0})");
    script(R"(opendialog`guildDialog`5,0`{"item": [{"index": 103, "num": 1}], "buffid": -1, "bj": 1})");
    frame();
    EXPECT_EQ(std::ranges::count_if(control(615).children(), [](DisplayObject* cell) { return cell->visible(); }), 1);
    EXPECT_EQ(textOf(616), "已领取");
    EXPECT_FALSE(control(616).touchable);

    // In this order the dot has to go on, off, on and off again, so each state must really change
    // it. A dot left over from the state before would fail the test.
    for (const int state : {1, 0, 2, 3}) {
        script(
            formatText(R"(opendialog`IconTip`1`{"bh": {"bh": {"content": {"1": {"t2": "bhfh", "st": %d, "co": 1}}}}})", state));
        frame();
        EXPECT_EQ(control(informationTab).hintPanel() != nullptr, state == 1 || state == 2) << state;
    }
}

TEST_F(GuildWindow, AsksTheScriptsInTheirOwnWordsAndExpandsOnlyAfterTheQuestion) {
    openAs(leader);
    // Drops the requests of the opening, so that the exact list below holds only what follows.
    server.forget();
    for (const int button : {340, 340, 514, 514}) { // a quick second tap sends nothing
        tap(button);
        pass(300ms);
    }
    script("opendialog`guildDialog`6");
    script("opendialog`guildDialog`99`50");
    frame();
    // Four taps give two requests, because each second tap comes 300 ms after the first. The third
    // request follows from the scripts' messages. The expansion itself isn't among them: the 50 of
    // the last message only leads to the question.
    EXPECT_THAT(requests(), testing::ElementsAre("HanghuiShengji,1()", "GuildExpandPre()", "hanghui_drinkwine(guildDialog`5,0)"));
    EXPECT_EQ(alertdialogmanager::getme().shown()->content, "是否确定消耗50元宝扩大帮会上限5人");
    alertdialogmanager::getme().ok();
    EXPECT_EQ(requests().back(), "GuildExpand()");
}

TEST_F(GuildWindow, TheBossButtonDependsOnPositionAndState) {
    constexpr int summon = 133, enter = 222;
    // The fields are the last two of the script's message, and `title` is a number in the "system"
    // texts. While the second field is 0, leader and deputy see `summon`, usable only if the first
    // is 1. An ordinary member sees `enter` in both cases, and it is usable once the second field
    // is 1.
    const struct {
        Position position;
        std::string_view fields;
        int title;
        bool isUsable;
    } cases[]{{leader, "1&0", summon, true},
              {deputy, "0&0", summon, false},
              {leader, "0&1", enter, true},
              {ordinary, "1&0", enter, false},
              {ordinary, "0&1", enter, true}};
    for (const auto& c : cases) {
        openAs(c.position);
        script("opendialog`guildDialog`8&0&0&" + std::string{c.fields});
        frame();
        EXPECT_EQ(textOf(282), text("system", c.title)) << c.position << ' ' << c.fields;
        EXPECT_EQ(control(282).touchable, c.isUsable) << c.position << ' ' << c.fields;
    }
}

TEST_F(GuildWindow, ANoticeCountsOnlyOnceTheServerHasTakenIt) {
    // Builds a notice of a given size, with each character counted as two bytes: 512 gives 256
    // characters. The two sizes used, 512 and 514, lie on either side of the limit.
    const auto ofBytes = [](std::size_t bytes) { return replaceAll(std::string(bytes / 2, 'x'), "x", "字"); };
    openAs(leader);
    tap(editButton);
    saveNotice(ofBytes(514));
    EXPECT_TRUE(server.sent<stGlobalGuildChangeNotice>().empty());
    EXPECT_EQ(shownNotice(), text("system", 84));

    // An empty notice is still sent, but as a single space, which is what `sent[0]` is checked
    // for.
    saveNotice("");
    hear(stGlobalGuildChangeNoticeRet{.btErrorCode = 1});
    EXPECT_EQ(OwnGuild::getme().summary().myguildNotice, "");
    EXPECT_THROW(tap(membersTab), std::exception) << "the editor stays, and takes every touch";
    pass(doubleTapTime);
    saveNotice(""); // too soon, so it isn't sent
    // One `doubleTapTime` was too short for another notice, but two are enough, so the next one is
    // sent. That makes two in all.
    pass(doubleTapTime);

    saveNotice(ofBytes(512));
    // With no error code the notice counts as taken. Only now does the label change and the editor
    // close.
    hear(stGlobalGuildChangeNoticeRet{});
    const auto sent = server.sent<stGlobalGuildChangeNotice>();
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[0].szGuildNotice, " ");
    EXPECT_EQ(sent[1].szGuildNotice, ofBytes(512));
    EXPECT_EQ(textOf(noticeLabel), ofBytes(512));
    EXPECT_FALSE(dialogIsShown("GuildEditDialog"));
}

TEST_F(GuildWindow, NobodyEditsANoticeThatHasNotCome) {
    // `openAs` isn't used, because it would bring the summary with the notice. Even a leader can't
    // open the editor before that.
    enterGuild(7, leader);
    openDialog("guildDialog");
    tap(editButton);
    EXPECT_FALSE(dialogIsShown("GuildEditDialog"));
}

TEST_F(GuildWindow, TheEditorGoesWithTheWindow) {
    openAs(leader);
    tap(editButton);
    // Guild 0 means none. The window closes itself, and its `onClose` has to take the editor
    // along.
    enterGuild(0);
    EXPECT_FALSE(dialogIsShown("GuildEditDialog"));
}

TEST_F(GuildWindow, TheMenuOffersWhatThePositionAllows) {
    openAs(elder);
    tap(membersTab);
    listMembers({member("我", elder), member("甲", deputy)});
    // Row 0 is the player himself, who gets a message in place of the menu.
    tap(memberRow(0).centreOnStage());
    EXPECT_FALSE(control(menu).visible());
    EXPECT_EQ(shownNotice(), text("system", 126));

    tap(memberRow(1).centreOnStage());
    EXPECT_EQ(control(menu).height(), 215);
    // The same guild with a higher position: the menu offers more, so it grows from 215 to 440.
    enterGuild(7, leader);
    tap(memberRow(1).centreOnStage());
    EXPECT_EQ(control(menu).height(), 440);
    tap(193);
    EXPECT_TRUE(control(menu).visible()) << "a social button leaves it open";
}

TEST_F(GuildWindow, TheMenuStaysWhileItsMemberIsListed) {
    constexpr int expel = 147;
    openAs(leader);
    tap(membersTab);
    listMembers({member("甲"), member("乙")});
    tap(memberRow(1).centreOnStage());
    // 甲 has left, and 乙 now comes first in the answer. The open menu must still mean 乙, so it has
    // to go by name and not by place.
    listMembers({member("乙"), member("丙"), member("丁"), member("戊")});
    tap(expel);
    ASSERT_EQ(server.sent<stGlobalGuildMemberLeave>().size(), 1u);
    EXPECT_EQ(server.sent<stGlobalGuildMemberLeave>()[0].szName, "乙");

    tap(memberRow(1).centreOnStage());
    // Neither 乙 nor 丙 is in this answer, so the menu has lost its member and must close.
    listMembers({member("丁")});
    EXPECT_FALSE(control(menu).visible());
}

TEST_F(GuildWindow, AListClosesItsGapsWhenThePlayerRestsOrTurnsIt) {
    constexpr int expel = 147, acceptAll = 87;
    openAs(leader);
    tap(membersTab);
    listMembers({member("甲")}, 3);
    tap(580);
    listMembers({member("乙"), member("丙"), member("丁")}, 3);
    // The places are taken before the list changes, as a finger would stay where it is while the
    // rows get new content.
    const Point first = memberRow(0).centreOnStage(), second = memberRow(1).centreOnStage();
    tap(first);
    tap(expel);
    EXPECT_EQ(server.sent<stGlobalGuildMemberList>().back().dwPageNum, 2u) << "the page that shows";
    // 乙 has gone and leaves a gap at row 0. 丙 stays at row 1, so the tap on `second` hits the
    // member who was seen there.
    listMembers({member("丙"), member("丁"), member("戊")}, 3);
    tap(second);
    pass(doubleTapTime);
    tap(expel);
    EXPECT_EQ(server.sent<stGlobalGuildMemberLeave>().back().szName, "丙");
    // Rows 0 and 1 are now gaps, and 丁 and 戊 keep rows 2 and 3. Turning the page then closes the
    // gaps, so 戊 moves to row 0.
    listMembers({member("丁"), member("戊")}, 3);
    EXPECT_EQ(memberRow(3).mbName, "戊");
    tap(580);
    listMembers({member("戊"), member("己")}, 3);
    EXPECT_EQ(memberRow(0).mbName, "戊");

    const auto listApplicants = [this](std::vector<szAskJoinUserInfo> waiting) {
        hear(stGlobalGuildAskJoinGuildUserRet{.nPage = 1, .nMaxPage = 1, .applicants = std::move(waiting)});
    };
    tap(applicationsButton);
    listApplicants({{.szName = "甲"}, {.szName = "乙"}, {.szName = "丙"}});
    const Point acceptSecond = rowsOf<guildjoinmembercell>(85).at(1)->accept.centreOnStage();
    tap(rowsOf<guildjoinmembercell>(85).at(0)->refuse.centreOnStage());
    // The list of applicants keeps its gaps in the same way: 甲 leaves row 0 empty, and the old
    // place of the second button still accepts 乙.
    listApplicants({{.szName = "乙"}, {.szName = "丙"}});
    tap(acceptSecond);
    EXPECT_EQ(server.sent<stGlobalGuildMasterRetAskJoin>().back().szJoinName, "乙");
    listApplicants({{.szName = "丙"}});
    server.forget();
    pass(doubleTapTime);
    // Two gaps and 丙 are on the list, and only 丙 may get a decision.
    tap(acceptAll);
    EXPECT_EQ(server.sent<stGlobalGuildMasterRetAskJoin>().size(), 1u);
    for (const int button : {86, int{applicationsButton}}) tap(button);
    listApplicants({{.szName = "丙"}});
    EXPECT_FALSE(rowsOf<guildjoinmembercell>(85).at(0)->touchable) << "the gap stays while he taps";
    // After four seconds without a tap the gaps close, and 丙 moves up to row 0.
    pass(4s);
    EXPECT_EQ(rowsOf<guildjoinmembercell>(85).at(0)->cur_name, "丙");
}

TEST_F(GuildWindow, AListKeepsItsGapsUnderAQuestion) {
    openAs(leader);
    tap(membersTab);
    listMembers({member("甲"), member("乙"), member("丙")});
    alertdialogmanager::setAlertDialog({.content = "?"});
    frame();
    // 甲 has gone, but 乙 keeps row 1: the rows don't move while a question lies over them.
    listMembers({member("乙"), member("丙")});
    EXPECT_EQ(memberRow(1).mbName, "乙");
}

TEST_F(GuildWindow, AListWithoutGapsTakesEachTap) {
    openAs(leader);
    tap(membersTab);
    listMembers({member("甲")}, 1, 2);
    tap(applicationsButton);
    const auto listApplicants = [this](std::vector<szAskJoinUserInfo> waiting) {
        hear(stGlobalGuildAskJoinGuildUserRet{.nPage = 1, .nMaxPage = 1, .applicants = std::move(waiting)});
    };
    listApplicants({{.szName = "甲"}, {.szName = "乙"}});
    const auto refuse = [this](std::size_t row) { tap(rowsOf<guildjoinmembercell>(85).at(row)->refuse.centreOnStage()); };
    refuse(0);
    listApplicants({{.szName = "乙"}});
    pass(700ms);
    // 乙 still stands at row 1, behind the gap that 甲 left.
    refuse(1);
    listApplicants({{.szName = "丙"}, {.szName = "丁"}});
    // A little over the four seconds that a list waits, so its gaps have closed and 丙 is at row 0.
    // The first tap there must already count.
    pass(4100ms);
    refuse(0);
    EXPECT_EQ(server.sent<stGlobalGuildMasterRetAskJoin>().back().szJoinName, "丙");
}

TEST_F(GuildWindow, TheHandOverGoesToTheNameThatTheQuestionShows) {
    openAs(leader);
    tap(membersTab);
    listMembers({member("[2区]<i>甲")});
    tap(memberRow(0).centreOnStage());
    tap(197);
    ASSERT_TRUE(alertdialogmanager::getme().shown());
    // The question shows the name without its prefix in brackets and with the markup escaped. The
    // request further down must carry the name exactly as the server sent it.
    EXPECT_THAT(alertdialogmanager::getme().shown()->content, testing::HasSubstr("给&lt;i&gt;甲"));
    // The list changes while the question is open, so row 0 is now 乙. The answer must still go to
    // the member whom the question names.
    listMembers({member("乙")});
    server.forget();
    alertdialogmanager::getme().ok();
    frame();
    const auto sent = server.sent<stGlobalGuildChangePowerLvl>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].szName, "[2区]<i>甲");
    EXPECT_EQ(sent[0].dwPowerLvl, u32{leader});

    // Without `boChanged` the answer is a refusal, so the row keeps its old position even though
    // the message names another.
    hear(stGlobalGuildChangePowerLvlRet{.szName = "乙", .dwPowerLvl = captain});
    EXPECT_EQ(memberRow(0).mbPower, ordinary) << "refused";
    hear(stGlobalGuildChangePowerLvlRet{.szName = "乙", .dwPowerLvl = leader, .boChanged = true});
    EXPECT_EQ(memberRow(0).mbPower, leader);
    // After a change of leader the window asks again, with two requests counted over the list and
    // the own record.
    EXPECT_EQ(server.sent<stGlobalGuildMemberList>().size() + server.sent<stGlobalGuildSelfInfo>().size(), 2u);
}

TEST_F(GuildWindow, TheMembersPagerStandsOnThePageAskedFor) {
    openAs(ordinary);
    tap(membersTab);
    // The answer holds 25 members, but a page shows at most 20.
    listMembers(std::vector(25, member("[2区]<甲>")), 2);
    EXPECT_EQ(rowsOf<guildMembercell>(27).size(), 20u);
    EXPECT_EQ(memberRow(0).get<Q8Label>(112).text(), escapeMarkup("<甲>"));
    Q8TouchSheet& list = control<Q8TouchSheet>(27);
    list.ScrollToEnd();
    tap(580);
    listMembers(std::vector(20, member("乙")), 2);
    EXPECT_EQ(list.offset().y, 0) << "the next page begins at its top";
    EXPECT_EQ(textOf(581), "2/2");
    // Page 2 is the last, so the button for the next page gets its other picture.
    EXPECT_EQ(control(580).getImageURL(), "guild_nextPageG");
    listMembers({}, 1); // the members of page 2 have left
    listMembers({}, 1);
    EXPECT_EQ(textOf(581), "1/1");
    // One request came from opening the tab, one from turning to page 2 and one from stepping back
    // to page 1. The second empty answer must not add a fourth.
    EXPECT_EQ(server.sent<stGlobalGuildMemberList>().size(), 3u) << "asked once for the page that is left";
    listMembers(std::vector(20, member("乙")), 2);
    tap(580);
    // Tapping the tab again starts at page 1, wherever the pager stood.
    tap(membersTab);
    EXPECT_EQ(textOf(581), "1/2");
    EXPECT_EQ(server.sent<stGlobalGuildMemberList>().back().dwPageNum, 1u);
}

TEST_F(GuildWindow, AcceptsAllApplicantsAndStepsBackFromAPageThatHasEmptied) {
    openAs(leader);
    openDialog("guildDialog", {.page = "applications"});
    hear(stGlobalGuildAskJoinGuildUserRet{
        .nPage = 3,
        .nMaxPage = 3,
        .applicants = {{.szName = "甲", .btSex = 1, .btJob = 1}, {.szName = "乙", .btSex = 2, .btJob = 1}}});
    dealWithAll();
    server.forget();
    tap(87);
    const auto decisions = server.sent<stGlobalGuildMasterRetAskJoin>();
    ASSERT_EQ(decisions.size(), 2u);
    EXPECT_TRUE(decisions[1].szJoinName == "乙" && decisions[1].szGuildName == "青石盟" && decisions[1].dwGuildId == 7 &&
                decisions[1].boAllow);
    // The list is asked for again after each of the two decisions.
    EXPECT_EQ(server.sent<stGlobalGuildAskJoinGuildUser>().size(), 2u);

    pass(100ms);
    // Page 3 is empty now and only two pages are left, so the window asks for page 2. The same
    // answer comes twice, once for each request.
    for (int answer = 0; answer < 2; ++answer) hear(stGlobalGuildAskJoinGuildUserRet{.nPage = 3, .nMaxPage = 2});
    EXPECT_EQ(server.sent<stGlobalGuildAskJoinGuildUser>().back().nPage, 2);
    EXPECT_FALSE(control(87).visible());

    dealWithAll();
    for (const int button : {583, 584}) tap(button), pass(doubleTapTime);
    // This answer is for page 1 while the pager stands on 2. It is ignored as a whole, or the
    // label would also show its total of 2 pages.
    hear(stGlobalGuildAskJoinGuildUserRet{.nPage = 1, .nMaxPage = 2});
    EXPECT_EQ(textOf(585), "2/3") << "no late answer turns the page back";
}

TEST_F(GuildWindow, TheLogStaysWhereItIsReadUntilAnotherCategoryIsChosen) {
    // Forty events are more than the sheet can show at once, so it can be scrolled. The offset's
    // `y` then falls below 0.
    const stGloalClientGuildEventRet log{std::vector<stGuildEvent>(40, {.szEventText = "甲"})};
    openAs(ordinary);
    tap(465);
    hear(log);
    Q8TouchSheet& sheet = control<Q8TouchSheet>(474);
    sheet.ScrollToEnd();
    const Point end = sheet.offset();
    EXPECT_LT(end.y, 0);
    hear(log);
    EXPECT_EQ(sheet.offset(), end);
    dealWithAll();
    tap(469);
    // The sheet returns to its top at the choice itself, before any answer.
    EXPECT_EQ(sheet.offset(), Point{});
    pass(doubleTapTime);
    tap(468);
    // Two categories were chosen, 469 and then 468, and this is the first answer since. It belongs
    // to 469, so the log mustn't take it.
    hear(stGloalClientGuildEventRet{{{.szEventText = "乙"}}});
    EXPECT_THAT(textOf(475), testing::HasSubstr("甲")) << "late, and the other category's";
}

TEST_F(GuildWindow, DeclaresWarOnTheRecordsNameFromListAndSearchAlike) {
    const auto rows = [this] { return rowsOf<guildinfocell>(480); };
    openAs(leader);
    tap(guildsTab);
    hear(stGlobalGuildGetListRet{.dwMaxPage = 1, .guilds = {guildNamed("<甲>&"), guildNamed("乙")}});
    tap(rows().at(0)->get<Q8Button>(488).centreOnStage());
    // The result of a search replaces the list of two guilds with a single row.
    hear(stGlobalClientSearchGuildRet{guildNamed("[2区]丙")});
    ASSERT_EQ(rows().size(), 1u);
    pass(doubleTapTime);
    tap(rows()[0]->get<Q8Button>(488).centreOnStage());
    const auto wars = server.sent<stGlobalGuildAddToDiplomacy>();
    ASSERT_EQ(wars.size(), 2u);
    // The names go out as they came, with prefix, markup signs and all, whatever the row shows.
    EXPECT_EQ(wars[0].szGuildName, "<甲>&");
    EXPECT_EQ(wars[1].szGuildName, "[2区]丙");

    server.forget();
    // After the declaration the rows are asked for again, and by the same search, since the list
    // would replace the result that the player is looking at.
    hear(stGlobalGuildAddToDiplomacyRet{.btType = stGlobalGuildAddToDiplomacy::war});
    ASSERT_EQ(server.sent<stGlobalClientSearchGuild>().size(), 1u) << "the result stays";
    EXPECT_EQ(server.sent<stGlobalClientSearchGuild>()[0].szName, "[2区]丙");
    EXPECT_TRUE(server.sent<stGlobalGuildGetList>().empty());

    server.close(); // the answer to the declaration of war is lost
    server.forget();
    // After a lost connection the window asks for the list, and the relation in its record, not
    // the lost answer, disables the button for war.
    comeBack();
    ASSERT_EQ(server.sent<stGlobalGuildGetList>().size(), 1u);
    stSingleGuildinfo enemy = guildNamed("乙");
    enemy.btRelation = stSingleGuildinfo::hostile;
    hear(stGlobalGuildGetListRet{.dwMaxPage = 1, .guilds = {enemy}});
    EXPECT_FALSE(rows().at(0)->get<Q8Button>(488).enabled());
    hear(stGlobalGuildGetListRet{});
    EXPECT_TRUE(rows().empty());
    EXPECT_TRUE(control(557).visible());
}

}
