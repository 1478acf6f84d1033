#pragma once

#include "engine/runtime/Json.h"
#include "engine/runtime/types.h"

#include <array>
#include <charconv>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// Parse the decimal number at the start of a text; 0 if there is none.
double leadingReal(std::string_view text);
u64 leadingU64(std::string_view text);
bool isNumber(std::string_view text); // the whole text is a decimal number

bool isWebAddress(std::string_view text); // http or https, and without blanks

std::string replaceAll(std::string_view text, std::string_view what, std::string_view with);

// Splits a text into views of it, keeping empty parts. An empty text gives no parts.
std::vector<std::string_view> splitText(std::string_view text, char separator);
template <std::same_as<std::string> T> void splitText(T&&, char) = delete; // the parts of a temporary text would dangle

// A text split at a separator. It owns its parts. An index past the end reads as "" or 0.
template <char Separator> class Fields {
public:
    explicit Fields(std::string_view text) {
        const auto views = splitText(text, Separator);
        parts.assign(views.begin(), views.end());
    }

    std::size_t size() const { return parts.size(); }
    bool empty() const { return parts.empty(); }
    auto begin() const { return parts.begin(); }
    auto end() const { return parts.end(); }

    const std::string& operator[](std::size_t i) const& { return i < size() ? parts[i] : none; }
    std::string operator[](std::size_t i) && { return i < size() ? std::move(parts[i]) : none; }
    int number(std::size_t i) const { return leadingInt((*this)[i]); }
    i64 number64(std::size_t i) const { return leadingI64((*this)[i]); }
    double real(std::size_t i) const { return leadingReal((*this)[i]); }

    // The parts from index i on, joined by the separator again.
    std::string from(std::size_t i) const {
        std::string rest = (*this)[i];
        while (++i < size()) rest += Separator + parts[i];
        return rest;
    }

private:
    std::vector<std::string> parts;
    std::string none;
};

// Converts a number to its shortest decimal form.
template <class T> std::string toText(const T& value) {
    if constexpr (std::is_floating_point_v<T>) {
        std::array<char, 330> digits; // room for the longest double
        return {digits.data(), std::to_chars(digits.data(), digits.data() + digits.size(), value, std::chars_format::fixed).ptr};
    } else if constexpr (std::is_integral_v<T>) {
        return std::to_string(value);
    } else {
        return std::string{value};
    }
}

// Replaces "%s" by the next value, "%d" by its integer part, "%.2d" by the same with at least two digits, and "%%" by "%".
// Anything else stays as it is. Without any values, the pattern is returned unchanged.
std::string formatList(std::string_view pattern, std::span<const std::string> values);

template <class... Values> std::string formatText(std::string_view pattern, const Values&... values) {
    return formatList(pattern, std::array<std::string, sizeof...(values)>{toText(values)...});
}
