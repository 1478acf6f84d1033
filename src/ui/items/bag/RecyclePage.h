#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "game/items/recycling/Recycling.h"

namespace items {

// A button for each of the day's rules, and two for all candidates. A button sends what the last recount found.
class RecyclePage final : public Page {
public:
    explicit RecyclePage(Q8Dialog& frame);
    void recount(); // only once the bag is complete, also after a silent re-login
    void refresh(); // recounts, and asks the server which day it is

private:
    void onShow() override { refresh(); }
    void processPositon();
    void recountIfDue();
    void showHint();
    void send(Candidates::Group&);

    Recycling& recycling = Recycling::getme();
    Candidates candidates;
    bool isCounted = false;
    std::vector<Id64> countedPieces; // all equipment and ore of the bag at the last recount
    Redraw redraw{*this, [this] { recountIfDue(); }};
    Timer afterNewPieces;
};

}
