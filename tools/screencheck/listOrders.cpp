#include "screencheck/listOrders.h"

#include "engine/component/Q8TouchSheet.h"
#include "screencheck/choices.h"
#include "screencheck/taps.h"

namespace screencheck {

namespace {

constexpr Exception mayMoveOn[] = {
    {"getAchievementReward", "a reward, and then that of the next achievement"},
    {"CZJJ_LingQu", "a reward, and then the next, since what is claimed goes to the end"},
    {"cangbaoge_lingqu", "a reward, and then the next"},
    {"upgradeSoulStone", "the next step"},
};

// The texts that no other row of the list has.
std::set<std::string> wordsOfRow(Q8Component& control) {
    auto& contents = control.within<Q8TouchSheet>()->getContents();
    DisplayObject* row = &control;
    while (row->parent() && row->parent() != &contents) row = row->parent();
    const std::multiset<std::string> all = textsIn(contents), own = textsIn(*row);
    std::set<std::string> words;
    std::ranges::copy_if(own, std::inserter(words, words.end()), [&](const std::string& text) { return all.count(text) == 1; });
    return words;
}

bool hasLeft(const Meeting& meeting, const std::set<std::string>& words) {
    return !words.empty() && std::ranges::none_of(sheetsOf(meeting), [&](Q8TouchSheet* sheet) {
        const std::multiset<std::string> texts = textsIn(sheet->getContents());
        return std::ranges::any_of(words, [&](const std::string& word) { return texts.contains(word); });
    });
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
                if (orderTwice(row, row)) return ""s;
                meeting.game().pass(1s);
                if (!meeting.dialog()) return ""s;
                for (const Spot& button : spotsInReach(false)) {
                    tellFromCopy([&] {
                        meeting.step(where + row.name + ", then on " + button.name);
                        orderTwice(row, button);
                        return ""s;
                    });
                }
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
            const bool isInList = control->within<Q8TouchSheet>();
            if (isInList || !onlyInLists)
                spots.push_back({name, control->centreOnStage(), isInList ? wordsOfRow(*control) : std::set<std::string>{}});
        }
        return spots;
    }

    std::string orderBy(const Spot& spot) {
        const std::string order = screencheck::orderBy(meeting.game(), spot.place);
        meeting.game().pass(1s);
        return order;
    }

    // False if the button orders nothing.
    bool orderTwice(const Spot& row, const Spot& button) {
        const auto again = [&] {
            // The button may show only after a tap on the row.
            if (!(button == row) && std::ranges::count(spotsInReach(false), button) == 0) orderBy(row);
            return orderBy(button);
        };
        const std::string first = screencheck::orderBy(meeting.game(), button.place);
        if (first.empty()) return false;
        meeting.game().pass(1s);
        if (!meeting.dialog() || hasLeft(meeting, row.words)) return true; // the next row takes the place of a finished one
        if (isAmong(mayMoveOn, first)) return true;
        const std::string second = again();
        const bool isNextStep = kindOf(second) != kindOf(first) || again() == first; // such as taking off, then putting on
        if (second != first && !isNextStep)
            meeting.report.add(button.name, "other", first + ", then in the same place " + second);
        return true;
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
