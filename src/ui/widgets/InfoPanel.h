#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/display/Tweens.h"
#include "game/hud/Hud.h"

#include <optional>

// An info panel at the left edge of the HUD shows the state of an instance, such as a dungeon. It is a plain dialog on
// `Layer::panels`, with some of these members:
//
//     FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::leftWhileOpen};
//     QuestAreaHold tracker{*this};
//     LeaveButton leave{get<Q8Button>(16), "MazeLeave", LeaveButton::warnsOfLoss()};

// Hides and shows a panel's body. The layout decides whether the body is visible at first.
class FoldButton {
public:
    enum Arrow { leftWhileOpen, rightWhileOpen }; // with `rightWhileOpen`, the button first shows the layout's arrow
    // With a `slideTime`, the body slides out to the left and back. Taps during the slide are ignored.
    FoldButton(Q8Button& button, Q8Component& body, Arrow, Milliseconds slideTime = {});

    void toEdge() { body.setX(0); }
    void pointLeft(); // the arrow then points left until the next tap
    void unfold();    // shows the body at the edge without sliding, and doesn't emit `toggled`
    Signal<> toggled; // emitted after a tap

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

// A button that leaves the instance, perhaps after a question. The question closes with the panel.
class LeaveButton {
public:
    struct Question {
        std::string text;
        std::string yes, no; // the buttons' captions; empty: the usual ones
    };
    static Question asksPlainly();
    static Question warnsOfLoss();

    LeaveButton(Q8Button&, std::string requestName, std::optional<Question> = {});
    LeaveButton(Q8Button&, std::function<void()> leave, std::optional<Question> = {});
    LeaveButton(const LeaveButton&) = delete;

    bool asks = true; // clear it when the instance is completed and nothing can be lost

    // A victory closes an open question, because a "yes" would now lose the prize.
    void setWon(bool);

private:
    void onTap();

    const std::function<void()> leave;
    const std::optional<Question> question;
    std::optional<Scope> asking;
    bool isWon = false;
};

// Hides the HUD's quest area while the dialog is visible.
class QuestAreaHold {
public:
    explicit QuestAreaHold(Q8Dialog&);
    QuestAreaHold(const QuestAreaHold&) = delete;

private:
    std::optional<hud::Hud::Hold> hold;
};
