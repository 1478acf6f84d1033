#include "ui/login/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/login/AdvertisementDialog.h"
#include "ui/login/NewselectserverDialog.h"
#include "ui/login/createhero.h"
#include "ui/login/loadmap.h"
#include "ui/login/noticedialog.h"
#include "ui/login/selectrole.h"

namespace login {

namespace {

void greet() { noticedialog::setNotice("<font color='#FFD76A'>欢迎来到青石镇！</font>\n新来的侠客，不妨先去镇外练练手。"); }

}

void install() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<NewselectserverDialog>("NewselectserverDialog",
                                       {.createdBy = noCode, .endsWithLogin = true, .metAt = MetAt::login});
    dialogs.add<selectrole>("selectrole", {.createdBy = noCode, .endsWithLogin = true, .metAt = MetAt::roleList});
    dialogs.add<createhero>("createhero", {.createdBy = noCode, .endsWithLogin = true, .metAt = MetAt::roleList});
    dialogs.add<noticedialog>("noticedialog", {.createdBy = noCode, .layer = Layer::top, .samples = {{.prepare = greet}}});
    dialogs.add<AdvertisementDialog>("AdvertisementDialog", {.createdBy = noCode, .layer = Layer::top});
    dialogs.add<loadmap>("loadmap", {.createdBy = noCode, .layer = Layer::loading, .metAt = MetAt::loading});
}

}
