#include "ui/items/bag/RecyclePage.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/ItemStore.h"
#include "game/items/Wearer.h"
#include "game/script/formats.h"

namespace items {

namespace {

constexpr int ruleButtons[] = {99, 100, 101, 102, 107, 108};
enum Control {
    tabButton = 56,
    rebirthPanel = 78,
    rebirthTotal = 80,
    allByRebirths = 81,
    levelPanel = 109,
    levelTotal = 111,
    allByLevel = 112
};

bool isPiece(const stItem& item) { return isEquip(item.row()) || item.row().type == ITEM_TYPE_MINE; }

}

RecyclePage::RecyclePage(Q8Dialog& frame) : Page(frame, {.name = "recycle"}) {
    for (std::size_t rule = 0; rule < std::size(ruleButtons); ++rule)
        get<Q8Button>(ruleButtons[rule]).onTap([this, rule] {
            if (rule < candidates.byRule.size()) send(candidates.byRule[rule].ids);
        });
    get<Q8Button>(allByRebirths).onTap([this] { send(candidates.byRebirths.ids); });
    get<Q8Button>(allByLevel).onTap([this] { send(candidates.byLevel.ids); });

    ItemStore& store = ItemStore::getme();
    for (Signal<>* told : {&store.changed, &MainPlayer::getme().levelTold, &Wearers::getme().heroesChanged}) redraw.on(*told);
    // A new piece counts only after 30 s, because a tap must not recycle what has just arrived.
    listen(store.bagNews, [this](const stItem& item, BagNews news) {
        if (!hasEntered(news) || !isPiece(item)) return;
        Timer& wait = waits[item.i64ItemID];
        if (news != BagNews::listed) { // a piece that comes back is new
            std::erase(countedPieces, item.i64ItemID);
            wait.stop();
        }
        wait = after(30s, [this, id = item.i64ItemID] {
            countedPieces.push_back(id);
            redraw.now();
        });
    });
    listen(recycling.dayTold, [this] {
        processPositon();
        update();
    });
    listen(recycling.hintChanged, [this] { showHint(); });
    processPositon();
    showHint();
}

void RecyclePage::refresh() {
    recycling.requestDays();
    recount();
}

void RecyclePage::processPositon() {
    const std::optional<int> day = recycling.openServerDay();
    const bool offersRebirths = !day || *day >= textNumber("recycleOpenDay", 1);
    get<Q8Panel>(rebirthPanel).setVisible(offersRebirths);
    get<Q8Panel>(rebirthPanel).setPosition(11, 455);
    get<Q8Panel>(levelPanel).setPosition(offersRebirths ? 211 : 101, 455);
    for (std::size_t rule = 0; rule < std::size(ruleButtons); ++rule)
        get<Q8Button>(ruleButtons[rule]).setVisible(rule < recycling.rules().size());
}

void RecyclePage::recount() {
    isCounted = ItemStore::getme().isBagComplete();
    if (!isCounted) return;
    countedPieces.clear();
    for (const stItem& item : ItemStore::getme().bag())
        if (isPiece(item)) countedPieces.push_back(item.i64ItemID);
    showCandidates();
}

void RecyclePage::showCandidates() {
    candidates = recycling.checkCollectItems(&countedPieces);
    for (std::size_t rule = 0; rule < candidates.byRule.size(); ++rule)
        get<Q8Button>(ruleButtons[rule]).setText(recycling.rules()[rule].label(candidates.byRule[rule].ids.size()));
    get<Q8Button>(allByRebirths).formatText(candidates.byRebirths.ids.size());
    get<Q8Button>(allByLevel).formatText(candidates.byLevel.ids.size());
    get<Q8Label>(rebirthTotal).formatText(FormatCount(candidates.byRebirths.experience));
    get<Q8Label>(levelTotal).formatText(FormatCount(candidates.byLevel.experience));
}

void RecyclePage::update() {
    if (!ItemStore::getme().isBagComplete()) return; // a silent re-login sends the whole bag again
    if (isCounted) showCandidates();
    else recount();
}

void RecyclePage::showHint() {
    if (recycling.huishoucnt() > 0) get<Q8TabButton>(tabButton).showHintNum(1);
    else get<Q8TabButton>(tabButton).hideHint();
}

void RecyclePage::send(std::vector<Id64> ids) {
    std::erase_if(ids, [](Id64 id) { // the player or his heroes may need it by now
        const stItem* piece = ItemStore::getme().bag().find(id);
        return !piece || !isSpare(*piece);
    });
    recycling.recycle(ids); // the server may refuse, so `candidates` stays until pieces have left the bag
}

}
