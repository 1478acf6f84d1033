#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8Button.h"
#include "engine/component/Q8Label.h"
#include "engine/component/Q8Panel.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/Hud.h"

// Shared by the HUD's pages.
namespace hud {

class HudPage : public Page {
public:
    explicit HudPage(Q8Dialog& frame) : Page(frame) {}

protected:
    // Calls `show` now, and each time one of the signals is emitted.
    template <class Self> void follow(void (Self::*show)(), auto&... signals) {
        const auto call = [this, show](const auto&...) { (static_cast<Self*>(this)->*show)(); };
        (listen(signals, call), ...);
        call();
    }

    MainPlayer& player = MainPlayer::getme();
    Hud& hud = Hud::getme();
};

inline void setPicture(Q8Component& control, std::string name) { control.setBgImage(std::move(name), "1"); }
void bringToFront(Q8Component&); // in front of its siblings
void bringOverAll(Q8Component&); // in front of the whole HUD, together with the panels that contain it

struct Strip {
    const char* picture;
    int glyphWidth, glyphHeight;
    const char* glyphs = "0123456789";
};
constexpr Strip levelStrip{"lvlnumgp_1", 15, 23}, gainStrip{"fpaddnumgp_1", 22, 38, "0123456789+,"};

// A number whose digits are cut from a picture in the HUD's atlas.
class StripNumber {
public:
    StripNumber(Q8Component& holder, const Strip&, Point at, float room = 0); // a number wider than `room` is drawn smaller

    void show(std::string text);
    void showCentred(std::string text, float room); // within `room` points to the right of `at`
    DigitImage image;

private:
    const Strip strip;
    const Point at;
    const float room;
};

// Shows the pictures PREFIX1_1, PREFIX2_1 and so on in a panel, one after the other.
class Flipbook {
public:
    explicit Flipbook(Q8Component& panel);

    void loop(std::string_view prefix, int count, Milliseconds each);
    void playOnce(std::string_view prefix, int count, Milliseconds each); // shows the panel, and hides it at the end
    void stop() { timer.stop(); }

private:
    void open(std::string_view prefix, int count);

    Q8Component& panel;
    Image shown;
    std::vector<TextureRef> pictures;
    Timer timer;
};

// A card that offers one thing. A tap, or the end of its time, hides the card and calls `ended`. If `ended` returns false, the
// card makes the same offer again.
class PromptCard {
public:
    enum class End { tapped, timeUp };
    PromptCard(Q8Component& card, std::function<bool(End)> ended);

    void takeTapsOf(Q8Button&);
    void offer(Milliseconds patience = {}); // without `patience` it waits for a tap
    void end(End);                          // does nothing while the card is hidden
    void withdraw();                        // doesn't call `ended`
    bool isUp() const { return card.visible(); }

private:
    void onTap(Triggered&);

    Q8Component& card;
    std::function<bool(End)> ended;
    Milliseconds patience{};
    Timer timer;
};

}
