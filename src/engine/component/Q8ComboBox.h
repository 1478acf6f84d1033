#pragma once

#include "engine/component/Q8Label.h"
#include "engine/component/Q8ListBox.h"

// Shows one of several texts. A tap drops the list of all down, above every dialog, until one is chosen or the player touches elsewhere.
class Q8ComboBox : public Q8Label {
public:
    Q8ComboBox();
    std::string_view qualifiedName() const override { return "Q8ComboBox"; }

    void setView(std::vector<std::string> entries); // the choice stays as it was
    using Q8Label::setText;
    void setText(std::string entry) override; // silently; a text that is no entry chooses none
    int selectIndex() const { return index; } // -1: none
    void setSelectIndex(int);                 // tells, also of the same again
    void setSelectItem(const std::string&);   // tells of a change; "" chooses none
    Signal<> chosen;

    bool isOpen() const { return open != nullptr; }
    Q8ListBox& listBox() { return list; }

protected:
    void read(const LayoutItem&) override;
    void onResized() override;
    bool takesTaps() const override { return true; }
    void act() override { isOpen() ? closeList() : openList(); }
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
