/*
 * Keeps a list of texts and an index into it, and shows the chosen text as its label. `choose`
 * sets index and label together silently; `setSelectIndex` and a tap on a row emit `chosen` after
 * it. The rows are built anew at each opening, and the drop-down hangs in the top layer, not in
 * the control. `open` marks the list as open and also owns the listener for touches elsewhere.
 */
#include "engine/component/Q8ComboBox.h"

#include "engine/component/Q8UIManager.h"
#include "engine/display/Stage.h"
#include "engine/runtime/Leftovers.h"

namespace {
constexpr float tallestList = 250, rim = 4;
}

Q8ComboBox::Q8ComboBox() {
    dropDown.addChild(ground);
    dropDown.addChild(list);
    list.setPosition(rim, rim);
}

void Q8ComboBox::read(const LayoutItem& keys) {
    Q8Label::read(keys);
    const Fields<','> entries{keys.text("title")};
    setView({entries.begin(), entries.end()});
}

void Q8ComboBox::onResized() {
    Q8Label::onResized();
    // An open list was laid out for the old size.
    closeList();
}

void Q8ComboBox::setView(std::vector<std::string> entries) {
    items = std::move(entries);
    closeList();
}

// Choosing

int Q8ComboBox::indexOf(const std::string& entry) const {
    // Of equal entries the first is found, so a tap on a later duplicate selects the first.
    const auto at = std::ranges::find(items, entry);
    return at == items.end() ? -1 : int(at - items.begin());
}

void Q8ComboBox::choose(int which) {
    index = which;
    Q8Label::setText(index < 0 ? "" : items[std::size_t(index)]);
}

void Q8ComboBox::setText(std::string entry) { choose(indexOf(entry)); }

void Q8ComboBox::setSelectIndex(int which) {
    if (which < -1 || which >= std::ssize(items) || (which >= 0 && items[std::size_t(which)].empty())) return;
    choose(which);
    chosen();
}

void Q8ComboBox::setSelectItem(const std::string& entry) {
    const int which = entry.empty() ? -1 : indexOf(entry);
    // Unknown text also gives -1, so the second test keeps it from clearing the selection.
    if (which != index && (which >= 0 || entry.empty())) setSelectIndex(which);
}

// The list

void Q8ComboBox::act() {
    if (isOpen()) closeList();
    else openList();
}

void Q8ComboBox::openList() {
    if (items.empty()) return;
    const float rowHeight = caption().format().size + 6;
    // Ten entries at font size 20 need 10 * 26 = 260 and get 250.
    list.setSize(width() - 2 * rim, std::min(float(items.size()) * rowHeight, tallestList));
    fillList(rowHeight);

    const float tall = list.height() + 2 * rim;
    ground.setTexture(atlases().find("paopao_9"));
    ground.setGrid({2 * rim, 2 * rim, ground.width() - 4 * rim, ground.height() - 4 * rim});
    ground.setSize(width(), tall);

    const Point below = toGlobal({0, height()});
    // Opens upwards if the list would pass the bottom of the stage.
    dropDown.setPosition(below.y + tall > stageHeight() ? toGlobal({}) - Point{0, tall} : below);
    Q8UIManager::root(Layer::top).addChild(dropDown);

    open = std::make_unique<Scope>();
    open->listen(Stage::getme().root.touched, [this](const Touch& touch) {
        // A touch on the control itself is left to `act`. If it closed the list here, the tap
        // would open it again.
        if (touch.phase == Touch::began && !touch.isTouchingQ8component(*this) && !touch.isTouchingQ8component(dropDown))
            closeList();
    });
}

void Q8ComboBox::fillList(float rowHeight) {
    list.Clear();
    for (auto& row : std::exchange(rows, {})) Leftovers::getme().keep(std::move(row)); // a row's tap handler may be running
    for (const std::string& entry : items) {
        Q8Label& row = *rows.emplace_back(std::make_unique<Q8Label>());
        row.setSize(list.width(), rowHeight);
        row.setFontsize(caption().format().size);
        row.setText(entry);
        row.onTap([this, entry] {
            // Closed first, so a handler of `chosen` finds the list shut.
            closeList();
            setText(entry);
            chosen();
        });
        list.addChild(row);
    }
}

void Q8ComboBox::closeList() {
    open.reset();
    dropDown.removeFromParent();
}
