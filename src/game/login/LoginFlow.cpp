#include "game/login/LoginFlow.h"

#include "engine/network/MsgProc.h"
#include "engine/runtime/log.h"
#include "game/login/Pulse.h"
#include "game/login/registrations.h"

#include <fmt/ranges.h>

namespace {

using Purpose = TcpSock::Purpose;

// The login server's refusals that have special rules.
struct Refusal {
    int code;
    bool keepsConnection;
    bool passes; // a re-login shows no alert and tries again
};
constexpr int maintenance = 65535;
constexpr Refusal refusals[]{{maintenance, true, false}, {-101, true, false}, {-56, true, true}, {-6, false, true}};

Refusal refusalOf(int code) {
    const auto* found = std::ranges::find(refusals, code, &Refusal::code);
    return found != std::end(refusals) ? *found : Refusal{code, false, false};
}

// For the game server's refusals.
bool worthAnotherTry(int code) { return code == -1 || code == -6; }
constexpr Milliseconds pauseBetweenTries = 2s;
constexpr int mostTries = 3;

LoginAlert alertFor(int code) { return {.section = "login", .index = code, .text = fmt::format("登录失败({})", code)}; }
LoginAlert underMaintenance() { return {.text = "服务器维护中... "}; }
LoginAlert unreachable() { return {.text = "服务器连接失败请重试", .button = "确 定"}; }
LoginAlert banned() { return {.section = "banPlayer", .index = 1, .text = "该角色已被封禁", .button = "关闭"}; }
LoginAlert roleGone() { return {.text = "角色不存在,请重新登录"}; }

std::string hostOf(const std::string& name, const IpAddress& ip) {
    return name.empty() ? fmt::format("{}", fmt::join(ip, ".")) : name;
}

}

LoginFlow::LoginFlow() {
    Pulse::getme();
    scope.listen(connection.opened, [this](Purpose purpose) { opened(purpose); });
    scope.listen(connection.failed, [this](Purpose) { unanswered(); });
    scope.listen(connection.lost, [this](Purpose) { lost(); });
    scope.listen(session.progressChanged, [this](Progress now) {
        if (now != PROG_GAME) return;
        seesGame = true;
        if (step < Step::admission) return; // only an old map has finished loading
        turnedAway = 0;
        endRelogin();
        if (networkChanged) stepTimer = scope.after(0ms, [this] { lost(); }); // after all listeners have handled PROG_GAME
    });

    MsgProc::getme().on(scope, [this](const UserTokenDeocder& token) { handshake.take(token); });
    hear(Step::greeting, Step::greeting, &LoginFlow::greeted);
    hear(Step::roleList, Step::secondThoughts, &LoginFlow::loginAnswered);
    hear(Step::player, Step::gameAddress, &LoginFlow::creationAnswered);
    hear(Step::player, Step::gameAddress, &LoginFlow::listRenewed);
    hear(Step::player, Step::gameAddress, &LoginFlow::choiceAnswered);
    hear(Step::admission, Step::playing, &LoginFlow::gameLoginAnswered);
    hear(Step::admission, Step::firstMap, &LoginFlow::mapNamed);
    hear(Step::admission, Step::playing, &LoginFlow::changeServer);
}

// Ignores answers that come outside these steps.
template <class Record> void LoginFlow::hear(Step from, Step to, void (LoginFlow::*handler)(const Record&)) {
    MsgProc::getme().on(scope, [=, this](const Record& record) {
        if (step >= from && step <= to) (this->*handler)(record);
    });
}

void LoginFlow::await(Step next, Milliseconds limit) {
    step = next;
    creation.stop();
    stepTimer.stop();
    const bool isByHand = !session.isReconnect && session.progress() != PROG_GAME;
    if (limit > 0ms) stepTimer = scope.every(isByHand ? firstMapLimit : limit, [this] { timeUp(); });
}

// The message that leads on from a step with a time limit.
MsgId LoginFlow::awaited() const {
    switch (step) {
    case Step::greeting: return PreAuthDecoder::value;
    case Step::roleList: return stUserLoginRet::value;
    case Step::gameAddress: return SelectAvaterDecoder::value;
    case Step::admission: return stUserReLoginRet::value;
    default: return InitGameStageDecoder::value;
    }
}

// Waits one more frame: after a pause of the program, the answer may have arrived, but not been handled yet.
void LoginFlow::timeUp() {
    stepTimer.stop();
    stepTimer = scope.everyFrame([this] {
        filelog("login", fmt::format("no message {} in time; {} bytes of an unfinished frame have come", awaited().text(),
                                     connection.unfinished()));
        unanswered();
    });
}

void LoginFlow::hangUp() {
    connection.close();
    connection.ClearBuff();
    await(Step::nothing);
}

// The login

