#pragma once

#include "engine/component/Q8Dialog.h"

namespace events {

// Invites the player to top up. `Wish::argument`, if not empty, replaces the usual text.
class TopUpPrompt : public Q8Dialog {
protected:
    struct Words {
        int label;
        std::string_view section; // the usual text is its entry 1
        bool isMarkup;
    };
    TopUpPrompt(const std::string& layout, Words);

private:
    void onWish(const Wish& wish) override { setHintStr(wish.argument); }
    void onHide() override { setHintStr(); } // back to the usual text
    void offer();
    void setHintStr(const std::string& hint = {});

    const Words words;
    Q8Label& label = get<Q8Label>(words.label);
};

// For players who have topped up before.
class chongzhidialog final : public TopUpPrompt {
public:
    chongzhidialog() : TopUpPrompt("tishi2", {.label = 3, .section = "chargeHintStr", .isMarkup = true}) {}
};

// For players who have never topped up.
class weichongzhidialog final : public TopUpPrompt {
public:
    weichongzhidialog() : TopUpPrompt("tishi", {.label = 4, .section = "weichongzhitip", .isMarkup = false}) {}
};

}
