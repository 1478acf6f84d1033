/*
 * Sets up the heroes of a role, computes their fighting values and reports them to the client.
 * abilityOf works the values out anew on each call from level, rebirths, worn items and the other
 * sources of properties, so there is no stored result to refresh. tellAbility sends them with the
 * score from powerOf. winExperience raises the level first and then sends the summary, the ability
 * and the base values, which all depend on the new state.
 */
#include "features/hero/server/Companions.h"

#include "features/equipment/server/forge.h"
#include "features/items/server/Belongings.h"
#include "game/combat/state/records.h"

namespace hero::server {

// Only the account's first character begins with a hero.
Companions::Companions(SampleRole& role) {
    if (role.given != 1) return;
    const auto order = heroOrder(role.info.Feature.job);
    job = order[0];
    level = 45;
    rebirths = 5;
    experience = 12'000;
    of(order[0]).state = active;
    of(order[1]).state = ready;

    // The slots follow each other, so the order here decides where an item is worn. Ids 2405 and
    // 2406 appear twice to fill two neighbouring slots each.
    constexpr int outfit[] = {2403, 2404, 2402, 2401, 2405, 2405, 2406, 2406, 2407}; // item ids, by slot
    auto& own = role.state<items::server::Belongings>();
    for (int position = firstPositionOf(job); const int baseId : outfit)
        own.add({.dwBaseID = baseId, .dwCount = 1}, items::TYPE_EQUIP, position++);
}

int sexOf(int job) { return job == enumCreature::JOB_TAOIST ? enumCreature::SEX_MALE : enumCreature::SEX_FEMALE; }

// Each job owns a block of MAX_BASE_EQUIP_COUNT slots, and the blocks follow one another in the
// order of indexOfJob.
int firstPositionOf(int job) { return items::EQUIP_HERO_START + indexOfJob(job) * items::MAX_BASE_EQUIP_COUNT; }

stARpgAbility abilityOf(Visitor& visitor, int job) {
    using namespace items;
    Properties gained{};
    for (const stItem& item : visitor.role.state<items::server::Belongings>().all) {
        const int wearer = heroJobOf(item.slot());
        const bool isWorn = item.location.btLocation == TYPE_EQUIP && isHeroEquipPos(item.slot());
        // A wearer of 0 means that the slot belongs to no single job, so its item counts for every
        // hero. The effect id of a wing moves up with its level: level 3 uses the id 3 above the
        // one in its row.
        if (isWorn && (wearer == job || wearer == 0))
            items::server::add(gained, getItemEffect(item.row().getEffectId(job) + (isWing(item.slot()) ? item.dwLevel : 0)));
    }
    equipment::server::addForged(visitor, 1, job, gained);
    addImprint(visitor, job, gained);
    addMeridians(visitor, job, gained);
    addTalents(visitor, job, gained);

    constexpr int jointAttackReduction = 50, criticalReduction = 51;
    const auto by = [&gained](int property) { return int(gained[std::size_t(property)]); };
    const Companions& own = companionsOf(visitor);
    // Level and rebirths are shared by the heroes of a role. Level 45 with 5 rebirths gives 95.
    const int strength = own.level + 10 * own.rebirths;
    // A strength of 95 gives 95 and 71 before the bonuses. All three kinds of attack below get
    // this one range, with bonuses from the property that suits the job.
    const int most = strength + by(attackRange(job).ceil), least = strength * 3 / 4 + by(attackRange(job).floor);
    // A higher job number trades health for mana: strength 95 gives job 1 a base of 1710 and 570.
    return {.nMaxHP = strength * (20 - 2 * job) + by(PROP_INDEX_HP),
            .nMaxMP = strength * (4 + 2 * job) + by(PROP_INDEX_MP),
            .nMaxDC = most,
            .nMinDC = least,
            .nMaxMC = most,
            .nMinMC = least,
            .nMaxSC = most,
            .nMinSC = least,
            .nMaxAC = strength / 4 + by(PROP_INDEX_MAXAC),
            .nMinAC = strength / 8 + by(PROP_INDEX_MINAC),
            .nMaxMAC = strength / 5 + by(PROP_INDEX_MAXMAC),
            .nMinMAC = strength / 10 + by(PROP_INDEX_MINMAC),
            .nHit = 10 + strength / 2 + by(PROP_INDEX_HIT),
            .nJuck = 10 + strength / 3 + by(PROP_INDEX_JUCK),
            .nCrit = strength * 16 + by(PROP_INDEX_CRIT),
            .nCritResi = by(PROP_INDEX_CRIT_RES),
            .nAtkCrit = strength * 2 + by(PROP_INDEX_ATKCRIT),
            .nRestoreHp = strength / 3 + by(PROP_INDEX_HP_RESTORE),
            .nRestoreMp = strength / 5 + by(PROP_INDEX_MP_RESTORE),
            .nCoAtkReduce = by(jointAttackReduction),
            .nCritReduce = by(criticalReduction)};
}

int powerOf(const stARpgAbility& ability, int job) {
    // The cast compiles only if the struct is exactly as large as propertyCount integers. Its
    // fields must keep the order of the properties, which are counted from 1, hence the copy to
    // begin() + 1.
    const auto values = std::bit_cast<std::array<i32, items::propertyCount>>(ability);
    items::Properties strength{};
    std::ranges::copy(values, strength.begin() + 1);
    return items::scoreOf(strength, job);
}

void tellSummary(Visitor& visitor) {
    const Companions& own = companionsOf(visitor);
    visitor.role.variables["heroLevel"] = toText(own.level);
    // Without a hero the sex is sent as 0, because sexOf would return SEX_FEMALE for job 0.
    visitor.send(HeroInfoDecoder{.btGmLv = visitor.role.isGameMaster(),
                                 .btHeroJob = i8(own.job),
                                 .btHeroSex = i8(own.job > 0 ? sexOf(own.job) : 0),
                                 .btMainRlvl = i8(leadingInt(visitor.variable("rebirths"))),
                                 .btHeroRlvl = i8(own.rebirths),
                                 .wHeroLvl = u16(own.level)});
}

void tellAbility(Visitor& visitor, int job) {
    if (!isHeroJob(job) || companionsOf(visitor).job == 0) return;
    const stARpgAbility ability = abilityOf(visitor, job);
    visitor.send(AvatorAbilityDecoder{.ability = ability, .dwType = i8(job), .fightPower = u32(powerOf(ability, job))});
}

void winExperience(Visitor& visitor, i64 gain) {
    Companions& own = companionsOf(visitor);
    if (own.job == 0) return;
    own.experience += gain;
    const int before = own.level;
    // One gain can bring several levels, and the rest is carried over. The cost is subtracted
    // before the level rises, so that it is the cost of the level just completed.
    while (own.experience >= own.experienceNeeded()) {
        own.experience -= own.experienceNeeded();
        ++own.level;
    }
    visitor.send(ExperienceUpDecoder{own.experience, gain, ExperienceUpDecoder::ofHero});
    if (own.level == before) return;
    tellSummary(visitor);
    tellAbility(visitor, own.job);
    items::server::tellBaseValues(visitor);
}

}
