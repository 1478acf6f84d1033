#pragma once

#include "engine/display/geometry.h"
#include "game/creatures/Motion.h"
#include "game/creatures/Sighting.h"
#include "game/creatures/skillIds.h"
#include "game/path/MapCell.h"

#include <variant>

// Someone on the map: who it is, where it stands, what it is doing and what the server has told it to do next. It has no picture. Its
// view reads it, and asks once a frame what has changed.
class BaseCreature {
public:
    using State = enumCreature::State;

    virtual ~BaseCreature() = default;
    BaseCreature(const BaseCreature&) = delete;
    BaseCreature& operator=(const BaseCreature&) = delete;

    // What a view must work out again.
    enum Change : u32 {
        lookChanged = 1 << 0,    // type, type id, dress, weapon, wing, sex, job
        plateChanged = 1 << 1,   // name, level, title, guild, team, camp, PK colour, master; for players, the main player's too
        barsChanged = 1 << 2,    // health, inner power, being selected
        statusChanged = 1 << 3,  // the status bits, and with them `alpha`; being revealed; the respawn time
        cellChanged = 1 << 4,    // `cell` or `isDead`: its depth row, and `alpha`
        pointChanged = 1 << 5,   // `drawPoint`
        pictureChanged = 1 << 6, // state, frame index or direction
        motionBegan = 1 << 7,    // also the same one again
        everything = (1 << 8) - 1
    };
    u32 takeChanges() { return std::exchange(changes, 0); } // for its one view; at first, everything
    void mark(u32 changed) { changes |= changed; }

    // Who it is
    CreatureId id() const { return tmpId; }
    int nType() const { return m_nType; }
    bool isPlayer() const { return m_nType == enumCreature::TYPE_PLAYER; }
    bool isNPC() const { return m_nType == enumCreature::TYPE_NPC; }
    bool isMonster() const { return m_nType == enumCreature::TYPE_MONSTER; }
    bool isPet() const { return m_nType == enumCreature::TYPE_PET; }
    bool isMonsterPlayer() const { return m_nType == enumCreature::TYPE_MONSTERPLAYER; }
    bool isHero() const { return m_nType == enumCreature::TYPE_HERO; }
    bool isBoss() const { return boss; }
    virtual bool isMainPlayer() const { return false; }
    bool belongsToMainPlayer() const; // its hero or its pet
    CreatureId masterId() const { return m_nMasterTmpID; }
    int cretTypeId() const { return m_dwCretTypeId; } // its row in the monster or the NPC table
    int dress() const { return m_nDress; }            // the number of its pictures' pack
    u32 audioId() const { return m_nAudioAudioId; }   // its set of sounds; 0: none

    const std::string& name() const { return m_szName; }
    const std::string& guildName() const { return m_szGuildName; } // as it is shown
    int level() const { return m_nLevel; }
    int titleId() const { return m_nTitleId; }
    u32 groupId() const { return m_nGroupID; }
    bool isGroupMater() const { return leadsGroup; }
    int guildId() const { return m_nGuildID; }
    int guildWarId() const { return m_nGuildWarID; } // its battle camp
    // The same three as the PK modes count them: only players have any.
    u32 getGroupID() const { return isPlayer() ? m_nGroupID : 0; }
    int getGuildID() const { return isPlayer() ? m_nGuildID : 0; }
    int getGuildWarID() const { return isPlayer() ? m_nGuildWarID : 0; }
    std::string m_ownerboss; // whom a boss belongs to

    virtual void enterSight(const Sighting&); // all of it anew
    virtual void featureChanged(const CreatureFeature&);
    virtual void setLevel(int level) { set(m_nLevel, level, plateChanged); }
    void setName(std::string_view);
    void changeTitleId(int title) { set(m_nTitleId, title, plateChanged); }
    void changeGroupId(u32 group, bool isGroupMaster);

    // How it is
    const CreatureHealth& health() const { return points; }
    bool has(stCretFeature::Status bit) const { return status & bit; }
    bool isPosion() const { return has(stCretFeature::STATE_Poisoning); }
    bool isPetrifaction() const { return has(stCretFeature::STATE_Petrifaction); }
    bool isFirewarn() const { return has(stCretFeature::STATE_FireWarn); }
    float alpha() const;                                // half when it is invisible or stands behind something
    Milliseconds respawnsAt() const { return respawn; } // of a dead boss; in the past for all others
    bool foughtMainPlayerLately() const;                // it or its side, within the last minute

