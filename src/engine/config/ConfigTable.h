#pragma once

#include "engine/config/TableFile.h"
#include "engine/runtime/text.h"

#include <span>
#include <unordered_map>

// The base of a row type. Each member reads its cell when it is initialised:
//
//     struct stDoor : ConfigRow {
//         int id = number("id");
//         std::string name = cell("doorname");
//     };
//
// `stDoor{}` is a blank row, as if all its cells were empty.
class ConfigRow {
public:
    template <class Row> static Row read(TableCells& cells) {
        ConfigRow base;
        base.cells = &cells;
        Row row{base};
        row.cells = nullptr;
        return row;
    }

protected:
    std::string cell(std::string_view column) const { return std::string{view(column)}; }
    bool flag(std::string_view column) const { return number(column) == 1; }
    double real(std::string_view column) const { return leadingReal(view(column)); }
    int number(std::string_view column, int otherwise = 0) const {
        const std::string_view digits = view(column);
        return digits.empty() ? otherwise : leadingInt(digits);
    }
    // The name without the note that designers add after "_".
    static std::string shown(std::string_view name) { return std::string{name.substr(0, name.find('_'))}; }

private:
    std::string_view view(std::string_view column) const { return cells ? (*cells)[column] : ""; }
    TableCells* cells = nullptr;
};

// The rows of a file. A row whose function `used()` returns false is left out.
template <class Row> std::vector<Row> readRows(std::string_view name, TableFormat format = TableFormat::tabs) {
    std::vector<Row> rows;
    readTableFile(name, format, [&](TableCells& cells) { rows.push_back(ConfigRow::read<Row>(cells)); });
    if constexpr (requires(Row row) { row.used(); }) std::erase_if(rows, [](const Row& row) { return !row.used(); });
    return rows;
}

enum class OfTwinRows { last, first }; // which row is kept if two have the same key

// Finds rows by one or two of their numbers. If there is no such row, `table(id)` returns a blank one and `table.find(id)` null.
template <class Row, int Row::*... Keys> class ConfigTable {
    template <auto> using Number = int;

public:
    explicit ConfigTable(std::vector<Row> all, OfTwinRows counts = OfTwinRows::last) : rows(std::move(all)) {
        places.reserve(rows.size());
        std::size_t kept = 0;
        for (Row& row : rows) {
            const auto [place, isNew] = places.try_emplace(key(row.*Keys...), kept);
            Row& target = rows[place->second];
            if ((isNew || counts == OfTwinRows::last) && &target != &row) target = std::move(row);
            kept += isNew;
        }
        rows.resize(kept);
    }

    const Row* find(Number<Keys>... numbers) const {
        const auto place = places.find(key(numbers...));
        return place == places.end() ? nullptr : &rows[place->second];
    }
    const Row& operator()(Number<Keys>... numbers) const {
        const Row* row = find(numbers...);
        return row ? *row : blank;
    }

    auto begin() const { return rows.begin(); }
    auto end() const { return rows.end(); }
    std::size_t size() const { return rows.size(); }

private:
    static u64 key(int first, int second = 0) { return u64(u32(second)) << 32 | u32(first); }

    std::vector<Row> rows;
    std::unordered_map<u64, std::size_t> places;
    Row blank{};
};

// Groups rows by a number, such as a map's id. `groups(id)` returns a group in the order of the file.
template <class Row, int Row::*Key> class ConfigGroups {
public:
    explicit ConfigGroups(std::vector<Row> rows) {
        for (Row& row : rows) groups[row.*Key].push_back(std::move(row));
    }

    std::span<const Row> operator()(int number) const {
        const auto group = groups.find(number);
        return group == groups.end() ? std::span<const Row>{} : group->second;
    }

private:
    std::unordered_map<int, std::vector<Row>> groups;
};
