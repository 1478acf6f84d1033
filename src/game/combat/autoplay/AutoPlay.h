#pragma once

#include "game/creatures/PlayerController.h"

namespace combat {

void installAutoPlay(); // call it once, at the start: each new main player then gets an `AutoPlay` and its helpers

// The character's last order, and what it does automatically. Screens and quests switch these modes; `AutoPass` acts on them. All of it
// outlasts a lost connection, so automatic fighting goes on after it. Needs a main player.
class AutoPlay : public One<AutoPlay, Lifetime::role> {
public:
    AutoPlay();

    enum class Status { none, walking, fighting }; // what the HUD shows
    Status status() const { return current; }
    void setStatus(Status);
    void StopautoRoad(); // the HUD no longer says that the character walks; a walk goes on
    Signal<> changed;    // the status, the hunt or the automatic attack

    // His current task. Each order replaces it as a whole, so nothing of the last one can come back. Most functions below read or change it.
    struct Errand {
        bool hunts = false, attacks = false, fetches = false;
        std::vector<std::string> prey;
        std::optional<MapRoute::Destination> place;
        bool operator==(const Errand&) const = default;
    };
    void begin(Errand); // also drops the target, which ends a pursuit; any other walk goes on
    void lead(Errand);  // for an order by a quest or the server: a hunt and the fetching of items go on
    bool isIdle() const;

    // The hunt is automatic fighting: one monster after the other, until it is switched off. It goes on when the character passes a gate.
    bool m_boAutoHoot() const { return errand.hunts; }
    void SetAutoAttack(bool force = false); // Toggles it. With no target near it stays off, unless it is forced on.
    void stopAutoAttack();                  // Switches it off and drops the target. `m_boAutoAttack` stays on.
    void switchByHand();
    Signal<> switchedByHand;

    // The automatic attack: the monsters of the hunt list are fought, or without a list those that are met on a walk.
    bool m_boAutoAttack() const { return errand.attacks; }
    void setAttacking(bool);
    const std::vector<std::string>& m_sFindMonster() const { return errand.prey; } // the hunt list, by name
    void seek(std::vector<std::string> monsters) { errand.prey = std::move(monsters); }

    bool m_boAutoPickItem() const { return errand.fetches; } // all ground items in reach are fetched; ends with the last
    void fetchAll(bool on) { errand.fetches = on; }

    // Where he goes. The walk begins again whenever its path ends, until he is near or the walk is cancelled. The hunt list is
    // used only on that map.
    const std::optional<MapRoute::Destination>& destination() const { return errand.place; }
    void headFor(std::optional<MapRoute::Destination> place) { errand.place = place; }
    bool isSentElsewhere() const;
    bool m_boAutoRoad() const { return route.isLong(); } // on a long walk, he looks for no monsters

    // The kinds of quest that give him the next errand when this one is completed. A walk by the minimap keeps them; any other order clears them.
    struct Leaders {
        bool tracker = false, loopQuest = false, eliteQuest = false;
    } leaders;
    bool m_boAutoQuest() const { return leaders.tracker; }
    bool m_boAutoTarget() const { return leaders.loopQuest; } // he goes to the next monster after each kill
    void leaveQuests() { leaders = {}; }

    // Until `owner` is destroyed, the character does nothing by itself, and follows no path. Then all goes on, a hunt too. A screen
    // that holds only while it shows keeps a `std::optional<Scope>` for it.
    void hold(const Scope& owner);
    bool isHeld() const;

    // Asks the server's scripts for the way to monsters. Returns false when the last request was too recent.
    bool requestServerForMonster();
    bool acceptWayToMonsters();                             // call it when their answer comes: false if he has a new order since
    void postponeMonsterRequest();                          // the next request waits for the full pause
    bool luaAutoRoadfly() const { return asksForMonsters; } // they have been asked: walks that they order show as `walking`

private:
    void modesChanged();
    void takeOver(PlayerController::TakeOver);
    void arrive();

    MainPlayer& player = MainPlayer::getme();
    PlayerController& controller = PlayerController::getme();
    MapRoute& route = MapRoute::getme();
    Status current = Status::none;
    Errand errand;
    int errands = 0;          // how many there have been
    std::optional<int> asker; // the errand for which the way to monsters has been asked
    bool leavesByGate = false;
    bool asksForMonsters = false;
    Milliseconds nextMonsterRequest = Milliseconds::min();
    std::vector<std::weak_ptr<const void>> holders;
    Scope scope;
};

}
