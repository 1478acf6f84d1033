/*
 * Drives the character dialog through taps and server messages, and checks what is on screen and
 * which requests go out. The rules of SkillStanding and SkillSources are also tested directly, on
 * values built by hand. SkillsTab supplies the helpers, and QuickCastSetting builds on it with a
 * skill already placed in a slot. Server messages are pushed before the dialog opens to set the
 * scene, and afterwards to check that the view follows.
 */
#include "ui/character/skills/skillPanel.h"

#include "engine/component/Q8ProgressBar.h"
#include "engine/component/Q8UIManager.h"
#include "engine/component/TestScreen.h"
#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/combat/skills/Skills.h"
#include "game/items/TestItems.h"
#include "game/shops/records.h"
#include "ui/character/characterDialog.h"

#include <gmock/gmock.h>

namespace character {
namespace {

// The player is a warrior of level 10. Level 2 of a skill needs 200 points of experience. For skill 1004, it also needs a player
// of level 19.
struct SkillsTab : testing::Test, items::TestItems {
    SkillsTab() { subject = "characterDialog"; }

    // Each entry holds a skill's id, level and, if given, experience.
    void hold(std::vector<stSkillLvl> skills) { server.push(AvatarAllSkillsDecoder{std::move(skills)}); }
    void open(const Wish& wish) {
        openDialog("characterDialog", wish);
        pass(100ms);
    }
    void press(int id) {
        tap(id);
        // The extra frame lets the effects of the tap reach the screen before the test looks.
        frame();
    }
};

TEST_F(SkillsTab, TheButtonsStepFollowsExperienceLevelAndBag) {
    using Step = SkillStanding::Step;
    constexpr int expItem = 7, book = 8;
    stMagicBase now = mydb_gamecfg::getme().magic(1001, 1), next = now;
    now.expItemId = expItem;
    next.train = 200;
    next.trainlvl = 20;
    next.upitem = book;
    // With 199 of 200 points the skill still wants the training item, and with 200 it wants the
    // book. The sixth case lacks both the level and the item, and the item is reported; in the
    // fourth the mall sells it, so the level is.
    const struct {
        std::optional<int> exp;
        int playerLevel, held;
        bool isSold;
        int item;
        Step step;
    } cases[] = {
        {200, 20, 0, false, book, Step::upgrade},
        {199, 20, 1, false, expItem, Step::useItem},
        {200, 19, 1, false, book, Step::refuseLevel},
        {199, 19, 0, true, expItem, Step::refuseLevel},
        {199, 20, 0, true, expItem, Step::offerMall},
        {199, 19, 0, false, expItem, Step::lackItem},
        {std::nullopt, 20, 1, true, expItem, Step::useItem},
    };
    for (const auto& [exp, playerLevel, held, isSold, item, step] : cases) {
        SCOPED_TRACE(formatText("experience %d, level %d, %d held", exp.value_or(-1), playerLevel, held));
        const SkillStanding standing{.level = 1, .exp = exp, .current = &now, .next = &next};
        EXPECT_EQ(standing.item(), item);
        EXPECT_EQ(standing.stepOfButton(playerLevel, held, isSold), step);
    }
    // Without a next row there is no item, so neither the experience nor the bag matters.
    EXPECT_EQ((SkillStanding{.level = 3, .exp = 900, .current = &now}.stepOfButton(99, 1, true)), Step::none);
    // Even 99 items aren't enough at level 9, as there is no higher level to spend them on.
    EXPECT_FALSE((SkillStanding{.level = 9, .exp = 0, .current = &now, .next = &next}.hasEnoughItems(99)));
}

// `waysOf` is static and depends on its arguments alone, so this test needs no dialog.
TEST(SkillSources, AGiftSkillLeadsToTheGiftsThatAreLeft) {
    using enum SkillSources::Way;
    EXPECT_EQ(SkillSources::waysOf(false, false, false), (std::array{library, mall}));
    EXPECT_EQ(SkillSources::waysOf(true, false, false), (std::array{firstTopUp, rewardHall}));
    EXPECT_EQ(SkillSources::waysOf(true, true, false), (std::array{rewardHall, library}));
    EXPECT_EQ(SkillSources::waysOf(true, false, true), (std::array{firstTopUp, library}));
    EXPECT_EQ(SkillSources::waysOf(true, true, true), (std::array{none, library}));
}

TEST_F(SkillsTab, OpensOnTheFirstSkillThatCanRiseUnlessOneIsWished) {
    // 1001 is one point short and 1004 needs a player of level 19, which leaves 1006. Its 500
    // points show as "200/200".
    hold({{1001, 1, 199}, {1006, 1, 500}, {1004, 1, 200}});
    open({.page = "skills"});
    EXPECT_EQ(textOf(484), "淬锋");
    EXPECT_EQ(textOf(492), "200/200");
    press(567);
    EXPECT_THAT(requests(), testing::Contains("SkillUpgrade(31006)"));

    press(147);
    open({.page = "skills", .argument = "1003"});
    EXPECT_TRUE(control(484).isOnScreen());
    EXPECT_EQ(textOf(484), "横扫千军");
    // 1003 isn't among the held skills, so its experience counts as 0 and the next row is that of
    // level 1.
    EXPECT_EQ(textOf(492), "0/100");
}

TEST_F(SkillsTab, AMissingBookIsOfferedAndOneInTheBagIsRead) {
    constexpr int book = 31001;
    hold({{1001, 1, 50}});
    // The mall has to sell the book, or the button would just report that it is lacking.
    server.push(stMallGetAllItemRetDecoder{std::vector{stMallItemBase{.dwItemid = book}}});
    open({.page = "skills"});
    press(567);
    EXPECT_TRUE(control(884).visible());
    EXPECT_FALSE(control<Q8Animation>(711).running());
    // The second press comes within 0.3 seconds of the first, which starts the pointers of the
    // links.
    press(567);
    EXPECT_TRUE(control<Q8Animation>(711).running());

    // Level 70 is enough for the library, so the refusal must come from the first day.
    me().m_nCreateday = 1;
    me().setLevel(70);
    press(704);
    EXPECT_THAT(shownNotice(), testing::StartsWith("藏经阁"));
    // 75 is the lowest level that the bookshop accepts.
    me().setLevel(75);
    press(891);
    EXPECT_THAT(requests(), testing::Contains(testing::StartsWith("xfxmove")))
        << "on foot it would be a long way to the bookshop";

    give({item(1, book, 0)});
    pass(100ms);
    // One book is enough for the glow, but with 50 of 200 points the button still offers training,
    // not the upgrade. The next press therefore uses the book.
    EXPECT_TRUE(control<Q8Animation>(875).running());
    EXPECT_EQ(control<Q8Button>(567).frontName(), "btnfontts_1");
    press(567);
    EXPECT_EQ(server.sent<AvatarUseItemEncoder>().size(), 1u);
}

TEST_F(SkillsTab, JobSkillsGetBackWhatTheRingsTabHides) {
    open({.page = "skills"});
    press(813);
    // Ring skills need no item here, so the button goes as well as the controls that are tied to
    // job skills.
    for (const int id : {147, 567, 692}) EXPECT_FALSE(control(id).isOnScreen()) << id;
    EXPECT_TRUE(control(817).isOnScreen());
    press(812);
    for (const int id : {147, 567, 692, 100001}) EXPECT_TRUE(control(id).isOnScreen()) << id;
    press(692);
    EXPECT_TRUE(control(693).visible());
    // A tap on any other control in the panel closes the tips; here it is the skill's name.
    press(484);
    EXPECT_FALSE(control(693).visible());
}

TEST_F(SkillsTab, TheDetailFollowsTheStoreAndItsBarIsAtMostFull) {
    hold({{1001, 1, 50}});
    open({.page = "skills"});
    const Q8ProgressBar& bar = control<Q8ProgressBar>(491);
    EXPECT_EQ(bar.ratio(), 0.25);
    // 900 of 200 points would be a ratio of 4.5. The new list arrives while the page is open, so
    // this also checks the refresh, including the button's picture.
    hold({{1001, 1, 900}});
    frame();
    EXPECT_EQ(bar.ratio(), 1);
    EXPECT_EQ(textOf(492), "200/200");
    EXPECT_EQ(control<Q8Button>(567).frontName(), "btnfontsj_1");
}

// An empty dialog, registered below only if the hall has no entry yet.
struct StandInHall : Q8Dialog {
    StandInHall() : Q8Dialog(TestScreen::layout("")) {}
};

TEST_F(SkillsTab, TheLinkToTheRewardHallShowsOneThatIsHidden) {
    constexpr const char* hall = "YunRewardHallDialog";
    const_cast<std::string&>(text("skillMsg", 18)) = "1004"; // makes 1004 a gift skill: the sample has none
    Q8UIManager& dialogs = Q8UIManager::getme();
    if (!dialogs.entry(hall)) dialogs.add<StandInHall>(hall);
    // The hall exists but is hidden, so the link has to show it again and ask for its data.
    dialogs.creategetmeDialog(hall)->hide();
    open({.page = "skills", .argument = "1004"});
    // With neither gift taken, the first link leads to the top-up and this second one to the hall.
    press(705);
    EXPECT_TRUE(dialogIsShown(hall));
    EXPECT_THAT(requests(), testing::Contains("huodong_mianban()"));
    EXPECT_FALSE(characterDialog::live());
}

struct QuickCastSetting : SkillsTab {
    using Set = AvatarSetSkillShortCutsEnDeCoder;
    using Delete = AvatarDelSkillShortCutsEnDeCoder;

