#pragma once

#include "engine/component/Ink.h"
#include "engine/config/BdfManager.h"

// A colour from the string table, written "#66ff00" or "66ff00".
inline Ink textInk(std::string_view section, int index) {
    std::string digits = text(section, index);
    std::erase(digits, '#');
    return Ink{u32(std::strtoul(digits.c_str(), nullptr, 16))};
}
