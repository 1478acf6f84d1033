#include "ui/widgets/NpcAnchor.h"

#include "game/creatures/CreatureManager.h"
#include "game/creatures/PlayerActions.h"

namespace {
struct NpcDialogs : One<NpcDialogs, Lifetime::role> {
    Signal<const Q8Dialog&> shown;
};
}

NpcAnchor::NpcAnchor(Q8Dialog& dialog, bool staysInFront) : dialog(dialog) {
    dialog.listen(PlayerActions::getme().walked, [this] { CheckNpcDialog(); });
    dialog.listen(NpcDialogs::getme().shown, [&dialog, staysInFront](const Q8Dialog& next) {
        if (&next == &dialog || !dialog.visible()) return;
        if (staysInFront) dialog.Q8Dialog::setVisible(true); // this only brings it to the front
        else dialog.hide();
    });
}

void NpcAnchor::dropAt(int npcId) {
    if (const BaseCreature* npc = CreatureManager::getme().GetNpcByID(npcId)) drop(npc->cell());
    else dropAtPlayer();
}

void NpcAnchor::dropAtPlayer() { drop(MainPlayer::getme().newCell()); }
void NpcAnchor::dropNowhere() { drop({}); }

void NpcAnchor::drop(std::optional<MapCell> place) {
    cell = place;
    NpcDialogs::getme().shown(dialog);
}

void NpcAnchor::CheckNpcDialog() {
    constexpr int tooFar = 6;
    if (cell && dialog.visible() && cell->stepsTo(MainPlayer::getme().newCell()) >= tooFar) dialog.hide();
}
