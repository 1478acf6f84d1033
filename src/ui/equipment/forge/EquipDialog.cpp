/*
 * Connects the forge's tabs, travel links and server codes to its pages, and chooses the tab on
 * which the dialog lands. The paths meet in setUpPage(), which finds the page by the selected
 * tab's index, moves the shared board there and sets the title. Selecting a tab calls it while the
 * dialog is visible. A wish may select a tab before that, so onShow() calls it again when there is
 * a wish, and landOnHint() covers an opening without a target tab.
 */
#include "ui/equipment/forge/EquipDialog.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "ui/widgets/SoulChainTip.h"
#include "ui/widgets/travelLink.h"

namespace equipment {

namespace {

// A layout may lack `secondForgeTab`, `holyTab` and button 12, which have no page here.
constexpr int secondForgeTab = 4;
constexpr int forgeTabButtons[] = {strengthenTab, secondForgeTab, soulStoneTab, legendTab, holyTab, 12};

const char* hintOfForgeTab(int button) {
    if (button == strengthenTab) return "qh";
    return button == soulStoneTab ? "hs" : "";
}

}

void EquipDialog::install() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<EquipDialog>("EquipDialog", {.earlyGate = {"200", "201", "202", "555"}});

    std::vector<SampleState> chains;
    for (const char* chain : {"strengthen", "level", "soulstones", "legend"}) chains.push_back({chain, {chain, "440,40"}});
    // The first sample ends with an empty name but keeps "strengthen" in its second part. The
    // other three carry their chain in both.
    chains.front().name.clear();
    dialogs.add<SoulChainTip>("SoulChainTip", {.createdBy = noCode, .layer = Layer::over, .samples = chains});
}

EquipDialog::EquipDialog() : Q8Dialog("duanzao") {
    for (const int button : forgeTabButtons)
        if (const auto* tab = find<Q8TabButton>(button))
            tabs.onSelect(tab->tabidx, [this, button] {
                if (visible()) setUpPage();
                if (button == strengthenTab) hints::IconTip::seen("dz", hintOfForgeTab(button));
            });

    for (const int link : {526, 530})
        get<Q8Component>(link).onTap([this, link] {
            if (followTravelLink(LinkBase::forge, link)) Close();
        });
    for (const int unused : {440, 543, 544, 634})
        if (Q8Component* control = find(unused)) control->hide();

    onCode(200, &EquipDialog::openOnSoulStones);
    onCode(201, &EquipDialog::openOnLegends);
    onCode(202, &EquipDialog::openOnStrengthening);
    onCode(555, &EquipDialog::openOnSecondTab);
}

// Runs while `column` is being initialised, before the board and the pages exist, so it must not
// touch any member declared after `tabs`.
std::vector<TabColumn::Tab> EquipDialog::tabsInLayout() {
    std::vector<TabColumn::Tab> found;
    for (const int button : forgeTabButtons)
        if (find<Q8TabButton>(button)) found.push_back({button, hintOfForgeTab(button)});
    return found;
}

// If press() fails for the legend tab, the three buttons stay visible and the player can still
// change pages. openOnLegends() passes "tabs", so its wish goes to the base class instead.
void EquipDialog::onWish(const Wish& wish) {
    if (wish.page == "outside") press(strengthenTab);
    else if (wish.page != "godequipment" || wish.argument == "tabs") Q8Dialog::onWish(wish);
    else if (press(legendTab))
        for (const int button : {strengthenTab, soulStoneTab, legendTab}) get<Q8TabButton>(button).hide();
}

void EquipDialog::onShow() {
    column.hideLocked();
    column.closeUp();
    if (!wish().page.empty()) setUpPage();
}

// Shows the dialog first, because the tab's handler skips setUpPage() while the dialog is hidden.
// No page belongs to this tab, so setUpPage() then changes just the title.
void EquipDialog::openOnSecondTab() {
    show();
    press(secondForgeTab);
}

bool EquipDialog::press(int button) {
    Q8TabButton* tab = find<Q8TabButton>(button);
    return tab && tabs.press(*tab);
}

bool EquipDialog::isOpen(int button) {
    const MainPlayer& player = MainPlayer::getme();
    const Q8TabButton* tab = find<Q8TabButton>(button);
    return tab && tab->visible() &&
           TabGate::of(hud::GateBase::forge, button).lack(player.level(), player.m_nRLevel.get()) == TabGate::Lack::nothing;
}

// Takes the hinted tabs in their given order and stops at the first that is open and accepts the
// press; the tab's handler then sets up the page. If none does, the selected tab stays, and the
// strengthening tab is selected again through the column.
void EquipDialog::landOnHint() {
    const hints::Hints& hints = hints::IconTip::getme()["dz"];
    if (hints.entries.empty()) return setUpPage();
    for (const ForgeTab tab : hintedForgeTabs(hints, items::ItemStore::getme().hasHolyPair()))
        if (isOpen(tab) && press(tab)) return;
    if (get<Q8TabButton>(strengthenTab).selected()) column.select(strengthenTab);
    else setUpPage();
}

void EquipDialog::setUpPage() {
    constexpr float titleOffset = -48;
    const std::pair<int, ForgePage*> byButton[] = {
        {strengthenTab, &strengthening}, {soulStoneTab, &soulStones}, {legendTab, &legends}};
    for (const auto& [button, page] : byButton)
        if (get<Q8TabButton>(button).tabidx == tabs.selectindex()) page->setUp();
    // The picture's name follows the index: index 2 gives "equip_title2_1".
    setTitleNameImage(formatText("equip_title%d_1", tabs.selectindex()), titleOffset);
}

}
