#include "ui/widgets/MagicBox.h"

#include "game/combat/skills/Skills.h"
#include "game/creatures/skillIds.h"
#include "ui/widgets/MagicTips.h"

TextureRef skillIcon(int skill) {
    if (skill == 0) return {};
    constexpr int variantsFrom = 10000; // skill 21001 looks like 1001
    const std::string ending = std::to_string(skill % variantsFrom) + "_1";
    const Atlases atlases{"ui_control"}; // the HUD's, which is loaded anyway
    if (skillIds::isCoAttackSkill(skill)) return atlases.find("smain_skillC_" + ending);
    const TextureRef usual = atlases.findOptional("main_skillC_" + ending);
    return usual ? usual : atlases.find("rectSkill_" + ending);
}

MagicBox::MagicBox(Q8Component& frame) {
    setSize(side, side);
    addChild(icon);
    frame.addChild(*this);
    setPosition(inset.x, inset.y);
    onTap([this] {
        if (skill > 0) MagicTips::getme().setMagic(skill, *this, level);
    });
}

void MagicBox::setMagic(const stSkillLvl* held) {
    if (held) level = held->level;
    showSkill(held ? held->skillid : 0);
}

void MagicBox::setMagicId(int id) {
    if (const combat::Skill* held = combat::Skills::getme().find(id)) level = held->level;
    showSkill(id);
}

void MagicBox::showSkill(int id) {
    skill = id;
    icon.setTexture(skillIcon(id));
}
