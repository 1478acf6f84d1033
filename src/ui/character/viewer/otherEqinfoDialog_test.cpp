/*
 * Checks the equipment viewer from the server message to the controls on screen. The fixture turns
 * held items into records of a reply, pushes it through the fake server and runs a frame, after
 * which the tests read labels, cells and the doll by their control ids. The cases cover the choice
 * of looks by wearer, the change from a player to his hero, replies of other origins, and an idle
 * clean-up between request and reply.
 */
#include "ui/character/viewer/otherEqinfoDialog.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/items/TestItems.h"
#include "ui/widgets/wornLooks.h"

#include <gmock/gmock.h>

namespace character {
namespace {

using namespace items;

struct EquipmentViewer : testing::Test, TestItems {
    using Origin = Inspection::Origin;
    static constexpr int clothes = 26104, wing = 2030, shield = 2041; // their `looks` are 1, 0 and 1; a wing's tier is added
    // The second block of hero positions. The first test finds the sword there for hero(2) and not
    // for hero(1).
    static constexpr int mageHero = EQUIP_HERO_START + MAX_BASE_EQUIP_COUNT;

    static stItem worn(int baseId, int position, int level = 0) {
        return {.dwBaseID = baseId, .location = {TYPE_EQUIP, 0, u8(position)}, .dwLevel = level};
    }
    void reply(GetOtherPlayerInfoDecoder message, const std::vector<stItem>& held = {}) {
        for (const stItem& each : held) message.items.push_back(each.record());
        server.push(message);
        frame();
    }
    EquipmentViewer() { subject = "otherEqinfoDialog"; }
    // Takes the last child of the holder, which is the widget the dialog put in. The cast to a
    // reference throws if that is another type, so a wrong id fails the test.
    template <class T> T& madeIn(int holder) { return dynamic_cast<T&>(*control(holder).children().back()); }
    int itemIn(int holder) { return madeIn<itembox>(holder).getStitem().dwBaseID; }
};

TEST_F(EquipmentViewer, LooksComeFromTheWearersOwnPositions) {
    const std::vector both{worn(clothes, EQUIP_CLOTHES), worn(shield, EQUIP_SHIELD), worn(wing, EQUIP_WING, 11),
                           worn(sword, mageHero + EQUIP_WEAPONS), worn(wing, EQUIP_HERO_WING, 10)};
    EXPECT_EQ(looksOfWorn(both, {}, {}), (DollLooks{.dress = 1, .wing = 2, .shield = 1}));
    // The hero's clothes position is empty, so the female look without clothes, 100, appears. The
    // wing has its own position shared by the heroes, which is why hero(1) below gets it too.
    EXPECT_EQ(looksOfWorn(both, Wearer::hero(2), {.female = true}), (DollLooks{.dress = 100, .weapon = 1, .wing = 1}));
    EXPECT_EQ(looksOfWorn(both, Wearer::hero(1), {}), (DollLooks{.dress = 0, .wing = 1}));
}

TEST_F(EquipmentViewer, AHerosReplyReplacesAPlayersAndTurnsToItsPage) {
    const std::vector both{worn(clothes, EQUIP_CLOTHES), worn(sword, mageHero + EQUIP_WEAPONS), worn(wing, EQUIP_HERO_WING, 10)};
    Inspection::getme().requestOtherInfo("<b>甲");
    EXPECT_FALSE(dialogIsShown("otherEqinfoDialog"));
    reply({.btSex = 2, .btJob = 3, .szName = "<b>甲", .szClanName = "<u>乙"}, both);
    EXPECT_EQ(textOf(49), escapeMarkup("<b>甲"));
    EXPECT_EQ(textOf(101), escapeMarkup("<u>乙"));
    EXPECT_EQ(madeIn<PaperDoll>(50).looks(), DollLooks{.dress = 1});
    EXPECT_FALSE(control(100).visible());
    EXPECT_EQ(itemIn(79), clothes);
    EXPECT_EQ(itemIn(78), 0);

    // Leaves the normal page first, so that the hero's reply has to turn back to it for control
    // 100 to be on screen.
    tap(98);
    EXPECT_FALSE(control(77).visible());
    reply({.btType = 2, .btSex = 1, .btJob = 3}, both);
    EXPECT_EQ(itemIn(79), 0);
    EXPECT_EQ(itemIn(78), sword);
    EXPECT_TRUE(control(100).isOnScreen());
    EXPECT_FALSE(control(98).visible() || control(93).visible());
    // The exchanged sexes turn sex 1 into the female look 100, and the wing of level 10 already
    // has step 2, where the default rules above gave 1.
    EXPECT_EQ(madeIn<PaperDoll>(50).looks(), (DollLooks{.dress = 100, .weapon = 1, .wing = 2}));

    reply({.btJob = 1, .clientFlag = Origin::REQUEST_ORIGIN_FAME});
    EXPECT_EQ(Wearers::getme().inspected->job, 2) << "the tips still read by the wearer on show";
}

TEST_F(EquipmentViewer, EachReplyGoesToItsOriginAndOpensNothingUnasked) {
    Scope scope;
    std::vector<int> titles;
    scope.listen(Inspection::getme().worshipReplied, [&](const Inspected& other) { titles.push_back(other.titleId); });
    Inspection::getme().requestOtherInfo("");
    Inspection::getme().requestOtherInfo("甲", 0, Origin::REQUEST_ORIGIN_WORSHIP);
    // Two requests but one message: the empty name was not sent.
    EXPECT_EQ(server.sent<GetOtherPlayerInfoEncoder>().size(), 1u);
    reply({.szTitle = "7", .clientFlag = Origin::REQUEST_ORIGIN_WORSHIP});
    reply({.szTitle = "8"});
    EXPECT_EQ(titles, std::vector{7});
    EXPECT_FALSE(otherEqinfoDialog::live());

    Inspection::getme().requestOtherInfo("甲");
    reply({.btErrorCode = 1});
    EXPECT_FALSE(dialogIsShown("otherEqinfoDialog"));
    EXPECT_EQ(shownNotice(), text("system", 33));
}

TEST_F(EquipmentViewer, TheIdleCleanUpDoesNotLoseAReplyThatIsUnderWay) {
    Inspection::getme().requestOtherInfo("甲");
    reply({.btErrorCode = 1});
    pass(11s);
    Inspection::getme().requestOtherInfo("乙");
    // The clean-up runs while the dialog is hidden and the second reply is still due. If the
    // dialog were lost here, nothing would be listening to show that reply.
    Q8UIManager::getme().closeIdleDialogs();
    reply({.btJob = 1, .szName = "乙"});
    EXPECT_TRUE(dialogIsShown("otherEqinfoDialog"));
}

}
}
