#pragma once

#include "game/creatures/BaseCreature.h"

// A player, a hero, or a monster in human shape.
class Player : public BaseCreature {
public:
    explicit Player(i8 sex = 0, i8 job = 0);

    int sex() const { return figure.sex; }
    int nJob() const { return figure.job; }
    bool isMale() const { return figure.sex == enumCreature::SEX_MALE; }
    bool isFemale() const { return figure.sex == enumCreature::SEX_FEMALE; }
    bool isWarrior() const { return figure.job == enumCreature::JOB_WARRIOR; }
    bool isWizzard() const { return figure.job == enumCreature::JOB_WIZZARD; }
    bool isTaoist() const { return figure.job == enumCreature::JOB_TAOIST; }
    int weaponId() const { return figure.weapon; } // 0: none
    int wingId() const { return figure.wing; }

    int nameState() const { return standing.nameColour; } // 1 to 3: its name has a PK colour
    int pkValue() const { return standing.pkValue; }
    int vipLevel() const { return standing.vipLevel; }
    int guildMaster() const { return standing.guildRank; } // a `guild::Position`
    int nowNG() const { return innerPower.now; }           // inner power
    int maxNG() const { return innerPower.most; }
    bool isDescribed() const { return described; } // false until the server has sent its look
    bool isRevealed() const { return revealed; }   // false: it is hidden, because too many players are in sight

    void enterSight(const Sighting&) override;
    void featureChanged(const CreatureFeature&) override;
    void setPkValueColor(int state) { set(standing.nameColour, state, plateChanged); }
    void changeVipLvl(u32 vipWord);
    void changeGuildName(); // looks the name up in `WorldFacts` again
    void NeigongChange(int now, int most);
    void setRevealed(bool shown) { set(revealed, shown, statusChanged); }

    // Whether the pause after its last attack, or cast, is over.
    bool CheckHitDelayTime() const;
    bool CheckMagicDelayTime() const;
    Milliseconds castInterval() const;

protected:
    const stMotionInfo& getMotionInfo() const override { return timings; }
    State motionFor(State) const override;
    State restingState() const override;
    int dressOf(const stSimpleFeature&) const override;

private:
    const stMotionInfo& timings = stMotionInfo::getMotion(stMotionInfo::HUMAN_IDX);
    struct {
        int sex = 0, job = 0, weapon = 0, wing = 0;
    } figure;
    struct {
        int nameColour = 0, vipLevel = 0, guildRank = 0;
        int pkValue = 0;
    } standing;
    struct {
        int now = 0, most = 0;
    } innerPower;
    bool described = false, revealed = true;
};
