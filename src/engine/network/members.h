#pragma once

#include <array>
#include <cstddef>
#include <string_view>
#include <utility>

// Finds the members of a plain struct, and their names, at compile time.
namespace wire::members {

constexpr std::size_t most = 160; // a record with more members must group some of them in a nested record

struct Anything {
    template <class T> operator T() const;
};
template <class T, std::size_t... I> constexpr bool takes(std::index_sequence<I...>) {
    return requires { T{(void(I), Anything{})...}; };
}
// Counts the members: the most initialisers that the struct accepts.
template <class T, std::size_t low = 0, std::size_t high = most> constexpr std::size_t countBetween() {
    constexpr std::size_t middle = (low + high + 1) / 2;
    if constexpr (low == high) return low;
    else if constexpr (takes<T>(std::make_index_sequence<middle>{})) return countBetween<T, middle, high>();
    else return countBetween<T, low, middle - 1>();
}
template <class T> constexpr std::size_t count = countBetween<T>();

// A structured binding must spell out its names, so there is a Binder for each number of members.
template <std::size_t N> struct Binder {
    static_assert(N == 0);
    template <class T, class F> static constexpr auto call(T&, F& f) { return f(); }
};
// clang-format off
#define BIND(n, ...) \
    template <> struct Binder<n> { \
        template <class T, class F> static constexpr auto call(T& record, F& f) { auto& [__VA_ARGS__] = record; return f(__VA_ARGS__); } \
    };
#define FIVE(p) p##1, p##2, p##3, p##4, p##5,
#define BIND5(n, p, ...) \
    BIND(n + 1, __VA_ARGS__ p##1) BIND(n + 2, __VA_ARGS__ p##1, p##2) BIND(n + 3, __VA_ARGS__ p##1, p##2, p##3) \
    BIND(n + 4, __VA_ARGS__ p##1, p##2, p##3, p##4) BIND(n + 5, __VA_ARGS__ p##1, p##2, p##3, p##4, p##5)
#define TWENTY(p) FIVE(p##a) FIVE(p##b) FIVE(p##c) FIVE(p##d)
#define BIND20(n, p, ...) \
    BIND5(n, p##a, __VA_ARGS__) BIND5(n + 5, p##b, __VA_ARGS__ FIVE(p##a)) BIND5(n + 10, p##c, __VA_ARGS__ FIVE(p##a) FIVE(p##b)) \
    BIND5(n + 15, p##d, __VA_ARGS__ FIVE(p##a) FIVE(p##b) FIVE(p##c))
#define BIND80(n, p, ...) \
    BIND20(n, p##a, __VA_ARGS__) BIND20(n + 20, p##b, __VA_ARGS__ TWENTY(p##a)) \
    BIND20(n + 40, p##c, __VA_ARGS__ TWENTY(p##a) TWENTY(p##b)) BIND20(n + 60, p##d, __VA_ARGS__ TWENTY(p##a) TWENTY(p##b) TWENTY(p##c))
BIND80(0, a, )
BIND80(80, b, TWENTY(aa) TWENTY(ab) TWENTY(ac) TWENTY(ad))
#undef BIND80
#undef BIND20
#undef TWENTY
#undef BIND5
#undef FIVE
#undef BIND
// clang-format on

// Calls f once, with all members of the record as arguments.
template <class T, class F> constexpr auto apply(T& record, F f) {
    return Binder<count<std::remove_const_t<T>>>::call(record, f);
}

// Gives a record's members addresses at compile time, without constructing the record.
template <class T> union Unbuilt {
    char nothing = 0;
    T record;
    constexpr Unbuilt() {}
    constexpr ~Unbuilt() {}
};
template <class T> constexpr Unbuilt<T> unbuilt;

template <class T> struct Address { const T* of; };
// `__PRETTY_FUNCTION__` contains the template argument, which ends in the member's name.
template <auto address> constexpr auto spelled() { return std::string_view{__PRETTY_FUNCTION__}; }
constexpr std::string_view lastWord(std::string_view text) {
    text = text.substr(0, text.find_last_not_of(")}]") + 1);
    return text.substr(text.find_last_of(":.") + 1);
}

template <std::size_t I, class T> struct Numbered { Address<T> address; };
template <class Indices, class... T> struct Addresses;
template <std::size_t... I, class... T> struct Addresses<std::index_sequence<I...>, T...> : Numbered<I, T>... {};
template <std::size_t I, class T> constexpr Address<T> pick(const Numbered<I, T>& among) { return among.address; }

template <class T>
constexpr auto addresses = apply(unbuilt<T>.record, []<class... M>(const M&... member) {
    return Addresses<std::index_sequence_for<M...>, M...>{{{&member}}...};
});

template <class T> constexpr auto names = []<std::size_t... I>(std::index_sequence<I...>) {
    return std::array<std::string_view, sizeof...(I)>{lastWord(spelled<pick<I>(addresses<T>)>())...};
}
(std::make_index_sequence<count<T>>{});

}
