/*
 * Stores what the server sends about equipment levels, fight souls, bosses and top-up gifts. On
 * entering the game it asks for these data once. Messages of the verb `equipStrenLvls` bring a
 * code and JSON, which `onStrenLvlMsg` hands to the matching method before it emits
 * `levelsChanged`. Index 0 of `wearers` is the player, index 1 his hero.
 */
#include "game/hud/GameData.h"

#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "engine/network/TcpSock.h"
#include "engine/runtime/deviceInfo.h"
#include "engine/runtime/log.h"
#include "game/creatures/sounds.h"
#include "game/login/Session.h"
#include "game/map/MapLoader.h"
#include "game/script/orders.h"

namespace hud {

namespace {

enum StrenLvlCode {
    mainStrengthening = 1,
    heroStrengthening,
    oneStrengthening,
    allSoulStones,
    oneSoulStone,
    allFightSouls,
    cityOwner = 10
};

constexpr int leftBracelet = 4, leftRing = 6; // the right one is the next position, and has the same fight soul

// `list` is an array or an object, with an entry for each position. Throws if the entry is missing.
Json atPosition(const Json& list, int pos) { return list.isObject() ? list[toText(pos)] : list.list().at(std::size_t(pos)); }

EquipLevels::Stones stonesAt(const Json& message, std::string_view wearer, int pos) {
    EquipLevels::Stones stones{};
    // A wearer who is absent from the message gets zeros, as does a single missing step, but a
    // missing position throws in `atPosition`.
    if (!message.has(wearer)) return stones;
    const Json bySteps = atPosition(message[wearer], pos);
    for (std::size_t step = 0; step < stones.size(); ++step) stones[step] = bySteps.number(toText(step + 1), 0);
    return stones;
}

}

void GameData::install() {
    keepRoleModels<GameData>();
    LuaScript::getme().onVerb("equipStrenLvls", [](const ScriptCommand& c) { getme().onStrenLvlMsg(leadingInt(c[1]), c[2]); });
}

GameData::GameData() {
    scope.listen(Session::getme().progressChanged, [this](Progress now) {
        if (now == PROG_GAME) requestEquipInfos();
    });
    scope.listen(MapLoader::getme().leaving, [this] { isHvdAct = false; });
    onRelogin(scope, [this] { levelsChanged(); });
    MsgProc::getme().on(scope, [this](const stGlobalGetBossStatusRet& reply) {
        // The map is filled first and assigned in one go, so bosses that the reply omits disappear
        // and watchers never see a half-filled map.
        std::map<int, stBossStatus> byId;
        for (const stBossStatus& boss : reply.bosses) byId[int(boss.bossId)] = boss;
        bossStauts = std::move(byId);
    });
}

void GameData::requestEquipInfos() {
    // The flag is set when the questions go out, not when answers arrive, so reaching `PROG_GAME`
    // again asks nothing.
    if (std::exchange(isGotGameData, true)) return;
    for (const char* name : {"sendEquipIntensify", "soulStoneLevel", "sendWarSoulLevel", "SkillAccessWay"}) ask(scope, name);
    ask(scope, "HaoPingUrl", deviceInfo::getAppID());
    ask(scope, "GetChengZhu");
}

void GameData::onStrenLvlMsg(int code, std::string_view json) {
    switch (code) {
    case mainStrengthening: takeStrengthening(0, Json::parse(json)); break;
    case heroStrengthening: takeStrengthening(1, Json::parse(json)); break;
    case oneStrengthening: {
        const Json one = Json::parse(json);
        wearers[one.number("type") != 0].setStrenLvl(one.number("pos"), one.number("lvl"));
        playSound("sound_sys_qianghua");
        break;
    }
    case allSoulStones: guarded("soul stones", [&] { takeSoulStones(Json::parse(json)); }); break; // data may be damaged
    case oneSoulStone: {
        const Json one = Json::parse(json);
        wearers[one.number("type") != 0].setSoulStone(one.number("pos"), one.number("step"), one.number("lvl"));
        break;
    }
    case allFightSouls: takeFightSouls(Json::parse(json)); break;
    // Returns instead of breaking, because the city's owner is not a level and must not emit
    // `levelsChanged`.
    case cityOwner: cityOwnerName = Json::parse(json).text("name"); return;
    default: return;
    }
    levelsChanged();
}

void GameData::takeStrengthening(int type, const Json& byPosition) {
    EquipLevels& wearer = wearers[type != 0];
    // An object changes only the positions it names and skips keys that do not start with a
    // number; an array counts positions from 0. `setStrenLvl` ignores positions outside 0 to 9.
    if (byPosition.isObject()) {
        for (const auto& [pos, level] : byPosition.members())
            if (startsWithInt(pos)) wearer.setStrenLvl(leadingInt(pos), level.number());
    } else {
        int pos = 0;
        for (const Json& level : byPosition.list()) wearer.setStrenLvl(pos++, level.number());
    }
}

// If an entry is missing, the exception leaves the positions before it already updated.
void GameData::takeSoulStones(const Json& message) {
    for (int pos = 0; pos < EquipLevels::positions; ++pos) {
        wearers[0].setSoulStones(pos, stonesAt(message, "playerlvl", pos));
        wearers[1].setSoulStones(pos, stonesAt(message, "herolvl", pos));
        const Json terms = atPosition(message["openlvl"], pos);
        const Json item = terms["item"];
        soulOpenLvls[pos] = {terms.number("hbj", 0), terms.number("pbj", 0), terms.number("yuanbao", 0), item.number("index", 0),
                             item.number("num", 0)};
    }
}

const GameData::SoulOpenLvls* GameData::getSoulOpenLvls(int pos) const {
    const auto found = soulOpenLvls.find(pos);
    return found == soulOpenLvls.end() ? nullptr : &found->second;
}

// Fight souls

int GameData::transRealPos(int slot) { return textNumber("fightSoulPosMap", slot); }

void GameData::takeFightSouls(const Json& message) {
    // Stops at the first missing slot, so slots 1, 2 and 4 would store only 1 and 2.
    for (int slot = 1; message.has(toText(slot)); ++slot) storeFightSoul(slot, message.number(toText(slot)));
    fightSoulLvl = message.number("totallvl", 0);
}

// Leaves the total `fightSoulLvl` as it is; `takeFightSouls` sets that from the full message.
void GameData::updateFightSoulLvl(int slot, int level) {
    storeFightSoul(slot, level);
    levelsChanged();
}

void GameData::storeFightSoul(int slot, int level) {
    // The server's slot is translated first, since `fightSouls` is keyed by position. A slot that
    // maps to position 4 also sets 5, and one that maps to 6 also sets 7.
    const int pos = transRealPos(slot);
    fightSouls[pos] = level;
    if (pos == leftBracelet || pos == leftRing) fightSouls[pos + 1] = level;
}

int GameData::getFightSoulLvl(int pos) const {
    const auto found = fightSouls.find(pos);
    return found == fightSouls.end() ? 0 : found->second;
}

// Bosses and top-up gifts

void GameData::getBossStatus(const Asker& asker) {
    ask(asker, stGlobalGetBossStatus{});
    // The map stays empty until the reply comes, so old states are not mistaken for the new
    // answer.
    bossStauts = std::map<int, stBossStatus>{};
}

const Json& GameData::chargeItems() {
    // Null means not loaded yet: the gifts come from the texts on first use, unless
    // `setChargeItems` has supplied them. The reference returned is to the member, so a later
    // `setChargeItems` changes what it shows.
    if (firstChargeGifts.isNull()) firstChargeGifts = textJson("chargeItems", 1);
    return firstChargeGifts;
}

}
