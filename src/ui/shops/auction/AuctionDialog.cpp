#include "ui/shops/auction/AuctionDialog.h"

namespace shops {

AuctionDialog::AuctionDialog() : Q8Dialog("tanwei") {
    get<Q8TabButton>(2).onTap([this] { market.searchItem(); });
    get<Q8TabButton>(4).onTap([this] { stall.refresh(); });
}

// Finds the tab control by a button, since its id isn't fixed. If there is none, `get` reports the fault.
Q8Tab& AuctionDialog::tabs() {
    Q8Tab* const around = get<Q8TabButton>(2).within<Q8Tab>();
    return around ? *around : get<Q8Tab>(1);
}

}
