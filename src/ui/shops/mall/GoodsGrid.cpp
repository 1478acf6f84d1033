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
    price.setHVAlign("left");
    price.setAutoSize(TextField::horizontal);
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
    : sheet(mall.get<Q8TouchSheet>(88)), cells(lines, mall.get<Q8Panel>(39), {.columns = 3, .pitch = {326, 172}}) {
    lines.setSize(sheet.width(), sheet.height());
    sheet.setMoveEnable(false);
    sheet.addChild(lines);
}

void GoodsGrid::clear() {
    making.stop();
    cells.clear();
    goods.clear();
}

void GoodsGrid::list(std::vector<stMallItem> listed) {
    constexpr std::size_t cellsInView = 12, cellsPerFrame = 3;
    if (listed.size() < cells.size()) clear();
    goods = std::move(listed);
    for (std::size_t i = 0; i < cells.size(); ++i) cells[i].setWare(goods[i]);
    making = lines.everyFrame([this] { makeCells(cellsPerFrame); });
    if (cells.empty()) makeCells(cellsInView);
}

void GoodsGrid::makeCells(std::size_t most) {
    for (const std::size_t end = std::min(cells.size() + most, goods.size()); cells.size() < end;) {
        const std::size_t place = cells.size();
        mallitemcell& cell = cells.add();
        cell.setWare(goods[place]);
        cell.get<Q8Button>(44).onTap([this, place] { chosen(goods[place]); });
    }
    if (cells.size() == goods.size()) making.stop();
}

mallitemcell* GoodsGrid::cellOf(int itemId) const {
    const auto cell = std::ranges::find(cells, itemId, &mallitemcell::CurItemid);
    return cell == cells.end() ? nullptr : &*cell;
}

}
