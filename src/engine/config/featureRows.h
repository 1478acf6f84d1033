#pragma once

#include "engine/config/ConfigTable.h"

// The rows of one id are the steps of one guide.
struct stGuideStep : ConfigRow {
    int id = number("id");
    int guidetype = number("guidetype"); // 1 an arrow, 2 a bubble
    std::string dialog = cell("dialog");
    std::string compType = cell("compType");
    std::string compIndex = cell("compIndex"); // an id, or a text whose form depends on compType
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
    int itemid1 = number("itemid1"); // the ware that a "touchsheet" step points a warrior at
    int itemid2 = number("itemid2"); // a mage
    int itemid3 = number("itemid3"); // a taoist
};

// The preview of a function that opens later.
struct stNewFunction : ConfigRow {
    int id = number("id");
    std::string img = cell("img");
    std::string dis = cell("dis");
    int tuilv = number("tuilv"); // shown from this level on; -1: never
    int openlv = number("openlv");
    int opencond = number("opencond"); // days since the role was made
    bool bohero = flag("bohero");
    bool botocenter = flag("botocenter");
    int guideid = number("guideid");
    std::string Uixmls = cell("Uixmls"); // the dialog of the control that it flies to; empty: the HUD
    std::string typestr = cell("typestr");
    std::string comid = cell("comid");
};

struct stQuestChoice : ConfigRow {
    int id = number("id");                     // of the quest
    int createDay = number("createDay");       // -1: no limit
    int openseverDay = number("openseverDay"); // -1: no limit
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
