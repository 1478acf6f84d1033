#include "ui/shops/auction/AuctionDialog.h"

namespace shops {

AuctionDialog::AuctionDialog() : Q8Dialog("tanwei") {
    get<Q8TabButton>(2).onTap([this] { market.searchItem(); });
    get<Q8TabButton>(4).onTap([this] { stall.refresh(); });
}

}
