#include "ui/widgets/MagicTips.h"

#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "engine/display/Stage.h"
#include "game/combat/skills/Skills.h"
#include "game/creatures/skillIds.h"
#include "ui/widgets/MagicBox.h"

namespace {

enum SkillText { generalHeading = 1, effectHeading, nextLevelHeading, atHighestLevel, notLearnt };
const std::string& skillText(SkillText which) { return text("skillMsg", which); }

std::string levelLine(int level, bool hasNext) {
    if (!hasNext) return skillText(atHighestLevel);
    return level == 0 ? skillText(notLearnt) : "当前等级：" + std::to_string(level);
}

}

std::string skillDescription(const stMagicBase& row) {
    constexpr std::string_view effectMark = "技能效果：";
    const std::size_t mark = row.des.find(effectMark);
    const std::string general = skillText(generalHeading) + row.des.substr(0, mark);
    if (mark == row.des.npos) return general;
    return general + "<br>" + skillText(effectHeading) + row.des.substr(mark + effectMark.size());
}

MagicTips::MagicTips() : Q8Dialog("magicTips") {
    touchable = false;
    onBack([this] { hide(); });
    for (Q8Label* label : {&thisLevel, &nextLevel}) label->setLeading(6);
    iconFrame.addChild(icon);
    icon.setPosition(MagicBox::inset);
    listen(Stage::getme().UIRoot.touched, [this](const Touch& touch) {
        if (touch.phase == Touch::began) hide();
    });
}

void MagicTips::setMagic(int skill, const MagicBox& opener, int level) {
    if (level == heldLevel) {
        const combat::Skill* held = combat::Skills::getme().find(skill);
        level = held ? held->level : opener.getMagicLvl();
    }
    if (!describe(skill, level)) return Close();
    icon.setTexture(skillIcon(skill));
    box = &opener;
    boxLives = opener.lifeline();
    show();
    placeBeside(opener);
}

bool MagicTips::describe(int skill, int level) {
    const auto& table = mydb_gamecfg::getme().magic;
    const stMagicBase* current = table.find(skill, level);
    if (!current) current = table.find(skill, 1);
    if (!current) return false;
    const stMagicBase* next = level < std::numeric_limits<int>::max() ? table.find(skill, level + 1) : nullptr;

    iconFrame.setBgImage(skillIds::isCoAttackSkill(skill) ? "skillbg" : "magicitem", "1");
    name.setText(current->magicName);
    kind.setText(current->canuse ? "主动技能" : "被动技能");
    condition.setText(current->activecondition);

    constexpr float gap = 10;
    const auto below = [](const Q8Label& label) { return label.y() + label.height() + gap; };
    thisLevel.setText(levelLine(level, next) + (level > 0 ? "<br>" + skillDescription(*current) : ""));
    nextLevel.setVisible(next);
    if (next) nextLevel.setText(skillText(nextLevelHeading) + std::to_string(level + 1) + "<br>" + skillDescription(*next));
    nextLevel.setY(below(thisLevel));
    frame.setHeight(below(next ? nextLevel : thisLevel));
    setHeight(frame.height());
    return true;
}

void MagicTips::update() {
    if (visible() && box && (boxLives.expired() || !box->isOnScreen())) hide();
}

void MagicTips::placeBeside(const MagicBox& opener) {
    constexpr float offset = 45, margin = 20;
    const auto within = [](float wanted, float size, float room) { return wanted + size > room ? room - size - margin : wanted; };
    const Point corner = opener.toGlobal({0, 0});
    setPosition(within(corner.x + offset, width(), stageWidth()), within(corner.y + offset, height(), stageHeight()));
}
