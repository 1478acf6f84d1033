/*
 * Declares the list row for one special ring and the dialog that owns these rows. A row keeps its
 * own ring and paints its state and badge, while the dialog keeps the selection, the details and
 * the hold on automatic play. The states themselves are in the shared `SpecialRings` object.
 */
#pragma once

#include "engine/component/Q8Animation.h"
#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"
#include "game/equipment/SpecialRings.h"
#include "ui/widgets/Digits.h"
#include "ui/widgets/MagicBox.h"

namespace equipment {

struct SpecialRingPanel : Row {
    using Row::Row;

    void setRing(SpecialRing);
    void showState(SpecialRings::State);
    void showHints();
    void acknowledgeHint() const;

    SpecialRing ring;
    Q8Panel& title = get<Q8Panel>(6);
    Q8Panel& selection = get<Q8Panel>(7);
    Q8Label& condition = get<Q8Label>(35);
    Q8Panel& badgeHolder = get<Q8Panel>(38);
};

// Lists the special rings of the player's job, and activates them.
class SpecialRingDialog final : public Q8Dialog, public One<SpecialRingDialog> {
public:
    SpecialRingDialog();

private:
    void onShow() override;
    void onHide() override { holdsPlay.reset(); }
    void onClose() override;

    void addRing(SpecialRing);
    void takeStates(const Json&);
    void showStates();
    void setSelectedPanel(const SpecialRingPanel&);
    void showEffect(int effectId);
    void holdUntilTeleportRing();

    SpecialRings& states = SpecialRings::getme();
    Q8Panel& pattern = get<Q8Panel>(4);
    // Must be declared after `pattern`, whose height it uses: members are initialised in the order
    // of their declaration.
    Rows<SpecialRingPanel> panels{get<Q8TouchSheet>(36), pattern, {.pitch = {0, pattern.height() + 5}}};
    Q8Animation& picture = get<Q8Animation>(40);
    Q8Label& condition = get<Q8Label>(11);
    Q8Panel& activeMark = get<Q8Panel>(13);
    Q8Button& activation = get<Q8Button>(12);
    Q8Panel& powerCaption = get<Q8Panel>(17);
    // Placed at the right edge of the caption, so `powerCaption` has to be declared before it.
    Digits power{get<Q8Panel>(16),
                 {.pattern = "zl%s_1", .pitch = 35, .at = powerCaption.position() + Point{powerCaption.width(), 0}}};
    Q8Panel& skillFrame = get<Q8Panel>(37);
    MagicBox skill{skillFrame};

    // The ring that a tap on the picture activates. `setSelectedPanel` replaces this first value.
    int selected = teleportRing;
    bool isChosen = false; // true once the player has selected a ring himself
    // Holds automatic play while it has a value. Resetting it, or destroying the dialog, lets play
    // go on.
    std::optional<Scope> holdsPlay;
};

}
