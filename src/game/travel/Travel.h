#pragma once

#include "game/combat/autoplay/AutoPlay.h"
#include "game/travel/Flight.h"

class ScriptCommand;

namespace travel {

// Takes the main player to the place that a link or a server's script names. Needs a main player.
//
//     findnpc`ID[,ID,ID][`havehook:MAP]          an NPC; on MAP, the player fights automatically instead
//     findpoint`MAP[,MAP,MAP]`X`Y[`MONSTER,…]    a cell, and monsters to fight there
//     findapath`MAP`X`Y                          the way to monsters, for automatic fighting
//
// With three ids or maps, each job has its own. `LuaScript::script` runs a command as a walk, or as a teleport if no gates lead
// there. `excuteScript` runs it as a teleport.
class Travel : public One<Travel, Lifetime::role> {
public:
    static void install(); // call it once, at the start
    Travel();

    enum class Fare { paid, free };
    // Teleports. On arrival the server sends the command back, and the player walks the rest of the way. To a place nearby he only
    // walks. Returns false if the teleport was refused.
    bool excuteScript(std::string_view command, Fare = Fare::paid);
    // Walks to a place that another player has shared. It takes numbers, so that no text of that player can reach the server.
    void ChatMoveTo(int map, int x, int y);

    // The command, or the text with links, that began the current walk. Empty if none did. The HUD offers to teleport instead.
    Watched<std::string> cur_AutoRoadStr;
    // Teleports to where `cur_AutoRoadStr` leads. Returns false if a teleport was refused.
    bool flyAlongRoad();
    bool hasOwnFlight() const; // a teleport that the player has ordered waits or is under way

    // Call it when a window has asked the server to move the player. The arrival then ends what the character was doing.
    void expectTransfer() { transferOrderedAt = Clock::getme().now(); }
    Signal<> transferred; // the dialog that sent such a request can close
    // Call it when a quest's link has sent a request. If the server answers with a way, it isn't the player's own order.
    void expectWay() { wayAskedAt = Clock::getme().now(); }

private:
    using Giver = combat::AutoPlay::Giver;
    bool findnpc(const ScriptCommand&); // these four return false if a teleport was needed and refused
    bool findpoint(const ScriptCommand&);
    bool findapath(const ScriptCommand&);
    bool xfxmove(const Teleport&, bool isOfTappedWay = false);
    bool isLed() const; // to an NPC or a place
    bool depart(const Teleport&, bool isOwn);
    void xfxreturn(const ScriptCommand&);
    void land();
    bool endTransfer();
    bool isSentHome();
    void jump(bool endsWalk);

    void obeyHand();
    bool seekElsewhere(const stNpcGen&, const ScriptCommand&); // these three return false if no gates lead there
    bool headFor(MapRoute::Destination);
    bool planWayTo(MapRoute::Destination);
    void goToNpc(const stNpcGen&, const ScriptCommand&);
    int idForOwnJob(const Fields<','>& ids) const;
    void renewKey(u32 level);
    void testNpcPoint();

    MainPlayer& player = MainPlayer::getme();
    PlayerController& controller = PlayerController::getme();
    combat::AutoPlay& modes = combat::AutoPlay::getme();

    Flight lastFlight;
    Milliseconds refusesUntil{}; // until then the server's `findpoint` is ignored: it belongs to a refused `findapath`
    Milliseconds sentHomeAt = Milliseconds::min(), transferOrderedAt = Milliseconds::min();
    Milliseconds wayAskedAt = Milliseconds::min();
    u32 checkKey = 0; // for `teleportCheckNumber`
    Scope scope;
};

// The commands of all links in a mark-up text: what follows "event:" in each tag.
std::vector<std::string> linkCommands(std::string_view markup);
// True if `LuaScript::script` and `excuteScript` can run the command. Otherwise it is a request: "NAME`ARGUMENT".
bool isScriptCommand(std::string_view command);
// True if the player is within five cells of the NPC's place, even if the NPC isn't in sight yet. A teleport there would be wasted.
bool isBesideNpc(int npcId);
// True if the command opens a dialog, or leads to a place on this map.
bool staysOnTheMap(std::string_view command);

}