    virtual void HealthChange(const CreatureHealth& now) { set(points, now, barsChanged); }
    void changeAppearanceStatus(u32 bits) { set(status, bits, statusChanged); }
    void setBossRefreshTime(u32 seconds);

    // Where it is
    MapCell cell() const { return standsOn; }  // until a step is over, the one that it left
    MapCell newCell() const { return goesTo; } // where its step leads: what the server, searches and distances go by
    int dir() const { return m_nDir; }
    static constexpr float lift = 23;
    Point drawPoint() const { return drawnAt; }             // in whole map pixels, `lift` above its feet
    Point feet() const { return drawnAt + Point{0, lift}; } // what the camera follows

    void setDir(int direction) { set(m_nDir, direction, pictureChanged); }
    void face(MapCell);
    void place(MapCell, int direction); // at once. The moves that it was making or had yet to make are dropped.

    // What it does
    State nState() const { return motion.state(); }
    int frameIndex() const { return motion.frameIndex(); } // from 1
    bool beginRun() const { return m_boBeginRun; }         // flips with each step of a run: which foot leads
    bool isOnLastFrame() const { return motion.isOnLastFrame(); }
    bool isDead() const { return Motion::liesDead(nState()); }
    bool isMoving() const { return Motion::moves(nState()); }
    bool isIdle() const;                                     // it stands, holds its guard or flinches: free to act
    int nowHitEffectId() const { return m_nNowHitEffectID; } // the skill of its attack
    int effectId() const { return m_nEffectId; }             // the skill of its last attack or cast

    void SetMotionFrame(State); // the dead stay dead
    void strike(State fightOrMagic, int skill);
    void update(Milliseconds now);

    // What the server says
    using Action = std::variant<AvaterMoveDecoder, AvatorMagicDecoder>;
    void pushDelayMsg(const Action&); // played when it is free
    void OnMove(const AvaterMoveDecoder&);
    void OnSpell(const AvatorSpellDecoder&);
    void OnBeaten(const AvaterBeatenDecoder&, BaseCreature* attacker);
    void OnLifeState(const CretLifestateChangeDecoder& m) { setDead(m.curLifeState == 1); }

    virtual void onTouched() {} // a finger went down on it and was lifted there

protected:
    explicit BaseCreature(enumCreature::Type);

    virtual const stMotionInfo& getMotionInfo() const = 0;
    virtual State motionFor(State asked) const { return asked; } // the one that its pictures have
    virtual State restingState() const { return enumCreature::STATE_STAND; }
    virtual int dressOf(const stSimpleFeature& look) const { return int(look.dress); }
    virtual void cameToCell() {}

    template <class T> void set(T& field, const T& value, Change change) {
        if (field == value) return;
        field = value;
        changes |= change;
    }
    void appear(CreatureId, MapCell, int direction, bool dead);
    void describe(const Sighting&); // all but where it is and what it does
    void moveTo(MapCell, State);
    void setGuildName(const std::string& shown) { set(m_szGuildName, shown, plateChanged); }
    Milliseconds stepTime() const { return motion.stepTime(); }

    static constexpr Milliseconds longAgo = -24h;
    Milliseconds m_nStartMoveTime = longAgo, m_nStartHitTime = longAgo, m_nStartMagicTime = longAgo;
    u32 m_nAudioAudioId = 0;

private:
    void enter(State);
    void retime();
    void setDead(bool);
    void arrive();
    void endMotion();
    void locate();
    void ProcessPackage();
    bool lagsBehind() const;
    void OnMagic(const AvatorMagicDecoder&);

    // What a frame reads comes first.
    u32 changes = everything;
    u32 status = 0;
    Motion motion;
    MapCell standsOn, goesTo;
    Point drawnAt;
    int m_nDir = 4;
    int m_nType;
    std::vector<Action> m_MsgList;
    bool m_boBeginRun = false;
    bool m_boEffectDir = false; // the effect of its cast is drawn by direction, and the cast takes the other timing
    int m_nNowHitEffectID = skillIds::SKILL_BASE, m_nEffectId = 0;

    CreatureId tmpId = 0, m_nMasterTmpID = 0;
    int m_dwCretTypeId = 0, m_nDress = 0;
    bool boss = false, leadsGroup = false;
    std::string m_szName, m_szGuildName;
    int m_nLevel = 0, m_nTitleId = 0, m_nGuildID = 0, m_nGuildWarID = 0;
    u32 m_nGroupID = 0;
    CreatureHealth points;
    Milliseconds respawn{}, lastRelate2Me = longAgo;
};

inline MapCell cellOf(const stCretLocation& place) { return {place.ncurx, place.ncury}; }
