#pragma once

#include "game/creatures/PlayerController.h"

namespace combat {

void installAutoPlay(); // once, at the start: each role gets this model and the rules that act on it

// What the character is to do by itself. Screens and quests switch these modes; `AutoPass` acts on them. All of it outlasts a silent
// re-login, so a hunt goes on. Needs a main player.
class AutoPlay : public One<AutoPlay, Lifetime::role> {
public:
    AutoPlay();

    enum class Status { none, walking, fighting }; // what the HUD shows
    Status status() const { return current; }
    void setStatus(Status); // walking also begins `m_boAutoRoad`
    void StopautoRoad();    // the HUD no longer says that the character walks; a walk goes on
    Signal<> changed;       // the status, the hunt or the automatic attack

    // The hunt: one monster after the other, until it is switched off.
    bool m_boAutoHoot() const { return hunts; }
    void SetAutoAttack(bool force = false); // Toggles it. With no target near it stays off, unless it is forced on.
    void stopAutoAttack(); // Switches it off and drops the target. `m_boAutoAttack` stays on: quests rely on that.
    void stopFighting();   // Ends both, and drops the target.
    void leaveFight();     // The same for a walk that has just begun, which the HUD goes on showing.
    void switchByHand();   // Also ends the walk under way, and the fight to which the hunt has led through a gate.
    Signal<> switchedByHand;

    // The automatic attack: the monsters of the hunt list are fought, or without a list those that are met on a walk.
    bool m_boAutoAttack() const { return attacks; }
    void setAttacking(bool);
    const std::vector<std::string>& m_sFindMonster() const { return sought; } // the hunt list, by name
    void seek(std::vector<std::string> monsters) {
        sought = std::move(monsters);
        seeksForHunt = hunts && !sought.empty();
    }

    // These hold side by side, and beside the two above.
    bool m_boAutoPickItem() const { return fetches; } // all ground items in reach are fetched; ends with the last
    void fetchAll(bool on) { fetches = on; }
    bool m_boAutoTarget() const { return seeksOn; } // the loop quest wants the next monster after each kill
    void seekOn(bool on) { seeksOn = on; }
    bool m_boAutoQuest() const { return followsQuest; } // the quest tracker leads
    void followQuest(bool on) { followsQuest = on; }
    bool m_boAutoRoad() const { return isOnRoad; } // a long walk has begun, which seeks no monsters on its way
    void leaveRoad() { followsQuest = isOnRoad = false; }

    // The walk there is taken up again whenever the path runs out, until the player is near or the walk is cancelled.
    const std::optional<MapRoute::Destination>& destination() const { return goal; }
    void headFor(std::optional<MapRoute::Destination> place) { goal = place; }

    // While its owner lives, the character does nothing by itself, not even walk a path. Then all goes on, a hunt too. A screen that
    // holds only while it shows keeps a `std::optional<Scope>` for it.
    void hold(const Scope& owner);
    bool isHeld() const;

    // Asks the server's scripts for the way to monsters. Returns false when the last request was too recent.
    bool requestServerForMonster();
    bool acceptWayToMonsters();                             // for their answer: false when the fight has been left since
    void postponeMonsterRequest();                          // the same: the wait begins anew
    bool luaAutoRoadfly() const { return asksForMonsters; } // it has been asked, so the server's walks show as the walking status

private:
    void setHunting(bool);
    void modesChanged();
    void takeOver(PlayerController::TakeOver);

    MainPlayer& player = MainPlayer::getme();
    PlayerController& controller = PlayerController::getme();
    Status current = Status::none;
    bool hunts = false, attacks = false, fetches = false, seeksOn = false, followsQuest = false, isOnRoad = false;
    bool asksForMonsters = false;
    std::vector<std::string> sought;
    bool seeksForHunt = false; // the server has named them to the hunt
    std::optional<MapRoute::Destination> goal;
    Milliseconds nextMonsterRequest = Milliseconds::min();
    enum { notAsked, asked, noLongerWanted } wayToMonsters = notAsked;
    std::vector<std::weak_ptr<const void>> holders;
    Scope scope;
};

}
