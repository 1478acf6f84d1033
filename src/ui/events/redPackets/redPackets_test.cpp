#include "engine/component/Q8Edit.h"
#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/items/TestItems.h"
#include "game/social/relationRecords.h"

#include <gmock/gmock.h>

namespace events {
namespace {

using testing::ElementsAre;

struct RedPackets : testing::Test, items::TestItems {
    static constexpr auto name = "RedPacketDialog";

    RedPackets() {
        subject = name;
        me().setLevel(50);
        script("opendialog`RedPacketDialog`0");
        pass(100ms);
        if (!dialogIsShown(name)) throw std::runtime_error("the dialog didn't open");
    }
    void tell(std::string_view state, std::string_view sender = "") {
        script(formatText(
            R"(opendialog`RedPacketDialog`1`{%s%s, "total": 1, "myrank": 2, "leftmoney": 3, "tab1": [{"name": "<b>", "num": 5}],
                              "tab2": [], "ranktab": [{"name": "a"}, {"name": "b"}, {"name": "c"}]})",
            state, sender));
        pass(100ms);
    }
};

TEST_F(RedPackets, OpenFromLevel50) {
    EXPECT_THAT(requests(), ElementsAre("RedPacketOpen()"));
    dialogOnScreen(name)->Close();
    me().setLevel(49);
    script("opendialog`RedPacketDialog`0");
    EXPECT_EQ(shownNotice(), "红包50级开启");
    EXPECT_FALSE(dialogIsShown(name));
}

TEST_F(RedPackets, AGrabbedPacketShowsForItsTimeAndInvitesToBecomeVip) {
    const struct {
        const char* state;
        bool hasCaught, isInvited;
    } cases[] = {{R"("isfirst": 0, "viplv": 0, "num": 8, "leftsec2": 0)", false, false},
                 {R"("isfirst": 0, "viplv": 3, "num": 8, "leftsec2": 60)", true, false},
                 {R"("isfirst": 0, "viplv": 0, "num": 8, "leftsec2": 60)", true, true}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.state);
        tell(one.state);
        EXPECT_EQ(control(12).visible(), one.hasCaught);
        EXPECT_EQ(control(7).visible(), !one.hasCaught);
        EXPECT_EQ(control(81).visible(), one.isInvited);
        EXPECT_EQ(control(30).visible(), one.hasCaught);
        const Rect all = one.hasCaught ? Rect{0, 0, control(30).width(), 0} : Rect{};
        EXPECT_NEAR(dialogOnScreen(name)->x() * 2 + dialogOnScreen(name)->width() + all.width, stageWidth(), 1);
    }
    me().vipRaised();
    EXPECT_FALSE(control(81).visible());
}

TEST_F(RedPackets, OnlyTheFirstOneIsForEverybody) {
    tap(11); // disabled until the first answer
    EXPECT_FALSE(control(81).visible());
    for (const auto& [state, isSent] : {std::pair{R"("isfirst": 1, "viplv": 0)", true},
                                        {R"("isfirst": 0, "viplv": 1)", true},
                                        {R"("isfirst": 2, "viplv": 0)", false}}) {
        tell(state);
        const std::size_t earlier = requests().size();
        tap(11);
        EXPECT_EQ(requests().size() - earlier, isSent ? 1u : 0u) << state;
        EXPECT_EQ(control(81).visible(), !isSent) << state;
        answer();
    }
}

TEST_F(RedPackets, OnlyAnAmountIsGiven) {
    tell(R"("isfirst": 0)");
    tap(89);
    EXPECT_EQ(shownNotice(), "请先输入要发放的元宝数量");
    tap(92);
    window.textTyped("5,1)`8");
    tap(89);
    EXPECT_THAT(requests(), ElementsAre("RedPacketOpen()", "GiveRedPacket(518)"));
    tell(R"("isfirst": 0)");
    EXPECT_EQ(textOf(92), "");
}

TEST_F(RedPackets, ARefusedGiftLeavesTheAmountThatIsTypedNext) {
    tell(R"("isfirst": 0)");
    tap(92);
    window.textTyped("9");
    tap(89);
    dealWithAll();
    tell(R"("isfirst": 0)");
    EXPECT_EQ(textOf(92), "9");
}

TEST_F(RedPackets, TheSendersMenuKeepsItsPlayerAndHidesAtAnyTouch) {
    constexpr int portrait = 90, menu = 93, title = 104;
    const std::string state = R"("isfirst": 0)";
    tell(state);
    EXPECT_FALSE(control(portrait).touchable); // nobody has sent a packet yet
    tell(state, R"(, "name": "系统玩家,1,1")");
    EXPECT_FALSE(control(portrait).touchable);
    EXPECT_FALSE(control(title).visible());

    tell(state, R"(, "name": "a<b>,2,2")");
    tell(state);
    EXPECT_EQ(textOf(title), "a&lt;b&gt;的红包");
    tap(portrait);
    EXPECT_TRUE(control(menu).visible());
    tell(state, R"(, "name": "c,1,1")");
    tap(95);
    ASSERT_EQ(server.sent<stRelationAdd>().size(), 1u);
    EXPECT_EQ(server.sent<stRelationAdd>()[0].szName, "a<b>");
    tap(portrait);
    tap(89);
    EXPECT_FALSE(control(menu).visible());
}

TEST_F(RedPackets, APlaceExplainsItsOwnPrize) {
    tell(R"("isfirst": 0)");
    tap(24);
    for (const auto& [button, topic] : {std::pair{65, 11}, {35, 1}}) {
        tap(button == 65 ? control(65) : *control(103).getComponent(32)->getComponent(35));
        EXPECT_EQ(textOf(87), textJson("hongbaoinfo", topic).text("desc"));
    }
}

}
}
