#include "game/creatures/Player.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/WorldFacts.h"
#include "game/creatures/vipLevel.h"

#include <bit>

using namespace enumCreature;

namespace {

constexpr std::string_view royalPrefix = "(Halvard)";
constexpr int femaleDefaultDress = 100; // for men it is 0

struct StrikeDelays : One<StrikeDelays, Lifetime::run> {
    const Milliseconds ATTACK_INTERVAL{textNumber("FightDelaytime", 1, 900)};
    const Milliseconds HERO_ATTACK_INTERVAL{textNumber("FightDelaytime", 2, 900)};
    const Milliseconds MAGIC_INTERVAL{textNumber("MagicDelaytime", 1, 1000)};
    const Milliseconds HERO_MAGIC_INTERVAL{textNumber("MagicDelaytime", 2, 1000)};
};

}

Player::Player(i8 sex, i8 job) : BaseCreature(TYPE_PLAYER, {.sex = sex, .job = job}) {
    figure.sex = sex;
    figure.job = job;
}

void Player::enterSight(const Sighting& seen) {
    BaseCreature::enterSight(seen);
    NeigongChange(seen.nowNG, seen.maxNG);
}

void Player::featureChanged(const CreatureFeature& feature) {
    const int guildBefore = guildId();
    BaseCreature::featureChanged(feature);
    set(described, true, lookChanged);
    const stSimpleFeature& look = feature.Feature;
    set(figure.sex, int{look.sex}, lookChanged);
    set(figure.job, look.job == JOB_NONE && !isHero() ? int{JOB_WARRIOR} : int{look.job}, lookChanged);
    set(figure.weapon, int(look.weapon), lookChanged);
    set(figure.wing, int{feature.dwWingId}, lookChanged);
    setAudioId(u32(figure.sex));
    standing.pkValue = feature.pkValue;
    standing.guildRank = feature.guildProLevel;
    setPkValueColor(feature.pkValueColor);
    changeVipLvl(feature.vipLvl);
    if (guildId() != guildBefore) WorldFacts::getme().wantGuildName(guildId());
    changeGuildName();
}

int Player::dressOf(const stSimpleFeature& look) const {
    return look.dress == 0 && look.sex == SEX_FEMALE ? femaleDefaultDress : int(look.dress);
}

void Player::changeVipLvl(u32 vipWord) { standing.vipLevel = vipLevelOf(vipWord); }

void Player::changeGuildName() {
    const WorldFacts& facts = WorldFacts::getme();
    const std::string* name = facts.guildName(guildId());
    if (!name) setGuildName({});
    else setGuildName(guildId() == facts.guildOwner() ? std::string{royalPrefix} + *name : *name);
}

void Player::NeigongChange(int now, int most) {
    set(innerPower.now, now, barsChanged);
    set(innerPower.most, most, barsChanged);
}

bool Player::CheckHitDelayTime() const {
    const StrikeDelays& delays = StrikeDelays::getme();
    return Clock::getme().now() - began.attack >= (isHero() ? delays.HERO_ATTACK_INTERVAL : delays.ATTACK_INTERVAL);
}

bool Player::CheckMagicDelayTime() const { return Clock::getme().now() - began.cast >= castInterval(); }

Milliseconds Player::castInterval() const {
    const StrikeDelays& delays = StrikeDelays::getme();
    return isHero() ? delays.HERO_MAGIC_INTERVAL : delays.MAGIC_INTERVAL;
}

State Player::motionFor(State asked) const { return asked == STATE_WALK && !isMonsterPlayer() ? STATE_RUN : asked; }

State Player::restingState() const { return CheckHitDelayTime() && CheckMagicDelayTime() ? STATE_STAND : STATE_HOLD; }
