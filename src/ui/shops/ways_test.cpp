/*
 * Follows each link from one shop window to another and checks that the back key closes the window
 * it led to. One client serves all the rows, so each row has to clean up after itself.
 */
#include "app/TestClient.h"
#include "engine/component/Q8UIManager.h"

#include <gtest/gtest.h>

namespace shops {

TEST(ShopWays, EachLinkLeadsToItsScreenAndBackLeavesThat) {
    const struct {
        const char* from;
        int button;
        const char* to;
    } links[] = {
        {"malldialog", 45, "ChargeDialog"},        {"vipDialog", 18, "ChargeDialog"},
        {"VIPHintDialog", 4, "ChargeDialog"},      {"VIPHintDialog", 5, "malldialog"},
        {"treasuredialog", 37, "ChargeDialog"},    {"treasuredialog", 107, "treasure2dialog"},
        {"treasure2dialog", 23, "treasuredialog"}, {"PrivilegeExpDialog", 1, "ZunGuiTeQuan"},
        {"ZunGuiTeQuan", 19, "vipDialog"},
    };
    TestClient game;
    for (const auto& [from, button, to] : links) {
        openDialog(from);
        game.pass(100ms);
        game.tap(from, button);
        EXPECT_TRUE(dialogIsShown(to)) << from << ' ' << button;
        game.key(Key::back);
        EXPECT_FALSE(dialogIsShown(to)) << to;
        // Otherwise this window would still be open when the next row starts.
        closeDialog(from);
    }
}

}