void LoginFlow::login(LoginRequest request) {
    const bool isBeingAnswered = (step == Step::greeting || step == Step::roleList) && !session.isReconnect;
    if (isBeingAnswered && request == handshake.request()) return; // another tap would only begin the same login again
    endRelogin();
    turnedAway = 0;
    session.kickReason.clear();
    if (request != handshake.request()) chosen = {};
    handshake.begin(std::move(request));
    connectToLoginServer();
}

void LoginFlow::connectToLoginServer() {
    hangUp();
    const LoginRequest& request = handshake.request();
    if (request.host.empty()) return unanswered(); // `ConnectServer` would use the previous host
    await(Step::loginServer);
    connection.ConnectServer(Purpose::login, request.host, request.port);
}

void LoginFlow::opened(Purpose purpose) {
    networkChanged = false;
    if (purpose == Purpose::login) {
        connection.sendHandshake(Handshake::preLogin());
        return await(Step::greeting, answerLimit);
    }
    connection.sendHandshake(handshake.gameLogin());
    if (purpose == Purpose::game) connection.sendHandshake(handshake.packageInfo());
    await(Step::admission, answerLimit);
}

void LoginFlow::greeted(const PreAuthDecoder& greeting) {
    if (handshake.request().isISP) connection.sendHandshake(handshake.platformLogin());
    else connection.sendHandshake(handshake.accountLogin(greeting));
    await(Step::roleList, answerLimit);
}

void LoginFlow::loginAnswered(const stUserLoginRet& reply) {
    if (reply.nErrorCode != 0) return loginRefused(reply.nErrorCode);
    if (seesGame) reloginCount = 0; // the game server may be away for long
    handshake.take(reply);
    await(Step::player);
    list(reply.playsers, reply.LastPlayer);
    if (listed.empty() && noteRegistration(session.szAccount)) accountRegistered();
    session.SetGameProgress(PROG_SELCHAR);
    if (session.isReconnect) chooseAgain();
}

void LoginFlow::loginRefused(int code) {
    filelog("login", fmt::format("the login server refuses with {}", code));
    const Refusal refusal = refusalOf(code);
    if (session.isReconnect && refusal.passes) return hangUp();
    if (refusal.keepsConnection) await(Step::secondThoughts);
    else hangUp();
    refused(code == maintenance ? underMaintenance() : alertFor(code));
}

// Ends a re-login, so that the player can try again on the login screen.
void LoginFlow::refused(const LoginAlert& why) {
    if (session.isReconnect) toSelectServer();
    alerted(why);
}

void LoginFlow::list(const std::vector<stSelectPlayerInfo>& all, int fallback) {
    listed = all;
    offered = std::size_t(fallback) < listed.size() ? std::size_t(fallback) : 0;
    i32 bestTime = 0;
    for (std::size_t slot = 0; slot < listed.size(); ++slot) {
        if (listed[slot].lastlogintime < bestTime) continue;
        offered = slot;
        bestTime = listed[slot].lastlogintime;
    }
    if (const std::size_t slot = slotOfChosen(); slot < listed.size()) offered = slot;
    rolesChanged();
}

void LoginFlow::createRole(std::string_view name, i8 sex, i8 job) {
    if (step != Step::player || creation.running()) return;
    creation = scope.after(answerLimit, [] {});
    chosen = {}; // else `list` would select the earlier choice again
    connection.sendHandshake(LoginCreateCharacterEncoder{
        .szAccount = session.getAccount(),
        .playerinfo = {.szName = name, .countryId = 1, .Feature = {.sex = sex, .job = job}},
    });
}

void LoginFlow::creationAnswered(const LoginCreateCharacterDecoder& reply) {
    creation.stop();
    if (reply.errorcode == 0) roleCreated(reply);
    else alerted({.section = "loginerrortxt", .index = reply.errorcode});
}

void LoginFlow::listRenewed(const stUpdateUserListDecoder& update) {
    list(update.playsers, 0);
    if (session.isReconnect) chooseAgain();
    else chooseRole(offered);
}

void LoginFlow::chooseRole(std::size_t slot) {
    if ((step != Step::player && step != Step::gameAddress) || slot >= listed.size()) return;
    const stSelectPlayerInfo& role = listed[slot];
    if (role.playerBanTime > 0) return refused(banned());
    chosen = role;
    connection.sendHandshake(
        SelectAvaterEncoder{.nselectidx = i32(slot), .szName = role.szName, .btmapsubline = session.btSubline});
    await(Step::gameAddress, answerLimit);
}

void LoginFlow::choiceAnswered(const SelectAvaterDecoder& reply) {
    if (reply.nErrorCode != 0) {
        await(Step::player);
        return refused(alertFor(reply.nErrorCode));
    }
    handshake.take(reply);
    session.sex = chosen.Feature.sex;
    session.job = chosen.Feature.job;
    await(Step::gameServer);
    // Don't call `hangUp` here: it deletes the received messages, and the token may be among them.
    connection.ConnectServer(Purpose::game, hostOf(reply.szPXRip, reply.ip), reply.port);
    session.SetGameProgress(PROG_LOADMAP);
}

