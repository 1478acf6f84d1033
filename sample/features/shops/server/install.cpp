#include "features/shops/server/shares.h"

namespace shops::server {

void tellNotice(Visitor& visitor, const std::string& words) { visitor.script("opendialog`newdialog`0`0`" + words); }

bool spendIngots(Visitor& visitor, int price) {
    u32& ingots = visitor.role.state<items::server::Belongings>().money;
    if (ingots < u32(price)) {
        tellNotice(visitor, "元宝不足");
        return false;
    }
    ingots -= u32(price);
    items::server::tellBaseValues(visitor);
    return true;
}

void install(Realm& realm) {
    installMall(realm);
    installMarket(realm);
    installVip(realm);
    installTreasureHunt(realm);
}

}
