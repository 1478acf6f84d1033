/*
 * Runs the guessing dialog as a conversation with the server. Message 0 shows it and asks for the
 * state, message 1 brings that state, and message 2 fills the list of results. The guess, VIP
 * level and day kept from message 1 decide what later taps do, so the buttons depend on the last
 * state received.
 */
#include "ui/events/guessing/QuanMinJingCai.h"

#include "game/creatures/MainPlayer.h"
#include "game/creatures/shownNames.h"
#include "game/hud/gates.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace events {

namespace {

constexpr const char* prompt = "请输入竞猜数值（1~15000）";

// Negative input counts as 0. For example, 93784 seconds are 1 day and a rest of 7384 seconds,
// which gives "1天2时3分4秒".
std::string secondsToFullTime(int seconds) {
    const std::chrono::seconds left{std::max(seconds, 0)};
    const auto days = std::chrono::floor<std::chrono::days>(left);
    const std::chrono::hh_mm_ss rest{left - days};
    return formatText("%d天%d时%d分%d秒", days.count(), rest.hours().count(), rest.minutes().count(), rest.seconds().count());
}

}

QuanMinJingCai::QuanMinJingCai() : Q8Dialog("quanmingjingcai") {
    constexpr std::size_t mostDigits = 5;
    vipNote.hide();
    input.setMaxChar(mostDigits);
    input.setRestrict("0-9");
    input.setText(prompt);
    listen(input.focusin, [this] { beginTyping(); });
    listen(input.focusout, [this] { endTyping(); });

    Q8LabelButton& resultsButton = get<Q8LabelButton>(10);
    results.spare(resultsButton);
    results.hideOnOwnTap();
    resultsButton.onTap([this] { onShowResults(); });
    help.toggleWith(get<Q8Button>(6));
    help.hideOnOwnTap();
    join.setText("确认");
    join.onTap([this] { onJion(); });
    // A higher VIP level may change what the join button does, so a visible dialog fetches its
    // state again. A hidden one asks when message 0 shows it.
    listen(MainPlayer::getme().vipRaised, [this] {
        if (isOnScreen()) ask(*this, "JingCaiClientOpen");
    });
    onCode(0, &QuanMinJingCai::askAndShow);
    onCode(1, &QuanMinJingCai::fill);
    onCode(2, &QuanMinJingCai::listResults);
}

void QuanMinJingCai::askAndShow() {
    show();
    ask(*this, "JingCaiClientOpen");
}

void QuanMinJingCai::fill(const Json& data) {
    guess.answered();
    jingcai = data.number64("jingcai");
    vip = data.number("vip");
    day = data.number("day");
    // Without a guess the field is left alone, so a refresh doesn't wipe out what the player is
    // typing.
    if (jingcai > 0) showGuess();
    drawn.setText(data.text("num", ""));
    join.setText(vip > 0 ? "确认" : "成为VIP");
    vipNote.setVisible(vip <= 0);

    const int seconds = data.number("leftsec");
    clock.setText(secondsToFullTime(seconds));
    // Even 0 seconds start a countdown of 1, so the clock shows zeros for a moment and its last
    // step then writes the end text.
    countdown.start(std::max(seconds, 1), [this](int left) { clock.setText(left > 0 ? secondsToFullTime(left) : "活动已结束"); });
}

void QuanMinJingCai::beginTyping() {
    if (jingcai > 0) showGuess();
    else input.setText("");
}

void QuanMinJingCai::endTyping() {
    if (input.text().empty()) input.setText(prompt);
}

void QuanMinJingCai::showGuess() { input.setText("今日竞猜数字为：" + toText(jingcai)); }

void QuanMinJingCai::onJion() {
    if (vip <= 0) return hud::onCharge();
    if (jingcai > 0) {
        notice("今日已参与竞猜");
        return showGuess();
    }
    // The prompt sits in the field as ordinary text, so a tap without typing gets here too. It
    // doesn't start with a digit and therefore brings the notice, not an order.
    if (const std::string& number = input.text(); startsWithInt(number)) guess.order("JingCai", number);
    else notice(prompt);
}

void QuanMinJingCai::onShowResults() {
    if (day <= 1) return notice("当前为活动第一天");
    ask(*this, "JingCaiClientOpenEx");
    results.toggle();
}

void QuanMinJingCai::listResults(const Json& groups) {
    constexpr int name = 33, number = 34, sum = 36;
    // Each message replaces the whole list, and the sum starts again from 0 with it.
    guesses.clear();
    i64 total = 0;
    for (const Json& group : groups.list()) {
        if (group.isNull()) continue;
        for (const Json& guess : group.list()) {
            Row& row = guesses.add();
            row.get<Q8Label>(name).setText(shownName(guess.text("name")));
            row.get<Q8Label>(number).setText(guess.text("num"));
            total += guess.number64("num");
        }
    }
    get<Q8Label>(sum).setText(toText(total));
}

}
