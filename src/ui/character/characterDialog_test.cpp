/*
 * Tests the character window from outside: server messages, wishes, taps and changes to the player
 * go in, and visible pages, texts, notices and sent requests are compared. The helpers of the
 * fixture reopen the window, feed it hints and read the figure's looks. Many changes reach the
 * controls at the next frame, so tests call `frame` before they read them. The later tests also
 * cover travel links, lost connections and the attribute page with its tips.
 */
#include "ui/character/characterDialog.h"

#include "engine/component/Q8UIManager.h"
#include "game/creatures/WorldFacts.h"
#include "game/items/TestItems.h"
#include "game/items/requests.h"
#include "game/map/gamemap.h"
#include "game/script/teleport.h"
#include "ui/widgets/travelLink.h"

#include <gmock/gmock.h>

namespace character {
namespace {

// The player has level 10. In the sample world, the wings need level 8, internal force 15 and rebirth 30.
struct CharacterWindow : testing::Test, items::TestItems {
    CharacterWindow() { subject = "characterDialog"; }
    static bool shows(std::string_view page) { return dialogIsShown("characterDialog", page); }
    DollLooks dollLooks() {
        DollLooks looks;
        // The figure is found by its type among the children of the panel. Without one, the
        // default looks are returned.
        control<Q8Panel>(194).eachControl([&](Q8Component& child) {
            if (const auto* doll = dynamic_cast<PaperDoll*>(&child)) looks = doll->looks();
        });
        return looks;
    }

