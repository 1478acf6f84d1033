#include "ui/guild/window/FramePager.h"

namespace guild {

FramePager::FramePager(Q8Dialog& frame, Controls ids, std::function<void(int page)> turnTo)
    : list(frame.get<Q8TouchSheet>(ids.list)), previous(frame.get<Q8Button>(ids.previous)), next(frame.get<Q8Button>(ids.next)),
      pager(frame, {.previous = ids.previous, .next = ids.next, .label = ids.label, .separator = "/"}, std::move(turnTo)) {
    show({});
}

void FramePager::await(int wanted) {
    if (wanted != page()) list.freshLocal();
    asked.asked();
    show({wanted, pager.shown().pages});
}

void FramePager::show(Paging paging) {
    paging.pages = std::max(paging.pages, 1);
    paging.page = std::clamp(paging.page, 1, paging.pages);
    pager.show(paging);
    previous.setBgImage(previous.enabled() ? "guild_prevPage" : "guild_prevPageG", "1");
    next.setBgImage(next.enabled() ? "guild_nextPage" : "guild_nextPageG", "1");
}

}
