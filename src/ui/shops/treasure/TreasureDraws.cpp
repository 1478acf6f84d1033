/*
 * Runs the page where the player draws prizes: it fills the previews and both record lists and
 * turns taps on the draw buttons into orders. draw() compares the tickets in the bag with those
 * needed, then orders the draw, orders the purchase together with the draw, or opens the
 * confirmation, which continues in buyConfirmed(). Both methods send through `drawing`, which
 * learns from drawn() that the answer has come.
 */
#include "ui/shops/treasure/TreasureDraws.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/items/ItemStore.h"
#include "game/items/purse.h"
#include "game/script/orders.h"

namespace shops {

namespace {

constexpr int ticketItem = 353, ticketPrice = 250;

struct DrawButton {
    int kind, tickets;
    int button, firstLabel, secondLabel;
};
constexpr DrawButton drawButtons[] = {{1, 1, 24, 27, 30}, {2, 10, 25, 28, 31}, {3, 50, 26, 29, 35}};

// The limit is taken once from the previews of day 0, so it relies on no other day having more
// prizes.
RewardPlaces previewPlaces(const items::Rewards& first) { return {.pitch = {100, 96}, .columns = 2, .limit = first.size()}; }

}

TreasureDraws::TreasureDraws(Q8Dialog& dialog)
    : Page(dialog), leftArr(get<Q8Panel>(21), previewPlaces(firstStage.left)),
      rightArr(get<Q8Panel>(22), previewPlaces(firstStage.right)) {
    constexpr int drawTexts = 1;
    const Fields<'#'> captions{text("treasure", drawTexts)};
    for (const DrawButton& each : drawButtons) {
        // Kinds count from 1 but fields from 0, so kind 1 takes the first caption. A '-' divides
        // each caption between two labels.
        const Fields<'-'> two{captions[std::size_t(each.kind - 1)]};
        get<Q8Label>(each.firstLabel).setText(two[0]);
        get<Q8Label>(each.secondLabel).setText(two[1]);
        get<Q8Button>(each.button).onTap([this, each] { draw(each.kind, each.tickets); });
    }

    ticket.setItemIdandCount(ticketItem);
    get<Q8Button>(135).onTap([this] { buyConfirmed(); });
    Q8CheckBox& twin = get<Q8CheckBox>(140);
    twin.setSelected(true);
    buysUnasked.setSelected(true);
    // Each box passes its state on to the other, so draw() needs to read only `buysUnasked`.
    twin.onTap([this, &twin] { buysUnasked.setSelected(twin.selected()); });
    buysUnasked.onTap([this, &twin] { twin.setSelected(buysUnasked.selected()); });

    listen(items::ItemStore::getme().changed, [this, &bag = items::ItemStore::getme()] {
        // Once the number of tickets differs from that at the tap, the confirmation asks about a
        // wrong shortage, so it is hidden. An incomplete bag isn't compared, because its count may
        // still grow.
        if (bag.isBagComplete() && bag.getItemCount(ticketItem) != heldTickets) confirmation.hide();
    });
    treasureData& data = treasureData::getme();
    listen(data.warehouseChanged, [this] { showMyRecords(); });
    listen(data.recordsChanged, [this] { showtreasureInfo(); });
    onCode(8, &TreasureDraws::onPackage);
    onCode(9, &TreasureDraws::onOpenDay);
}

void TreasureDraws::onShow() {
    showPreviews();
    showMyRecords();
    showtreasureInfo();
}

void TreasureDraws::onPackage(const ScriptMsg& message) {
    items::Rewards offer;
    // An empty message leaves the offer empty, which hides the package's panel.
    if (!message.first().empty()) offer.push_back(items::readReward(Json::parse(message.first())));
    TreasurePackage::getme().PackObj = std::move(offer);
    showPreviews();
}

void TreasureDraws::onOpenDay(int day) {
    treasureData::getme().openday = day;
    showPreviews();
}

void TreasureDraws::showPreviews() {
    const TreasurePreviews previews = TreasurePreviews::ofDay(treasureData::getme().openday);
    leftArr.show(previews.left);
    rightArr.show(previews.right);
    package.show(TreasurePackage::getme().PackObj);
    get<Q8Panel>(120).setVisible(package.size() > 0);
}

// When the player has emptied the warehouse, the list still shows his last prizes.
void TreasureDraws::showMyRecords() {
    constexpr std::size_t mostShown = 20;
    const items::Rewards& warehouse = treasureData::getme().getLst();
    std::vector<TreasureRecord> newest;
    // The list is read from its end: of 25 prizes it shows the 25th down to the 6th.
    for (auto entry = warehouse.rbegin(); entry != warehouse.rend() && newest.size() < mostShown; ++entry)
        newest.push_back({.itemId = entry->id, .count = entry->count});
    if (!newest.empty()) myRecords.show(newest);
}

void TreasureDraws::showtreasureInfo() {
    constexpr std::ptrdiff_t mostShown = 51;
    const auto& all = treasureData::getme().records();
    // A hidden page skips this, because onShow() fills the list later.
    if (isShown()) serverRecords.show({all.begin(), all.begin() + std::min(std::ssize(all), mostShown)});
}

// The order `CangbaotuBuy` buys the missing tickets and also makes the draw.
void TreasureDraws::draw(int kind, int tickets) {
    constexpr Milliseconds cd_time{500};
    const Milliseconds now = Clock::getme().now();
    // Ignored taps don't restart the wait: after a tap at 0 ms, one at 300 ms is dropped but one
    // at 600 ms counts.
    if (rem_getTime && now - *rem_getTime < cd_time) return;
    rem_getTime = now;

    const items::ItemStore& bag = items::ItemStore::getme();
    heldTickets = bag.getItemCount(ticketItem);
    // With 7 tickets for a draw of 10, 3 are missing. While a result is awaited none count as
    // missing, so a plain draw is ordered.
    const int missing = Answers::getme().awaitsResult() ? 0 : tickets - heldTickets; // his last order may bring tickets
    if (missing > 0 && !bag.isBagComplete()) return; // the tickets may be among the items that haven't arrived yet
    if (missing <= 0 || buysUnasked.selected()) {
        if (missing <= 0) drawing.order("cbg_choujiang", kind);
        else drawing.order("CangbaotuBuy", missing, kind);
        return;
    }
    // Both values are kept for buyConfirmed(), which runs only when the player agrees. For 3
    // missing tickets the labels show 3 and 3 × 250 = 750.
    missingTickets = missing;
    askedDraw = kind;
    get<Q8Label>(134).setText(toText(missing));
    get<Q8Label>(133).setText(toText(missing * ticketPrice));
    confirmation.show();
}

void TreasureDraws::buyConfirmed() {
    if (items::isMoneySatisfy(missingTickets * ticketPrice) || Answers::getme().awaitsResult()) {
        // If the order isn't accepted, the confirmation stays open for another try.
        if (drawing.order("CangbaotuBuy", missingTickets, askedDraw)) confirmation.hide();
        return;
    }
    confirmation.hide();
    frame.hide();
    openDialog("malldialog");
}

}
