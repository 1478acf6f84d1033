#pragma once

#include "engine/component/ScriptCodes.h"

#include <algorithm>
#include <optional>

enum class Layer {
    dialogs,
    hud,     // below all other dialogs
    panels,  // beside the game: above the HUD, below all windows
    over,    // tips
    loading, // the loading screen, above the tips
    top      // above the loading screen
};

// What the opener of a dialog asks for. Both fields may be empty. The dialog's header or README.md lists the pages and arguments.
struct Wish {
    std::string page;
    std::string argument;

    int number() const { return leadingInt(argument); }
};

// A set of server codes. The empty text stands for a command without a code.
class Codes {
public:
    Codes() = default; // every code
    Codes(std::initializer_list<std::string_view> only) : listed(std::in_place, only) {}
    bool contain(std::string_view code) const { return !listed || std::ranges::find(*listed, code) != listed->end(); }

private:
    std::optional<std::vector<std::string_view>> listed;
};
inline const Codes noCode{std::initializer_list<std::string_view>{}};

// A server command that creates the dialog if needed and shows it. The command is then delivered as usual.
struct Shortcut {
    std::string_view name; // the dialog name in the command; empty means the dialog's own
    Codes codes{""};       // by default only the command without a code
    Wish wish;
    std::string_view thenAsks;   // a request to send after the dialog has opened
    std::function<bool()> allow; // return false to refuse; it should tell the player why
};

// The phase of the game in which a dialog appears. The screen check and ./shot go there before they open it.
enum class MetAt { game, login, roleList, loading };

// A state in which the screen check and ./shot open a dialog. A state that depends only on the server's data needs no entry
// here, just a block `Shot(DIALOG,STATE)` among the sample answers.
struct SampleState {
    std::string name; // empty: the dialog's usual state
    Wish wish;
    std::function<void()> prepare; // runs when the sample data has come, before the dialog is opened
};

// A dialog's registration settings. game/script/DialogCommands.h gives the order in which a command passes the gates.
struct DialogRules {
    // While the dialog doesn't exist, each gate drops the commands whose code it doesn't list.
    Codes earlyGate; // checked when the command arrives
    Codes lateGate;  // checked when the map has loaded, before the shortcuts
    Codes createdBy; // checked after the shortcuts: the codes that may create the dialog

    std::vector<std::string_view> pages; // pages that the guide's tables and the server address by these names, like dialogs

    std::function<bool(const ScriptMsg&)> allow; // return false to drop a command; also asked while the dialog exists
    std::vector<Shortcut> shortcuts;

    bool keep = false;          // the idle clean-up doesn't close it
    bool outlivesMap = false;   // a map change doesn't close it
    bool endsWithLogin = false; // it closes when the first map after a login loads
    Layer layer = Layer::dialogs;
    MetAt metAt = MetAt::game;
    std::vector<SampleState> samples; // if empty, the dialog is opened in its usual state, with no wish
};
