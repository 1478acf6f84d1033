#pragma once

#include "engine/component/Q8TouchSheet.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/Pager.h"

namespace guild {

// The pager of the guild window's lists. It stands on the page that was last asked for, whatever answers are still to come about others, and a
// button that leads nowhere has a grey picture of its own.
class FramePager {
public:
    struct Controls {
        int list, previous, next, label;
    };
    FramePager(Q8Dialog&, Controls, std::function<void(int page)> turnTo);

    int page() const { return pager.shown().page; }
    void await(int wanted); // to be called for each page that is asked for; another one begins at the top of the list
    bool answered() { return asked.answered(); } // see LastAnswer
    void setPages(int pages) { show({page(), pages}); }
    void show(Paging); // there is one page at least, and the current one is among them

private:
    Q8TouchSheet& list;
    Q8Button &previous, &next;
    Pager pager;
    LastAnswer asked;
};

}
