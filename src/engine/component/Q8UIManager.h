#pragma once

#include "engine/component/Q8Dialog.h"

#include <deque>
#include <typeindex>

// Which codes of the server may create a dialog; others are dropped while it is closed.
class Codes {
public:
    Codes() = default; // all
    Codes(std::initializer_list<std::string_view> only) : listed(std::in_place, only) {}
    bool contain(std::string_view code) const { return !listed || std::ranges::find(*listed, code) != listed->end(); }

private:
    std::optional<std::vector<std::string_view>> listed;
};
inline const Codes noCode{std::initializer_list<std::string_view>{}};

struct DialogRules {
    Codes createdBy;
    bool keep = false; // the idle clean-up spares it
    Layer layer = Layer::dialogs;
};

struct DialogEntry {
    std::string name;
    DialogRules rules;
    std::type_index type;
    Q8Dialog& (*getme)();
    Q8Dialog* (*live)();
};

// Knows the dialogs: those that can be had by name, and those that live.
class Q8UIManager : public One<Q8UIManager, Lifetime::run> {
public:
    Q8UIManager();

    template <class T> void add(std::string name, DialogRules rules = {}) {
        if (entry(name)) return;
        registry.push_back({std::move(name), std::move(rules), typeid(T),
                            []() -> Q8Dialog& { return Client::current().get<T>(); },
                            []() -> Q8Dialog* { return Client::current().find<T>(); }});
    }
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
    std::deque<DialogEntry> registry;
    std::vector<Q8Dialog*> dialogs; // all that are not destroyed yet
    Scope scope;
};
