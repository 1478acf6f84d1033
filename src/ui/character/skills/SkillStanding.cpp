/*
 * Works out how far the player is in a skill, which item it needs next and what the button should
 * do. `of` joins the held skill with its config rows; the other methods compute from that snapshot
 * and the arguments alone.
 */
#include "ui/character/skills/SkillStanding.h"

#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/combat/skills/Skills.h"
#include "game/creatures/MainPlayer.h"

namespace character {

std::vector<int> skillsOfType(SkillType type) {
    const int job = MainPlayer::getme().nJob();
    if (type == SkillType::job) return textNumbers("skill_job_" + toText(job), 1);
    return type == SkillType::specialRing ? textNumbers("specialRingSkill", job) : textNumbers("wingMsgSkill", 1);
}

std::string skillPicture(int skill, SkillType type) {
    return (type == SkillType::job ? "skill_skillq_" : "skillR_") + toText(skill);
}

SkillStanding SkillStanding::of(int skill) {
    SkillStanding standing;
    if (const combat::Skill* held = combat::Skills::getme().find(skill)) {
        standing.level = held->level;
        standing.exp = held->dwexp;
    }
    const auto& rows = mydb_gamecfg::getme().magic;
    standing.current = rows.find(skill, standing.level);
    // An unlearnt skill has level 0, so level 1 serves as both `current` and `next` if level 0 has
    // no row.
    if (!standing.current) standing.current = rows.find(skill, 1);
    standing.next = rows.find(skill, standing.level < highestLevel ? standing.level + 1 : standing.level);
    return standing;
}

int SkillStanding::item() const {
    if (!current || !next) return 0;
    // Full experience asks for the upgrade item if there is one, otherwise for the training item.
    // A negative id becomes 0.
    return std::max(hasFullExp() && next->upitem > 0 ? next->upitem : current->expItemId, 0);
}

bool SkillStanding::hasEnoughItems(int held) const {
    // `item() > 0` comes first because it implies that `next` isn't null.
    return item() > 0 && level < highestLevel && held >= std::max(next->upitemcount, 1);
}

SkillStanding::Step SkillStanding::stepOfButton(int playerLevel, int itemsHeld, bool isSold) const {
    if (item() == 0) return Step::none;
    if (isCanUpgrade(playerLevel)) return Step::upgrade;
    // A lacking item that isn't sold is reported before a level that is too low.
    if (itemsHeld == 0 && !isSold) return Step::lackItem;
    if (!isInReach(playerLevel)) return Step::refuseLevel;
    return itemsHeld > 0 ? Step::useItem : Step::offerMall;
}

}
