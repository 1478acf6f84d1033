#pragma once

#include "engine/component/Q8Label.h"
#include "engine/component/Q8ListBox.h"

// A drop-down list of texts. A tap opens the list above all dialogs; choosing an entry or touching elsewhere closes it.
class Q8ComboBox : public Q8Label {
public:
    Q8ComboBox();
    std::string_view qualifiedName() const override { return "Q8ComboBox"; }

    void setView(std::vector<std::string> entries); // replaces the entries; the selected index and text don't change
    using Q8Label::setText;
    void setText(std::string entry) override; // selects without emitting `chosen`; an unknown text clears the selection
    int selectIndex() const { return index; } // -1 if nothing is selected
    void setSelectIndex(int);                 // emits `chosen`, even if unchanged; ignores wrong indices and empty entries
    void setSelectItem(const std::string&);   // emits `chosen` only on a change; "" clears the selection, unknown text is ignored
    Signal<> chosen;

    bool isOpen() const { return open != nullptr; }
    Q8ListBox& listBox() { return list; }

protected:
    void read(const LayoutItem&) override;
    void onResized() override;
    bool takesTaps() const override { return true; }
    void act() override;
    void onLeftScreen() override { closeList(); }

private:
    int indexOf(const std::string& entry) const;
    void choose(int);
    void openList();
    void fillList(float rowHeight);
    void closeList();

    std::vector<std::string> items;
    int index = -1;

    Container dropDown;
    GridImage ground;
    Q8ListBox list;
    std::vector<std::unique_ptr<Q8Label>> rows;
    std::unique_ptr<Scope> open;
};
