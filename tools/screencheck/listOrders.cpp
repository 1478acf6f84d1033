#include "screencheck/listOrders.h"

#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"
#include "game/creatures/MainPlayer.h"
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

constexpr Exception mayCloseUp[] = {
    {"tanwei#79", "its question names the offer"},
    {"ui_newFriends#25", "its question names the player"},
    {"ui_newFriends#26", "its question names the player"},
    {"xingyun#1", "the slot above the button shows the chosen weapon"},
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
    std::set<std::string> words;     // the texts that only its row has
    Point nextPlace;                 // the same control in the next row
    std::set<std::string> nextWords; // empty if there is none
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
        std::map<std::string, std::vector<Q8Component*>> controls;
        for (DisplayObject* top : meeting.shown())
            for (const auto& [key, control] : tappableControls(*top))
                if (!dynamic_cast<const Q8TabButton*>(control) && isInReach(meeting.game(), *control))
                    controls[key.name].push_back(control);
        const auto wordsAt = [](Q8Component& control) {
            DisplayObject* row = rowOf(control);
            return row ? wordsOfRow(*row) : std::set<std::string>{};
        };
        std::vector<Spot> spots;
        for (auto& [name, all] : controls) {
            if (atTheEnd) std::ranges::reverse(all);
            if (all.size() > 1 && wordsAt(*all[0]).contains(MainPlayer::getme().name()))
                all.erase(all.begin()); // no order is for oneself
            if (onlyInLists && !rowOf(*all[0])) continue;
            Spot& spot = spots.emplace_back(Spot{name, all[0]->centreOnStage(), wordsAt(*all[0]), {}, {}});
            if (all.size() < 2) continue;
            spot.nextPlace = all[1]->centreOnStage();
            spot.nextWords = wordsAt(*all[1]);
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
        meeting.game().pass(500ms);
        if (meeting.dialog() && !isAmong(mayMoveOn, first)) tapNextRow(row, button);
        meeting.game().pass(500ms);
        if (!meeting.dialog() || hasLeft(meeting, row.words)) return first; // the next row takes the place of a finished one
        if (isAmong(mayMoveOn, first)) return first;
        const std::string second = again();
        const bool isNextStep = kindOf(second) != kindOf(first) || again() == first; // such as taking off, then putting on
        if (second != first && !isNextStep)
            meeting.report.add(button.name, "other", first + ", then in the same place " + second);
        return first;
    }

    // The player may tap the next row where he has seen it before his order.
    void tapNextRow(const Spot& row, const Spot& button) {
        const std::optional<Point> now = placeOf(row.name, row.nextWords);
        if (!now || *now == row.nextPlace || isAmong(mayCloseUp, button.name)) return;
        const auto orderAt = [&](Point place) {
            return tellFromCopy([&] {
                if (button == row) return screencheck::orderBy(meeting.game(), place);
                meeting.game().tap(place);
                meeting.game().pass(500ms);
                return screencheck::orderBy(meeting.game(), button.place);
            });
        };
        const std::string meant = orderAt(*now), sent = orderAt(row.nextPlace);
        if (sent != meant)
            meeting.report.add(button.name, "next", meant + ", in the old place of its row " + (sent.empty() ? "nothing" : sent));
    }

    // Where the control of this name is whose row has these texts.
    std::optional<Point> placeOf(const std::string& name, const std::set<std::string>& words) {
        if (words.empty()) return {};
        for (const auto& [key, control] : tappableControls(*meeting.dialog())) {
            DisplayObject* row = key.name == name ? rowOf(*control) : nullptr;
            if (row && std::ranges::includes(textsIn(*row), words)) return control->centreOnStage();
        }
        return {};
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
