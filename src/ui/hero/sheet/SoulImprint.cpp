/*
 * Shows the soul imprint and raises its level. Opening the panel asks for the data, and onImprint
 * stores whether the soul power falls short and fills the labels. raise later relies on that
 * stored flag to choose between a notice and an order. The bonus texts are worked out here, from
 * the equipment worn at the time the answer arrives.
 */
#include "ui/hero/sheet/SoulImprint.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/hero/jobs.h"
#include "game/hints/IconTip.h"
#include "game/items/ItemStore.h"
#include "game/items/Wearer.h"
#include "game/items/propertyTexts.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "ui/widgets/attributeSheet.h"

#include <cmath>

namespace hero {

using namespace items;

namespace {

// Adds up one property over the hero's block of equipment positions. Empty positions and items
// without an effect for this job add nothing.
i64 wornSum(int job, int property) {
    const int first = Wearer::hero(job).firstPosition;
    i64 sum = 0;
    for (int position = first; position < first + MAX_BASE_EQUIP_COUNT; ++position) {
        const stItem* item = ItemStore::getme().getEquipByWearPos(position);
        if (const stItemEffect* effect = item ? effectFor(item->row(), job) : nullptr) sum += getValue(*effect, property);
    }
    return sum;
}

std::string bonusLines(int job, double percent) {
    if (!isHeroJob(job)) return "";
    const auto share = [&](int property) {
        constexpr double largest = std::numeric_limits<int>::max();
        // Rounds half up: a sum of 250 at 15 percent is 37.5 and becomes 38. The clamp comes
        // before the cast because converting a double outside the range of int is undefined.
        return toText(int(std::clamp(std::floor(double(wornSum(job, property)) * percent / 100 + 0.5), -largest, largest)));
    };
    const auto line = [&](const std::string& name, PropRange range) {
        return name + ": " + share(range.floor) + '-' + share(range.ceil) + "<br>";
    };
    return line(getAttackPropName(job), attackRange(job)) + line(getPropName(PROP_INDEX_MINAC), rangeOf(PROP_INDEX_MINAC)) +
           line(getPropName(PROP_INDEX_MINMAC), rangeOf(PROP_INDEX_MINMAC));
}

}

SoulImprint::SoulImprint(Q8Dialog& frame) : Page(frame) {
    get<Q8Panel>(3).addChild(imprint.panel); // in front of the rest of the tab
    shortGlow.stop();
    for (const int bonus : {65, 67}) get<Q8Label>(bonus).wrap("topleft").setLeading(5);
    button.onTap([this] { toggle(); });
    raiseButton.onTap([this] { raise(); });
    onCode(20, &SoulImprint::onImprint);

    listen(MainPlayer::getme().currentHeroRLvl.changed, [this](int) { showButton(); });
    listen(hints::IconTip::getme().changed("hero"), [this] { showHint(); });
    // The listener above reports later changes only, so the badge for hints already present is
    // drawn here.
    showHint();
}

// Needs both a hero with at least 5 rebirths and a creation day count of at least 5.
void SoulImprint::showButton() {
    constexpr int leastRebirths = 5, leastDays = 5;
    const MainPlayer& player = MainPlayer::getme();
    button.setVisible(player.currentHeroRLvl >= leastRebirths && player.m_nCreateday >= leastDays);
}

// All hints for the first tab are about the imprint.
void SoulImprint::showHint() {
    const bool isHinted = !hints::IconTip::getme()["hero"].about("yx").entries.empty();
    hints::showBadge(button, hints::countedIf(isHinted));
}

void SoulImprint::toggle() {
    imprint.toggle();
    // Asks on opening only; closing needs no data.
    if (imprint.visible()) ask(*this, "SoulPowerPanel");
}

void SoulImprint::raise() {
    constexpr int tooLittleSoulPower = 6;
    // isShort dates from the last answer. While a result is still awaited it may be out of date,
    // so the attempt is passed on instead of being refused here.
    if (isShort && !Answers::getme().awaitsResult()) {
        notice(text("heroMsg", tooLittleSoulPower), raiseButton);
        shortGlow.start(2);
    } else {
        orderAttempt("upgradeSoulPower");
    }
}

void SoulImprint::onImprint(const Json& imprint) {
    price.answered();
    const i64 owned = imprint.number64("soulpower"), cost = imprint.number64("consume");
    // Owning exactly the cost is enough.
    isShort = owned < cost;
    get<Q8Label>(73).setText(fractionText(owned, cost), greenIf(!isShort));
    get<Q8Label>(71).formatText(imprint.number("lvl"));

    const int job = currentHeroJob();
    const double nextPercent = imprint.real("nextpercent", 0);
    get<Q8Label>(65).setText(bonusLines(job, imprint.real("percent")));
    // A next percentage that is missing or 0 leaves the second column empty.
    get<Q8Label>(67).setText(nextPercent > 0 ? bonusLines(job, nextPercent) : "");
    get<Q8Label>(369).formatText(imprint.text("percent") + '%');
    get<Q8Label>(371).formatText("");
}

}
