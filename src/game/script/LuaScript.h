#pragma once

#include "engine/component/ScriptCodes.h"
#include "engine/display/geometry.h"
#include "engine/runtime/ByName.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/text.h"

#include <optional>

struct stQuestClientDataEncoder;

// A command from a server script: fields separated by backticks, the first being the verb.
// It only views the text, so don't keep it after the handler returns.
class ScriptCommand {
public:
    explicit ScriptCommand(std::string_view text) : text(text), fields(splitText(text, '`')) {}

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

private:
    std::vector<std::string_view> fields;
};

// The channel to the server's scripts, which drive most screens. It sends requests, "name(arguments)", and dispatches commands.
class LuaScript : public One<LuaScript, Lifetime::run> {
public:
    LuaScript(); // starts listening to the server

    // Drops a request that repeats within 16 ms, since a constructor and a tab may both send it.
    // With `boAllSend` only the name is sent, without parentheses. "xfxmove" and "ChatMoveTo" go to `TravelRequests`.
    //
    // While the game server can't hear it, the player's own wish is refused: a notice tells so, and the answer is false. Anything else,
    // such as what a count asks for at its end, waits until the player stands on the same map again.
    bool sendLuaPack(std::string_view strFunName, std::string_view strMsg = {}, bool boAllSend = false);
    void sendWaiting();
    void dropWaiting();
    Point answerAt; // the stage position for the notice that answers the next request; reset once it is sent

    void script(std::string_view command);
    // Registers a verb's handler for the whole run. Throws if the verb has one already. Commands with unknown verbs are ignored.
    void onVerb(std::string verb, std::function<void(const ScriptCommand&)>);

    // The two halves of `sendLuaPack`, for a request that may have to wait before it is sent.
    bool isRepeat(std::string text);
    stQuestClientDataEncoder recordOf(std::string text); // uses `answerAt` up

private:
    void openPage(const std::string& address);

    ByName<std::function<void(const ScriptCommand&)>> verbs;
    std::vector<std::pair<std::string, Milliseconds>> justSent;
    std::vector<std::string> waiting;
    Milliseconds nextPage{}; // not before
    Scope scope;
};

// Sends a request, and answers false if it was refused because the connection is lost. A window that the server has opened, and that closes
// with its request, then stays: the player couldn't open it again.
bool tryRequest(std::string_view name, const auto&... arguments) {
    std::string joined = (std::string{} + ... + (toText(arguments) + ','));
    if (!joined.empty()) joined.pop_back();
    return LuaScript::getme().sendLuaPack(name, joined);
}

// request("TiShi_Set", "dz", 2) sends "TiShi_Set(dz,2)".
// Arguments are not escaped: pass a player's text through `playerArgument`.
void request(std::string_view name, const auto&... arguments) { tryRequest(name, arguments...); }

// Checks a text that any player typed or wrote before it becomes a request's argument. Returns nothing if it contains a comma, a
// bracket, a quote or a backtick, which could add arguments or a second call.
//
//     if (const auto name = playerArgument(edit.text())) request("Rename", *name);
std::optional<std::string> playerArgument(std::string_view text);
