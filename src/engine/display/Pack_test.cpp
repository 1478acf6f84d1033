/*
 * Assembles a small pack in memory and checks that it is read correctly, that damaged forms of it
 * throw, and that splitting it gives the expected files. A test changes fields of a `Sample` first
 * and then calls `bytes`, which derives the remaining lengths and positions. That way a row of the
 * fault table can spoil one value while the rest of the pack stays consistent.
 */
#include "engine/display/Pack.h"

#include "engine/display/splitPacks.h"
#include "engine/runtime/TemporaryFolder.h"
#include "engine/runtime/compression.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <functional>
#include <string>

namespace {

// Writes four bytes, the lowest first, as the reader expects; higher bits are dropped.
void number(Bytes& to, std::size_t value) {
    for (int shift = 0; shift < 32; shift += 8) to.push_back(u8(value >> shift));
}
void append(Bytes& to, std::span<const u8> bytes) { to.insert(to.end(), bytes.begin(), bytes.end()); }

// A pack of one atlas and one plain texture.
struct Sample {
    std::string signature{"VNF\1"}, name = "base.astc";
    std::string description =
        "<atlas><picture name='icon' x='2' y='1' width='3' height='4'/>"
        "<picture name='cut' x='1' y='2' width='2' height='2' frameX='-5' frameY='0' frameWidth='9' frameHeight='2'/>"
        "</atlas>";
    // The first entry starts behind 8 bytes of header and two directory rows of 36 bytes, at 80.
    std::size_t count = 2, offset = 8 + 2 * 36;
    int describedMore = 0, textureMore = 0; // added to the correct lengths
    Bytes texture = encodeAstc(8, 8, Bytes(8 * 8 * 4, 200));

    Bytes bytes() const {
        const Bytes packed = deflate(asBytes(description));
        Bytes atlas{1, 0}, pack;
        // A negative addition becomes a huge unsigned value, but the sum wraps back: with -3 the
        // stored length is 3 less than the real one.
        number(atlas, packed.size() + std::size_t(describedMore));
        append(atlas, packed);
        number(atlas, texture.size() + std::size_t(textureMore));
        append(atlas, texture);

        append(pack, asBytes(signature));
        number(pack, count);
        const auto entry = [&](std::string text, std::size_t at) {
            // Fills the name with zero bytes up to the fixed width of the field.
            text.resize(32);
            append(pack, asBytes(text));
            number(pack, at);
        };
        entry(name, offset);
        // The position comes from the atlas's real size, so this entry stays reachable when a test
        // changes the description or the texture.
        entry("\xB1\xB3\xBE\xB0", 8 + 2 * 36 + atlas.size()); // "背景"
        append(pack, atlas);
        append(pack, encodeAstc(5, 3, Bytes(5 * 3 * 4, 90)));
        return pack;
    }
};

}

TEST(Pack, ReadsAtlasesAndTexturesAloneCompressedOrNot) {
    const Bytes plain = Sample{}.bytes();
    // The constructor tells the two forms apart by the signature and must give the same result for
    // both.
    for (const Bytes& file : {plain, deflate(plain)}) {
        const Pack pack{file};
        ASSERT_EQ(pack.entries().size(), 2u);
        const Pack::Entry* atlas = pack.find("base");
        ASSERT_TRUE(atlas && atlas->pictures.size() == 2);
        EXPECT_EQ(atlas->pictures[0].place, (Rect{2, 1, 3, 4}));
        EXPECT_EQ(atlas->pictures[0].frame, (Rect{0, 0, 3, 4}));
        EXPECT_EQ(atlas->pictures[1].name, "cut");
        EXPECT_EQ(atlas->pictures[1].frame, (Rect{-5, 0, 9, 2}));
        // 8 x 8 pixels are 2 x 2 blocks of 16 bytes. The other texture, 5 x 3, needs a second
        // block for its fifth column.
        EXPECT_EQ(atlas->texture.blocks.size(), 4 * 16u);

        const Pack::Entry* alone = pack.find("背景");
        ASSERT_TRUE(alone && alone->pictures.size() == 1);
        EXPECT_EQ(alone->pictures[0].place, (Rect{0, 0, 5, 3}));
        EXPECT_EQ(alone->texture.blocks.size(), 2 * 16u);
    }
}

