#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Json.h"
#include "engine/runtime/Watched.h"
#include "game/creatures/roleModels.h"
#include "game/hud/EquipLevels.h"
#include "game/hud/bossRecords.h"
#include "game/script/Questions.h"

#include <map>

namespace hud {

// In this file, `type` 0 is the player and any other value his hero.

struct LoginValues {
    Watched<bool> isHvdAct;           // the royal city is under siege
    Watched<bool> hasActiveTransRing; // teleports cost no item
    Watched<bool> hasOpenTrans;
    Watched<bool> hasCharged;
    Watched<bool> hasGotFirstCharge, hasGotLoginAward, isServerCompeteOpen;
    Watched<int> fightSoulLvl; // of all positions together

    struct SoulOpenLvls {             // how to open a position for soul stones
        int hActive = 0, pActive = 0; // whether it is open for the hero, and for the player
        int cost = 0;                 // in the premium currency
        int itemId = 0, itemNum = 0;
    };

protected:
    std::array<EquipLevels, 2> wearers;
    std::map<int, SoulOpenLvls> soulOpenLvls;
    std::map<int, int> fightSouls; // by position
    bool isGotGameData = false;
};

// What the server's scripts have sent about the player, kept for dialogs that open later.
class GameData : public Told<LoginValues>, public One<GameData, Lifetime::role> {
public:
    static void install(); // once, at the start
    GameData();

    const EquipLevels& levels(int type = 0) const { return wearers[type != 0]; }
    const SoulOpenLvls* getSoulOpenLvls(int pos) const; // null until the server has sent them

    int getFightSoulLvl(int pos) const;
    static int transRealPos(int slot); // the position of a fight-soul slot; slots count from 1
    void updateFightSoulLvl(int slot, int level);
    void updateFightSoul(const Json& one) { updateFightSoulLvl(one.number("pos"), one.number("lvl")); }
    Signal<> levelsChanged; // levels of strengthening, soul stones or fight souls

    void getBossStatus(const Asker&);                // asks the server, and clears `bossStauts`
    Watched<std::map<int, stBossStatus>> bossStauts; // the world bosses, by monster id

    Signal<> rewardFlagsTold; // the server has sent `hasGotFirstCharge`, `hasGotLoginAward` and `isServerCompeteOpen`

    Watched<int> openSvrDays{1};
    Watched<std::string> cityOwnerName;
    int fightSoulGrade = 0;

    bool isWingAutoBuy = false, isHeroWingAuto = false;
    std::optional<int> featherId; // the item that improves wings; none until the server has named it

    const Json& chargeItems(); // the gifts of a first top-up
    void setChargeItems(Json gifts) { firstChargeGifts = std::move(gifts); }

private:
    void requestEquipInfos();
    void onStrenLvlMsg(int code, std::string_view json);
    void takeStrengthening(int type, const Json& byPosition);
    void takeSoulStones(const Json&);
    void takeFightSouls(const Json&);
    void storeFightSoul(int slot, int level);

    Json firstChargeGifts;
    Scope scope;
};

}
