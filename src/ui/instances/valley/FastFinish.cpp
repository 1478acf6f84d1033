/*
 * Presents the offer that arrives with code 1: a text put together from the "dravelguMsg" texts,
 * the price in gold and a VIP level. Button 129 accepts it, and the panel closes only if the order
 * was sent.
 */
#include "ui/instances/valley/FastFinish.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/CreatureManager.h"
#include "game/script/orders.h"

namespace instances {

namespace {

// Indices of the texts "dravelguMsg". The text about a guard has the guard's `dress` as its index.
enum FinishText { heading = 1, guardLooks = 3, share = 4, experience = 5, plainEnd = 6, bonusEnd = 7, bonus = 8 };
const std::string& finishText(int index) { return text("dravelguMsg", index); }

std::string describeOffer(const Json& offer) {
    std::string words = finishText(heading);
    // Text 3 lists the looks to report. For each one, the creatures now present with that `dress`
    // are counted and the number is put into the text of the same index.
    for (const int look : textNumbers("dravelguMsg", guardLooks))
        words += formatText(finishText(look),
                            std::ranges::count(CreatureManager::getme().NowProcessCreature(), look, &BaseCreature::dress));
    // The share arrives as a fraction, so 0.25 becomes 25. Rounding keeps a product just below a
    // whole number from losing one percent.
    words += formatText(finishText(share), std::lround(offer.real("percent") * 100)) + "%<br><br>";
    words += formatText(finishText(experience), offer.number64("exp"));
    if (!offer.has("subexp")) return words + finishText(plainEnd);
    return words + '+' + formatText(finishText(bonus), offer.number64("subexp")) + finishText(bonusEnd);
}

}

FastFinish::FastFinish(Q8Dialog& frame) : Page(frame) {
    get<Q8Button>(129).onTap([this] {
        if (order("DVG_Finish")) panel.hide();
    });
    onCode(1, &FastFinish::offer);
}

void FastFinish::offer(const Json& data) {
    words.setText(describeOffer(data));
    get<Q8Label>(134).formatText(data.number64("gold"));
    get<Q8Label>(135).formatText(data.number("viplvl"));
    panel.show();
}

}
