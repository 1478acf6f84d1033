#include "engine/runtime/text.h"

#include <fast_float/fast_float.h>

#include <algorithm>
#include <cmath>
#include <optional>

namespace {
constexpr std::string_view decimalDigits = "0123456789";

std::string_view fromFirstSign(std::string_view text) {
    return text.substr(std::min(text.find_first_not_of(" \t\r\n+"), text.size()));
}

struct Real {
    double value = 0; // also 0 if the number is too large
    std::size_t length = 0;
};

// The standard libraries of phones have no std::from_chars for floating-point numbers.
Real realAt(std::string_view text) {
    double value = 0;
    const char* end = fast_float::from_chars(text.data(), text.data() + text.size(), value).ptr;
    return std::isfinite(value) ? Real{value, std::size_t(end - text.data())} : Real{};
}

// Works on the digits as text, so that no number can overflow.
std::string wholeNumber(std::string_view text, std::size_t leastDigits) {
    text = fromFirstSign(text);
    const bool negative = text.starts_with('-');
    text.remove_prefix(negative);
    text = text.substr(0, text.find_first_not_of(decimalDigits));
    text.remove_prefix(std::min(text.find_first_not_of('0'), text.size()));
    std::string number = negative && !text.empty() ? "-" : "";
    return number.append(leastDigits - std::min(leastDigits, text.size()), '0').append(text);
}

struct Place {
    std::size_t length;
    std::size_t leastDigits; // 0 for "%s"
};

std::optional<Place> placeAt(std::string_view pattern) {
    if (pattern.starts_with("%s")) return Place{2, 0};
    if (pattern.starts_with("%d")) return Place{2, 1};
    if (pattern.starts_with("%.") && pattern.size() > 3 && pattern[2] >= '1' && pattern[2] <= '9' && pattern[3] == 'd')
        return Place{4, std::size_t(pattern[2] - '0')};
    return {};
}
}

double leadingReal(std::string_view text) { return realAt(fromFirstSign(text)).value; }

u64 leadingU64(std::string_view text) {
    text = fromFirstSign(text);
    u64 value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

bool isNumber(std::string_view text) { return !text.empty() && realAt(text).length == text.size(); }

bool isWebAddress(std::string_view text) {
    return (text.starts_with("https://") || text.starts_with("http://")) &&
           std::ranges::all_of(text, [](unsigned char c) { return c > ' ' && c != 0x7f; });
}

std::string replaceAll(std::string_view text, std::string_view what, std::string_view with) {
    std::string result;
    for (std::size_t at; !what.empty() && (at = text.find(what)) != text.npos; text.remove_prefix(at + what.size()))
        result.append(text.substr(0, at)).append(with);
    return result.append(text);
}

std::vector<std::string_view> splitText(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    if (text.empty()) return parts;
    for (std::size_t at; (at = text.find(separator)) != text.npos; text.remove_prefix(at + 1))
        parts.push_back(text.substr(0, at));
    parts.push_back(text);
    return parts;
}

std::string formatList(std::string_view pattern, std::span<const std::string> values) {
    if (values.empty()) return std::string{pattern};
    std::string result;
    for (std::size_t at; (at = pattern.find('%')) != pattern.npos;) {
        result += pattern.substr(0, at);
        pattern.remove_prefix(at);
        if (const auto place = placeAt(pattern); place && !values.empty()) {
            result += place->leastDigits ? wholeNumber(values.front(), place->leastDigits) : values.front();
            values = values.subspan(1);
            pattern.remove_prefix(place->length);
        } else {
            result += '%';
            pattern.remove_prefix(pattern.starts_with("%%") ? 2 : 1);
        }
    }
    return result.append(pattern);
}
