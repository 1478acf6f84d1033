#pragma once

#include "game/creatures/PlayerController.h"

namespace combat {

void installAutoPlay(); // call it once, at the start: each new main player then gets an `AutoPlay` and its helpers

// What the main player does automatically. Screens and quests switch these modes; `AutoPass` acts on them. They outlast a lost
// connection. Needs a main player.
class AutoPlay : public One<AutoPlay, Lifetime::role> {
public:
    AutoPlay();

    enum class Status { none, walking, fighting }; // what the HUD shows
    Status status() const { return current; }
    void setStatus(Status);
    void StopautoRoad(); // ends the status `walking`, but not the walk
    Signal<> changed;    // the status, the hunt or the automatic attack

    // Who has ordered what he is doing. `nobody`: the server has led him to monsters, or nothing was ordered yet.
    enum class Giver { nobody, player, mainQuest, loopQuest, eliteQuest };
    Giver giver() const { return errand.giver; }
    void setGiver(Giver); // call it only for a new order, not for what carries one out: a script, a flight, a gate
    Signal<> ordered;     // somebody has given an order

    // Replaces his current task as a whole, so that nothing of the previous one stays. Also drops the target; to end a walk, call
    // `PlayerController::stop`.
    void begin(Giver);
    // Takes him on to monsters or to a place, in the course of the same order. He goes on hunting and fetching items.
    void lead(std::vector<std::string> prey = {}, std::optional<MapRoute::Destination> place = {});
    bool isIdle() const;

    // The hunt is automatic fighting: one enemy after the other.
    bool m_boAutoHoot() const { return errand.hunts; }
    void SetAutoAttack(bool force = false); // toggles the hunt; `force` switches it on even if no enemy is near
    void stopAutoAttack();                  // ends the hunt and drops the target; `m_boAutoAttack` stays as it is
    void switchByHand();
    Signal<> switchedByHand;

    // The automatic attack: he fights the monsters of the hunt list, or without a list those that he meets on a walk.
    bool m_boAutoAttack() const { return errand.attacks; }
    void setAttacking(bool);
    const std::vector<std::string>& m_sFindMonster() const { return errand.prey; } // the hunt list, by name
    void seek(std::vector<std::string> monsters) { errand.prey = std::move(monsters); }

    bool m_boAutoPickItem() const { return errand.fetches; } // he fetches all ground items in reach; ends after the last one
    void fetchAll(bool on) { errand.fetches = on; }

    // Where he is going. It is reset when he is near, or when the walk is cancelled.
    const std::optional<MapRoute::Destination>& destination() const { return errand.place; }
    void headFor(std::optional<MapRoute::Destination> place) { errand.place = place; }
    bool isSentElsewhere() const;
    bool m_boAutoRoad() const { return route.isLong(); }

    bool m_boAutoQuest() const { return errand.giver == Giver::mainQuest; }
    bool m_boAutoTarget() const { return errand.giver == Giver::loopQuest; } // he goes to the next monster after each kill

    // Until `owner` is destroyed, he neither fights automatically nor follows a path. But a hunt goes on after half a minute.
    void hold(const Scope& owner);
    bool isHeld() const;

    // Asks the server for the way to monsters. Returns false if the last request was too recent.
    bool requestServerForMonster();
    bool acceptWayToMonsters();                             // call it when the answer arrives; false if he has a newer order
    void postponeMonsterRequest();                          // the next request waits for the full interval
    bool hasJustAskedForMonsters() const;                   // the server may still send the answer, or the rest of it
    bool luaAutoRoadfly() const { return asksForMonsters; } // true once the server was asked for monsters

private:
    void modesChanged();
    void takeOver(PlayerController::TakeOver);
    void arrive();

    MainPlayer& player = MainPlayer::getme();
    PlayerController& controller = PlayerController::getme();
    MapRoute& route = MapRoute::getme();
    struct Errand {
        Giver giver = Giver::nobody;
        bool hunts = false, attacks = false, fetches = false;
        std::vector<std::string> prey;
        std::optional<MapRoute::Destination> place;
    };

    Status current = Status::none;
    Errand errand;
    int errands = 0;          // the number of the current errand
    std::optional<int> asker; // the errand during which the server was asked for monsters
    bool leavesByGate = false;
    bool asksForMonsters = false;
    Milliseconds nextMonsterRequest = Milliseconds::min();
    struct Holder {
        std::weak_ptr<const void> owner;
        Milliseconds since;
    };
    std::vector<Holder> holders;
    Scope scope;
};

}
