#pragma once

#include "engine/runtime/types.h"

#include <nlohmann/json_fwd.hpp>

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

// A JSON value. It keeps its document alive. Texts can be read as numbers and numbers as texts. Reading a missing key throws.
class Json {
public:
    Json();
    static constexpr int deepestNesting = 64;
    static Json parse(std::string_view text); // throws if the text is malformed, nested too deeply, or has a huge object

    bool has(std::string_view key) const;
    Json operator[](std::string_view key) const;

    int number() const;   // reads a text as `leadingInt` does; saturates at the limits of int
    i64 number64() const; // for values that may exceed 32 bits: gold, experience, damage
    double real() const;
    std::string text() const;
    int number(std::string_view key) const { return (*this)[key].number(); }
    i64 number64(std::string_view key) const { return (*this)[key].number64(); }
    double real(std::string_view key) const { return (*this)[key].real(); }
    std::string text(std::string_view key) const { return (*this)[key].text(); }
    int number(std::string_view key, int otherwise) const { return has(key) ? number(key) : otherwise; }
    i64 number64(std::string_view key, i64 otherwise) const { return has(key) ? number64(key) : otherwise; }
    double real(std::string_view key, double otherwise) const { return has(key) ? real(key) : otherwise; }
    std::string text(std::string_view key, std::string_view otherwise) const {
        return has(key) ? text(key) : std::string{otherwise};
    }

    bool isNull() const;
    bool isObject() const;
    std::size_t size() const;
    std::string dump() const;
    bool operator==(const Json&) const;

    // In document order. `list` returns an array's elements or the values of an object's members.
    std::vector<Json> list() const;
    std::vector<Json> list(std::string_view key) const { return (*this)[key].list(); }
    std::vector<std::pair<std::string, Json>> members() const;
    // Servers send lists as objects with the keys "1", "2", …. `numbered` returns the values of all numeric keys, sorted by key.
    // `sequence` starts at "1" and stops at the first gap. Both also accept an array.
    std::vector<Json> numbered() const;
    std::vector<Json> sequence() const;

private:
    using Value = nlohmann::ordered_json;
    Json(std::shared_ptr<const Value> document, const Value& value) : document(std::move(document)), value(&value) {}
    std::shared_ptr<const Value> document;
    const Value* value;
};

// Writes a JSON object, its members in this order and without spaces between them.
using JsonScalar = std::variant<std::string, i64>;
std::string jsonObject(const std::vector<std::pair<std::string_view, JsonScalar>>& members);

// Parses the integer at the start of a text, decimal or 0x…, after any blanks and a sign. Returns 0 if there is none. Saturates
// at the limits of the result type.
int leadingInt(std::string_view text);
i64 leadingI64(std::string_view text);
bool startsWithInt(std::string_view text); // distinguishes "0" from a text without a number
