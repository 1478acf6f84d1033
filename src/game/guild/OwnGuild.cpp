#include "game/guild/OwnGuild.h"

#include "engine/network/MsgProc.h"
#include "engine/runtime/codepage.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/roleModels.h"
#include "game/hud/Hud.h"
#include "game/login/Session.h"
#include "game/script/orders.h"

namespace guild {

OwnGuild::OwnGuild() {
    MsgProc& messages = MsgProc::getme();
    messages.on(scope, [this](const stGlobalGuildChangeGuild& m) {
        Answers::getme().told(); // the guild may have a new level, so the next upgrade may be ordered now
        takeSummary(m.guildinfo);
    });
    messages.on(scope, [this](const stGlobalGuildCurGuildInfoRet& m) { takeDetails(m.guildinfo); });
    messages.on(scope, [this](const stGlobalGuildSelfInfoRet& m) { takePosition(m.self.dwGuildPowerLvl); });
    messages.on(scope, [this](const stGlobalGuildChangeNoticeRet& m) { settleNotice(m.btErrorCode == 0); });
    messages.on(scope, [this](const stGlobalGuildMemberListRet& m) { membersListed(m); });
    messages.on(scope, [this](const stGlobalGuildChangePowerLvlRet& m) {
        if (m.boChanged) memberAppointed(m.szName, int(m.dwPowerLvl));
    });
    messages.on(scope, [this](const stGlobalGuildAskJoinGuildUserRet& m) { applicantsListed(m); });
    messages.on(scope, [this](const stGloalClientGuildEventRet& m) { eventsListed(m.events); });

    scope.listen(MainPlayer::getme().lookTold, [this] { followPlayer(); });
    onRelogin(scope, [this] { noticesSent.clear(); });
}

int OwnGuild::id() { return MainPlayer::getme().guildId(); }
int OwnGuild::position() { return MainPlayer::getme().guildMaster(); }

void OwnGuild::followPlayer() {
    if (std::exchange(lastId, id()) != id()) {
        if (id() == 0) {
            known = {};
            noticesSent.clear();
            hud::Hud::getme().setTip(hud::Hud::redPacket, false);
        }
        guildChanged();
    }
    if (std::exchange(lastPosition, position()) != position()) positionChanged();
}

// The summary

void OwnGuild::askForSummary(const Asker& asker) { ask(asker, stGlobalGuildChangeGuild{.dwOnlyId = double(u32(id()))}); }
void OwnGuild::askForDetails(const Asker& asker) { ask(asker, stGlobalGuildCurGuildInfo{.dwGuildId = u32(id())}); }
void OwnGuild::askForOwnRecord(const Asker& asker) { ask(asker, stGlobalGuildSelfInfo{}); }

// The summary may arrive before the player's new guild id, so it is kept even if the ids differ.
void OwnGuild::takeSummary(const stGSGuildInfo& told) {
    known.myguildName = told.szGuildName;
    known.myguildid = told.dwGuildId;
    known.myguildlvl = told.dwGuildLevel;
    known.myguildmoney = told.dwCurExp;
    known.myguildlvupmoney = told.dwLevelUpExp;
    if (told.dwGuildId == u32(id())) summaryTold();
    takePosition(told.dwPowerLeve);
}

void OwnGuild::takeDetails(const stSingleGuildinfo& told) {
    known.myguildName = told.db.szName;
    known.myguildid = told.db.dwID;
    known.myguildlvl = told.db.dwLevel;
    known.myguildmoney = told.db.dwCurExp;
    known.myguildlvupmoney = told.db.dwLevelUpExp;
    known.myguildPlayerCount = told.dwCurGuildPlayerCount;
    known.myguildMaxPlayerCount = told.db.dwMaxPlayerCount;
    known.myguildNotice = told.db.szNotice;
    detailsTold();
}

void OwnGuild::takePosition(u32 told) {
    if (int(told) != position()) {
        MainPlayer& player = MainPlayer::getme();
        CreatureFeature look = player.toldFeature();
        look.guildProLevel = int(told);
        player.featureChanged(look);
    }
    positionTold();
}

// The notice

bool OwnGuild::changeNotice(std::string notice) {
    if (notice.empty()) notice = " "; // for the server, a blank means no notice
    if (toGB2312(notice).size() > decltype(stGlobalGuildChangeNotice::szGuildNotice)::width) return false;
    const stGlobalGuildChangeNotice change{.szGuildNotice = notice};
    const bool isRepeat = Answers::getme().isImpatient(wordsOfOrder(change)); // then `order` sends nothing
    if (order(change) && !isRepeat) noticesSent.push_back(std::move(notice));
    return true;
}

void OwnGuild::settleNotice(bool accepted) {
    if (!noticesSent.empty()) {
        if (accepted) known.myguildNotice = noticesSent.front();
        noticesSent.pop_front();
    }
    if (accepted) noticeAccepted();
}

// Members and applicants

void OwnGuild::askForMembers(const Asker& asker, int page) {
    ask(asker, stGlobalGuildMemberList{.dwPageNum = u32(page), .btType = 1, .boShowOffLine = true});
}

void OwnGuild::appoint(const std::string& name, Position to) {
    order(stGlobalGuildChangePowerLvl{.szName = name, .dwPowerLvl = u32(to)});
}

void OwnGuild::expel(const std::string& name) {
    order(stGlobalGuildMemberLeave{.btType = stGlobalGuildMemberLeave::expel, .szName = name});
}

bool OwnGuild::leave() { return order(stGlobalGuildMemberLeave{.btType = stGlobalGuildMemberLeave::leave}); }

void OwnGuild::askForApplicants(const Asker& asker, int page) { ask(asker, stGlobalGuildAskJoinGuildUser{.nPage = page}); }

void OwnGuild::decideOn(const std::string& applicant, bool admit) const {
    order(stGlobalGuildMasterRetAskJoin{
        .szJoinName = applicant, .szGuildName = known.myguildName, .dwGuildId = known.myguildid, .boAllow = admit});
}

// The two logs

void OwnGuild::askForEvents(const Asker& asker, int category) {
    ask(asker,
        stGloalClientGuildEvent{.btType = i8(category), .i64OnlyId = Session::getme().dwUserOnlyId, .dwGuildId = u32(id())});
}

void OwnGuild::logRedPacket(RedPacketNews news) {
    constexpr std::size_t longestLog = 60;
    if (news.type == RedPacketNews::handedOut) hud::Hud::getme().setTip(hud::Hud::redPacket, true);
    if (known.myguildHBGetinfos.size() == longestLog) known.myguildHBGetinfos.pop_front();
    known.myguildHBGetinfos.push_back(std::move(news));
    redPacketLogged();
}

}
