/*
 * Connects messages of the script command "control" to the state of the HUD and the game data.
 * `installCodes` registers a handler for each code through `claimHudCode`, or through `onHudCode`
 * if the handler wants the message parsed first as JSON, a number or fields. Most handlers just
 * store what arrived in shared objects such as `GameData` and `Hud`, while the one for code 11
 * also sends the first requests. The broadcast is claimed directly, because it is just one part of
 * code 99.
 */
#include "game/hud/codes.h"

#include "engine/runtime/SystemUtil.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/ComingSoon.h"
#include "game/hud/GameData.h"
#include "game/hud/Hud.h"
#include "game/hud/PkMode.h"
#include "game/items/ItemStore.h"
#include "game/login/Session.h"
#include "game/script/DialogCommands.h"
#include "game/script/orders.h"
#include "game/sdk/PushNotifications.h"
#include "game/settings/UserSettings.h"

namespace hud {

namespace {

// The level is read once, when the message arrives. At level 38 the loop quest request is added,
// at 70 the elite one too; a level gained later sends neither from here.
void onScriptsReady(const ScriptMsg&) {
    constexpr int loopQuestLevel = 38, eliteQuestLevel = 70;
    const int level = MainPlayer::getme().level();

    ask("pingtai_sys", SystemUtil::isIOS() ? 2 : 1);
    ask("baoguo_mianbandakai", "control`41");
    ask("shuxingxitong_huoqukeshengji", "control`13");
    ask("zaixian_fasongdaojishi", "control`15");
    if (level >= loopQuestLevel) ask("huanrenwu_huoquhuanshu", "control`4");
    if (level >= eliteQuestLevel) ask("loginsend_jy");
    Hud::getme().isluaReady = true;
    ComingSoon::getme().setcomingsoon(level);
}

// If the flag is already set, nothing is changed or sent, so a repeated message causes no further
// traffic.
void lowerFrameRate(const ScriptMsg&) {
    UserSettings& settings = UserSettings::getme();
    if (settings.record().boFps) return;
    settings.change([](auto& record) { record.boFps = true; });
    settings.send();
}

// The fallback for a missing entry is 0, so a message replaces all three counts, even those it
// leaves out.
void onDays(const Json& days) {
    MainPlayer& player = MainPlayer::getme();
    player.m_nLoginDays = days.number("logindays", 0);
    player.m_nCreateday = days.number("createdays", 0);
    GameData::getme().openSvrDays = days.number("opendays", 0);
}

void onLimitedActivity(const Json& activity) {
    constexpr int leastLevel = 40;
    if (MainPlayer::getme().level() >= leastLevel)
        Hud::getme().setXianShi(activity.number("id"), activity.number("state"), activity.number("idx", 0));
}

// A text that contains backticks arrives in several fields.
void onBroadcast(const ScriptMsg& message) {
    // The pieces are joined before the split at '+'. Code "99+1+" with the field "hello" becomes
    // "99+1+hello", whose entry 2 is "hello".
    std::string whole = message.code;
    for (const std::string& field : message.data) whole += field;
    Hud::getme().broadcast(Head{whole}[2]);
}

void onHeroIcons(const Json& flags) {
    Hud& hud = Hud::getme();
    // Merges into a copy and assigns it back once, so icons that the message doesn't name keep
    // their flags.
    std::map<int, int> all = hud.heroIcons;
    for (const auto& [number, flag] : flags.members()) all[leadingInt(number)] = flag.number();
    hud.heroIcons = all;
}

void onCityWar(const Json& event) {
    GameData::getme().isHvdAct = event.number("state", 0) == 1;
    PkMode::setpkModel(enumCreature::PKMODEL_GUILDMODE); // also when the war ends
}

// A message can only set one of the flags; neither is cleared here.
void onTeleportRight(const Head& head) {
    if (head.number(1) == 1) GameData::getme().hasActiveTransRing = true;
    if (head.number(1) == 2) GameData::getme().hasOpenTrans = true;
}

void onRewardFlags(const Json& flags) {
    GameData& data = GameData::getme();
    data.hasGotFirstCharge = flags.number("shouchong", 0) == 1;
    data.hasGotLoginAward = flags.number("denglu", 0) == 1;
    data.isServerCompeteOpen = flags.number("kaifu", 0) == 1;
    // Must come after the three assignments, so that whatever it triggers finds the new flags.
    data.rewardFlagsTold();
}

}

void claimHudCode(int code, std::function<void(const ScriptMsg&)> handler) {
    DialogCommands& commands = DialogCommands::getme();
    commands.claim({.name = "control", .code = toText(code)}, handler);
    // The handler may be moved only in the second claim; the first still needs it intact. Code 64
    // is thus claimed as "64" and as "64+".
    commands.claim({.name = "control", .code = toText(code) + '+'}, std::move(handler));
}

void installCodes() {
    claimHudCode(11, onScriptsReady);
    // Entry 0 of a `Head` is the code itself, so "41+80" sets the capacity to 80.
    onHudCode<Head>(41, [](const Head& head) { items::ItemStore::getme().setCapacity(head.number(1)); });
    claimHudCode(50, lowerFrameRate);
    onHudCode<Json>(64, onDays);
    onHudCode<Json>(70, onLimitedActivity);
    DialogCommands::getme().claim({.name = "control", .code = "99+1+"}, onBroadcast); // `Chat` handles the rest of code 99
    claimHudCode(203, [](const ScriptMsg&) { tryOrder("OpenChuMoYinDao2017"); });
    onHudCode<Json>(250, onHeroIcons);
    onHudCode<int>(251, [](int allowed) { Hud::getme().m_nhongZhiSign = allowed; });
    onHudCode<std::string>(252,
                           [](const std::string& picture) { Hud::getme().redPacketPicture = picture == "xx" ? "" : picture; });
    onHudCode<Json>(1001, onCityWar);
    onHudCode<Head>(10000, onTeleportRight);
    claimHudCode(10001, [](const ScriptMsg&) { GameData::getme().hasCharged = true; });
    claimHudCode(10002, [](const ScriptMsg&) { Hud::getme().hidesRankings = true; });
    onHudCode<Json>(10003, onRewardFlags);
    onHudCode<Head>(10005, [](const Head& head) { Session::getme().POSITIVEURL = head[1]; });
    onHudCode<Json>(20001, [](const Json& push) { // an entry for either system turns push notifications on
        // `|=` keeps notifications on if a later message has neither entry.
        PushNotifications::getme().isOpenPush |= push.has("android") || push.has("ios");
    });

    // Unused answers to the HUD's own requests.
    for (const char* code : {"13", "13+", "15", "15+", "25,0", "25,0+", "26,0", "26,0+"})
        DialogCommands::getme().claim({.name = "control", .code = code}, [](const ScriptMsg&) {});
}

}
