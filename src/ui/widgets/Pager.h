#pragma once

#include "engine/component/Q8Dialog.h"

// Where a reader is in a list of several pages.
struct Paging {
    int page = 1; // counted from 1
    int pages = 1;

    // For a list that the client has whole: computes `pages`, at least 1, and goes to the last page if `page` no longer exists.
    void fit(std::size_t entries, std::size_t perPage);
    std::size_t firstEntry(std::size_t perPage) const { return std::size_t(std::max(page, 1) - 1) * perPage; }

    bool operator==(const Paging&) const = default;
};

// The two page buttons of a list and the label between them. A tap only reports the page that is wanted: the owner calls `show`,
// at once for a list that it holds, or when the server's page has come. It starts at "1 / 1".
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

    void show(Paging); // disables the button that has no further page
    Paging shown() const { return paging; }

private:
    Q8Button &previous, &next;
    Q8Label& label;
    const std::string separator;
    Paging paging;
};
