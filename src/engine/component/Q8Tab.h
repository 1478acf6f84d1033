#pragma once

#include "engine/component/Q8Button.h"
#include "engine/component/Q8Panel.h"

#include <map>

// A button that stays down after a tap. Unlike a selected Q8Button, it still takes taps then.
class Q8TabButton : public Q8Button {
public:
    std::string_view qualifiedName() const override { return "Q8TabButton"; }

    int tabidx = -1; // the index of the page that it selects in a Q8Tab
    bool selected() const override { return isSelected; }
    void setSelected(bool) override;

protected:
    void read(const LayoutItem&) override;
    bool looksDown() const override { return isSelected || Q8Button::looksDown(); }
    void act() override;

private:
    friend class Q8Tab;
    Signal<> chosen; // asks its Q8Tab to switch
    bool isSelected = false;
};

// Pairs tab buttons and panels by their `tabidx` and shows one panel at a time. A tab built from a layout starts at index 0.
class Q8Tab : public Q8Component {
public:
    std::string_view qualifiedName() const override { return "Q8Tab"; }

    // Calls `action` after a press has switched to this index. `setSelectIndex` doesn't call it.
    void onSelect(int index, std::function<void()> action) { listen(tabs[index].pressed, std::move(action)); }
    // The gate is called before each press. To refuse, it returns false and should tell the player why.
    void setGate(std::function<bool(int index)> allows) { gate = std::move(allows); }

    bool press(Q8TabButton&); // like a tap: asks the gate, switches, runs the onSelect actions; false if refused
    void setSelectIndex(int); // switches without the gate and the onSelect actions
    int selectindex() const { return selected; } // -1 until a tab is selected
    Signal<int> tabselected;                     // emitted after every switch, even to the same index

    void addChild(DisplayObject&) override; // ignores anything but a tab button or a panel with an index
    void addTabButton(int index, Q8TabButton&);
    void addTabPanel(int index, Q8Panel&); // replaces the panel at that index
    int childcount() const { return tabs.empty() ? 0 : tabs.rbegin()->first + 1; }

protected:
    void onBuilt() override { setSelectIndex(0); }

private:
    // A weak pointer: the tab doesn't own its buttons and panels, and they may be destroyed first.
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