    QuickCastSetting() {
        hold({{1001, 1}});
        // Rows count from 0 in the messages, so row 2 is `slot(3)`.
        server.push(Set{.shortcuts = {.i64Id = {1001}, .emShortCuts = stShortCuts::SHORTCUTS_MAGIC, .btRow = 2}});
        open({.page = "quickslots"});
    }
    std::vector<Q8Component*> shownRowsIn(int id) {
        std::vector<Q8Component*> rows;
        // Rows are found by their type and visibility, and `slot` relies on the order in which
        // they are visited.
        control(id).eachControl([&](Q8Component& child) {
            if (dynamic_cast<Row*>(&child) && child.visible()) rows.push_back(&child);
        });
        return rows;
    }
    Q8Component& slot(int number) { return *shownRowsIn(179).at(std::size_t(number - 1)); }
    void touch(const Q8Component& row) { tap(row.centreOnStage()); }
};

TEST_F(QuickCastSetting, ASkillMovesAtOnceAndBackWhenTheServerRefuses) {
    touch(slot(5)); // nothing is chosen
    touch(*shownRowsIn(356).at(0));
    touch(slot(3)); // this slot already holds the skill
    touch(slot(5));
    // Exactly one request of each kind shows that the first tap on slot 5 and the tap on slot 3
    // sent nothing.
    ASSERT_EQ(server.sent<Delete>().size(), 1u);
    ASSERT_EQ(server.sent<Set>().size(), 1u);
    Delete removal = server.sent<Delete>().front();
    Set placing = server.sent<Set>().front();
    EXPECT_EQ(removal.shortcuts.btRow, 2);
    EXPECT_EQ(placing.shortcuts.btRow, 4);
    // Both slots have changed already, although the server hasn't answered yet.
    EXPECT_EQ(slot(3).getImageURL(), "skill_ssk");
    EXPECT_EQ(slot(5).getImageURL(), "skill_skillq_1001");

    // The refusals are the test's own requests sent back with an error code. Afterwards the slots
    // show the stored content again.
    removal.ErrorCode = stShortCuts::SETSHORTCUTS_NODEL;
    placing.ErrorCode = stShortCuts::SETSHORTCUTS_NOSET;
    server.push(removal);
    server.push(placing);
    EXPECT_EQ(slot(3).getImageURL(), "skill_skillq_1001");
    EXPECT_EQ(slot(5).getImageURL(), "skill_ssk");
}

TEST_F(QuickCastSetting, StaysAsItIsWhileTheConnectionIsLost) {
    touch(*shownRowsIn(356).at(0));
    server.close();
    touch(slot(5));
    // Neither placing a skill nor clearing the slots may change the view while nothing can be
    // sent.
    press(355);
    EXPECT_EQ(slot(3).getImageURL(), "skill_skillq_1001");
    EXPECT_EQ(slot(5).getImageURL(), "skill_ssk");
    server.open();
    touch(slot(5));
    EXPECT_EQ(slot(5).getImageURL(), "skill_skillq_1001") << "the skill is still chosen";
}

TEST_F(QuickCastSetting, ASlotFollowsWhatTheServerDoesUnasked) {
    const stShortCuts onLastSlot{.i64Id = {1001}, .emShortCuts = stShortCuts::SHORTCUTS_MAGIC, .btRow = 7};
    server.push(Set{.shortcuts = onLastSlot});
    EXPECT_EQ(slot(8).getImageURL(), "skill_skillq_1001");
    server.push(Delete{.shortcuts = onLastSlot});
    EXPECT_EQ(slot(8).getImageURL(), "skill_ssk");
    // Following the server must not send a request of its own.
    EXPECT_THAT(server.sent<Delete>(), testing::IsEmpty());
}

TEST_F(QuickCastSetting, ClearsAllEightSlotsOnceInTwoSeconds) {
    press(355);
    pass(1s);
    press(355);
    // A delete goes out for each slot, though just one of them is filled. The second press comes
    // after one second and adds nothing, or there would be 16.
    EXPECT_EQ(server.sent<Delete>().size(), 8u);
}

TEST_F(QuickCastSetting, ItsListsFollowTheSkillsAndTheBag) {
    hold({{1001, 1}, {1003, 1}, {1004, 0}, {1006, 1}, {5001, 1}});
    constexpr int ore = 200;
    give({item(1, potion, 0, 5), item(2, ore, 1)});
    pass(100ms);
    // Of the five skills pushed, two are offered, and of the two items in the bag, one.
    EXPECT_EQ(shownRowsIn(356).size(), 2u);
    press(607);
    ASSERT_EQ(shownRowsIn(360).size(), 1u);
    touch(*shownRowsIn(360).front());
    touch(slot(8));
    ASSERT_EQ(server.sent<Set>().size(), 1u);
    // The slot must be sent as an item, not as a skill.
    EXPECT_EQ(server.sent<Set>().front().shortcuts.emShortCuts, stShortCuts::SHORTCUTS_ITEM);
}

}
}
