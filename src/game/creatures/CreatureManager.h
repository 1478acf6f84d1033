#pragma once

#include "game/creatures/Player.h"

#include <deque>
#include <unordered_map>

// Owns the creatures in sight, and ends with the map. Enter-sight records wait in a queue, and a few become creatures each frame. The
// main player can be found by its id, but is not owned or listed here, and `added` isn't emitted for it.
class CreatureManager : public One<CreatureManager, Lifetime::map> {
public:
    static constexpr std::string_view guildCrystal = "帮会水晶"; // a monster by its type, but never attacked automatically

    // A creature keeps its address from `added` to `removing`, so its view may hold a reference. The destructor emits nothing: views
    // of the map's lifetime are made after the manager, and so are destroyed before it.
    Signal<BaseCreature&> added, removing;

    // The order in a frame: the main player with its input, `effectsDue`, other players, the rest, `drawingDue`. Call `Process` next.
    void update(Milliseconds now);
    Signal<Milliseconds> effectsDue, drawingDue;
    void Process(); // Creates waiting creatures while the frame has time left, and at least one.

    void onGetAddCreatureMsg(Sighting); // replaces a waiting record of the same id
    void onGetRemoveCreatureMsg(CreatureId);
    void rename(const stCretChangeName&); // of a creature that isn't there yet, it overrides the name in its enter-sight record
    void Clear();

    BaseCreature* Get(CreatureId);        // applies its waiting record first
    BaseCreature* find(CreatureId) const; // ignores waiting records
    BaseCreature* GetNpcByID(int npcId);  // applies its waiting record first
    BaseCreature* GetByName(std::string_view) const;
    BaseCreature* GetPlayerXY(MapCell) const; // a living one that stands there or is stepping there; an NPC before others
    std::size_t size() const { return byId.size(); }

    // In the order in which they were made.
    std::span<Player* const> NowProcessPlayer() const { return players; }
    std::span<BaseCreature* const> NowProcessCreature() const { return others; } // heroes and monsters in human shape too
    void eachHuman(const std::function<void(Player&)>&) const;                   // of both lists, and the main player
    void setPlayerNameColor() const; // Call it when the main player's side has changed.

    // Searches around the main player. A range is a squared distance in cells, exclusive. Of two equally near, the older wins.
    using Filter = std::function<bool(const BaseCreature&)>; // an empty one passes all
    std::vector<Player*> GetNearByPlayerLst(i64 range = 10'000) const;
    std::vector<u32> GetNearByGroupIdLst(i64 range = 10'000) const;
    BaseCreature* GetNearByTargetByName(std::span<const std::string> hunted, i64 range = 10'000, const Filter& = {}) const;
    BaseCreature* GetNearByTarget(i64 range = 1000, const Filter& = {}) const; // a monster, but no copy of the main player
    BaseCreature* GetNearByPlayerTarget(i64 range = 1000, const Filter& = {}) const;
    BaseCreature* nearestMonster(i64 range, const Filter&) const; // in human shape too, with or without a master
    BaseCreature* GetNearBossTarget(i64 range = 1000) const;
    bool GetXYtoRate(MapCell, int range = 5) const; // an NPC stands there, within so many cells of the main player
    // Whether more than `count` monsters, the target included, stand within `range` cells of it.
    bool targetSurroundedByOther(const BaseCreature&, int range = 1, int count = 1) const;

private:
    void applyWaiting(CreatureId);
    void add(const Sighting&);
    void enterSight(BaseCreature&, const Sighting&);
    void remove(CreatureId);

    std::unordered_map<CreatureId, std::unique_ptr<BaseCreature>> byId;
    std::vector<Player*> players;
    std::vector<BaseCreature*> others;

    std::unordered_map<CreatureId, Sighting> waitingRecords;
    std::deque<CreatureId> turns; // the order of `waitingRecords`; may hold ids that no longer wait
    std::vector<MapCell> cellsToBlock;
    std::unordered_map<CreatureId, CreatureNaming> names; // of creatures that aren't there yet
};
