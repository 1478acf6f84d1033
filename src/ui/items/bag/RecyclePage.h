#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "game/items/recycling/Recycling.h"

namespace items {

// Recycles equipment, with a button for each rule of `Recycling` and two that combine several rules. A button sends the pieces
// that the last recount found, except those that the player or his heroes need by now.
class RecyclePage final : public Page {
public:
    explicit RecyclePage(Q8Dialog& frame);
    void recount(); // does nothing until the whole bag has arrived
    void refresh(); // recounts, and asks how many days the server has been open

private:
    void onShow() override { refresh(); }
    void processPositon();
    void recountIfDue();
    void showCandidates();
    void showHint();
    void send(std::vector<Id64>);

    Recycling& recycling = Recycling::getme();
    Candidates candidates;
    bool isCounted = false;
    std::vector<Id64> countedPieces; // all equipment and ore of the bag at the last recount
    Redraw redraw{*this, [this] { recountIfDue(); }};
    Timer afterNewPieces;
};

}
