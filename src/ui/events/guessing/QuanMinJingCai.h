#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Rows.h"
#include "ui/widgets/Digits.h"
#include "ui/widgets/Popup.h"
#include "ui/widgets/SingleOrder.h"

namespace events {

// Once a day, a VIP may guess a number. From the event's second day on, everybody can see the players' guesses.
class QuanMinJingCai final : public Q8Dialog {
public:
    QuanMinJingCai();

private:
    void askAndShow();
    void fill(const Json&);
    void beginTyping();
    void endTyping();
    void showGuess();
    void onJion();
    void onShowResults();
    void listResults(const Json&);

    Q8Edit& input = get<Q8Edit>(21);
    Q8Button& join = get<Q8Button>(22);
    Q8Label &vipNote = get<Q8Label>(23), &clock = get<Q8Label>(24);
    Digits drawn{get<Q8Panel>(39), {.pattern = "qmjcsz%s_1"}};
    Popup results{get<Q8Panel>(26)}, help{get<Q8Panel>(37)};
    Rows<> guesses{get<Q8Component>(31), get<Q8Panel>(32)};
    Countdown countdown{*this};
    SingleOrder guess{join, get<Q8LabelButton>(10)};
    i64 jingcai = 0;      // today's guess; 0: none
    int vip = 0, day = 0; // the VIP level, and the event's day from 1
};

}
