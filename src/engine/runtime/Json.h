#pragma once

#include <nlohmann/json_fwd.hpp>

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A value of a JSON text, read leniently: servers and layouts write numbers as texts and texts as numbers. A copy is a share of the
// whole document, so values may be kept. What is missing throws: the handler loses that one message.
class Json {
public:
    Json(); // null
    static Json parse(std::string_view text);

    bool has(std::string_view key) const;
    Json operator[](std::string_view key) const;

    int number() const; // the leading integer of a text, decimal or 0x…; 0 when there is none
    double real() const;
    std::string text() const;
    int number(std::string_view key) const { return (*this)[key].number(); }
    double real(std::string_view key) const { return (*this)[key].real(); }
    std::string text(std::string_view key) const { return (*this)[key].text(); }
    int number(std::string_view key, int otherwise) const { return has(key) ? number(key) : otherwise; }
    double real(std::string_view key, double otherwise) const { return has(key) ? real(key) : otherwise; }
    std::string text(std::string_view key, std::string_view otherwise) const {
        return has(key) ? text(key) : std::string{otherwise};
    }

    bool isNull() const;
    bool isObject() const;
    std::size_t size() const;
    std::string dump() const;
    bool operator==(const Json&) const;

    // Members in the order of the text.
    std::vector<Json> list() const;
    std::vector<Json> list(std::string_view key) const { return (*this)[key].list(); }
    std::vector<std::pair<std::string, Json>> members() const;
    // Lists that are objects keyed "1", "2", …: all numbers in ascending order, or from 1 to the first gap.
    std::vector<Json> numbered() const;
    std::vector<Json> sequence() const;

private:
    using Value = nlohmann::ordered_json;
    Json(std::shared_ptr<const Value> document, const Value& value) : document(std::move(document)), value(&value) {}
    std::shared_ptr<const Value> document;
    const Value* value;
};

// The integer at the head of a text: blanks, a sign, then decimal digits or 0x…; 0 when there is none.
int leadingInt(std::string_view text);
