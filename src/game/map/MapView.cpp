/*
 * Stacks the picture and the layers in one container, then moves that container against the camera
 * so that the seen part of the map lands on the stage.
 */
#include "game/map/MapView.h"

#include "engine/display/Stage.h"

MapView::MapView() {
    for (DisplayObject* layer : std::initializer_list<DisplayObject*>{
             &m_MapAnimaSprite, &m_SafeAniSprite, &BaseCreatureShadow, &m_DeadCretatureLayer.layer(), &g_GroundMagicSprite,
             &g_LayerMagicSprite, &groundItems, &groundItemNames, &m_CretatureLayer.layer(), &BaseCreatureNameBg,
             &BaseCreatureName, &BaseCreatureBlood, &spellsAbove})
        world.addChild(*layer);
    world.touchable = false;
}

void MapView::show(int fileId, Point mapSize, TextureRef preview) {
    world.addChildAt(tiles.emplace(fileId, mapSize, std::move(preview)), 0);
    Stage::getme().gamemap.addChild(world);
    // A `follow` that came before there was a picture only stored its point, so the camera is set
    // up from it now.
    follow(followed);
}

void MapView::follow(Point feet) {
    followed = feet;
    if (!tiles) return;
    const Stage& stage = Stage::getme();
    const MapCamera camera{feet, {tiles->width(), tiles->height()}, {stage.StageWidth, stage.StageHeight}};
    sight = camera.seen;
    world.setPosition(shake.x - sight.x, shake.y - sight.y);
    tiles->look(camera);
}
