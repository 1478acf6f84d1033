#pragma once

#include "game/creatures/Player.h"

#include <deque>
#include <unordered_map>

// Owns the creatures in sight. The server's records of new creatures wait here, and a few become creatures in each frame. The
// main player isn't listed here, but `Get`, `find` and `GetByName` return it too.
class CreatureManager : public One<CreatureManager, Lifetime::map> {
public:
    static constexpr std::string_view guildCrystal = "帮会水晶"; // a monster by its type, but never attacked automatically

    // A creature keeps its address from `added` to `removing`, so a view may hold a reference.
    Signal<BaseCreature&> added, removing;

    // The order in a frame: the main player with its input, `effectsDue`, other players, all other creatures, `drawingDue`.
    void update(Milliseconds now);
    Signal<Milliseconds> effectsDue, drawingDue;
    void Process(); // creates waiting creatures while the frame has time left, but at least one

    void onGetAddCreatureMsg(Sighting); // replaces a waiting record of the same id
    void onGetRemoveCreatureMsg(CreatureId);
    void rename(const stCretChangeName&); // also works before the creature is in sight
    void Clear();

    BaseCreature* Get(CreatureId);        // creates the creature first if its record still waits
    BaseCreature* find(CreatureId) const; // ignores waiting records
    BaseCreature* GetNpcByID(int npcId);  // like `Get`
    BaseCreature* GetByName(std::string_view) const;
    BaseCreature* GetPlayerXY(MapCell) const; // a living creature that stands or steps there; NPCs first
    std::size_t size() const { return byId.size(); }

    std::span<Player* const> NowProcessPlayer() const { return players; }
    std::span<BaseCreature* const> NowProcessCreature() const { return others; } // includes heroes and monsters in human shape
    void eachHuman(const std::function<void(Player&)>&) const;                   // in both lists, and the main player
    void setPlayerNameColor() const; // redraws the players' name plates, whose colours depend on the main player

    // These search around the main player. An i64 `range` is a squared distance in cells, exclusive.
    using Filter = std::function<bool(const BaseCreature&)>; // an empty one accepts all
    std::vector<Player*> GetNearByPlayerLst(i64 range = 10'000) const;
    std::vector<u32> GetNearByGroupIdLst(i64 range = 10'000) const;
    BaseCreature* GetNearByTargetByName(std::span<const std::string> hunted, i64 range = 10'000, const Filter& = {}) const;
    BaseCreature* GetNearByTarget(i64 range = 1000, const Filter& = {}) const; // a monster, but no copy of the main player
    BaseCreature* GetNearByPlayerTarget(i64 range = 1000, const Filter& = {}) const;
    BaseCreature* nearestMonster(i64 range, const Filter&) const; // includes those in human shape, and those with a master
    BaseCreature* GetNearBossTarget(i64 range = 1000) const;
    // Whether more than `count` monsters, including the target, are within `range` cells of the target.
    bool targetSurroundedByOther(const BaseCreature&, int range = 1, int count = 1) const;

private:
    void rankPlayers(Milliseconds now);
    void applyWaiting(CreatureId);
    void add(const Sighting&);
    void enterSight(BaseCreature&, const Sighting&);
    void remove(CreatureId);

    std::unordered_map<CreatureId, std::unique_ptr<BaseCreature>> byId;
    std::vector<Player*> players; // only the first ones are shown if there are too many
    Milliseconds nextRanking{};
    std::vector<BaseCreature*> others;

    std::unordered_map<CreatureId, Sighting> waitingRecords;
    std::deque<CreatureId> turns; // the order of `waitingRecords`; may hold ids that no longer wait
    std::vector<MapCell> cellsToBlock;
    std::unordered_map<CreatureId, CreatureNaming> names; // for creatures that aren't in sight yet
};
