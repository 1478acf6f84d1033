#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8Edit.h"

namespace guild {

// Gives gold or the premium currency to the guild's funds.
class DonationPanel final : public Page {
public:
    explicit DonationPanel(Q8Dialog& frame);

    void close() { panel.hide(); }

private:
    enum Currency { money = 1, gold = 2 }; // the server's numbers; `money` is the premium currency

    void open(Currency);
    i64 unit() const { return givegoldtype == gold ? 10'000 : 1; } // the player types gold in units of 10,000
    void capAmount();
    void donate();

    Q8Panel& panel = get<Q8Panel>(564);
    Q8Panel& heading = get<Q8Panel>(576);
    Q8Label& description = get<Q8Label>(568);
    Q8Label& goldUnit = get<Q8Label>(586);
    Q8Edit& amount = get<Q8Edit>(577);
    Q8Button& donateButton = get<Q8Button>(573);
    i64 amountAtPress = 0; // the typed number when the finger touched `donateButton`
    Currency givegoldtype = gold;
};

}
