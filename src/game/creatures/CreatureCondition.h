#pragma once

#include "engine/runtime/Clock.h"
#include "game/creatures/CreatureMarks.h"
#include "game/creatures/Sighting.h"

// A creature's health and status bits, and whether it has fought the main player.
class CreatureCondition : public virtual CreatureMarks {
public:
    const CreatureHealth& health() const { return points; }
    virtual void HealthChange(const CreatureHealth& now) { set(points, now, barsChanged); }

    bool has(stCretFeature::Status bit) const { return status & bit; }
    bool isPosion() const { return has(stCretFeature::STATE_Poisoning); }
    bool isPetrifaction() const { return has(stCretFeature::STATE_Petrifaction); }
    bool isFirewarn() const { return has(stCretFeature::STATE_FireWarn); }
    void changeAppearanceStatus(u32 bits) { set(status, bits, statusChanged); }

    Milliseconds respawnsAt() const { return respawn; } // in the past, unless it is a dead boss
    void setBossRefreshTime(u32 seconds);

    Milliseconds m_lastHealthChangeTime = -24h; // when a damage or healing number last appeared above it

    // Within the last minute, it or its hero or pet has struck the main player, his hero or his pet, or he has attacked it with the
    // button. His hero's and pet's blows count too, but not against players.
    bool foughtMainPlayerLately() const;
    void noteFightWithMainPlayer();

protected:
    ~CreatureCondition() = default;

    void setHp(int hp, int maxHp) { HealthChange({hp, maxHp, points.m_nMp, points.m_nMaxMp}); }

private:
    u32 status = 0;
    CreatureHealth points;
    Milliseconds respawn{};
    Milliseconds grudgeEnds = Milliseconds::min();
};
