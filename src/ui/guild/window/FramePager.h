#pragma once

#include "engine/component/Q8TouchSheet.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/Pager.h"

namespace guild {

// A pager of the guild window. It shows the number of the page that was requested last.
class FramePager {
public:
    struct Controls {
        int list, previous, next, label;
    };
    FramePager(Q8Dialog&, Controls, std::function<void(int page)> turnTo);

    int page() const { return pager.shown().page; }
    void await(int wanted);                                                // call it for each request of a page
    bool answered() { return asked.answered(); }                           // false: the answer is about an earlier request
    bool hasTurned() { return std::exchange(lastPage, page()) != page(); } // since the last call
    void setPages(int pages) { show({page(), pages}); }
    void show(Paging); // corrects numbers that are out of range

private:
    Q8TouchSheet& list;
    Q8Button &previous, &next;
    Pager pager;
    LastAnswer asked;
    int lastPage = 0;
};

}
