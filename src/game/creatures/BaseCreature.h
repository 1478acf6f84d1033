#pragma once

#include "game/creatures/CreatureBody.h"
#include "game/creatures/CreatureCondition.h"
#include "game/creatures/CreatureIdentity.h"

#include <variant>

// A creature on the map. It applies the server's messages, and queues the actions that must wait. A view draws it.
class BaseCreature : public CreatureBody, public CreatureCondition, public CreatureIdentity {
public:
    virtual ~BaseCreature() = default;
    BaseCreature(const BaseCreature&) = delete;
    BaseCreature& operator=(const BaseCreature&) = delete;

    virtual bool isMainPlayer() const { return false; }
    float alpha() const; // 0.5 if it is invisible, or behind a roof or a tree

    void update(Milliseconds now);
    virtual void onTouched() {}

    // The server's messages that take effect immediately.
    virtual void enterSight(const Sighting&);
    virtual void featureChanged(const CreatureFeature&);
    CreatureFeature toldFeature() const; // the last one received; change it and pass it to `featureChanged`
    void place(MapCell, int facing);     // drops the current move and the queued ones
    void OnMove(const AvaterMoveDecoder&);
    void OnSpell(const AvatorSpellDecoder&);
    void OnBeaten(const AvaterBeatenDecoder&, BaseCreature* attacker);
    void OnLifeState(const CretLifestateChangeDecoder& m) { setDead(m.curLifeState == 1); }

    // Queues a move or an attack. If the creature is dead, a move only places the corpse.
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
