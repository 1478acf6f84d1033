#include "ui/widgets/InfoPanel.h"

#include "app/TestClient.h"

#include <gtest/gtest.h>

namespace {

constexpr const char* foldingLayout =
    R"({"id": 1, "type": "panel", "rect": "0,0,200,100"}, {"id": 5, "type": "button", "bgimageurl": "main_rTaskBtn"})";

}

TEST(FoldButton, ShowsTheArrowOfItsState) {
    const struct {
        FoldButton::Arrow arrow;
        Milliseconds slideTime;
        std::string whileOpen, whileFolded;
    } cases[] = {{FoldButton::leftWhileOpen, 0ms, "main_lTaskBtn", "main_rTaskBtn"},
                 {FoldButton::rightWhileOpen, 0ms, "main_rTaskBtn", "main_lTaskBtn"},
                 {FoldButton::leftWhileOpen, 150ms, "main_lTaskBtn", "main_rTaskBtn"}};
    TestClient game;
    for (const auto& c : cases) {
        Q8Dialog panel{game.layout(foldingLayout)};
        Q8Button& button = panel.get<Q8Button>(5);
        Q8Panel& body = panel.get<Q8Panel>(1);
        FoldButton fold{button, body, c.arrow, c.slideTime};
        for (const bool open : {true, false, true}) {
            EXPECT_EQ(body.visible(), open || c.slideTime > 0ms) << "the button may lie in a body that slides";
            EXPECT_EQ(button.getImageURL(), open ? c.whileOpen : c.whileFolded);
            EXPECT_EQ(body.x(), open || c.slideTime == 0ms ? 0 : -200);
            button.callclick();
            game.pass(200ms);
        }
        fold.unfold();
        EXPECT_TRUE(body.visible());
        EXPECT_EQ(body.x(), 0);
    }
}

TEST(QuestAreaHold, LastsWhileAnyPanelShows) {
    TestClient game;
    const auto trackerShows = [] { return hud::Hud::getme().shown().questArea; };
    Q8Dialog first{game.layout(foldingLayout)}, second{game.layout(foldingLayout)};
    const QuestAreaHold ofFirst{first}, ofSecond{second};
    EXPECT_TRUE(trackerShows());
    first.show();
    second.show();
    first.hide();
    EXPECT_FALSE(trackerShows());
    second.hide();
    EXPECT_TRUE(trackerShows());
}
