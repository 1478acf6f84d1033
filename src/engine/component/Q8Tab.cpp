/*
 * Switches pages: a tapped button emits `chosen`, press asks the gate, and setSelectIndex stores
 * the index, updates buttons and panels and emits `tabselected`. Only then does press run the
 * onSelect actions. Buttons and panels compare their index with the stored one when they are
 * added, so they may also come after the selection.
 */
#include "engine/component/Q8Tab.h"

#include "engine/component/Q8TouchSheet.h"

void Q8TabButton::read(const LayoutItem& keys) {
    Q8Button::read(keys);
    tabidx = keys.integer("tabidx");
}

void Q8TabButton::setSelected(bool on) {
    const bool wasSelected = std::exchange(isSelected, on);
    showState();
    // Selecting a selected button again must not scroll its sheet.
    if (on && !wasSelected) Q8TouchSheet::bringIntoView(*this);
}

void Q8TabButton::act() {
    // Only a Q8Tab can listen to `chosen`; a button outside one selects itself.
    if (chosen.heard()) chosen();
    else setSelected(true);
}

void Q8Tab::addChild(DisplayObject& child) {
    if (auto* button = dynamic_cast<Q8TabButton*>(&child)) addTabButton(button->tabidx, *button);
    else if (auto* panel = dynamic_cast<Q8Panel*>(&child)) addTabPanel(panel->tabidx, *panel);
}

void Q8Tab::addTabButton(int index, Q8TabButton& button) {
    if (index < 0) return;
    Known<Q8TabButton>& known = tabs[index].button;
    // A second listener on the same button would make one tap press twice.
    if (known.get() == &button) return Container::addChild(button);
    if (known.get()) return button.noteFault("a tab index of its own", formatText("已包含tabidx = %d 的Q8TabButton控件", index));
    known = {&button, button.lifeline()};
    // The index must match the entry, because press reads it from the button.
    button.tabidx = index;
    button.setSelected(index == selected);
    listen(button.chosen, [this, &button] { press(button); });
    Container::addChild(button);
}

void Q8Tab::addTabPanel(int index, Q8Panel& panel) {
    if (index < 0) return;
    for (auto& [_, tab] : tabs)
        if (tab.panel.control == &panel) tab.panel = {}; // it moves to another index than the layout gave it
    Known<Q8Panel>& known = tabs[index].panel;
    if (Q8Panel* old = known.get()) old->hide();
    known = {&panel, panel.lifeline()};
    panel.setVisible(index == selected);
    Container::addChild(panel);
}

bool Q8Tab::press(Q8TabButton& button) {
    const int index = button.tabidx;
    if (index < 0 || (gate && !gate(index))) return false;
    setSelectIndex(index);
    // Uses find because `[]` would create an entry and so could raise childcount.
    if (const auto tab = tabs.find(index); tab != tabs.end()) tab->second.pressed();
    return true;
}

void Q8Tab::setSelectIndex(int index) {
    if (index < 0) return;
    selected = index;
    // An index without an entry is still stored and reported, but the page on show stays.
    if (tabs.contains(index)) showSelected();
    tabselected(index);
}

void Q8Tab::showSelected() {
    for (const auto& [index, tab] : tabs) {
        if (Q8TabButton* button = tab.button.get()) button->setSelected(index == selected);
        if (Q8Panel* panel = tab.panel.get()) panel->setVisible(index == selected);
    }
    // The tab's own addChild would register the panel again, so this goes straight to the
    // container.
    if (Q8Panel* panel = tabs[selected].panel.get()) Container::addChild(*panel); // above the buttons
}
