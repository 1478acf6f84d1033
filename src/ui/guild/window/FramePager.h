#pragma once

#include "engine/component/Q8TouchSheet.h"
#include "ui/widgets/Pager.h"

namespace guild {

// The pager of the guild window's lists. It stands on the page that was last asked for, and a button that leads nowhere has a
// grey picture of its own.
class FramePager {
public:
    struct Controls {
        int list, previous, next, label;
    };
    FramePager(Q8Dialog&, Controls, std::function<void(int page)> turnTo);

    int page() const { return pager.shown().page; }
    void setPage(int wanted); // another page begins at the top of the list
    void setPages(int pages) { show({page(), pages}); }
    void show(Paging); // there is one page at least, and the current one is among them

private:
    Q8TouchSheet& list;
    Q8Button &previous, &next;
    Pager pager;
};

}
