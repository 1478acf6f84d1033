#include "ui/instances/valley/valleyEntries.h"

#include "engine/component/Ink.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/doubleTap.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/purse.h"
#include "game/quests/RowTaps.h"
#include "game/script/formats.h"
#include "game/script/orders.h"

namespace instances {

DravelGuDialog::DravelGuDialog() : SlidingEntry("dravelgu1", {.closeButton = 10}) {
    get<Q8Button>(22).onTap([this] {
        if (order("DVG_JinRu")) hide();
    });
    onCode(1, &DravelGuDialog::fill);
    onCode(2, [this] { hide(); });
}

void DravelGuDialog::fill(const Json& valley) {
    get<Q8Label>(33).setText(valley.text("DVG_OPENLV"));
    get<Q8Label>(36).setText(toText(i64{valley.number("DVG_MAXCNT")} - valley.number("DVG_CNT")));
    show();
}

DravelGuJieShu::DravelGuJieShu()
    : SlidingEntry("dravelgu2", {.closeButton = 10, .staysInFront = true}),
      rows(get<Q8TouchSheet>(50), get<Q8Panel>(51), {.at = {0, 7}}) {
    pointer.touchable = false;
    removePointer();
    onCode(1, &DravelGuJieShu::fill);
    onCode(2, &DravelGuJieShu::finish);
}

void DravelGuJieShu::fill(const Json& result) {
    constexpr int highestMultiple = 8;
    constexpr std::size_t rowsWhenGuided = 2;
    constexpr i64 mostExperience = std::numeric_limits<i64>::max() / highestMultiple;
    removePointer();
    rows.clear();

    const bool guided = result.number("isQuest", 0) > 0;
    const i64 experience = std::clamp(result.number64("GET_JINGYAN"), -mostExperience, mostExperience);
    const Json prices = result["LingQuNeed"];
    for (int multiple = 1; multiple <= highestMultiple; ++multiple) {
        const std::string key = toText(multiple);
        if (!prices.has(key)) continue;
        addRow(multiple, experience * multiple, guided ? 0 : prices[key].number64("needrmb"));
        if (guided && rows.size() == rowsWhenGuided) {
            pointAt(rows.back());
            break;
        }
    }
    get<Q8Label>(33).setText(result.text("GET_JINGYAN"));
    get<Q8Label>(36).setText(result.text("LOSE_EXP"));
    if (isOpen()) return;
    show();
    dropTapsUntilRest(*this);
}

// A red price only warns: the claim is still sent.
void DravelGuJieShu::addRow(int multiple, i64 experience, i64 price) {
    Row& row = rows.add();
    if (multiple > 1) row.get<Q8Label>(39).setText((multiple == 2 ? "双" : changeNumberToChinese(multiple)) + "倍经验");
    row.get<Q8Label>(47).setText(toText(experience));
    const auto showPrice = [&label = row.get<Q8Label>(56), price](auto...) {
        if (price <= 0) label.setText("免费", green);
        else label.setText(toText(price) + "元宝", items::isMoneySatisfy(price) ? green : red);
    };
    showPrice();
    row.listen(MainPlayer::getme().m_dwMoney.changed, showPrice);
    row.get<Q8Button>(44).onTap([this, &row, multiple] {
        if (claiming.order("DVG_LingQu_JingYan", multiple) && pointer.parent() == &row) removePointer();
    });
}

void DravelGuJieShu::pointAt(Row& row) {
    row.addChild(pointer);
    pointer.setPosition(244, 78);
    pointer.show();
    bobbing.start();
}

void DravelGuJieShu::removePointer() {
    bobbing.stop();
    pointer.removeFromParent();
}

void DravelGuJieShu::finish() {
    constexpr int valleyQuest = 782;
    hide();
    const quests::Quests& tracked = quests::Quests::getme();
    if (tracked.MainquestID() == valleyQuest && tracked.MainquestStatus() == quests::QUESTCOMPLETED)
        quests::RowTaps::getme().tapMain();
}

}
