#pragma once

#include <gtest/gtest-printers.h>

#include <concepts>
#include <ostream>
#include <type_traits>

// Lets a failed test show cells, points and enums as numbers, where gtest would show their raw bytes. CMake includes it ahead of all
// that a test program compiles, so that no two files print a type in different ways.
namespace testing::internal {

template <class T>
concept ScopedEnum = std::is_enum_v<T> && !std::is_const_v<T> && !std::convertible_to<T, int>;
template <class T>
concept Place = std::is_aggregate_v<T> && !std::is_const_v<T> && sizeof(T) == 8 && requires(T place) {
    place.x + place.y;
};

template <ScopedEnum T> class UniversalPrinter<T> {
public:
    static void Print(T value, std::ostream* out) { *out << +static_cast<std::underlying_type_t<T>>(value); }
};
template <Place T> class UniversalPrinter<T> {
public:
    static void Print(const T& place, std::ostream* out) { *out << '(' << place.x << ", " << place.y << ')'; }
};

}
