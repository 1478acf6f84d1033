/*
 * Keeps what the login exchange yields from step to step and builds the outgoing messages from it.
 * begin stores the request, the take overloads record the servers' answers, and the builders read
 * both. The order of calls matters: gameLogin sends the login server from the account reply, and
 * the game server and kind of arrival from the avatar reply or a later change of server, so those
 * must have been taken first.
 */
#include "game/login/Handshake.h"

#include "buildSettings.h"
#include "engine/runtime/Clock.h"
#include "engine/runtime/Json.h"
#include "engine/runtime/deviceInfo.h"
#include "game/login/proofs.h"

void Handshake::begin(LoginRequest request) {
    // The request is moved, so everything below reads from `asked`. It is kept because
    // accountLogin later needs the password and platformLogin the platform id.
    asked = std::move(request);
    session.szIp = asked.host;
    session.szAccount = asked.account;
    session.nSvrZoneid = asked.zone;
    session.nTrueZoneid = asked.trueZone;
    session.serverName = asked.serverName;
}

void Handshake::take(const stUserLoginRet& reply) {
    loginServer = reply.loginsvr_id_type;
    // Zone "0" leaves the choice to the server, whose answer is adopted. Any other zone stays as
    // requested.
    if (session.nSvrZoneid == "0") session.nSvrZoneid = std::to_string(reply.nSvrZoneid);
    session.nSvrIndex = reply.nSvrIndex;
    session.nFaction = reply.nFaction;
    session.nCountry = reply.nCountry;
}

void Handshake::take(const SelectAvaterDecoder& reply) {
    gameServer = reply.gamesvr_id_type;
    arrival = ReloginType::firstEntry;
    session.szName = reply.szName;
    session.dwUserOnlyId = reply.dwUserOnlyId;
    session.btSubline = reply.btmapsubline;
}

void Handshake::take(const stChangeGameSvrCmd& order) {
    gameServer = order.gamesvr_id_type;
    arrival = order.changesvr_type == 1 ? ReloginType::intoOtherZone : ReloginType::withinZone;
    // A zero or an empty name means "unchanged": the session then keeps its earlier value.
    if (order.dwTrueZoneid > 0) session.nTrueZoneid = std::to_string(order.dwTrueZoneid);
    if (!order.szAccount.empty()) session.szCrossSvrAccount = order.szAccount;
    if (!order.szName.empty()) session.szName = order.szName;
}

PreLoginEncoder Handshake::preLogin() { return {.dwCheckCode = buildSettings::preLoginCheckCode}; }

// Can be built only after the server's greeting, since its passkey goes into `szPassMd5`. The CRC
// depends on the password alone.
NormalUserLogin Handshake::accountLogin(const PreAuthDecoder& greeting) const {
    LoginEncoder common = commonPart();
    common.szAccountDis = session.nSvrZoneid;
    common.szADUrl = buildSettings::accountAdChannel;
    return {
        .common = common,
        .szPassMd5 = passwdCypto(asked.password, greeting.passkey),
        .dwPassCrc32 = passwordCrc32(asked.password),
    };
}

TradeUserLogin Handshake::platformLogin() const {
    LoginEncoder common = commonPart();
    common.tokenlogin = 1;
    common.szADUrl = buildSettings::platformAdChannel;
    // Read once and used twice: the digest is computed from the same time that is sent as
    // `checkParam1`. A second look at the clock could give another second, and the two would no
    // longer match.
    const std::string time = std::to_string(Clock::getme().date().time_since_epoch() / 1s);
    const int zone = i32(common.dwZoneid);
    return {
        .common = common,
        .dwTradeID = u32(asked.platformId),
        .checkParam1 = time,
        .szPassMd5Str = platformDigest(session.getAccount(), time, zone, buildSettings::platformLoginKey),
        .checkParam2 = session.nSvrZoneid,
        .nZoneId = zone,
        .ClientVersion = buildSettings::clientKind,
        .platinvkey = buildSettings::fillerInvkey,
        .platitime = buildSettings::fillerItime,
        .platopenid = buildSettings::fillerOpenid,
        .szCustomData = session.szISPCheckParams,
    };
}

AvaterLoginEncoder Handshake::gameLogin() const {
    return {
        .loginsvr_id_type = loginServer,
        .tokencheck = token.tokencheck,
        .logintoken = token.logintoken,
        .gamesvr_id_type = gameServer,
        .btReloginType = arrival,
        .szAccount = session.getAccount(),
        .szPlayerName = session.szName,
        .szSubPlatformName = buildSettings::platformAdChannel,
        .szMac = deviceId(),
        .dwUserOnlyId = session.dwUserOnlyId,
        .btmapsubline = session.btSubline,
        .dwTrueZoneid = u32(leadingI64(session.nTrueZoneid)),
        .szLoginChannel = session.platfromIdStr,
    };
}

PackagePlatInfo Handshake::packageInfo() const {
    return {.sbundleId = deviceInfo::getAppID(), .platform = session.channelLabel, .version = buildSettings::appVersion};
}

LoginEncoder Handshake::commonPart() const {
    // The session holds the zones as texts; here they become numbers, so "12" is sent as 12.
    return {
        .szMac = deviceId(),
        .szAccount = session.getAccount(),
        .dwZoneid = u32(leadingI64(session.nSvrZoneid)),
        .dwTrueZoneid = u32(leadingI64(session.nTrueZoneid)),
    };
}

// Without a device id, the messages carry the word "error" instead of an empty field.
std::string Handshake::deviceId() const { return session.deviceId.empty() ? "error" : session.deviceId; }
