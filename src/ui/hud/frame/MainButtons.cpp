/*
 * Wires the HUD's buttons from two tables and moves the bar that holds many of them. A tap on a
 * main button passes the gates first, then toggles a menu or opens a dialog, and a request follows
 * once the dialog is open. `hud.bar` holds whether the bar is out: the toggle and the idle check
 * change it, and `moveBar` follows with the bar, the button cluster and the income lines. Taps and
 * bar moves renew `idleSince`, which delays the automatic folding.
 */
#include "ui/hud/frame/MainButtons.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/guide/guideManager.h"
#include "game/hud/gates.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace hud {

namespace {

// These two are named because `dealWithMainBtns` treats them apart from their rows.
enum SpecialButton { guildButton = 120, activityButton = 485 };

struct TextEntry {
    std::string_view section;
    int index = 0;
};
struct MainButton {
    int id;
    std::string_view dialog, page, request;
    int menu = 0; // the panel that the button opens instead of a dialog
    bool needsOwnServer = false;
    // An empty `level` section means that the button has no second level to pass.
    TextEntry level, refusal; // entries with a second required level, and with the notice for players below it
};
// Each id may appear in one row, as a tap is traced back to the first row with its id. A row has
// either a menu or a dialog.
constexpr MainButton mainButtons[] = {
    {14, "characterDialog"},
    {.id = 17, .dialog = "bag", .request = "SuiShengShangDian"},
    {119, "AchievementDialog"},
    {.id = 16, .menu = 190, .needsOwnServer = true},
    {113, "RankDialog"},
    {129, "auxiliaryDialog"},
    {188, "EquipDialog"},
    {.id = 350, .dialog = "treasure2dialog", .level = {"dhLevel", 1}, .refusal = {"exchange", 2}},
    {131, "TeamDialog"},
    {192, "FriendDialog"},
    {guildButton, "guildDialog"},
    {.id = 304, .dialog = "mailDialog", .needsOwnServer = true},
    {.id = 245, .dialog = "mailDialog", .needsOwnServer = true},
    {.id = 472, .menu = 186, .needsOwnServer = true},
    {476, "RuneDialog"},
    {471, "HeroDialog"},
    {.id = 474, .dialog = "treasureSystemDialog", .level = {"treasureSystem", 11}, .refusal = {"treasureSystem", 14}},
    {.id = activityButton, .dialog = "XianShiHuoDong", .needsOwnServer = true},
    {554, "guildDialog", "redpackets"},
    {613, "CompoundDialog"},
    {629, "EquipDialog", "godequipment"},
};

struct SmallOpener {
    int id;
    std::string_view dialog, request;
};
constexpr SmallOpener smallOpeners[] = {{159, "vipDialog", "VIP_OpenPlane"},
                                        {626, "Offlinedialog2", "LiXianGuaJiOpen"},
                                        {630, "hongbaochirra", "ChirraPanel"},
                                        {451, "DebugDialog"}};

// Checks the button's own level gate, then the server, then the second level. If that entry held
// 60, a player at 59 would get the refusal notice and one at 60 would pass.
bool passesGates(const MainButton& button, int level) {
    if (!passesLevelGate(GateBase::hud, button.id) || (button.needsOwnServer && refusedAcrossServers())) return false;
    if (button.level.section.empty() || level >= optionalTextNumber(button.level.section, button.level.index)) return true;
    notice(text(button.refusal.section, button.refusal.index));
    return false;
}

// The bar folds by sliding 120 down, and the income lines move 90 to stay clear of it.
constexpr Point barOut{-6, -14}, barFolded{-6, 106}, togglePlace{630, -120};
constexpr Point incomeAboveBar{790, -210}, incomeAtBottom{790, -120};

}

MainButtons::MainButtons(Q8Dialog& frame) : HudPage(frame) {
    for (const MainButton& button : mainButtons) get<Q8Button>(button.id).onTap([this, id = button.id] { dealWithMainBtns(id); });
    wireSmallOpeners();
    follow(&MainButtons::showRedPacket, hud.redPacketPicture.changed);
    follow(&MainButtons::showSocialMenu, hud.hidesRankings.changed);

    for (Q8Panel* hidden : {&growthMenu, &socialMenu, &barFrame}) hidden->hide();
    bar.setPosition(barFolded);
    cluster.setPosition(clusterPlace());
    incomeLines.setPosition(incomeAtBottom);
    toggle.onTap([this] { hud.changebarpanel(); });
    listen(toggle.touched, [this](const Touch& touch) { pressToggle(touch); });
    follow(&MainButtons::moveBar, hud.bar.changed, frame.resized);
    every(3s, [this] { foldIfIdle(); });
}

void MainButtons::wireSmallOpeners() {
    // The handlers keep a reference to their row, which is sound because the table lasts as long
    // as the program.
    for (const SmallOpener& opener : smallOpeners)
        get<Q8Button>(opener.id).onTap([&opener] {
            // The request goes out only after its dialog has opened, so a refused dialog asks the
            // server for nothing.
            if (openOrAlert(opener.dialog) && !opener.request.empty()) askFor(opener.dialog, opener.request);
        });
    get<Q8Button>(158).onTap(onCharge);
    get<Q8Button>(530).onTap([] { LuaScript::getme().script("opendialog`malldialog"); });
}

