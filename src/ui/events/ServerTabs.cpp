/*
 * Keeps all tabs in `entries`, in the order of the `add` calls, and the numbers of the offered
 * ones in `column`. `offer` rebuilds the column and its buttons. A tap, `choose` and `chooseFirst`
 * all end in `ask`, which sends the tab's requests and notes its number in `asked`. Add the tabs
 * before `offer`, because it skips numbers without an entry.
 */
#include "ui/events/ServerTabs.h"

#include "game/script/orders.h"

namespace events {

ServerTabs::ServerTabs(Q8Dialog& dialog, Rules given) : dialog(dialog), rules(given) {
    if (!rules.hints.empty()) badges.emplace(dialog, rules.hints);
    // With `asked` empty, `chooseFirst` sends requests again after the next opening, even if the
    // same tab is still selected.
    dialog.listen(dialog.shownOrHidden, [this] {
        if (!this->dialog.visible()) asked.reset();
    });
}

void ServerTabs::add(Q8TabButton& button, Tab tab) {
    if (badges && !tab.hint.empty()) badges->add(button, tab.hint);
    // Captures the number and not the entry, because a later `add` can move the entries in memory.
    button.onTap([this, number = tab.number] {
        if (!rules.pages) turnTo(number); // a Q8Tab switches its pages itself
        ask(entryOf(number)->tab);
    });
    entries.push_back({&button, std::move(tab)});
}

void ServerTabs::offer(std::span<const int> numbers) {
    column.clear();
    for (const int number : numbers)
        if (entryOf(number) && std::ranges::count(column, number) == 0) column.push_back(number);
    // Pointers into `entries` compare by position: if 3 was added before 8, the numbers 8, 3
    // become 3, 8.
    if (!rules.serversOrder) std::ranges::sort(column, {}, [this](int number) { return entryOf(number); });

    for (const Entry& entry : entries) {
        entry.button->hide();
        if (rules.sheet) entry.button->removeFromParent();
    }
    if (rules.pages) rules.pages->setVisible(!column.empty());
    else if (column.empty()) showOnly(nullptr);

    // With a `top` of 10 and a `pitch` of 74, the buttons stand at 10, 84 and 158.
    float y = rules.top;
    for (const int number : column) {
        Q8TabButton& button = *entryOf(number)->button;
        if (rules.pitch > 0) button.setY(y);
        y += rules.pitch;
        if (rules.sheet) rules.sheet->addChild(button);
        button.show();
    }
}

void ServerTabs::choose(int number) {
    turnTo(number);
    if (const Entry* entry = entryOf(number)) ask(entry->tab);
}

bool ServerTabs::chooseFirst() {
    // The current tab stays only if its requests were the last ones sent, it is still offered and
    // `isAskingAgain` holds.
    const bool stays =
        asked && asked == current() && std::ranges::count(column, *asked) > 0 && Questions::getme().isAskingAgain();
    if (column.empty() || stays) return false;
    choose(column.front());
    return true;
}

void ServerTabs::turnTo(int number) {
    const Entry* wanted = entryOf(number);
    if (!wanted) return;
    if (rules.pages) rules.pages->setSelectIndex(wanted->button->tabidx);
    else showOnly(wanted);
}

void ServerTabs::showOnly(const Entry* wanted) {
    for (const Entry& entry : entries) {
        entry.button->setSelected(&entry == wanted);
        if (entry.tab.panel) entry.tab.panel->hide(); // also the panel of `wanted`, so that its list scrolls to the top
    }
    // Comes after the loop, because a later entry that shares this panel would hide it again.
    if (wanted && wanted->tab.panel) wanted->tab.panel->show();
}

std::optional<int> ServerTabs::current() const {
    for (const Entry& entry : entries)
        if (entry.button->selected()) return entry.tab.number;
    return {};
}

// An empty code finds nothing; otherwise it would match the first tab without a hint.
std::optional<int> ServerTabs::withHint(std::string_view code) const {
    for (const int number : column)
        if (!code.empty() && entryOf(number)->tab.hint == code) return number;
    return {};
}

const ServerTabs::Entry* ServerTabs::entryOf(int number) const {
    const auto found = std::ranges::find(entries, number, [](const Entry& entry) { return entry.tab.number; });
    return found == entries.end() ? nullptr : &*found;
}

void ServerTabs::ask(const Tab& tab) {
    asked = tab.number;
    if (tab.before) tab.before();
    for (const Request& one : tab.requests) ::ask(dialog, one.name, one.argument);
    if (tab.acknowledges && !rules.hints.empty()) hints::IconTip::seen(rules.hints, tab.hint);
}

}
