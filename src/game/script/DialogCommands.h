#pragma once

#include "engine/component/DialogRules.h"
#include "game/script/LuaScript.h"

#include <deque>

class Q8Dialog;

// Selects opendialog commands that a model handles in place of a dialog.
struct Claim {
    std::string_view name;
    std::string code;        // empty matches any code; one that ends in "+" matches as a prefix
    bool early = false;      // handled on arrival, even while a map loads
    bool unlessLive = false; // if a dialog of that name exists, it gets the command instead
};

// Delivers the server's command opendialog`NAME`CODE`DATA to the dialog NAME. Before that, it passes in this order: early claims,
// the early gate, the wait for the map, late claims, the late gate, `WindowOrder::staysClosed`, `allow`, shortcuts. The dialog's
// `DialogRules` define its gates and shortcuts.
class DialogCommands : public One<DialogCommands, Lifetime::run> {
public:
    DialogCommands();

    // Registers a handler for the whole run. A claimed command reaches no dialog. Throws if the claim overlaps another.
    void claim(Claim, std::function<void(const ScriptMsg&)> handler);

    void arrive(const ScriptCommand&);
    void Do_delayUIMsg(); // delivers the commands that waited for the map

    // Returns the dialog, and creates it if its rules allow that for this code. Null if there is none.
    static Q8Dialog* dialogFor(std::string_view name, std::string_view code);

    Signal<const ScriptCommand&> unknown; // emitted for an unknown dialog or code, but not for a command that a gate drops

private:
    bool claimed(const ScriptCommand&, bool early) const;
    bool mustWait() const;
    void hold(std::string_view command);
    void dropHeld();
    void deliver(const ScriptCommand&) const;

    std::vector<std::pair<Claim, std::function<void(const ScriptMsg&)>>> claims;
    std::deque<std::string> held;
    std::size_t heldSize = 0;
    bool releasing = false;
    Scope scope;
};
