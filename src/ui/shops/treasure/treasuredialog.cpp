#include "ui/shops/treasure/treasuredialog.h"

#include "game/creatures/MainPlayer.h"
#include "game/creatures/roleModels.h"
#include "game/hud/gates.h"
#include "game/script/orders.h"

namespace shops {

namespace {
enum HuntPage { drawsPage, warehousePage };
constexpr std::string_view fromOutside = "outside";
}

DialogRules treasuredialog::rules() { return {.shortcuts = {{.name = "ui_treasure"}}}; }

treasuredialog::treasuredialog() : Q8Dialog("treasuredialog") {
    onBack([this] { Close(); });
    get<Q8Button>(113).onTap([this] { Close(); });
    get<Q8Button>(37).onTap([] { hud::openOrAlert("ChargeDialog"); });
    get<Q8Button>(107).onTap([] { hud::openOrAlert("treasure2dialog"); });
    get<Q8TabButton>(drawsButton).onTap([this] { badges.acknowledge(drawsButton); });

    showBalances();
    listen(MainPlayer::getme().m_dwMoney.changed, [this](u32) { showBalances(); });
    listen(data.myjf.changed, [this](i64) { showBalances(); });
    onRelogin(*this, [this] {
        if (visible()) askForRecords();
    });

    onCode(0, [this] { show(); });
    for (const int unused : {1, 2, 6}) onCode(unused, [] {});
    onCode(3, &treasuredialog::onPoints);
    onCode(4, &treasuredialog::onDrawn);
    onCode(5, &treasuredialog::onTakenOut);
    onCode(7, &treasuredialog::onRecords);
}

void treasuredialog::onWish(const Wish& wanted) {
    if (wanted.page == fromOutside) tab.setSelectIndex(drawsPage);
}

void treasuredialog::askForRecords() {
    if (data.lacksRecords()) ask(*this, "cangbaoge_getrecord", answerTo("7"));
}

void treasuredialog::landOnHint() {
    const hints::Hints& hints = hints::IconTip::getme()["baozang"];
    if (!hints.about("ck").entries.empty()) return tab.setSelectIndex(warehousePage);
    if (hints.about("bz").entries.empty()) return;
    tab.setSelectIndex(drawsPage);
    hints::IconTip::seen("baozang", "bz");
}

void treasuredialog::showBalances() {
    get<Q8Label>(40).setText(toText(MainPlayer::getme().m_dwMoney.get()));
    get<Q8Label>(41).setText(toText(data.myjf.get()));
}

}
