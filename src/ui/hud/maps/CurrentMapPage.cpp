/*
 * Shows the preview picture of the player's map with the map's name and his cell, and turns taps
 * on the picture into walks. `onShow` asks for the picture, and whether it comes at once or later,
 * it goes through `layOut`, which builds the overlay of marks and walker. The overlay exists only
 * while a picture is laid out on the shown page, so its presence tells the tap handler that the
 * scale is known.
 */
#include "ui/hud/maps/CurrentMapPage.h"

#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/PlayerController.h"
#include "game/hud/Hud.h"
#include "game/items/ItemStore.h"
#include "game/items/ItemUse.h"
#include "game/map/MapPack.h"
#include "game/map/gamemap.h"
#include "game/script/notice.h"

namespace hud {

namespace {

const std::string& noRandomTeleportItem() { return text("system", 173); }
const std::string& noWalkPossible() { return text("system", 174); }

}

CurrentMapPage::Overlay::Overlay(MapScale scale, const Atlases& atlases)
    : scale(scale), marks(gamemap::getme().m_nMapID, scale, atlases), walker(scale, atlases) {
    // Both lie above the picture, which is what listens for taps. If they took touches, a tap on a
    // mark or a dot wouldn't start a walk.
    marks.touchable = false;
    walker.touchable = false;
}

CurrentMapPage::CurrentMapPage(Q8Dialog& frame) : Page(frame, {.name = "map"}) {
    panel.addChild(sheet);
    sheet.addChild(picture);
    mapName.growRight();
    mapName.setNativeFilter(Q8Filter::nameNativeFilter);
    coordinates.setNativeFilter(Q8Filter::nameNativeFilter);

    listen(picture.touched, [this](const Touch& touch) {
        // The touch counts where it ends, even beside the picture, so the cell may lie outside the
        // map.
        if (touch.phase == Touch::ended && overlay) walkTo(overlay->scale.cellAt(touch.in(picture)));
    });
    teleport.onTap([this] { teleportAtRandom(); });
    listen(MainPlayer::getme().moved, [this] { writeCell(); });
}

void CurrentMapPage::onShow() {
    writeName();
    writeCell();
    const AtlasHandle file = AssetManager::getme().loadPicture(MapPack::previewPath(gamemap::getme().m_nMapFileID));
    // An empty first result ends at the check in `layOut`, and the callback then brings the late
    // texture to the same method.
    layOut(awaited.ask(file, file.name(), [this](TextureRef late) { layOut(std::move(late)); }));
}

void CurrentMapPage::layOut(TextureRef texture) {
    const stMapInfo& info = mydb_gamecfg::getme().mapInfo(gamemap::getme().m_nMapFileID);
    // `MapScale` is built from the map's size, so a map without one gets no overlay, and taps on
    // it do nothing.
    if (!texture || info.pwidth <= 0 || info.pheight <= 0) return;

    picture.setTexture(std::move(texture));
    const Point size{picture.width(), picture.height()};
    sheet.setPosition(std::floor((panel.width() - size.x) / 2), std::floor((panel.height() - size.y) / 2));
    // `emplace` destroys an earlier overlay first. The walker is added after the marks, so that
    // the figure and the dots lie on top.
    overlay.emplace(MapScale{size, {float(info.pwidth), float(info.pheight)}}, panel.atlases());
    sheet.addChild(overlay->marks);
    sheet.addChild(overlay->walker);
}

void CurrentMapPage::writeName() {
    mapName.setPlainText(gamemap::getme().m_szMapName + Hud::getme().floorName.get());
    // The label grows to the right, so it is moved after each change of text to keep its right
    // edge at the end of the row.
    if (const Q8Component* row = mapName.host()) mapName.setX(row->width() - mapName.width());
}

void CurrentMapPage::writeCell() {
    const MapCell cell = MainPlayer::getme().cell();
    coordinates.setText(formatText("X:%d Y:%d", cell.x, cell.y));
}

void CurrentMapPage::walkTo(MapCell cell) {
    const MapRoute::Result way = PlayerController::getme().goTo({gamemap::getme().m_nMapID, cell});
    if (way == MapRoute::Result::impossible) notice(noWalkPossible());
}

void CurrentMapPage::teleportAtRandom() {
    if (const auto* item = items::ItemStore::getme().getbasestItem(items::RANDOM_TRANS_ITEM))
        items::ItemUse::getme().useItem(*item);
    else notice(noRandomTeleportItem(), teleport);
}

}
