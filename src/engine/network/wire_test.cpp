/*
 * Checks records against bytes written out by hand, in both directions, and then the edges: short
 * messages, texts that don't fit, counts that promise too much, and very wide records. Mixed has a
 * member for each kind of field, and `mixed` and `mixedBytes` are the same record as values and as
 * bytes, so a change to one needs the same change in the other.
 */
#include "engine/network/names.h"
#include "engine/network/records.h"

#include <gmock/gmock.h>

#include <unordered_set>

namespace {

// The two bytes of 0x0302 differ, so a wrong byte order would show. The dump prints it as 770.
enum class Job : u16 { warrior = 1, mage = 0x0302 };
struct Place {
    u16 x, y;
};
struct Mixed {
    static constexpr MsgId value{255, 254};
    static constexpr std::array secrets{"key"};
    i8 small;
    u8 byte;
    bool flag;
    Job job;
    i32 number;
    float single;
    double twice;
    Id64 id;
    Skip<2> unused;
    Text<6> name;
    wire::Bytes<3> key;
    std::array<Place, 2> way;
    List<Place, u8> more;
    CountedText<u16> note;
    Rest<> tail;
};
// The list and the note count only with their 1 and 2 bytes of count, and the tail with none. The
// number is 255 * 256 + 254.
static_assert(wire::size<Mixed> == 51 && wire::length<Mixed> == 59 && Mixed::value.number() == 65534);

const Mixed mixed{-1, 255,   true,      Job::mage,          -2,       2.f,  0.5,   {0x0807060504030201},
                  {}, "a中", {7, 8, 9}, {{{1, 2}, {3, 4}}}, {{5, 6}}, "hi", {1, 2}};
// clang-format off
const Bytes mixedBytes{0xFF, 0xFF, 1, 2, 3, 0xFE, 0xFF, 0xFF, 0xFF, 0, 0, 0, 0x40, 0, 0, 0, 0, 0, 0, 0xE0, 0x3F,
                       1, 2, 3, 4, 5, 6, 7, 8, 0, 0, 'a', 0xD6, 0xD0, 0, 0, 0, 7, 8, 9, 1, 0, 2, 0, 3, 0, 4, 0,
                       1, 5, 0, 6, 0, 3, 0, 'h', 'i', 0, 1, 2};
// clang-format on

std::string times(int count, std::string_view text) { return count ? times(count - 1, text).append(text) : ""; }

TEST(Wire, WritesEveryKindOfField) { EXPECT_EQ(wire::encode(mixed), mixedBytes); }

TEST(Wire, ReadsThemAndDumpsThemByNameButForSecrets) {
    wire::Reader from{mixedBytes};
    const auto read = from.next<Mixed>();
    // The tail takes what is left, so the bytes end exactly with the record.
    EXPECT_FALSE(from.truncated());
    EXPECT_EQ(read.key, mixed.key);
    EXPECT_EQ(wire::dump(read),
              "{small: -1, byte: 255, flag: 1, job: 770, number: -2, single: 2, twice: 0.5, id: 578437695752307201, "
              "unused: -, name: \"a中\", key: ***, way: [{x: 1, y: 2}, {x: 3, y: 4}], more: [{x: 5, y: 6}], "
              "note: \"hi\", tail: [1, 2]}");
}

TEST(Wire, ADumpIsOneShortLine) {
    EXPECT_EQ(wire::dump(RestText{"a\nb"}), "\"a b\"");
    EXPECT_EQ(wire::dump(RestText{times(100, "中")}), '"' + times(67, "中") + "…\"");
    // The last of the 16 commas belongs to the mark for the cut.
    EXPECT_EQ(wire::dump(Rest<>(1000)), "[" + times(16, "0, ") + "…]");
}

TEST(Wire, AShortMessageLeavesZerosAndNothingOfTheLastOne) {
    Mixed record = mixed;
    // The flag arrives as 0x80, which reads as true and is written back as 1. The number gets only
    // two of its four bytes.
    const Bytes bytes{1, 2, 0x80, 0, 0, 0x34, 0x12};
    wire::Reader from{bytes};
    from.read(record);
    EXPECT_TRUE(from.truncated());
    // The record began as a copy of `mixed`, so any field that the reader failed to overwrite
    // would differ here. Mixed has no comparison, hence the encodings.
    EXPECT_EQ(wire::encode(record), wire::encode(Mixed{.small = 1, .byte = 2, .flag = true, .number = 0x1234}));
}

TEST(Wire, ATextThatDoesNotFitGoesOutEmpty) {
    // The last two cases need 60 and 49 bytes. The second has exactly 48, but no two-byte
    // character.
    const std::pair<std::string, bool> cases[]{{times(47, "a"), true},
                                               {times(48, "a"), false},
                                               {times(24, "中"), true},
                                               {times(30, "中"), false},
                                               {"a" + times(24, "中"), false}};
    for (const auto& [text, fits] : cases) {
        const Bytes bytes = wire::encode(Text<48>{text});
        EXPECT_EQ(bytes.size(), 48u);
        EXPECT_EQ(wire::decode<Text<48>>(bytes), fits ? text : "");
    }
    // With its closing zero the text has 256 bytes, one more than a u8 can count. An empty text
    // goes out instead: a length of 1 and the zero.
    EXPECT_EQ(wire::encode(CountedText<u8>{times(255, "a")}), (Bytes{1, 0}));
}

TEST(Wire, ATextEndsAtItsFirstZeroItsWidthOrTheEnd) {
    EXPECT_EQ(wire::decode<Text<4>>(Bytes{'a', 0, 'b', 'c'}), "a");
    EXPECT_EQ(wire::decode<Text<2>>(Bytes{'a', 'b', 'c'}), "ab");
    EXPECT_EQ(wire::decode<CountedText<u8>>(Bytes{2, 'a', 'b', 'c'}), "ab");
    // The length says 200, but only two bytes follow.
    EXPECT_EQ(wire::decode<CountedText<u8>>(Bytes{200, 'a', 'b'}), "ab");
    // As an i8 the length is -1, which counts as 0.
    EXPECT_EQ(wire::decode<CountedText<i8>>(Bytes{0xFF, 'a', 'b'}), "");
    EXPECT_EQ(wire::decode<RestText>(Bytes{'a', 'b'}), "ab");
}

TEST(Wire, ACountIsTrustedOnlyAsFarAsTheMessageReaches) {
    const std::tuple<i32, std::size_t, bool> cases[]{
        {-1, 0, false}, {1, 1, false}, {2, 2, false}, {3, 2, true}, {0x7FFFFFFF, 2, true}};
    for (const auto& [count, made, truncated] : cases) {
        Bytes bytes = wire::encode(count);
        // After the count come 11 bytes: two places of 4 bytes and 3 bytes that are too few for a
        // third.
        bytes.resize(bytes.size() + 2 * wire::size<Place> + 3);
        wire::Reader from{bytes};
        EXPECT_EQ(from.next<List<Place>>().size(), made) << count;
        EXPECT_EQ(from.truncated(), truncated) << count;
    }
    // The count is 3, but the bytes hold only one element.
    EXPECT_THAT((wire::decode<List<CountedText<u8>, u8>>(Bytes{3, 3, 'a', 'b', 0})), testing::ElementsAre("ab"));
}

TEST(Wire, FieldsAreFoundByName) {
    Mixed record{};
    // The value is cast to the field's type: 0x1FF keeps its low byte 0xFF, which is -1 as an i8.
    wire::SetValue(record, "small", 0x1FF);
    wire::SetValue(record, "flag", 2);
    wire::SetValue(record, "none", 1);
    EXPECT_EQ(wire::GetValue(record, "small"), -1);
    EXPECT_EQ(wire::GetValue(record, "flag"), 1);
    EXPECT_EQ(wire::GetValue(record, "none"), std::nullopt);
    static_assert(wire::HasProperty<Mixed>("name") && !wire::HasProperty<Mixed>("nam"));
}

TEST(Wire, ARecordMayHaveManyFields) {
#define TEN(p) p##0, p##1, p##2, p##3, p##4, p##5, p##6, p##7, p##8, p##9
#define FORTY(p) TEN(p##0), TEN(p##1), TEN(p##2), TEN(p##3)
    struct Wide {
        u8 FORTY(a), FORTY(b), FORTY(c), FORTY(d);
    };
    // Four times forty members reach the limit exactly.
    static_assert(wire::size<Wide> == wire::members::most);
    const Wide wide{.c00 = 1, .d39 = 2};
    // c00 comes after the 80 members of a and b.
    EXPECT_EQ(wire::encode(wide)[80], 1);
    EXPECT_EQ(wire::GetValue(wide, "d39"), 2);
}

TEST(Wire, BytesAreCutOrFilledToTheirField) {
    EXPECT_EQ(wire::fitted<2>(Bytes{1, 2, 3}), (wire::Bytes<2>{1, 2}));
    EXPECT_EQ(wire::fitted<3>(Bytes{1}), (wire::Bytes<3>{1, 0, 0}));
}

TEST(Wire, AnIdInALinkHasItsFirstByteMostSignificant) {
    // The bytes are 12345 with the lowest first; read with the highest first they are
    // 0x3930000000000000.
    EXPECT_EQ(wire::decode<Id64>(Bytes{0x39, 0x30, 0, 0, 0, 0, 0, 0}).linkText(), "4120793659044003840");
    EXPECT_EQ(Id64{}.linkText(), "");
}

TEST(Wire, AnIdKeepsAllItsBits) {
    const Id64 id{0xFFFFFFFF00000001};
    EXPECT_EQ(id.text(), "18446744069414584321");
    // The low half is 1, a different id, while the repeated id is stored once.
    EXPECT_EQ((std::unordered_set<Id64>{id, Id64{id.low()}, id}).size(), 2u);
}

TEST(Wire, AnEmptyErrorReportStillHasItsZero) {
    // 50 bytes of title, 4 of length and the closing zero, which makes the length 1.
    Bytes expected(55);
    expected[0] = 't', expected[50] = 1;
    EXPECT_EQ(wire::encode(stClientErrorMsg{"t", ""}), expected);
}

}
