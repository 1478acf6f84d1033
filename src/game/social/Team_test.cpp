/*
 * Plays the server for a `Team`: the tests push its messages and then check which records the
 * client has sent, which notice it shows and whether the HUD has the team tip. They cover
 * invitations that wait for a new team, the texts of the answers, departures from the team and the
 * life of the requests. The fixture starts each test without a team, and belongTo changes that
 * through the player's look.
 */
#include "game/social/Team.h"

#include "app/TestClient.h"
#include "game/creatures/TestCreatures.h"
#include "game/hud/Hud.h"
#include "game/login/Session.h"
#include "game/map/TestMap.h"
#include "game/script/notice.h"

#include <gmock/gmock.h>

namespace social {

namespace {

using testing::ElementsAre;

// TestClient is a base, so it is set up before the members `team` and `hud` fetch their objects.
struct Teams : testing::Test, TestClient {
    Teams() { belongTo(0); }

    // The team's id changes the way it does in play, by a look of the player's own creature, so
    // that `Team` notices the change by itself.
    void belongTo(u32 teamId) {
        PlayerIntoViewDecoder looks = TestCreatures::player(MainPlayer::getme().id(), MainPlayer::getme().cell(), "我");
        looks.feature.btGroupId = teamId;
        server.push(looks);
    }
    // Forgets the sent records after reading them, so the next call sees just the newer
    // invitations.
    std::vector<std::string> invited() {
        std::vector<std::string> names;
        for (const TeamInviteEnDecoder& invitation : server.sent<TeamInviteEnDecoder>()) names.push_back(invitation.szName);
        server.forget();
        return names;
    }
    std::string noticeAfter(const auto& message) {
        pass(5s);
        // A marker: if the message shows no notice, "none" is still there and is returned.
        notice("none");
        server.push(message);
        return shownNotice();
    }

