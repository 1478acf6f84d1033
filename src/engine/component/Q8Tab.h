#pragma once

#include "engine/component/Q8Button.h"
#include "engine/component/Q8Panel.h"

#include <map>

// A button that stays down after a tap, and takes taps while it is down.
class Q8TabButton : public Q8Button {
public:
    std::string_view qualifiedName() const override { return "Q8TabButton"; }

    int tabidx = -1; // which page it shows under a tab
    bool selected() const override { return isSelected; }
    void setSelected(bool) override;

protected:
    void read(const LayoutItem&) override;
    bool looksDown() const override { return isSelected || Q8Button::looksDown(); }
    void act() override { chosen.heard() ? chosen() : setSelected(true); }

private:
    friend class Q8Tab;
    Signal<> chosen; // its tab decides
    bool isSelected = false;
};

// Pairs tab buttons and panels by their `tabidx` and shows one panel at a time; one of a layout begins with index 0.
class Q8Tab : public Q8Component {
public:
    std::string_view qualifiedName() const override { return "Q8Tab"; }

    // The tab has switched when `action` runs.
    void onSelect(int index, std::function<void()> action) { listen(tabs[index].pressed, std::move(action)); }
    // Asked before each press; it says no by returning false, and tells the player why.
    void setGate(std::function<bool(int index)> allows) { gate = std::move(allows); }

    bool press(Q8TabButton&);                    // as the player does: the gate, the switch, the actions. False: refused
    void setSelectIndex(int);                    // the switch alone
    int selectindex() const { return selected; } // -1 before the first
    Signal<int> tabselected;                     // after every switch, also to the same index

    void addChild(DisplayObject&) override; // what is neither a tab button nor a panel, or has no index, is left out
    void addTabButton(int index, Q8TabButton&);
    void addTabPanel(int index, Q8Panel&); // in place of the one it had
    int childcount() const { return tabs.empty() ? 0 : tabs.rbegin()->first + 1; }

protected:
    void onBuilt() override { setSelectIndex(0); }

private:
    // Buttons and panels belong to others, and may end before the tab does.
    template <class T> struct Known {
        T* control = nullptr;
        std::weak_ptr<const void> alive;
        T* get() const { return alive.expired() ? nullptr : control; }
    };
    struct Entry {
        Known<Q8TabButton> button;
        Known<Q8Panel> panel;
        Signal<> pressed;
    };
    void showSelected();

    std::map<int, Entry> tabs;
    std::function<bool(int)> gate;
    int selected = -1;
};
