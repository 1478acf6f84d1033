#pragma once

// The maps that several files know by their ids, besides those of `gamemap`. An id that only one file needs is named in that file.
namespace mapIds {

struct Range {
    int first, last;
    constexpr bool contains(int map) const { return map >= first && map <= last; }
};

inline constexpr int palace = 1008;
inline constexpr int bossHome = 1108;
inline constexpr int event = 1331; // the first map of a large event
inline constexpr int guildWar = 3031;
inline constexpr int firstHero = 4008; // where the player gets the first hero
inline constexpr int closedTraining = 4120;
inline constexpr int insistsOnHunt = 4600;
inline constexpr Range timeRifts{4111, 4117}, eliteRealms{4118, 4119};

}
