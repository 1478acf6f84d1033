#pragma once

#include "engine/component/ScriptCodes.h"

#include <algorithm>
#include <optional>

enum class Layer {
    dialogs,
    hud,     // below all other dialogs
    over,    // tips
    loading, // the loading screen: above all of these
    top      // above the loading screen
};

// What the opener of a dialog asks for. Both fields may be empty; the dialog's header says which pages and arguments it knows.
struct Wish {
    std::string page;
    std::string argument;

    int number() const { return leadingInt(argument); }
};

// A set of server codes. The empty text stands for a command without a code.
class Codes {
public:
    Codes() = default; // all
    Codes(std::initializer_list<std::string_view> only) : listed(std::in_place, only) {}
    bool contain(std::string_view code) const { return !listed || std::ranges::find(*listed, code) != listed->end(); }

private:
    std::optional<std::vector<std::string_view>> listed;
};
inline const Codes noCode{std::initializer_list<std::string_view>{}};

// A server command that shows the dialog, creating it if need be, and then goes on its way.
struct Shortcut {
    std::string_view name; // in the command; empty for the dialog's own
    Codes codes{""};       // by default only the command without a code
    Wish wish;
    std::string_view thenAsks;   // a request that follows
    std::function<bool()> allow; // may refuse, and tell the player why
};

// Where a player meets a dialog; the screen check and ./shot go there for it.
enum class MetAt { game, login, roleList, loading };

// A state in which the screen check and ./shot open a dialog. One that the server's data alone brings about needs only a block
// `Shot(DIALOG,STATE)` among the sample answers.
struct SampleState {
    std::string name; // empty: the dialog's usual state
    Wish wish;
    std::function<void()> prepare; // runs when the sample data has come, before the dialog is opened
};

// All that is true of a dialog beside its class. game/script/DialogCommands.h tells when a command meets which gate.
struct DialogRules {
    // While the dialog is closed, only commands with these codes get past.
    Codes earlyGate; // as they arrive; the others don't wait for the map
    Codes lateGate;  // once the map is there, before the shortcuts
    Codes createdBy; // after the shortcuts

    std::function<bool(const ScriptMsg&)> allow; // a late gate by the game's state, also for the live dialog
    std::vector<Shortcut> shortcuts;

    bool keep = false;          // the idle clean-up spares it
    bool outlivesMap = false;   // a map change doesn't close it
    bool endsWithLogin = false; // it closes when the first map loads, in a silent re-login too
    Layer layer = Layer::dialogs;
    MetAt metAt = MetAt::game;
    std::vector<SampleState> samples; // without any: the usual state, opened with no wish
};
