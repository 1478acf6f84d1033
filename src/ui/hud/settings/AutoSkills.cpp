/*
 * One table ties each skill to its job, check box, panel and settings field; loading, saving,
 * following and laying out all loop over it. The boxes take their state from the settings in
 * `load` and `follow`, and `save` copies it into a record that the caller supplies. Some boxes
 * also switch their skill at the tap, while the rest wait for `save`. The layout is redone on
 * every showing and whenever the learnt skills change.
 */
#include "ui/hud/settings/AutoSkills.h"

#include "game/combat/skills/SkillUtils.h"
#include "game/combat/skills/Skills.h"
#include "game/combat/skills/autoCasting.h"
#include "game/creatures/MainPlayer.h"

namespace hud {

namespace {

struct AutoSkillRow {
    int skill, job, box, panel;
    bool UserSettings::Record::*field;
};

// As long as no job has this number, the row's panel stays hidden even if the skill is mastered.
// Its box is still loaded and saved, which carries the stored setting through a save unchanged.
constexpr int noJobShowsIt = -1;

constexpr auto autoSkillRows = [] {
    using namespace skillIds;
    using namespace enumCreature;
    using R = UserSettings::Record;
    // The order matters: `modifyMagicSettings` stacks the panels from top to bottom in the order
    // of these rows.
    return std::to_array<AutoSkillRow>({
        {SKILL_PIERCE, JOB_WARRIOR, 227, 269, &R::auto1001},
        {SKILL_SWEEP, JOB_WARRIOR, 228, 272, &R::auto1003},
        {SKILL_FIREBLOW, JOB_WARRIOR, 229, 273, &R::auto1004},
        {SKILL_HEAVYBLOW, JOB_WARRIOR, 230, 274, &R::auto1007},
        {SKILL_SHIELD, JOB_WIZZARD, 232, 263, &R::auto2004},
        {SKILL_FIREWALL, noJobShowsIt, 233, 266, &R::auto2008},
        {SKILL_ICEBURST, JOB_WIZZARD, 234, 267, &R::auto2005},
        {SKILL_FIRERAIN, JOB_WIZZARD, 235, 268, &R::auto2006},
        {SKILL_POISON, JOB_TAOIST, 237, 260, &R::auto3001},
        {SKILL_SUMMONBEAST, JOB_TAOIST, 238, 261, &R::auto3005},
        {SKILL_SUMMONSPIRIT, JOB_TAOIST, 239, 262, &R::auto3010},
    });
}();

constexpr std::pair<int, int> skillGroupOfJob[] = {
    {enumCreature::JOB_WARRIOR, 226}, {enumCreature::JOB_WIZZARD, 231}, {enumCreature::JOB_TAOIST, 236}};

}

AutoSkills::AutoSkills(Q8Dialog& frame) : Page(frame) {
    for (const AutoSkillRow& row : autoSkillRows) {
        // Five rows pass, the warrior's four and the shield. The others get no immediate switch.
        if (row.job != enumCreature::JOB_WARRIOR && row.skill != skillIds::SKILL_SHIELD) continue;
        Q8CheckBox& box = get<Q8CheckBox>(row.box);
        box.onTap([&box, skill = row.skill] { combat::switchMagic(skill, box.selected()); });
    }
    pairSummons();

    listen(UserSettings::getme().changed, [this](const UserSettings::Record& before) { follow(before); });
    listen(combat::Skills::getme().changed, [this](int) { modifyMagicSettings(); });
}

// At most one summon is automatic.
void AutoSkills::pairSummons() {
    Q8CheckBox& beast = get<Q8CheckBox>(238);
    Q8CheckBox& spirit = get<Q8CheckBox>(239);
    // The two handlers differ. Unticking the beast ticks the spirit if its box is visible, but
    // unticking the spirit leaves both off, because its handler touches the beast only when that
    // is ticked.
    beast.onTap([&beast, &spirit] {
        if (spirit.visible()) spirit.setSelected(!beast.selected());
    });
    spirit.onTap([&beast, &spirit] {
        if (beast.selected()) beast.setSelected(!spirit.selected());
    });
}

void AutoSkills::load() {
    const UserSettings& settings = UserSettings::getme();
    for (const AutoSkillRow& row : autoSkillRows) get<Q8CheckBox>(row.box).setSelected(settings.isAutoSkill(row.skill));
}

void AutoSkills::save(UserSettings::Record& record) {
    for (const AutoSkillRow& row : autoSkillRows) record.*row.field = get<Q8CheckBox>(row.box).selected();
}

// The player can also switch a skill on the HUD, or learn one, while the dialog is open. The other boxes may hold choices that
// aren't saved yet, but of the summons at most one may be ticked.
void AutoSkills::follow(const UserSettings::Record& before) {
    const UserSettings& settings = UserSettings::getme();
    const UserSettings::Record& now = settings.record();
    // A change of one summon reloads both boxes. If the beast is ticked but not saved and the HUD
    // switches the spirit on, refreshing only the spirit would leave both ticked.
    const bool summonChanged = now.auto3005 != before.auto3005 || now.auto3010 != before.auto3010;
    for (const AutoSkillRow& row : autoSkillRows)
        if (now.*row.field != before.*row.field || (summonChanged && skillIds::isSummonSkill(row.skill)))
            get<Q8CheckBox>(row.box).setSelected(settings.isAutoSkill(row.skill));
}

void AutoSkills::modifyMagicSettings() {
    constexpr float gap = 20;
    const MainPlayer* player = MainPlayer::live();
    const int job = player ? player->nJob() : 0;
    for (const auto& [groupsJob, group] : skillGroupOfJob) get<Q8Panel>(group).setVisible(groupsJob == job);

    float y = 0;
    for (const AutoSkillRow& row : autoSkillRows) {
        Q8Panel& panel = get<Q8Panel>(row.panel);
        panel.setVisible(row.job == job && combat::SkillUtils::isMasteredMagic(row.skill));
        // A hidden panel takes no space: if only the first and third skill of a job are mastered,
        // the third stands at the first one's height plus 20.
        if (!panel.visible()) continue;
        panel.setPosition(panel.x(), y);
        y += panel.height() + gap;
    }
}

}
