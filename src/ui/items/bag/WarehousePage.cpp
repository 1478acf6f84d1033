/*
 * Draws the warehouse page from the item store. The grid is built when the page first shows; from
 * then on, opening the page or a change of the store leads through `redraw` to refreshStore().
 */
#include "ui/items/bag/WarehousePage.h"

#include "engine/component/Q8TouchSheet.h"
#include "engine/network/TcpSock.h"
#include "game/script/orders.h"

namespace items {

WarehousePage::WarehousePage(Q8Dialog& frame) : Page(frame, {.name = "warehouse"}) {
    get<Q8Button>(63).onTap([] {
        if (ItemStore::getme().warehouse().size() > 0) order(SHItemArrangeEncoder{});
    });
    redraw.on(ItemStore::getme().changed);
}

void WarehousePage::onFirstShow() {
    sheetContents.setSize(404, 2020);
    get<Q8TouchSheet>(60).addChild(sheetContents);
    cells.emplace(sheetContents, TYPE_STORE, CellGrid::Shape{ItemStore::MAX_STORE_ITEM_NUM, 4, {101, 102}, {12, 12}});
}

void WarehousePage::onShow() { redraw.now(); }

void WarehousePage::refreshStore() {
    // `cells` has no value before onFirstShow(), and the store can change earlier than that.
    if (!isShown()) return;
    ItemStore& store = ItemStore::getme();
    store.requestStoreItems(); // sends a request only once per login
    cells->show(store.warehouse());
    get<Q8Label>(61).setText(formatText("%d / %d", store.warehouse().size(), ItemStore::MAX_STORE_ITEM_NUM));
}

}
