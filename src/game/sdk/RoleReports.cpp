/*
 * Listens to the login, the map and the player, and keeps two reports up to date: one for the
 * statistics, one for the channel. Map entry fills in most fields and starts `PlayerWatch`, which
 * passes on later changes of level, balance and guild. `Purse` has to live longer than that, from
 * before the balance is told, since it recognises payments by its increases.
 */
#include "game/sdk/RoleReports.h"

#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/text.h"
#include "game/combat/state/Gains.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/WorldFacts.h"
#include "game/creatures/roleModels.h"
#include "game/sdk/PayInterface.h"
#include "game/sdk/Statistics.h"
#include "game/sdk/channelSdk.h"
#include "game/sdk/channelTraits.h"

namespace {

// Servers put their number before a name: "[S12]Rain".
std::string withoutServer(const std::string& name) {
    // Splits "[S12]Rain" into "[S12" and "Rain". A name with nothing after the bracket is kept
    // whole.
    const Fields<']'> parts{name};
    return parts[1].empty() ? name : parts[1];
}

std::string serverName() {
    const Session& session = Session::getme();
    return session.serverName.empty() ? std::string{SystemUtil::applicationName} + session.nTrueZoneid : session.serverName;
}

// Recognises a finished payment by an increase of the player's ingots. The first value is the balance at the login.
struct Purse : Scope, One<Purse, Lifetime::role> {
    Purse() {
        listen(MainPlayer::getme().m_dwMoney.changed, [this](u32 before) {
            const u32 now = MainPlayer::getme().m_dwMoney;
            // If 70 is told first and 670 later, the first call just sets `isTold` and the second
            // reports a gain of 600. Spending is ignored, which also keeps the unsigned difference
            // from wrapping around.
            if (std::exchange(isTold, true) && now > before) PayInterface::getme().checkFinishPay(now - before);
        });
    }
    bool isTold = false;
};

struct PlayerWatch : Scope, One<PlayerWatch, Lifetime::role> {
    PlayerWatch() {
        listen(player.levelTold, [this] { reports.change("roleLevel", player.level()); });
        listen(player.m_dwMoney.changed, [this](u32) { reports.change("balance", player.m_dwMoney.get()); });
        listen(player.lookTold, [this] { guildTold(); });
        listen(WorldFacts::getme().guildNamesChanged, [this] { guildTold(); });
        listen(combat::Gains::getme().levelChanged, [this](const combat::LevelChange& change) {
            // The values are copied, because the report is written two seconds later; the job is
            // read at that time.
            if (change.LevelUpTime)
                after(2s, [this, change] { reports.levelRisen(change.now, player.nJob(), *change.LevelUpTime); });
        });
    }

private:
    void guildTold() {
        // Both signals can tell a name that is known already, and just a real change is reported.
        // `guild` starts empty, so a player without a guild causes no report.
        if (std::exchange(guild, player.guildName()) == player.guildName()) return;
        reports.change("partyName", guild.empty() ? "无帮派" : guild);
    }

    MainPlayer& player = MainPlayer::getme();
    RoleReports& reports = RoleReports::getme();
    std::string guild;
};

}

RoleReports::RoleReports() {
    // Creates the purse with the role's other models instead of on first use, because the balance
    // can arrive before the first map.
    keepRoleModels<Purse>();
    LoginFlow& flow = LoginFlow::getme();
    scope.listen(channelSdk::getme().loggedIn, [this] { statistics.set("userId", channelSdk::getme().user()); });
    scope.listen(flow.accountRegistered, [this] { accountRegistered(); });
    scope.listen(flow.roleCreated, [this](const LoginCreateCharacterDecoder& role) { roleCreated(role); });
    scope.listen(MapLoader::getme().entered, [this](const MapLoader::Record& map) { enteredMap(map); });
    scope.listen(Session::getme().progressChanged, [this](Progress now) { progressChanged(now); });
}

void RoleReports::set(const std::string& field, const JsonScalar& value) {
    statistics.set(field, value);
    channel.set(field, value);
}

// Stores the value for both receivers before either checks. Before the entry is reported this may
// complete the necessary fields; afterwards each call can send a report.
void RoleReports::change(const std::string& field, const JsonScalar& value) {
    set(field, value);
    channel.checkExtendData();
    statistics.checkExtendData();
}

void RoleReports::accountRegistered() {
    const Session& session = Session::getme();
    channel.set("zoneId", session.nSvrZoneid);
    if (!channelHas(ChannelTrait::takesNoFirstLogin)) channel.setExtRoleData("active");
    statistics.set("zoneId", session.nTrueZoneid);
    Statistics::getme().data_register(session.szAccount);
}

// Sends nothing yet: the creation time is still to come with the map. The names stored here are
// dropped by `beginStay` on the first map and set again there.
void RoleReports::roleCreated(const LoginCreateCharacterDecoder& role) {
    set("roleName", withoutServer(role.szPlayerName));
    set("roleId", role.dwUserOnlyId.text());
    channel.set("zoneName", serverName());
    channel.roleCreated();
}

void RoleReports::enteredMap(const MapLoader::Record& map) {
    const Session& session = Session::getme();
    const auto& roles = LoginFlow::getme().roles();
    const auto role = std::ranges::find(roles, session.szName, &stSelectPlayerInfo::szName);

    // Both calls must precede the fields below, since they can erase what is stored.
    statistics.beginStay();
    channel.beginStay();
    set("extra", map.dwPlayerCreateTime);
    // The receivers know the character by different ids: the statistics by the low part, the
    // channel by the whole.
    statistics.set("roleId", toText(session.dwUserOnlyId.low()));
    channel.set("roleId", session.dwUserOnlyId.text());
    set("roleName", withoutServer(MainPlayer::getme().name()));
    set("zoneId", session.nSvrZoneid);
    set("zoneName", serverName());
    set("vip", "1");
    // The position counts from 0. If the name isn't in the list, an unset field is sent as "-1".
    if (role != roles.end()) set("rolepos", role - roles.begin());
    if (Purse::getme().isTold) set("balance", MainPlayer::getme().m_dwMoney.get());
    // On the first map `beginStay` has removed "roleLevel", so the entry waits until `PlayerWatch`
    // passes on the level. On later maps this sends an update.
    statistics.checkExtendData();
    PlayerWatch::getme();
}

void RoleReports::levelRisen(int level, int job, i64 time) {
    set("roleLevel", level);
    set("job", job);
    set("leveUptime", time);
    // Sent directly, without the check for a reported entry, so the fields must be stored first.
    channel.setExtRoleData("levelUp");
    statistics.setExtRoleData("levelUp");
}

void RoleReports::progressChanged(Progress now) {
    // The first arrival at the login comes from loading, so no character has left.
    const bool isFirst = std::exchange(before, now) == PROG_LOADING;
    if (now == PROG_GAME) isLost = false;
    if (now != PROG_LOGIN || isFirst) return;
    // A lost connection isn't a departure yet. If the re-login reaches the game, `isLost` is
    // cleared; if the player lands at the login again without reconnecting, the departure is
    // reported as one after a loss.
    if (Session::getme().isReconnect) {
        isLost = true;
        return;
    }
    channel.leave(std::exchange(isLost, false));
    statistics.leaveServer();
}
