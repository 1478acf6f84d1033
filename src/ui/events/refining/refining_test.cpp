#include "app/TestClient.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Q8UIManager.h"
#include "ui/widgets/Digits.h"

#include <gtest/gtest.h>

namespace events {
namespace {

std::string digitsIn(const Q8Component& panel) {
    std::string text;
    panel.eachControl([&](const Q8Component& child) {
        if (const auto* digits = dynamic_cast<const Digits*>(&child)) text = digits->text();
    });
    return text;
}

TEST(Refining, KeepsItsLastOfferAndCountsOneSecondAhead) {
    const struct {
        int seconds;
        const char *experience, *digits, *atOnce, *aSecondLater;
    } cases[] = {{7200, "999", "999", "0天1时59分59秒", "0天1时59分58秒"},
                 {93784, "1000", "1,000", "1天2时3分3秒", "1天2时3分2秒"},
                 {0, "1234567", "1,234,567", "0天0时0分0秒", "0天0时0分0秒"}};
    TestClient game;
    for (const auto& one : cases) {
        game.script(formatText(R"(opendialog`yunexplvlDialog`1`{"addexp": %s, "heroaddexp": 1, "leftsec": %d})", one.experience,
                               one.seconds));
        closeDialog("yunexplvlDialog");
        game.frame();
        game.script("opendialog`ui_yunexplvl");
        EXPECT_EQ(game.requests().back(), "ExpRefineOpen()");
        const Q8Dialog& dialog = *dialogOnScreen("yunexplvlDialog");
        EXPECT_EQ(digitsIn(*dialog.find(31)), one.digits);
        EXPECT_EQ(digitsIn(*dialog.find(32)), "1");
        EXPECT_EQ(dialog.find<Q8Label>(11)->text(), one.atOnce);
        game.pass(1s);
        EXPECT_EQ(dialog.find<Q8Label>(11)->text(), one.aSecondLater);
        closeDialog("yunexplvlDialog");
        game.frame();
    }
}

TEST(Offers, AreTakenOnceEachWhenTheyAreTold) {
    TestClient game;
    const struct {
        const char *dialog, *data;
        std::vector<int> buttons; // one for each offer
    } cases[] = {{"QiFuDialog", "1`{}", {15, 29}},
                 {"yunexplvlDialog", "1`{}", {7, 26}},
                 {"MoBaiChengZhu",
                  R"(1`{"name": "虚位以待", "worshipcnt": 0, "maxcnt": 3, "needgold": 1, "multiple": 3, "maxmultiple": 5,
                                       "scorn": 0, "support": 1, "multab": []})",
                  {33}},
                 {"RedPacketDialog", R"(1`{"tab1": [], "tab2": [], "ranktab": []})", {89}}};
    for (const auto& [dialog, data, buttons] : cases) {
        openDialog(dialog);
        const std::string told = formatText("opendialog`%s`%s", dialog, data);
        for (int offer = 0; offer <= 2; ++offer) {
            if (offer > 0) game.script(told);
            game.pass(1s);
            if (buttons.front() == 89) dialogOnScreen(dialog)->get<Q8Edit>(92).setText("5");
            const std::size_t before = game.requests().size();
            for (int taps = 0; taps < 3; ++taps)
                for (const int button : buttons) {
                    game.tap(dialog, button);
                    game.pass(400ms);
                }
            EXPECT_EQ(game.requests().size(), before + (offer > 0 ? buttons.size() : 0)) << dialog << offer;
        }
        closeDialog(dialog);
        game.frame();
    }
}

TEST(Prayers, EveryCommandShowsThemAndZeroHasItsOwnWords) {
    TestClient game;
    game.script("opendialog`QiFuDialog`0");
    EXPECT_EQ(game.requests(), std::vector{"QiFuClientOpen()"s});
    closeDialog("QiFuDialog");
    game.pass(3s); // until then, the command counts as a late answer and doesn't open the dialog
    game.script(
        R"(opendialog`QiFuDialog`1`{"GoldCritLeftNum": 0, "LiJuanCritLeftNum": 3, "GoldNeedYuanBao": 0, "LiJuanNeedYuanBao": 20})");
    const Q8Dialog* dialog = dialogOnScreen("QiFuDialog");
    ASSERT_TRUE(dialog);
    for (const auto& [label, text] :
         {std::pair{9, "免费"},
          {23, "20"},
          {6, "<font>此次必定<font color='#00ff00'>2倍</font>暴击</font>"},
          {20, "<font>再祈福<font color='#00ff00'>3</font>次必定<font color='#00ff00'>2倍</font>暴击</font>"}})
        EXPECT_EQ(dialog->find<Q8Label>(label)->text(), text);
}

}
}
