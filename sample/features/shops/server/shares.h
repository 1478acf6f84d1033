#pragma once

struct Realm;

namespace shops::server {

void installMall(Realm&);
void installMarket(Realm&);

}
