#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Q8Dialog.h"

namespace hud {

// The server shows this dialog while the player is dead, and closes it with code 2 when he is revived.
class reviveDialog final : public Q8Dialog, public One<reviveDialog> {
public:
    reviveDialog();

private:
    enum Type { atRevivalPoint = 1, paid = 2 };
    struct ItemLine {
        int caption, count, offer; // ids of labels
    };
    struct CountdownForm {
        void (reviveDialog::*write)(int seconds);
        void (reviveDialog::*end)();
    };

    void showCommonForm(const Fields<'+'>&);
    void showInstanceForm(const Json&);
    void showSpecialForm(const Json&);
    void showMapKillLine(const std::string& killer);
    void placeButtons(int form, i64 cost);
    void showKillLine(const Json&);
    void showItemLine(ItemLine, const Json&);

    void countDown(int seconds, CountdownForm);
    void stopCountdown();
    void writeCommonCount(int seconds);
    void writeInstanceCount(int seconds);
    void writeSpecialCount(int seconds);
    void askUntilRevived();
    void askSpecialOnce();

    void revive(Type, bool setsUpHud);
    void onShow() override;
    void onClose() override;

    Q8Panel& commonPanel = get<Q8Panel>(1);
    Q8Label& message = get<Q8Label>(4);
    Q8Button& paidButton = get<Q8Button>(5);
    Q8Button& freeButton = get<Q8Button>(6);
    Q8Label& costLine = get<Q8Label>(8);

    Q8Panel& instancePanel = get<Q8Panel>(11);
    Q8Label& killLine = get<Q8Label>(14);
    Q8Label& instanceCount = get<Q8Label>(18);

    Q8Panel& specialPanel = get<Q8Panel>(25);
    Q8Button& specialButton = get<Q8Button>(24);
    Q8Label& specialCount = get<Q8Label>(29);

    Countdown left{*this};
    Timer repeat;
    std::string firstLine;      // the first line of `message`
    std::string buttonRequest;  // if set, the next tap sends this instead of the usual request
    std::string specialRequest; // sent when the special countdown ends
    Type lastType = atRevivalPoint;
};

}
