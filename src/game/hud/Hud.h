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
    Watched<bool> isluaReady; // the server's scripts answer, and the HUD's first requests have been sent
};

// Values that the server's scripts have sent to the HUD.
struct HudValues {
    Watched<int> m_nhongZhiSign{1};        // 0: topping up is forbidden
    Watched<std::map<int, int>> heroIcons; // by an icon's number: 0 until the player has used it
    Watched<std::string> redPacketPicture; // of the platform's button; empty: there is none
    Watched<bool> hidesRankings;           // in the social menu
    Watched<LimitedActivity> limitedActivity;
};

// The state of the HUD (the controls around the game world), which any screen may change. The HUD's own screen shows it. Needs a main player.
class Hud : public Told<ScriptState>, public HudValues, public One<Hud, Lifetime::role> {
public:
    Hud();

    // What shows

    Shown shown() const;
    Signal<> shownChanged;

    // While a Hold exists, that block is hidden. The panel of an instance (a dungeon or another special map) keeps one as a member.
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

    Watched<bool> iconsOpen{true}, questAreaOpen{true}; // by the player's choice, or that of a map or a guide
    Watched<bool> showBGPanel;                          // the mask behind a dialog is shown
    Watched<bool> maskIsClear;                          // the mask takes touches, but doesn't dim the world
    Signal<> screenCleaned;                             // the player has hidden the whole HUD; an open chat closes too

    // The bar of main buttons. If a guide has opened it, the player's next toggle leaves it open.
    enum class Bar { folded, out, outForGuide };
    Watched<Bar> bar;
    void changebarpanel(bool mustshow = false); // toggles it, unless it must show

    // The map

    bool isCopy() const { return inInstance; } // the player is in an instance that has a panel, perhaps on a map without a row
    void special_mapUI_Fun();                  // sets the HUD up by the current map's row, and opens the panels that it names
    void setUpAnew();                          // the same after a revival; here a missing row counts too
    void leaveInstance();                      // call it when the player leaves: the next map resets the HUD even without a row
    static void GetMsgFromSev_fb();            // asks for the state of the current instance
    Watched<std::string> floorName;            // shown after the map's name, for an instance whose floors share one map

    // The marquee

    void broadcast(std::string_view text);                                // as the server writes it
    const std::deque<std::string>& broadcasts() const { return marquee; } // as mark-up; the first is on screen
    void broadcastEnded();
    Signal<> broadcastCame;

    // The row of icons for news that the player hasn't seen yet. The buttons of mail, red packet and activity open their
    // screens without `tipTapped`.

    enum Tip { friendRequest, guild, team, mail, redPacket, activity, tipCount };
    void setTip(Tip, bool waits);
    bool hasTip(Tip tip) const { return tip == activity ? limitedActivity.get().id > 0 : tips[tip]; }
    Signal<> tipsChanged;
    Signal<Tip> tipTapped;
    void setXianShi(int id, int state, int index = 0); // state 1 offers that activity; any other withdraws it

    // Events in other screens to which the HUD reacts

    Signal<int /*the hero's job*/> jointAttackGained; // its icon flies from the middle of the stage to its button
    Signal<> nameMenuOpened; // another screen has opened a menu on a player's name, so the HUD closes its own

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
