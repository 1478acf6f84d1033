#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

struct NameHash : std::hash<std::string_view> {
    using is_transparent = void;
};

// A table whose `find` takes any kind of text and allocates nothing.
template <class T> using ByName = std::unordered_map<std::string, T, NameHash, std::equal_to<>>;
