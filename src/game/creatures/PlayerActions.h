#pragma once

#include "game/creatures/MainPlayer.h"

#include <optional>

inline bool isOnSameLine(MapCell a, MapCell b) { return a.x == b.x || a.y == b.y || std::abs(a.x - b.x) == std::abs(a.y - b.y); }

// The main player's steps, attacks, casts and visits to NPCs. A motion is shown immediately, although the server may refuse it.
// Needs a main player.
class PlayerActions : public One<PlayerActions, Lifetime::role> {
public:
    // Steps towards a cell, or around an obstacle. Does nothing while another action runs.
    void walkto(MapCell);
    Signal<> walked; // emitted by `walkto`, also if obstacles prevent the step
    bool canEnter(MapCell) const;

    // Begins a motion, and sends its request. Returns false if the motion isn't allowed now, but true if a step or an attack only
    // comes too soon. An attack with skill 0 takes its hit effect from the player's buffs.
    bool SetMotionState(enumCreature::State, int skill = 0, const BaseCreature* target = nullptr);
    Signal<> struck; // an attack or a cast has begun

    // Sends the request of an attack, but shows no motion. With `isSkill` false, the skill is sent as the effect of a plain hit.
    // Returns false if a charge has neither a target nor a free cell ahead.
    bool sendfight(int skill, const BaseCreature* target, bool isSkill = false);
    CreatureId lastStruck = 0; // the last target of an attack or an unfriendly skill
    void sendclicknpc(CreatureId npc, MapCell itsCell);
    Signal<> visited;

private:
    std::optional<int> findrunpath(int direction) const;
    void sendwalk(MoveType);
    void attack(int hitEffect, const BaseCreature* target);
    bool cast(int skill, const BaseCreature* target);
    int armedHitEffect() const;
    std::optional<MapCell> aimWithoutTarget(int skill) const;

    MainPlayer& player = MainPlayer::getme();
};
