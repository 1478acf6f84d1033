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

// The dialog registry, and the list of all dialogs that exist now.
class Q8UIManager : public One<Q8UIManager, Lifetime::run> {
public:
    Q8UIManager();

    // Throws if the name or the class is already registered.
    template <class T> void add(std::string name, DialogRules rules = {}) {
        add({std::move(name), installing, std::move(rules), typeid(T), []() -> Q8Dialog& { return Client::current().get<T>(); },
             []() -> Q8Dialog* { return Client::current().find<T>(); }});
    }
    // Adds a Page to another feature's dialog. It is constructed from `Q8Dialog&` after that dialog, and destroyed with it.
    template <class P> void addPart(std::string dialog) {
        parts.push_back({std::move(dialog), [](Q8Dialog& frame) -> std::unique_ptr<Page> { return std::make_unique<P>(frame); }});
    }
    void install(std::string feature, void (*registerAll)()); // runs `registerAll` and files its dialogs under `feature`

    const std::deque<DialogEntry>& entries() const { return registry; }
    const DialogEntry* entry(std::string_view name) const;
    const DialogEntry* entry(std::type_index) const;

    std::string_view windowOf(std::string_view name) const; // the dialog that has a page of this name; else the name itself
    Q8Dialog* findDialog(std::string_view name) const;      // null if it doesn't exist now; never creates it
    Q8Dialog* findWindow(std::string_view name) const { return findDialog(windowOf(name)); }
    Q8Dialog* creategetmeDialog(std::string_view name); // creates it if needed; null for an unknown name
    std::vector<Q8Dialog*> liveDialogs() const;         // hidden ones too, oldest first; valid until the frame ends
    static std::vector<Q8Dialog*> shownDialogs(Layer);  // bottom to top; hud and dialogs share a list, and so do loading and top
    static Container& root(Layer);

    void updateDialogs();    // call it once a frame
    void closeIdleDialogs(); // closes hidden dialogs that were created more than 10 s ago, except those whose rules say `keep`
    void closeAll();

    // Closing a visible dialog emits only `dialogClosed`. A listener that throws is logged, and the next one is still called.
    Signal<Q8Dialog&> dialogShown, dialogHidden, dialogClosed;
    // True if `other` must stay above `shown` when `shown` comes to the front.
    std::function<bool(const Q8Dialog& other, const Q8Dialog& shown)> staysAbove;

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
    std::vector<Q8Dialog*> dialogs; // includes closed dialogs until they are destroyed
    Scope scope;
};

// A screen opens another by its registered name, never through its header.
//
//     openDialog("bag", {.page = "recycle"});
bool openDialog(std::string_view name, const Wish& = {}); // does nothing and returns false for an unknown name
void closeDialog(std::string_view name);                  // if it exists
bool dialogIsShown(std::string_view name, std::string_view page = {});
