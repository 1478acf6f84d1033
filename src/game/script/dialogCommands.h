#pragma once

#include "game/script/LuaScript.h"

class Q8Dialog;

// The road of opendialog`NAME`CODE`DATA: the early rules, the wait for the map, the late rules, the dialog.

bool passesEarlyRules(const ScriptCommand&); // what they refuse does not wait either
void deliverToDialog(const ScriptCommand&);

// The live dialog of that name, or a new one where its entry lets this code of the server make it; else null.
Q8Dialog* dialogForServer(std::string_view name, std::string_view code);
