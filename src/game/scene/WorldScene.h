#pragma once

#include "game/creatures/CreatureManager.h"
#include "game/map/MapView.h"
#include "game/scene/CreatureView.h"

// Call it once, at the start, after `startCreatures`. Each map that is drawn then gets a scene and takes touches.
void startScene();

// Shows the creatures on the map and the tap marker, and keeps the camera on the main player. It updates itself.
class WorldScene : public One<WorldScene, Lifetime::map> {
public:
    WorldScene();

    // Returns the creature under a point of the stage, or 0. Other players come first, the main player comes last, and before him
    // his hero and his pets.
    CreatureId pick(Point onStage) const;
    bool inTouch(CreatureId, Point onStage) const;

    void attachToMainPlayer(DisplayObject& mark) { mine->attach(mark); }
    void attachTo(CreatureId, DisplayObject& mark); // does nothing while that creature has no view

    // Rules of certain maps.
    void hidePlayerGuild(bool on) { change(props.hidePlayerGuild, on); }     // but not the main player's
    void hidePlayerHeadTop(bool on) { change(props.hidePlayerHeadTop, on); } // hides titles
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
    bool othersAreShown = false; // true after the server has confirmed the main player's arrival
    PictureLoop tapMarker{"mainclick_", 200ms};
    Scope scope;
};
