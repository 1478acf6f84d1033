#pragma once

#include "engine/runtime/Scope.h"
#include "game/creatures/PlayerActions.h"
#include "game/map/MapRoute.h"

// Turns what the player wants into the main player's steps: the joystick, a finger on the world, and walks to a cell or an NPC on any
// map. When it can, it begins the step within the call, so the next frame on screen shows it. Needs a main player.
class PlayerController : public One<PlayerController, Lifetime::role> {
public:
    PlayerController();

    void joystick(int direction); // 0 to 7; held until it is released
    void joystickReleased() { stick.reset(); }

    // A finger on the world: the cell under it, and the creature that it hit, if any.
    void touchDown(MapCell, CreatureId on = 0);
    void touchHeld(MapCell);             // Call it every frame, since the map moves under a resting finger
    void touchLifted(CreatureId on = 0); // the walk goes on to the finger's last cell
    void touchCancelled();               // like `touchLifted`, but visits no NPC
    Signal<> tapped;                     // a creature was touched, and is the target now

    MapRoute::Result goTo(MapRoute::Destination); // also through gates; waits until the map has been entered
    void goToNpc(int npcId);                      // walks there and visits it
    void stop();                                  // after the running step

    // For an order of the player's that may have to wait: it is called at once and then in each frame, before the next step and all
    // automatic play, until it returns true. Each kind (a skill, an attack while walking past, a teleport) keeps only its last order. A walk goes on
    // meanwhile, but a new walk by hand drops all orders, and so do death and a lost connection.
    using Order = std::function<bool()>;
    enum class Wish { skill, blow, flight };
    void obey(Wish, Order);
    bool awaits(Wish wish) const { return bool(orders[std::size_t(wish)]); }
    bool isFree() const;                               // no step or attack is running, and the pause after the last one is over
    bool isSteered() const { return stick || finger; } // by joystick or finger, so an order must not walk elsewhere

    // The player takes the character back from automatic play, and drops his target and all orders. The walk ends too, unless the
    // minimap has just begun it. Call it before anything else that sends the character elsewhere.
    enum class TakeOver { joystick, secondTap, minimap, order };
    void takeOver(TakeOver reason);
    Signal<TakeOver> takenOver;

    bool isWalking() const { return waypoint || !route.m_APathList.empty(); } // along a path
    const std::optional<MapCell>& tapMarker() const { return marker; }        // the goal of a walk that a touch began
    bool walksOnceReady() const; // a map is loading, and the player will walk as soon as it is ready

    void removeTapMarker() { marker.reset(); }
    bool seeksNpcOn(int map) const;
    bool seeksNpc() const { return soughtNpc != 0; }
    void forgetNpc() { soughtNpc = 0; } // the walk goes on, but ends in no visit

    void update(); // call it once a frame, after `MainPlayer::update`

    // For automatic play, which is in a library that uses this one. Whenever the player is free to act and no order waits, a pass emits
    // `beforeWalk`, and then `beforeStep` if the path leads on, else `afterWalk`.
    struct Pass {
        bool ended = false;   // a listener has acted, and nothing more happens in this pass
        bool picking = false; // the path leads to a ground item; the visit to an NPC waits
    };
    Signal<Pass&> beforeWalk;
    Signal<Pass&> beforeStep;
    Signal<Pass&> afterWalk;          // no path is left
    bool fightsAutomatically = false; // automatic play sets it; the first touch of the ground then only warns

    // Unlike `goTo` and `stop`, these change nothing but the path.
    MapRoute::Result plan(MapRoute::Destination);
    void dropPath();

    // Called when the server's messages arrive.
    void enteredMap();
    void stageReady();
    void replan();  // after a jump that keeps the walk going, or when cells have been blocked
    void refused(); // a step was refused: the path is dropped, and planned anew to an NPC, a quest's place or a held finger

private:
    bool mayWalk() const; // if the map isn't ready yet, the walk waits for it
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
    std::optional<MapCell> finger; // held on the ground
    bool fingerIsFollowed = false; // the path leads to it
    CreatureId touched = 0;
    std::array<Order, 3> orders; // by wish

    std::optional<MapCell> waypoint, marker;
    std::optional<MapRoute::Destination> postponed;
    int soughtNpc = 0;
    Scope scope;
};
