/*
 * Tests the config tables from the file on disk to the typed row. A `Config` test writes small
 * files into a temporary assets folder, then asks `tables()` or the text functions for values and
 * counts lines in the captured log. The files must be written before the first lookup, since the
 * tables are read on the first `getme()`. `SampleConfig` instead loads the default assets of
 * `TestDevice` and checks that the tables agree with each other.
 */
#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "engine/runtime/TestDevice.h"
#include "engine/runtime/log.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::Field;

namespace {
// Sends the log to a file that the test can read.
class KeptLog {
public:
    // `folder` is declared last but is still built before this body runs, so the path exists when
    // the log opens.
    KeptLog() { openLog(folder.path / "log"); }

    std::string all() const { return std::string{asText(Folder{folder.path}.read("log").value())}; }
    // Counts lines, not occurrences: a line that holds the words twice adds 1.
    std::ptrdiff_t count(std::string_view words) const {
        return std::ranges::count_if(Fields<'\n'>{all()}, [&](const std::string& line) { return line.find(words) != line.npos; });
    }

private:
    TemporaryFolder folder;
};

// The assets are only the files that the test writes.
struct Config : testing::Test {
    KeptLog log;
    TemporaryFolder assets;
    // Must stay below `assets`, whose path it takes. Members are built in order of declaration, so
    // `log` is also open before the device starts.
    TestDevice device{assets.path};

    void write(const std::string& file, std::string_view content) {
        ASSERT_TRUE(DataFolder{assets.path}.write("assets/config/" + file, asBytes(content)));
    }
    static const mydb_gamecfg& tables() { return mydb_gamecfg::getme(); }
};
}

TEST_F(Config, CellsAreFoundByNameInFilesAsEditorsLeaveThem) {
    // The file has a byte order mark, a comment, a cell beyond the named columns, a row of empty
    // cells and a row commented out. Only monsters 7 and 9 may remain, and " 9只" must still read
    // as 9.
    write("mydb_monster_tbl.txt", "\xEF\xBB\xBF# monsters\r\n"
                                  "name\tnote\tmonid\tscale\tdressId\r\n"
                                  "野狼_精英\tx\t7\t1500\t3\tbeyond the names\r\n"
                                  "\t\t\r\n"
                                  "#石魔\t\t8\r\n"
                                  "山贼\t\t 9只");
    const auto& monster = tables().monster;
    EXPECT_EQ(monster.size(), 2u);
    EXPECT_EQ(monster(7).showName, "野狼");
    EXPECT_EQ(monster(7).name, "野狼_精英");
    EXPECT_EQ(monster(7).dropid, "");
    // The row of monster 9 ends before this column, so the default of 1000 applies.
    EXPECT_EQ(monster(9).scale, 1000);
    EXPECT_EQ(tables().dressScale(3), 1.5f);
    EXPECT_EQ(tables().dressScale(4), 1.f);
    EXPECT_EQ(monster.find(8), nullptr);
    EXPECT_EQ(monster(8).name, "");
}

TEST_F(Config, MissingAndDamagedFilesAreEmptyTablesLoggedOnce) {
    // The XML breaks off inside the second map. The complete first map must not be used either.
    write("worldmap.xml", "<maps><map id='1'/><map id=");
    EXPECT_EQ(tables().worldMap.size() + tables().gate.size() + tables().gatesOn(1).size(), 0u);
    EXPECT_EQ(log.count("worldmap"), 1);
    // Two tables, `gate` and `gatesOn`, need this file, yet its absence is logged once because it
    // is read once.
    EXPECT_EQ(log.count("mydb_mapgate_tbl"), 1);
}

TEST_F(Config, ATableWithoutItsKeyIsLogged) {
    write("mydb_effect_base_tbl.txt", "effectid\tmaxhp\n5\t10\n6\t20\n"); // this table must have commas instead of tabs
    write("mydb_monster_tbl.txt", "monid\tname\n1\t甲\n");
    tables();
    // Split at commas, the header is one long cell, so no column is called effectid. There are two
    // rows but one log line. The monster file lacks columns too, but it has its key and so isn't
    // logged.
    EXPECT_EQ(log.count("lacks the column effectid"), 1);
    EXPECT_EQ(log.count("lacks the column"), 1);
}

TEST_F(Config, TheEffectTableAndTheMapListsKeepTheirOwnFormats) {
    // The first header cell isn't valid UTF-8. The columns after it must still be found by name.
    write("mydb_effect_base_tbl.txt", "\xC3\xFB,effectid,hpper,maxhp\r\n\xBD\xA3,5,-3,0\r\n\r\n");
    write("worldmap.xml",
          "<maps><map id='1' name='青石镇'/><!-- a copy --><map id='2' fileid='1'/><map id='3' fileid='0'/></maps>");
    EXPECT_EQ(tables().effect(5).hpper, -3);
    EXPECT_EQ(tables().worldMap(1).sName, "青石镇");
    const auto file = [](int id) { return Field(&stWorldMapInfo::nFildId, id); };
    // Map 1 has no fileid and map 3 has 0, so both use their own id. Map 2 uses file 1.
    EXPECT_THAT(std::vector(tables().worldMap.begin(), tables().worldMap.end()), ElementsAre(file(1), file(1), file(3)));
}

