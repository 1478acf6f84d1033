#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Tab.h"
#include "ui/character/wardrobe/wardrobeRows.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/PaperDoll.h"

namespace character {

// The wardrobe: dresses, weapons, wings and titles, which change only the character's look, not its equipment, and a figure to try them on.
class AttireDialog final : public Q8Dialog, public One<AttireDialog> {
public:
    AttireDialog();

    void updateAttires();

private:
    void onShow() override;
    void buildRows(int tab);
    void askForStates(int tab);
    void takeStates(const Json&);
    void choose(int tab, const WardrobeRow&);
    void followPlayer();
    void preview(DollLooks);
    void previewTitle(int titleId);

    Q8Tab& tabs = get<Q8Tab>(1);
    Q8Panel &previewPanel = get<Q8Panel>(37), &dressNote = get<Q8Panel>(45);
    PaperDoll doll{previewPanel, {.y = -480}};
    Image titlePicture;
    DollLooks worn; // the player's own looks when the figure last followed them
    int wornTitle = 0;

    // By tab, in the order of the server's states. Null stands for an id that the table lacks.
    std::array<std::vector<std::unique_ptr<WardrobeRow>>, 4> rows;
    int askedTab;
    LastAnswer told;
};

}
