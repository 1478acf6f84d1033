#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Tab.h"

struct PageRules {
    std::string name;            // the `Wish::page` that opens this page
    std::string layout;          // the page's own layout file; empty if its controls are in the dialog's layout
    int into = 0;                // the id of the dialog's panel that receives the controls of `layout`
    bool deafUntilShown = false; // drop server codes until the page has been shown once
};

// A part of a dialog with its own class, held as a member of that dialog (its `frame`). It shares the dialog's id table and
// receives the server codes that the dialog doesn't handle. Its callbacks stop when the dialog closes.
// A page is shown whenever its dialog is, unless `Pages` ties it to a tab.
class Page : public Scope, public ScriptCodes {
public:
    explicit Page(Q8Dialog& frame, const PageRules& = {});
    virtual ~Page();

    template <class T> T& get(int id) { return frame.get<T>(id); }
    template <class T = Q8Component> T* find(int id) const { return frame.find<T>(id); }
    template <class F> void confirm(std::string question, F yes) const {
        alertdialogmanager::confirm(*this, std::move(question), std::move(yes));
    }

    std::string answerTo(std::string_view code) const { return frame.answerTo(code); }

    bool isShown() const { return shown; }                 // the dialog is shown and the page's tab, if any, is selected
    bool isOnScreen() const { return frame.isOnScreen(); } // the dialog is shown, perhaps on another tab
    Signal<> shownOrHidden;                                // emitted after onShow or onHide
    bool OnScriptMsg(const ScriptMsg& message) { return (wasShown || !deafUntilShown) && handle(message); }

protected:
    virtual void onWish(const Wish&) {} // called if a wish names this page, after its tab is selected, before the dialog shows
    virtual void onFirstShow() {}       // called once, before the first onShow
    virtual void onShow() {}            // called each time the page becomes visible
    virtual void onHide() {}            // called when another tab is selected or the dialog is hidden, but not on Close

    Q8Dialog& frame;

private:
    friend class Pages;
    friend class Q8Dialog;
    void followFrame();
    void setShown(bool);

    const std::string pageName;
    const bool deafUntilShown;
    std::function<bool()> press; // presses the page's tab button, if any; false if the tab's gate refuses
    bool shown = false, wasShown = false;
};

// Ties pages to tab buttons, and calls the pages' onShow and onHide as the tab switches.
//
//     Pages pages{get<Q8Tab>(1), {{217, login}, {218, signIn}}};
class Pages {
public:
    struct Entry {
        int button; // the tab button's control id
        Page& page;
    };
    Pages(Q8Tab&, std::initializer_list<Entry>);

private:
    void settle();

    Q8Tab& tab;
    std::vector<std::pair<const Q8TabButton*, Page*>> pages;
    Scope scope;
};
