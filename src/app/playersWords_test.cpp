#include "engine/display/findText.h"
#include "game/creatures/CreatureManager.h"
#include "game/guild/TestGuild.h"
#include "game/hud/Hud.h"
#include "game/hud/chatRecords.h"
#include "game/items/inspection/Inspection.h"
#include "game/shops/marketRecords.h"
#include "game/social/mailRecords.h"
#include "game/social/rankRecords.h"
#include "game/social/relationRecords.h"
#include "game/social/teamRecords.h"

#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

namespace {

using guild::TestGuild;
using hud::Hud;

// One way in which another player's text reaches the screen.
struct Road {
    std::string name;
    std::function<void(TestGuild&, const std::string& words)> bring;
    std::string separators = {}; // they separate the message's fields, so no name contains them
};

std::string quoted(const std::string& words) { return nlohmann::json(words).dump(); }

void openGuild(TestGuild& game, const Wish& wish = {}) {
    game.enterGuild(7, guild::leader);
    openDialog("guildDialog", wish);
}

void hearChat(TestGuild& game, ChatMessageEnDecoder::Channel channel, const std::string& words) {
    openDialog("chatDialog");
    game.hear(ChatMessageEnDecoder{
        .btChatType = channel, .szName = words, .szTargetName = game.me().name(), .boBanner = true, .szChatMsg = words});
}

std::vector<Road> allRoads() {
    using Town = TestGuild;
    using Words = const std::string;
    constexpr CreatureId stranger = 777;
    std::vector<Road> roads{
        {"the name over a head", [](Town& game, Words& words) { game.see(stranger, words, 0); }},
        {"a guild's name over a head",
         [](Town& game, Words& words) {
             game.see(stranger, "甲", 8);
             game.hear(stClientGetSingleGuildInfoRet{8, words});
         }},
        {"the target's name",
         [](Town& game, Words& words) {
             game.see(stranger, words, 0);
             game.me().select(CreatureManager::getme().Get(stranger));
         }},
        {"another player's equipment",
         [](Town& game, Words& words) {
             items::Inspection::getme().requestOtherInfo(words);
             game.hear(GetOtherPlayerInfoDecoder{.btSex = 1, .btJob = 1, .szName = words, .szClanName = words});
         }},
        {"a killer's name",
         [](Town& game, Words& words) { game.script("opendialog`reviveDialog`3`{\"KillerName\": " + quoted(words) + "}"); }, "`"},

        {"a mail's sender",
         [](Town& game, Words& words) {
             openDialog("mailDialog");
             game.hear(stMailQueryRetDecoder{.mails = {{.dwMailID = 1, .szSenderName = words}}});
         }},
        {"a mail's title",
         [](Town& game, Words& words) {
             openDialog("mailDialog");
             game.hear(stMailQueryRetDecoder{.mails = {{.dwMailID = 1, .szTitle = words}}});
         }},
        {"a friend",
         [](Town& game, Words& words) {
             openDialog("FriendDialog");
             game.hear(stRelationGetListRet{.friendlist = {{.szName = words, .btSex = 1, .btJob = 1}}});
         }},
        {"a friend's guild",
         [](Town& game, Words& words) {
             openDialog("FriendDialog");
             game.hear(stRelationGetListRet{.friendlist = {{.szName = "甲", .btSex = 1, .btJob = 1, .guildname = words}}});
         }},
        {"a request for friendship",
         [](Town& game, Words& words) {
             game.hear(stRelationAddQuery{.szName = words, .btJob = 1, .btSex = 1});
             Hud::getme().tipTapped(Hud::friendRequest);
         }},
        {"a team mate",
         [](Town& game, Words& words) {
             openDialog("TeamDialog");
             game.hear(TeamInfomationDecoder{
                 .dwGroupId = 7,
                 .members = {{.szName = game.me().name(), .job = 1, .btSex = 1}, {.szName = words, .job = 1, .btSex = 1}}});
         }},
        {"an invitation into a team",
         [](Town& game, Words& words) {
             game.hear(TeamInviteEnDecoder{.szName = words, .btJob = 1, .btSex = 1});
             Hud::getme().tipTapped(Hud::team);
         }},
        {"an application to the team",
         [](Town& game, Words& words) {
             game.hear(TeamAgreeJoinEncoder{.szName = words, .btJob = 1, .btSex = 1});
             Hud::getme().tipTapped(Hud::team);
         }},
        {"the news of a team mate",
         [](Town& game, Words& words) { game.hear(TeamAgreeJoinDecoder{.szName = words, .szMasterName = game.me().name()}); }},
        {"a ranked player",
         [](Town& game, Words& words) {
             openDialog("RankDialog");
             game.hear(stTopMsg{.btType = stTopMsg::RANK_TYPE_LEVEL, .nPage = 1, .nNowPage = 1, .TopInfos = {{.szName = words}}});
         }},
        {"a ranked player's guild",
         [](Town& game, Words& words) {
             openDialog("RankDialog");
             game.hear(
                 stTopMsg{.btType = stTopMsg::RANK_TYPE_LEVEL, .nPage = 1, .nNowPage = 1, .TopInfos = {{.szGuildName = words}}});
         }},
        {"a buyer on the market",
         [](Town& game, Words& words) {
             openDialog("AuctionDialog");
             game.tap("AuctionDialog", 4);
             game.hear(stConsignSellLog{{{.szItemName = "剑", .buyerName = words}}});
         }},

        {"a guild in the list",
         [](Town& game, Words& words) {
             game.enterGuild(0);
             openDialog("guild2Dialog");
             game.tap("guild2Dialog", 69);
             game.hear(stGlobalGuildGetListRet{.dwMaxPage = 1, .guilds = {game.guildNamed(words)}});
         }},
        {"an invitation into a guild",
         [](Town& game, Words& words) {
             game.enterGuild(0);
             game.hear(stGlobalGuildInviteInterRet{.szName = words, .szGuildName = words});
             Hud::getme().tipTapped(Hud::guild);
         }},
        {"a guild's member",
         [](Town& game, Words& words) {
             openGuild(game);
             game.tap("guildDialog", 3);
             game.hear(stGlobalGuildMemberListRet{1, 0, {{.szName = words, .btJob = 1, .btSex = 1}}});
         }},
        {"an application to the guild",
         [](Town& game, Words& words) {
             openGuild(game, {.page = "applications"});
             game.hear(stGlobalGuildAskJoinGuildUserRet{
                 .nPage = 1, .nMaxPage = 1, .applicants = {{.szName = words, .btSex = 1, .btJob = 1}}});
         }},
        {"the log of the guild's red packets",
         [](Town& game, Words& words) {
             game.enterGuild(7);
             game.script("opendialog`control`17+0+" + words + "+500");
             openGuild(game, {.page = "redpackets"});
         },
         "+`"},
        {"the sender of a red packet",
         [](Town& game, Words& words) {
             game.me().setLevel(50);
             game.script("opendialog`RedPacketDialog`0");
             game.script("opendialog`RedPacketDialog`1`{\"name\": " + quoted(words + ",1,1") +
                         ", \"tab1\": [], \"tab2\": [], \"ranktab\": []}");
         },
         ",`"},
        {"who grabbed a red packet",
         [](Town& game, Words& words) {
             game.me().setLevel(50);
             game.script("opendialog`RedPacketDialog`0");
             game.script("opendialog`RedPacketDialog`1`{\"tab1\": [], \"tab2\": [{\"name\": " + quoted(words) +
                         ", \"num\": 5}], \"ranktab\": []}");
         },
         "`"},
    };
    using enum ChatMessageEnDecoder::Channel;
    for (const auto channel :
         {CHAT_TYPE_PRIVATE, CHAT_TYPE_REFMSG, CHAT_TYPE_GROUP, CHAT_TYPE_CLAN, CHAT_TYPE_WORLD, CHAT_TYPE_SPEAKER})
        roads.push_back({formatText("chat on channel %d", int{channel}),
                         [channel](Town& game, Words& words) { hearChat(game, channel, words); }});
    return roads;
}

struct PlayersWords : testing::Test, TestGuild {
    // What the client sends while the text arrives, is shown and is tapped.
    std::vector<std::string> requestsAfter(const Road& road, const std::string& words) {
        server.forget();
        road.bring(*this, words);
        pass(300ms);
        const TextField* field = findText(stage.root, words);
        EXPECT_TRUE(field) << road.name << " doesn't show " << words;
        if (field) tap(field->toGlobal({field->width() / 2, field->height() / 2}));
        pass(300ms);
        std::vector<std::string> sent = requests();
        for (std::string& request : sent) request = replaceAll(request, words, "甲");
        for (Q8Dialog* dialog : dialogsOnScreen())
            if (dialog->DialogName() != "control") dialog->Close();
        pass(3s); // until requests may be repeated, and notices have disappeared
        return sent;
    }
};

TEST_F(PlayersWords, ShowAsWrittenAndDoNothing) {
    const std::string hostile[] = {"<a href='event:sendluapack`Buy`1'>x</a>", "</font><b>\"%s%d\"$1,2+3|4&5;&lt;<br>",
                                   replaceAll(std::string(22, 'x'), "x", "字")};
    int number = 10; // makes each text unique, so that no older one is found in its place
    for (const Road& road : allRoads()) {
        SCOPED_TRACE(road.name);
        requestsAfter(road, "甲" + toText(++number)); // a screen may send more requests when it first opens
        const auto usual = requestsAfter(road, "乙" + toText(number));
        for (std::string words : hostile) {
            std::erase_if(words, [&](char letter) { return road.separators.find(letter) != std::string::npos; });
            EXPECT_EQ(requestsAfter(road, words + toText(number)), usual) << words;
        }
    }
}

}
