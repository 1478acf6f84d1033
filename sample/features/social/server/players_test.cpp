/*
 * Tests what players can do to each other through whispers, team invitations, applications and
 * block lists, and how their settings limit it. Each test starts a `Host` with all features
 * installed and lets one or two `Guest`s speak to it as clients would. What a guest has heard is
 * then compared with what should have come. Where one guest's words concern the other, the other
 * calls `listen` before his messages are counted.
 */
#include "game/hud/chatRecords.h"
#include "game/settings/records.h"
#include "game/social/relationRecords.h"
#include "game/social/teamRecords.h"
#include "server/TestGuest.h"

#include <gtest/gtest.h>

namespace social {

TEST(SamplePlayers, WhisperInviteAndBlockEachOther) {
    const std::string captain = "云无涯", invitee = "苏映雪";
    Host host;
    host.realm.installFeatures();
    Guest one = Guest::ready(host, captain), other = Guest::ready(host, invitee);
    // Used before and after the block, with the same whisper, so that only the block can explain
    // the change from 1 to 0.
    const auto whispersHeard = [&] {
        one.say(ChatMessageEnDecoder{.btChatType = ChatMessageEnDecoder::CHAT_TYPE_PRIVATE,
                                     .szName = captain,
                                     .szTargetName = invitee,
                                     .szChatMsg = "在吗"});
        other.listen(0ms);
        return other.heard<ChatMessageEnDecoder>().size();
    };
    EXPECT_EQ(whispersHeard(), 1u);

    one.say(TeamBuildEncoder{});
    one.say(TeamInviteEnDecoder{.szName = invitee});
    other.listen(0ms);
    ASSERT_EQ(other.heard<TeamInviteEnDecoder>().size(), 1u);
    EXPECT_EQ(std::string{other.heard<TeamInviteEnDecoder>()[0].szName}, captain);
    other.say(TeamAgreeInviteEnDecoder{.szInvitorName = captain, .szMasterName = captain, .boAllow = true});
    ASSERT_FALSE(other.heard<TeamInfomationDecoder>().empty());
    EXPECT_EQ(other.heard<TeamInfomationDecoder>().back().members.size(), 2u);
    // Members are expelled by id rather than by name, so the id is looked up in the realm.
    one.say(TeamKickoutEncoder{host.realm.find(invitee)->info.dwUserOnlyId});
    other.listen(0ms);
    EXPECT_EQ(other.heard<TeamKickoutDecoder>().size(), 1u);

    other.say(stRelationAdd{.btType = LIST_BLOCK, .szName = captain});
    EXPECT_EQ(whispersHeard(), 0u);
}

TEST(SamplePlayers, AreAskedForNothingThatTheirSettingsRefuse) {
    Host host;
    host.realm.installFeatures();
    Guest player = Guest::ready(host, "云无涯");
    // The order matters: the first round shows that the questions do come, without which their
    // absence in the second would prove nothing.
    for (const bool refuses : {false, true}) {
        player.say(stUserSettingsEndecoder{.boBlockTeaminvited = refuses, .boBlockFriendinvitation = refuses});
        player.ask("Shot(FriendDialog)");
        EXPECT_EQ(player.heard<stRelationAddQuery>().empty(), refuses);
        player.ask("Shot(TeamDialog,invited)");
        EXPECT_EQ(player.heard<TeamInviteEnDecoder>().empty(), refuses);
    }
}

TEST(SamplePlayers, MayRefuseAllInvitationsAndApplicationsOrAcceptThem) {
    for (const i8 mode : {TEAM_MODE_MANUAL, TEAM_MODE_REJECT, TEAM_MODE_AUTO}) {
        SCOPED_TRACE(int{mode});
        Host host;
        host.realm.installFeatures();
        Guest player = Guest::ready(host, "云无涯"), other = Guest::ready(host, "苏映雪");
        player.say(TeamBaseInfoEncoder{mode});
        // The comparison with `mode` gives 1 or 0: one question in manual mode, none in the
        // others. A member list is expected in automatic mode only, where joining needs no answer.
        const auto expect = [&](std::size_t questions, std::size_t members) {
            EXPECT_EQ(questions, mode == TEAM_MODE_MANUAL);
            const auto lists = player.heard<TeamInfomationDecoder>();
            EXPECT_EQ(lists.empty() ? 0 : lists.back().members.size(), mode == TEAM_MODE_AUTO ? members : 0);
        };
        player.ask("Shot(TeamDialog,invited)");
        // In automatic mode the invitation leads straight into a team of 3, the player included.
        expect(player.heard<TeamInviteEnDecoder>().size(), 3);

        player.say(TeamQuitEncoder{});
        // Having left, the player may be asked again in manual mode, but in no mode may he be put
        // into a team, not even in the automatic one.
        const auto expectToStayOut = [&] {
            EXPECT_EQ(player.heard<TeamInviteEnDecoder>().size(), mode == TEAM_MODE_MANUAL);
            EXPECT_TRUE(player.heard<TeamInfomationDecoder>().empty()) << "or he would be back in the team that he has left";
        };
        // Checked twice: once after merely waiting, and once after an explicit invitation.
        player.listen(10s);
        expectToStayOut();
        player.ask("Shot(TeamDialog,invited)");
        expectToStayOut();

        player.say(TeamBuildEncoder{});
        // Now the other direction: the player has a team of his own and somebody applies to join
        // it. If accepted automatically, the two of them make 2 members.
        other.say(TeamAgreeJoinEncoder{.szName = "云无涯"});
        player.listen(0ms);
        expect(player.heard<TeamAgreeJoinEncoder>().size(), 2);
    }
}

}
