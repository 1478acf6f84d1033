#pragma once

#include "game/creatures/CreatureBody.h"
#include "game/creatures/CreatureCondition.h"
#include "game/creatures/CreatureIdentity.h"

#include <variant>

// Someone on the map: a body, a condition and an identity. Those three don't know each other; this class applies the server's messages
// to them, and queues the actions that must wait. It has no picture: its view reads it, and asks once a frame what has changed.
class BaseCreature : public CreatureBody, public CreatureCondition, public CreatureIdentity {
public:
    virtual ~BaseCreature() = default;
    BaseCreature(const BaseCreature&) = delete;
    BaseCreature& operator=(const BaseCreature&) = delete;

    virtual bool isMainPlayer() const { return false; }
    float alpha() const; // half when it is invisible or stands behind something

    void update(Milliseconds now);
    virtual void onTouched() {} // a finger went down on it and was lifted there

    // The server's messages that take effect immediately.
    virtual void enterSight(const Sighting&); // replaces all that was known of it
    virtual void featureChanged(const CreatureFeature&);
    CreatureFeature toldFeature() const; // the last one received, to change parts of it and pass it to `featureChanged`
    void place(MapCell, int facing);     // drops the running move and the queued ones
    void OnMove(const AvaterMoveDecoder&);
    void OnSpell(const AvatorSpellDecoder&);
    void OnBeaten(const AvaterBeatenDecoder&, BaseCreature* attacker);
    void OnLifeState(const CretLifestateChangeDecoder& m) { setDead(m.curLifeState == 1); }

    // Queues a move or an attack until the creature is free. For a dead one, a move only moves the corpse.
    using Action = std::variant<AvaterMoveDecoder, AvatorMagicDecoder>;
    void pushDelayMsg(const Action&);

protected:
    explicit BaseCreature(enumCreature::Type, const stSimpleFeature& look = {});

    // The two halves of `enterSight`.
    void describe(const Sighting&);                          // identity and condition
    void appear(CreatureId, MapCell, int facing, bool dead); // id and body

private:
    void died() override;
    void playNextAction();
    void playStrike(const AvatorMagicDecoder&);

    std::vector<Action> queued;
    CreatureFeature told;
};

inline MapCell cellOf(const stCretLocation& place) { return {place.ncurx, place.ncury}; }
