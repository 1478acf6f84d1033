/*
 * Shows the worn medal beside its next step and decides whether an upgrade may be ordered. open()
 * asks the server for the requirements; the answer, under code 3, reaches takeRequirements(),
 * which keeps the gold cost and whether the score falls short. onUpgrade() judges by these two
 * values. A newly worn medal leads through refreshMedal() to showWorn() and celebrate(). Before
 * the first open() there is no strip, and refreshMedal() returns at once.
 */
#include "ui/events/achievements/MedalPage.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/sounds.h"
#include "game/guide/guideManager.h"
#include "game/items/ItemStore.h"
#include "game/items/purse.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace events {

namespace {

Colour requirementColour(bool isMet) { return isMet ? Ink{0xFAC341} : RED_COLOR; }

// An id without an item row keeps its words uncoloured.
std::string inMedalColour(int medal, std::string_view words) {
    const stItemBase* row = items::getItemBase(medal);
    return row ? Ink{row->namecolor}(words) : std::string{words};
}

std::string medalStepName(MedalSequence::Step step) { return formatText("%s %d星", items::getItemName(step.medal), step.stars); }

}

MedalPage::MedalPage(Q8Dialog& frame) : Page(frame) {
    for (Q8Animation* hint : scoreHints) hint->stop();
    properties.wrap();
    nextProperties.wrap();
    activate.onTap([this] { onActivate(); });
    upgrade.onTap([this] { onUpgrade(); });
    onCode(3, &MedalPage::takeRequirements);

    listen(items::ItemStore::getme().putOn, [this](const items::stItem& item) {
        if (item.row().subtype == items::EQUIP_MEDAL) refreshMedal(true);
    });
    // A change of either balance can change whether the cost is met, so both recolour it.
    MainPlayer& player = MainPlayer::getme();
    for (Watched<u32>* balance : {&player.m_dwGold, &player.m_dwBindGold})
        listen(balance->changed, [this](u32) { showGoldCost(); });
}

void MedalPage::open() {
    ask(*this, "MedalPanel");
    // Only the first open expands the worn medal; later ones leave the strip as the player last
    // set it.
    const bool isFirst = !strip;
    if (isFirst) strip.emplace(frame, sequence);
    refreshMedal(isFirst);
}

void MedalPage::refreshMedal(bool expandWorn) {
    constexpr int stripSheet = 166, gradePanel = 197, invitations[] = {317, 318};
    if (!strip) return;
    const items::stItem* worn = wornMedal();
    for (Q8Component* control :
         std::initializer_list<Q8Component*>{&get<Q8Panel>(stripSheet), &get<Q8Panel>(gradePanel), &picture, &upgrade})
        control->setVisible(worn != nullptr);
    activate.setVisible(!worn);
    // find() may yield null for these controls, so each is checked first.
    for (const int id : invitations)
        if (Q8Component* control = find(id)) control->setVisible(!worn);
    if (!worn) return showNone();
    if (expandWorn) strip->expandWorn();
    showWorn(*worn);
    celebrate(*worn);
}

void MedalPage::showNone() {
    // An item with nothing but its base id is enough to look up the first medal's effect.
    const items::stItem first{.dwBaseID = sequence.FIRST_MEDAL_ID};
    const std::string firstName{items::getItemName(first.dwBaseID)};
    thisStep.setText("");
    nextStep.setText(firstName);
    name.setText(firstName);
    nextProperties.setText(medalProperties(first.ItemEffectBase(), green));
}

