#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Tab.h"
#include "ui/character/wardrobe/wardrobeRows.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/PaperDoll.h"

namespace character {

// The wardrobe: the player tries on and wears dresses, weapons, wings and titles that change only his look.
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
    DollLooks worn; // the player's looks as last seen, to recognise a change
    int wornTitle = 0;

    // One list for each tab, in the order of the server's states. A row is null if `mydb_gamecfg::attire` lacks its id.
    std::array<std::vector<std::unique_ptr<WardrobeRow>>, 4> rows;
    int askedTab;
    LastAnswer told;
};

}
