/*
 * Tests the joining of tables on plain strings, and the assembling of a world on real files in a
 * temporary folder. The first tests call joined(), which names its parts "first" and "second" so
 * that error messages can be checked for their place. The others lay out the features a and b with
 * write() and paint(), then call assemble(). That builds a new World each time, so only the files
 * and the ledger carry over between runs.
 */
#include "assemble/World.h"

#include <cairo.h>
#include <gmock/gmock.h>
#include <unistd.h>

#include <fstream>

namespace {
namespace fs = std::filesystem;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::ThrowsMessage;
using testing::UnorderedElementsAre;

// A skill is known by id and level together, so one id may have a row for each level.
const TableRules sampleRules = readTableRules("# keys\nskills.txt tabs id level\neffects.txt commas id\nmaps.xml xml id\n");

std::string joined(const std::string& table, const std::string& first, const std::string& second) {
    return joinTable(sampleRules.at(table), {{"first", first}, {"second", second}});
}

TEST(JoinTable, EachPartNamesItsOwnColumnsAndMayRepeatARow) {
    // The second part orders its columns differently and ends its lines with \r\n. Its row for
    // fire is the same as the first part's and is dropped. Its other row has no name, so an empty
    // cell stays before the 5.
    EXPECT_EQ(joined("skills.txt", "id\tlevel\tname\n# a comment\n1\t1\tfire\t\n\n",
                     "cost\tname\tlevel\tid\r\n\tfire\t1\t1\r\n5\t\t2\t1"),
              "id\tlevel\tname\tcost\n1\t1\tfire\n1\t2\t\t5\n");
}

TEST(JoinTable, ACommaTableBecomesGB2312) {
    // The last two bytes are 中 in GB2312.
    EXPECT_EQ(joined("effects.txt", "id,hp\n1,5\n", "id,name\n2,中\n"), "id,hp,name\n1,5\n2,,\xD6\xD0\n");
}

TEST(JoinTable, XmlEntriesJoinTheirSections) {
    // The entry with id 1 in <b> is no repeat of the one in <a>, because the path belongs to the
    // key. The order of attributes doesn't matter.
    std::string table =
        joined("maps.xml", "<m><a><x id='1' n='p'/></a></m>", "<m><b><x id='1'/></b><a><x n='p' id='1'/><x id='2'/></a></m>");
    // Line breaks and indents aren't tested. Removing all spaces also joins the tag and its
    // attribute, hence "<xid".
    std::erase(table, '\n');
    std::erase(table, ' ');
    EXPECT_THAT(table, testing::EndsWith(R"(<m><a><xid="1"n="p"/><xid="2"/></a><b><xid="1"/></b></m>)"));
}

TEST(JoinTable, FaultsAreToldWithTheirPlace) {
    const struct {
        const char *table, *first, *second, *message;
    } cases[]{
        {"skills.txt", "id\tlevel\tname\n1\t1\ta", "id\tlevel\tname\n\n1\t1\tb",
         "second:3: the key id=1 level=1 has another value in first:2"},
        {"skills.txt", "id\tlevel\tname\n1\t1\ta\n1\t1", "", "first:3: the key"},
        {"skills.txt", "", "1\t2\tno head", "second:1: the first line must name the column id"},
        {"effects.txt", "", "id,id", "named twice"},
        {"effects.txt", "", "id,name\n1,a,b", "second:2: more cells"},
        {"effects.txt", "", "id,name\n1,😀", "second: not UTF-8, or"},
        {"maps.xml", "<m><x id='1' n='p'/></m>", "<m><x id='1' n='q'/></m>",
         "second: the key /m/x id=1 has another value in first"},
        {"maps.xml", "<m><x id='1'><y/></x></m>", "<m><x id='1'><z/></x></m>", "another value"},
        {"maps.xml", "<m/>", "<other/>", "the root must be <m>"},
        {"maps.xml", "<m/>", "<m><x></m>", "second: "},
    };
    for (const auto& each : cases)
        EXPECT_THAT([&] { joined(each.table, each.first, each.second); },
                    ThrowsMessage<std::runtime_error>(HasSubstr(each.message)));
}

class Assembling : public testing::Test {
protected:
    ~Assembling() override { fs::remove_all(root); }

