/*
 * Trades the chosen jade for one of four multiples of its experience. When shown without a jade,
 * the dialog asks for today's count; the answer comes as code 1, and fill then copies the jade,
 * writes the four offers and shows the window. A tap sends the order for that copy, and closing
 * clears ChosenJade for the next use.
 */
#include "ui/events/offline/SuperExpJade.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/events/ChosenJade.h"
#include "game/hud/Hud.h"
#include "game/script/orders.h"

namespace events {

namespace {

// The number, from 1, goes into the order and picks the row of the terms; button and label are
// component ids.
struct JadeOption {
    int number, button, label;
    bool needsVip;
};
constexpr JadeOption jadeOptions[] = {{1, 11, 7, false}, {2, 12, 8, false}, {3, 13, 9, true}, {4, 14, 10, true}};

}

SuperExpJade::SuperExpJade() : Q8Dialog("chaojijingyanyu") {
    constexpr int vipInvitation = 20;
    const bool isVip = MainPlayer::getme().vipLevel() > 0;
    for (const JadeOption& option : jadeOptions) {
        Q8Button& button = get<Q8Button>(option.button);
        Q8Label& label = get<Q8Label>(option.label);
        button.onTap([this, number = option.number] { take(number); });
        // Stays disabled until showOptions has written what the option gives and costs.
        button.setEnabled(false);
        button.setVisible(isVip || !option.needsVip);
        label.setText("");
        label.setVisible(button.visible());
    }
    if (Q8Component* invitation = find(vipInvitation)) invitation->setVisible(!isVip);
    onCode(1, &SuperExpJade::fill);
    onCode(2, [this] { Close(); });
}

void SuperExpJade::onShow() {
    if (!jade) ChosenJade::getme().askForTodaysCount(*this);
}

void SuperExpJade::onClose() {
    constexpr int jadeActivity = 999;
    ChosenJade::getme().clear();
    hud::Hud::getme().setXianShi(jadeActivity, 0);
}

void SuperExpJade::fill(const Fields<','>& code) {
    constexpr int name = 2, experience = 15;
    jade = ChosenJade::getme().item();
    if (jade) {
        showOptions(code.number(1));
        cell.setitem(items::stItem{.dwBaseID = jade->dwBaseID, .curExp = jade->curExp, .maxExp = jade->maxExp, .dwCount = 1});
        get<Q8Label>(experience).setText(toText(jade->curExp) + '/' + toText(jade->maxExp));
        get<Q8Label>(name).setText(jade->showname());
    }
    show();
}

// With a maxExp of 10 and a multiple of 2, the label offers 20. The terms depend on both the kind
// of jade and the uses so far today.
void SuperExpJade::showOptions(int usesToday) {
    const JadeTerms terms = JadeTerms::of(jade->dwBaseID, usesToday);
    const Fields<'&'> rows{text("superJade", terms.entry)};
    for (const JadeOption& option : jadeOptions) {
        const Fields<','> row{rows[std::size_t(option.number - 1)]};
        const std::string& multiple = row[0];
        const auto amount = i64(jade->maxExp * row.real(0));
        // A second cost in the terms replaces the configured one for option 2 alone.
        const std::string_view cost =
            option.number == 2 && !terms.secondCost.empty() ? terms.secondCost : std::string_view{row[1]};
        get<Q8Label>(option.label).formatText(multiple, toText(amount) + std::string{terms.amountWord}, cost);
        get<Q8Button>(option.button).setEnabled(true);
    }
}

void SuperExpJade::take(int option) {
    // Uses the id of the copy, and stays open if order returns false.
    if (jade && order("JYY_LiangQu", option, jade->getItemId())) Close();
}

}
