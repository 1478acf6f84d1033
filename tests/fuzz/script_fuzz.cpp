#include "game/script/LuaScript.h"

#include <cstdlib>

namespace {

void require(bool holds) {
    if (!holds) std::abort();
}

void readAll(const Json& value) {
    require((value.number() < 0) == (value.number64() < 0));
    value.real();
    formatText(value.text(), value.number64(), value.text(), value.real());
    require(value.numbered().size() <= value.size() && value.sequence().size() <= value.size());
    for (const auto& [key, member] : value.members()) require(value.has(key));
    for (const Json& member : value.list()) readAll(member);
}

// Has a handler for each kind of payload.
struct Receiver : ScriptCodes {
    Receiver() {
        onCode(0, &Receiver::numbers);
        onCode(1, &Receiver::json);
        onCode(2, &Receiver::fields);
    }
    using ScriptCodes::handle;

    void numbers(int narrow, i64 wide, const std::string& text) {
        require((narrow < 0) == (wide < 0) && (wide == 0 || startsWithInt(text)));
    }
    void json(const Json& data) {
        readAll(data);
        require(Json::parse(data.dump()) == data);
    }
    void fields(const Fields<'+'>& parts, const ScriptMsg& message) {
        require(parts.from(0) == message.code);
        for (std::size_t i = 0; i <= parts.size(); ++i) formatText(parts[i], parts.number(i), parts.real(i));
    }
};

void deliver(std::string_view text) {
    const ScriptCommand command{text};
    require(text.ends_with(command.from(2)));
    try {
        Receiver{}.handle(command.message());
    } catch (const std::exception&) {
        // A handler may throw; the client logs that and drops the message.
    }
}

}

// Random input is too short to overflow the stack, so deep nesting is tried once at the start.
extern "C" int LLVMFuzzerInitialize(int*, char***) {
    constexpr std::size_t depth = 60000;
    deliver("opendialog`Any`1`" + std::string(depth, '[') + std::string(depth, ']'));
    return 0;
}

// The input serves as a whole command, and as the payload for each handler.
extern "C" int LLVMFuzzerTestOneInput(const u8* data, std::size_t size) {
    const std::string text{asText({data, size})};
    for (const char* head : {"", "opendialog`Any`0`", "opendialog`Any`1`", "opendialog`Any`2+"}) deliver(head + text);
    return 0;
}
