#pragma once

#include <string>
#include <string_view>

// Invalid bytes become U+FFFD.
std::u32string decodeUtf8(std::string_view);
char32_t takeCharacter(std::string_view& text); // removes and returns the first character; the text must not be empty
std::string encodeUtf8(std::u32string_view);

constexpr bool continuesCharacter(char byte) { return (byte & 0xC0) == 0x80; }
std::size_t countCharacters(std::string_view);
