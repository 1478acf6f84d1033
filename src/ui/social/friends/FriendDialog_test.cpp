/*
 * Plays the server and the player against the friend dialog and the relation models behind it. The
 * fixture pushes messages, runs frames and reads back the rows, and each test then compares what
 * is on the screen with what was sent to the server. Some tests never open the dialog, because
 * notices, name plates and the icon for requests must work without it. Tests that count sent
 * messages often call server.forget first, which drops what opening the dialog or loading a list
 * has sent.
 */
#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/RelationNames.h"
#include "game/hud/Hud.h"
#include "game/items/TestItems.h"
#include "game/login/Session.h"
#include "game/scene/NamePlate.h"
#include "game/social/chat/Chat.h"
#include "game/social/guildNameRecords.h"
#include "game/social/nameActions.h"
#include "ui/social/friends/FriendDialog.h"

#include <gmock/gmock.h>

namespace social {

namespace {

struct FriendWindow : testing::Test, items::TestItems {
    using Names = std::vector<std::string>;
    enum Control { friendsTab = 5, enemiesTab = 7, blacklistTab = 8, requestsTab = 55, menu = 21, unfriend = 26, nextPage = 43 };
    enum RowControl { nameLabel = 16, guildLabel = 19, acceptButton = 53, dismissButton = 54 };

    // Runs a frame after the message, so its effects can be checked at once. Messages that should
    // share a frame are pushed to the server just before this call.
    template <class Message> void hear(const Message& message) {
        server.push(message);
        frame();
    }
    void listPlayers(i32 type, const std::vector<stRelationInfo>& players) {
        stRelationGetListRet reply{.btType = type};
        reply.friendlist.assign(players.begin(), players.end());
        hear(reply);
    }
    static std::vector<stRelationInfo> numbered(int count) {
        std::vector<stRelationInfo> players;
        for (int i = 1; i <= count; ++i) players.push_back({.szName = toText(i), .btSex = 1, .btJob = 1});
        return players;
    }
    void request(std::string_view name) { hear(stRelationAddQuery{.szName = name, .btJob = 1, .btSex = 1}); }
    FriendWindow() { subject = "FriendDialog"; }

