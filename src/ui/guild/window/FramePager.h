#pragma once

#include "ui/widgets/Pager.h"

namespace guild {

// The pager of the guild window's lists. It stands on the page that was last asked for, and a button that leads nowhere has a
// grey picture of its own.
class FramePager {
public:
    FramePager(Q8Dialog&, int previous, int next, int label, std::function<void(int page)> turnTo);

    int page() const { return pager.shown().page; }
    void setPage(int page) { show({page, pager.shown().pages}); }
    void setPages(int pages) { show({page(), pages}); }
    void show(Paging); // there is one page at least, and the current one is among them

private:
    Q8Button &previous, &next;
    Pager pager;
};

}
