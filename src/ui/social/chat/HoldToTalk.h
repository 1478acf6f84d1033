#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Q8Animation.h"
#include "engine/component/Q8Label.h"
#include "engine/component/Q8Panel.h"
#include "game/social/chat/Chat.h"

namespace social {

// Records a voice message while a button is held. The recording goes on after the end of the countdown.
class HoldToTalk {
public:
    enum class Sliding {
        goesOn,
        ends // if the finger leaves the button at the top, the message is cancelled; at another edge, it is sent
    };
    HoldToTalk(Q8Panel& indicator, Q8Animation&, Q8Label& secondsLeft, Sliding);
    ~HoldToTalk();

    // `destination` is called at each press. If it returns nothing, it must tell the player why.
    void attach(Q8Component& button, std::function<std::optional<ChatDestination>()> destination);
    void showIndicator();

private:
    void begin(int touchId, const ChatDestination&);
    void follow(const Touch&, const Q8Component& button);
    void finish(bool sends);
    void showSeconds(int left);

    Q8Panel& indicator;
    Q8Animation& animation;
    Q8Label& secondsLeft;
    const Sliding sliding;
    std::optional<int> finger;
    Scope scope;
    Countdown countdown{scope};
};

}
