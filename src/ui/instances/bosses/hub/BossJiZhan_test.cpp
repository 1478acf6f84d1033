/*
 * Plays both sides of the hub: `tell` runs a server script with a code and data, `press` and `tap`
 * act for the player, and the tests compare the rows, the labels and the requests that follow.
 * `open` lets the opening requests go out and then makes the server forget them, so each test that
 * starts with it counts only what it causes afterwards. Time moves only through `pass` and the
 * helpers that call it.
 */
#include "ui/instances/bosses/hub/BossJiZhan.h"

#include "app/TestClient.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/records.h"
#include "game/hud/bossRecords.h"
#include "game/quests/Quests.h"

#include <gtest/gtest.h>

namespace instances {

namespace {

struct BossHub : testing::Test, TestClient {
    using Texts = std::vector<std::string>;

    static Q8Dialog& hub() { return *Q8UIManager::getme().creategetmeDialog("BossJiZhan"); }
    void open(const Wish& wish = {}) {
        openDialog("BossJiZhan", wish);
        pass(100ms);
        server.forget();
    }
    void tell(int code, const std::string& data) {
        script(formatText("opendialog`BossJiZhan`%d`%s", code, data));
        pass(100ms);
    }
    void press(int id) {
        tap("BossJiZhan", id);
        pass(100ms);
    }
    // The text "grbs" ties this hint to the personal bosses' tab, as in the hub's `hints`.
    void hintAtPersonalBosses() {
        script(R"(opendialog`IconTip`1`{"boss": {"boss": {"content": {"1": {"t2": "grbs", "st": 1}}}}})");
    }
    static std::vector<bossJiZhanCell*> cells() {
        std::vector<bossJiZhanCell*> all;
        // The cast to a reference throws if a row is of another type, so the test fails instead of
        // skipping the row.
        hub().get<Q8TouchSheet>(71).eachControl([&](Q8Component& row) { all.push_back(&dynamic_cast<bossJiZhanCell&>(row)); });
        return all;
    }
    static Texts names() {
        Texts all;
        for (bossJiZhanCell* cell : cells()) all.push_back(cell->get<Q8Label>(166).text());
        return all;
    }
    static bool isOn(BossKind tab) { return hub().get<Q8TabButton>(int(tab)).selected(); }

    // The times are out of order on purpose: the tower's list keeps the server's order, and only
    // 602, with time 0, is up.
    const std::string towerList = R"([{"bossid": 604, "time": 100}, {"bossid": 602, "time": 0}, {"bossid": 605, "time": 30}])";
};

}

TEST_F(BossHub, DropsAListThatComesAfterItsTabWasLeft) {
    open();
    press(182);
    tell(14, towerList);
    // Leaving the tower's tab empties the list. The second list for code 14 then finds another tab
    // open, so there is no row and no boss to challenge.
    press(8);
    server.forget();
    tell(14, towerList);
    EXPECT_EQ(names(), Texts{});
    press(158);
    EXPECT_EQ(requests(), Texts{});
}

TEST_F(BossHub, ChallengesByTheEntrysKeyButOnceForTheQuest) {
    open();
    // Entry 3 has `show` 0 and is left out. The other two are ordered by their keys, 5 and 9, and
    // not by their places in the list. Entry 9 hides its monster, and its `flag` and `maxcnt`
    // become "(1/3)".
    tell(1, R"({"3": {"monsterid": 601, "show": 0}, "5": {"monsterid": 604, "show": 1},
                "9": {"monsterid": 604, "show": 2, "flag": 1, "maxcnt": 3, "sec": 0}})");
    EXPECT_EQ(names(), (Texts{cyan("(特权)") + "幽冥将军", "神秘BOSS(1/3)"}));
    // The quest makes the next order go to boss 2, although entry 5 is selected. That order uses
    // up the flag, so the second press sends 5.
    server.push(stQuestCreate{{.id = 788, .queststatus = quests::QUESTDOING}});
    press(158);
    pass(doubleTapTime);
    server.push(stQuestCreate{{.id = 788, .queststatus = quests::QUESTCOMPLETED}}); // listed again after a new login
    press(158);
    pass(doubleTapTime);
    tap(cells().at(1)->face);
    press(158);
    EXPECT_EQ(requests(), (Texts{"GeRenBoss_Enter(2)", "GeRenBoss_Enter(5)", "GeRenBoss_Enter(9)"}));
}

