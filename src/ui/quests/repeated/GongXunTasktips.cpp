#include "ui/quests/repeated/GongXunTasktips.h"

#include "engine/component/Q8CheckBox.h"
#include "engine/component/doubleTap.h"
#include "game/quests/MeritReminder.h"
#include "game/quests/RowTaps.h"

namespace quests {

GongXunTasktips::GongXunTasktips() : Q8Dialog("gongxuntaskTips") {
    onBack([this] { hide(); });
    get<Q8Button>(24).onTap([] { RowTaps::getme().clickdistribut(RANDOMSTARQUEST_ID); });
    get<Q8Button>(25).onTap([this] { hide(); });

    Q8CheckBox& notAgain = get<Q8CheckBox>(26);
    notAgain.setSelected(ReminderChoice::getme().BoCheckselect);
    notAgain.onTap([&notAgain] { ReminderChoice::getme().BoCheckselect = notAgain.selected(); });
}

void GongXunTasktips::onShow() { dropTapsUntilRest(*this); }

}
