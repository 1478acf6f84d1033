#include "game/guild/models.h"

#include "engine/network/MsgProc.h"
#include "game/creatures/roleModels.h"
#include "game/guild/GuildDirectory.h"
#include "game/guild/GuildPlates.h"
#include "game/guild/GuildStore.h"
#include "game/guild/GuildTip.h"
#include "game/guild/OwnGuild.h"
#include "game/hud/codes.h"

namespace guild {

namespace {

// "17+1+NAME+…+SUM" for a packet that was grabbed, "17+…+NAME+SUM" for one that was handed out.
void hearRedPacketNews(const hud::Head& head) {
    OwnGuild* guild = OwnGuild::live();
    if (!guild) return;
    if (head[1] == "1") guild->logRedPacket({RedPacketNews::grabbed, head[2], head[4]});
    else guild->logRedPacket({RedPacketNews::handedOut, head[2], head[3]});
}

template <class... Messages> void ignoreMessages() {
    (MsgProc::getme().on([](const Messages&) {}), ...);
}

}

void installModels() {
    constexpr int redPacketCode = 17;
    keepRoleModels<OwnGuild, GuildPlates, GuildDirectory, GuildTip, GuildStore>();
    hud::onHudCode<hud::Head>(redPacketCode, hearRedPacketNews);
    ignoreMessages<stCreatGlobalGuild, stGlobalGuildMasterRetAskJoin, stGlobalGuildMemberLeave, stGlobalGuildMasterInfo>();
    ignoreMessages<stGuildDonateItemLogRet>();
}

}
