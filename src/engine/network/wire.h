#pragma once

#include "engine/network/members.h"
#include "engine/runtime/types.h"

#include <algorithm>
#include <bit>
#include <compare>
#include <cstring>
#include <limits>
#include <string>

// A record is a plain struct whose members are in the order in which they are sent. A message is a record with an id:
//
//     struct stMailQueryRetDecoder {
//         static constexpr MsgId value{8, 2};
//         i8 bterrorcode;
//         List<stMailSummary> mails;
//     };
//     static_assert(wire::size<stMailQueryRetDecoder> == 5 && wire::length<stMailQueryRetDecoder> == 13);
//
// Members may be integers, enums, bool, float, double, std::array (no C arrays), other records, the field types below, and any
// class with the members `width`, `read` and `write`. The log hides the values of fields that the record lists as secrets:
//
//     static constexpr std::array secrets{"szPassMd5", "dwPassCrc32"};
//
// Declare messages outside any class or namespace, in headers named records.h or …Records.h: the fuzz target searches only those.
// Of the project's headers, they may include only this one and each other.

struct MsgId {
    u8 cmd = 0, subcmd = 0; // the group, and the message in it

    constexpr u16 number() const { return u16(cmd << 8 | subcmd); }
    std::string text() const; // "cmd/subcmd"
    bool operator==(const MsgId&) const = default;
};

namespace wire {

static_assert(std::endian::native == std::endian::little, "numbers are copied as they lie in memory");

constexpr std::size_t headSize = 8; // of a plain frame, including the message's id

template <class T>
concept Message = std::is_same_v<decltype(T::value), const MsgId>;
template <class T>
concept Number = std::is_arithmetic_v<T> || std::is_enum_v<T>;
template <class T>
concept Array = std::is_same_v<T, std::array<typename T::value_type, std::tuple_size<T>::value>>;
class Reader;
template <class T>
concept SelfReading = requires(T field, Reader& from) {
    field.read(from);
};

template <class T> constexpr std::size_t measure();
// The size in bytes of a record's fields, without the contents of lists and of texts of variable length.
template <class T> constexpr std::size_t size = measure<T>();
template <Message T> constexpr std::size_t length = headSize + size<T>;

template <class T> constexpr std::size_t measure() {
    if constexpr (Number<T>) return sizeof(T);
    else if constexpr (Array<T>) return std::tuple_size_v<T> * size<typename T::value_type>;
    else if constexpr (SelfReading<T>) return T::width;
    else return members::apply(members::unbuilt<T>.record, []<class... M>(const M&...) { return (size<M> + ... + 0); });
}

// Reads zeros after the end of its bytes; `truncated` is then true.
class Reader {
public:
    explicit Reader(std::span<const u8> bytes) : rest(bytes) {}

    // Overwrites the whole field, so that a record can be reused.
    template <class T> void read(T& field) {
        if constexpr (std::is_same_v<T, bool>) field = next<u8>() != 0;
        else if constexpr (Number<T>) copy(&field, sizeof field);
        else if constexpr (Array<T>)
            for (auto& element : field) read(element);
        else if constexpr (SelfReading<T>) field.read(*this);
        else members::apply(field, [&](auto&... member) { (read(member), ...); });
    }
    template <class T> T next() {
        T field{};
        read(field);
        return field;
    }
    template <class Count> std::size_t count() { return std::size_t(std::max(next<Count>(), Count{0})); }

    // Reads `count` elements, or fewer if the bytes end sooner.
    template <class T> void elements(std::vector<T>& into, std::size_t count) {
        static_assert(size<T> > 0);
        into.resize(std::min(count, left() / size<T>));
        std::size_t made = 0;
        while (made < into.size() && left() >= size<T>) read(into[made++]);
        into.resize(made);
        cut |= made < count;
    }
    void text(std::string& into, std::size_t width); // takes `width` bytes; the text ends at the first zero

    std::span<const u8> take(std::size_t count) { // returns fewer at the end
        const auto taken = rest.first(std::min(count, left()));
        rest = rest.subspan(taken.size());
        cut |= taken.size() < count;
        return taken;
    }
    std::size_t left() const { return rest.size(); }
    bool truncated() const { return cut; }

private:
    [[gnu::always_inline]] void copy(void* to, std::size_t count) {
        if (count > left()) return copyLast(to, count);
        std::memcpy(to, rest.data(), count);
        rest = rest.subspan(count);
    }
    void copyLast(void* to, std::size_t count);

    std::span<const u8> rest;
    bool cut = false;
};

class Writer {
public:
    explicit Writer(::Bytes& to) : bytes(to) {}

