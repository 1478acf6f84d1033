#pragma once

#include "engine/runtime/Json.h"
#include "engine/runtime/text.h"

#include <concepts>
#include <functional>
#include <map>
#include <stdexcept>

// A message from a server script to a dialog. The code may carry extra fields ("2+7+9"); the data is usually one JSON text.
struct ScriptMsg {
    std::string code;
    std::vector<std::string> data;

    std::string_view first() const { return data.empty() ? std::string_view{} : data.front(); }
};

// Converts a message to a handler's parameter type. Fields splits the code; Json, numbers and strings read the first data field.
template <class T> struct Payload;
template <> struct Payload<Json> {
    static Json read(const ScriptMsg& m) { return Json::parse(m.first()); }
};
template <> struct Payload<int> {
    static int read(const ScriptMsg& m) { return leadingInt(m.first()); }
};
template <> struct Payload<i64> {
    static i64 read(const ScriptMsg& m) { return leadingI64(m.first()); }
};
template <> struct Payload<std::string> {
    static std::string read(const ScriptMsg& m) { return std::string{m.first()}; }
};
template <char separator> struct Payload<Fields<separator>> {
    static Fields<separator> read(const ScriptMsg& m) { return Fields<separator>{m.code}; }
};
template <> struct Payload<ScriptMsg> {
    static const ScriptMsg& read(const ScriptMsg& m) { return m; }
};

// Dispatches server codes to the functions of a dialog or a page:
//
//     onCode(1, &BossSkip::count);
//     onCode(2, [this] { hide(); });
class ScriptCodes {
public:
    // The handler's parameter type selects a Payload. Throws if the code has a handler already.
    template <class Self, class... A> void onCode(int code, void (Self::*handler)(A...)) {
        add(code, [this, handler]([[maybe_unused]] const ScriptMsg& m) {
            (static_cast<Self*>(this)->*handler)(Payload<std::remove_cvref_t<A>>::read(m)...);
        });
    }
    template <std::invocable F> void onCode(int code, F handler) {
        add(code, [handler = std::move(handler)](const ScriptMsg&) { handler(); });
    }

protected:
    bool handle(const ScriptMsg& m) {             // false if no handler is registered for the code
        if (!startsWithInt(m.code)) return false; // "show" must not count as code 0
        const auto handler = handlers.find(leadingInt(m.code));
        if (handler == handlers.end()) return false;
        handler->second(m);
        return true;
    }

private:
    void add(int code, std::function<void(const ScriptMsg&)> handler) {
        if (!handlers.try_emplace(code, std::move(handler)).second)
            throw std::logic_error("the code " + std::to_string(code) + " is registered twice");
    }

    std::map<int, std::function<void(const ScriptMsg&)>> handlers;
};
