#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Q8Animation.h"
#include "engine/component/Q8Label.h"
#include "engine/component/Q8Panel.h"
#include "game/social/chat/Chat.h"

namespace social {

// Records a voice message while a button is held, and shows an indicator with the seconds left. It goes on recording when
// they are over. The message is cancelled if the system cancels the touch, or if this object is destroyed.
class HoldToTalk {
public:
    enum class Sliding {
        goesOn,
        ends // when the finger leaves the button: upwards cancels, elsewhere sends
    };
    HoldToTalk(Q8Panel& indicator, Q8Animation&, Q8Label& secondsLeft, Sliding);
    ~HoldToTalk();

    // `destination` is called at each press. To refuse, it returns nothing and tells the player why.
    void attach(Q8Component& button, std::function<std::optional<ChatDestination>()> destination);
    void showIndicator(); // also starts the countdown; a press calls it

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
