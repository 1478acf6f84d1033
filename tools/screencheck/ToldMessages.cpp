/*
 * Files each arriving message under a kind, which serves as its key: a newer message replaces the
 * older one of the same kind and goes to the end. So the list holds at most one message per kind,
 * ordered by latest arrival.
 */
#include "screencheck/ToldMessages.h"

#include "engine/network/TcpSock.h"
#include "game/login/worldRecords.h"
#include "game/script/LuaScript.h"

namespace screencheck {

namespace {

// Empty for messages without data for a dialog.
std::string kindOf(const RawMessage& message) {
    if (message.id != stQuestScriptDataDecoder::value)
        return message.id.cmd > ToldMessages::lastOfTheWorld ? message.id.text() : "";
    const std::string text = message.as<stQuestScriptDataDecoder>().str;
    const ScriptCommand command{text};
    const bool hasCode = !command[2].empty() && std::isdigit(command[2].front());
    // The code ends before its data: `1+5` gives 1, so the same code with other data is still the
    // same kind.
    const std::string_view code = command[2].substr(0, command[2].find_first_of("+&")); // data may follow
    return command[0] == "opendialog" && command[1] != "newdialog" && hasCode ? formatText("%s`%s`", command[1], code) : "";
}

}

ToldMessages::ToldMessages() {
    scope.listen(TcpSock::getme().arrived, [this](const RawMessage& message) { hear(message); });
}

void ToldMessages::hear(const RawMessage& message) {
    const std::string kind = kindOf(message);
    if (kind.empty()) return;
    std::erase_if(messages, [&](const Message& other) { return other.kind == kind; });
    messages.push_back({kind, message.id, {message.fields.begin(), message.fields.end()}});
}

}
