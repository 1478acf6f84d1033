/*
 * Sends requests about guilds and turns the server's replies into signals. The answers come later,
 * through the handlers that the constructor registers, so a window must listen to a signal to
 * learn the outcome. Replies about founding a guild go through `takeFoundingResult`, which shows
 * refusals and updates the player before it emits `created`.
 */
#include "game/guild/GuildDirectory.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "game/creatures/MainPlayer.h"
#include "game/login/Session.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace guild {

namespace {

// An error code without an entry in the table shows nothing.
void showFoundingResult(int entry) {
    if (BdfManager::getme().has("guildErrorCode", entry)) notice(text("guildErrorCode", entry));
}

void enterFoundedGuild(u32 id) {
    MainPlayer& player = MainPlayer::getme();
    // A role that already has a guild keeps it. Otherwise only the guild id of the copied look is
    // changed, and the rest is passed on as it was.
    if (player.guildId() != 0) return;
    CreatureFeature look = player.toldFeature();
    look.guildId = int(id);
    player.featureChanged(look);
}

}

GuildDirectory::GuildDirectory() {
    MsgProc& messages = MsgProc::getme();
    messages.on(scope, [this](const stGlobalGuildGetListRet& m) { listed(m); });
    messages.on(scope, [this](const stGlobalClientSearchGuildRet& m) { found(m.guildinfo); });
    messages.on(scope, [this](const stGlobalGuildAddToDiplomacyRet& m) {
        // The type tells a declaration of war from other diplomacy, which must not emit
        // `warAnswered`.
        if (m.btType == stGlobalGuildAddToDiplomacy::war) warAnswered();
    });
    messages.on(scope, [this](const stGlobalGuildAskJoinGuildRet& m) {
        if (m.btErrorCode == 0) applicationTaken();
    });
    messages.on(scope, [this](const stGlobalGuildGetAskJoinListRet& m) { applicationsListed(m.guilds); });
    messages.on(scope, [this](const stCreatGlobalGuildRet& m) { takeFoundingResult(m); });
}

void GuildDirectory::askForPage(const Asker& asker, stGlobalGuildGetList::Asker as, int page) {
    ask(asker, stGlobalGuildGetList{.btType = as, .dwPageNum = u32(page)});
}

void GuildDirectory::search(const Asker& asker, const std::string& name) {
    ask(asker, stGlobalClientSearchGuild{.szName = name});
}

void GuildDirectory::declareWar(const std::string& name) {
    order(stGlobalGuildAddToDiplomacy{.btType = stGlobalGuildAddToDiplomacy::war, .szGuildName = name});
}

void GuildDirectory::applyTo(const std::string& name) {
    order(stGlobalGuildAskJoinGuild{.szName = Session::getme().szName, .szGuildName = name});
}

void GuildDirectory::withdrawFrom(const std::string& name) {
    order(stGlobalGuildCancelAskJoin{.szName = Session::getme().szName, .szGuildName = name});
    askForApplications(ThisRole::getme());
}

void GuildDirectory::askForApplications(const Asker& asker) { ask(asker, stGlobalGuildGetAskJoinList{}); }

bool GuildDirectory::checkName(const std::string& name) {
    return order(stCreatGlobalGuild{.btOPType = stCreatGlobalGuild::checkName, .szGuildName = name});
}

void GuildDirectory::create(const std::string& name) {
    tryOrder(stCreatGlobalGuild{.btOPType = stCreatGlobalGuild::create, .szGuildName = name});
}

void GuildDirectory::takeFoundingResult(const stCreatGlobalGuildRet& result) {
    // Success is error code 0; for the operation `other` it is shown with the table's entry 100
    // instead.
    constexpr int otherSucceeded = 100;
    const Q8UIManager& dialogs = Q8UIManager::getme();
    // Without either guild window the result is dropped entirely, and not even `created` is
    // emitted.
    if (!dialogs.findDialog("guild2Dialog") && !dialogs.findDialog("guildDialog")) return;

    const bool succeeded = result.errorcode == 0;
    switch (result.btOPType) {
    case stCreatGlobalGuild::checkName:
        if (!succeeded) showFoundingResult(result.errorcode);
        // Emitted for a refused name too, so that a listener learns of both outcomes; a refused
        // `create` emits nothing.
        return nameChecked(succeeded);
    case stCreatGlobalGuild::create:
        if (!succeeded) return showFoundingResult(result.errorcode);
        // The player is given the guild first, so listeners of `created` run after that change.
        enterFoundedGuild(result.dwGuildId);
        return created();
    case stCreatGlobalGuild::other: return showFoundingResult(succeeded ? otherSucceeded : result.errorcode);
    default: return;
    }
}

}
