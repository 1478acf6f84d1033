#include "ui/guild/window/FramePager.h"

namespace guild {

FramePager::FramePager(Q8Dialog& frame, int previous, int next, int label, std::function<void(int page)> turnTo)
    : previous(frame.get<Q8Button>(previous)), next(frame.get<Q8Button>(next)),
      pager(frame, {.previous = previous, .next = next, .label = label, .separator = "/"}, std::move(turnTo)) {
    show({});
}

void FramePager::show(Paging paging) {
    paging.pages = std::max(paging.pages, 1);
    paging.page = std::clamp(paging.page, 1, paging.pages);
    pager.show(paging);
    previous.setBgImage(previous.enabled() ? "guild_prevPage" : "guild_prevPageG", "1");
    next.setBgImage(next.enabled() ? "guild_nextPage" : "guild_nextPageG", "1");
}

}
