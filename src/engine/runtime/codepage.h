#pragma once

#include <string>
#include <string_view>

// The program uses UTF-8; the server and the asset packs use GBK, a superset of GB2312. What can't be converted becomes "?" in
// GBK and U+FFFD in UTF-8. Any thread may call these functions.
std::string toGB2312(std::string_view utf8);
bool isInGB2312(char32_t); // whether the server gets it unchanged
std::string fromGB2312(std::string_view bytes);
void fromGB2312(std::string_view bytes, std::string& into); // reuses the string's memory
