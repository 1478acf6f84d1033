#pragma once

#include "engine/runtime/text.h"
#include "engine/runtime/types.h"

namespace hero {

// A sum in a colour that the string table spells, such as "#66ff00".
inline std::string costText(i64 sum, const std::string& colour) {
    return "<font color='" + colour + "'>" + toText(sum) + "</font>";
}

}
