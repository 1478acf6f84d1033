#pragma once

#include "engine/component/ScriptCodes.h"
#include "engine/runtime/Json.h"

// Some scripts send the data in the same field as the code: "20,{…}" is the code 20 and a JSON object.
inline Json dataInCode(const ScriptMsg& message) { return Json::parse(Fields<','>{message.code}.from(1)); }
