#pragma once

#include "game/combat/autoplay/AutoPlay.h"
#include "game/travel/Flight.h"

class ScriptCommand;

namespace travel {

// Takes the main player where a link or the server's scripts say. Needs a main player.
//
//     findnpc`ID[,ID,ID][`havehook:MAP]          three ids, or three maps, are one for each job
//     findpoint`MAP[,MAP,MAP]`X`Y[`MONSTER,…]
//     findapath`MAP`X`Y                          the way to monsters, for the hunt
//
// Run by `LuaScript::script`, a command walks, and teleports only where no gates lead. Run by `excuteScript`, it teleports.
class Travel : public One<Travel, Lifetime::role> {
public:
    static void install(); // once, at the start
    Travel();

    enum class Fare { paid, free };
    // Teleports, and has the server hand the command back on arrival. Only an NPC that is near is walked to. Like `teleport`, it answers
    // false when it was refused.
    bool excuteScript(std::string_view command, Fare = Fare::paid);
    // Walks to a place that another player has named. It takes numbers, so that no text of theirs can reach the server.
    void ChatMoveTo(int map, int x, int y);

    // What began the running walk: a command, or mark-up with links. The HUD offers to teleport by it. Empty without a walk, and for one
    // that has no command.
    Watched<std::string> cur_AutoRoadStr;
    // `excuteScript` of each script command that it links to, or of the whole text if it has no links.
    bool flyAlongRoad();

    // A window has ordered the server to take him somewhere, without any command. Once he is there that ends what he was up to; a refusal
    // leaves it alone.
    void expectTransfer() { transferOrderedAt = Clock::getme().now(); }
    Signal<> transferred; // The window may go. After a change of map it has gone already.

private:
    bool findnpc(const ScriptCommand&); // false, like the next three, when it takes a teleport that was refused
    bool findpoint(const ScriptCommand&);
    bool findapath(const ScriptCommand&);
    bool xfxmove(const Teleport&);
    bool hasOwnFlight() const;
    bool depart(const Teleport&, bool isByHand);
    void xfxreturn(const ScriptCommand&);
    void land();
    bool endTransfer();
    bool isSentHome();
    void jump(bool endsWalk);

    void obeyHand();
    bool seekElsewhere(const stNpcGen&, const ScriptCommand&); // false, like the next two, when no gates lead there
    bool headFor(MapRoute::Destination);
    bool planWayTo(MapRoute::Destination);
    void goToNpc(const stNpcGen&, const ScriptCommand&);
    int idForOwnJob(const Fields<','>& ids) const;
    void renewKey(u32 level);
    void testNpcPoint();

    MainPlayer& player = MainPlayer::getme();
    PlayerController& controller = PlayerController::getme();
    combat::AutoPlay& modes = combat::AutoPlay::getme();

    bool waitsForHand = false; // the player has ordered the teleport that waits, and not a quest
    Flight lastFlight;
    Milliseconds refusesUntil{}; // the server's places, since they come with a way to monsters that is no longer wanted
    Milliseconds sentHomeAt = Milliseconds::min(), transferOrderedAt = Milliseconds::min();
    u32 checkKey = 0; // the key of the check number
    Scope scope;
};

// The commands of all links in a mark-up text, in their order: what stands between "event:" and the end of its tag.
std::vector<std::string> linkCommands(std::string_view markup);
// Whether a link's command is for `LuaScript::script` or `excuteScript`. Any other is a request's name and argument.
bool isScriptCommand(std::string_view command);
// Whether it leads to a place on this map, or nowhere. A request may lead anywhere.
bool staysOnTheMap(std::string_view command);

}
