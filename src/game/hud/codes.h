#pragma once

#include "engine/component/ScriptCodes.h"

#include <functional>

namespace hud {

// Registers a handler for a code of the command "control", with or without fields after the code, for the whole run. `onHudCode`
// reads the message as a `Payload` of type T.
//
//     hud::onHudCode<Json>(64, [](const Json& days) { … });
void claimHudCode(int code, std::function<void(const ScriptMsg&)>);
template <class T, class F> void onHudCode(int code, F handler) {
    claimHudCode(code, [handler](const ScriptMsg& message) { handler(Payload<T>::read(message)); });
}

using Head = Fields<'+'>; // the code, then its fields

void installCodes(); // registers the codes that no model registers itself

}
