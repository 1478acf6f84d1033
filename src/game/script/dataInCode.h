#pragma once

#include "engine/component/ScriptCodes.h"
#include "engine/runtime/Json.h"

// For the scripts that write a code's data into the code's own field: "20,{…}".
inline Json dataInCode(const ScriptMsg& message) { return Json::parse(Fields<','>{message.code}.from(1)); }
