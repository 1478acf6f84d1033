#pragma once

#include "engine/runtime/Scope.h"

#include <deque>
#include <string>

class Q8Dialog;

// What an alert box says and does. Texts are mark-up; an empty one is the usual one.
struct Alert {
    std::string content;
    std::string oneBtnName;
    std::function<void()> oneBtnFun;
    std::string twoBtnName; // there is a second button when it has a name or something to do
    std::function<void()> twoBtnFun;
    float bottomAlpha = 1; // of the backdrop
    int time = 0;          // seconds until the first button presses itself; they show in place of the content
    std::string timeTip, title;
    bool outlivesMap = false; // `dropQuestions` spares it

    bool hasTwoButtons() const { return !twoBtnName.empty() || twoBtnFun; }
};

// The modal message box. One shows at a time and the others wait their turn; a box is closed when its button's callback runs.
//
//     alertdialogmanager::setAlertDialog({.content = text("login", -1)});
class alertdialogmanager : public One<alertdialogmanager, Lifetime::run> {
public:
    alertdialogmanager();
    ~alertdialogmanager();

    static void setAlertDialog(Alert);                     // it stays until it is answered, also past the end of the role
    static void setAlertDialog(const Scope& owner, Alert); // it goes with its owner

    // A question with "yes" and "no". An answer that captures nothing can only send a request, and must do so even when its
    // owner has gone meanwhile: it is bound to the role.
    template <class F> static void confirm(const Scope& owner, std::string question, F yes) {
        ask(std::is_empty_v<F> ? role() : owner, std::move(question), std::move(yes));
    }

    Q8Dialog* dialog() const;                                                          // the box that shows, or null
    const Alert* shown() const { return dialog() ? &waiting.front().alert : nullptr; } // what it says
    void ok() { answer(&Alert::oneBtnFun); }
    void cancel();        // the second button, or the only one
    void dropQuestions(); // For a map change: drops, unanswered, every alert that has a callback.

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

    std::deque<Request> waiting; // the first is the one that shows
    std::unique_ptr<Box> box;
    Scope scope;
};
