/*
 * Lights the gates of the current map and loops the pictures of gates and ground animations.
 * `chooseGates` runs at construction, when the player moves and when the marks change. It asks
 * `gateShouldPlay` about each gate and puts the animation into the map's layer or takes it out,
 * and being in that layer is what counts as playing. The atlas is requested when an animation is
 * first shown and stays with it after it stops.
 */
#include "game/scene/MapAnimations.h"

#include "engine/config/mydb_gamecfg.h"
#include "engine/display/AssetManager.h"
#include "engine/runtime/SystemUtil.h"
#include "game/creatures/MainPlayer.h"
#include "game/map/MapCamera.h"
#include "game/map/MapView.h"
#include "game/map/gamemap.h"
#include "game/map/mapIds.h"

namespace {

constexpr int gateSight = 20; // cells
constexpr Point eventGateShift{-10, -30};

bool isTimedMaze(int map) { return map >= 4100 && map <= 4109; }

Point placeOfGate(const stMapGate& gate) {
    return centreOfCell({gate.sx, gate.sy}) + (gate.srcmapid == mapIds::event ? eventGateShift : Point{});
}

}

bool gateShouldPlay(const stMapGate& gate, MapCell player, bool isPlaying) {
    // Comes before the rules of the maps, so distance also puts out a maze gate that is playing.
    // 20 steps are still near enough, 21 are not.
    if (!gate.boshow || player.stepsTo({gate.sx, gate.sy}) > gateSight) return false;
    if (gate.srcmapid == mapIds::event) return GateMarks::getme().isShowMapGate;
    // A maze gate that is lit stays lit after its index has left `gateHash`, until it is hidden or
    // out of sight.
    if (isTimedMaze(gate.srcmapid)) return isPlaying || GateMarks::getme().gateHash.get().contains(gate.scriptidx);
    return true;
}

MapAnimation::MapAnimation(Frames frames, Point centre) : frames(std::move(frames)) { setPosition(centre); }

void MapAnimation::showainmation() {
    if (isPaly() || frames.prefix.empty()) return;
    MapView::getme().m_MapAnimaSprite.addChild(*this);
    // Exists from the second showing on, if the pictures have come. Before that, `takePictures`
    // starts the loop.
    if (loop) loop->restart();
    if (atlas) return;
    atlas = AssetManager::getme().loadTextureFromVmpk(SystemUtil::platformAsset(formatText("map/ani/%s.vmpk", frames.pack)));
    atlas.whenArrived(scope, [this] { takePictures(); });
}

void MapAnimation::takePictures() {
    std::vector<TextureRef> pictures;
    for (int number = 1; number <= frames.count; ++number)
        pictures.push_back(atlas.texture(frames.prefix + std::to_string(number)));
    loop.emplace(pictures, frames.interval);
    loop->restart();
    addChild(*loop);
}

MapAnimations::Gate::Gate(const stMapGate& row)
    : row(row), animation({.pack = "mapani", .prefix = "mapani0_", .count = 4, .interval = 160ms}, placeOfGate(row)) {}

MapAnimations::MapAnimations() {
    // A gate keeps a reference to its row, so the rows must outlive it. The deque doesn't move its
    // elements when it grows, which matters because the layer and the loading callback point to
    // them.
    for (const stMapGate& row : mydb_gamecfg::getme().gatesOn(gamemap::getme().m_nMapID)) gates.emplace_back(row);

    GateMarks& marks = GateMarks::getme();
    scope.listen(marks.isShowMapGate.changed, [this](bool) { chooseGates(); });
    scope.listen(marks.gateHash.changed, [this](const std::set<int>&) { chooseGates(); });
    scope.listen(MainPlayer::getme().moved, [this] { chooseGates(); });
    // The listeners report changes alone, so the first choice is made here.
    chooseGates();
}

void MapAnimations::chooseGates() {
    for (Gate& gate : gates) {
        if (gateShouldPlay(gate.row, MainPlayer::getme().cell(), gate.animation.isPaly())) gate.animation.showainmation();
        else gate.animation.stopPlay();
    }
}

void MapAnimations::setMapAni(MapCell cell, std::string framePrefix, int frameCount) {
    onGround.emplace_back(MapAnimation::Frames{"jizhanguangquan", std::move(framePrefix), frameCount, 100ms}, centreOfCell(cell));
}

void MapAnimations::addMapAnima() {
    // Animations that already play are left as they are, so calling it again after another
    // `setMapAni` starts just the new ones.
    for (MapAnimation& animation : onGround) animation.showainmation();
}
