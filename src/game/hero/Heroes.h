#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/ScriptCodes.h"
#include "engine/runtime/Client.h"
#include "engine/runtime/Watched.h"
#include "game/hero/jobs.h"

#include <optional>

namespace hero {

// The data of the player's three heroes, companions that fight for him. The current hero's levels, experience and attributes are
// in MainPlayer, the heroes' equipment in ItemStore.
class Heroes : public One<Heroes, Lifetime::role> {
public:
    // Each hero

    enum class State { locked, ready, active };
    void takeStates(const Json& list);
    std::optional<State> stateOf(int job) const;      // none if the last list had no entry for this hero
    std::optional<int> activationLeft(int job) const; // in seconds; none if no countdown runs
    Signal<> statesTold;
    Signal<> activationTicked;

    // The current hero

    void takeStanding(const Fields<'+'>&); // "1+IGNORED+EXPERIENCE+COOLDOWN+REVIVAL"
    int cooldownLeft() const { return cooldown.left(); }
    int revivalLeft() const { return revival.left(); }
    bool maySwitch() const { return cooldownLeft() == 0 && revivalLeft() == 0; }
    Signal<> waitsChanged; // emitted by `takeStanding`, and when `revival` ends

    struct Health {
        i64 hp = 0, mp = 0;
        bool operator==(const Health&) const = default;
    };
    Watched<Health> health;

    // The job of the hero in the heroes' window; 0 while it is closed.
    Watched<int> displayedJob;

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

void requestBaseInfo(int job); // the answer goes to `takeStanding` and `takeStates`

// The guides that lead the player to a hero who can soon be activated.
enum Guide { previousInWindow = 62, nextInWindow = 63, previousFromOutside = 66, nextFromOutside = 67 };

}
