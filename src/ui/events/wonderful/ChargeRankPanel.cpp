/*
 * Shows two kinds of ranking with one set of controls. Choosing a tab calls `headIngots` or
 * `headResource`, which set the header; the data that follows goes through `show` and leaves the
 * header's visibility alone, so the tab's call has to come first.
 */
#include "ui/events/wonderful/ChargeRankPanel.h"

#include "engine/component/Q8TouchSheet.h"

namespace events {

ChargeRankPanel::ChargeRankPanel(Q8Dialog& frame) : Page(frame) {
    for (const int code : {5, 6}) onCode(code, &ChargeRankPanel::showByIngots);
    onCode(16, &ChargeRankPanel::showByResource);
}

void ChargeRankPanel::headIngots(const std::string& caption) {
    get<Q8Label>(425).setText(caption);
    showHeader(true);
}

void ChargeRankPanel::headResource() { showHeader(false); }

void ChargeRankPanel::showHeader(bool ofIngots) {
    constexpr int rankingSheet = 437;
    get<Q8TouchSheet>(rankingSheet).freshLocal(); // scrolls to the top
    for (const int label : {425, 426, 428}) get<Q8Label>(label).setVisible(ofIngots);
    for (const int label : {472, 473}) get<Q8Label>(label).setVisible(!ofIngots);
}

void ChargeRankPanel::showByIngots(const Json& data) { show(data, true); }

void ChargeRankPanel::showByResource(const Json& data) {
    resource.setText(data.text("achieve", ""));
    show(data, false);
}

void ChargeRankPanel::show(const Json& data, bool withAmounts) {
    constexpr int nameLabel = 434, amountLabel = 435;
    constexpr float besideAmount = 398, inItsPlace = 490;
    introduction.setText(data.text("introduce", ""));
    ranking.show(data);
    // Runs after `ranking.show`, because it corrects the rows and reads the amounts as that call
    // leaves them. Without amounts the name moves from x 398 to 490.
    for (TopFive::Place& place : ranking.rows()) {
        place.get<Q8Label>(nameLabel).setX(withAmounts ? besideAmount : inItsPlace);
        Q8Label& amount = place.get<Q8Label>(amountLabel);
        // An empty amount stays hidden even in a ranking by ingots.
        amount.setVisible(withAmounts && !amount.text().empty());
    }
}

}
