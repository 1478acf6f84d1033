#include "ui/guild/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/guild/models.h"
#include "ui/guild/joining/guild2Dialog.h"
#include "ui/guild/joining/guildalertDialog.h"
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
         .samples = {{}, {.name = "applications", .wish = {.page = "applications"}}}});
    dialogs.add<GuildEditDialog>("GuildEditDialog", {.createdBy = noCode});
    dialogs.add<guild2Dialog>("guild2Dialog",
                              {.createdBy = noCode,
                               .shortcuts = {{.name = "ui_guild2_into", .codes = Codes()},
                                             {.name = "ui_guild_ck", .codes = Codes(), .allow = std::not_fn(hasGuild)}}});
    dialogs.add<guildalertDialog>("guildalertDialog", {.createdBy = noCode, .samples = {{.wish = {.page = "invitation"}}}});
}

}

void install() {
    installModels();
    Q8UIManager& dialogs = Q8UIManager::getme();
    installGuildWindows(dialogs);
}

}
