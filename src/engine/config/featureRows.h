#pragma once

#include "engine/config/ConfigTable.h"

// A step of a tutorial. The rows of one tutorial have the same id.
struct stGuideStep : ConfigRow {
    int id = number("id");
    int guidetype = number("guidetype"); // 1 an arrow, 2 a bubble
    std::string dialog = cell("dialog");
    std::string compType = cell("compType");
    std::string compIndex = cell("compIndex"); // its form depends on compType: see Target.h and `spotOf` in game/guide
    int width = number("width");
    int height = number("height");
    std::string arrow = cell("arrow");
    std::string text = cell("text");
    bool global = flag("global");
    bool isforce = flag("isforce");
    bool showCp = flag("showCp");
    int nextid = number("nextid");
    int questid = number("questid");
    int qstatue = number("qstatue");
    int nextqstype = number("nextqstype");
    int complete = number("complete");
    int specsign = number("specsign");
    int bohideshow = number("bohideshow");
    bool bostop = flag("bostop");
    bool boguaji = flag("boguaji");
    // If compType is "touchsheet", the step points at the cell with this item.
    int itemid1 = number("itemid1"); // for a warrior
    int itemid2 = number("itemid2"); // for a mage
    int itemid3 = number("itemid3"); // for a taoist
};

// A feature that opens at a certain level, and its announcement.
struct stNewFunction : ConfigRow {
    int id = number("id");
    std::string img = cell("img");
    std::string dis = cell("dis");
    int tuilv = number("tuilv"); // from this level, the HUD shows the feature as coming soon; -1: never
    int openlv = number("openlv");
    int opencond = number("opencond"); // a hero's feature is announced only if the character is at least this many days old
    bool bohero = flag("bohero");
    bool botocenter = flag("botocenter");
    int guideid = number("guideid");
    std::string Uixmls = cell("Uixmls"); // the icon flies to a control in this dialog; empty: in the HUD
    std::string typestr = cell("typestr");
    std::string comid = cell("comid");
};

struct stQuestChoice : ConfigRow {
    int id = number("id");                     // of the quest
    int createDay = number("createDay");       // the last day of the offer, counted from the character's creation; -1: no limit
    int openseverDay = number("openseverDay"); // the same, counted from the server's opening
    std::string name = cell("name");
    std::string lua = cell("lua"); // the request that its button sends
};

struct stDailyCharge : ConfigRow {
    int id = number("id");
};

struct stYunActive : ConfigRow {
    int type = number("type");
    int index = number("index");
};

struct stRewardHall : ConfigRow {
    int serId = number("serId");
};
