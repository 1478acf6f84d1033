#pragma once

// The ids of maps that several files need. `gamemap` has more.
namespace mapIds {

struct Range {
    int first, last;
    constexpr bool contains(int map) const { return map >= first && map <= last; }
};

inline constexpr int palace = 1008;
inline constexpr int bossHome = 1108;
inline constexpr int event = 1331; // the first of an event's maps
inline constexpr int guildWar = 3031;
inline constexpr int firstHero = 4008;
inline constexpr int closedTraining = 4120;
inline constexpr int insistsOnHunt = 4600;
inline constexpr Range timeRifts{4111, 4117}, eliteRealms{4118, 4119};

}
