/*
 * Tests the ranking window against a scripted server: pages are pushed as replies, and taps are
 * judged by the requests they send and by the rows, pager and menu they leave. Two tests go past
 * the window, one to the wording of values and one to the signals of Rankings. The fixture opens
 * the window first, so a request for page 1 of the level ranking is already on record when a test
 * begins.
 */
#include "engine/component/Q8UIManager.h"
#include "game/items/TestItems.h"
#include "game/items/inspection/records.h"
#include "ui/social/rank/RankDialog.h"

#include <gtest/gtest.h>

namespace social {

namespace {

struct RankWindow : testing::Test, items::TestItems {
    using Asked = std::vector<std::pair<int, int>>; // type and page
    enum Control { list = 12, name = 20, levelTab = 25, heroTab = 28, menu = 52, previous = 59, next = 60, pages = 62 };
    static constexpr int level = stTopMsg::RANK_TYPE_LEVEL, hero = stTopMsg::RANK_TYPE_HERO;

    RankWindow() {
        subject = "RankDialog";
        openDialog(subject);
    }

    // The count in entries is for the whole ranking, not this page, and the number of pages
    // follows from it: 13 entries at 8 a page make 2 pages.
    void sendPage(int type, int page, int entries, const std::vector<stTopInfo>& players = {}) {
        // In a reply nPage carries the number of entries and nNowPage the page. In a request nPage
        // is the page, as asked() reads it.
        stTopMsg reply{.btType = u32(type), .nPage = u8(entries), .nNowPage = u8(page)};
        reply.TopInfos.assign(players.begin(), players.end());
        server.push(reply);
        frame();
    }
    Asked asked() {
        Asked all;
        for (const stTopMsg& request : server.sent<stTopMsg>()) all.emplace_back(request.btType, request.nPage);
        server.forget();
        return all;
    }

    std::string pageLabel() { return textOf(pages); }
    std::vector<RankPanel*> rows() {
        std::vector<RankPanel*> all;
        for (DisplayObject* child : control(list).children())
            if (auto* row = dynamic_cast<RankPanel*>(child)) all.push_back(row);
        return all;
    }
};

}

TEST_F(RankWindow, ValuesReadAsTheirRankingCountsThem) {
    // In the hero cases the job decides which power counts: job 2 shows heroPower2 alone, not a
    // sum, and no job shows 0. Three billion also lies beyond a signed 32-bit int.
    const struct {
        int type;
        stTopInfo player;
        const char* shown;
    } cases[] = {
        {level, {.dwLvAddZSlv = 3045}, "3转45级"},
        {hero, {.heroPower1 = 1, .heroPower2 = 3'000'000'000, .heroJob = 2}, "3000000000"},
        {hero, {.heroPower1 = 1}, "0"},
        {stTopMsg::RANK_MEDAL, {.dwMedalRank = 25}, "2阶5星"},
        {stTopMsg::RANK_SEAL, {.dwGuanZhilv = 11}, "2阶1星"},
        {stTopMsg::RANK_SEAL, {.dwGuanZhilv = 20}, "2阶10星"},
        {stTopMsg::RANK_DRAGONSOUL, {.dwLongHunlv = 0}, "1阶0星"},
        {stTopMsg::RANK_DRAGONSOUL, {.dwLongHunlv = 21}, "3阶1星"},
        {stTopMsg::RANK_TYPE_FAME, {.fameScore = 0}, ""},
        {stTopMsg::RANK_TYPE_FAME, {.fameScore = 500}, "初出茅庐"},
        {stTopMsg::RANK_TYPE_FAME, {.fameScore = 501}, "小有名气"},
        {stTopMsg::RANK_TYPE_FAME, {.fameScore = 99999}, "一代宗师"},
    };
    for (const auto& one : cases) EXPECT_EQ(rankedValue(one.type, one.player), one.shown) << one.type;
}

TEST_F(RankWindow, PagesTurnWithTheReplyAndOnlyShownOnesAreRemembered) {
    EXPECT_EQ(asked(), (Asked{{level, 1}}));
    sendPage(level, 1, 200, std::vector<stTopInfo>(9));
    EXPECT_EQ(rows().size(), 8u);
    // There is nothing before page 1, so this tap sends no request. The next one does, but the
    // label waits for the reply.
    tap(previous);
    tap(next);
    EXPECT_EQ(asked(), (Asked{{level, 2}}));
    EXPECT_EQ(pageLabel(), "1 / 25");
    sendPage(level, 2, 13, std::vector<stTopInfo>(5));
    // The ranking has shrunk from 200 entries to 13, which makes page 2 the last one.
    EXPECT_EQ(pageLabel(), "2 / 2");
    EXPECT_FALSE(control(next).enabled());

    tap(heroTab);
    // This answer is for the tab that was just left, so the five rows from before must stay.
    sendPage(level, 1, 13, std::vector<stTopInfo>(8));
    EXPECT_EQ(rows().size(), 5u);
    RankDialog::getme().Close();
    frame();
    openDialog("RankDialog");
    // The window opens again on the level ranking at page 2, the last page displayed there. The
    // dropped answer for page 1 has not changed the bookmark.
    EXPECT_EQ(asked(), (Asked{{hero, 1}, {level, 2}}));
}

TEST_F(RankWindow, ANameShowsAsPlainTextAndIsAskedForAsReceived) {
    const std::string received = "[2区]<b>甲";
    tap(heroTab);
    sendPage(hero, 1, 8, std::vector<stTopInfo>(8, {.szName = received, .btJob = 1, .heroJob = 3}));
    EXPECT_EQ(rows().back()->get<Q8Label>(name).text(), escapeMarkup("<b>甲") + "的英雄");

    TestScreen::tap(*rows().back());
    ASSERT_TRUE(control(menu).visible());
    // The target is now in a different company of rows, and the mark must follow the name while
    // the menu stays open.
    sendPage(hero, 1, 8, {{.szName = "乙", .btJob = 1, .heroJob = 1}, {.szName = received, .btJob = 1, .heroJob = 3}});
    EXPECT_FALSE(rows().front()->get<Q8Panel>(55).visible());
    EXPECT_TRUE(rows().back()->get<Q8Panel>(55).visible()) << "the list is told again";
    EXPECT_LE(control(menu).toGlobal({0, control(menu).height()}).y, stageHeight());
    tap(53);
    EXPECT_FALSE(control(menu).visible());
    const auto requests = server.sent<GetOtherPlayerInfoEncoder>();
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].szName, received);
    // The 3 is the heroJob of the tapped row.
    EXPECT_EQ(requests[0].btType, 3);
}

TEST_F(RankWindow, OtherScreensHearTheirPagesAndPlaces) {
    Asked heard;
    Scope listener;
    listener.listen(Rankings::getme().page, [&](const RankingPage& page) { heard.emplace_back(page.type, page.number); });
    listener.listen(Rankings::getme().myPlace, [&](int type, int place) { heard.emplace_back(type, place); });
    server.push(stKuaFuTopMsg{.btRankType = level, .nNowPage = 2});
    server.push(stKuaFuTopMsg{.btRankType = stTopMsg::RANK_TYPE_ZCFAME, .nNowPage = 5});
    server.push(stMyRankReturn{.rankType = stTopMsg::RANK_TYPE_FAME, .nowRank = 300});
    frame();
    // The pushed page of the level ranking isn't passed on; only the other two messages are heard.
    EXPECT_EQ(heard, (Asked{{stTopMsg::RANK_TYPE_ZCFAME, 5}, {stTopMsg::RANK_TYPE_FAME, 300}}));
}

}
