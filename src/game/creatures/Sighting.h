#pragma once

#include "game/creatures/records.h"

inline bool isDirection(int dir) { return dir >= 0 && dir < 8; }

// A creature's appearance, made from a player's record or from another creature's.
struct CreatureFeature : stCretFeature {
    CreatureFeature(const stPlayerFeature& f)
        : stCretFeature(f.common), pkValueColor(f.btNameColor), guildId(f.dwClanId), guildProLevel(f.btClanMaster),
          vipLvl(f.dwVip), groupId(f.btGroupId), pkValue(f.wNowKilling), isGroupMaster(f.btGroupMaster != 0) {}
    CreatureFeature(const stNonPlayerFeature& f)
        : stCretFeature(f.common), masterId(f.dwMasterTmpID), cretTypeId(f.dwCretTypeId), monsterAudioId(f.dwMonsterAudioId),
          bossRefreshTime(f.dwRefreshTime) {}

    int pkValueColor = -1, guildId = 0, guildProLevel = 0;
    u32 vipLvl = 0, groupId = 0;
    int pkValue = 0;
    bool isGroupMaster = false;

    CreatureId masterId = 0;
    int cretTypeId = 0;
    u32 monsterAudioId = 0, bossRefreshTime = 0;
};

struct CreatureHealth {
    int m_nHp = 0, m_nMaxHp = 0, m_nMp = 0, m_nMaxMp = 0;
    bool operator==(const CreatureHealth&) const = default;
};

// A creature's name, combined with its master's as `btType` requires.
struct CreatureNaming {
    explicit CreatureNaming(const auto& m) : name(m.szShowName), namesOwner(m.btType == 4 || m.btType == 5) {
        if (m.btType == 1 || m.btType == 2) name = m.szMasterName + "的" + name;
        if (m.btType == 3) name = m.szMasterName + "的道士英雄的" + name;
        if (namesOwner) ownerName = m.szMasterName + (m.btType == 5 ? "(队)" : "");
    }

    std::string name;
    bool namesOwner;
    std::string ownerName;
};

// What the server sends about a creature that comes into sight.
struct Sighting {
    Sighting(const AvaterInSightCreationDecoder& m) : Sighting(m, CreatureNaming{m}.name) {
        ownerName = CreatureNaming{m}.ownerName;
    }
    Sighting(const PlayerIntoViewDecoder& m) : Sighting(m, m.szShowName) {
        maxNG = m.nMaxNG;
        nowNG = int(std::clamp<i64>(i64(m.nMaxNG) - m.nNowNG, 0, std::max(m.nMaxNG, 0)));
    }

    stCretLocation location;
    CreatureId id;
    std::string showName; // without its master's
    std::string name;     // with its master's, if `btType` requires it
    std::string ownerName;
    bool dead;
    int level, dir;
    CreatureHealth health;
    int nowNG = 0, maxNG = 0;
    CreatureFeature feature;

private:
    Sighting(const auto& m, std::string name)
        : location(m.location), id(m.dwTmpId), showName(m.szShowName), name(std::move(name)), dead(m.lifestate == 1),
          level(m.lvl), dir(m.btDir), health{m.nNowHp, m.nMaxHp, m.nNowMp, m.nMaxMp}, feature(m.feature) {}
};