    // Sends the complete set of hints as one message. An empty list therefore produces empty
    // content, which the first case of the landing test uses to start without hints.
    void hint(const std::vector<std::string>& codes) {
        std::string entries;
        for (const std::string& code : codes)
            entries += formatText(R"(%s"%s": {"t2": "%s", "st": 1, "co": 1})", entries.empty() ? "" : ",", code, code);
        script(R"(opendialog`IconTip`1`{"juese": {"juese": {"content": {)" + entries + "}}}}");
    }
    void open(const Wish& wish = {}) {
        // A window left from the previous case would already have landed on a page, so it is
        // closed and given time to go before the next one opens.
        closeDialog("characterDialog");
        pass(100ms);
        openDialog("characterDialog", wish);
        frame();
    }
};

TEST_F(CharacterWindow, LandsOnTheWishedPageOrElseOnTheFirstHint) {
    // The cases rank the rules: a wish for an open page beats a hint, a hint beats the default,
    // and a wish for a locked page falls back to the attributes.
    const struct {
        std::vector<std::string> hints;
        Wish wish;
        const char* lands;
    } cases[] = {
        {{}, {}, "attributes"},
        {{"ng", "gy"}, {}, "wings"},
        {{"zs", "other"}, {}, "rebirth"}, // a tab with a hint opens even if it is locked
        {{"js"}, {.page = "outside"}, "wings"},
        {{}, {.page = "outside"}, "wings"},
        {{"js"}, {.page = "fightsoul"}, "fightsoul"},
        {{"gy"}, {.page = "quickslots"}, "quickslots"},
        {{}, {.page = "rebirth"}, "attributes"}, // its tab is locked
    };
    for (const auto& [hints, wish, lands] : cases) {
        // The hints have to arrive before the window opens, because the landing page is chosen at
        // that moment.
        hint(hints);
        open(wish);
        EXPECT_TRUE(shows(lands)) << lands << " for the wish " << wish.page;
    }
}

TEST_F(CharacterWindow, OnlyTheServersOpenersCreateItAndTheirTabHolds) {
    hint({"js"});
    // Code 9 only asks for internal force data again, so it must not create the window.
    script("opendialog`characterDialog`9");
    EXPECT_FALSE(characterDialog::live());
    script("opendialog`characterDialog`203");
    EXPECT_TRUE(shows("wings"));
    // The opener asks for the wings' data and so does selecting the tab, yet a single request may
    // go out.
    EXPECT_EQ(std::ranges::count(requests(), "playerWingPanel()"), 1);
    characterDialog::getme().Close();
    EXPECT_THAT(requests(), testing::Contains("shuxingxitong_huoqukeshengji(control`13)"));
}

TEST_F(CharacterWindow, AHintedSkillTabIsReportedAsSeen) {
    hint({"jn"});
    open();
    EXPECT_THAT(requests(), testing::Contains("TiShi_Set(juese,juese,jn)"));
    // Reporting the hint as seen does not remove it. It goes when the server's next set of hints
    // lacks "jn", and the page stays where it is.
    EXPECT_TRUE(control<Q8TabButton>(4).hintPanel());
    hint({"gy"});
    EXPECT_FALSE(control<Q8TabButton>(4).hintPanel());
    EXPECT_TRUE(shows("skills"));
}

TEST_F(CharacterWindow, LockedTabsHideOrRefuseAndTheRestCloseUp) {
    open();
    EXPECT_FALSE(control(5).visible());
    EXPECT_FALSE(control(497).visible());
    // Internal force is hidden, so rebirth is fourth after attributes, skills and wings: 16 + 3 *
    // 78 = 250.
    EXPECT_EQ(control(6).y(), 16 + 3 * 78);
    // Rebirth is locked at level 10 but remains visible, so a tap on it is answered with a notice
    // and the page does not change.
    tap(6);
    EXPECT_EQ(shownNotice(), "该功能30级开启");
    EXPECT_TRUE(shows("attributes"));

    me().setLevel(30);
    EXPECT_TRUE(control(497).visible());
    // Fight soul takes the fifth place, 16 + 4 * 78 = 328. Internal force is still hidden although
    // level 30 is enough for it, since locked tabs are sorted out in `onShow`.
    EXPECT_EQ(control(497).y(), 16 + 4 * 78);
    tap(6);
    EXPECT_TRUE(shows("rebirth"));
}

TEST_F(CharacterWindow, ACrossServerMapRefusesTapsButNotTheOpenersThatPassGates) {
    gamemap::getme().m_nMapID = 4400;
    // Code 203 carries the argument "tap" and so meets the gate, whereas the plain wish for the
    // same page below goes past it.
    script("opendialog`characterDialog`203");
    EXPECT_TRUE(shows("attributes"));
    EXPECT_EQ(shownNotice(), "跨服中不能使用该功能");
    openDialog("characterDialog", {.page = "wings"});
    EXPECT_TRUE(shows("wings"));
    // The skills tab is refused on this map and the wings stay. The attributes tab is still
    // accepted.
    tap(4);
    EXPECT_TRUE(shows("wings"));
    tap(3);
    EXPECT_TRUE(shows("attributes"));
}

TEST_F(CharacterWindow, ATravelLinkNeedsBothLevelsButItsGateAloneOnlyTheRebirths) {
    constexpr int link = 0, withoutEntry = 1; // the link needs level 20 and one rebirth
    int teleports = 0;
    Scope scope;
    scope.listen(TravelRequests::getme().xfxmove, [&](const Teleport&, bool&) { ++teleports; });
    // The middle case separates the two checks: level 19 with one rebirth passes the gate but is
    // too low to travel.
    const struct {
        int level, rebirths;
        bool travels, passes;
    } cases[] = {{20, 0, false, false}, {19, 1, false, true}, {20, 1, true, true}};
    for (const auto& [level, rebirths, travels, passes] : cases) {
        me().setLevel(level);
        me().m_nRLevel = rebirths;
        EXPECT_EQ(followTravelLink(LinkBase::character, link), travels) << level << ", " << rebirths;
        EXPECT_EQ(passesLinkGate(LinkBase::character, link), passes) << level << ", " << rebirths;
    }
    // A link without an entry leads nowhere, but there is also no condition that its gate could
    // fail.
    EXPECT_FALSE(followTravelLink(LinkBase::character, withoutEntry));
    EXPECT_TRUE(passesLinkGate(LinkBase::character, withoutEntry));
    // Of all the calls above, only the one with level 20 and one rebirth may have caused a
    // teleport.
    EXPECT_EQ(teleports, 1);
}

TEST_F(CharacterWindow, ATravelLinkIsRefusedWithoutALine) {
    // Level and rebirths both suffice here, which leaves the closed connection as the reason for
    // the refusal.
    me().setLevel(20);
    me().m_nRLevel = 1;
    server.close();
    EXPECT_FALSE(followTravelLink(LinkBase::character, 0));
}

// The rebirth page shows the cultivation, which some items increase.
TEST_F(CharacterWindow, AsksAgainAfterAnItemWhoseEffectWasPerhapsLostWithTheLine) {
    me().setLevel(30);
    open({.page = "rebirth"});
    dealWithAll();
    items::requestUse({1});
    server.close();
    // Opening the page has already sent this request once. The record is cleared so that the
    // expectation is met by a request made after the return.
    server.forget();
    comeBack();
    EXPECT_THAT(requests(), testing::Contains("zhuanShengPanel(0)"));
}

TEST_F(CharacterWindow, TheLevelKeepsItsRebirths) {
    open();
    me().m_nRLevel = 2;
    // Setting the level after the rebirths must not reset them: the text has to show both the 2
    // and the 80.
    me().setLevel(80);
    frame();
    EXPECT_EQ(textOf(371), "2转80级");
}

TEST_F(CharacterWindow, AGuildsNameThatComesLateIsShownAsPlainText) {
    auto member = TestCreatures::player(me().id(), me().cell(), "我");
    // The player belongs to guild 7 before its name is known, so the label first shows the text
    // for having no guild.
    member.feature.dwClanId = 7;
    server.push(member);
    open();
    EXPECT_EQ(textOf(372), "无帮会");
    WorldFacts::getme().setGuildName(7, "<b>天下");
    frame();
    EXPECT_EQ(textOf(372), escapeMarkup("<b>天下"));
}

TEST_F(CharacterWindow, TheAttackAndTheFigureFollowJobAndLooks) {
    using namespace enumCreature;
    open();
    // The three ranges share no number, so a text such as "3 - 4" can only come from the values
    // for job 2.
    me().ability = {.nMaxDC = 2, .nMinDC = 1, .nMaxMC = 4, .nMinMC = 3, .nMaxSC = 6, .nMinSC = 5};
    const struct {
        int job, sex, weapon;
        const char *icon, *attack;
        int dress;
    } cases[] = {{1, SEX_MALE, 1, "wuligongji", "1 - 2", 0},
                 {2, SEX_FEMALE, 0, "mofagongji", "3 - 4", 100},
                 {3, SEX_MALE, 1, "daoshugongji", "5 - 6", 0}};
    for (const auto& one : cases) {
        auto seen = TestCreatures::player(me().id(), me().cell(), "我");
        stSimpleFeature& look = seen.feature.common.Feature;
        look.job = i8(one.job);
        look.sex = i8(one.sex);
        look.weapon = u32(one.weapon);
        server.push(seen);
        frame();
        EXPECT_EQ(control(732).getImageURL(), one.icon);
        EXPECT_EQ(textOf(44), one.attack);
        EXPECT_EQ(dollLooks(), (DollLooks{.dress = one.dress, .weapon = one.weapon}));
    }
}

TEST_F(CharacterWindow, TheCellsAndTheFiguresShieldFollowWhatIsWorn) {
    constexpr int shield = 2041;
    const auto filledPlaces = [this] {
        frame();
        std::vector<Point> places;
        control<Q8Panel>(195).eachControl([&](Q8Component& child) {
            // Empty cells are skipped, so the result lists where items are drawn and shows a wrong
            // place as well as a missing item.
            if (const auto* cell = dynamic_cast<itembox*>(&child); cell && cell->hasItem())
                places.push_back({cell->x(), cell->y()});
        });
        return places;
    };
    open();
    wear({item(1, sword, items::EQUIP_WEAPONS), item(2, shield, items::EQUIP_SHIELD)});
    EXPECT_EQ(filledPlaces(), (std::vector<Point>{{5, 29}, {210, 405}}));
    EXPECT_EQ(dollLooks().shield, 1);
    // The same item turns up in the bag, which has to empty its cell and take the shield off the
    // figure.
    update(items::TYPE_BAG, item(2, shield, 0));
    EXPECT_EQ(filledPlaces(), (std::vector<Point>{{5, 29}}));
    EXPECT_EQ(dollLooks().shield, 0);
}

TEST_F(CharacterWindow, ABarIsAtMostFullAndEmptyWithoutAMaximum) {
    open();
    // 1500 of 1000 is cut to the full width of 192, and 250 of 500 gives half of it, 96.
    me().HealthChange({1500, 1000, 250, 500});
    // With a maximum of 0 there is nothing to divide by, and the bar has to read as empty.
    me().NeigongChange(0, 0);
    frame();
    EXPECT_EQ(control(735).width(), 192);
    EXPECT_EQ(control(717).width(), 96);
    EXPECT_EQ(control<Q8ProgressBar>(19).ratio(), 0);
}

TEST_F(CharacterWindow, ATouchOnAnAttributesNameExplainsIt) {
    // These become 800 / 160 = 5.00 percent and 250 / 100 = 2.50 percent in the two tips below.
    me().ability = {.nCrit = 800, .nCritResi = 250};
    open();
    const auto tipAt = [this](int list, Point at) {
        tap(control(list).toGlobal(at));
        // A hidden box counts as no text, because its label may still hold the previous
        // explanation.
        return control(809).visible() ? textOf(811) : "";
    };
    EXPECT_NE(tipAt(729, {50, 10}), "");
    EXPECT_EQ(tipAt(729, {50, 30}), "");
    // A name reaches to x 100, so 102 is just beside it, though y 10 lies within the first band.
    EXPECT_EQ(tipAt(729, {102, 10}), "");

    tap(579);
    EXPECT_THAT(tipAt(580, {50, 150}), testing::EndsWith("5.00%"));
    // y 250 falls in the sixth band of the second list: row 7 + 5 = 12, the critical resistance.
    EXPECT_THAT(tipAt(580, {50, 250}), testing::EndsWith("2.50%"));

    tap(579);
    EXPECT_FALSE(control(809).visible());
    EXPECT_FALSE(control(603).visible()); // hidden until the drawer has closed
    pass(250ms);
    EXPECT_TRUE(control(603).visible());
}

}
}
