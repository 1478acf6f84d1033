#pragma once

#include "engine/component/DialogRules.h"
#include "game/script/LuaScript.h"

#include <deque>

class Q8Dialog;

// Which commands a model takes for itself, whether or not a dialog of that name exists.
struct Claim {
    std::string_view name;
    std::string_view code;   // empty: any. One that ends in "+" takes every code that begins so
    bool early = false;      // as it arrives, even while a map loads; otherwise behind the wait for the map
    bool unlessLive = false; // a live dialog of that name gets the command instead
};

// The road of opendialog`NAME`CODE`DATA, in this order:
//
//     the idle clean-up, early claims, the early gate, the wait for the map, late claims, the late gate, `allow`, shortcuts, the dialog
//
// Gates and shortcuts stand in each dialog's DialogRules.
class DialogCommands : public One<DialogCommands, Lifetime::run> {
public:
    DialogCommands();

    // For the whole run. A claimed command ends at its handler. Throws when another claim covers the same commands.
    void claim(Claim, std::function<void(const ScriptMsg&)> handler);

    void arrive(const ScriptCommand&);
    void Do_delayUIMsg(); // releases the commands that waited for the map, in their order

    // The live dialog of that name, or a new one if this code of the server may create it; else null.
    static Q8Dialog* dialogFor(std::string_view name, std::string_view code);

    Signal<const ScriptCommand&> unknown; // nobody knows its name or its code; not emitted for one that a gate drops

private:
    bool claimed(const ScriptCommand&, bool early) const;
    bool mustWait() const;
    void deliver(const ScriptCommand&) const;

    std::vector<std::pair<Claim, std::function<void(const ScriptMsg&)>>> claims;
    std::deque<std::string> held;
    bool releasing = false;
    Scope scope;
};