TEST_F(BossHub, AListThatIsToldAgainKeepsTheSelectedBossAndItsPlace) {
    // Twenty rows at a pitch of 78 make the list long enough to scroll.
    std::string list;
    for (int key = 1; key <= 20; ++key) list += formatText(R"(%s"%d": {"monsterid": 601})", key == 1 ? "" : ", ", key);
    open();
    tell(1, '{' + list + '}');
    Q8TouchSheet& sheet = hub().get<Q8TouchSheet>(71);
    tap(cells().at(1)->face);
    // Now the selected second row is away from the visible end. Selecting it again would scroll
    // back to it, so an unchanged offset shows that `showList` restores the place.
    sheet.ScrollToEnd();
    const Point end = sheet.offset();
    tell(1, '{' + list + '}');
    EXPECT_EQ(sheet.offset(), end);
    press(158);
    EXPECT_EQ(requests(), Texts{"GeRenBoss_Enter(2)"});
    press(9);
    EXPECT_EQ(sheet.offset().y, 0) << "another tab";
}

TEST_F(BossHub, AsksForTheWildBossesStatusWheneverTheirTabIsChosen) {
    open();
    // The second press finds the tab already open, and must ask all the same.
    for (const std::size_t asked : {1u, 2u}) {
        press(int(BossKind::wild));
        EXPECT_EQ(server.sent<stGlobalGetBossStatus>().size(), asked);
    }
}

TEST_F(BossHub, ShowsTheSelectedTowerBossOwnTimeAndOnlyThere) {
    open();
    press(182);
    tell(14, towerList);
    const Q8Label& time = hub().get<Q8Label>(177);
    // The first boss is preselected: 100 seconds are 1 minute and 40 seconds.
    EXPECT_EQ(time.text(), red("00时01分40秒"));
    pass(10s);
    tap(cells().at(1)->face);
    EXPECT_FALSE(time.visible());
    tap(cells().at(2)->face);
    // Boss 605 had 30 seconds when the list came. Ten have passed since, though its row was
    // selected only now, so the time counts from the list's arrival.
    EXPECT_EQ(time.text(), red("00时00分20秒"));
    press(9);
    EXPECT_FALSE(time.visible());
}

TEST_F(BossHub, ListsLivingWildBossesFirstAndFollowsTheirStatus) {
    open({.page = "wild"});
    tell(13,
         R"({"1": {"time": 900}, "2": {"time": 0}, "3": {"time": 5}, "5": {"time": -1}, "6": {"time": 1}, "7": {"time": 0}})");
    EXPECT_EQ(names(), (Texts{"石魔", "赤焰灵兽", "幽冥将军", "白骨法王", "啸月狼王", "岩甲巨魔", "血月妖姬"}));

    // Gives the three states of a badge: the first row has life left, the second is known but has
    // none, and the third isn't in the answer, so its badge is hidden.
    server.push(stGlobalGetBossStatusRet{.bosses = {{.bossId = 2, .nowHp = 1}, {.bossId = 603}}});
    pass(100ms);
    EXPECT_EQ(cells()[0]->get<Q8Panel>(175).getImageURL(), "ft_ketiaozhan");
    EXPECT_EQ(cells()[1]->get<Q8Panel>(175).getImageURL(), "fb_weishuaxin");
    EXPECT_FALSE(cells()[2]->get<Q8Panel>(175).visible());
    // The last row is entry 6, which had one second left. Its own countdown changes the badge,
    // without a new status from the server.
    pass(1s);
    EXPECT_EQ(cells()[6]->get<Q8Panel>(175).getImageURL(), "ft_ketiaozhan") << "its time is over";
}

