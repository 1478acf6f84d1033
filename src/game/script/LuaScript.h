#pragma once

#include "engine/component/ScriptCodes.h"
#include "engine/display/geometry.h"
#include "engine/runtime/ByName.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/text.h"

#include <optional>

struct Asker;
struct stQuestClientDataEncoder;

// A command from a server script: fields separated by backticks, the first being the verb. It refers to the text, so don't keep
// it after the handler returns.
class ScriptCommand {
public:
    explicit ScriptCommand(std::string_view text, bool answersTap = false)
        : text(text), answersTap(answersTap), fields(splitText(text, '`')) {}

    std::size_t size() const { return fields.size(); }
    std::string_view operator[](std::size_t i) const { return i < size() ? fields[i] : std::string_view{}; }
    // The text from field i to the end, backticks included.
    std::string_view from(std::size_t i) const {
        return i < size() ? text.substr(std::size_t(fields[i].data() - text.data())) : "";
    }
    // The code and data of opendialog`NAME`CODE`DATA….
    ScriptMsg message() const {
        ScriptMsg result{std::string{(*this)[2]}};
        for (std::size_t i = 3; i < size(); ++i) result.data.emplace_back(fields[i]);
        return result;
    }

    const std::string_view text;
    const bool answersTap; // the server may have sent it because of a recent tap

private:
    std::vector<std::string_view> fields;
};

// Sends requests to the server's scripts, "name(arguments)", and dispatches their commands.
class LuaScript : public One<LuaScript, Lifetime::run> {
public:
    LuaScript();

    // Sends a request; false without a connection to the game server. A repetition within 16 ms is dropped. With `boAllSend`,
    // only the name is sent, without parentheses. Screens and models call game/script/orders.h instead.
    bool sendLuaPack(std::string_view strFunName, std::string_view strMsg = {}, bool boAllSend = false);
    bool ask(const Asker&, std::string_view name, std::string_view arguments); // false for a repetition, which is dropped
    Point answerAt; // the stage position of the notice that answers the next request; reset when that is sent

    // Returns false if the command gives an order that was refused. An unknown verb is logged and ignored.
    bool script(std::string_view command);
    // Registers a verb's handler for the whole run. A handler of `onOrder` returns false if its order was refused. Throws if the
    // verb already has a handler.
    void onVerb(std::string verb, std::function<void(const ScriptCommand&)>);
    void onOrder(std::string verb, std::function<bool(const ScriptCommand&)>);

    stQuestClientDataEncoder requestFor(std::string_view name, std::string_view arguments); // uses `answerAt`, and resets it

private:
    bool run(const ScriptCommand&);
    bool isRepeat(std::string text);
    stQuestClientDataEncoder recordOf(std::string text);
    void openPage(const std::string& address);

    ByName<std::function<bool(const ScriptCommand&)>> verbs;
    std::vector<std::pair<std::string, Milliseconds>> justSent;
    Milliseconds nextPage{};
    Scope scope;
};

// Checks a player's text before it becomes an argument of a request. Null if it contains a comma, a bracket, a quote or a
// backtick, which could add arguments or a second call.
//
//     if (const auto name = playerArgument(edit.text())) order("Rename", *name);
std::optional<std::string> playerArgument(std::string_view text);