    Team& team = Team::getme();
    hud::Hud& hud = hud::Hud::getme();
};

}

TEST_F(Teams, AnInvitationWaitsForTheTeamAndIsForgottenWhenThatFails) {
    team.InviteByName("");
    team.InviteByName("甲");
    team.InviteByName("乙");
    // The second call sends no second creation order, but its name replaces the first, so just 乙
    // is invited below.
    EXPECT_EQ(server.sent<TeamBuildEncoder>().size(), 1u);
    server.push(TeamBuildDecoder{});
    EXPECT_THAT(invited(), ElementsAre("乙"));

    team.InviteByName("丙");
    // onCreation tells every failure with its number, even -20, which tellTeamError would keep
    // silent.
    EXPECT_EQ(noticeAfter(TeamBuildDecoder{.btErrorCode = -20}), "创建失败，errorid:-20");
    // This success comes after the failure and must find no name left.
    server.push(TeamBuildDecoder{});
    EXPECT_THAT(invited(), ElementsAre());

    server.close();
    // Without a connection the order fails, so the name must not wait for the team that is created
    // after the return.
    team.InviteByName("丙");
    comeBack();
    Team::Createteam();
    server.push(TeamBuildDecoder{});
    EXPECT_THAT(invited(), testing::Not(testing::Contains("丙"))) << "that was refused";

    belongTo(7);
    team.InviteByName("丁");
    EXPECT_TRUE(server.sent<TeamBuildEncoder>().empty());
    EXPECT_THAT(invited(), ElementsAre("丁"));
}

TEST_F(Teams, AnInvitationOutlivesALostLineTogetherWithItsTeam) {
    for (const u32 teamOnReturn : {0u, 7u}) {
        belongTo(0);
        pass(10s);
        team.InviteByName("甲");
        // The line is lost before any reply to the creation. Whether the team exists shows just in
        // the look after the return.
        TestMap::relogin();
        server.push(TestMap::record(TestMap::town, MainPlayer::getme().cell(), MainPlayer::getme().id()));
        belongTo(teamOnReturn);
        // The comparison gives 0 or 1, which is the expected number: no invitation without a team,
        // one with team 7.
        EXPECT_EQ(invited().size(), teamOnReturn != 0);
    }
}

TEST_F(Teams, AnswersAreToldByCodeAndName) {
    using Applied = TeamAgreeJoinDecoder;
    using Invited = TeamAgreeInviteEnDecoder;
    // The shown name loses its prefix in brackets, and its markup is escaped.
    EXPECT_EQ(noticeAfter(Applied{.szName = "[2区]<b>", .szMasterName = "我"}), "&lt;b&gt;加入了你的队伍");
    EXPECT_EQ(noticeAfter(Applied{.szName = "我", .szMasterName = "甲"}), "你加入了甲的队伍");
    // The player is neither the applicant nor the captain, so the news doesn't concern him.
    EXPECT_EQ(noticeAfter(Applied{.szName = "乙", .szMasterName = "甲"}), "none");
    EXPECT_EQ(noticeAfter(Applied{.szName = "我", .szMasterName = "甲", .btErrorCode = 3}), "队伍已满");
    EXPECT_EQ(noticeAfter(Invited{.szMasterName = "甲"}), "你加入了甲的队伍");
    EXPECT_EQ(noticeAfter(Invited{.szMasterName = "我"}), "none");
    EXPECT_EQ(noticeAfter(Invited{.szMasterName = "甲", .btErrorCode = 3}), "队伍已满");
    // 19 is below the limit for silent codes, so it is silent because the table has no text for
    // it.
    EXPECT_EQ(noticeAfter(TeamInviteMasterDecoder{.btErrorCode = 19}), "none");
    // -20 reaches the limit by its absolute value. The refused mode must not reach MainPlayer
    // either, which the next line checks.
    EXPECT_EQ(noticeAfter(TeamBaseInfoDecoder{.btErrorCode = -20, .btType = TEAM_MODE_REJECT}), "none");
    EXPECT_EQ(MainPlayer::getme().m_nGroupType, TEAM_MODE_AUTO);
    EXPECT_EQ(noticeAfter(stGlobalPlayerGroupChange{.dwGroupId = 7}), "none");
    EXPECT_EQ(noticeAfter(stGlobalPlayerGroupChange{}), "离开队伍");
}

TEST_F(Teams, AFailedLeaveOrRemovalKeepsTheMembersAndAsksAgain) {
    const Id64 own = Session::getme().dwUserOnlyId;
    belongTo(7);
    // The captain is 99, who is second in the list, so the check of the front member below also
    // proves the sorting.
    TeamInfomationDecoder list{.dwGroupId = 7, .dwMasterId = {99}};
    list.members.push_back({.dwOnlyId = own, .szName = "我"});
    list.members.push_back({.dwOnlyId = {99}, .szName = "甲"});
    server.push(list);

    // Both messages name the player himself but carry an error, so each leads to a new question
    // instead of clearing the members.
    server.push(TeamQuitDecoder{.dwLeaveOnlyId = own, .btErrorCode = 1});
    server.push(TeamKickoutDecoder{.dwKickOutOnlyId = own, .btErrorCode = 1});
    EXPECT_EQ(server.sent<TeamInfomationDecoder>().size(), 2u);
    ASSERT_EQ(team.members().size(), 2u);
    EXPECT_EQ(team.members().front().dwOnlyId.low(), 99u);

    // Without an error code the same message counts as done and empties the team.
    server.push(TeamKickoutDecoder{.dwKickOutOnlyId = own});
    EXPECT_TRUE(team.members().empty());
}

TEST_F(Teams, AnotherMembersGoingAsksForTheTeamAndTheOwnEmptiesIt) {
    const Id64 own = Session::getme().dwUserOnlyId;
    belongTo(7);
    TeamInfomationDecoder list{.dwGroupId = 7};
    list.members.push_back({.dwOnlyId = own, .szName = "我"});
    server.push(list);

    // 99 and 98 are other players, so each message asks for team 7 again. The member count stays 1
    // because no new list has been pushed.
    server.push(TeamQuitDecoder{.dwLeaveOnlyId = {99}});
    server.push(TeamKickoutDecoder{.dwKickOutOnlyId = {98}});
    ASSERT_EQ(server.sent<TeamInfomationDecoder>().size(), 2u);
    EXPECT_EQ(server.sent<TeamInfomationDecoder>()[0].dwGroupId, 7u);
    EXPECT_EQ(team.members().size(), 1u);

    server.push(TeamQuitDecoder{.dwLeaveOnlyId = own});
    EXPECT_TRUE(team.members().empty());
}

TEST_F(Teams, AcceptingAnInvitationNamesTheInviterAsReceivedAndEndsItsWait) {
    const std::string inviter = "[2区]甲";
    server.push(TeamInviteEnDecoder{.szName = inviter, .btJob = 1, .btSex = 1});
    // The answer must carry the name with its prefix, as the server sent it, and not the shortened
    // form that notices show.
    team.accept(TeamRequest::invitation, inviter);
    const auto answers = server.sent<TeamAgreeInviteEnDecoder>();
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_TRUE(answers[0].szInvitorName == inviter && answers[0].szMasterName == inviter && answers[0].boAllow);
    // This record answers applications, so it must not go out for an invitation.
    EXPECT_TRUE(server.sent<TeamAgreeJoinDecoder>().empty());
    EXPECT_FALSE(hud.hasTip(hud::Hud::team));
}

TEST_F(Teams, AnOfferedCaptaincyIsAcceptedUnasked) {
    server.push(TeamChangeCaptainEnDecoder{.szName = "甲"});
    const auto answers = server.sent<TeamReplyCaptainEnDecoder>();
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_TRUE(answers[0].szName == "甲" && answers[0].szMasterName == "甲" && answers[0].boAllow);
}

TEST_F(Teams, RequestsWaitOncePerKindAndNameForAMinuteOrUntilTheTeamChanges) {
    server.push(TeamInviteEnDecoder{.szName = "甲"});
    server.push(TeamInviteEnDecoder{.szName = "甲"});
    server.push(TeamAgreeJoinEncoder{.szName = "甲"});
    // The repeated invitation is dropped, but the application from the same name is of another
    // kind and counts: 1 + 1 = 2.
    EXPECT_EQ(team.requests().size(), 2u);
    EXPECT_TRUE(hud.hasTip(hud::Hud::team));

    // One second more than a request's life, so the timers alone have emptied the queue and turned
    // off the tip.
    pass(61s);
    EXPECT_FALSE(hud.hasTip(hud::Hud::team));
    // The old invitation has expired, so the same name is taken again, now with the new team size.
    server.push(TeamInviteEnDecoder{.szName = "甲", .btNum = 4});
    ASSERT_EQ(team.requests().size(), 1u);
    EXPECT_EQ(team.requests().front().teamSize, 4);

    for (int i = 0; i < 1000; ++i) server.push(TeamInviteEnDecoder{.szName = std::to_string(i)});
    server.push(TeamAgreeJoinEncoder{.szName = "甲"});
    // The invitations stop at 200, including the one from 甲, and his application still fits in as
    // the first of its kind: 201.
    EXPECT_EQ(std::ssize(team.requests()), Team::mostRequests + 1);

    // No dialog is open, so the change of team drops all the requests.
    belongTo(7);
    EXPECT_TRUE(team.requests().empty());
    EXPECT_FALSE(hud.hasTip(hud::Hud::team));
}

}
