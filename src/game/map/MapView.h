#pragma once

#include "game/map/DepthRows.h"
#include "game/map/MapTiles.h"

// The current map on the stage: its picture, the layers above the picture, and the camera. Positions are in map pixels. Objects
// that outlive the map must add their pictures to the next MapView. Nothing in it takes touches.
class MapView : public One<MapView, Lifetime::map> {
public:
    MapView();

    // Bottom to top, above the picture.
    Container m_MapAnimaSprite; // gates and other animations of the ground
    Container m_SafeAniSprite;  // markers, such as where the player tapped
    Container BaseCreatureShadow;
    DepthRows m_DeadCretatureLayer{2};
    Container g_GroundMagicSprite; // spells that lie on the ground
    Container g_LayerMagicSprite;  // the part of a spell that lies behind the creatures
    Container groundItems;
    Container groundItemNames;
    DepthRows m_CretatureLayer{3};
    Container BaseCreatureNameBg;
    Container BaseCreatureName;
    Container BaseCreatureBlood; // floating numbers
    Container spellsAbove;

    // Call it again whenever the creature changes its cell, dies or is revived.
    void AddDrawCreature(DepthRowMember& body, MapCell cell, bool dead) {
        (dead ? m_DeadCretatureLayer : m_CretatureLayer).add(body, cell);
    }

    // `feet`: the centre of the main player's cell, plus the part of a step that he has walked.
    void follow(Point feet);
    Point shake; // shifts the whole view, from the next `follow` on
    Point feet() const { return followed; }
    const Rect& seen() const { return sight; }
    Point toMap(Point onStage) const { return world.toLocal(onStage); }
    Point toStage(Point onMap) const { return world.toGlobal(onMap); }
    MapCell GetPosMouseToTile(Point onStage) const { return cellAtPixel(toMap(onStage)); } // may lie outside the map

    void show(int fileId, Point mapSize, TextureRef preview);
    bool complete() const { return tiles && tiles->complete(); }

private:
    Container world;
    std::optional<MapTiles> tiles;
    Point followed;
    Rect sight;
};
