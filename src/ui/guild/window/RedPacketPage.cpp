#include "ui/guild/window/RedPacketPage.h"

#include "engine/config/TimerFormat.h"
#include "game/creatures/shownNames.h"
#include "game/guild/redPackets.h"
#include "game/hud/Hud.h"
#include "game/script/orders.h"

namespace guild {

RedPacketPage::RedPacketPage(Q8Dialog& frame) : Page(frame) {
    constexpr int amountBox = 103, sharesBox = 236, handOutButton = 182, grabButton = 188;
    close();
    const Fields<'#'> lists{text("guildredbag", 0)};
    wireChoice(amount, amountBox, lists[0]);
    wireChoice(shares, sharesBox, lists[1]);
    get<Q8Button>(handOutButton).onTap([this] { order("HangHuiGuanLi_QiFu", amount.position, shares.position); });
    get<Q8Button>(grabButton).onTap([] { orderMore("hongbao_lingqu"); });

    listen(OwnGuild::getme().redPacketLogged, [this] {
        if (panel.visible()) showinfohbInfos();
        if (!isOpen() || !hud::Hud::getme().hasTip(hud::Hud::redPacket)) return;
        hideIcon();
        askForState();
    });
    onCode(1, &RedPacketPage::showState);
    onCode(3, &RedPacketPage::askForState);
    onCode(4, &RedPacketPage::askForState);
}

void RedPacketPage::open() {
    panel.show();
    hideIcon();
    showinfohbInfos();
    askForState();
}

void RedPacketPage::hideIcon() { hud::Hud::getme().setTip(hud::Hud::redPacket, false); }

void RedPacketPage::close() {
    panel.hide();
    dropDown.hide();
}

// The choice of the amount and of the number of shares

void RedPacketPage::Choice::choose(int wanted) {
    position = wanted;
    label.setText(values.at(std::size_t(position - 1)));
}

void RedPacketPage::wireChoice(Choice& choice, int box, std::string_view values) {
    if (values.empty()) return;
    for (const std::string_view value : splitText(values, '+')) choice.values.emplace_back(value);
    choice.choose(1);
    get<Q8Panel>(box).onTap([this, &choice] { toggleDropDown(choice); });
}

void RedPacketPage::toggleDropDown(Choice& choice) {
    constexpr int valueLabel = 407;
    if (dropDown.visible()) return dropDown.hide();
    options.clear();
    for (const std::string& value : choice.values) {
        Row& option = options.add();
        Q8Label& label = option.get<Q8Label>(valueLabel);
        label.setHVAlign("left");
        label.setText(value);
        option.onTap([this, &choice, position = int(options.size())] {
            dropDown.hide();
            choice.choose(position);
        });
    }
    dropDown.setPosition(choice.dropsAt);
    dropDown.show();
}

// The state

void RedPacketPage::askForState() { ask(*this, "hanghuihongbao_dakai", answerTo("1")); }

void RedPacketPage::showState(const Fields<'&'>& fields) {
    const RedPacketState state = RedPacketState::read(fields);
    const int seconds = state.secondsLeft(Clock::getme().date());
    openCount.setText(toText(state.openCount));
    showTime(seconds);
    HbDjs.start(seconds, [this](int left) { showTime(left); });
}

void RedPacketPage::showTime(int seconds) { timeLeft.setText(secondtofulltime(seconds)); }

// The log

void RedPacketPage::showinfohbInfos() {
    const std::deque<RedPacketNews>& log = OwnGuild::getme().summary().myguildHBGetinfos;
    logRows.resize(log.size());
    for (std::size_t i = 0; i < log.size(); ++i) logRows[i].setinfo(log[i]);
    logBox.refresh();
    logBox.ScrollToEnd(); // shows the newest entry
}

RedPacketPage::guildHBinfocell::guildHBinfocell(const Q8Component& pattern) : Row(pattern) {
    for (Q8Label* label : {&name, &action, &sum}) label->growRight().setNativeFilter(Q8Filter::nameNativeFilter);
}

void RedPacketPage::guildHBinfocell::setinfo(const RedPacketNews& news) {
    constexpr int handedOutText = 136, grabbedText = 137, packetUnit = 138, moneyUnit = 22;
    const bool isHandedOut = news.type == RedPacketNews::handedOut;
    name.setText(shownName(news.Name));
    action.setText(text("system", isHandedOut ? handedOutText : grabbedText));
    sum.setText(escapeMarkup(news.count) + text("system", isHandedOut ? packetUnit : moneyUnit));

    float x = 0;
    for (Q8Label* label : {&name, &action, &sum}) {
        label->setPosition(x, label->y());
        x += label->width();
    }
}

}
