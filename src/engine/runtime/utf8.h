#pragma once

#include <string>
#include <string_view>

// Characters of a UTF-8 text. What is no character becomes U+FFFD, so that any bytes can be shown.
std::u32string decodeUtf8(std::string_view);
char32_t takeCharacter(std::string_view& text); // removes and returns the first; the text must not be empty
std::string encodeUtf8(std::u32string_view);

// For a text that need not be decoded, only counted or cut.
constexpr bool continuesCharacter(char byte) { return (byte & 0xC0) == 0x80; }
std::size_t countCharacters(std::string_view);
