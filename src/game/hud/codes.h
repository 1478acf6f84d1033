#pragma once

#include "engine/component/ScriptCodes.h"

#include <functional>

namespace hud {

// Registers a model's handler for a code of the commands to "control", with or without fields behind it, for the whole run. The handler's
// parameter says how the payload is read, as with a dialog's `onCode`.
//
//     hud::onHudCode<Json>(64, [](const Json& days) { … });
void claimHudCode(int code, std::function<void(const ScriptMsg&)>);
template <class T, class F> void onHudCode(int code, F handler) {
    claimHudCode(code, [handler](const ScriptMsg& message) { handler(Payload<T>::read(message)); });
}

using Head = Fields<'+'>; // the code, and the fields behind it

void installCodes(); // registers the codes that only set a value, or start a login's requests

}
