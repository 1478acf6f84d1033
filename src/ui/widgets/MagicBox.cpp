#include "ui/widgets/MagicBox.h"

#include "engine/display/AssetManager.h"
#include "game/combat/skills/Skills.h"
#include "game/creatures/skillIds.h"
#include "ui/widgets/MagicTips.h"

TextureRef skillIcon(int skill) {
    if (skill == 0) return {};
    constexpr int variantsFrom = 10000; // skill 21001 looks like 1001
    const std::string ending = std::to_string(skill % variantsFrom) + "_1";
    const bool isJoint = skillIds::isCoAttackSkill(skill);
    const std::string usual = (isJoint ? "smain_skillC_" : "main_skillC_") + ending;
    const AssetManager& loaded = AssetManager::getme();
    if (TextureRef icon = loaded.getTexture(usual)) return icon;
    if (TextureRef icon = isJoint ? nullptr : loaded.getTexture("rectSkill_" + ending)) return icon;
    return Atlases{"ui_control"}.find(usual); // `find` reports that the picture is missing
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
