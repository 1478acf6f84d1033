#include "game/items/effects.h"

#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "engine/runtime/log.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/numbering.h"

#include <cmath>

namespace items {

namespace {

using E = stItemEffect;
// clang-format off
constexpr std::array<int E::*, propertyCount> byIndex{
    &E::maxhp, &E::maxmp, &E::maxattack, &E::minattack, &E::maxdc, // five properties on each line, from 1 on
    &E::mindc, &E::maxmc, &E::minmc, &E::maxsc, &E::minsc,
    &E::maxac, &E::minac, &E::maxmac, &E::minmac, &E::hit,
    &E::hitratio, &E::dodge, &E::dodgeratio, &E::crit, &E::critratio,
    &E::critresi, &E::critresiratio, &E::atkcrit, &E::lucky, &E::hpresume,
    &E::mpresume, &E::movespeed, &E::palsyratio, &E::palsyresiratio, &E::coattackpower,
    &E::damageadd1, &E::damagereduce1, &E::damageadd2, &E::damagereduce2, &E::damageadd3,
    &E::damagereduce3, &E::damageaddmon, &E::damagereducemon, &E::damageaddboss, &E::damagereduceboss,
    &E::damageaddhero, &E::damagereducehero, &E::innervalue, &E::innerrefresh, &E::innerresiharm,
    &E::finaldamageadd, &E::finaldamagereduce, &E::critadd2boss, &E::atkcritadd2boss, &E::coatkreduce,
    &E::critreduce, &E::angerrestore, &E::coattk2monster, &E::coattk2player, &E::coattlvl,
    &E::hpper,
};
// clang-format on

bool isJob(int job) { return job >= enumCreature::JOB_WARRIOR && job <= enumCreature::JOB_TAOIST; }

// The weights of the properties in each job's score.
class FightFactors : public One<FightFactors, Lifetime::run> {
public:
    std::span<const double> of(int job) {
        if (!isJob(job)) return {};
        auto& factors = byJob[std::size_t(job - 1)];
        if (!factors) {
            factors.emplace();
            for (const auto part : splitText(text("fpFactor" + toText(job), 1), ',')) factors->push_back(leadingReal(part));
        }
        return *factors;
    }

private:
    std::array<std::optional<std::vector<double>>, 3> byJob;
};

int wholeScore(double sum) {
    using Limits = std::numeric_limits<int>;
    return std::isnan(sum) ? 0 : int(std::clamp<double>(std::floor(sum), Limits::min(), Limits::max()));
}

}

int jobOrOwn(int job) {
    const MainPlayer* player = MainPlayer::live();
    return job == 0 && player ? player->nJob() : job;
}

PropRange rangeOf(int index) {
    if (index < PROP_INDEX_MAXDC || index > PROP_INDEX_MINMAC) return {index};
    const int maximum = index % 2 == 1 ? index : index - 1;
    return {maximum + 1, maximum};
}

PropRange attackRange(int job) {
    switch (jobOrOwn(job)) {
    case enumCreature::JOB_WARRIOR: return rangeOf(PROP_INDEX_MAXDC);
    case enumCreature::JOB_WIZZARD: return rangeOf(PROP_INDEX_MAXMC);
    case enumCreature::JOB_TAOIST: return rangeOf(PROP_INDEX_MAXSC);
    default: return {};
    }
}

const stItemBase* getItemBase(int id) { return mydb_gamecfg::getme().item.find(id); }

void logIfUnknown(int id) {
    if (id != 0 && !getItemBase(id)) logOnce("items", "item " + toText(id), "has no row in mydb_item_base_tbl.txt");
}

const stItemEffect* getItemEffect(int id) { return mydb_gamecfg::getme().effect.find(id); }

const stItemEffect* effectFor(const stItemBase& row, int job) {
    const int id = row.getEffectId(jobOrOwn(job));
    return id == 0 ? nullptr : getItemEffect(id);
}

std::string_view getItemName(int id) { return mydb_gamecfg::getme().item(id).showname; }

int getValue(const stItemEffect& effect, int index) {
    return index >= 1 && index <= propertyCount ? effect.*byIndex[std::size_t(index - 1)] : 0;
}

std::string getAttackValue(const stItemEffect& effect, int job) { return getAttackValueAdd({}, effect, job); }

std::string getAttackValueAdd(const stItemEffect& now, const stItemEffect& next, int job) {
    const auto gain = [&](int index) { return toText(i64{getValue(next, index)} - getValue(now, index)); };
    const PropRange attack = attackRange(job);
    return gain(attack.floor) + '-' + gain(attack.ceil);
}

double getFightFactorByIdx(int index, int job) {
    const auto factors = FightFactors::getme().of(jobOrOwn(job));
    return index >= 1 && index <= std::ssize(factors) ? factors[std::size_t(index - 1)] : 0;
}

Properties propertiesOf(const stItemEffect* effect) {
    Properties values{};
    for (std::size_t i = 0; effect && i < byIndex.size(); ++i) values[i + 1] = effect->*byIndex[i];
    return values;
}

int scoreOf(const Properties& values, int job) {
    const auto factors = FightFactors::getme().of(jobOrOwn(job));
    double sum = 0;
    for (std::size_t i = 0; i < std::min<std::size_t>(factors.size(), MAX_PROP_COUNT); ++i)
        sum += double(values[i + 1]) * factors[i];
    return wholeScore(sum);
}

int getFightPower(const stItemEffect& effect, int job) { return scoreOf(propertiesOf(&effect), job); }

int getSpecialFightPower(const stItemEffect& effect, std::span<const PropRange> listed, int job) {
    double sum = 0;
    for (const PropRange& entry : listed) sum += getValue(effect, entry.floor) * getFightFactorByIdx(entry.floor, job);
    return wholeScore(sum);
}

int getEquipScore(const stItemBase& row, int job) { return scoreOf(propertiesOf(effectFor(row, job)), job); }

}
