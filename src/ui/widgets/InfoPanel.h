#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/display/Tweens.h"
#include "game/hud/Hud.h"

#include <optional>

// An info panel follows a run from the left edge of the HUD. It is a plain dialog that takes these members as it needs them:
//
//     FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::leftWhileOpen};
//     QuestAreaHold tracker{*this};

// Folds a panel's body away and brings it back. The button's arrow follows the state, and the body begins open.
class FoldButton {
public:
    enum Arrow { leftWhileOpen, rightWhileOpen };
    // With a `slideTime` the body slides out to the left, and back to where it stands now; taps meanwhile are ignored.
    FoldButton(Q8Button& button, Q8Component& body, Arrow, Milliseconds slideTime = {});

    bool isOpen() const { return body.visible(); }
    void unfold();    // at once, and without `toggled`
    Signal<> toggled; // by a tap; a slide has only begun by then

private:
    void toggle();
    void setOpen(bool);

    Q8Button& button;
    Q8Component& body;
    const Arrow arrow;
    const Milliseconds slideTime;
    const float openX = body.x();
    Glide glide{body};
};

// Hides the HUD's quest area for as long as the dialog shows.
class QuestAreaHold {
public:
    explicit QuestAreaHold(Q8Dialog&);
    QuestAreaHold(const QuestAreaHold&) = delete;

private:
    std::optional<hud::Hud::Hold> hold;
};
