#pragma once

#include "engine/network/wire.h"

#include <optional>

// Finds and prints the fields of a record by name.
namespace wire {

// Calls f(name, field) for each field, in their order.
template <class T, class F> void forEachField(T& record, F f) {
    members::apply(record, [&](auto&... field) {
        [[maybe_unused]] auto name = members::names<std::remove_const_t<T>>.begin();
        (f(*name++, field), ...);
    });
}

template <class T> constexpr bool HasProperty(std::string_view name) {
    return std::ranges::find(members::names<T>, name) != members::names<T>.end();
}

// Empty if the record has no integer or bool with this name.
template <class T> std::optional<i64> GetValue(const T& record, std::string_view wanted) {
    std::optional<i64> value;
    forEachField(record, [&]<class Field>(std::string_view name, const Field& field) {
        if constexpr (std::is_integral_v<Field>)
            if (name == wanted) value = i64(field);
    });
    return value;
}

// Does nothing if there is no such field.
template <class T> void SetValue(T& record, std::string_view wanted, i64 value) {
    forEachField(record, [&]<class Field>(std::string_view name, Field& field) {
        if constexpr (std::is_integral_v<Field>)
            if (name == wanted) field = Field(value);
    });
}

// One line for the log, such as `{dir: 3, szName: "Ann", szPassMd5: ***}`. Long texts and lists are cut.
class Dump {
public:
    std::string line;

    template <class T> void add(const T& field) {
        if constexpr (std::is_floating_point_v<T>) real(field);
        else if constexpr (std::is_unsigned_v<T>) whole(u64(field));
        else if constexpr (Number<T>) whole(i64(field));
        else if constexpr (std::is_same_v<T, Id64>) whole(field.bits);
        else if constexpr (std::is_base_of_v<std::string, T>) quoted(field);
        else if constexpr (requires { field.begin(); }) list(field);
        else if constexpr (SelfReading<T>) put("-");
        else record(field);
    }

private:
    static constexpr std::size_t mostElements = 16;

    template <class T> void list(const T& elements) {
        put("[");
        for (std::size_t i = 0; i < std::min(elements.size(), mostElements); ++i) separate(), add(elements[i]);
        put(elements.size() > mostElements ? ", …]" : "]");
    }
    template <class T> void record(const T& fields) {
        std::span<const char* const> secrets;
        if constexpr (requires { T::secrets; }) {
            static_assert(std::ranges::all_of(T::secrets, HasProperty<T>), "a secret names no field");
            secrets = T::secrets;
        }
        put("{");
        forEachField(fields, [&](std::string_view name, const auto& field) {
            if (label(name, secrets)) add(field);
        });
        put("}");
    }
    bool label(std::string_view name, std::span<const char* const> secrets); // false: the value must not be shown
    void separate();
    void put(std::string_view);
    void whole(i64);
    void whole(u64);
    void real(double);
    void quoted(std::string_view);
};

template <class T> std::string dump(const T& record) {
    Dump dump;
    dump.add(record);
    return std::move(dump.line);
}

}
