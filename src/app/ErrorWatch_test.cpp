/*
 * Checks that a test client fails its test when an error reaches the log unannounced, and stays
 * quiet when the error was announced. A sample dialog makes a different error for each code, and
 * `provoke` triggers it through a script command.
 */
#include "app/TestClient.h"
#include "engine/config/BdfManager.h"

#include <gmock/gmock.h>
#include <gtest/gtest-spi.h>

namespace {

struct Faulty : Q8Dialog {
    Faulty() : Q8Dialog(TestScreen::layout("")) {
        onCode(1, &Faulty::open);
        onCode(2, &Faulty::readGold);
        onCode(3, &Faulty::readText);
        onCode(4, &Faulty::fetchControl);
    }
    void open() { show(); }
    void readGold(const Json& data) { data.number("gold"); }
    void readText() { text("system", 987654); }
    void fetchControl() { get<Q8Button>(77); }
    void onShow() override { throw std::runtime_error("out of order"); }
};

void provoke(const std::string& code, const std::string& announced = "") {
    TestClient game;
    Q8UIManager::getme().add<Faulty>("Faulty");
    Q8UIManager::getme().creategetmeDialog("Faulty");
    if (!announced.empty()) game.expectError(announced);
    game.script("opendialog`Faulty`" + code);
}

}

TEST(TestClient, FailsOnAnErrorInTheLogUnlessItWasAnnounced) {
    // Each case pairs the end of the command with words that the error must contain. The command
    // "2`{}" calls `readGold` with data that has no "gold".
    const std::pair<std::string, std::string> cases[]{
        {"1", "out of order"}, {"2`{}", "no \"gold\""}, {"3", "system 987654"}, {"4", "control 77"}};
    for (const auto& fault : cases) {
        EXPECT_NONFATAL_FAILURE(provoke(fault.first), fault.second);
        provoke(fault.first, fault.second);
    }
    EXPECT_NONFATAL_FAILURE(TestClient{}.expectError("thunder"), "never came: thunder");
}