    fs::path prepared(const std::string& file) const {
        fs::create_directories((root / file).parent_path());
        return root / file;
    }
    void write(const std::string& file, const std::string& text = "") const { std::ofstream{prepared(file)} << text; }
    // The same size gives the same picture again, so a test that needs a changed one passes
    // another size.
    void paint(const std::string& file, int size = 8) const {
        cairo_surface_t* black = cairo_image_surface_create(CAIRO_FORMAT_RGB24, size, size);
        cairo_surface_write_to_png(black, prepared(file).c_str());
        cairo_surface_destroy(black);
    }
    std::vector<fs::path> assemble() const {
        World world{sampleRules};
        for (const char* feature : {"a", "b"}) {
            world.addFeature(root / feature);
            world.addPictures(root / feature / "painted");
        }
        return world.write(root / "world", root / "ledger");
    }

    // The process id keeps test programs that run at the same time apart.
    const fs::path root = fs::temp_directory_path() / ("assemble_test_" + std::to_string(getpid()));
};

TEST_F(Assembling, OnlyWhatChangedIsMadeAgainAndNothingLingers) {
    write("a/ui/bag.Xml", "{}");
    // Lies in neither ui/ nor config/, so it mustn't turn up below.
    write("a/answers/bag.txt");
    // Both features draw for itemicons, and their pictures end up in one pack.
    paint("a/painted/itemicons/one.png");
    paint("b/painted/itemicons/two.png");
    paint("b/painted/ui_b/one.png");
    paint("b/painted/icon/blood/one.png");
    paint("b/painted/magic/magic_1/1/one.png");
    paint("b/painted/assets/icon/loose.png.png");
    EXPECT_THAT(assemble(),
                UnorderedElementsAre("assets/ui/bag.Xml", "assets/res_and/itemicons.vmpk", "assets/res_and/textures/ui_b.vmpk",
                                     "assets/icon/blood.vmpk", "assets/res_and/magic/magic_1.vmpk", "assets/icon/loose.png"));
    // The file is written anew with the same content. Fingerprints ignore the time, so nothing is
    // due.
    paint("b/painted/ui_b/one.png");
    EXPECT_THAT(assemble(), IsEmpty());

    paint("b/painted/ui_b/one.png", 12);
    // The ledger still lists this pack, but a missing file is made again all the same.
    fs::remove(root / "world/assets/icon/blood.vmpk");
    EXPECT_THAT(assemble(), UnorderedElementsAre("assets/res_and/textures/ui_b.vmpk", "assets/icon/blood.vmpk"));

    fs::remove_all(root / "a");
    // Without the first feature the layout is deleted and itemicons is made again with two.png
    // alone. Both count as changed.
    EXPECT_THAT(assemble(), UnorderedElementsAre("assets/ui/bag.Xml", "assets/res_and/itemicons.vmpk"));
    EXPECT_FALSE(fs::exists(root / "world/assets/ui/bag.Xml"));
    EXPECT_TRUE(fs::exists(root / "world/assets/res_and/itemicons.vmpk"));
}

TEST_F(Assembling, WhatALinkLeadsToIsLeftAlone) {
    write("a/ui/bag.Xml", "{}");
    write("own/theirs.txt");
    for (const char* link : {"world", "world/assets"}) {
        // Removes the link of the round before, not the folder behind it.
        fs::remove_all(root / "world");
        fs::create_directory_symlink(root / "own", prepared(link));
        EXPECT_THAT([&] { assemble(); }, ThrowsMessage<std::runtime_error>(HasSubstr((root / link).string() + " is a link")));
        // Only theirs.txt is there: nothing was deleted or added.
        EXPECT_EQ(std::distance(fs::directory_iterator{root / "own"}, {}), 1);
    }
}

TEST_F(Assembling, AForeignWorldHidesTheSamplesControlsButNotWhatLiesInThem) {
    // Control 3 is marked and gets a new id, which its child 1 must follow. Control 2 lies in 1,
    // which isn't marked, so it keeps its parentid.
    write("a/ui/bag.Xml", R"({"dialog":{"controls":[{"id":3,"sample":1},{"id":1,"parentid":3},{"id":2,"parentid":1}]}})");
    write("a/config/words.txt", "words");
    assemble();
    World world{sampleRules};
    world.addFeature(root / "a");
    // The second build must cope with the links that the first one left.
    for (int build = 1; build <= 2; ++build) world.writeForeign(root / "foreign", root / "world");
    EXPECT_EQ(contentOf(root / "foreign/assets/ui/bag.Xml"),
              R"({"dialog":{"controls":[{"id":100000003,"sample":1},{"id":1,"parentid":100000003},{"id":2,"parentid":1}]}})");
    EXPECT_EQ(contentOf(root / "foreign/assets/config/words.txt"), "words");
}

TEST_F(Assembling, WhatTheCodeSetsIsANumberThatNobodyOverlooks) {
    // The "?" in the title must stay, since only a rect is filled in.
    write("a/ui/bag.Xml", R"({"dialog":{"rect":"0,?,9,9","controls":[{"id":1,"rect":"?,?,40,60","title":"?"}]}})");
    assemble();
    EXPECT_EQ(contentOf(root / "world/assets/ui/bag.Xml"),
              R"({"dialog":{"rect":"0,7777,9,9","controls":[{"id":1,"rect":"7777,7777,40,60","title":"?"}]}})");
}

TEST_F(Assembling, AControlOfTheSamplesOwnNeedsAnIdAboveAllOthers) {
    // The highest id of the others is 8, so 9 is allowed and 5 is not.
    write("a/ui/bag.Xml", R"({"dialog":{"controls":[{"id":5,"sample":1},{"id":9,"sample":1},{"id":8}]}})");
    EXPECT_THAT([&] { assemble(); }, ThrowsMessage<std::runtime_error>(HasSubstr("bag.Xml: control 5 ")));
}

TEST_F(Assembling, NothingIsDoneAgainUntilAFileIsNewerOrGone) {
    write("a/ui/bag.Xml");
    write("b/ui/mail.Xml");
    std::set<std::string> traces;
    // insert() tells whether these traces are new. The last place is no file at all and must do no
    // harm.
    const auto differs = [&] { return traces.insert(tracesOf({root / "a", root / "b/ui/mail.Xml", "--features"})).second; };
    EXPECT_TRUE(differs());
    EXPECT_FALSE(differs());
    // An hour ahead differs surely, even where file times are coarse.
    fs::last_write_time(root / "b/ui/mail.Xml", fs::file_time_type::clock::now() + std::chrono::hours{1});
    EXPECT_TRUE(differs());
    fs::remove(root / "a/ui/bag.Xml");
    EXPECT_TRUE(differs());
}

TEST_F(Assembling, TwoFilesOfOneNameFail) {
    // The first two share the name bag despite their endings, the next are a table without a rule,
    // and the last two lead to the same place in ui_base.vmpk. The files can be empty, because the
    // clash is found before any picture is read.
    for (const auto& [first, second] : {std::pair{"a/ui/bag.Xml", "b/ui/bag.xml"},
                                        {"a/config/unlisted.txt", "b/config/unlisted.txt"},
                                        {"a/painted/ui_base/one.png", "b/painted/textures/ui_base/one.png"}}) {
        fs::remove_all(root);
        write(first);
        write(second);
        EXPECT_THAT([&] { assemble(); }, ThrowsMessage<std::runtime_error>(testing::AllOf(HasSubstr(first), HasSubstr(second))));
    }
}
}
