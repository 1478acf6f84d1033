#pragma once

#include "engine/runtime/Watched.h"
#include "game/creatures/roleModels.h"
#include "game/hud/shown.h"

#include <array>
#include <bitset>
#include <deque>
#include <map>
#include <optional>

namespace hud {

struct LimitedActivity {
    int id = 0, index = 0; // id 0: none
};

struct ScriptState {
    Watched<bool> isluaReady; // the server's scripts can answer requests
};

struct HudValues {
    Watched<int> m_nhongZhiSign{1};        // 0: topping up is forbidden
    Watched<std::map<int, int>> heroIcons; // by the icon's number: 0 if the player hasn't used the icon yet
    Watched<std::string> redPacketPicture; // the picture of the red packets' button; empty: the button is hidden
    Watched<bool> hidesRankings;           // the social menu has no rankings
    Watched<LimitedActivity> limitedActivity;
};

// The state of the HUD, the controls around the game world. Any screen may change it. Needs a main player.
class Hud : public Told<ScriptState>, public HudValues, public One<Hud, Lifetime::role> {
public:
    Hud();

    // What is shown

    Shown shown() const;
    Signal<> shownChanged;

    // Hides a block of the HUD as long as the Hold exists.
    enum Block { questArea, questButton, icons };
    class Hold {
    public:
        explicit Hold(Block);
        Hold(const Hold&) = delete;
        ~Hold();

    private:
        const Block block;
        const std::weak_ptr<const void> ofThisRole;
    };

    Watched<bool> iconsOpen{true}, questAreaOpen{true};
    Watched<bool> showBGPanel; // the mask behind a dialog is shown
    Watched<bool> maskIsClear; // the mask takes touches, but doesn't dim the world
    Signal<> screenCleaned;    // the player has hidden the icons, the quest area and the bar

    // The bar of main buttons. If a guide has opened it (`outForGuide`), the next toggle leaves it open.
    enum class Bar { folded, out, outForGuide };
    Watched<Bar> bar;
    void changebarpanel(bool mustshow = false); // toggles the bar, or opens it for a guide

    // The map. An instance is a dungeon or another special map.

    bool isCopy() const { return inInstance; } // the player is in an instance; some instances don't set it
    void special_mapUI_Fun();                  // applies the map's row of `mapUi`; in an instance without a row, nothing changes
    void setUpAnew();                          // for a revival: the same, but without a row the HUD is reset
    void leaveInstance();                      // call it when the player leaves an instance
    static void GetMsgFromSev_fb();            // asks for the instance's state
    Watched<std::string> floorName;            // is added to the map's name, if an instance's floors share one map

    // The marquee

    void broadcast(std::string_view text);
    const std::deque<std::string>& broadcasts() const { return marquee; } // the first is on screen
    void broadcastEnded();
    Signal<> broadcastCame;

    // The row of icons for news that the player hasn't seen yet. Taps on `friendRequest`, `guild` and `team` emit `tipTapped`.

    enum Tip { friendRequest, guild, team, mail, redPacket, activity, tipCount };
    void setTip(Tip, bool waits);
    bool hasTip(Tip tip) const { return tip == activity ? limitedActivity.get().id > 0 : tips[tip]; }
    Signal<> tipsChanged;
    Signal<Tip> tipTapped;
    void setXianShi(int id, int state, int index = 0); // state 1 offers that activity; any other withdraws it

    // Events in other screens to which the HUD reacts

    Signal<int /*the hero's job*/> jointAttackGained; // makes the joint attack's icon fly to its button
    Signal<> nameMenuOpened;                          // another screen has opened a player's menu, so the HUD closes its own

private:
    void enterMap();
    void enterGame();

    const stMapUiConfig* mapRow = nullptr;
    bool inInstance = false;
    std::array<int, 3> holds{};
    std::deque<std::string> marquee;
    std::bitset<tipCount> tips;
    Scope scope;
};

}
