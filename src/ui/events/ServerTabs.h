#pragma once

#include "engine/component/Q8Tab.h"
#include "ui/widgets/HintBadges.h"

#include <span>

namespace events {

// A column of tabs. The server sends the numbers of the open ones. This class places their buttons, shows their hint badges, and
// sends a tab's requests when the tab is chosen.
//
//     ServerTabs tabs{*this, {.pages = &get<Q8Tab>(1), .hints = "fuli", .top = 10, .pitch = 74}};
//     tabs.add(get<Q8TabButton>(222), {.number = 8, .hint = "hpyl", .requests = {{"HaoPingOpen()"}}, .acknowledges = true});
//     tabs.offer(numbers);
//     tabs.chooseFirst();
class ServerTabs {
public:
    struct Rules {
        Q8Tab* pages = nullptr;       // switches the pages; if null, each tab needs a `panel`
        Q8Component* sheet = nullptr; // the offered buttons move into it
        std::string hints{};          // the category of the tabs' hints
        float top = 0, pitch = 0;     // a pitch of 0 leaves the buttons where they are
        bool serversOrder = false;    // false: the buttons are in the order of the `add` calls
    };
    struct Request {
        std::string name, argument{};
    };
    struct Tab {
        int number;
        std::string hint{};             // the code of its hint
        std::function<void()> before{}; // runs each time the tab is chosen, before its requests
        std::vector<Request> requests{};
        bool acknowledges = false;    // after the requests, tells the server that the player has seen the hint
        Q8Component* panel = nullptr; // only without `pages`; several tabs may share one
    };
    ServerTabs(Q8Dialog&, Rules);

    void add(Q8TabButton&, Tab); // the button must exist as long as the dialog

    // Shows the buttons of these tabs and hides all others. Ignores unknown numbers.
    void offer(std::span<const int> numbers);
    const std::vector<int>& offered() const { return column; } // from the top

    void choose(int number); // shows the page and sends its requests, even if the tab isn't offered
    bool chooseFirst();      // false if no tab is offered, or if the current tab stays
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
    void ask(const Tab&);

    const Q8Dialog& dialog;
    const Rules rules;
    std::vector<Entry> entries;
    std::vector<int> column;
    std::optional<int> asked; // the last tab whose requests were sent since the dialog was shown
    std::optional<HintBadges> badges;
};

}
