/*
 * Keeps an icon and a name label on the map for the items on the ground. The constructor
 * subscribes to additions and removals, then shows what lies there already. Both ways lead through
 * `show`, and a removal erases the entry that it made, found by the item's address.
 */
#include "game/items/ground/GroundView.h"

#include "engine/config/mydb_gamecfg.h"
#include "engine/runtime/text.h"
#include "game/map/MapView.h"
#include "game/map/gamemap.h"

namespace items {

GroundView::GroundView() {
    GroundItems& ground = GroundItems::getme();
    scope.listen(ground.added, [this](const stMapItem& item) { show(item); });
    scope.listen(ground.removing, [this](const stMapItem& item) { shown.erase(&item); });
    // The signals report only later changes, so the items that are already there need this pass.
    for (const stMapItem& item : ground.all()) show(item);
}

void GroundView::show(const stMapItem& item) {
    constexpr Point labelSize{100, 18};
    const stItemBase& row = mydb_gamecfg::getme().item(item.nID);
    const Point centre = centreOfCell(item.cell);
    auto& [icon, label] = shown[&item];

    icon.setTexture(AssetManager::getme().getTexture(formatText("dropout_%d", row.icon)));
    icon.setPosition(centre - Point{icon.width() / 2, icon.height() / 2});
    icon.setAlpha(gamemap::getme().alphaOn(item.cell));
    MapView::getme().groundItems.addChild(icon);

    label.setSize(labelSize.x, labelSize.y);
    label.setFormat({.size = 16, .colour = Colour{row.namecolor}});
    label.setOutline(Outline{});
    label.setText(item.szname());
    // Centred sideways, with the bottom edge on the cell's centre: for a centre of (200, 300) the
    // label starts at (150, 282).
    label.setPosition(centre - Point{labelSize.x / 2, labelSize.y});
    MapView::getme().groundItemNames.addChild(label);
}

}
