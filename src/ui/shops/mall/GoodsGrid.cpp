/*
 * Fills the mall's grid a few cells at a time and passes a tapped ware on through `chosen`. A cell
 * remembers what it shows, so a ware that looks the same isn't drawn again.
 */
#include "ui/shops/mall/GoodsGrid.h"

#include "engine/display/Q8Filter.h"
#include "game/shops/purchases.h"

namespace shops {

namespace {
auto looksOf(const stMallItem& ware) {
    return std::tuple{ware.itemId(), ware.price(), ware.costType(), ware.count(), ware.light()};
}
}

mallitemcell::mallitemcell(const Q8Component& pattern) : Row(pattern) {
    itemName.setNativeFilter(Q8Filter::nameNativeFilter);
    price.growRight();
    cell.setPosition(10, 52);
    cell.setBgImage("shop_tex_h", "1");
}

void mallitemcell::setWare(const stMallItem& ware) {
    if (shown && looksOf(*shown) == looksOf(ware)) return;
    shown = ware;
    const items::stItem item{.dwBaseID = ware.itemId(), .dwCount = ware.count()};
    itemName.setText(item.showname(), Colour{item.row().namecolor});
    get<Q8Panel>(42).setBgImage(std::string{picturesOf(ware.costType()).mall}, "1");
    price.setText(toText(ware.price()));
    cell.setItemIdandCount(ware.itemId(), ware.count());
    if (ware.light() > 0) cell.showEffect(ware.light());
}

GoodsGrid::GoodsGrid(Q8Dialog& mall)
    : lines(mall.get<Q8TouchSheet>(88)),
      cells(lines, mall.get<Q8Panel>(39), {.eachFrame = 3, .atOnce = 12}, {.columns = 3, .pitch = {326, 172}}) {}

void GoodsGrid::list(const std::vector<stMallItem>& goods) {
    // The lambda copies the vector because cells are also filled in later frames, when the
    // caller's may be gone: 12 at once, then 3 a frame.
    cells.show(goods.size(), [this, goods](mallitemcell& cell, std::size_t index) {
        cell.setWare(goods[index]);
        // Set even if setWare has returned early, since two wares can look the same and differ in
        // a field that looksOf leaves out.
        cell.get<Q8Button>(44).setOnTap([this, ware = goods[index]] { chosen(ware); });
    });
}

mallitemcell* GoodsGrid::cellOf(int itemId) const {
    return cells.findShown([itemId](const mallitemcell& cell) { return cell.CurItemid() == itemId; });
}

}
