#include "ui/widgets/NpcAnchor.h"

#include "game/creatures/CreatureManager.h"
#include "game/creatures/PlayerActions.h"

NpcAnchor::NpcAnchor(Q8Dialog& dialog) : dialog(dialog) {
    dialog.listen(PlayerActions::getme().walked, [this] { CheckNpcDialog(); });
}

void NpcAnchor::dropAt(int npcId) {
    if (const BaseCreature* npc = CreatureManager::getme().GetNpcByID(npcId)) cell = npc->cell();
    else dropAtPlayer();
}

void NpcAnchor::dropAtPlayer() { cell = MainPlayer::getme().newCell(); }

void NpcAnchor::CheckNpcDialog() {
    constexpr int tooFar = 6;
    if (cell && dialog.visible() && cell->stepsTo(MainPlayer::getme().newCell()) >= tooFar) dialog.hide();
}
