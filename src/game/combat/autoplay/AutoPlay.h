#pragma once

#include "game/creatures/PlayerController.h"

namespace combat {

void installAutoPlay(); // once, at the start: each role gets this model and the rules that act on it

// What the character was told last and does by itself. Screens and quests switch these modes; `AutoPass` acts on them. All of it
// outlasts a silent re-login, so a hunt goes on. Needs a main player.
class AutoPlay : public One<AutoPlay, Lifetime::role> {
public:
    AutoPlay();

    enum class Status { none, walking, fighting }; // what the HUD shows
    Status status() const { return current; }
    void setStatus(Status);
    void StopautoRoad(); // the HUD no longer says that the character walks; a walk goes on
    Signal<> changed;    // the status, the hunt or the automatic attack

    // What he is up to. Each order replaces it as a whole, so nothing of the one before can come back. The functions below are views of it.
    struct Errand {
        bool hunts = false, attacks = false, fetches = false;
        std::vector<std::string> prey;
        std::optional<MapRoute::Destination> place;
        bool operator==(const Errand&) const = default;
    };
    void begin(Errand); // also drops the target; a walk that has just begun goes on
    void lead(Errand);  // for a quest or the server, which leave the player's own hunt on
    bool isIdle() const;

    // The hunt: one monster after the other, until it is switched off. It goes on behind the gates to which it leads.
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

    // The walk there is taken up again whenever the path runs out, until the player is near or the walk is cancelled. A hunt list is meant
    // for that map.
    const std::optional<MapRoute::Destination>& destination() const { return errand.place; }
    void headFor(std::optional<MapRoute::Destination> place) { errand.place = place; }
    bool isSentElsewhere() const;
    bool m_boAutoRoad() const { return route.isLong(); } // a long walk, which seeks no monsters on its way

    // Who leads him on when the errand is done. A walk on the minimap leaves that as it is; any other order ends it.
    struct Leaders {
        bool tracker = false, loopQuest = false, eliteQuest = false;
    } leaders;
    bool m_boAutoQuest() const { return leaders.tracker; }
    bool m_boAutoTarget() const { return leaders.loopQuest; } // to the next monster after each kill
    void leaveQuests() { leaders = {}; }

    // While its owner lives, the character does nothing by itself, not even walk a path. Then all goes on, a hunt too. A screen that
    // holds only while it shows keeps a `std::optional<Scope>` for it.
    void hold(const Scope& owner);
    bool isHeld() const;

    // Asks the server's scripts for the way to monsters. Returns false when the last request was too recent.
    bool requestServerForMonster();
    bool acceptWayToMonsters();                             // for their answer: false when he has been told something else since
    void postponeMonsterRequest();                          // the same: the wait begins anew
    bool luaAutoRoadfly() const { return asksForMonsters; } // it has been asked, so the server's walks show as the walking status

private:
    void modesChanged();
    void takeOver(PlayerController::TakeOver);
    void arrive();

    MainPlayer& player = MainPlayer::getme();
    PlayerController& controller = PlayerController::getme();
    MapRoute& route = MapRoute::getme();
    Status current = Status::none;
    Errand errand;
    int errands = 0;          // so far
    std::optional<int> asker; // the errand for which the way to monsters has been asked
    bool leavesByGate = false;
    bool asksForMonsters = false;
    Milliseconds nextMonsterRequest = Milliseconds::min();
    std::vector<std::weak_ptr<const void>> holders;
    Scope scope;
};

}
