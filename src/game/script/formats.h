#pragma once

#include "engine/component/Ink.h"
#include "engine/runtime/Clock.h"
#include "engine/runtime/types.h"

#include <string>

constexpr std::string_view MAIN_NAME = "主角", HERO_NAME = "英雄";
constexpr Ink RED_COLOR{0xFF3300}, GREEN_COLOR{0x66FF00}, GRAY_COLOR{0xA8A8A8}, YELLOW_COLOR{0xFF9C00};
constexpr Ink greenIf(bool isEnough) { return isEnough ? GREEN_COLOR : RED_COLOR; }

std::string NumtoTenTh(i64 number);                                // 9999 stays "9999", and 10001 is "2万": rounded up
std::string FormatCount(i64 number, std::string_view unit = "万"); // 9999 stays "9999", and 123456 is "12.3万": rounded down
std::string changeNumberToChinese(int number);                     // 0 to 10; else empty
std::string parseLevel(int rebirths, int level);                   // "2转10级", or "10级" without rebirths

std::string formatTextByRSpace(std::string text, std::size_t characters); // adds blanks at the end up to this length
std::string getRealName(std::string_view text);     // without the zone tags, "[12区]", that servers put before names
std::string replaceAllSpace(std::string_view text); // removes all white space
