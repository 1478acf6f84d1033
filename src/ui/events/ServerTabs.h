#pragma once

#include "engine/component/Q8Tab.h"
#include "ui/widgets/HintBadges.h"

#include <span>

namespace events {

// A column of tabs; the server decides which of them are open. It stacks those, keeps their hint badges, and sends a tab's requests
// when it is chosen. Tabs are known by the server's numbers.
//
//     ServerTabs tabs{*this, {.pages = &get<Q8Tab>(1), .hints = "fuli", .top = 10, .pitch = 74}};
//     tabs.add(get<Q8TabButton>(222), {.number = 8, .hint = "hpyl", .requests = {{"HaoPingOpen()"}}, .acknowledges = true});
//     tabs.offer(numbers);
//     tabs.chooseFirst();
class ServerTabs {
public:
    struct Rules {
        Q8Tab* pages = nullptr;       // switches the pages; if null, each tab names its panel
        Q8Component* sheet = nullptr; // the offered buttons move into it
        std::string hints{};          // the category of the tabs' hints
        float top = 0, pitch = 0;     // a pitch of 0 leaves the buttons where they are
        bool serversOrder = false;    // false: the tabs stand in the order of the `add` calls
    };
    struct Request {
        std::string name, argument{};
    };
    struct Tab {
        int number;
        std::string hint{};             // the code of its hint
        std::function<void()> before{}; // runs each time it is chosen, when its page shows and before its requests
        std::vector<Request> requests{};
        bool acknowledges = false;    // after the requests, tell the server that the hint has been seen
        Q8Component* panel = nullptr; // only without `pages`; several tabs may share one
    };
    ServerTabs(Q8Dialog&, Rules);

    void add(Q8TabButton&, Tab); // the button must exist as long as the dialog; `add` neither shows nor hides it

    // Shows these tabs and hides all others; if none is left, the page hides too. Unknown numbers leave no gap.
    void offer(std::span<const int> numbers);
    const std::vector<int>& offered() const { return column; } // from the top

    void choose(int number); // as a tap does, but also for a tab that isn't offered; an unknown number does nothing
    bool chooseFirst();      // false: no tab is open, or the list came again after a re-login and the chosen tab stays
    void turnTo(int number); // shows the page, but sends no request
    std::optional<int> current() const;
    std::optional<int> withHint(std::string_view code) const; // the offered tab that this hint is about

private:
    struct Entry {
        Q8TabButton* button;
        Tab tab;
    };
    const Entry* entryOf(int number) const;
    void showOnly(const Entry*);
    void ask(const Tab&) const;

    const Q8Dialog& dialog;
    const Rules rules;
    std::vector<Entry> entries;
    std::vector<int> column;
    std::optional<HintBadges> badges;
};

}