void MainButtons::dealWithMainBtns(int id) {
    constexpr int levelThatKnowsActivities = 40;
    // The result isn't checked, because ids reach this method only from handlers made out of the
    // same table.
    const MainButton& button = *std::ranges::find(mainButtons, id, &MainButton::id);
    idleSince = Clock::getme().now();
    // Closes the other menu even if the gates refuse the button. The button's own menu is left
    // alone, or `toggleMenu` would find it hidden and reopen it instead of closing it.
    for (Q8Panel* menu : {&growthMenu, &socialMenu})
        if (menu->ID != button.menu) menu->hide();
    if (!passesGates(button, player.level())) return;
    if (button.menu != 0) return toggleMenu(get<Q8Panel>(button.menu));

    // Copied before the dialog opens, so that the page shown and the mark set below concern the
    // same activity.
    const LimitedActivity activity = hud.limitedActivity;
    Wish wish{.page = std::string{button.page}};
    // Activity 7 at index 2 is passed to the dialog as "7,2".
    if (id == activityButton) wish.argument = formatText("%d,%d", activity.id, activity.index);
    // A player without a guild gets another dialog from the guild button; the red packets button
    // keeps its row's dialog.
    if (!openOrAlert(id == guildButton && player.guildId() == 0 ? "guild2Dialog" : button.dialog, wish)) return;
    if (!button.request.empty()) askFor(button.dialog, button.request);
    if (id == activityButton && player.level() >= levelThatKnowsActivities) hud.setXianShi(activity.id, 0);
}

void MainButtons::toggleMenu(Q8Panel& menu) {
    menu.setVisible(!menu.visible());
    bringOverAll(menu);
}

void MainButtons::showRedPacket() {
    Q8Button& button = get<Q8Button>(630);
    button.setVisible(!hud.redPacketPicture.get().empty());
    // An empty name hides the button, and no picture is looked up for it.
    if (button.visible()) setPicture(button, hud.redPacketPicture);
}

// `hidesRankings` never becomes false again, so nothing restores the menu.
void MainButtons::showSocialMenu() {
    if (!hud.hidesRankings) return;
    socialMenu.setSize(407, 104);
    socialMenu.setPosition(693, -220);
    get<Q8Button>(113).hide();
    get<Q8Panel>(473).hide();
    get<Q8Button>(304).setPosition(310, 8);
    get<Q8Panel>(191).setPosition(180, 99);
}

void MainButtons::pressToggle(const Touch& touch) {
    // These phases don't change whether the button is pressed. Of the rest, the beginning shrinks
    // it and any other restores its full size.
    if (touch.phase == Touch::hover || touch.phase == Touch::left || touch.phase == Touch::moved) return;
    const float scale = touch.phase == Touch::began ? 0.9f : 1;
    toggle.setScale(scale);
    // Shifts the shrunken button by half of what it lost, so that it stays centred: one 100 wide
    // moves 5 to the right.
    toggle.setPosition(togglePlace + Point{toggle.width(), toggle.height()} * ((1 - scale) / 2));
}

Point MainButtons::clusterPlace() const {
    // The cluster sits 90 above the stage's bottom while the bar is out and 10 otherwise. It is
    // worked out from the stage's size, so `moveBar` also follows a resize.
    const float lift = hud.bar == Hud::Bar::out ? 90 : 10;
    return {stageWidth() - cluster.width(), stageHeight() - cluster.height() - lift};
}

void MainButtons::moveBar() {
    const bool isOut = hud.bar != Hud::Bar::folded;
    const auto slide = [](Glide& glide, Point to, std::function<void()> done = {}) {
        glide.moveto(to.x, to.y, Glide::usual, std::move(done));
    };
    // A bar that has just come out gets the full idle time before it can fold.
    idleSince = Clock::getme().now();
    growthMenu.hide();
    socialMenu.hide();
    // The frame must show before the bar slides out, and it is hidden only when the slide ends;
    // hiding it earlier would cut off the folding movement.
    if (isOut) barFrame.show();
    slide(barGlide, isOut ? barOut : barFolded, [this, isOut] { barFrame.setVisible(isOut); });
    slide(clusterGlide, clusterPlace());
    slide(incomeGlide, isOut ? incomeAboveBar : incomeAtBottom);
}

void MainButtons::foldIfIdle() {
    const Milliseconds now = Clock::getme().now();
    // The bar folds after 10 seconds without use, unless a guide needs it. As the check runs every
    // 3 seconds, folding may come a little later.
    if (hud.bar == Hud::Bar::folded || now - idleSince < 10s || guide::guideManager::getme().holdsBar()) return;
    // Renewed even if open dialogs prevent the folding, so the next attempt waits another 10
    // seconds.
    idleSince = now;
    // With two or more dialogs in the layer the bar stays out. Setting the value is enough, as
    // `moveBar` follows it.
    if (Q8UIManager::shownDialogs(Layer::dialogs).size() <= 1) hud.bar = Hud::Bar::folded;
}

}
