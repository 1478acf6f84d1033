#pragma once

#include "engine/runtime/Scope.h"
#include "game/creatures/PlayerActions.h"
#include "game/map/MapRoute.h"

// Moves the main player by joystick, by a finger on the world, or to a cell or an NPC on any map. Needs a main player.
class PlayerController : public One<PlayerController, Lifetime::role> {
public:
    PlayerController();

    void joystick(int direction); // 0 to 7; stays until `joystickReleased`
    void joystickReleased();

    // A finger on the world. `on` is the creature under it; 0: none.
    void touchDown(MapCell, CreatureId on = 0);
    void touchHeld(MapCell);             // call it every frame, because the map moves under a resting finger
    void touchLifted(CreatureId on = 0); // the walk goes on to the finger's last cell
    void touchCancelled();               // like `touchLifted`, but visits no NPC
    Signal<> tapped;                     // a creature was touched, and is the target now

    MapRoute::Result goTo(MapRoute::Destination); // also through gates; while a map loads, the walk waits
    void goToNpc(int npcId);
    void stop(); // after the current step

    // An order of the player that may have to wait. `obey` calls it immediately, or as soon as the player is on the map, and then
    // in each frame until it returns true. A new order replaces the previous one with the same `Wish`. `takeOver`, death and a lost
    // connection drop all orders, but the joystick leaves an attack that was tapped in the last half second.
    using Order = std::function<bool()>;
    enum class Wish { skill, blow, flight };
    // `blow` is an attack while the character walks past, `flight` a teleport.
    void obey(Wish, Order);
    bool awaits(Wish wish) const { return bool(orders[std::size_t(wish)]); }
    bool isFree() const;                               // no action runs, and the pauses after the last attack and cast are over
    bool isSteered() const { return stick || finger; } // while true, an order must not move the character

    // Ends automatic play, the walk (except for `minimap`) and all orders, and drops the target. Call it before `goToNpc` or
    // `plan` if the player has ordered the walk. `goTo` and touches call it themselves.
    enum class TakeOver { joystick, secondTap, minimap, order };
    void takeOver(TakeOver reason);
    Signal<TakeOver> takenOver;

    bool isWalking() const { return waypoint || !route.m_APathList.empty(); }
    const std::optional<MapCell>& tapMarker() const { return marker; } // the goal of a walk that a touch began
    bool walksOnceReady() const; // a map is loading, and the player will walk when it is ready

    void removeTapMarker() { marker.reset(); }
    bool seeksNpcOn(int map) const;
    bool seeksNpc() const { return soughtNpc != 0; }
    void forgetNpc() { soughtNpc = 0; } // the walk goes on, but ends in no visit

    void update(); // call it once a frame, after `MainPlayer::update`

    // For automatic play. `beforeWalk` is emitted in each frame in which the player can act and no order waits. Then follows
    // `beforeStep` if there is a path to walk, else `afterWalk`.
    struct Pass {
        bool ended = false;   // a listener has acted; nothing more happens in this frame
        bool picking = false; // the path leads to a ground item, so the visit to an NPC waits
    };
    Signal<Pass&> beforeWalk;
    Signal<Pass&> beforeStep;
    Signal<Pass&> afterWalk;
    bool fightsAutomatically = false; // set by automatic play
    // Set by automatic play when the player has tapped an order. Until then a step by joystick drops only the target, because he may
    // be lifting his thumb.
    Milliseconds outlastsStepsUntil{};

    // Unlike `goTo` and `stop`, these change only the path.
    MapRoute::Result plan(MapRoute::Destination);
    void dropPath();

    void enteredMap();
    void stageReady();
    void replan();  // plans the current walk anew from the player's cell
    void refused(); // drops the path after a refused step

private:
    bool mayWalk() const; // also true while the map loads
    bool canAct() const;
    void tryOrders();
    void steer();
    void endAllElse(TakeOver reason);
    void onTouch(const BaseCreature& target);
    void followFinger();
    void AutoTargetting();
    void chooseWaypoint();
    void stepToWaypoint();
    bool visitIfNear();
    void planWayToNpc();
    void stepOffNpc();
    void endWalk();

    MainPlayer& player = MainPlayer::getme();
    PlayerActions& actions = PlayerActions::getme();
    MapRoute& route = MapRoute::getme();

    std::optional<int> stick;
    std::optional<MapCell> finger;
    bool fingerIsFollowed = false; // the path leads to it
    CreatureId touched = 0;
    std::array<Order, 3> orders;
    std::array<Milliseconds, 3> obeyedAt{}; // when each of them was given

    std::optional<MapCell> waypoint, marker;
    std::optional<MapRoute::Destination> postponed;
    int soughtNpc = 0;
    struct Visit {
        int npc;
        Milliseconds at;
    };
    std::optional<Visit> unheardVisit; // until the server has heard it, or he has begun something else
    Scope scope;
};