TEST(Pack, RefusesWhatIsNotSound) {
    const auto picture = [](const char* values) { return "<atlas><picture name='a' " + std::string{values} + "/></atlas>"; };
    // Some rows depend on exact numbers. An offset at the last byte leaves one byte where a mark
    // of two is read. 33 MiB of blanks pack into little but exceed the limit of 32. In the
    // texture's header, byte 4 is the block width, byte 7 the lowest byte of the width, so 0
    // leaves no pixels, and byte 9 its highest, so 1 adds 65536.
    const std::pair<const char*, std::function<void(Sample&)>> faults[] = {
        {"another signature", [](Sample& s) { s.signature = "VNG\1"; }},
        {"another version", [](Sample& s) { s.signature = "VNF\2"; }},
        {"more entries than fit", [](Sample& s) { s.count = 0xFFFFFFFF; }},
        {"an offset beyond the end", [](Sample& s) { s.offset = 0xFFFFFFFF; }},
        {"an offset at the last byte", [](Sample& s) { s.offset = s.bytes().size() - 1; }},
        {"a name with a slash", [](Sample& s) { s.name = "a/b.astc"; }},
        {"a name with a backslash", [](Sample& s) { s.name = "a\\b.astc"; }},
        {"a name that leads up", [](Sample& s) { s.name = "...astc"; }},
        {"a name that is only an extension", [](Sample& s) { s.name = ".astc"; }},
        {"a description that is longer than the pack", [](Sample& s) { s.describedMore = 1 << 20; }},
        {"a description cut short", [](Sample& s) { s.describedMore = -3; }},
        {"a description that inflates without end", [](Sample& s) { s.description.assign(33 << 20, ' '); }},
        {"a description that is no XML", [](Sample& s) { s.description = "<atlas"; }},
        {"a texture that is longer than the pack", [](Sample& s) { s.textureMore = 1 << 20; }},
        {"a texture cut short", [](Sample& s) { s.textureMore = -1; }},
        {"a texture without pixels", [](Sample& s) { s.texture[7] = 0; }},
        {"a texture that is too large", [](Sample& s) { s.texture[9] = 1; }},
        {"blocks of another size", [](Sample& s) { s.texture[4] = 5; }},
        {"a picture outside", [&](Sample& s) { s.description = picture("x='6' y='0' width='3' height='1'"); }},
        {"a picture far outside",
         [&](Sample& s) { s.description = picture("x='2147483647' y='0' width='2147483647' height='1'"); }},
        {"a picture of no size", [&](Sample& s) { s.description = picture("x='0' y='0' width='0' height='1'"); }},
        {"a frame that cuts", [&](Sample& s) {
             // The picture is 3 wide and starts 1 inside its frame, which would have to be 4 wide.
             s.description = picture("x='0' y='0' width='3' height='3' frameX='-1' frameY='0' frameWidth='3' frameHeight='3'");
         }}};
    // Each row damages a fresh sample, so faults don't add up and one can't hide another.
    for (const auto& [what, damage] : faults) {
        Sample sample;
        damage(sample);
        EXPECT_THROW(Pack{sample.bytes()}, std::runtime_error) << what;
    }

    // Cuts the pack at every length from 0 up to one byte less than the whole. The shortest pieces
    // lack the signature and fail as zlib streams; the longest only lack the end of the last
    // texture.
    const Bytes whole = Sample{}.bytes();
    for (std::size_t size = 0; size < whole.size(); ++size)
        EXPECT_THROW((Pack{Bytes(whole.begin(), whole.begin() + std::ptrdiff_t(size))}), std::runtime_error) << size << " bytes";
}

TEST(Pack, IsSplitIntoAFolderOfItsOwnWhereverTheGameLies) {
    const TemporaryFolder place;
    // Both folders and one of the packs have "assets" in their names, so replacing the word
    // anywhere but at the start of the pack's path would give a wrong folder.
    const DataFolder assets{place.path / "my assets"}, data{place.path / "assets kept"};
    for (const std::string pack : {"npc/a", "npc/assets_b"}) {
        // The entry's name has two dots, and only the last part may be lost.
        assets.write("assets/" + pack + ".vmpk", deflate(Sample{.name = "a.b.png"}.bytes()));
        splitVmpk(assets, data, "assets/" + pack + ".vmpk");
        const std::string folder = "temp/" + pack + '/';
        EXPECT_THAT(data.list(folder),
                    testing::ElementsAre(folder + "a.b.xmltex", folder + "fileversion.crc", folder + "背景.tex"));
    }
}