TEST_F(Config, EachTableKnowsWhichOfTwinRowsCounts) {
    write("mydb_monster_tbl.txt", "monid\tname\n1\tfirst\n1\tlast\n2\tother");
    write("mydb_item_base_tbl.txt", "id\tname\n1\tfirst\n1\tlast\n2\tother");
    // Both rows have dressid 9. The first gives anchorX as 0 and the second leaves it empty, and
    // these must stay different: 0 is a position, empty is `nullopt`.
    write("clientdb_boss_tbl.txt", "monid\trealmapid\tdressid\tanchorX\tmapid\tX\tY\n1\t2\t9\t0\n2\t1\t9\t\t5\t6\t7");
    EXPECT_EQ(tables().monster(1).name + tables().monster(2).name, "lastother");
    EXPECT_EQ(tables().item(1).name + tables().item(2).name, "firstother");
    EXPECT_EQ(tables().bossShow(9).anchorX, 0);
    EXPECT_EQ(tables().boss(2, 1).anchorX, std::nullopt);
    EXPECT_EQ(tables().boss(2, 1).walkCommand(), "findpoint`5`6`7");
}

TEST_F(Config, RowsAreGroupedByMapWithoutTheUnusedOnes) {
    write("mydb_npcgen_tbl.txt", "npcid\tmapid\tbodel\n9\t1\n2\t1\t1\n3\t2\n4\t1\t0");
    write("clientdb_mapui_config.txt", "id\tmapid\tparam21\n5\t\t1\n100\t7");
    // The rows keep the order of the file, 9 before 4. NPC 2 is dropped for its `bodel` of 1, and
    // NPC 3 is on another map.
    EXPECT_THAT(tables().npcsOn(1), ElementsAre(Field(&stNpcGen::npcid, 9), Field(&stNpcGen::npcid, 4)));
    EXPECT_EQ(tables().npc.find(2), nullptr);
    // An empty mapid reads as 0, so this row is found under map 0. The row with id 100 isn't below
    // 100 and counts as unused.
    EXPECT_EQ(tables().mapUi(0).param[21], 1);
    EXPECT_EQ(tables().mapUi.find(7), nullptr);
}

TEST_F(Config, ItemsAndSkillsAreConvertedAtLoad) {
    write("mydb_item_base_tbl.txt", "id\tnamecolor\tdesc\n1\t6\t!!甲!!\n2\t7\n3");
    write("mydb_magic_tbl.txt", "skillid\tskilllvl\tdctype\tboself\tcanuse\n1007\t1\t2\t0\t2\n1\t1007\t2");
    EXPECT_EQ(tables().item(1).desc, "'甲'");
    EXPECT_EQ(tables().item(1).namecolor, 0xFECB00u);
    // Class 7 is out of range and item 3 has no cell at all. Both get the plain colour.
    for (const int id : {2, 3}) EXPECT_EQ(tables().item(id).namecolor, 0xE9E0C3u);
    const stMagicBase& skill = tables().magic(1007, 1);
    EXPECT_EQ(std::tuple(skill.dctype, skill.boself, skill.canuse, skill.maxdis), std::tuple(1, true, false, 6));
    // The same cell, 2, becomes 1 for skill 1007 but stays 2 for skill 1 at level 1007, so the two
    // keys must not be mixed up.
    EXPECT_EQ(tables().magic(1, 1007).dctype, 2);
}

TEST_F(Config, EachJobHasItsOwnFightSouls) {
    write("fighsoulcfg1.txt", "id\tmaxattk\n1001\t10");
    write("fighsoulcfg3.txt", "id\tmaxattk\n3001\t30");
    // Level 2 has no row, and jobs 0, 4 and -1 have no table. Each gives a blank row with 0
    // instead of failing.
    for (const auto& [job, level, attack] : {std::tuple{1, 1, 10}, {3, 1, 30}, {1, 2, 0}, {0, 1, 0}, {4, 1, 0}, {-1, 1, 0}})
        EXPECT_EQ(tables().fightSoul(job, level).maxattk, attack) << job << ' ' << level;
}

TEST_F(Config, NestedListsBecomeCornersAndDoors) {
    // Map 101 comes twice and its last entry counts. Map 103 has no corners and is left out. Map
    // 102 has an odd number of values, so its last corner gets 0 as y.
    write("string.txt", "section\tindex\ttext\nmapblockpoint\t0\t101#1&1,101#10&20&11&20,,103,102#5&5&6");
    write("mydb_smallmapdoor_tbl.txt", "mapid\tlinkdata\n1\t东门#3#4|西门#5#6|");
    using Corner = stSafeZone::Corner;
    EXPECT_THAT(tables().safeZone(101).corners, ElementsAre(Corner{10, 20}, Corner{11, 20}));
    EXPECT_THAT(tables().safeZone(102).corners, ElementsAre(Corner{5, 5}, Corner{6, 0}));
    EXPECT_EQ(tables().safeZone.find(103), nullptr);
    EXPECT_THAT(tables().minimapDoors(1).m_MapDoor,
                ElementsAre(Field(&stMinimapDoor::name, "东门"), Field(&stMinimapDoor::y, 6)));
}

