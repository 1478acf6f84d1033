#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Tab.h"

struct PageRules {
    std::string name;            // by which a wish asks for it
    std::string layout;          // of its own: its controls join the frame's id table,
    int into = 0;                // and stand in this panel of the frame
    bool deafUntilShown = false; // codes that come before it was first shown are dropped
};

// A part of a dialog with code of its own, and a member of that dialog. It reads the frame's id table, gets the codes that the
// frame doesn't know, and falls silent with the frame. It shows whenever the frame does, unless `Pages` gives it a tab.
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

    bool isShown() const { return shown; } // its tab is selected and its frame shows
    bool OnScriptMsg(const ScriptMsg& message) { return (wasShown || !deafUntilShown) && handle(message); }

protected:
    virtual void onWish(const Wish&) {} // an opener asked for this page; its tab is selected, and the frame shows next
    virtual void onFirstShow() {}       // before the first onShow
    virtual void onShow() {}            // each time it really appears
    virtual void onHide() {}            // another tab, or the frame is hidden; not when it closes

    Q8Dialog& frame;

private:
    friend class Pages;
    friend class Q8Dialog;
    void followFrame();
    void setShown(bool);

    const std::string pageName;
    const bool deafUntilShown;
    std::function<bool()> press; // its tab button, if it has one; false when the tab's gate refuses
    bool shown = false, wasShown = false;
};

// Says which tab button shows which page, and tells the pages when they appear.
//
//     Pages pages{get<Q8Tab>(1), {{217, login}, {218, signIn}}};
class Pages {
public:
    struct Entry {
        int button; // its id
        Page& page;
    };
    Pages(Q8Tab&, std::initializer_list<Entry>);

private:
    void settle();

    Q8Tab& tab;
    std::vector<std::pair<const Q8TabButton*, Page*>> pages;
    Scope scope;
};
