#include "server/Reception.h"

#include "buildSettings.h"
#include "game/hud/chatRecords.h"
#include "server/SampleChannel.h"

namespace {

// The login's error codes, with their texts in section "login" of the string table
constexpr i32 wrongPassword = -1, noSuchAccount = -2, noSuchRole = -5, wrongToken = -56;
// The error codes for a new character, with their texts in section "loginerrortxt"
constexpr i8 nameTaken = -1, unfit = -2, tooManyRoles = -3;

constexpr std::size_t mostRoles = 4;
constexpr u16 zone = 1;

}

void Reception::receive(RawMessage message) {
    if (message.id == realm.scenario.closesAt) peer.hangUp();
    else if (visitor) visitor->receive(message);
    else if (loggedIn) route(message, *this, &Reception::createRole, &Reception::chooseRole);
    else if (passkey && message.id == NormalUserLogin::value) login(message);
    else route(message, *this, &Reception::preLogin, &Reception::gameLogin);
}

void Reception::tick() {
    if (visitor && visitor->isReplaced) {
        // Without this message, the old client would log in again and so replace the new one.
        visitor->send(
            ChatMessageEnDecoder{.btChatType = ChatMessageEnDecoder::CHAT_TYPE_CENTER, .szChatMsg = "角色在别处登录，强制断线"});
        visitor.reset();
        peer.hangUp();
    }
    if (visitor) visitor->tick();
}

void Reception::preLogin(const PreLoginEncoder& hello) {
    if (hello.dwCheckCode != buildSettings::preLoginCheckCode) return peer.hangUp();
    fillByChance(passkey.emplace());
    peer.send(PreAuthDecoder{.fsvrver = CLIENT_VERSION, .passkey = *passkey});
}

void Reception::login(RawMessage message) {
    if (const i32 code = check(message)) return peer.send(stUserLoginRet{.nErrorCode = code});
    loggedIn = true;
    peer.send(stUserLoginRet{.nSvrZoneid = zone, .playsers = realm.roleList()});
}

i32 Reception::check(RawMessage login) const {
    if (realm.scenario.loginCode != 0) return realm.scenario.loginCode;
    const auto common = wire::decode<LoginEncoder>(login.fields);
    const std::string account = common.szAccount.substr(0, common.szAccount.rfind('@'));
    const bool isFromChannel = account == SampleChannel::account();
    if (!isFromChannel && account != buildSettings::developerAccount) return noSuchAccount;
    if (common.tokenlogin) {
        const auto proof = login.as<TradeUserLogin>();
        if (isFromChannel && proof.szCustomData.find(SampleChannel::token) == std::string::npos) return wrongToken;
        const auto digest = platformDigest(common.szAccount, proof.checkParam1, proof.nZoneId, buildSettings::platformLoginKey);
        return proof.szPassMd5Str == digest ? 0 : wrongPassword;
    }
    if (isFromChannel) return wrongPassword; // an account of a distribution channel has no password
    const auto proof = login.as<NormalUserLogin>();
    const std::string_view password = buildSettings::developerPassword;
    return proof.szPassMd5 == passwdCypto(password, *passkey) && proof.dwPassCrc32 == passwordCrc32(password) ? 0 : wrongPassword;
}

void Reception::createRole(const LoginCreateCharacterEncoder& request) {
    const stSelectPlayerInfo& wanted = request.playerinfo;
    if (const i8 code = check(wanted)) return peer.send(LoginCreateCharacterDecoder{.errorcode = code});
    SampleRole& role = realm.add(wanted.szName, {.sex = wanted.Feature.sex, .job = wanted.Feature.job}, 1);
    role.variables["newcomer"] = "1";
    realm.markPlayed(role); // the client enters the game with the character that has logged in latest
    peer.send(LoginCreateCharacterDecoder{
        .szPlayerName = role.info.szName, .szAccount = request.szAccount, .dwUserOnlyId = role.info.dwUserOnlyId});
    peer.send(stUpdateUserListDecoder{.playsers = realm.roleList()});
}

i8 Reception::check(const stSelectPlayerInfo& wanted) const {
    const stSimpleFeature& look = wanted.Feature;
    if (realm.roles.size() >= mostRoles) return tooManyRoles;
    if (wanted.szName.empty() || look.sex < 1 || look.sex > 2 || look.job < 1 || look.job > 3) return unfit;
    return realm.find(wanted.szName) ? nameTaken : 0;
}

void Reception::chooseRole(const SelectAvaterEncoder& choice) {
    const SampleRole* role = realm.find(choice.szName);
    if (const i32 code = role ? realm.scenario.choiceCode : noSuchRole) return peer.send(SelectAvaterDecoder{.nErrorCode = code});
    peer.send(realm.token);
    peer.send(SelectAvaterDecoder{
        .szName = role->info.szName,
        .ip = {127, 0, 0, 1},
        .port = realm.port,
        .mapid = role->place.map,
        .dwUserOnlyId = role->info.dwUserOnlyId,
        .btmapsubline = 1,
    });
}

void Reception::gameLogin(const AvaterLoginEncoder& login) {
    SampleRole* role = realm.find(login.szPlayerName);
    const bool vouchedFor = login.logintoken == realm.token.logintoken && login.tokencheck == realm.token.tokencheck;
    const i32 code = !vouchedFor ? wrongToken : !role ? noSuchRole : realm.scenario.gameLoginCode;
    peer.send(stUserReLoginRet{.nErrorCode = code});
    if (code != 0) return peer.hangUp();
    realm.markPlayed(*role);
    for (Visitor* other : realm.visitors) other->isReplaced |= &other->role == role;
    visitor.emplace(peer, realm, *role);

    const std::size_t before = peer.queued();
    visitor->welcome();
    auto& [broken, percent] = realm.scenario.breaks;
    if (broken > 0 && --broken == 0) peer.breakAfter(before + (peer.queued() - before) * std::size_t(percent) / 100);
    else role->wasCutOff = false;
}
