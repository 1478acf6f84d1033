#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/ScriptCodes.h"
#include "engine/runtime/Client.h"
#include "engine/runtime/Watched.h"
#include "game/hero/jobs.h"

#include <optional>

namespace hero {

// What the server's scripts have sent about the player's three heroes, the companions that fight for him. It may exist before the main player does.
// MainPlayer has the current hero's job, levels, experience and attributes, and ItemStore has the heroes' equipment.
class Heroes : public One<Heroes, Lifetime::role> {
public:
    // Each hero

    enum class State { locked, ready, active };
    void takeStates(const Json& list);                // replaces all three
    std::optional<State> stateOf(int job) const;      // none: the last list had no entry for it
    std::optional<int> activationLeft(int job) const; // in seconds, while its countdown runs
    Signal<> statesTold;
    Signal<> activationTicked;

    // The current hero

    void takeStanding(const Fields<'+'>&); // "1+ANY+EXPERIENCE+COOLDOWN+REVIVAL"
    int cooldownLeft() const { return cooldown.left(); }
    int revivalLeft() const { return revival.left(); }
    bool maySwitch() const { return cooldownLeft() == 0 && revivalLeft() == 0; }
    Signal<> waitsChanged; // the server has sent cooldown and revival, or the revival is over

    struct Health {
        int hp = 0, mp = 0;
        bool operator==(const Health&) const = default;
    };
    Watched<Health> health;

    // The window

    Watched<int> displayedJob; // in the heroes' window; 0 while there is none

private:
    struct Entry {
        std::optional<State> state;
        Countdown activation;
    };
    void countActivation(int job, int seconds);
    void guideTo(int job) const;

    Scope scope;
    std::array<Entry, jobCount> entries{{{{}, Countdown{scope}}, {{}, Countdown{scope}}, {{}, Countdown{scope}}}};
    Countdown cooldown{scope}, revival{scope};
};

void requestBaseInfo(int job); // answered with that hero's standing and the list of states

// The guides to a hero who can soon be activated. They differ by whether the heroes' window is open, and by the arrow that they point at.
enum Guide { previousInWindow = 62, nextInWindow = 63, previousFromOutside = 66, nextFromOutside = 67 };

}
