#pragma once

#include "engine/display/geometry.h"
#include "engine/runtime/ByName.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/text.h"

// One command of a script: fields between backticks, the first its verb. A view of the text, good for the call.
class ScriptCommand {
public:
    explicit ScriptCommand(std::string_view text) : text(text), fields(splitText(text, '`')) {}

    std::size_t size() const { return fields.size(); }
    std::string_view operator[](std::size_t i) const { return i < size() ? fields[i] : std::string_view{}; }
    std::string_view from(std::size_t i) const {
        return i < size() ? text.substr(std::size_t(fields[i].data() - text.data())) : "";
    }

    const std::string_view text;

private:
    std::vector<std::string_view> fields;
};

// The client's end of the channel to the server's scripts, which drive most screens: requests go out as "name(arguments)", and
// commands come back.
class LuaScript : public One<LuaScript, Lifetime::run> {
public:
    LuaScript(); // from now on it hears the server

    // The same request again within 16 ms is dropped: a constructor and a tab may both ask for the same.
    // `boAllSend`: the name alone, without parentheses.
    void sendLuaPack(std::string_view strFunName, std::string_view strMsg = {}, bool boAllSend = false);
    Point answerAt; // for the next request only: where on the stage the notice of its answer belongs

    void script(std::string_view command);
    // A feature's own verb, for the run. Throws when it is taken. Verbs that nobody has taken are ignored.
    void onVerb(std::string verb, std::function<void(const ScriptCommand&)>);

private:
    bool isRepeat(std::string text);

    ByName<std::function<void(const ScriptCommand&)>> verbs;
    std::vector<std::pair<std::string, Milliseconds>> justSent;
    Scope scope;
};

// request("TiShi_Set", "dz", 2) sends "TiShi_Set(dz,2)".
void request(std::string_view name, const auto&... arguments) {
    std::string joined;
    ((joined += toText(arguments) + ','), ...);
    if (!joined.empty()) joined.pop_back();
    LuaScript::getme().sendLuaPack(name, joined);
}
