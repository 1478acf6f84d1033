#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/display/Tweens.h"
#include "game/hud/Hud.h"

#include <optional>

// An info panel, at the left edge of the HUD, shows the state of an instance, such as a dungeon. It is a plain dialog with some of these members:
//
//     FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::leftWhileOpen};
//     QuestAreaHold tracker{*this};
//     LeaveButton leave{get<Q8Button>(16), "MazeLeave", LeaveButton::warnsOfLoss()};

// Folds a panel's body away and brings it back. The button's arrow follows the state, and the layout says whether the body begins open.
class FoldButton {
public:
    enum Arrow { leftWhileOpen, rightWhileOpen }; // `rightWhileOpen` keeps the layout's arrow until the first tap
    // With a `slideTime` the body isn't hidden: it slides out to the left by its own width, and back to the edge. Taps meanwhile are
    // ignored.
    FoldButton(Q8Button& button, Q8Component& body, Arrow, Milliseconds slideTime = {});

    void toEdge() { body.setX(0); } // the place of an open body, whatever its layout says
    void pointLeft();               // until the next tap, even if the state needs the other arrow
    void unfold();                  // opens it at the edge, at once, and without `toggled`
    Signal<> toggled;               // emitted after a tap, when a slide has only begun

private:
    void toggle();
    void setOpen(bool);
    void showArrow();

    Q8Button& button;
    Q8Component& body;
    const Arrow arrow;
    const Milliseconds slideTime;
    bool open = body.visible();
    Glide glide{body};
};

// A button that leaves the instance, at once or after a question. The question closes with the panel.
class LeaveButton {
public:
    struct Question {
        std::string text;
        std::string yes, no; // the buttons' captions; empty: the usual ones
    };
    static Question asksPlainly(); // with entry 1000 of the texts "system"
    static Question warnsOfLoss(); // with entry 212

    LeaveButton(Q8Button&, std::string requestName, std::optional<Question> = {});
    LeaveButton(Q8Button&, std::function<void()> leave, std::optional<Question> = {});
    LeaveButton(const LeaveButton&) = delete;

    bool asks = true; // a panel clears this when the instance is completed and nothing can be lost

    // A victory closes an open question, since a "yes" would now lose the prize.
    void setWon(bool);

private:
    void onTap();

    const std::function<void()> leave;
    const std::optional<Question> question;
    std::optional<Scope> asking;
    bool isWon = false;
};

// Hides the HUD's quest area for as long as the dialog shows.
class QuestAreaHold {
public:
    explicit QuestAreaHold(Q8Dialog&);
    QuestAreaHold(const QuestAreaHold&) = delete;

private:
    std::optional<hud::Hud::Hold> hold;
};
