#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "game/items/recycling/Recycling.h"

#include <map>

namespace items {

// Recycles equipment, with a button for each rule of `Recycling` and two that combine several rules. A button sends the pieces
// that it has counted, except those that the player or his heroes need by now.
class RecyclePage final : public Page {
public:
    explicit RecyclePage(Q8Dialog& frame);
    void recount(); // does nothing until the whole bag has arrived
    void refresh(); // recounts, and asks how many days the server has been open

private:
    void onShow() override { refresh(); }
    void processPositon();
    void update(); // unlike `recount`, leaves out the pieces that have just arrived
    void showCandidates();
    void showHint();
    void send(std::vector<Id64>);

    Recycling& recycling = Recycling::getme();
    Candidates candidates;
    bool isCounted = false;
    std::vector<Id64> countedPieces; // the equipment and ore of the bag, without what has just arrived
    std::map<Id64, Timer> waits;     // until a new piece counts
    Redraw redraw{*this, [this] {
                      if (isShown()) update();
                  }};
};

}
