/*
 * Turns the text cells of the item, effect, use-tip, attire and fight-soul tables into typed
 * fields. The work happens while a row is built: each field's initialiser asks the `ConfigRow`
 * base for a column by its name, so there is no separate parsing step. Fields are initialised in
 * order of declaration, which matters where one is made from another. The two colour functions are
 * defined in rows.cpp, and `stItemBase` uses one of them as it loads.
 */
#pragma once

#include "engine/config/ConfigTable.h"

// Quality 1 and all numbers outside 1 to 6 give the plain colour, so callers need no range check.
u32 getQualityColor(int quality);
// Takes the text of the cell, not a number. An empty cell, "7" and "06" all give the plain colour.
u32 itemNameColor(std::string_view colorClass); // "1" to "6"

// If two rows have the same id, `mydb_gamecfg::item` keeps the first.
struct stItemBase : ConfigRow {
    int id = number("id");
    std::string name = cell("name");
    // Must stay below `name`, which has to be built before it is read here.
    std::string showname = shown(name);
    // The cell holds a class, the field the finished colour: "6" becomes 0xFECB00.
    u32 namecolor = itemNameColor(cell("namecolor"));
    // The file writes an apostrophe as "!!", so "!!甲!!" becomes "'甲'". `desc2` is taken as it
    // stands.
    std::string desc = replaceAll(cell("desc"), "!!", "'");
    std::string desc2 = cell("desc2");
    int type = number("type");
    int subtype = number("subtype");
    int typeex = number("typeex");
    int quality = number("quality");
    int level = number("level");
    int wearlvl = number("wearlvl");
    int rebirthlvl = number("rebirthlvl");
    int job = number("job");
    int sex = number("sex");
    int price = number("price");
    int maxcount = number("maxcount");
    int icon = number("icon");
    int looks = number("looks");
    int colorType = number("colorType");
    // The column has a shorter name than the field, so search the data for "itemcolor".
    int goditemcolor = number("itemcolor");
    int upgradeid = number("upgradeid");
    int suitid = number("suitid");
    int effectid1 = number("effectid1");
    int effectid2 = number("effectid2");
    int effectid3 = number("effectid3");
    int coldtime = number("coldtime");
    int donatevalue = number("donatevalue");
    int recexp1 = number("recexp1");
    int recexp2 = number("recexp2");
    int recvxufu = number("recvxufu");
    int bmcid = number("bmcid");
    int bmsid = number("bmsid");
    int bmcnum = number("bmcnum");
    int unsplit = number("unsplit");
    bool batchuse = flag("batchuse");

    // Job 3 and every number other than 1 and 2 get `effectid3`. An effect id of 0 is returned as
    // it is, without trying the other two.
    int getEffectId(int ofJob) const { return ofJob == 1 ? effectid1 : ofJob == 2 ? effectid2 : effectid3; }
};

// The properties that an item adds.
struct stItemEffect : ConfigRow {
    // The key of `mydb_gamecfg::effect`. This file has commas between its cells, so it is loaded
    // with `TableFormat::commas`; read with the wrong separator, the header has no such column and
    // the table lacks its key.
    int effectid = number("effectid");
    int effectid1 = number("effectid1");
    int maxhp = number("maxhp");
    int maxmp = number("maxmp");
    int maxattack = number("maxattack");
    int minattack = number("minattack");
    int maxdc = number("maxdc");
    int mindc = number("mindc");
    int maxmc = number("maxmc");
    int minmc = number("minmc");
    int maxsc = number("maxsc");
    int minsc = number("minsc");
    int maxac = number("maxac");
    int minac = number("minac");
    int maxmac = number("maxmac");
    int minmac = number("minmac");
    int hit = number("hit");
    int hitratio = number("hitratio");
    int dodge = number("dodge");
    int dodgeratio = number("dodgeratio");
    int crit = number("crit");
    int critratio = number("critratio");
    int atkcrit = number("atkcrit");
    int critresi = number("critresi");
    int critresiratio = number("critresiratio");
    int lucky = number("lucky");
    int hpresume = number("hpresume");
    int mpresume = number("mpresume");
    int movespeed = number("movespeed");
    int palsyratio = number("palsyratio");
    int palsyresiratio = number("palsyresiratio");
    int coattackpower = number("coattackpower");
    int damageadd1 = number("damageadd1");
    int damagereduce1 = number("damagereduce1");
    int damageadd2 = number("damageadd2");
    int damagereduce2 = number("damagereduce2");
    int damageadd3 = number("damageadd3");
    int damagereduce3 = number("damagereduce3");
    int damageaddmon = number("damageaddmon");
    int damagereducemon = number("damagereducemon");
    int damageaddboss = number("damageaddboss");
    int damagereduceboss = number("damagereduceboss");
    int damageaddhero = number("damageaddhero");
    int damagereducehero = number("damagereducehero");
    int innervalue = number("innervalue");
    int innerrefresh = number("innerrefresh");
    int innerresiharm = number("innerresiharm");
    int finaldamageadd = number("finaldamageadd");
    int finaldamagereduce = number("finaldamagereduce");
    int critadd2boss = number("critadd2boss");
    int atkcritadd2boss = number("atkcritadd2boss");
    int coatkreduce = number("coatkreduce");
    int critreduce = number("critreduce");
    int angerrestore = number("angerrestore");
    int coattk2monster = number("coattk2monster");
    int coattk2player = number("coattk2player");
    int coattlvl = number("coattlvl");
    // May be negative: a cell of -3 stays -3.
    int hpper = number("hpper");
};

// Tells when the game offers to use an item.
struct stItemUseTip : ConfigRow {
    int id = number("id"); // of the item
    int itemcnt = number("itemcnt");
    int limitcnt = number("limitcnt");
    int showcnt = number("showcnt");
    bool canauto = flag("canauto");
    bool isHero = flag("isHero");
};

// Three fields differ in name from their columns: `star` comes from "maxstar", `dressId` from
// "dressid" and `dressId2` from "fdressid".
struct stAttireData : ConfigRow {
    int id = number("id");
    std::string name = cell("name");
    int type = number("type");
    int star = number("maxstar");
    std::string desc = cell("desc");
    std::string desc2 = cell("desc2");
    int dressId = number("dressid");
    int dressId2 = number("fdressid");
    int icon = number("icon");
};

// Each job has a file of its own with these rows. Where there is no row for a level,
// `mydb_gamecfg::fightSoul` gives a blank one, so its values are 0.
struct stFightSoul : ConfigRow {
    // Job 3 with a sum of 12 has the id 3012. The sum must stay below 1000, or the id would run
    // into the range of the next job.
    int id = number("id"); // job x 1000 + the sum of all soul levels
    int minattk = number("minattk");
    int maxattk = number("maxattk");
    int mindef = number("mindef");
    int maxdef = number("maxdef");
    int minmdef = number("minmdef");
    int maxmdef = number("maxmdef");
    int aminattk = number("aminattk");
    int amaxattk = number("amaxattk");
    int amindef = number("amindef");
    int amaxdef = number("amaxdef");
    int aminmdef = number("aminmdef");
    int amaxmdef = number("amaxmdef");
};
