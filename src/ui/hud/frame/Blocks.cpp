/*
 * Applies the shared HUD state to the controls: a table ties each control's id to a flag of
 * `Shown`, and `show` copies the flags whenever `hud.shownChanged` fires. The button for a clean
 * screen changes that state, not the controls. If there is a notch, some controls also get new
 * positions when the phone is turned.
 */
#include "ui/hud/frame/Blocks.h"

#include "engine/component/Notch.h"
#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/script/notice.h"

namespace hud {

namespace {
constexpr std::pair<int, bool Shown::*> blocks[] = {
    {1, &Shown::usualBlocks},     {519, &Shown::usualBlocks}, {18, &Shown::usualBlocks},        {161, &Shown::usualBlocks},
    {432, &Shown::usualBlocks},   {631, &Shown::usualBlocks}, {546, &Shown::chatStrip},         {21, &Shown::questArea},
    {157, &Shown::questButton},   {155, &Shown::icons},       {437, &Shown::iconsButton},       {530, &Shown::shopButton},
    {626, &Shown::offlineButton}, {33, &Shown::huntButton},   {632, &Shown::cleanScreenButton}, {451, &Shown::consoleButton}};
}

Blocks::Blocks(Q8Dialog& frame) : HudPage(frame) {
    get<Q8Button>(632).onTap([this] { switchControlMode(); });
    follow(&Blocks::show, hud.shownChanged);
    if (Notch* notch = Notch::live()) follow(&Blocks::avoidNotch, notch->turned);
}

void Blocks::show() {
    const Shown shown = hud.shown();
    for (const auto& [id, isShown] : blocks) get<Q8Component>(id).setVisible(shown.*isShown);
}

// Only control 630 depends on the notch's side; the others get the same place for both.
void Blocks::avoidNotch() {
    get<Q8Panel>(1).setX(20);
    get<Q8Panel>(161).setX(226);
    get<Q8Panel>(450).setX(100);
    get<Q8Button>(630).setPosition(Notch::getme().currentSide() == Notch::left ? Point{107, 170} : Point{19, 160});
}

void Blocks::switchControlMode() {
    constexpr int screenIsClean = 2;
    const bool hasAnythingOut = hud.iconsOpen || hud.questAreaOpen || hud.bar != Hud::Bar::folded || dialogIsShown("chatDialog");
    // With nothing out, the tap opens the icons and the quest area again, but only if the icons'
    // button may be shown. The bar stays folded.
    if (!hasAnythingOut && !hud.shown().iconsButton) return;
    hud.iconsOpen = !hasAnythingOut;
    hud.questAreaOpen = !hasAnythingOut;
    if (!hasAnythingOut) return;
    hud.bar = Hud::Bar::folded;
    hud.screenCleaned();
    notice(text("controlMode", screenIsClean));
}

}
