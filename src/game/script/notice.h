#pragma once

#include "engine/component/Q8Label.h"
#include "engine/display/AtlasHandle.h"

// Where a notice shows; the numbers are the server's. An unlisted one shows like `usual`, but its quick repeats are dropped.
enum class NoticePlace { bottom = 1, still = 2, alertBox = 3, usual = 6, repeatable = 13 };

// Shows a short floating message. The text is mark-up, not a pattern: fill in values with `formatText` first.
// `over` is the stage position from which a usual notice rises.
void setServerGlobalStringMsg(const std::string& text, NoticePlace = NoticePlace::usual, Point over = {});
inline void notice(const std::string& text) { setServerGlobalStringMsg(text); }
inline void notice(const std::string& text, const Q8Component& over) {
    setServerGlobalStringMsg(text, NoticePlace::usual, over.centreOnStage());
}

// The single label that shows all notices. It fades in, stays a moment, and fades out while it rises.
class stagenoticelabel final : public Container, public One<stagenoticelabel, Lifetime::run> {
public:
    stagenoticelabel();

    // Replaces the current notice, unless the same text can still be read.
    void setValue(const std::string& text, bool drift = true);
    void update(); // call it once a frame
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
