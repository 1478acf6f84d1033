#pragma once

#include <string>
#include <string_view>

// The program uses UTF-8, the server and the asset packs GB2312 with its superset GBK (code page 936). Neither direction fails: what the
// page lacks becomes "?", and invalid bytes become U+FFFD. Any thread may call them.
std::string toGB2312(std::string_view utf8);
bool isInGB2312(char32_t); // whether the server gets it unchanged
std::string fromGB2312(std::string_view bytes);
void fromGB2312(std::string_view bytes, std::string& into); // reuses the string's memory
