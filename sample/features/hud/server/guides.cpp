#include "engine/config/mydb_gamecfg.h"
#include "features/hud/server/shares.h"
#include "server/Visitor.h"

namespace hud::server {

namespace {

// The client also asks for guides that the sample doesn't have. Starting one of those would close the guide that is shown.
void startGuide(Visitor& visitor, int id) {
    if (std::ranges::count(mydb_gamecfg::getme().guideSteps, id, &stGuideStep::id))
        visitor.script(formatText("opendialog`guideManager`%d", id));
}

}

void installGuides(Realm& realm) {
    realm.answers.onRequest("NewPlayerBubble",
                            [](Visitor& visitor, const Fields<','>& arguments) { startGuide(visitor, arguments.number(0)); });
}

}
