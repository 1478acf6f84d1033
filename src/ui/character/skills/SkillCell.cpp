/*
 * Draws one row of the skill list: picture, name, level, and either an experience bar or a cover
 * with the condition for learning the skill. The constructor adds the parts the layout lacks.
 * setSkillMsg() binds the cell to a skill and must come before the updates, which look the skill
 * up by the stored id. updateSkillInfo() ends with updateExp(), which can also run alone when just
 * the experience has changed.
 */
#include "ui/character/skills/SkillCell.h"

#include "engine/config/BdfManager.h"
#include "game/combat/skills/Skills.h"
#include "game/creatures/skillIds.h"

namespace character {

namespace {
constexpr Point cellExpBarSize{250, 20};
}

SkillCell::SkillCell(const Q8Component& pattern) : Row(pattern) {
    constexpr float levelMargin = 32, barTop = 64;
    name.setFontBold(true);
    level.setFontBold(true);
    level.setHVAlign("right");
    // Placed from the cell's right edge, so the label keeps its margin at any cell width.
    level.setX(width() - levelMargin - level.width());

    // Later children are drawn in front, so the cover hides the bar and its own text lies on top.
    for (Q8Component* part : std::initializer_list<Q8Component*>{&expBar, &expText, &cover, &coverText}) addChild(*part);
    expBar.setBgImage("jn_exp_di", "#10,6,36,2");
    expBar.setPosition(name.x(), barTop);
    expText.setFontsize(18);
    expText.setTextColor(Colour{0xFFFFFF});
    expText.setNativeFilter(Q8Filter::nameNativeFilter);
    expText.setSize(cellExpBarSize.x, cellExpBarSize.y + 6);
    expText.setPosition(name.x(), barTop - 3);

    cover.setBgImage("ui_hero:skill_cover_scale3", "#12,12,24,24");
    cover.setSize(width(), height());
    coverText.setFontsize(26);
    coverText.setTextColor(Colour{0xFFB070});
    coverText.setHVAlign("left");
    coverText.setShrink(true);
    coverText.setSize(cellExpBarSize.x, height() / 2 - 8);
    coverText.setPosition(name.x(), height() / 2);
}

void SkillCell::setSkillMsg(const stMagicBase& firstLevel, SkillType type) {
    // Id and type are set first, because gainsExp() and updateSkillInfo() below read them.
    skillid = firstLevel.skillid;
    skillType = type;
    get<Q8Panel>(253).setBgImage(skillPicture(skillid, type), "1");
    setBgImage(gainsExp() ? "skillcellbg2" : "skillcellbg", "1");
    level.setVisible(type == SkillType::job);
    coverText.setText(firstLevel.activecondition);
    updateSkillInfo();
}

// Co-attack skills and skills of other types get the plain background and no bar.
bool SkillCell::gainsExp() const { return skillType == SkillType::job && !skillIds::isCoAttackSkill(skillid); }

void SkillCell::updateSkillInfo() {
    constexpr int levelPrefix = 77;
    const SkillStanding standing = SkillStanding::of(skillid);
    const bool isOpen = standing.level > 0;
    name.setText(standing.current->magicName);
    level.setText(::text("system", levelPrefix) + toText(standing.level));
    cover.setVisible(!isOpen);
    coverText.setVisible(!isOpen);

    // The labels move up if the experience bar or the cover's text is below them.
    const float middle = isOpen && !gainsExp() ? height() / 2 : height() / 3;
    for (Q8Label* label : {&name, &level}) label->setY(std::round(middle - label->height() / 2));
    updateExp();
}

void SkillCell::updateExp() {
    const combat::Skill* held = combat::Skills::getme().find(skillid);
    // An unlearned skill shows no experience, as the cover's text takes that space.
    const bool shows = gainsExp() && held && held->level > 0;
    expText.setVisible(shows);
    // Hidden before the early returns, so a reused cell does not keep an old bar.
    expBar.hide();
    if (!shows) return;

    const stMagicBase* next = held->nextMagicBase();
    // At the last level there is no next row, so the experience serves as its own need and the bar
    // is full.
    const int need = next ? next->train : held->dwexp;
    // Surplus is cut for display: 150 of 120 shows as 120/120.
    const int exp = std::min(held->dwexp, need);
    expText.setText(toText(exp) + '/' + toText(need));
    // This also keeps a need of 0 out of the division, since exp is never above need.
    if (exp <= 0) return;
    // 30 of 120 makes the bar 250 * 30 / 120 = 62.5 wide.
    expBar.setSize(cellExpBarSize.x * float(exp) / float(need), cellExpBarSize.y);
    expBar.show();
}

}