TEST_F(BossHub, OffersAHomesKnownMapsInTheOrderOfTheirKeys) {
    open();
    press(6);
    // By key, the maps are 1401, 99 and 1402; key 0 is passed over. Map 99 gets no button, so 1402
    // moves up to the second one and the third is hidden. The VIP level is 3, because the later 0
    // doesn't replace it.
    tell(12, R"([{"bossid": 602, "alive1": 1, "alive2": 0, "3": {"mapid": 1402, "vip": 0}, "2": {"mapid": 99, "vip": 3},
                  "1": {"mapid": 1401, "vip": 1}, "0": {"mapid": 1001}}])");
    EXPECT_EQ(hub().get<Q8Label>(181).text(), "进入需求:VIP3");
    EXPECT_FALSE(hub().get<Q8Button>(161).visible());
    server.forget();
    press(159);
    press(160);
    EXPECT_EQ(requests(), (Texts{"JiZhanBoss_ChuanSong(1401)", "JiZhanBoss_ChuanSong(1402)"}));
}

TEST_F(BossHub, ClosesWhenItsJumpArrivesOnTheSameMap) {
    const auto jump = [&](i8 kind) {
        server.push(AvatarMapMoveDecoder{.dwTmpId = MainPlayer::getme().id(), .spacemovetype = kind, .ncurx = 20, .ncury = 20});
        pass(100ms);
    };
    constexpr i8 teleport = 0, rush = 3;
    open({.page = "wild"});
    tell(13, R"({"1": {"time": 0}})");
    jump(teleport); // a jump that the player hasn't ordered
    press(159);
    // A jump of another kind must not close the hub, even while an order is waiting.
    jump(rush);
    dealWithAll(); // the server has refused the order
    jump(teleport);
    EXPECT_TRUE(dialogIsShown("BossJiZhan"));
    // Only this order is still open when a teleport arrives, so only now does the hub close.
    press(159);
    jump(teleport);
    EXPECT_FALSE(dialogIsShown("BossJiZhan"));
}

TEST_F(BossHub, OpensOnTheTabOfItsWishOrHint) {
    using enum BossKind;
    // The cases without a hint come first, because a hint, once given, is not taken back.
    const struct {
        bool hinted;
        std::string page;
        BossKind expected;
    } cases[] = {{false, "", realm},   {false, "outside", realm}, {false, "wild", wild},
                 {true, "", personal}, {true, "outside", wild},   {true, "wild", wild}};
    for (const auto& c : cases) {
        if (c.hinted) hintAtPersonalBosses();
        open();
        // Starts each case from the realm tab, which no wish or hint selects, so a tab left alone
        // can be told from one that was chosen.
        press(9);
        hub().hide();
        open({.page = c.page});
        EXPECT_TRUE(isOn(c.expected)) << c.hinted << c.page;
    }
}

TEST_F(BossHub, IsCreatedOnlyWithoutACodeOrByTheOneForWildBosses) {
    tell(14, towerList);
    EXPECT_FALSE(Q8UIManager::getme().findDialog("BossJiZhan"));
    tell(20, "");
    EXPECT_TRUE(dialogIsShown("BossJiZhan", "wild"));
    // The constructor chooses the personal tab first, and code 20 then chooses the wild one, so
    // both lists are asked for.
    EXPECT_EQ(requests(), (Texts{"GeRenBoss_Open()", "YeWaiBoss_Open()"}));
    // `onShow` and the tab both request the status, but it is sent once.
    EXPECT_EQ(server.sent<stGlobalGetBossStatus>().size(), 1u);

    hintAtPersonalBosses(); // after code 20, even a hint at the personal bosses opens the wild bosses' tab
    hub().hide();
    open();
    EXPECT_TRUE(isOn(BossKind::wild));
}

}
