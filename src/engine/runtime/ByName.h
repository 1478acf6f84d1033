#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

struct NameHash : std::hash<std::string_view> {
    using is_transparent = void;
};

// A hash table with names as keys. `find` also takes a string_view.
template <class T> using ByName = std::unordered_map<std::string, T, NameHash, std::equal_to<>>;
