/*
 * Joins the four rune pages into one tabbed dialog. They share one set of rune lists, and the
 * washing and suits pages also watch the same essence, which a server message with code 1 updates.
 */
#pragma once

#include "ui/equipment/runes/RuneEquipPage.h"
#include "ui/equipment/runes/RuneRecyclePage.h"
#include "ui/equipment/runes/RuneSuitsPage.h"
#include "ui/equipment/runes/RuneWashPage.h"
#include "ui/widgets/HintBadges.h"

namespace equipment {

class RuneDialog final : public Q8Dialog, public One<RuneDialog> {
public:
    RuneDialog();

private:
    enum TabButton { equipTab = 153, washTab = 2, recycleTab = 6, suitsTab = 111 };

    void onShow() override;
    void landOnHint() override;
    void takeEssence(i64 held) { essence = held; }

    /* `essence` and `lists` must stay above the pages, which receive them in their initialisers. */
    Watched<i64> essence;
    RuneLists lists{*this};
    RuneEquipPage equip{*this, lists};
    RuneWashPage wash{*this, lists, essence};
    RuneRecyclePage recycle{*this, lists};
    RuneSuitsPage suits{*this, lists, essence};
    Q8Tab& tab = get<Q8Tab>(1);
    Pages pages{tab, {{equipTab, equip}, {washTab, wash}, {recycleTab, recycle}, {suitsTab, suits}}};
    /* The order matters: if both tabs have an entry, the washing tab is the one opened. */
    HintBadges badges{*this, "fw", {{washTab, "jh"}, {recycleTab, "hs"}}};
    Redraw refill{*this, [this] { lists.fill(); }};
};

}
