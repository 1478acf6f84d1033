#include "app/RegistUIComs.h"

#include "engine/component/Q8UIManager.h"
#include "ui/hud/control.h"
#include "ui/instances/BossSkip.h"
#include "ui/login/AdvertisementDialog.h"
#include "ui/login/NewselectserverDialog.h"
#include "ui/login/createhero.h"
#include "ui/login/loadmap.h"
#include "ui/login/noticedialog.h"
#include "ui/login/selectrole.h"

#ifdef DEVELOPMENT
#include "ui/gallery/Gallery.h"
#endif

namespace {

template <class T> void add(std::string name, DialogRules rules = {}) {
    Q8UIManager::getme().add<T>(std::move(name), std::move(rules));
}

}

void RegistUIComs::Register() {
    // The way in
    add<selectrole>("selectrole", {.createdBy = noCode});
    add<createhero>("createhero", {.createdBy = noCode});
    add<NewselectserverDialog>("NewselectserverDialog", {.createdBy = noCode});
    add<noticedialog>("noticedialog", {.createdBy = noCode, .layer = Layer::top});
    add<AdvertisementDialog>("AdvertisementDialog", {.createdBy = noCode, .layer = Layer::top});
    add<loadmap>("loadmap", {.createdBy = noCode, .layer = Layer::loading});

    // The HUD
    add<control>("control", {.createdBy = noCode, .keep = true, .layer = Layer::hud});

    // Instances and bosses
    add<BossSkip>("BossSkip");

#ifdef DEVELOPMENT
    add<Gallery>("gallery");
#endif
}
