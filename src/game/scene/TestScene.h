#pragma once

#include "engine/display/AssetManager.h"
#include "game/creatures/TestCreatures.h"
#include "game/scene/WorldScene.h"
#include "game/settings/UserSettings.h"

// TestCreatures with pictures and sounds. Its map also takes touches.
class TestScene : public TestCreatures {
public:
    TestScene() : TestCreatures(startScene) {
        UserSettings::getme().change([](auto& settings) { settings.boEfMusic = true; });
        settle();
    }

    // Passes frames until all requested pictures are shown.
    void settle() {
        pass(2 * frameTime);
        passUntil([] { return !AssetManager::getme().busy() && MapView::getme().complete(); });
        pass(frameTime);
    }

    static Point onStage(MapCell cell) { return MapView::getme().toStage(centreOfCell(cell)); }
    static Point onStage(const BaseCreature& creature) { return MapView::getme().toStage(creature.drawPoint()); } // near its feet
};