    template <class T> void write(const T& field) {
        if constexpr (Number<T>) append({reinterpret_cast<const u8*>(&field), sizeof field});
        else if constexpr (Array<T>)
            for (const auto& element : field) write(element);
        else if constexpr (SelfReading<T>) field.write(*this);
        else members::apply(field, [&](const auto&... member) { (write(member), ...); });
    }
    void append(std::span<const u8>);
    void zeros(std::size_t count);
    void text(std::string_view, std::size_t width);
    static std::string closed(std::string_view text); // in GB2312 and with a closing zero

private:
    ::Bytes& bytes;
};

template <std::size_t N> using Bytes = std::array<u8, N>;

template <std::size_t N> Bytes<N> fitted(std::span<const u8> bytes) {
    Bytes<N> field{};
    std::copy_n(bytes.begin(), std::min(N, bytes.size()), field.begin());
    return field;
}

// These bytes are only the fields, without a message's head and id.
template <class T> T decode(std::span<const u8> bytes) { return Reader{bytes}.next<T>(); }
template <class T>::Bytes encode(const T& record) {
    ::Bytes bytes;
    Writer{bytes}.write(record);
    return bytes;
}

// The base of the text fields. Texts are UTF-8 in the program and GB2312 in messages.
struct String : std::string {
    String() = default;
    String(std::string text) : std::string(std::move(text)) {}
    String(std::string_view text) : std::string(text) {}
    String(const char* text) : std::string(text) {}
};

}

constexpr std::size_t MAX_NAME_LEN = 48; // in bytes, for players, guilds, accounts and maps

// A text in a field of N bytes. A text that doesn't fit is sent empty, not cut.
template <std::size_t N> struct Text : wire::String {
    using String::String;
    static constexpr std::size_t width = N;
    void read(wire::Reader& from) { from.text(*this, N); }
    void write(wire::Writer& to) const { to.text(*this, N); }
};

// The length in bytes, then the text. The client sends a closing zero, which the length includes.
template <class Count = u32> struct CountedText : wire::String {
    using String::String;
    static constexpr std::size_t width = sizeof(Count);
    void read(wire::Reader& from) { from.text(*this, from.count<Count>()); }
    void write(wire::Writer& to) const {
        std::string bytes = to.closed(*this);
        if (std::cmp_greater(bytes.size(), std::numeric_limits<Count>::max())) bytes = to.closed("");
        to.write(Count(bytes.size()));
        to.append(asBytes(bytes));
    }
};

// The rest of the message.
struct RestText : wire::String {
    using String::String;
    static constexpr std::size_t width = 0;
    void read(wire::Reader& from) { from.text(*this, from.left()); }
    void write(wire::Writer& to) const { to.append(asBytes(to.closed(*this))); }
};

// The number of elements, then the elements.
template <class T, class Count = i32> struct List : std::vector<T> {
    using std::vector<T>::vector;
    List(std::vector<T> elements) : std::vector<T>(std::move(elements)) {}
    static constexpr std::size_t width = sizeof(Count);
    void read(wire::Reader& from) { from.elements(*this, from.count<Count>()); }
    void write(wire::Writer& to) const {
        const std::size_t count = std::min<std::size_t>(this->size(), std::numeric_limits<Count>::max());
        to.write(Count(count));
        for (std::size_t i = 0; i < count; ++i) to.write((*this)[i]);
    }
};

// The rest of the message, as bytes or as other elements.
template <class T = u8> struct Rest : std::vector<T> {
    using std::vector<T>::vector;
    Rest(std::vector<T> elements) : std::vector<T>(std::move(elements)) {}
    static constexpr std::size_t width = 0;
    void read(wire::Reader& from) { from.elements(*this, from.left() / wire::size<T>); }
    void write(wire::Writer& to) const {
        for (const T& element : *this) to.write(element);
    }
};

// N bytes that the client ignores. They are sent as zeros.
template <std::size_t N> struct Skip {
    static constexpr std::size_t width = N;
    void read(wire::Reader& from) { from.take(N); }
    void write(wire::Writer& to) const { to.zeros(N); }
    bool operator==(const Skip&) const = default;
};

// The server's id of a player's character or an item.
struct Id64 {
    u64 bits = 0;

    explicit operator bool() const { return bits != 0; }
    u32 low() const { return u32(bits); }
    std::string text() const { return std::to_string(bits); }
    // For the "roleId" of web links: the number with its bytes in reverse order, in decimal. Empty for 0.
    std::string linkText() const;
    auto operator<=>(const Id64&) const = default;
};
template <> struct std::hash<Id64> {
    std::size_t operator()(Id64 id) const noexcept { return std::size_t(id.bits ^ id.bits >> 32); }
};
