#pragma once

#include "engine/component/Q8Label.h"
#include "engine/display/AtlasHandle.h"

// The server's codes for a notice. One with an unknown code appears in the same place as `usual`.
enum class NoticePlace { bottom = 1, still = 2, alertBox = 3, usual = 6, repeatable = 13 };

// Shows a short floating message. `text` is mark-up. A usual notice appears above `over`, a position on the stage.
void setServerGlobalStringMsg(const std::string& text, NoticePlace = NoticePlace::usual, Point over = {});
inline void notice(const std::string& text) { setServerGlobalStringMsg(text); }
inline void notice(const std::string& text, const Q8Component& over) {
    setServerGlobalStringMsg(text, NoticePlace::usual, over.centreOnStage());
}

// The label that shows the floating notices.
class stagenoticelabel final : public Container, public One<stagenoticelabel, Lifetime::run> {
public:
    stagenoticelabel();

    // Does nothing while the same text is shown.
    void setValue(const std::string& text, bool drift = true);
    void update(); // call it in each frame
    const std::string& nowHintStr() const { return showing; }

private:
    friend void setServerGlobalStringMsg(const std::string&, NoticePlace, Point);
    bool isQuickRepeat(const std::string& text, NoticePlace);
    void centreAt(float x, float top);

    Image strip;
    LateTexture stripPicture;
    Q8Label label;
    std::string showing;
    Milliseconds began{};
    float restY = 0;
    bool drifts = false;

    std::string lastAsked;
    Milliseconds lastAskedAt{};
};
