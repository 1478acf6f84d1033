#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8CheckBox.h"
#include "engine/component/Redraw.h"
#include "game/guild/GuildStore.h"
#include "ui/guild/window/ItemSheet.h"
#include "ui/widgets/InnerPanel.h"

namespace guild {

// The equipment that the player can donate, and the guild's storehouse. The items' tips have the buttons to donate or take them.
class StorehousePage final : public Page {
public:
    explicit StorehousePage(Q8Dialog& frame);

    void open();

private:
    void onShow() override { ownRedraw.request(); } // the bag may have changed while the page was hidden
    void showMybaglst();
    void showStorehouse();

    void wireRecycling();
    void offerRecycling();
    void SetHuishouInit();
    void recycle() const;

    ItemSheet own{get<Q8TouchSheet>(136), items::TYPE_GUILDBAG, /*leastPositions=*/60};
    ItemSheet storehouse{get<Q8TouchSheet>(137), items::TYPE_GUILDSTORE, /*leastPositions=*/120};
    Q8CheckBox& ismyJob = get<Q8CheckBox>(561);
    Q8CheckBox& isCanBuy = get<Q8CheckBox>(562);
    Q8Button& recyclingButton = get<Q8Button>(608);
    InnerPanel recyclingPanel{*this, 594, {597}};
    Redraw ownRedraw{*this, [this] { showMybaglst(); }};

    std::vector<items::stItem> shownItems; // the storehouse's items that have passed the filters
    bool isFilterNew = false;              // a filter has changed, and the storehouse doesn't show it yet
    int CurSelectLvl;
};

}
