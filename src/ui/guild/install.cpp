#include "ui/guild/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/guild/models.h"
#include "game/hints/HintCategories.h"
#include "ui/guild/joining/guild2Dialog.h"
#include "ui/guild/joining/guildalertDialog.h"
#include "ui/guild/siege/LcbattleInfoDialog.h"
#include "ui/guild/siege/Lcbattledialog.h"
#include "ui/guild/siege/LczbOpenDialog.h"
#include "ui/guild/window/GuildEditDialog.h"
#include "ui/guild/window/guildDialog.h"

namespace guild {

namespace {

bool hasGuild() { return OwnGuild::id() != 0; }

void installGuildWindows(Q8UIManager& dialogs) {
    dialogs.add<guildDialog>(
        "guildDialog",
        {.createdBy = noCode,
         .shortcuts = {{.name = "ui_guild_ck", .codes = Codes(), .wish = {.page = "storehouse"}, .allow = hasGuild}},
         .samples = {{},
                     {.name = "applications", .wish = {.page = "applications"}},
                     {.name = "redpackets", .wish = {.page = "redpackets"}}}});
    dialogs.add<GuildEditDialog>("GuildEditDialog", {.createdBy = noCode});
    dialogs.add<guild2Dialog>("guild2Dialog",
                              {.createdBy = noCode,
                               .shortcuts = {{.name = "ui_guild2_into", .codes = Codes()},
                                             {.name = "ui_guild_ck", .codes = Codes(), .allow = std::not_fn(hasGuild)}}});
    dialogs.add<guildalertDialog>("guildalertDialog",
                                  {.createdBy = noCode, .outlivesMap = true, .samples = {{.wish = {.page = "invitation"}}}});
}

void installSiege(Q8UIManager& dialogs) {
    dialogs.add<Lcbattledialog>(
        "Lcbattledialog",
        {.shortcuts = {{.name = "hvddialog", .thenAsks = Lcbattledialog::dataRequest, .allow = Lcbattledialog::admitsPlayer}}});
    dialogs.add<LczbOpenDialog>("LczbOpenDialog");
    dialogs.add<LcbattleInfoDialog>("LcbattleInfoDialog", {.layer = Layer::panels});
}

}

void install() {
    installModels();
    hints::HintCategories::getme().add("bh");
    hints::HintCategories::getme().add("hvd", {.icon = "main_top_hvd"});
    Q8UIManager& dialogs = Q8UIManager::getme();
    installGuildWindows(dialogs);
    installSiege(dialogs);
}

}
