/*
 * Plays the server and the player's finger against the open team window. Each test pushes
 * messages, lets a frame or some time pass, taps, and then checks rows, visible controls and the
 * messages that went out. The fixture opens the dialog before the test's body runs, so pushed
 * messages reach a window that already exists. Rows are looked up anew after a change, since the
 * window may have replaced or moved them.
 */
#include "ui/social/team/TeamDialog.h"

#include "engine/component/Q8UIManager.h"
#include "game/hud/Hud.h"
#include "game/items/TestItems.h"
#include "game/script/Questions.h"

#include <gmock/gmock.h>

namespace social {

namespace {

struct TeamWindow : testing::Test, items::TestItems {
    // The numbers are the ids of the controls in the dialog's layout, so they must change together
    // with it.
    enum Control {
        teamsTab = 10,
        refreshTeams = 94,
        teamSheet = 114,
        cardSheet = 115,
        menu = 142,
        remove = 147,
        requestsTab = 165,
        requestList = 167
    };

    TeamWindow() {
        subject = "TeamDialog";
        openDialog(subject);
    }

    // Seeing one's own id again is how a test puts the player into a team or makes them its
    // captain, as `see(me().id(), "我", 7, true)` does.
    void see(CreatureId id, const std::string& name, u32 teamId, bool leads = false) {
        PlayerIntoViewDecoder looks = TestCreatures::player(id, me().cell(), name);
        looks.feature.btGroupId = teamId;
        looks.feature.btGroupMaster = leads;
        server.push(looks);
        frame();
    }
    void listTeam(u32 teamId, const std::vector<std::string>& names) { // the ids count from 1; the first member is the captain
        TeamInfomationDecoder list{.dwGroupId = teamId, .dwMasterId = {1}};
        // The size is read before the push, so three names get the ids 1, 2 and 3, and the first
        // matches `dwMasterId`.
        for (const std::string& name : names)
            list.members.push_back(
                {.dwOnlyId = {list.members.size() + 1}, .szName = name, .job = 1, .Feature = {.sex = 1}, .btSex = 1});
        server.push(list);
        frame();
    }
    // Gives the rows in the order of the sheet's children and skips children of other types. The
    // pointers are good only until the window changes its rows, so they shouldn't be kept across a
    // frame.
    std::vector<Row*> rowsIn(int sheet) {
        std::vector<Row*> all;
        for (DisplayObject* child : control<Q8TouchSheet>(sheet).getContents().children())
            if (auto* row = dynamic_cast<Row*>(child)) all.push_back(row);
        return all;
    }
    void tapCard(std::size_t index) { tap(rowsIn(cardSheet).at(index)->centreOnStage()); }
};

}

// Seven names give only six cards, while the captain's line still counts all seven.
TEST_F(TeamWindow, ATapOnAnothersCardOpensTheMenuAndAnyOtherTapClosesIt) {
    see(me().id(), "我", 7);
    listTeam(7, {"甲", "我", "乙", "丙", "丁", "戊", "己"});
    ASSERT_EQ(rowsIn(cardSheet).size(), 6u);
    EXPECT_EQ(rowsIn(cardSheet)[0]->get<Q8Label>(154).text(), "队伍人数 7/6");

    // Card 1 is the player's own. It opens nothing and closes an open menu, and so does a second
    // tap on card 0. The step from card 0 to card 2 keeps the menu open, but now for another
    // member.
    for (const auto& [card, isOpen] :
         {std::pair{1u, false}, {0u, true}, {0u, false}, {0u, true}, {1u, false}, {0u, true}, {2u, true}}) {
        tapCard(card);
        EXPECT_EQ(control(menu).visible(), isOpen) << card;
    }
    EXPECT_FALSE(control(remove).visible());

    // Becoming the captain while the menu is open makes the remove button usable at once. The menu
    // is about card 2, the third name, hence the id 3 in the message.
    see(me().id(), "我", 7, true);
    tap(remove);
    ASSERT_EQ(server.sent<TeamKickoutEncoder>().size(), 1u);
    EXPECT_EQ(server.sent<TeamKickoutEncoder>()[0].dwOnlyid.low(), 3u);
    EXPECT_FALSE(control(menu).visible());
}

// A fresh list may replace every member's data, so the menu has to follow its member by identity:
// it survives a newcomer and closes when 甲 is no longer listed.
TEST_F(TeamWindow, TheMenuStaysWhileItsMemberDoes) {
    see(me().id(), "我", 7);
    listTeam(7, {"我", "甲"});
    tapCard(1);
    listTeam(7, {"我", "甲", "乙"});
    EXPECT_TRUE(control(menu).visible());
    listTeam(7, {"我"});
    EXPECT_FALSE(control(menu).visible());
}

// Two players of team 9 cause one question, and a repeated answer adds no second row. The answer
// about team 7, to which nobody seen here belongs, adds none either. After a refresh team 9 may be
// listed again, still as a single row.
TEST_F(TeamWindow, ANearbyTeamIsAskedForAndListedOnce) {
    see(900, "甲", 9);
    see(901, "乙", 9);
    tap(teamsTab);
    EXPECT_EQ(server.sent<TeamInfomationDecoder>().size(), 1u);
    listTeam(9, {"甲", "乙"});
    listTeam(9, {"甲", "乙"});
    listTeam(7, {"我"});
    EXPECT_EQ(rowsIn(teamSheet).size(), 1u);
    tap(refreshTeams);
    listTeam(9, {"甲", "乙"});
    EXPECT_EQ(rowsIn(teamSheet).size(), 1u);
}

// After a new login the team is known only from the player's own looks, so these must trigger
// exactly one question about team 7.
TEST_F(TeamWindow, AsksForTheTeamThatTheWayBackBrings) {
    TestMap::relogin();
    server.push(TestMap::record(TestMap::town, me().cell(), me().id()));
    see(me().id(), "我", 7);
    ASSERT_EQ(server.sent<TeamInfomationDecoder>().size(), 1u);
    EXPECT_EQ(server.sent<TeamInfomationDecoder>()[0].dwGroupId, 7u);
}

TEST_F(TeamWindow, RequestsOutliveAChangeOfTeamWhileShownAndARefusalSendsNothing) {
    server.push(TeamInviteEnDecoder{.szName = "甲", .btJob = 1, .btSex = 1});
    server.push(TeamAgreeJoinEncoder{.szName = "[2区]乙", .btJob = 3, .btSex = 2});
    see(me().id(), "我", 7);
    ASSERT_EQ(rowsIn(requestList).size(), 2u);

    // The first request is refused and the second accepted. A refusal stays on the client, so no
    // answer to the invitation goes out, while the accepted name returns with its server tag
    // intact. With no request left, both the tab and the hint on the main screen go.
    rowsIn(requestList)[0]->get<Q8Button>(169).callclick();
    rowsIn(requestList)[1]->get<Q8Button>(170).callclick();
    EXPECT_TRUE(server.sent<TeamAgreeInviteEnDecoder>().empty());
    ASSERT_EQ(server.sent<TeamAgreeJoinDecoder>().size(), 1u);
    EXPECT_TRUE(server.sent<TeamAgreeJoinDecoder>()[0].szName == "[2区]乙");
    EXPECT_FALSE(control(requestsTab).visible());
    EXPECT_FALSE(hud::Hud::getme().hasTip(hud::Hud::team));
}

// The same spot is tapped 300 ms after the page came up and again after 700 ms more. Only the
// second tap accepts, so a tap meant for what was there before can't join a team by accident.
TEST_F(TeamWindow, ATapOnThePageThatTurnsAcceptsNobody) {
    server.push(TeamInviteEnDecoder{.szName = "甲"});
    frame();
    const Point place = rowsIn(requestList).at(0)->get<Q8Button>(170).centreOnStage();
    for (const auto& [wait, accepted] : {std::pair{300ms, 0u}, {700ms, 1u}}) {
        pass(wait);
        tap(place);
        EXPECT_EQ(server.sent<TeamAgreeInviteEnDecoder>().size(), accepted);
    }
}

TEST_F(TeamWindow, ATapMeansTheRequestThatItBeganOn) {
    constexpr int refuse = 169;
    for (const char* name : {"甲", "乙"}) server.push(TeamInviteEnDecoder{.szName = name});
    // A second is enough for the buttons to take taps, as the test above shows.
    pass(1s);
    const Point place = rowsIn(requestList).at(0)->get<Q8Button>(refuse).centreOnStage();
    touch(Touch::began, place);
    // The new invitation arrives while the finger is down and must neither swallow the tap nor
    // pass it to another request. 甲 is refused, 乙 moves up beneath the finger, and the quick
    // second tap leaves it alone.
    server.push(TeamInviteEnDecoder{.szName = "丙"});
    frame();
    touch(Touch::ended, place);
    tap(place); // a double tap refuses only one
    ASSERT_EQ(Team::getme().requests().size(), 2u);
    EXPECT_EQ(Team::getme().requests()[0].playerName, "乙");
}

// By 61 seconds the request has run out. If its page is being looked at, the tab stays until the
// player turns to another page; otherwise it goes by itself.
TEST_F(TeamWindow, TheRequestsTabGoesWithTheLastRequestButNotFromUnderThePlayersEyes) {
    for (const bool looksOn : {true, false}) {
        server.push(TeamInviteEnDecoder{.szName = "甲"});
        if (!looksOn) tap(teamsTab);
        pass(61s);
        EXPECT_EQ(control(requestsTab).visible(), looksOn);
        if (looksOn) tap(teamsTab);
        EXPECT_FALSE(control(requestsTab).visible());
    }
}

TEST_F(TeamWindow, TheBoxesShowTheModeThatTheServerConfirms) {
    server.push(TeamBaseInfoDecoder{.btType = TEAM_MODE_REJECT});
    for (const int box : {178, 176}) {
        pass(1s);
        tap(box);
    }
    // An answer with an error code changes nothing: the mode stays as last confirmed, and the
    // boxes return to it. While 178 is ticked, the other two are disabled.
    server.push(TeamBaseInfoDecoder{.btErrorCode = 1, .btType = 0});
    EXPECT_EQ(me().m_nGroupType, TEAM_MODE_REJECT);
    for (const int id : {176, 177, 178}) {
        const Q8CheckBox& box = control<Q8CheckBox>(id);
        EXPECT_EQ(box.selected(), id == 178) << id;
        EXPECT_EQ(box.enabled(), id == 178) << id;
    }
    hud::Hud::getme().isluaReady = true; // as after an automatic re-login
    EXPECT_EQ(server.sent<TeamBaseInfoEncoder>().back().btType, TEAM_MODE_REJECT);

    server.close();
    hud::Hud::getme().isluaReady = false;
    pass(1s);
    // Clearing box 178 chooses `TEAM_MODE_AUTO`. With the server closed the choice has to be kept,
    // and it is sent instead of the old mode once the connection is back.
    tap(178);
    server.open();
    hud::Hud::getme().isluaReady = true;
    Questions::getme().goOut();
    EXPECT_EQ(server.sent<TeamBaseInfoEncoder>().back().btType, TEAM_MODE_AUTO) << "chosen while the connection was lost";
}

TEST_F(TeamWindow, TheScriptsTheWindowAndEachBoxSendTheirMode) {
    hud::Hud::getme().isluaReady = true;
    for (const int box : {176, 177, 177, 178, 178}) {
        pass(1s);
        tap(box);
    }
    std::vector<int> modes;
    for (const TeamBaseInfoEncoder& request : server.sent<TeamBaseInfoEncoder>()) modes.push_back(request.btType);
    // The first two modes go out before a box is touched, the other five answer the taps in turn.
    // Box 177 sends 0 and then 2, and box 178 sends 1 and then 2, since clearing either of them
    // goes back to `TEAM_MODE_AUTO`.
    EXPECT_THAT(modes, testing::ElementsAre(2, 0, 2, 0, 2, 1, 2));
}

}