void MedalPage::showWorn(const items::stItem& worn) {
    constexpr int topEffect = 282060, topNotice = 314, gradePicture = 198;
    constexpr int requirements[] = {294, 298, 295, 162, 296, 160, 297, 158};
    const int medal = worn.dwBaseID;
    const std::optional<MedalSequence::Step> next = sequence.after({medal, worn.dwLevel});
    name.setText(inMedalColour(medal, items::getItemName(medal)));
    picture.setBgImage("medal" + toText(medal), "1");
    get<Q8Panel>(gradePicture).setBgImage("jie" + toText(sequence.gradeOf(medal)), "1");
    thisStep.setText(inMedalColour(medal, medalStepName({medal, worn.dwLevel})));
    nextStep.setText(next ? inMedalColour(medal + 1, medalStepName(*next)) : "");

    const stItemEffect* effect = items::getItemEffect(worn.dwEffId);
    properties.setText(medalProperties(effect));
    // The next step's effect is found through effectid1 of the worn effect, not through the
    // medal's id.
    nextProperties.setText(next && effect ? medalProperties(items::getItemEffect(effect->effectid1), green) : "");

    if (worn.dwEffId != topEffect) return;
    get<Q8Panel>(topNotice).show();
    upgrade.hide();
    for (const int id : requirements)
        if (Q8Component* control = find(id)) control->hide();
}

// The exchange clears the flag, so the sound and animation for an activation play once, and later
// refreshes skip them. Activating a medal also calls for new requirements, hence the second
// question to the server.
void MedalPage::celebrate(const items::stItem& worn) {
    nextMedal.showLevel(worn.dwBaseID);
    if (std::exchange(isJustActivated, false)) {
        ask(*this, "MedalPanel");
        playActiveSound();
        success.start();
    }
}

// Fields missing from the answer count as 0, so an empty answer means no cost and a sufficient
// score, as 0 is not below 0. "lvl" takes precedence over "zslvl"; with neither, the level label
// keeps its text. The level only sets a colour and never blocks onUpgrade().
void MedalPage::takeRequirements(const Json& data) {
    constexpr int levelLabel = 162, scoreLabel = 158, fightSoulLabel = 163, upgradeGuide = 94;
    const MainPlayer& player = MainPlayer::getme();
    const auto showLevel = [&](int needed, const char* unit, int own) {
        get<Q8Label>(levelLabel).setText(toText(needed) + unit, requirementColour(needed <= own));
    };
    if (data.has("lvl")) showLevel(data.number("lvl"), "级", player.level());
    else if (data.has("zslvl")) showLevel(data.number("zslvl"), "转", player.m_nRLevel);

    costs.answered();
    goldCost = data.number64("gold", 0);
    goldLabel.setText(toText(goldCost));
    showGoldCost();

    const i64 score = data.number64("curscore", 0), needed = data.number64("score", 0);
    isScoreShort = score < needed;
    get<Q8Label>(scoreLabel).setText(toText(score) + '/' + toText(needed), requirementColour(!isScoreShort));
    get<Q8Label>(fightSoulLabel).setText(toText(data.number("zhlvl", 0)) + "级");
    if (!isScoreShort) guide::guideManager::getme().SetStudyByID(upgradeGuide);
}

void MedalPage::showGoldCost() { goldLabel.setTextColor(requirementColour(items::isGoldSatisfy(goldCost))); }

void MedalPage::onActivate() {
    // The flag is raised only if order() returns true; celebrate() uses it when the medal arrives.
    if (order("activeMedal")) isJustActivated = true;
}

// Only the server checks the player's level.
void MedalPage::onUpgrade() {
    // Gold is checked before score. With a cost of 500 and 300 gold, the first tap gives message 9
    // and a quick second one message 10. With 500 gold but a score of 1 out of 2, the score hints
    // run and message 11 shows.
    constexpr int shortOfGold = 9, stillShortOfGold = 10, shortOfScore = 11, hintCycles = 2;
    const bool canPay = items::isGoldSatisfy(goldCost);
    // While a result is awaited, a tap takes this path too and gets no refusal.
    if ((canPay && !isScoreShort) || Answers::getme().awaitsResult()) {
        success.setBgImage("upgradeSuc", "4");
        const items::stItem* worn = wornMedal();
        if (order("upgradeMedal") && worn) nextMedal.requestedAt(worn->dwBaseID);
        return;
    }

    // Asked before either refusal is chosen, so that a refusal for score counts as well.
    const bool insists = refusals.repeats();
    if (!canPay) return notice(text("achievementMsg", insists ? stillShortOfGold : shortOfGold), upgrade);
    for (Q8Animation* hint : scoreHints) hint->start(hintCycles);
    notice(text("achievementMsg", shortOfScore), upgrade);
}

}
