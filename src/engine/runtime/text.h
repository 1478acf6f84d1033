#pragma once

#include "engine/runtime/Json.h"
#include "engine/runtime/types.h"

#include <array>
#include <charconv>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// The number at the head of a text, as `leadingInt` reads one; 0 when there is none.
double leadingReal(std::string_view text);
u64 leadingU64(std::string_view text);

std::string replaceAll(std::string_view text, std::string_view what, std::string_view with);

// The parts between the separators, empty ones too, as views into the text. The empty text has none.
std::vector<std::string_view> splitText(std::string_view text, char separator);

// A text cut at a separator. It owns its parts, and what lies past the last one is empty or 0.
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
    double real(std::size_t i) const { return leadingReal((*this)[i]); }

    // The rest of the text from a part on, with its separators.
    std::string from(std::size_t i) const {
        std::string rest = (*this)[i];
        while (++i < size()) (rest += Separator) += parts[i];
        return rest;
    }

private:
    std::vector<std::string> parts;
    std::string none;
};

// A text as it is, a number in its shortest decimal form.
template <class T> std::string toText(const T& value) {
    if constexpr (std::is_floating_point_v<T>) {
        std::array<char, 330> digits; // the longest double
        return {digits.data(), std::to_chars(digits.data(), digits.data() + digits.size(), value, std::chars_format::fixed).ptr};
    } else if constexpr (std::is_integral_v<T>) {
        return std::to_string(value);
    } else {
        return std::string{value};
    }
}

// Fills "%s" with the next value, "%d" with its whole number and "%.2d" with at least so many digits of it; "%%" is a percent sign.
// Patterns come from servers and layouts, so none can fail: any other "%", and a place for which no value is left, stay as they are.
std::string formatList(std::string_view pattern, std::span<const std::string> values);

template <class... Values> std::string formatText(std::string_view pattern, const Values&... values) {
    return formatList(pattern, std::array<std::string, sizeof...(values)>{toText(values)...});
}
