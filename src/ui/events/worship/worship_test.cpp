#include "engine/component/Q8ProgressBar.h"
#include "engine/config/BdfManager.h"
#include "game/items/TestItems.h"
#include "game/items/inspection/Inspection.h"
#include "game/quests/Worship.h"
#include "ui/widgets/PaperDoll.h"

#include <gmock/gmock.h>

namespace events {
namespace {

struct LordsWorship : testing::Test, items::TestItems {
    static constexpr auto name = "MoBaiChengZhu";

    LordsWorship() { subject = name; }
    DollLooks figure() {
        DollLooks looks;
        control(2).eachControl([&](const Q8Component& child) {
            if (const auto* doll = dynamic_cast<const PaperDoll*>(&child)) looks = doll->looks();
        });
        return looks;
    }
    void tell(std::string_view lord, int done = 0, int multiple = 1, double scorn = 0, double support = 0, int multiples = 5) {
        std::string experience;
        for (int i = 1; i <= multiples; ++i) experience += formatText(R"(%s{"exp": %d})", i > 1 ? "," : "", i);
        script(
            formatText(R"(opendialog`MoBaiChengZhu`1`{"name": "%s", "worshipcnt": %d, "maxcnt": 3, "needgold": 9, "multiple": %d,
                             "maxmultiple": 5, "scorn": %s, "support": %s, "multab": [%s]})",
                       lord, done, multiple, scorn, support, experience));
        pass(100ms);
    }
};

TEST_F(LordsWorship, ALordsLooksAreAskedForOnceAndAVacantThroneHasItsOwn) {
    items::stItem wing = item(1, 2030, items::EQUIP_WING);
    tell("<b>甲");
    tell("<b>甲");
    EXPECT_EQ(textOf(5), escapeMarkup("<b>甲"));
    EXPECT_EQ(server.sent<GetOtherPlayerInfoEncoder>().size(), 1u);
    for (const auto& [level, look] : {std::pair{20, 2}, {25, 3}}) {
        wing.dwLevel = level;
        items::Inspection::getme().worshipReplied({.playerName = "<b>甲", .titleId = 1, .wearer = {.sex = 2}, .items = {wing}});
        EXPECT_EQ(figure(), (DollLooks{.dress = 100, .wing = look}));
    }
    EXPECT_TRUE(control(40).visible());

    tell("虚位以待");
    items::Inspection::getme().worshipReplied({.playerName = "<b>甲", .titleId = 1});
    EXPECT_EQ(figure(), (DollLooks{.dress = 1122004, .weapon = 1122001}));
    EXPECT_FALSE(control(40).visible());
    EXPECT_EQ(server.sent<GetOtherPlayerInfoEncoder>().size(), 1u);
}

TEST_F(LordsWorship, SharesAreRoundedApartAndAListStaysInItsLabels) {
    const struct {
        double scorn, support;
        const char *scornText, *supportText;
    } cases[] = {{0.29, 0.71, "29%", "71%"}, {0.07, 0.93, "7%", "93%"}, {0.5, 0.5, "50%", "50%"}, {1 / 3., 2 / 3., "33%", "67%"}};
    for (const auto& one : cases) {
        tell("甲", 1, 1, one.scorn, one.support, 6);
        EXPECT_EQ(textOf(24), one.scornText);
        EXPECT_EQ(textOf(25), one.supportText);
    }
    EXPECT_EQ(textOf(31), "1/3");
    EXPECT_EQ(textOf(30), "经验：5");
    tell("甲", 1, 1, 0, 0, 1);
    EXPECT_EQ(textOf(27), "");
}

TEST_F(LordsWorship, TheSecondKindAsksFirstBelowTheTopMultiple) {
    const std::string worship = "WorshipGetWard(2)";
    tell("甲", 0, 4);
    tap(23);
    EXPECT_THAT(requests(), testing::Not(testing::Contains(worship)));
    tap(43);
    EXPECT_EQ(requests().back(), worship);
    EXPECT_FALSE(control(41).visible());

    const std::size_t sent = requests().size();
    tell("甲", 0, 5);
    answer();
    tap(23);
    EXPECT_EQ(requests().size(), sent + 1);
    tell("甲", 3, 5);
    answer();
    tap(23);
    EXPECT_EQ(requests().size(), sent + 1);
    EXPECT_EQ(shownNotice(), text("worshipMsg", 1));
    answer();
    tap(22);
    EXPECT_EQ(requests().back(), "WorshipGetWard(1)");
}

TEST_F(LordsWorship, GoesWithALineThatBreaksBehindAnOrder) {
    tell("甲");
    TestMap::relogin();
    frame();
    EXPECT_TRUE(dialogIsShown(name));
    tap(22);
    TestMap::relogin();
    frame();
    EXPECT_FALSE(dialogIsShown(name));
}

TEST_F(LordsWorship, ShowingItEndsTheWayThere) {
    quests::Worship::getme().m_bNpcMsg_7002 = true;
    tell("甲");
    EXPECT_FALSE(quests::Worship::getme().m_bNpcMsg_7002);
    EXPECT_THAT(requests(), testing::Contains("NewPlayerBubble(48,1,0)"));
}

}
}
