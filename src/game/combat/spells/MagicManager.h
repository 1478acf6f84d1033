#pragma once

#include "engine/display/Container.h"
#include "game/combat/spells/stMagicInfo.h"

#include <unordered_map>

namespace combat {

// Plays the spell effects that are not part of a creature's figure.
class MagicManager : public One<MagicManager, Lifetime::map> {
public:
    static void listenToServer();
    MagicManager();

    // Shows nothing if `MagicInfo` lists neither a flight nor a burst for the magic.
    void CreateMagic(const Launch& launch) { expand(launch, {}); }
    void CreateLockMagic(const Launch&);
    void CreateGroundMagic(int magic, MapCell, Milliseconds lifetime, int groundId); // lifetime 0: one loop of its pictures
    void endGroundMagic(int groundId);

    std::span<const std::unique_ptr<stMagicInfo>> effects() const { return all; }

private:
    void expand(Launch, std::vector<int> expanding);
    bool isRepeat(const Launch&);
    void start(std::unique_ptr<stMagicInfo>, stMagicInfo::Stage, Container& layer);
    void UpdateMagic(Milliseconds now);

    SpellPictures pictures;
    std::vector<std::unique_ptr<stMagicInfo>> all;
    std::unordered_map<int, Milliseconds> lastStarted;
    Scope scope;
};

}
