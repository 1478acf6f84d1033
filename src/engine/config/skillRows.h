/*
 * Typed views of rows in the config tables for skills, buffs and hero magic. Each field's
 * initializer reads its own column by name through the helpers of ConfigRow, so constructing a
 * struct is all the parsing there is. Fields are initialized in the order of their declaration,
 * and some use an earlier one, so moving a field can change what it reads.
 */
#pragma once

#include "engine/config/ConfigTable.h"

// One level of a skill.
struct stMagicBase : ConfigRow {
    int skillid = number("skillid");
    int skilllvl = number("skilllvl");
    std::string name = cell("name");
    // Built from `name`, so it must stay below it.
    std::string magicName = shown(name);
    std::string des = cell("description");
    int magictype = number("magictype");
    int needjob = number("needjob");
    int train = number("train");
    int trainlvl = number("trainlvl");
    int upid = number("upid");
    int upitem = number("upitem");
    int upitemcount = number("upitemcount");
    std::string expStr = cell("expstr");
    int expItemId = number("expitemid");
    std::string activecondition = cell("activecondition");
    bool boself = !cell("boself").empty(); // any text means true, even "0"
    // Follows the same rule as `boself`: any text in the cell means true.
    bool bodeath = !cell("bodeath").empty();
    int dc = number("dc");
    int dcvalue = number("dcvalue");
    // For the skills 1007 and 1008 the type is 1 whatever the table says. The test uses `skillid`,
    // which therefore has to be declared above.
    int dctype = skillid == 1007 || skillid == 1008 ? 1 : number("dctype");
    int maxdis = number("maxdis", 6);
    std::string dis = cell("dis");
    int decmagic = number("decmagic");
    int decmagicrate = number("decmagicrate");
    int magicrate = number("magicrate");
    double coldtime = real("coldtime");
    bool publiccd = flag("publicdc");
    bool canuse = flag("canuse");
    bool isground = flag("isground");
    bool nostart = flag("nostart");
    bool afterstart = flag("afterstart");
    std::string mutuallyexclusive = cell("mutuallyexclusive");
    std::string useitems = cell("useitems");
    int wingskill = number("wingskill");
};

// One level of a buff.
struct stBuffInfoData : ConfigRow {
    int buffid = number("buffid");
    int bufflevel = number("bufflevel");
    std::string buffname = cell("buffname");
    std::string bufftips = cell("bufftips");
    int bufficon = number("bufficon"); // 0: the icon has the number `buffid`
    int bufftype = number("bufftype");
};

// A buff in the HUD's list of buffs.
struct stDrugBuff : ConfigRow {
    int buffid = number("buffid");
    std::string buffname = shown(cell("buffname"));
    std::string bufftips = cell("bufftips");
    int bufftype = number("bufftype");
    bool listed = cell("show") == "0"; // "0" means yes, an empty cell no
};

struct stHeroMagic : ConfigRow {
    int job = number("job");
    int sex = number("sex");
};
