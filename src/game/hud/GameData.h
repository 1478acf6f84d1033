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

// In all of this file, `type` 0 is a player and any other its hero.

struct LoginValues {
    Watched<bool> isHvdAct;           // the royal city is under siege; false again when the player leaves the map
    Watched<bool> hasActiveTransRing; // teleports cost no item
    Watched<bool> hasOpenTrans;       // teleports are unlocked
    Watched<bool> hasCharged;
    Watched<bool> hasGotFirstCharge, hasGotLoginAward, isServerCompeteOpen;
    Watched<int> fightSoulLvl; // of all positions together

    struct SoulOpenLvls {             // what opens a position for soul stones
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

// What the server's scripts have sent about the role, kept for dialogs that are closed or don't exist yet.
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
    Signal<> levelsChanged; // the server has sent some of the levels above, or a re-login has reset them

    void getBossStatus(const Asker&);                // asks the server, and forgets what it knew
    Watched<std::map<int, stBossStatus>> bossStauts; // of the world bosses, by monster id

    Signal<> rewardFlagsTold; // `hasGotFirstCharge`, `hasGotLoginAward` and `isServerCompeteOpen` were received, changed or not

    Watched<int> openSvrDays{1};
    Watched<std::string> cityOwnerName;
    int fightSoulGrade = 0;

    bool isWingAutoBuy = false, isHeroWingAuto = false; // the player's choices
    std::optional<int> featherId;                       // the item that improves wings; none until the server has named it

    const Json& chargeItems(); // the gifts of a first top-up: the string table's, until the server names others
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
