#pragma once

#include "game/creatures/CreatureManager.h"
#include "game/map/MapView.h"
#include "game/scene/CreatureView.h"

// Call it once, at the start, after `startCreatures`. Each map that is drawn then gets a scene and takes touches.
void startScene();

// Shows all creatures on the map: a view for each creature, the camera on the main player, and the tap marker. The scene
// updates itself in every frame and needs no call.
class WorldScene : public One<WorldScene, Lifetime::map> {
public:
    WorldScene();

    // Who is under a point of the stage: a player before others, of equals the one in front, the main player last. 0: nobody.
    CreatureId pick(Point onStage) const;
    bool inTouch(CreatureId, Point onStage) const;

    void attachToMainPlayer(DisplayObject& mark) { mine->attach(mark); }
    void attachTo(CreatureId, DisplayObject& mark); // does nothing while that creature has no view

    // The rules of single maps.
    void hidePlayerGuild(bool on) { change(props.hidePlayerGuild, on); }     // the main player's stays
    void hidePlayerHeadTop(bool on) { change(props.hidePlayerHeadTop, on); } // titles
    void showTowerPlaces(bool on) { change(props.showTowerPlaces, on); }     // a ring under each guard post
    void carryTreasure(CreatureId carrier, int seconds);                     // carrier 0: nobody carries it

private:
    void follow();
    void change(bool& rule, bool on);
    void redoLooks();

    MapView& map = MapView::getme();
    CreatureManager& creatures = CreatureManager::getme();
    SceneProps props;
    std::unique_ptr<CreatureView> mine = CreatureView::of(MainPlayer::getme(), props);
    std::vector<std::unique_ptr<CreatureView>> others;
    bool othersAreShown = false; // since the server has confirmed the main player's arrival
    PictureLoop tapMarker{"mainclick_", 200ms};
    Scope scope;
};
