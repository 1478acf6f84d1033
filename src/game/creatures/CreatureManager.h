#pragma once

#include "game/creatures/Player.h"

#include <deque>
#include <unordered_map>

// Owns the creatures in sight, and ends with the map. Those who come into sight wait as records and are made a few a frame. The main
// player is found by its id like any other, but is neither owned nor listed nor announced here.
class CreatureManager : public One<CreatureManager, Lifetime::map> {
public:
    static constexpr std::string_view guildCrystal = "帮会水晶"; // a monster by its type, but nothing to hunt

    // A creature stays where it is in memory from the one to the other, so its view may keep a reference. When the registry ends,
    // nothing is told: a view of the same lifetime that was made after it has gone before.
    Signal<BaseCreature&> added, removing;

    // A frame: the main player with its input, `effectsDue`, the other players, all the rest, `drawingDue`. Then `Process`.
    void update(Milliseconds now);
    Signal<Milliseconds> effectsDue, drawingDue;
    void Process(); // makes those that wait while the frame has time left, and at least one

    void onGetAddCreatureMsg(Sighting); // the newest of an id counts
    void onGetRemoveCreatureMsg(CreatureId);
    void rename(const stCretChangeName&); // it also holds over the next enter-sight record of that id
    void Clear();

    BaseCreature* Get(CreatureId);        // with all that the server has said of it: a waiting record is applied first
    BaseCreature* find(CreatureId) const; // as it stands
    BaseCreature* GetNpcByID(int npcId);  // made now if it waits
    BaseCreature* GetByName(std::string_view) const;
    BaseCreature* GetPlayerXY(MapCell) const; // a living one that stands there or is stepping there; an NPC before others
    std::size_t size() const { return byId.size(); }

    // In the order of their coming.
    std::span<Player* const> NowProcessPlayer() const { return players; }
    std::span<BaseCreature* const> NowProcessCreature() const { return others; } // heroes and monsters in human shape too
    void eachHuman(const std::function<void(Player&)>&) const;                   // of both lists, and the main player
    void setPlayerNameColor() const;                                             // whom the main player sides with has changed

    // Searches around the main player. A range is a squared distance in cells, and is not reached. Among equals the first counts.
    std::vector<Player*> GetNearByPlayerLst(i64 range = 10'000) const;
    std::vector<u32> GetNearByGroupIdLst(i64 range = 10'000) const;
    BaseCreature* GetNearByTargetByName(std::span<const std::string> hunted, i64 range = 10'000) const;
    BaseCreature* GetNearByTarget(i64 range = 1000) const;    // a monster that is nobody's
    BaseCreature* GetNearByMonTarget(i64 range = 1000) const; // the same, or the guild crystal
    BaseCreature* GetNearByPlayerTarget(i64 range = 1000) const;
    BaseCreature* GetNearBossTarget(i64 range = 1000) const;
    bool GetXYtoRate(MapCell, int range = 5) const; // an NPC stands there, within so many cells of the main player
    bool targetSurroundedByOther(const BaseCreature&, int range = 1, int count = 1) const; // by more monsters, itself included

private:
    void applyWaiting(CreatureId);
    void AddCreature(const Sighting&);
    void enterSight(BaseCreature&, const Sighting&);
    void Remove(CreatureId);

    std::unordered_map<CreatureId, std::unique_ptr<BaseCreature>> byId;
    std::vector<Player*> players;
    std::vector<BaseCreature*> others;

    std::unordered_map<CreatureId, Sighting> insightMsgs;
    std::deque<CreatureId> turns; // of those that wait, and of some that no longer do
    std::vector<MapCell> cellsToBlock;
    std::unordered_map<CreatureId, CreatureNaming> names;
};
