#include "screencheck/listOrders.h"

#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"
#include "screencheck/choices.h"
#include "screencheck/retelling.h"
#include "screencheck/taps.h"

namespace screencheck {

namespace {

constexpr Exception mayMoveOn[] = {
    {"getAchievementReward", "a reward, and then that of the next achievement"},
    {"CZJJ_LingQu", "a reward, and then the next, since what is claimed goes to the end"},
    {"cangbaoge_lingqu", "a reward, and then the next"},
    {"upgradeSoulStone", "the next step"},
};

constexpr Exception changesByItself[] = {{"chat#63", "tells his place, and he is walking"}};

// The row of a list that the control is or is in; else null.
DisplayObject* rowOf(Q8Component& control) {
    auto* sheet = control.within<Q8TouchSheet>();
    for (DisplayObject* at = &control; at; at = at->parent())
        if (sheet ? at->parent() == &sheet->getContents() : dynamic_cast<Row*>(at) != nullptr) return at;
    return nullptr;
}

// The texts that no other row of the list has.
std::set<std::string> wordsOfRow(DisplayObject& row) {
    const std::multiset<std::string> all = textsIn(*row.parent()), own = textsIn(row);
    std::set<std::string> words;
    std::ranges::copy_if(own, std::inserter(words, words.end()), [&](const std::string& text) { return all.count(text) == 1; });
    return words;
}

bool hasLeft(const Meeting& meeting, const std::set<std::string>& words) {
    const std::multiset<std::string> texts = textsIn(*meeting.dialog());
    return !words.empty() && std::ranges::none_of(words, [&](const std::string& word) { return texts.contains(word); });
}

struct Spot {
    std::string name;
    Point place;
    std::set<std::string> words; // the texts that only its row has
    bool operator==(const Spot& other) const { return name == other.name && place == other.place; }
};

// Tests orders for rows of a list. Some are sent by a tap on the row, others by a button for the selected row.
class OrdersFromLists {
public:
    OrdersFromLists(Meeting& meeting, bool atTheEnd) : meeting(meeting), atTheEnd(atTheEnd) {}

    void tryAll() {
        const std::string where = atTheEnd ? "scrolled to the end, a tap on " : "a tap on ";
        for (const Spot& row : spotsInReach(true)) {
            tellFromCopy([&] {
                meeting.step(where + row.name);
                if (!orderTwice(row, row).empty()) return ""s;
                meeting.game().pass(1s);
                if (!meeting.dialog()) return ""s;
                std::vector<std::pair<Spot, std::string>> orders;
                for (const Spot& button : spotsInReach(false)) {
                    meeting.step(where + row.name + ", then on " + button.name);
                    const std::string order = tellFromCopy([&] { return orderTwice(row, button); });
                    if (!order.empty()) orders.emplace_back(button, order);
                }
                if (!orders.empty()) orderAfterNews(where + row.name, orders);
                return ""s;
            });
        }
    }

private:
    // Of controls with the same name, returns only the first that a finger can reach, or with `atTheEnd` the last.
    std::vector<Spot> spotsInReach(bool onlyInLists) {
        std::map<std::string, Q8Component*> controls;
        for (DisplayObject* top : meeting.shown())
            for (const auto& [key, control] : tappableControls(*top))
                if (!dynamic_cast<const Q8TabButton*>(control) && isInReach(meeting.game(), *control))
                    if (const auto [found, isFirst] = controls.try_emplace(key.name, control); atTheEnd) found->second = control;
        std::vector<Spot> spots;
        for (const auto& [name, control] : controls) {
            DisplayObject* row = rowOf(*control);
            if (row || !onlyInLists)
                spots.push_back({name, control->centreOnStage(), row ? wordsOfRow(*row) : std::set<std::string>{}});
        }
        return spots;
    }

    std::string orderBy(const Spot& spot) {
        const std::string order = screencheck::orderBy(meeting.game(), spot.place);
        meeting.game().pass(1s);
        return order;
    }

    // Returns the first order, or nothing if the button orders nothing.
    std::string orderTwice(const Spot& row, const Spot& button) {
        const auto again = [&] {
            // The button may show only after a tap on the row.
            if (!(button == row) && std::ranges::count(spotsInReach(false), button) == 0) orderBy(row);
            return orderBy(button);
        };
        const std::string first = screencheck::orderBy(meeting.game(), button.place);
        if (first.empty()) return "";
        meeting.game().pass(1s);
        if (!meeting.dialog() || hasLeft(meeting, row.words)) return first; // the next row takes the place of a finished one
        if (isAmong(mayMoveOn, first)) return first;
        const std::string second = again();
        const bool isNextStep = kindOf(second) != kindOf(first) || again() == first; // such as taking off, then putting on
        if (second != first && !isNextStep)
            meeting.report.add(button.name, "other", first + ", then in the same place " + second);
        return first;
    }

    // The server sends the same data again between the tap on the row and that on the button.
    void orderAfterNews(const std::string& rowTapped, const std::vector<std::pair<Spot, std::string>>& orders) {
        retell(meeting);
        for (const auto& [button, order] : orders) {
            meeting.step(rowTapped + ", its data told again, then on " + button.name);
            const std::string now = tellFromCopy([&] { return screencheck::orderBy(meeting.game(), button.place); });
            if (now != order && !isAmong(changesByItself, button.name))
                meeting.report.add(button.name, "under", order + ", now " + (now.empty() ? "nothing" : now));
        }
    }

    Meeting& meeting;
    const bool atTheEnd;
};

}

void orderFromLists(Meeting& meeting) {
    OrdersFromLists{meeting, false}.tryAll();
    tellFromCopy([&] {
        if (scrollToTheEnds(meeting)) OrdersFromLists{meeting, true}.tryAll();
        return ""s;
    });
}

}
