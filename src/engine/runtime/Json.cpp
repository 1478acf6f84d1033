/*
 * Wraps a JSON library in values that convert leniently between numbers and texts. `Json::parse`
 * first scans the raw text for its shape, then parses it into a shared document; each value taken
 * from it holds that document together with a pointer into it. Integers go through `number64`,
 * which saturates at 64 bits, and `number` narrows its result. The list functions build on
 * `members` and `has`, and equality recurses through `list` and `members`.
 */
#include "engine/runtime/Json.h"

#include "engine/runtime/text.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <array>
#include <charconv>
#include <limits>
#include <map>
#include <stdexcept>

namespace {
// Default values point here. It lives as long as the program, so they need no document.
const nlohmann::ordered_json null;
constexpr std::string_view blanks = " \t\r\n";
constexpr i64 leastI64 = std::numeric_limits<i64>::min(), mostI64 = std::numeric_limits<i64>::max();

int saturatedInt(i64 value) {
    return int(std::clamp<i64>(value, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

i64 saturatedI64(double value) {
    // `double(mostI64)` rounds up to 2^63, which no longer fits, hence `>=`. Converting a double
    // that is out of range would be undefined.
    if (value >= double(mostI64)) return mostI64;
    return value <= double(leastI64) ? leastI64 : i64(value);
}

// Also removes leading blanks. Returns whether the sign was a minus.
bool takeSign(std::string_view& text) {
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    return negative;
}

// Refuses deep nesting, which would overflow the stack, and huge objects, which would take seconds to parse.
void checkShape(std::string_view text) {
    constexpr int mostMembers = 10'000;
    std::array<int, Json::deepestNesting + 1> members{}; // of the open object at each depth
    int depth = 0;
    bool inString = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        // Brackets and colons count only outside strings. A backslash in a string skips the next
        // character, so \" doesn't end it. A stray closing bracket leaves the depth at 0, which
        // keeps the index valid; the parser rejects such text afterwards.
        if (c == '"') inString = !inString;
        else if (inString && c == '\\') ++i;
        else if (inString) continue;
        else if (c == ']' || c == '}') depth = std::max(depth - 1, 0);
        else if (c == ':' && ++members[std::size_t(depth)] > mostMembers)
            throw std::runtime_error("an object has too many members");
        else if (c == '[' || c == '{') {
            if (++depth > Json::deepestNesting) throw std::runtime_error("the data is nested too deeply");
            // Each object starts from zero, while the count of the enclosing one stays at its own
            // depth and goes on when this one closes.
            members[std::size_t(depth)] = 0;
        }
    }
}
}

bool startsWithInt(std::string_view text) {
    takeSign(text);
    return !text.empty() && text.front() >= '0' && text.front() <= '9';
}

i64 leadingI64(std::string_view text) {
    const bool negative = takeSign(text);
    const int base = text.starts_with("0x") || text.starts_with("0X") ? 16 : 10;
    if (base == 16) text.remove_prefix(2);
    u64 value = 0;
    // Stops at the first character that isn't a digit, and leaves `value` at 0 if there is none.
    const std::errc error = std::from_chars(text.data(), text.data() + text.size(), value, base).ec;
    // After an overflow `value` is unchanged, so the error must be checked too. The magnitude of
    // `leastI64` is one more than `mostI64`, so that number also ends here and still comes out
    // exact.
    if (error == std::errc::result_out_of_range || value > u64(mostI64)) return negative ? leastI64 : mostI64;
    return negative ? -i64(value) : i64(value);
}

int leadingInt(std::string_view text) { return saturatedInt(leadingI64(text)); }

Json::Json() : value(&null) {}

Json Json::parse(std::string_view text) {
    // Must come before the parser, which would already have done the costly work.
    checkShape(text);
    auto document = std::make_shared<const Value>(Value::parse(text));
    // Taken before the move, because the braces are evaluated from left to right and `document` is
    // empty by then. The value itself stays where it is.
    const Value& top = *document;
    return {std::move(document), top};
}

bool Json::has(std::string_view key) const { return value->is_object() && value->find(key) != value->end(); }

Json Json::operator[](std::string_view key) const {
    if (value->is_object())
        if (const auto at = value->find(key); at != value->end()) return {document, *at};
    throw std::runtime_error("the data has no \"" + std::string{key} + '"');
}

int Json::number() const { return saturatedInt(number64()); }

i64 Json::number64() const {
    if (value->is_string()) return leadingI64(value->get_ref<const std::string&>());
    if (value->is_number_float()) return saturatedI64(value->get<double>());
    // Must precede the general case, as unsigned numbers are numbers too: 18446744073709551615
    // would turn into -1 there.
    if (value->is_number_unsigned()) return i64(std::min(value->get<u64>(), u64(mostI64)));
    if (value->is_number()) return value->get<i64>();
    // Null, arrays and objects give 0.
    return value->is_boolean() && value->get<bool>();
}

double Json::real() const {
    if (value->is_number()) return value->get<double>();
    return value->is_string() ? leadingReal(value->get_ref<const std::string&>()) : number();
}

std::string Json::text() const {
    // `dump` would put quotes around it.
    if (value->is_string()) return value->get<std::string>();
    if (value->is_number_float()) return toText(value->get<double>()); // 1e+14 is "100000000000000"
    return value->is_null() ? "" : value->dump();
}

bool Json::isNull() const { return value->is_null(); }
bool Json::isObject() const { return value->is_object(); }
std::size_t Json::size() const { return value->size(); }
std::string Json::dump() const { return value->dump(); }

bool Json::operator==(const Json& other) const {
    if (value->is_structured() != other.value->is_structured()) return false;
    // Scalars are equal if their texts are, so 1 equals "1".
    if (!value->is_structured()) return text() == other.text();
    if (value->is_array() != other.value->is_array() || size() != other.size()) return false;
    if (value->is_array()) return list() == other.list();
    // The sizes are equal and keys are unique, so finding each member in the other object is
    // enough. Their order doesn't matter.
    for (const auto& [key, member] : members())
        if (!other.has(key) || !(member == other[key])) return false;
    return true;
}

std::vector<Json> Json::list() const {
    std::vector<Json> all;
    // The library iterates over a scalar as if it contained itself, so without this a 7 would be a
    // list of one.
    if (!value->is_structured()) return all;
    all.reserve(value->size());
    for (const Value& member : *value) all.push_back({document, member});
    return all;
}

std::vector<std::pair<std::string, Json>> Json::members() const {
    std::vector<std::pair<std::string, Json>> all;
    if (value->is_object())
        for (const auto& [key, member] : value->items()) all.emplace_back(key, Json{document, member});
    return all;
}

std::vector<Json> Json::numbered() const {
    if (value->is_array()) return list();
    // Sorts by value, so "2" comes before "10". A multimap keeps both "1" and "01", which are the
    // same number.
    std::multimap<int, Json> sorted;
    for (auto& [key, member] : members())
        if (key.find_first_not_of("0123456789") == key.npos) sorted.emplace(leadingInt(key), std::move(member));
    std::vector<Json> all;
    for (auto& [number, member] : sorted) all.push_back(std::move(member));
    return all;
}

std::vector<Json> Json::sequence() const {
    if (value->is_array()) return list();
    std::vector<Json> all;
    for (int i = 1; has(std::to_string(i)); ++i) all.push_back((*this)[std::to_string(i)]);
    return all;
}

std::string jsonObject(const std::vector<std::pair<std::string_view, JsonScalar>>& members) {
    nlohmann::ordered_json object = nlohmann::ordered_json::object();
    for (const auto& [key, scalar] : members)
        std::visit([&object, key = key](const auto& value) { object[std::string{key}] = value; }, scalar);
    // Invalid UTF-8 is replaced by U+FFFD; by default `dump` would throw.
    return object.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}
