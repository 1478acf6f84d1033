#include "ui/shops/auction/AuctionDialog.h"

namespace shops {

AuctionDialog::AuctionDialog() : Q8Dialog("tanwei") {
    get<Q8TabButton>(2).onTap([this] { market.searchItem(); });
    get<Q8TabButton>(4).onTap([this] { stall.refresh(); });
}

// The tab control's id depends on the layout, so this finds it by one of its buttons.
Q8Tab& AuctionDialog::tabs() {
    Q8Tab* const around = get<Q8TabButton>(2).within<Q8Tab>();
    return around ? *around : get<Q8Tab>(1);
}

}
