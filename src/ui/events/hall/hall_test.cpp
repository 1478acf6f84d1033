/*
 * Tests the reward hall and the level gift through a simulated client: scripts open dialogs,
 * messages are fed in as the server's, taps follow, and the requests sent are compared. RewardHall
 * opens the hall with a chosen set of tabs for the first group; the last test builds a fresh
 * client for each case. Many checks compare the exact request list, so an extra request fails too.
 */
#include "engine/component/Q8UIManager.h"
#include "game/guide/guideManager.h"
#include "game/items/BetterEquipHint.h"
#include "game/map/TestMap.h"
#include "ui/events/TestEvent.h"
#include "ui/events/hall/YunRewardHallDialog.h"

namespace events {

namespace {

struct RewardHall : TestEvent {
    RewardHall() : TestEvent("YunRewardHallDialog") {}

    // The requests from opening are read away by news, so that a test sees just its own.
    void open(const std::string& kinds) {
        game.script("opendialog`YunRewardHallDialog");
        send("11+" + kinds);
        news();
    }
    template <class T> std::vector<T*> inside(const Q8Component& holder) {
        std::vector<T*> found;
        holder.eachControl([&](Q8Component& child) {
            if (auto* wanted = dynamic_cast<T*>(&child); wanted && wanted->visible()) found.push_back(wanted);
        });
        return found;
    }
    void hintRecovery() {
        game.script(R"(opendialog`IconTip`1`{"fuli": {"fuli": {"content": {"1": {"t2": "zyzh", "st": 2, "co": 3}}}}})");
    }
};

}

TEST_F(RewardHall, TabsStandInTheTablesOrderAndAskWheneverTheyAreChosen) {
    send("11+1");
    EXPECT_FALSE(dialogOnScreen(name));
    hintRecovery();
    game.script("opendialog`YunRewardHallDialog");
    // The kinds come unsorted, with a trailing letter on one and an unknown 77, yet the login tab
    // is the first one chosen.
    send("11+10+8,x+77+2+1");
    EXPECT_EQ(news(), (Texts{"huodong_mianban()", "leijidenglu_minbandakai,0()"}));
    // Kind 8 is third after 1 and 2: 10 + 2 * 74 = 158.
    EXPECT_EQ(get(222).y(), 158);
    EXPECT_FALSE(get(219).visible());
    EXPECT_TRUE(get(224).hintPanel());

    for (const int tab : {218, 218, 222, 222}) tap(tab);
    send("11+1+2");
    EXPECT_EQ(news(), (Texts{"QianDao_QianDaoData()", "QianDao_DaKai()", "QianDao_QianDaoData()", "QianDao_DaKai()",
                             "HaoPingOpen()()", "TiShi_Set(fuli,fuli,hpyl)", "HaoPingOpen()()", "TiShi_Set(fuli,fuli,hpyl)",
                             "leijidenglu_minbandakai,0()"}));
    EXPECT_EQ(get<Q8Tab>(1).selectindex(), 0);
}

TEST_F(RewardHall, TheRecoveryGuideStartsAfterTenMinutesButNotInTheOpenHallAndLeadsToItsPageOnce) {
    game.script("opendialog`control`192+0+16=1=1=main_yrewardsBtn=opendialog*YunRewardHallDialog");
    game.script("opendialog`control`19+16");
    hintRecovery();
    open("1+10");
    const int& guide = guide::guideManager::getme().CurGuideId;
    // Nine minutes are too few, and the tenth passes with the hall open, which holds the guide
    // back until the dialog closes.
    game.clock.pass(9min);
    game.pass(2s);
    EXPECT_NE(guide, 68);
    game.clock.pass(1min);
    game.pass(2s);
    send("4+3+2+0+0+1+1+1+1"); // the answer to a claim
    EXPECT_EQ(get<Q8Tab>(1).selectindex(), 0);
    dialogOnScreen(name)->Close();
    game.pass(2s);
    ASSERT_EQ(guide, 68);

    game.script("opendialog`YunRewardHallDialog");
    send("11+1+10");
    // The login tab is chosen first on opening, so the guide's request is the last one.
    EXPECT_EQ(news().back(), "ZiYuanZhaoHui_Open(YunRewardHallDialog`12,0)");
    EXPECT_EQ(get<Q8Tab>(1).selectindex(), 7);
    EXPECT_EQ(guide, 0);
}

TEST_F(RewardHall, SignInOffersMissedDaysAndTheNextAwardAndKeepsItsLists) {
    open("2");
    send("1+1+2+4");
    // Today is the 5th and 1, 2 and 4 are signed, which leaves the 3rd as the one missed day. Of
    // the awards, 2 is claimed and 5 is the first claimable.
    send("2+2026+7+5+3+0+2=2+5=1+10=1+2=200=1-617=1+5=25=2-617=1-200=3+10=210=1");
    std::vector<Q8Component*> missed;
    for (YunCalendarCell* cell : inside<YunCalendarCell>(get(57)))
        if (cell->get<Q8Panel>(144).visible()) missed.push_back(&cell->get<Q8Panel>(144));
    ASSERT_EQ(missed.size(), 1u);
    game.tap(*missed[0]);
    for (const int button : {48, 42, 47}) tap(button);
    send("2+2026+7+5+3+0"); // the answer to an earlier request
    // This reply does not count today as signed, so no notice may appear yet.
    EXPECT_EQ(shownNotice(), "");
    send("2+2026+7+5+4+1+2=2+5=1+10=1");
    EXPECT_EQ(shownNotice(), "签到成功");
    EXPECT_FALSE(get(47).touchable);
    tap(48);
    EXPECT_EQ(news(), (Texts{"qiandao_buqian(3)", "qiandaolingqu,5()", "QianDao_ZengJia()", "qiandaolingqu,10()"}));

    dialogOnScreen(name)->Close();
    open("2");
    // Without awards in the message, the three items of award 5 can only come from the list kept
    // before closing.
    send("2+2026+7+5+4+1+5=1");
    EXPECT_EQ(inside<itembox>(get(38)).size(), 3u);
}

TEST_F(RewardHall, LoginDaysSelectTheNextClaimableDay) {
    open("1");
    // Day 2 is claimed, then day 3; in the last step day 1 alone is claimable, but the choice
    // stays on day 3 and no claim is sent.
    const std::pair<std::string, Texts> steps[] = {{"4+3+2+0+0+1+1+1+1", {"leijidenglu_minbandakai,2()"}},
                                                   {"4+3+2+2+0+1+1+1+1", {"leijidenglu_minbandakai,3()"}},
                                                   {"4+3+0+2+2+1+1+1+1", {}}};
    for (const auto& [data, claims] : steps) {
        send(data);
        game.tap(get(24));
        game.answer();
        EXPECT_EQ(news(), claims) << data;
    }
    EXPECT_EQ(get(226).getImageURL(), "darewardHall_login_icon3");

    dialogOnScreen(name)->Close();
    open("1");
    send("4+12+2+2+2+2+2+2+2");
    EXPECT_EQ(get(226).getImageURL(), "darewardHall_login_icon7");
}

TEST_F(RewardHall, OnlineCellsCountDownPreviewAndAskAtMostOnceASecond) {
    open("3");
    send("3+0-1+0+7205+2+1+1+1+600-200=1+7207-200=1+8405-200=1+12005-200=1");
    const auto cells = inside<YunRewardHallOnLineCell>(get(86));
    EXPECT_EQ(get<Q8Label>(36).text(), "今日已在线：2小时5秒");
    // 12005 - 7205 = 4800 seconds.
    EXPECT_EQ(cells[3]->get<Q8Label>(91).text(), "01:20:00");

    game.tap(cells[2]->closedView);
    // Key 3 is missing, so the list ends after two items and the panel is 2 * 100 + 10 wide.
    send(R"(14`{"1": {"index": 200, "num": 1}, "2": {"index": 617, "num": 2}, "4": {"index": 25}})");
    EXPECT_TRUE(get(230).visible());
    EXPECT_EQ(get(230).width(), 210);
    EXPECT_EQ(get(230).x(), cells[2]->x());
    game.tap(get(97));
    EXPECT_FALSE(get(230).visible());
    // The second cell needs 7207 seconds and has 2 left, so it runs out once in this time.
    game.pass(4s);
    EXPECT_EQ(news(), (Texts{"getzaixianjiangliitem,3()", "zaixiangjiangli_minbandakai,0()"}));

    // At 9000 seconds two waiting cells are already past their time and ask on each reply, yet
    // only two requests go out.
    for (int reply = 0; reply < 14; ++reply) send("3+0-1+0+9000+2+1+1+1");
    EXPECT_EQ(news(), Texts(2, "zaixiangjiangli_minbandakai,0()"));

    for (const auto& [states, caption] : {std::pair{"2+1+1+1", "领取"}, {"2+2+2+2", "已领取"}}) {
        send("3+0-1+0+7207+"s + states);
        EXPECT_EQ(get<Q8Button>(92).text(), caption);
    }

    send("3+0-1+0+7207+2+0+1+1");
    game.tap(cells[1]->closedView);
    game.answer();
    tap(92);
    EXPECT_EQ(news(), Texts(2, "zaixiangjiangli_minbandakai,2()"));
}

TEST_F(RewardHall, TheHolidayCountdownWritesDaysAndEnds) {
    open("9");
    // 90061 seconds are one day, one hour, one minute and one second; the second that passes
    // leaves 0.
    for (const auto& [seconds, shown] : {std::pair{90061, "1天1小时1分钟0秒"}, {1, "已结束"}}) {
        send(formatText(R"(5`{"leftsec": %d, "item": []})", seconds));
        game.pass(1s);
        EXPECT_EQ(get<Q8Label>(157).text(), shown);
    }
}

TEST_F(RewardHall, RecoveredActivitiesNeverShareAPlace) {
    open("10");
    send(R"(12`{"cnttab": {"10": 1, "3": 1, "1": 2, "4": 1}, "need": 5, "itemtab": [{"1": 200, "2": 3}, {"2": 1}]})");
    std::vector<std::pair<float, float>> places;
    for (const Row* entry : inside<Row>(get(185))) places.emplace_back(entry->x(), entry->y());
    EXPECT_EQ(places, (decltype(places){{0, 0}, {0, 104}, {492, 104}, {492, 208}}));
    EXPECT_EQ(inside<itembox>(get(182)).size(), 1u);
    tap(174);
    game.dealWithAll();
    tap(177);
    EXPECT_EQ(news(), (Texts{"ZiYuanZhaoHui(0)", "ZiYuanZhaoHui(1)"}));
}

TEST_F(RewardHall, OnlyASoundGiftCodeIsSentAndOnlyAKnownLinkIsCopied) {
    open("6+11");
    // The first three are refused; the spaces around the last are cut off.
    for (const char* code : {"", "a,b", "x)`y", " GIFT-7 "}) {
        get<Q8Edit>(137).setText(code);
        tap(136);
    }
    EXPECT_EQ(news(), Texts{"xinshouka_other_shiyong(GIFT-7)"});

    tap(225);
    tap(205);
    EXPECT_EQ(game.window.clipboard(), "");
    send(R"(13`{"itemtab": [], "url": "http://a.test/s"})");
    tap(205);
    EXPECT_TRUE(game.window.clipboard().starts_with("http://a.test/s?channelId=pc&roleName="));
}

TEST(LevelGift, IsClaimedOnceByATapOrByItselfAndNotWhenHidden) {
    enum Way { waiting, travelling, tapping, tappingInVain, hiding };
    for (const Way way : {waiting, travelling, tapping, tappingInVain, hiding}) {
        TestClient game;
        game.script(R"(opendialog`DengJiLiBao`1`{"lv": 40, "item": [{"index": 200, "num": 1}]})");
        // Left alone, the gift claims itself between the fourth and the sixth second.
        game.pass(4s);
        EXPECT_TRUE(game.requests().empty());
        if (way == travelling) game.server.push(TestMap::record(TestMap::field));
        // The tap cannot reach the closed server, and after coming back there must still be
        // exactly one claim.
        if (way == tappingInVain) game.server.close();
        if (way == tapping || way == tappingInVain) game.tap("DengJiLiBao", 5);
        if (way == tappingInVain) game.comeBack();
        if (way == hiding) game.script("opendialog`DengJiLiBao`hide");
        game.pass(2s);
        EXPECT_EQ(std::ranges::count(game.requests(), "LevelGiftGet()"), way == hiding ? 0 : 1);

        // The first number is 2^53 + 1, which a double cannot hold, so the check fails if the id
        // passes through one.
        game.script(R"(opendialog`DengJiLiBao`2`{"1": "9007199254740993", "2": "7"})");
        game.pass(100ms);
        EXPECT_TRUE(items::BetterEquipHint::getme().isInLevelGift({9007199254740993}));
        EXPECT_FALSE(Q8UIManager::getme().findDialog("DengJiLiBao"));
    }
}

}
