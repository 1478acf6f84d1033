#include "ui/quests/talk/TransfermMapDialog.h"

#include "game/quests/Quests.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/travel/Travel.h"

namespace quests {

namespace {

constexpr std::array upperButtons{6, 7, 8, 9}, lowerButtons{10, 16, 17, 11}, buttonsOfARow{20, 22, 23, 24};

bool isOpenDestination(const Json& entry) { return entry.number("state") == 1; }

// The teleporter stays closed while one of these two main quests waits to be handed in.
bool handInComesFirst() {
    const Quests& quests = Quests::getme();
    return isOneOf(quests.MainquestID(), {737, 815}) && quests.MainquestStatus() == QUESTCOMPLETED;
}

}

TransfermMapDialog::TransfermMapDialog() : Q8Dialog("transferm") {
    get<Q8Panel>(12).hide(); // the grid of `transfermanDialog`
    get<Q8Panel>(15).touchable = false;
    for (const FourButtons& group : {upperButtons, lowerButtons})
        for (const int id : group) get<Q8Button>(id).hide();
    onCode(1, &TransfermMapDialog::fill);
    listen(travel::Travel::getme().transferred, [this] { Close(); });
}

void TransfermMapDialog::fill(const Json& groups) {
    if (handInComesFirst()) return;
    const auto entriesOf = [&](Group group) { return groups.has(toText(int{group})) ? groups[toText(int{group})] : Json{}; };
    fillFixed(upper, upperButtons, entriesOf(upper));
    fillFixed(lower, lowerButtons, entriesOf(lower));
    fillList(entriesOf(listed).sequence());
    show();
}

void TransfermMapDialog::fillFixed(Group group, const FourButtons& buttons, const Json& entries) {
    for (int index = 1; const int id : buttons) {
        if (entries.has(toText(index))) offer(get<Q8Button>(id), group, index, entries[toText(index)]);
        ++index;
    }
}

void TransfermMapDialog::fillList(const std::vector<Json>& entries) {
    constexpr Colour closed{0xA8A8A8};
    rows.clear();
    for (std::size_t i = 0; i < entries.size(); ++i) {
        const std::size_t place = i % buttonsOfARow.size();
        if (place == 0) {
            Row& row = rows.add();
            for (const int id : buttonsOfARow) row.get<Q8Button>(id).hide();
        }
        Q8Button& button = rows.back().get<Q8Button>(buttonsOfARow[place]);
        offer(button, listed, int(i + 1), entries[i]);
        if (!isOpenDestination(entries[i])) button.setTextColor(closed);
    }
}

void TransfermMapDialog::offer(Q8Button& button, Group group, int index, const Json& entry) {
    button.setOnTap([this, group, index, isOpen = isOpenDestination(entry)] { choose(group, index, isOpen); });
    button.setText(entry.text("name"));
    button.show();
}

void TransfermMapDialog::choose(Group group, int index, bool isOpen) {
    if (!isOpen) return notice("请加油升级");
    if (!order("ChuanSongYuanMove", int{group}, index)) return;
    travel::Travel::getme().expectTransfer();
    if (group != listed && index == int(upperButtons.size())) hide();
}

}
