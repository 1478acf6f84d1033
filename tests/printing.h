#pragma once

#include <gtest/gtest-printers.h>

#include <concepts>
#include <ostream>
#include <type_traits>

// Makes gtest print cells, points and enums as numbers, not as raw bytes. CMake includes this in every file of a test program.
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
