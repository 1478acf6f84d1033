#pragma once

#include "engine/component/Page.h"

#include <deque>
#include <typeindex>

struct DialogEntry {
    std::string name;
    std::string feature;
    DialogRules rules;
    std::type_index type;
    Q8Dialog& (*getme)();
    Q8Dialog* (*live)();
};

// Knows the dialogs: those that can be had by name, and those that live.
class Q8UIManager : public One<Q8UIManager, Lifetime::run> {
public:
    Q8UIManager();

    template <class T> void add(std::string name, DialogRules rules = {}) { // throws when the name or the class is taken
        add({std::move(name), installing, std::move(rules), typeid(T), []() -> Q8Dialog& { return Client::current().get<T>(); },
             []() -> Q8Dialog* { return Client::current().find<T>(); }});
    }
    // Makes a Page a part of another feature's dialog: built from `Q8Dialog&` after that dialog's constructor, and ended with it.
    template <class P> void addPart(std::string dialog) {
        parts.push_back({std::move(dialog), [](Q8Dialog& frame) -> std::unique_ptr<Page> { return std::make_unique<P>(frame); }});
    }
    void install(std::string feature, void (*registerAll)()); // the dialogs that it adds belong to that feature

    const std::deque<DialogEntry>& entries() const { return registry; }
    const DialogEntry* entry(std::string_view name) const;
    const DialogEntry* entry(std::type_index) const;

    Q8Dialog* findDialog(std::string_view name) const;  // a live one; never makes one
    Q8Dialog* creategetmeDialog(std::string_view name); // made when it isn't live; null for an unknown name
    std::vector<Q8Dialog*> liveDialogs() const;         // hidden ones too, the oldest first; good until the frame ends
    static std::vector<Q8Dialog*> shownDialogs(Layer);  // from the bottom up; the HUD's layer is that of the dialogs
    static Container& root(Layer);

    void updateDialogs();    // once a frame
    void closeIdleDialogs(); // hidden ones that were made more than 10 s ago
    void closeAll();

    Signal<Q8Dialog&> dialogShown, dialogClosed;

private:
    friend class Q8Dialog;
    struct Part {
        std::string dialog;
        std::unique_ptr<Page> (*make)(Q8Dialog&);
    };
    void add(DialogEntry);

    std::string installing;
    std::vector<Part> parts;
    std::deque<DialogEntry> registry;
    std::vector<Q8Dialog*> dialogs; // all that are not destroyed yet
    Scope scope;
};

// Screens know each other by their registered names only.
//
//     openDialog("bag", {.page = "recycle"});
bool openDialog(std::string_view name, const Wish& = {}); // false, and nothing happens, when no dialog has that name
void closeDialog(std::string_view name);                  // if it is live
bool dialogIsShown(std::string_view name, std::string_view page = {});
