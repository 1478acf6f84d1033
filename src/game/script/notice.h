#pragma once

#include "engine/component/Q8Label.h"
#include "engine/display/AtlasHandle.h"

// Where a notice shows. The numbers are the server's; one that isn't listed counts as `usual`, but for its repeats.
enum class NoticePlace { bottom = 1, still = 2, alertBox = 3, usual = 6, repeatable = 13 };

// A short message without a box, in mark-up. It is never a pattern: who has values fills them in with `formatText`.
// `over` is a point of the stage from which a usual notice rises.
void setServerGlobalStringMsg(const std::string& text, NoticePlace = NoticePlace::usual, Point over = {});
inline void notice(const std::string& text) { setServerGlobalStringMsg(text); }
inline void notice(const std::string& text, const Q8Component& over) {
    setServerGlobalStringMsg(text, NoticePlace::usual, over.centreOnStage());
}

// The one label that shows all notices: it fades in, stays a moment, and fades out while it rises.
class stagenoticelabel final : public Container, public One<stagenoticelabel, Lifetime::run> {
public:
    stagenoticelabel();

    void setValue(const std::string& text, bool drift = true); // in place of the one that shows, unless it is the same
    void update();                                             // once a frame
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
