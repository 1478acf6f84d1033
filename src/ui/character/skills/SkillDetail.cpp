/*
 * Draws the chosen skill and carries out what its button offers. `choose` stores the skill's id
 * and type and calls `redraw`, which reads one SkillStanding and passes it, or its current row, to
 * most of the show methods. Those methods share the controls of one frame between job, ring and
 * wing skills, so they switch controls on as well as off. `redraw` can run again at any time for
 * the same skill. A tap on the button reads the standing, the bag and the mall afresh instead of
 * relying on what was last drawn.
 */
#include "ui/character/skills/SkillDetail.h"

#include "engine/component/Q8ProgressBar.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/skillIds.h"
#include "game/hud/gates.h"
#include "game/items/ItemStore.h"
#include "game/items/ItemUse.h"
#include "game/quests/Quests.h"
#include "game/quests/kinds.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/shops/MallAllDatas.h"
#include "ui/widgets/MagicTips.h"

namespace character {

namespace {

// `coAttackOfLevel0` starts a run with one text per level, so level 3 reads text 14.
enum SkillDetailText { requirementHeading = 7, notLearntYet = 8, lackingSuffix = 9, coAttackOfLevel0 = 11 }; // of "skillMsg"
constexpr Colour skillMetColour{0x66FF00}, skillUnmetColour{0xFF3300}, skillUnlearntColour{0xA8A8A8};

// The name comes from a temporary item with just its base id set, so the player needn't hold one.
std::string nameOfSkillItem(int item) { return items::stItem{.dwBaseID = item}.showname(); }

}

SkillDetail::SkillDetail(Q8Dialog& frame) : frame(frame) {
    get<Q8Label>(486).wrap().setLeading(12);
    get<Q8Label>(694).wrap();
    readyGlow.stop();
    raise.onTap([this] { click2UseItem(); });
    get<Q8LabelButton>(817).onTap([this] { openOrigin(); });
    wireExpTips();

    // The cell is nearly transparent rather than hidden, because it must still receive taps. It is
    // stretched to the size of `itemName`, and the difference of the two global positions gives
    // its place relative to panel 133.
    bookCell.setAlpha(0.001f);
    bookCell.setScale(itemName.width() / itembox::side, itemName.height() / itembox::side);
    bookCell.setPosition(itemName.toGlobal({0, 0}) - get<Q8Panel>(133).toGlobal({0, 0}));
}

void SkillDetail::wireExpTips() {
    Q8Button& opener = get<Q8Button>(692);
    expTips.hide();
    // One handler both opens and closes: a tap on the opener toggles the tips, and a tap that
    // reaches panel 10 from elsewhere hides them.
    get<Q8Panel>(10).onTap([this, &opener](Triggered& tap) { expTips.setVisible(&tap.target == &opener && !expTips.visible()); });
}

void SkillDetail::choose(int skill, SkillType ofType) {
    shownSkill = skill;
    type = ofType;
    // This is done here and not in `redraw`, so a refresh of the same skill leaves the panel open.
    sources.hideLackOfBook();
    redraw();
}

bool SkillDetail::gainsExp() const { return type == SkillType::job && !skillIds::isCoAttackSkill(shownSkill); }

void SkillDetail::redraw() {
    constexpr int questOfFirstUpgrade = 805;
    const SkillStanding standing = SkillStanding::of(shownSkill);
    // Without a row for the skill's level or for level 1, the detail keeps what it showed before.
    // The methods below dereference `current` unchecked and depend on this return.
    if (!standing.current) return;
    const quests::Quests& tracked = quests::Quests::getme();
    questPointer.set(tracked.MainquestID() == questOfFirstUpgrade && tracked.MainquestStatus() == quests::QUESTDOING);

    showHeading(standing);
    showDescription(standing);
    showOrigin();
    showCoAttack(standing);
    get<Q8Button>(147).setVisible(type == SkillType::job);
    get<Q8Panel>(738).setVisible(gainsExp());
    showExp(standing);
    showExpTips(*standing.current);
    showItem(standing);
    sources.showWaysOf(shownSkill);
}

void SkillDetail::showHeading(const SkillStanding& standing) {
    get<Q8Panel>(482).setBgImage(skillPicture(shownSkill, type), "1");
    get<Q8Label>(484).setText(standing.current->magicName);
    Q8Label& level = get<Q8Label>(485);
    level.setTextColor(standing.level > 0 ? skillMetColour : skillUnlearntColour);
    if (standing.level <= 0) level.setText(text("skillMsg", notLearntYet));
    else if (type != SkillType::job) level.setText("被动技能");
    else level.formatText(standing.level);
}

void SkillDetail::showDescription(const SkillStanding& standing) {
    std::string words = skillDescription(*standing.current) + "<br>";
    // `next` is null if the next level's row is missing; then the description ends without a
    // requirement.
    if (gainsExp() && standing.next) {
        const char* colour = standing.isInReach(MainPlayer::getme().level()) ? "#00ff00" : "#ff0000";
        words +=
            text("skillMsg", requirementHeading) + formatText("<font color='%s'>%d级</font>", colour, standing.next->trainlvl);
    }
    get<Q8Label>(486).setText(words);
}

// Links to the screen on which the skill of a ring or wing is upgraded.
void SkillDetail::showOrigin() {
    Q8Label& explanation = get<Q8Label>(816);
    Q8LabelButton& link = get<Q8LabelButton>(817);
    explanation.setVisible(type != SkillType::job);
    link.setVisible(type != SkillType::job);
    if (type == SkillType::job) return;
    const bool isOfRing = type == SkillType::specialRing;
    explanation.setText(isOfRing ? text("specialRingSkill", 4) : text("wingMsgSkill", 2));
    link.setText(isOfRing ? "<u>特戒</u>" : "<u>光翼</u>");
}

void SkillDetail::openOrigin() {
    if (type == SkillType::specialRing) hud::openOrAlert("SpecialRingDialog");
    else frame.open({.page = "wings"});
}

void SkillDetail::showCoAttack(const SkillStanding& standing) {
    Q8Label& howToRaise = get<Q8Label>(697);
    // Job skills that gain no experience are the co-attack skills, so this text and the experience
    // bar are never visible together.
    howToRaise.setVisible(type == SkillType::job && !gainsExp() && standing.next);
    if (howToRaise.visible()) howToRaise.formatText(text("skillMsg", coAttackOfLevel0 + standing.level));
}

void SkillDetail::showExp(const SkillStanding& standing) {
    const bool hasBar = gainsExp() && standing.next;
    get<Q8Button>(692).setVisible(type == SkillType::job);
    get<Q8Label>(489).setVisible(hasBar);
    get<Q8Panel>(490).setVisible(hasBar);
    // This panel takes the bar's place when the skill gains experience but has no next row.
    get<Q8Panel>(270).setVisible(gainsExp() && !hasBar);
    if (!hasBar) return;

    const int need = standing.next->train;
    const int exp = standing.exp.value_or(0);
    const bool isDone = standing.level == SkillStanding::highestLevel && exp <= need;
    // A `need` of 0 gives an empty bar instead of a division by zero. Below the highest level,
    // with 200 needed, 50 points give 0.25 and "50/200", while 900 points give 1 and "200/200".
    get<Q8ProgressBar>(491).setRatio(need > 0 ? std::clamp(double(exp) / need, 0.0, 1.0) : 0);
    get<Q8Label>(492).setText(isDone ? "0/0" : toText(std::min(exp, need)) + '/' + toText(need));
}

void SkillDetail::showExpTips(const stMagicBase& row) {
    constexpr float margin = 10;
    Q8Label& words = get<Q8Label>(694);
    get<Q8Label>(695).formatText(row.magicName);
    words.setText(row.expStr);
    // The height is read after the new text is set, because the label wraps and grows with its
    // text.
    expTips.setHeight(words.y() + words.height() + margin);
}

void SkillDetail::showItem(const SkillStanding& standing) {
    // Ring, wing and co-attack skills count as having no item, which hides the button, the name
    // and the cell below.
    const int item = gainsExp() ? standing.item() : 0;
    const bool isReady = gainsExp() && standing.isCanUpgrade(MainPlayer::getme().level());
    const bool hasEnough = item > 0 && standing.hasEnoughItems(items::ItemStore::getme().getItemCount(item));
    // `redraw` may come often, so a glow that is already running is left alone rather than started
    // again.
    if (!isReady && !hasEnough) readyGlow.stop();
    else if (!readyGlow.running()) readyGlow.start();

    for (Q8Component* part : std::initializer_list<Q8Component*>{&raise, &itemName, &bookCell}) part->setVisible(item > 0);
    if (item == 0) return;
    raise.setFgImage(isReady ? "btnfontsj" : "btnfontts");
    itemName.setText("<u>" + nameOfSkillItem(item) + "</u>", hasEnough ? skillMetColour : skillUnmetColour);
    bookCell.setItemIdandCount(item);
}

void SkillDetail::click2UseItem() {
    using Step = SkillStanding::Step;
    // `stepOfButton` doesn't ask whether the skill gains experience. `showItem` keeps the button
    // hidden for skills that don't.
    const SkillStanding standing = SkillStanding::of(shownSkill);
    const int item = standing.item();
    const items::ItemStore& store = items::ItemStore::getme();
    const bool isSold = shops::MallAllDatas::getme().getItem(item).has_value();

    switch (standing.stepOfButton(MainPlayer::getme().level(), store.getItemCount(item), isSold)) {
    case Step::none: break;
    case Step::upgrade: orderAttempt("SkillUpgrade", item); break;
    // This step is returned only when at least one item is held, which is what the unchecked
    // dereference needs.
    case Step::useItem: items::ItemUse::getme().useItem(*store.getbasestItem(item)); break;
    case Step::refuseLevel: notice("升级所需等级不足"); break;
    // The mall is offered in addition to the notice that the item is lacking, hence the
    // fallthrough.
    case Step::offerMall: sources.showLackOfBook(); [[fallthrough]];
    case Step::lackItem: notice(nameOfSkillItem(item) + text("skillMsg", lackingSuffix)); break;
    }
}

}
