/*
 * Tests the guessing dialog by sending it server messages, typing and tapping, and then reading
 * its requests, notices and labels. The fixture's `open` brings the dialog into a known state and
 * discards the requests made on the way, so a test sees just what its own steps cause.
 */
#include "engine/component/Q8Edit.h"
#include "ui/events/TestEvent.h"

namespace events {

namespace {

struct Guessing : TestEvent {
    Guessing() : TestEvent("QuanMinJingCai") {}

    void open(int guess, int vip, int day) {
        send("0");
        send(formatText(R"(1`{"jingcai": %d, "leftsec": 0, "vip": %d, "day": %d, "num": "0420"})", guess, vip, day));
        // Reading the news empties it, so the request for the state doesn't turn up in a later
        // comparison.
        news();
    }
    void type(const std::string& words) {
        tap(21);
        game.window.textTyped(words);
        game.pass(100ms);
    }
};

}

TEST_F(Guessing, SendsDigitsOnlyAndNothingAfterTodaysGuess) {
    open(0, 1, 1);
    // The field still holds the prompt, so this tap must not add an order to the one expected
    // below.
    tap(22);
    // The field drops the comma, bracket, backtick and x, then stops at five digits, which leaves
    // 12345.
    type("1,2)`x34567");
    tap(22);
    EXPECT_EQ(news(), Texts{"JingCai(12345)"});

    game.answer();
    open(12345, 1, 1);
    tap(22);
    EXPECT_EQ(news(), Texts{});
    EXPECT_EQ(shownNotice(), "今日已参与竞猜");
    EXPECT_EQ(get<Q8Edit>(21).text(), "今日竞猜数字为：12345");
}

TEST_F(Guessing, WaitsForWhatThePlayerMayDo) {
    send("0");
    for (const int button : {10, 22}) tap(button);
    EXPECT_EQ(news(), Texts{"JingCaiClientOpen()"});
    EXPECT_EQ(shownNotice(), "");
}

TEST_F(Guessing, IsForVips) {
    open(0, 0, 1);
    EXPECT_TRUE(get(23).visible());
    type("7");
    tap(22);
    EXPECT_EQ(news(), Texts{"chongzhitubiao_jilu(ChargeDialog`1)"});
}

TEST_F(Guessing, ShowsResultsFromTheSecondDay) {
    for (const int day : {1, 2}) {
        open(0, 1, day);
        tap(10);
        // Builds a list of `day - 1` equal texts: empty on day 1, one request on day 2.
        EXPECT_EQ(news(), Texts(std::size_t(day - 1), "JingCaiClientOpenEx()"));
        EXPECT_EQ(get(26).visible(), day > 1);
    }
    for (const auto& [groups, sum] :
         {std::pair{R"([{"1": {"name": "甲", "num": 7}, "2": {"name": "<b>", "num": 8}}, null, {"a": {"name": "丙", "num": 9}}])",
                    "24"},
          {R"([{"1": {"name": "甲", "num": 7}}])", "7"}}) {
        send("2`"s + groups);
        EXPECT_EQ(get<Q8Label>(36).text(), sum);
    }
}

TEST_F(Guessing, CountsDownToItsEnd) {
    open(0, 1, 1);
    EXPECT_EQ(get<Q8Label>(24).text(), "0天0时0分0秒");
    game.pass(1s);
    EXPECT_EQ(get<Q8Label>(24).text(), "活动已结束");
}

}
