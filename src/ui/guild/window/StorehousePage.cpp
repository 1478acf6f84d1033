/*
 * Fills one sheet with the bag's items that can be donated and another with the guild's store, and
 * recycles stored equipment up to a chosen level. The store's content passes the two filters into
 * `shownItems`, which both the second sheet and the recycling read, so the recycling is offered
 * just what the player sees. A change of the bag redraws the first sheet alone, and only while the
 * page is shown.
 */
#include "ui/guild/window/StorehousePage.h"

#include "game/creatures/MainPlayer.h"
#include "game/guild/OwnGuild.h"
#include "game/items/ItemStore.h"
#include "game/script/notice.h"

namespace guild {

namespace {

constexpr struct { int button, level; } recyclingLevels[]{{605, 69}, {606, 79}, {607, 89}};

}

StorehousePage::StorehousePage(Q8Dialog& frame) : Page(frame, {.name = "storehouse"}), CurSelectLvl(recyclingLevels[0].level) {
    for (Q8CheckBox* filter : {&ismyJob, &isCanBuy})
        filter->onTap([this] {
            // Only notes the change. The new filter takes effect when the store's answer reaches
            // `showStorehouse`, which also clears the flag.
            isFilterNew = true;
            GuildStore::onGetGuildPackLst(*this);
        });
    wireRecycling();
    listen(GuildStore::getme().listed, [this] { showStorehouse(); });
    listen(items::ItemStore::getme().changed, [this] {
        if (isShown()) ownRedraw.request();
    });
}

void StorehousePage::open() {
    get<Q8Panel>(121).show();
    ownRedraw.now();
    // Emptied before the store is asked again, so that items of an earlier visit can't be recycled
    // while the answer is on its way.
    shownItems.clear();
    storehouse.show(shownItems);
    SetHuishouInit();
    offerRecycling();
    GuildStore::onGetGuildPackLst(*this);
}

void StorehousePage::showMybaglst() {
    std::vector<items::stItem> offered;
    std::ranges::copy_if(items::ItemStore::getme().bag(), std::back_inserter(offered), canBeDonated);
    own.show(offered);
}

void StorehousePage::showStorehouse() {
    const MainPlayer& player = MainPlayer::getme();
    StoreFilter filter;
    if (ismyJob.selected()) filter.job = player.nJob();
    if (isCanBuy.selected()) filter.points = player.m_GuildJF.get();

    shownItems.clear();
    for (const items::stItem& item : GuildStore::getme().content())
        if (filter.passes(item)) shownItems.push_back(item);
    storehouse.show(shownItems);
    // A new filter starts the list at its top. Other news of the store causes no jump here.
    if (std::exchange(isFilterNew, false)) storehouse.scrollToTop();
    SetHuishouInit();
}

// Recycling

void StorehousePage::wireRecycling() {
    constexpr int recycleButton = 602;
    recyclingButton.onTap([this] { recyclingPanel.toggle(); });
    get<Q8Button>(recycleButton).onTap([this] { recycle(); });
    for (const auto& choice : recyclingLevels)
        get<Q8Button>(choice.button).onTap([this, level = choice.level] {
            CurSelectLvl = level;
            SetHuishouInit();
        });
    listen(OwnGuild::getme().positionChanged, [this] { offerRecycling(); });
}

void StorehousePage::offerRecycling() {
    recyclingButton.setVisible(runsTheGuild(OwnGuild::position()));
    // A player who loses the position while the panel is open mustn't keep it.
    if (!recyclingButton.visible()) recyclingPanel.hide();
}

void StorehousePage::SetHuishouInit() {
    constexpr int levelLabel = 598, countLabel = 599, valueLabel = 604;
    constexpr Colour chosenGlow{0xFFC247};
    for (const auto& [button, level] : recyclingLevels)
        get<Q8Button>(button).glow = level == CurSelectLvl ? std::optional{chosenGlow} : std::nullopt;

    const RecycleChoice choice{shownItems, CurSelectLvl};
    get<Q8Label>(levelLabel).formatText(toText(CurSelectLvl) + "级以下装备");
    get<Q8Label>(countLabel).formatText(choice.ids.size());
    get<Q8Label>(valueLabel).formatText(choice.value);
}

void StorehousePage::recycle() const {
    // Chosen again from the same items and level as the labels in `SetHuishouInit`, so they
    // announce what is sent.
    const RecycleChoice choice{shownItems, CurSelectLvl};
    if (choice.ids.empty()) notice("无可回收装备");
    else choice.send();
}

}
