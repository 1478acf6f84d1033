/*
 * Registers the login dialogs with Q8UIManager under their names, each with its options, such as
 * the stage of the login at which it is met and, for some, the layer it lies on. The notice also
 * brings a sample, so that it can be shown without the web service.
 */
#include "ui/login/install.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "ui/login/AdvertisementDialog.h"
#include "ui/login/NewselectserverDialog.h"
#include "ui/login/createhero.h"
#include "ui/login/loadmap.h"
#include "ui/login/noticedialog.h"
#include "ui/login/selectrole.h"

namespace login {

namespace {

// A sample text; the real notice comes from the web service.
void showSomeNotice() { noticedialog::setNotice(text("maploadtips", 1)); }

}

void install() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<NewselectserverDialog>("NewselectserverDialog",
                                       {.createdBy = noCode, .endsWithLogin = true, .metAt = MetAt::login});
    dialogs.add<selectrole>("selectrole", {.createdBy = noCode, .endsWithLogin = true, .metAt = MetAt::roleList});
    dialogs.add<createhero>("createhero", {.createdBy = noCode, .endsWithLogin = true, .metAt = MetAt::roleList});
    // The dialog starts without a text, so its sample has to set one; setNotice also shows it.
    dialogs.add<noticedialog>(
        "noticedialog",
        {.createdBy = noCode, .layer = Layer::top, .metAt = MetAt::login, .samples = {{.prepare = showSomeNotice}}});
    dialogs.add<AdvertisementDialog>("AdvertisementDialog", {.createdBy = noCode, .layer = Layer::top, .metAt = MetAt::login});
    dialogs.add<loadmap>("loadmap", {.createdBy = noCode, .layer = Layer::loading, .metAt = MetAt::loading});
}

}
