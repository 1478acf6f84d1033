#pragma once

#include "game/creatures/BaseCreature.h"

// Anyone in human shape: a player, a monster drawn as one, or a hero.
class Player : public BaseCreature {
public:
    Player();

    int sex() const { return m_nSex; }
    int nJob() const { return m_nJob; }
    bool isMale() const { return m_nSex == enumCreature::SEX_MALE; }
    bool isFemale() const { return m_nSex == enumCreature::SEX_FEMALE; }
    bool isWarrior() const { return m_nJob == enumCreature::JOB_WARRIOR; }
    bool isWizzard() const { return m_nJob == enumCreature::JOB_WIZZARD; }
    bool isTaoist() const { return m_nJob == enumCreature::JOB_TAOIST; }
    int weaponId() const { return m_nWeaponID; } // 0: none
    int wingId() const { return m_nWingID; }

    int nameState() const { return m_nNameState; } // 1 to 3 colour its name
    u32 pkValue() const { return m_nDwPKvalue; }
    int vipLevel() const { return m_nVipLevel; }
    int guildMaster() const { return m_nGuildMaster; } // its rank: 3 leader, 2 deputy
    int nowNG() const { return m_nNowNG; }             // inner power
    int maxNG() const { return m_nMaxNG; }
    bool isRevealed() const { return revealed; } // false: one more than the server wants shown at once

    void enterSight(const Sighting&) override;
    void featureChanged(const CreatureFeature&) override;
    void setPkValueColor(int state) { set(m_nNameState, state, plateChanged); }
    void changeVipLvl(u32 vipWord);
    void changeGuildName(); // from what is known of its guild now
    void NeigongChange(int now, int most);
    void setRevealed(bool shown) { set(revealed, shown, statusChanged); }

    // Whether enough time has passed since its last attack, or cast, for the next.
    bool CheckHitDelayTime() const;
    bool CheckMagicDelayTime() const;

protected:
    const stMotionInfo& getMotionInfo() const override { return timings; }
    State motionFor(State) const override;
    State restingState() const override;
    int dressOf(const stSimpleFeature&) const override;

private:
    const stMotionInfo& timings = stMotionInfo::getMotion(stMotionInfo::HUMAN_IDX);
    int m_nSex = 0, m_nJob = 0, m_nWeaponID = 0, m_nWingID = 0;
    int m_nNameState = 0, m_nVipLevel = 0, m_nGuildMaster = 0;
    u32 m_nDwPKvalue = 0;
    int m_nNowNG = 0, m_nMaxNG = 0;
    bool revealed = true;
};
