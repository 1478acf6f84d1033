/*
 * Raises a fighter's skills. Reading a book adds experience or teaches a new skill, an upgrade
 * request trades experience and sometimes books for a level, and a risen character level brings
 * skills of his job. Each of these paths ends in `setSkill`, which changes the list in his
 * `Fighter` state and sends him the entry. `installTraining` hooks up the handlers, while
 * `teachSkills` relies on its caller to pass the level he had before.
 */
#include "engine/config/mydb_gamecfg.h"
#include "features/combat/server/Fighter.h"
#include "features/items/server/Belongings.h"
#include "game/creatures/skillIds.h"

namespace combat::server {

namespace {

// Null if he hasn't learnt the skill, or if it has no higher level.
const stMagicBase* nextLevelOf(const stSkillLvl* held) {
    return held ? mydb_gamecfg::getme().magic.find(held->skillid, held->level + 1) : nullptr;
}

void readBook(Visitor& visitor, const stItemBase& book, bool& taken) {
    constexpr int expOfAReading = 100;
    const bool isOfItsJob = mydb_gamecfg::getme().magic(book.upgradeid, 1).needjob == visitor.role.info.Feature.job;
    if (book.type != items::ITEM_TYPE_BOOK || !isOfItsJob) return;
    const stSkillLvl* held = heldSkill(visitor, book.upgradeid);
    const stMagicBase* next = nextLevelOf(held);
    if (held && !next) return; // he would learn nothing
    // Full experience only blocks the book that the next level costs. If that level costs another
    // item or none, reading goes on past the limit: 500 of 500 becomes 600, and `upgradeSkill`
    // later carries the 100 over.
    if (next && next->upitem == book.id && held->dwexp >= next->train) {
        // Sent a moment later, or the general notice 此物品现在用不上 would replace it.
        visitor.after(0ms, [&visitor] { visitor.notice("熟练度已满，请留着秘籍用于升级"); });
        return;
    }
    taken = true;
    if (held) setSkill(visitor, held->skillid, held->level, held->dwexp + expOfAReading);
    else setSkill(visitor, book.upgradeid, 1, 0);
}

// SkillUpgrade(BOOK) contains the item id of the skill's book.
void upgradeSkill(Visitor& visitor, const Fields<','>& arguments) {
    const stSkillLvl* held = heldSkill(visitor, mydb_gamecfg::getme().item(arguments.number(0)).upgradeid);
    const stMagicBase* next = nextLevelOf(held);
    // These checks change nothing, so they come before `take`: a request refused here costs no
    // books. A non-null `next` also proves that `held` isn't null.
    if (!next || held->dwexp < next->train || visitor.role.info.nlevel < next->trainlvl) return;
    if (next->upitem > 0 && !items::server::take(visitor, next->upitem, next->upitemcount))
        return visitor.script("ShowBtnTips`characterDialog`567,秘籍数量不足");
    setSkill(visitor, held->skillid, held->level + 1, held->dwexp - next->train);
}

}

stSkillLvl* heldSkill(Visitor& visitor, int skill) {
    std::vector<stSkillLvl>& skills = visitor.role.state<Fighter>().skills;
    const auto found = std::ranges::find(skills, skill, &stSkillLvl::skillid);
    return found == skills.end() ? nullptr : &*found;
}

void setSkill(Visitor& visitor, int skill, int level, int exp) {
    stSkillLvl* held = heldSkill(visitor, skill);
    // Growing the vector may move its entries, so pointers from an earlier `heldSkill` are void
    // after this; the new one comes from `emplace_back`.
    if (!held)
        held = &visitor.role.state<Fighter>().skills.emplace_back(
            stSkillLvl{.skillid = skill, .boContinuousCasting = skillIds::isCastContinuously(skill)});
    held->level = level;
    held->dwexp = exp;
    visitor.send(AvatarSkillAddDecoder{*held});
    if (skill == skillIds::SKILL_BASE_SWORD) tellAbility(visitor); // it raises his accuracy
}

void teachSkills(Visitor& visitor, int levelBefore) {
    const int level = visitor.role.info.nlevel, job = visitor.role.info.Feature.job;
    // Covers several levels at once: from 9 to 12 he learns what needs 10, 11 or 12. Skipping held
    // skills keeps `setSkill` from throwing them back to level 1.
    for (const stMagicBase& skill : mydb_gamecfg::getme().magic)
        if (skill.needjob == job && skill.skilllvl == 1 && skill.trainlvl > levelBefore && skill.trainlvl <= level &&
            !heldSkill(visitor, skill.skillid))
            setSkill(visitor, skill.skillid, 1, 0);
}

void installTraining(Realm& realm) {
    realm.listen(realm.state<items::server::Hooks>().used, readBook);
    realm.answers.onRequest("SkillUpgrade", upgradeSkill);
    realm.answers.addWord("skill", 3, [](Visitor& visitor, const Fields<' '>& words) {
        setSkill(visitor, words.number(0), words.number(1), words.number(2));
        return true;
    });
}

}
