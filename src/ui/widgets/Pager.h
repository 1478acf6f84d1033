#pragma once

#include "engine/component/Q8Dialog.h"

struct Paging {
    int page = 1; // counted from 1
    int pages = 1;

    // For a list that the client holds completely: sets `pages`, and corrects `page` if it no longer exists.
    void fit(std::size_t entries, std::size_t perPage);
    std::size_t firstEntry(std::size_t perPage) const { return std::size_t(std::max(page, 1) - 1) * perPage; }

    bool operator==(const Paging&) const = default;
};

// A list's two page buttons and the label between them. A tap only calls `turnTo`. The owner then calls `show`: immediately, or
// when the server has sent the page.
//
//     Pager pager{*this, {.previous = 40, .next = 43, .label = 42}, [this](int page) { paging.page = page; showRows(); }};
//     void showRows() { paging.fit(players.size(), 5); pager.show(paging); /* rows from paging.firstEntry(5) on */ }
class Pager {
public:
    struct Controls {
        int previous, next, label;
        std::string_view separator = " / ";
    };
    Pager(Q8Dialog&, Controls, std::function<void(int page)> turnTo);

    void show(Paging);
    Paging shown() const { return paging; }

private:
    Q8Button &previous, &next;
    Q8Label& label;
    const std::string separator;
    Paging paging;
};
