#pragma once

#include "game/creatures/MainPlayer.h"

#include <optional>

// Whether two cells share a row, a column or a diagonal, as a piercing blow needs.
inline bool isOnSameLine(MapCell a, MapCell b) { return a.x == b.x || a.y == b.y || std::abs(a.x - b.x) == std::abs(a.y - b.y); }

// What the main character does: steps, attacks, casts of skills and visits to NPCs, one at a time. Each is shown at once and sent to the
// server; only the server's refusal changes what is shown. Needs a main player.
class PlayerActions : public One<PlayerActions, Lifetime::role> {
public:
    // One step towards a cell, or around what is in the way; none while another action runs.
    void walkto(MapCell);
    Signal<> walked; // emitted after each attempt, even if no step was possible
    bool canEnter(MapCell) const;

    // Begins a motion and sends its request. Returns false when the client doesn't allow it now. A step or an attack
    // that merely comes too soon does nothing and returns true.
    // An attack with skill 0 takes its hit effect from the player's buffs.
    bool SetMotionState(enumCreature::State, int skill = 0, const BaseCreature* target = nullptr);
    Signal<> struck; // an attack or a cast has begun

    // Sends the request without a motion. Unless `isSkill`, the skill is sent as the effect of a plain hit. Returns false for a charge
    // that has no cell to go to.
    bool sendfight(int skill, const BaseCreature* target, bool isSkill = false);
    void sendclicknpc(CreatureId npc, MapCell itsCell);
    Signal<> visited; // a visit to an NPC has been sent

private:
    std::optional<int> findrunpath(int direction) const;
    void sendwalk(MoveType);
    void attack(int hitEffect, const BaseCreature* target);
    bool cast(int skill, const BaseCreature* target);
    int armedHitEffect() const;
    std::optional<MapCell> aimWithoutTarget(int skill) const;

    MainPlayer& player = MainPlayer::getme();
};
