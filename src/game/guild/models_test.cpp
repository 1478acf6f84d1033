#include "engine/component/Q8UIManager.h"
#include "engine/network/MsgProc.h"
#include "game/creatures/CreatureManager.h"
#include "game/guild/GuildTip.h"
#include "game/guild/TestGuild.h"
#include "game/guild/eventLog.h"
#include "game/hud/Hud.h"

#include <gmock/gmock.h>

namespace guild {

namespace {

struct GuildModels : testing::Test, TestGuild {
    std::vector<u32> namesAskedFor() const {
        std::vector<u32> ids;
        for (const auto& asked : server.sent<stClientGetSingleGuildInfo>()) ids.push_back(asked.guildId);
        return ids;
    }
    static BaseCreature& creature(CreatureId id) { return *CreatureManager::getme().find(id); }
    static const myguildTemData& summary() { return OwnGuild::getme().summary(); }
    static bool hasTip(hud::Hud::Tip tip) { return hud::Hud::getme().hasTip(tip); }
};

}

TEST(GuildPositions, DecideWhoMayAppointAndExpelWhom) {
    const struct {
        Position own;
        std::vector<Position> others;
        std::string_view appoints; // the positions that `own` may give to each of `others`, as digits
        bool expels;
    } cases[]{
        {ordinary, {ordinary, elite, leader}, "", false},
        {elite, {ordinary, elite}, "", false},
        {captain, {elder, deputy, leader}, "", false},
        {captain, {ordinary, elite, captain}, "04", false},
        {elder, {deputy, leader}, "", false},
        {elder, {ordinary, elder, elite, captain}, "045", false},
        {deputy, {leader}, "", false},
        {deputy, {ordinary, elder, deputy, elite, captain}, "0145", true},
        {leader, {ordinary, deputy, captain}, "012345", true},
    };
    for (const auto& c : cases)
        for (const Position other : c.others) {
            std::string appoints;
            for (int to = ordinary; to <= captain; ++to)
                if (mayAppoint(c.own, other, Position(to))) appoints += toText(to);
            EXPECT_EQ(appoints, c.appoints) << c.own << " on " << other;
            EXPECT_EQ(mayExpel(c.own, other), c.expels) << c.own << " on " << other;
        }
}

TEST_F(GuildModels, AskOnceForTheNameOfManyPlayersGuild) {
    frame();
    EXPECT_THAT(namesAskedFor(), testing::IsEmpty()) << "the player himself is in none";
    see(50, "甲", 9);
    see(51, "乙", 9);
    EXPECT_THAT(namesAskedFor(), testing::ElementsAre(9));

    hear(stClientGetSingleGuildInfoRet{9, ""});
    EXPECT_THAT(namesAskedFor(), testing::ElementsAre(9)) << "an empty answer doesn't ask by itself";
    see(52, "丙", 9);
    hear(stClientGetSingleGuildInfoRet{9, "烟雨楼"});
    see(53, "丁", 9);
    EXPECT_THAT(namesAskedFor(), testing::ElementsAre(9, 9));
    for (const CreatureId id : {50u, 51u, 52u, 53u}) EXPECT_EQ(creature(id).guildName(), "烟雨楼");

    server.forget();
    see(54, "戊", 8);
    EXPECT_THAT(namesAskedFor(), testing::ElementsAre(8));
    server.close();
    server.forget();
    comeBack();
    EXPECT_THAT(namesAskedFor(), testing::Contains(8)) << "it may not have been heard";
}

TEST_F(GuildModels, AWarRenewsThePlatesInSight) {
    see(50, "甲", 9);
    creature(50).takeChanges();
    server.push(strGlobalGuildSendFightList{{7u, 9u}});
    MsgProc::getme().DoMsg();
    EXPECT_EQ(me().m_EnermyGuildMap, (std::unordered_map<int, int>{{7, 1}, {9, 2}}));
    EXPECT_TRUE(creature(50).takeChanges() & CreatureMarks::plateChanged);

    hear(strGlobalGuildSendFightList{});
    EXPECT_TRUE(me().m_EnermyGuildMap.empty());
}

TEST_F(GuildModels, NothingOfTheOldGuildShowsInTheNext) {
    enterGuild(7, leader);
    stSingleGuildinfo old = guildNamed("青石盟");
    old.db.szNotice = "旧公告";
    hear(stGlobalGuildCurGuildInfoRet{.guildinfo = old});
    hear(strGlobalGuildSendFightList{std::vector{9u}});
    hear(stGuildApply{1});
    script("opendialog`control`17+0+甲+100");
    frame();
    ASSERT_EQ(summary().myguildHBGetinfos.size(), 1u);
    ASSERT_TRUE(hasTip(hud::Hud::guild) && hasTip(hud::Hud::redPacket));
    openDialog("guildDialog");

    enterGuild(0);
    EXPECT_FALSE(dialogIsShown("guildDialog"));
    enterGuild(8);
    EXPECT_EQ(summary().myguildName + summary().myguildNotice, "");
    EXPECT_TRUE(summary().myguildHBGetinfos.empty());
    EXPECT_TRUE(me().m_EnermyGuildMap.empty());
    EXPECT_FALSE(hasTip(hud::Hud::guild) || hasTip(hud::Hud::redPacket));
}

TEST_F(GuildModels, TheRedPacketLogKeepsTheLastSixty) {
    enterGuild(7);
    for (int sum = 1; sum <= 61; ++sum) script("opendialog`control`17+1+甲+0+" + toText(sum));
    frame();
    const auto& log = summary().myguildHBGetinfos;
    ASSERT_EQ(log.size(), 60u);
    EXPECT_EQ(log.front().count, "2");
    EXPECT_EQ(log.back().type, RedPacketNews::grabbed);
    EXPECT_FALSE(hasTip(hud::Hud::redPacket)) << "only a packet that is handed out shows the icon";
}

TEST_F(GuildModels, OneInvitationWaitsAndIsAnsweredWithTheNamesAsTheyCame) {
    using Invitation = GuildTip::Invitation;
    hear(Invitation{.szName = "[2区]<b>甲", .szGuildName = "青石盟", .dwGuildLevel = 1, .dwPowerLevel = leader});
    hear(Invitation{.szName = "乙", .szGuildName = "烟雨楼", .dwGuildLevel = 5});
    hear(Invitation{.szName = "[2区]<b>甲", .szGuildName = "青石盟", .dwGuildLevel = 2, .dwPowerLevel = leader});
    tap("control", 198);
    EXPECT_FALSE(hasTip(hud::Hud::guild));
    const std::string words = textOf("guildalertDialog", 12);
    EXPECT_THAT(words, testing::AllOf(testing::HasSubstr(">2<"), testing::HasSubstr("【&lt;b&gt;甲】")));

    tap("guildalertDialog", 13);
    const auto answers = server.sent<Invitation>();
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].btAgree, Invitation::refuse);
    EXPECT_EQ(answers[0].szName, "[2区]<b>甲");
    EXPECT_EQ(answers[0].dwGuildLevel, 0u);
}

