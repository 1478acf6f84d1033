#pragma once

#include "engine/component/Q8Edit.h"
#include "engine/component/Q8Tab.h"
#include "engine/component/Redraw.h"
#include "ui/social/chat/HistoryRows.h"
#include "ui/social/chat/HoldToTalk.h"
#include "ui/social/chat/chatMessage.h"
#include "ui/widgets/SlidingDialog.h"

namespace social {

// The chat window. Its page "private" takes a player's name as the argument.
class chatDialog final : public SlidingDialog, public One<chatDialog> {
public:
    chatDialog();
    static std::vector<SampleState> samples();

    void pressEnter(); // opens the window, sends the typed text, or puts the focus into the input
    bool showsPage(std::string_view name) const override;

private:
    void onWish(const Wish&) override;
    float restingY() const override { return stageHeight() - height(); }
    void onSlideIn() override;
    void onSlideOut() override;

    void wireTabs();
    void wireInput();
    void wireMenu();
    void hideAtMapChange();

    void showLines();
    void showDestination();
    void Opencheck(const std::string& name);
    void sendInput();
    void sharePlace();
    void useVoice(bool);

    Chat& chat = Chat::getme();
    Q8Tab& tabs = get<Q8Tab>(4);
    Q8Edit& input = get<Q8Edit>(30);
    Q8Label& privateTarget = get<Q8Label>(44);
    Q8Panel& nameMenu = get<Q8Panel>(35);
    std::string menuName;
    std::deque<HistoryRows<chatMessage>> lists; // in the order of the tabs
    HoldToTalk talk{get<Q8Panel>(24), get<Q8Animation>(25), get<Q8Label>(27), HoldToTalk::Sliding::ends};
    Redraw redraw{*this, [this] { showLines(); }};
};

}
