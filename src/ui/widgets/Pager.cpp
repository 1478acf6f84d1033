#include "ui/widgets/Pager.h"

void Paging::fit(std::size_t entries, std::size_t perPage) {
    pages = std::max(1, int((entries + perPage - 1) / perPage));
    page = std::clamp(page, 1, pages);
}

Pager::Pager(Q8Dialog& dialog, Controls controls, std::function<void(int page)> turnTo)
    : previous(dialog.get<Q8Button>(controls.previous)), next(dialog.get<Q8Button>(controls.next)),
      label(dialog.get<Q8Label>(controls.label)), separator(controls.separator) {
    previous.onTap([this, turnTo] {
        if (previous.enabled()) turnTo(paging.page - 1);
    });
    next.onTap([this, turnTo] {
        if (next.enabled()) turnTo(paging.page + 1);
    });
    show({});
}

void Pager::show(Paging now) {
    paging = now;
    previous.setEnabled(paging.page > 1);
    next.setEnabled(paging.page < paging.pages);
    label.setText(std::to_string(paging.page) + separator + std::to_string(paging.pages));
}