TEST_F(GuildModels, EventsBecomeLinesWithTheNewestFirst) {
    std::tm local{.tm_sec = 9, .tm_min = 5, .tm_hour = 8, .tm_mday = 1, .tm_mon = 2, .tm_year = 126, .tm_isdst = -1};
    const auto time = u32(std::mktime(&local));
    const auto line = [](const std::string& words) { return "03-01 08:05:09  " + words + "<br>"; };
    const std::string filler(56, 'x'); // with the text after it, the line is one character too long

    const std::pair<std::string, std::string> cases[]{
        {"甲加入了", line("甲加入了")},
        {"甲加入了+", line("甲加入了")},
        {"甲+乙加入了", line("甲+乙加入了")},
        {"甲+1号加入了", line("甲+1号加入了")},
        {"甲捐献了+999999", ""},
        {"帮会 财富增加", line("帮会 财富增加")},
        {filler + "帮会 财富增加", line(filler + ",帮会财富增加<br>" + std::string(26, ' '))},
    };
    for (const auto& [told, shown] : cases)
        EXPECT_EQ(eventLogText(std::array{stGuildEvent{.dwEventTime = time, .szEventText = told}}), shown);

    const std::array events{stGuildEvent{.szEventText = "旧"}, stGuildEvent{.szEventText = "捐献了+2001"}};
    EXPECT_THAT(eventLogText(events),
                testing::ContainsRegex("捐献了 <font color='#[1-9a-f][0-9a-f]*'>青锋剑</font><br>.*旧<br>"));
}

}
