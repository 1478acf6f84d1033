#pragma once

#include "engine/runtime/Scope.h"

#include <deque>
#include <string>

class Q8Dialog;

// An alert box's texts and callbacks. Texts are mark-up. An empty content, title or first button name gets a default.
struct Alert {
    std::string content;
    std::string oneBtnName;
    std::function<void()> oneBtnFun;
    std::string twoBtnName; // the second button shows only if it has a name or a callback
    std::function<void()> twoBtnFun;
    float bottomAlpha = 1; // the backdrop's alpha
    int time = 0;          // seconds until the first button is pressed automatically; the countdown replaces the content
    std::string timeTip, title;
    bool outlivesMap = false; // `dropQuestions` keeps it

    bool hasTwoButtons() const { return !twoBtnName.empty() || twoBtnFun; }
};

// Shows modal message boxes, one at a time; the others wait in a queue. A box closes before its button's callback runs.
//
//     alertdialogmanager::setAlertDialog({.content = text("login", -1)});
class alertdialogmanager : public One<alertdialogmanager, Lifetime::run> {
public:
    alertdialogmanager();
    ~alertdialogmanager();

    static void setAlertDialog(Alert);                     // stays even if the player returns to the login screen
    static void setAlertDialog(const Scope& owner, Alert); // closes unanswered when `owner` ends

    // Asks a yes/no question. The box closes when `owner` ends. But if `yes` captures nothing, it doesn't need the owner, and the
    // box may outlast it.
    template <class F> static void confirm(const Scope& owner, std::string question, F yes) {
        ask(std::is_empty_v<F> ? role() : owner, std::move(question), std::move(yes));
    }

    Q8Dialog* dialog() const;                                                          // the visible box, or null
    const Alert* shown() const { return dialog() ? &waiting.front().alert : nullptr; } // the visible box's Alert, or null
    void ok() { answer(&Alert::oneBtnFun); }
    void cancel();        // presses the second button, or the only one
    void dropQuestions(); // for a map change: drops the alerts that have a callback, unless `outlivesMap` is set

private:
    class Box;
    struct Request {
        std::weak_ptr<const void> owner;
        Alert alert;
    };

    static const Scope& role();
    static void ask(const Scope& owner, std::string question, std::function<void()> yes);
    void answer(std::function<void()> Alert::*button);
    void closeBox();
    void advance();

    std::deque<Request> waiting; // the front one is being shown
    std::unique_ptr<Box> box;
    Scope scope;
};
