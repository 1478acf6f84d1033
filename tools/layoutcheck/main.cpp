// Builds every registered dialog, turns each of its tabs once, and prints where code and layouts disagree.

#include "app/TestClient.h"
#include "engine/component/Q8Tab.h"

#include <fmt/core.h>

#include <set>

namespace {

// Rows come and go while tabs turn, but the controls of the dialog's own table stay until the frame ends.
void turnTabs(Q8Dialog& dialog) {
    std::vector<Q8TabButton*> buttons;
    dialog.ContentPanel().each([&](Q8Component& each) {
        if (auto* tab = dynamic_cast<Q8Tab*>(&each)) tab->setGate({});
        if (auto* button = dynamic_cast<Q8TabButton*>(&each)) buttons.push_back(button);
    });
    for (Q8TabButton* button : buttons) button->callclick();
}

// The name of its layout; its own where it can't be built.
std::string check(const DialogEntry& entry) try {
    Q8Dialog& dialog = entry.getme();
    dialog.show();
    turnTabs(dialog);
    dialog.Close();
    return dialog.xmlName;
} catch (const std::exception& error) {
    LayoutFaults::getme().add({entry.name, 0, "a dialog", error.what()});
    return entry.name;
}

void printTable(const std::vector<LayoutFaults::Fault>& faults, std::size_t layouts) {
    constexpr auto row = "{:<22}{:>4}   {:<14} {}\n";
    if (!faults.empty()) fmt::print(row, "layout", "id", "wanted", "found");
    std::set<std::string> faulty;
    for (const auto& [layout, id, wanted, found] : faults) {
        fmt::print(row, layout, id, wanted, found);
        faulty.insert(layout);
    }
    fmt::print("{} faults in {} of {} layouts\n", faults.size(), faulty.size(), layouts);
}

}

int main() {
    TestClient game;
    std::set<std::string> layouts;
    for (const DialogEntry& entry : Q8UIManager::getme().entries()) {
        layouts.insert(check(entry));
        game.pass(TestClient::frameTime);
    }
    const auto& faults = LayoutFaults::getme().all();
    printTable(faults, layouts.size());
    return faults.empty() ? 0 : 1;
}
