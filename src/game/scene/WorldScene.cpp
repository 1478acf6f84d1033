/*
 * Keeps a view for the main player and for the other creatures on a map, and updates them whenever
 * drawing is due. A listener that lives for the whole run creates the scene each time a map has
 * been drawn. The creature manager's events add and remove views, and `follow` moves the views,
 * the camera and the tap marker. When a setting or a map rule changes, nothing is redrawn here:
 * the creatures are marked and their looks are redone later.
 */
#include "game/scene/WorldScene.h"

#include "game/creatures/PlayerController.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/scene/MapAnimations.h"
#include "game/scene/WorldTouch.h"
#include "game/settings/UserSettings.h"

namespace {

struct SceneStarter : One<SceneStarter, Lifetime::run> {
    SceneStarter() {
        // WorldScene and MapAnimations live as long as one map, so asking for them after each
        // drawing creates them for the new map.
        scope.listen(MapLoader::getme().drawn, [] {
            WorldTouch::getme(); // creates the scene too
            MapAnimations::getme();
        });
    }
    Scope scope;
};

// Just the settings that change looks. Comparing them keeps a switch for sound from redoing every
// figure.
auto whatIsHidden(const stUserSettingsEndecoder& s) {
    return std::array{s.boBlockOtherplayer, s.boBlockguildplayer, s.boBlockplayerTitle, s.boBlockHero,
                      s.boBlockMonster,     s.boCloseWing,        s.boCloseDress};
}

}

void startScene() { SceneStarter::getme(); }

WorldScene::WorldScene() {
    MagicInfo::getme(); // so that the table is read now, not in the first fight
    map.m_SafeAniSprite.addChild(tapMarker);
    scope.listen(creatures.added, [this](BaseCreature& creature) {
        // Creatures that come earlier are left out, because `follow` later takes them from the
        // manager. So none of them gets two views.
        if (othersAreShown) others.push_back(CreatureView::of(creature, props));
    });
    scope.listen(creatures.removing, [this](const BaseCreature& creature) {
        std::erase_if(others, [&](const auto& view) { return &view->creature == &creature; });
    });
    scope.listen(creatures.drawingDue, [this](Milliseconds) { follow(); });
    scope.listen(UserSettings::getme().changed, [this](const stUserSettingsEndecoder& before) {
        if (whatIsHidden(before) != whatIsHidden(settinginfo())) redoLooks();
    });
    scope.every(CreatureView::tickTime, [this] {
        for (const auto& view : others) view->tick();
    });
    follow(); // loads the main player's pictures behind the loading screen
}

void WorldScene::follow() {
    // Runs once per scene, in the first update after the map is ready, and catches up on those who
    // arrived before.
    if (!othersAreShown && gamemap::getme().boisready) {
        othersAreShown = true;
        for (BaseCreature* player : creatures.NowProcessPlayer()) others.push_back(CreatureView::of(*player, props));
        for (BaseCreature* creature : creatures.NowProcessCreature()) others.push_back(CreatureView::of(*creature, props));
    }
    mine->follow();
    for (const auto& view : others) view->follow();
    map.follow(mine->creature.feet());

    const std::optional<MapCell>& marked = PlayerController::getme().tapMarker();
    tapMarker.setVisible(marked.has_value());
    if (marked) tapMarker.setPosition(centreOfCell(*marked));
}

CreatureId WorldScene::pick(Point onStage) const {
    const Point at = map.toMap(onStage);
    // The highest rank wins, and true ranks above false. A strange player at y 200 beats a strange
    // monster at y 300, and both beat the main player's pet. Among equals the larger y wins, which
    // is further down.
    const auto rank = [](const BaseCreature& c) { return std::tuple{!c.belongsToMainPlayer(), c.isPlayer(), c.drawPoint().y}; };
    const BaseCreature* best = nullptr;
    for (const auto& view : others)
        if (view->inTouch(at) && (!best || rank(view->creature) >= rank(*best))) best = &view->creature;
    // The main player is asked last, so a creature that overlaps him can still be picked.
    return best ? best->id() : mine->inTouch(at) ? mine->creature.id() : 0;
}

bool WorldScene::inTouch(CreatureId id, Point onStage) const {
    // `mine` isn't among the others, so the main player's id gives false.
    return std::ranges::any_of(others,
                               [&](const auto& view) { return view->creature.id() == id && view->inTouch(map.toMap(onStage)); });
}

void WorldScene::attachTo(CreatureId id, DisplayObject& mark) {
    for (const auto& view : others)
        if (view->creature.id() == id) view->attach(mark);
}

void WorldScene::carryTreasure(CreatureId carrier, int seconds) {
    props.treasure = carrier != 0 ? std::make_unique<TreasureBox>(carrier, seconds) : nullptr;
    // The carrier may be out of sight. The box is kept then, and there is no plate to mark.
    if (BaseCreature* creature = creatures.find(carrier)) creature->mark(BaseCreature::plateChanged);
}

void WorldScene::change(bool& rule, bool on) {
    // `exchange` stores the new value and returns the old one, so setting a rule to what it
    // already is costs nothing.
    if (std::exchange(rule, on) != on) redoLooks();
}

void WorldScene::redoLooks() {
    mine->creature.mark(BaseCreature::lookChanged);
    for (const auto& view : others) view->creature.mark(BaseCreature::lookChanged);
}