    std::string page() { return textOf(42); }
    // Walks the visible containers below the list area without entering a row. Rows that aren't
    // touchable are left out, so an index here may differ from the place on the screen.
    std::vector<FriendListPanel*> rows() {
        std::vector<FriendListPanel*> all;
        const auto collect = [&](const auto& self, const Container& from) -> void {
            for (DisplayObject* child : from.children())
                if (auto* row = dynamic_cast<FriendListPanel*>(child); row && row->touchable) all.push_back(row);
                else if (auto* inner = dynamic_cast<Container*>(child); inner && !row && inner->visible()) self(self, *inner);
        };
        collect(collect, control(44));
        return all;
    }
    Names shownPlayers() {
        Names names;
        for (const FriendListPanel* row : rows()) names.push_back(row->playerName);
        return names;
    }
    static bool tipShows() { return hud::Hud::getme().hasTip(hud::Hud::friendRequest); }
};

}

TEST_F(FriendWindow, SortsAndPagesAListAndShowsItOnlyOnItsOwnTab) {
    openDialog("FriendDialog");
    std::vector<stRelationInfo> players = numbered(12);
    // The sixth player gets the highest level and the ninth is the only one set online, so the
    // order becomes 9, 6 and then the others as they came.
    players[5].dwLevel = 90;
    players[8].btState = stRelationInfo::online;
    listPlayers(LIST_FRIEND, players);
    EXPECT_EQ(shownPlayers(), (Names{"9", "6", "1", "2", "3"}));
    tap(nextPage);
    tap(nextPage);
    // This reply belongs to another tab, so the third page with the last 2 of 12 friends must
    // stay.
    listPlayers(LIST_BLOCK, numbered(1));
    EXPECT_EQ(shownPlayers(), (Names{"11", "12"}));
    EXPECT_EQ(page(), "3 / 3");

    tap(blacklistTab);
    EXPECT_EQ(shownPlayers(), (Names{"11", "12"})) << "until the reply";
    listPlayers(LIST_BLOCK, numbered(6));
    tap(nextPage);
    tap(enemiesTab);
    listPlayers(LIST_ENEMY, numbered(8));
    EXPECT_EQ(shownPlayers(), (Names{"6", "7", "8"})) << "the two tabs share their page";

    tap(friendsTab);
    // The friends were left on page 3, but four of them fill only one page.
    listPlayers(LIST_FRIEND, numbered(4));
    EXPECT_EQ(page(), "1 / 1");
}

TEST_F(FriendWindow, ShowsNamesAsPlainTextAndDeletesTheOneThatWasAskedAbout) {
    // Has a server tag and markup: the row must show it escaped and without the tag, while the
    // server must get all of it.
    const std::string name = "[2区]<b>甲";
    openDialog("FriendDialog");
    listPlayers(LIST_FRIEND, {{.szName = name, .btSex = 1, .btJob = 1, .guildname = "<br>"}});
    EXPECT_EQ(rows().at(0)->get<Q8Label>(nameLabel).text(), escapeMarkup("<b>甲"));
    EXPECT_EQ(rows().at(0)->get<Q8Label>(guildLabel).text(), escapeMarkup("<br>"));

    tap(rows().at(0)->centreOnStage());
    tap(unfriend);
    EXPECT_FALSE(control(menu).visible());
    // The list is replaced while the question is open, so the answer must not depend on the rows.
    listPlayers(LIST_FRIEND, numbered(2));
    server.forget();
    alertdialogmanager::getme().ok();
    frame();
    ASSERT_EQ(server.sent<stRelationDelete>().size(), 1u);
    EXPECT_EQ(std::string{server.sent<stRelationDelete>()[0].szName}, name);

    // A refusal shows its notice and leaves the list alone. Only the success below leads to a new
    // request for it.
    hear(stRelationDeleteRet{.btErrorCode = 3});
    EXPECT_EQ(shownNotice(), text("friendsystem", 3));
    EXPECT_TRUE(server.sent<stRelationGetList>().empty());
    hear(stRelationDeleteRet{});
    EXPECT_EQ(server.sent<stRelationGetList>().size(), 1u);
}

TEST_F(FriendWindow, AsksForItsListWhenSomebodyChangesTheLists) {
    openDialog("FriendDialog");
    server.forget();
    // Both messages arrive in one frame and both change the lists, yet a single request goes out,
    // for the tab that is open.
    server.push(stRelationListDelete{.btType = LIST_FRIEND, .szName = "1"}); // a friend is blacklisted
    hear(stRelationAddFriend{.btType = LIST_BLOCK, .friendInfo = numbered(1)[0]});
    ASSERT_EQ(server.sent<stRelationGetList>().size(), 1u);
    EXPECT_EQ(server.sent<stRelationGetList>()[0].btType, LIST_FRIEND);
}

TEST_F(FriendWindow, TheMenuStaysWhileItsPlayerIsListed) {
    openDialog("FriendDialog");
    listPlayers(LIST_FRIEND, numbered(2));
    tap(rows().at(1)->centreOnStage());
    // Player 2 is among the first five and so keeps the menu, but is missing from a list of one.
    for (const int count : {5, 1}) {
        listPlayers(LIST_FRIEND, numbered(count));
        EXPECT_EQ(control(menu).visible(), count == 5);
    }
    listPlayers(LIST_FRIEND, numbered(2));
    tap(rows().at(1)->centreOnStage());
    // Rows rebuilt under an open menu must not end up in front of it, or the next tap would hit a
    // row.
    listPlayers(LIST_FRIEND, numbered(5));
    tap(unfriend); // no row covers it
    ASSERT_TRUE(alertdialogmanager::getme().shown());
    // The name stands between the end of the font tag and the line break, so 12 wouldn't match.
    EXPECT_THAT(alertdialogmanager::getme().shown()->content, testing::HasSubstr(">2<br>"));
}

TEST_F(FriendWindow, MakesWayForAPrivateChat) {
    constexpr int whisper = 23;
    openDialog("FriendDialog");
    listPlayers(LIST_FRIEND, {{.szName = "[2区]甲", .btSex = 1, .btJob = 1}});
    tap(rows().at(0)->centreOnStage());
    tap(whisper);
    EXPECT_FALSE(FriendDialog::live());
    EXPECT_TRUE(dialogIsShown("chatDialog", "private"));
    // The chat needs the name with its server tag, which the friend rows leave out.
    EXPECT_EQ(Chat::getme().destination().target, "[2区]甲");
}

TEST_F(FriendWindow, EachTabAsksForItsListAndHasItsOwnMenu) {
    using Ids = std::vector<int>;
    constexpr int nearbyTab = 6, pardon = 45;
    // The expected buttons stand in their order from top to bottom. The nearby tab expects no
    // request, because it reads the creatures on the map.
    const struct {
        int tab;
        Ids lists, buttons;
    } cases[] = {{nearbyTab, {}, {22, 23, 24, 12, 25}},
                 {friendsTab, {LIST_FRIEND}, {22, 23, 24, 26, 25}},
                 {blacklistTab, {LIST_BLOCK}, {22, 12, 45}},
                 {enemiesTab, {LIST_ENEMY}, {22, 12, 45}}};
    // The nearby player has the name that numbered(1) gives, so one check of the rows serves each
    // tab.
    hear(TestCreatures::player(777, me().cell() + MapCell{1, 1}, "1"));
    openDialog("FriendDialog");
    for (const auto& each : cases) {
        SCOPED_TRACE(each.tab);
        server.forget();
        tap(each.tab);
        Ids lists, buttons;
        for (const stRelationGetList& asked : server.sent<stRelationGetList>()) lists.push_back(asked.btType);
        EXPECT_EQ(lists, each.lists);
        for (const int list : lists) listPlayers(list, numbered(1));
        ASSERT_EQ(shownPlayers(), Names{"1"});

        tap(rows()[0]->centreOnStage());
        for (const int id : {12, 22, 23, 24, 25, 26, 45})
            if (control(id).visible()) buttons.push_back(id);
        std::ranges::sort(buttons, {}, [this](int id) { return control(id).y(); });
        EXPECT_EQ(buttons, each.buttons);
    }

    // The enemies' case runs last, so its menu is still open here.
    tap(pardon);
    ASSERT_EQ(server.sent<stRelationDelete>().size(), 1u);
    EXPECT_EQ(server.sent<stRelationDelete>()[0].btType, LIST_BLOCK) << "on the enemies' tab too";
}

TEST_F(FriendWindow, TellsTheServersErrorsAndTheOtherPlayersAnswer) {
    const auto told = [this](const auto& message) {
        // The pause lets the previous notice go. Otherwise it would still show where an empty
        // result is expected.
        pass(3s);
        hear(message);
        return shownNotice();
    };
    EXPECT_EQ(told(stRelationAddRet{}), "");
    EXPECT_EQ(told(stRelationAddRet{.btErrorCode = 3}), text("friendsystem", 3));
    EXPECT_EQ(told(stRelationLocationRet{.btErrorCode = 3}), "");
    EXPECT_EQ(told(stRelationLocationRet{.btErrorCode = 1}), text("friendsystem", 1));
    EXPECT_EQ(told(stRelationSetAddFriendTypeRet{.btError = 3}), text("friendsystem", 3));
    EXPECT_EQ(told(stRelationAddAnswerQuery{.boAgree = true}), text("addfriend", 0));
    EXPECT_EQ(told(stRelationAddAnswerQuery{}), text("addfriend", 1));
}

TEST_F(FriendWindow, RequestsWaitBehindTheIconAndOnlyAnAcceptanceIsSent) {
    // 甲 asks twice but must get only one row.
    for (const char* name : {"甲", "乙", "甲"}) request(name);
    hear(stRelationDeleteRet{});
    EXPECT_FALSE(FriendDialog::live());
    EXPECT_TRUE(tipShows());

    hud::Hud::getme().tipTapped(hud::Hud::friendRequest);
    frame();
    EXPECT_EQ(shownPlayers(), (Names{"甲", "乙"}));
    EXPECT_FALSE(tipShows());

    const Point dismissFirst = rows().at(0)->get<Q8Button>(dismissButton).centreOnStage();
    // The second tap lands where the first request was, and must not dismiss 乙 as well.
    for (int taps = 0; taps < 2; ++taps) tap(dismissFirst);
    EXPECT_TRUE(tipShows());
    EXPECT_TRUE(control(requestsTab).visible());
    // With the connection closed an acceptance can't be sent, so the request has to stay for
    // another try.
    server.close();
    tap(rows().at(0)->get<Q8Button>(acceptButton).centreOnStage());
    EXPECT_EQ(shownPlayers(), Names{"乙"}) << "nobody has heard it";
    comeBack();
    tap(rows().at(0)->get<Q8Button>(acceptButton).centreOnStage());
    const auto answers = server.sent<stRelationAddAnswerQuery>();
    // Neither the dismissal of 甲 nor the attempt without a connection may count as an answer.
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(std::string{answers[0].szName}, "乙");
    EXPECT_TRUE(answers[0].boAgree);
    EXPECT_TRUE(rows().empty());
    EXPECT_FALSE(tipShows());
    EXPECT_FALSE(control(requestsTab).visible());

    for (int i = 0; i < 1000; ++i) request(std::to_string(i));
    EXPECT_EQ(Relations::getme().friendsinfos().size(), Relations::mostRequests);
}

TEST_F(FriendWindow, TheNextRequestStaysWhereThePlayerTapsIt) {
    for (int i = 1; i <= 7; ++i) request(std::to_string(i));
    openDialog("FriendDialog", {.page = "requests"});
    const auto placeOf = [this](std::size_t row) { return rows().at(row)->get<Q8Button>(acceptButton).centreOnStage(); };
    const Point first = placeOf(0), second = placeOf(1);
    tap(first);
    pass(1s);
    // A second after the answer the gap is still there, and changing tabs must not close it, so 2
    // keeps the second place.
    for (const int tab : {friendsTab, requestsTab}) tap(tab);
    tap(second);
    EXPECT_EQ(std::string{server.sent<stRelationAddAnswerQuery>().back().szName}, "2");
    // By now the gaps have closed: 3 to 7 fill the page, with 3 on top and 7 in the fifth row.
    pass(4s);
    EXPECT_EQ(placeOf(0), first);
    pass(600ms);
    tap(placeOf(4));
    EXPECT_EQ(std::string{server.sent<stRelationAddAnswerQuery>().back().szName}, "7");

    request("8");
    // The taps answer 3, 4, 5 and 6, which leaves only 8. It must take the first place without
    // waiting for the gaps to close.
    for (int row = 0; row < 4; ++row) {
        pass(700ms);
        tap(placeOf(0)); // the first that he sees
    }
    EXPECT_EQ(placeOf(0), first) << "the next page's request is there at once";
}

TEST_F(FriendWindow, ASilentReloginKeepsTheNamesAndTheRequestsIcon) {
    listPlayers(LIST_FRIEND, numbered(1));
    request("甲");
    TestMap::relogin();
    EXPECT_TRUE(tipShows());
    EXPECT_TRUE(RelationNames::getme().m_cUserHashMapFriend.contains("1"));
}

TEST_F(FriendWindow, TheListsMarkNamePlates) {
    constexpr CreatureId id = 777;
    constexpr i32 unknownList = 3;
    hear(TestCreatures::player(id, me().cell() + MapCell{1, 1}, "1"));
    Player& other = dynamic_cast<Player&>(*CreatureManager::getme().Get(id));
    const auto mark = [&] { return relationMarkOf(other, me()); };

    listPlayers(unknownList, numbered(1));
    EXPECT_EQ(mark(), "");
    listPlayers(LIST_FRIEND, numbered(1));
    EXPECT_EQ(mark(), "biaoji2_1");
    // Both lists outrank friendship: their mark replaces the friend's, which returns when the
    // entry is deleted.
    for (const RelationList list : {LIST_BLOCK, LIST_ENEMY}) {
        hear(stRelationAddFriend{.btType = list, .friendInfo = numbered(1)[0]});
        EXPECT_EQ(mark(), "biaoji1_1");
        hear(stRelationListDelete{.btType = list, .szName = "1"});
        EXPECT_EQ(mark(), "biaoji2_1");
    }
    // A reply replaces the whole list, so an empty one removes the mark.
    listPlayers(LIST_FRIEND, {});
    EXPECT_EQ(mark(), "");
}

TEST_F(FriendWindow, AMenuAsksBeforeItBlacklists) {
    // An empty name must have no effect, so the counts below come from 甲 alone.
    for (const char* name : {"", "甲"})
        for (const auto& act : {social::inviteToGuild, social::add2FriendList, social::add2BlackList}) act(name);
    frame();
    EXPECT_EQ(server.sent<stGlobalGuildInviteInter>().size(), 1u);
    // The one message so far is the friend request. Blacklisting still waits for the answer to its
    // question.
    EXPECT_EQ(server.sent<stRelationAdd>().size(), 1u);
    EXPECT_THAT(alertdialogmanager::getme().shown()->content, testing::StartsWith("甲"));
    alertdialogmanager::getme().ok();
    frame();
    ASSERT_EQ(server.sent<stRelationAdd>().size(), 2u);
    EXPECT_EQ(server.sent<stRelationAdd>()[1].btType, LIST_BLOCK);
}

}