void LoginFlow::gameLoginAnswered(const stUserReLoginRet& reply) {
    const int code = reply.nErrorCode;
    if (code == 0) {
        if (step != Step::admission) return; // after this step only a refusal matters
        await(Step::firstMap, firstMapLimit);
        letIn();
        return session.SetGameProgress(PROG_LOADMAP);
    }
    filelog("login", fmt::format("the game server refuses with {}", code));
    if (session.isReconnect) return hangUp(); // the server may still keep the lost session: `reloginTimer` tries again
    if (worthAnotherTry(code) && ++turnedAway < mostTries) {
        hangUp();
        await(Step::nextTry);
        stepTimer = scope.after(pauseBetweenTries, [this] { tryAgain(); });
        return;
    }
    toSelectServer();
    if (worthAnotherTry(code)) alerted(alertFor(code));
}

void LoginFlow::tryAgain() {
    handshake.begin(handshake.request());
    session.SetGameProgress(PROG_LOGIN);
    connectToLoginServer();
}

// When the game server names the map, it has admitted the player, even if it hasn't answered the login yet.
void LoginFlow::mapNamed(const InitGameStageDecoder&) {
    if (step == Step::admission) letIn();
    seesGame = false;
    await(Step::playing);
}

void LoginFlow::letIn() {
    connection.openGate();
    session.admit();
}

void LoginFlow::changeServer(const stChangeGameSvrCmd& order) {
    handshake.take(order);
    hangUp();
    await(Step::gameServer);
    connection.ConnectServer(Purpose::serverChange, hostOf(order.szRVNip, order.ip), order.port);
}

void LoginFlow::toSelectServer() {
    if (session.progress() == PROG_GAME) chosen = {}; // so that the next list selects the character that played last
    hangUp();
    endRelogin();
    listed.clear();
    session.SetGameProgress(PROG_LOGIN);
}

// The re-login after a lost connection

void LoginFlow::networkStatus(std::string_view status) {
    const std::string before = std::exchange(lastNetwork, status);
    if (status == "NO" || before.empty() || before == status || step == Step::nothing) return;
    networkChanged = true;
    if (!session.isReconnect && (session.progress() == PROG_LOGIN || session.progress() == PROG_GAME)) lost();
}

void LoginFlow::unanswered() {
    if (session.isReconnect || session.progress() > PROG_LOGIN) return lost();
    hangUp();
    alerted(unreachable());
}

void LoginFlow::lost() {
    if (step == Step::secondThoughts) return hangUp(); // an alert has already shown the reason
    hangUp();
    if (session.isForceKick()) endRelogin();
    if (session.isReconnect) return; // `reloginTimer` makes the next attempt
    if (session.progress() >= PROG_LOADMAP && !session.isForceKick()) return startRelogin();
    const bool isElsewhere = session.progress() != PROG_LOGIN; // else the login screen stays, with what the player has typed
    const std::string reason = session.isForceKick() ? session.kickReason + '\n' : "";
    alerted({.text = reason + "与服务器断开连接", .button = "确 定", .leadsToLogin = isElsewhere});
}

void LoginFlow::startRelogin() {
    session.isReconnect = true;
    seesGame = session.progress() == PROG_GAME;
    reloginCount = 0;
    reloginTimer = scope.every(reloginInterval, [this] { reloginTick(); });
    countRelogin();
}

void LoginFlow::reloginTick() {
    if (step != Step::nothing && step != Step::loginServer) return; // the login server was reached: this attempt goes on
    if (reloginCount >= lastReloginCount) return toSelectServer();
    countRelogin();
    session.nTrueZoneid = handshake.request().trueZone; // he may have been on another zone's battlefield
    session.SetGameProgress(PROG_LOGIN);
    connectToLoginServer();
}

void LoginFlow::countRelogin() { busy(fmt::format("第{}次重登陆中,请稍候", ++reloginCount)); }

void LoginFlow::chooseAgain() {
    const std::size_t slot = slotOfChosen();
    if (slot == listed.size()) refused(roleGone());
    else chooseRole(slot);
}

// The new list may have the character in another slot or under another name. Some servers send no ids.
std::size_t LoginFlow::slotOfChosen() const {
    auto role = std::ranges::find(listed, chosen.dwUserOnlyId, &stSelectPlayerInfo::dwUserOnlyId);
    if (chosen.dwUserOnlyId == Id64{} || role == listed.end())
        role = std::ranges::find(listed, chosen.szName, &stSelectPlayerInfo::szName);
    return std::size_t(role - listed.begin());
}

void LoginFlow::endRelogin() {
    reloginTimer.stop();
    if (std::exchange(session.isReconnect, false)) busy({});
}
