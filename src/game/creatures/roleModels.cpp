#include "game/creatures/roleModels.h"

#include "game/login/Session.h"
#include "game/map/MapLoader.h"

namespace {
struct RoleModelMakers : Scope, One<RoleModelMakers, Lifetime::run> {};
}

void createWithMainPlayer(std::function<void()> create) {
    RoleModelMakers::getme().listen(MapLoader::getme().entered, [create = std::move(create)](const auto&) { create(); });
}

void onRelogin(const Scope& owner, std::function<void()> renew) {
    owner.listen(Session::getme().progressChanged, [renew = std::move(renew)](Progress now) {
        if (now == PROG_LOGIN && Session::getme().isReconnect) renew();
    });
}
