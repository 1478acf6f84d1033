#include "ui/quests/talk/installTalk.h"

#include "engine/component/Q8UIManager.h"
#include "engine/network/MsgProc.h"
#include "ui/quests/talk/BookShopDialog.h"
#include "ui/quests/talk/TransfermMapDialog.h"
#include "ui/quests/talk/npcdialog.h"
#include "ui/quests/talk/transfermanDialog.h"
#include "ui/quests/talk/visits.h"
#include "ui/quests/talk/welcomedialog.h"

namespace quests {

void installTalk() {
    MsgProc::getme().on([](const TalkWithNPCDecoder& message) { addTalkText(message); });

    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<npcdialog>("npcdialog", {.keep = true});
    dialogs.add<transfermanDialog>("transfermanDialog");
    dialogs.add<TransfermMapDialog>("TransfermMapDialog");
    dialogs.add<BookShopDialog>("BookShopDialog");
    dialogs.add<welcomedialog>("welcomedialog");
}

}