TEST_F(Config, AMissingTextIsEmptyAndLoggedOnce) {
    write("string.txt", "section\tindex\ttext\nlogin\t-101\t 太旧 #1\nitem\t29010003\t剑\nitem\t1");
    // Held as a reference on purpose: it must stay valid through the 200 lookups below.
    const std::string& kept = text("item", 29010003);
    for (int i = 0; i < 200; ++i) EXPECT_EQ(text("item", 1 + i % 100) + text("Login", -101), "");
    EXPECT_EQ(kept + text("login", -101), "剑 太旧 #1");
    EXPECT_EQ(log.count("Login -101"), 1);
    // Items 2 to 100 make 99 entries and "Login -101" is one more, since section names are
    // case-sensitive. The second round of lookups adds nothing.
    EXPECT_EQ(log.count("missing"), 100); // the entry that exists but is empty isn't logged
}

TEST_F(Config, ATableInAnotherEncodingIsLoggedOnce) {
    const std::string wolf = "\xC0\xC7"; // in GBK
    write("mydb_monster_tbl.txt", "monid\tname\n1\t" + wolf + "\n2\t" + wolf + "\n");
    write("worldmap.xml", "<?xml version='1.0' encoding='GBK'?><maps><map id='1' name='" + wolf + "'/></maps>");
    write("auction.txt", "{\"a\": \"" + wolf + "\"}");
    // A replacement character that is itself valid UTF-8 must not count as a wrong encoding, so
    // three files are logged and not four.
    write("mydb_npcgen_tbl.txt", "npcid\tname\n1\t狼\uFFFD\n"); // sound
    tables();
    getObject("auction");
    EXPECT_EQ(log.count("isn't UTF-8"), 3);
}

TEST_F(Config, EntriesAreReadAsNumbersListsAndJson) {
    write("string.txt", "section\tindex\ttext\na\t1\t1010,,7#25\na\t2\t0\na\t3\t{\"n\":\"4\"}");
    // The list ends at "#", so 25 isn't part of it, and the empty place between the commas gives
    // no 0.
    EXPECT_THAT(textNumbers("a", 1), ElementsAre(1010, 7));
    EXPECT_THAT(textNumbers("a", 9), ElementsAre());
    // An entry that holds 0 counts as present. The fallback is for missing entries.
    EXPECT_EQ(textNumber("a", 2, 900), 0);
    EXPECT_EQ(textNumber("a", 9, 900), 900);
    for (const int id : {1010, 7, 25}) EXPECT_TRUE(textHoldsId("a", 1, id)) << id;
    // An id must match a whole number: 10 and 101 are only parts of 1010, and 5 is the end of 25.
    for (const int id : {10, 101, 0, 5}) EXPECT_FALSE(textHoldsId("a", 1, id)) << id;
    EXPECT_EQ(textJson("a", 3).number("n"), 4);
    EXPECT_TRUE(textJson("a", 1).isNull());
}

TEST(SampleConfig, IsWholeAndNamesOnlyWhatExists) {
    const KeptLog log;
    const TestDevice device;
    const auto& tables = mydb_gamecfg::getme();
    EXPECT_EQ(log.all(), "");
    // Without this, an empty gate table would let the next loop pass without checking anything.
    ASSERT_GT(tables.gate.size(), 0u);
    for (const auto& gate : tables.gate) EXPECT_TRUE(tables.worldMap.find(gate.dstmapid)) << gate.id;
    // A map whose file has no row gets a blank one, whose width of 0 fails here.
    for (const auto& map : tables.worldMap) EXPECT_GT(tables.mapInfo(map.nFildId).pwidth, 0) << map.nID;
    for (const auto& zone : tables.safeZone) EXPECT_TRUE(tables.worldMap.find(zone.mapid)) << zone.mapid;
    for (const auto& monster : tables.monster)
        for (const auto& drop : Fields<'#'>{monster.dropid}) EXPECT_TRUE(tables.item.find(leadingInt(drop))) << drop;
}

TEST_F(Config, AFileIsFoundWhateverItsEnding) {
    write("auction.Xml", "\xEF\xBB\xBF{\"a\": \"7\"}");
    write("auction2.txt", "{\"a\": ");
    EXPECT_EQ(getObject("auction").number("a"), 7);
    for (const char* name : {"auction2", "auct"}) EXPECT_TRUE(getObject(name).isNull()) << name;
    // The path is a prefix of all three names, so a count of 2 also shows that "auction" was read
    // without a complaint.
    EXPECT_EQ(log.count("assets/config/auct"), 2);
}
