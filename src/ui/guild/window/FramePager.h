#pragma once

#include "engine/component/Q8TouchSheet.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/Pager.h"

namespace guild {

// The pager of the guild window's lists. It shows the page that was last asked for, even while answers about other pages arrive. A button that
// leads nowhere has a grey picture.
class FramePager {
public:
    struct Controls {
        int list, previous, next, label;
    };
    FramePager(Q8Dialog&, Controls, std::function<void(int page)> turnTo);

    int page() const { return pager.shown().page; }
    void await(int wanted); // call it for each page that is asked for; another page scrolls the list to the top
    bool answered() { return asked.answered(); } // see LastAnswer
    void setPages(int pages) { show({page(), pages}); }
    void show(Paging); // corrects numbers that are out of range

private:
    Q8TouchSheet& list;
    Q8Button &previous, &next;
    Pager pager;
    LastAnswer asked;
};

}
