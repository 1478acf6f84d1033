#pragma once

#include "game/combat/autoplay/AutoPlay.h"
#include "game/travel/Flight.h"

class ScriptCommand;

namespace travel {

// Takes the main player to the place that a link or a server's script names. Needs a main player.
//
//     findnpc`ID[,ID,ID][`havehook:MAP]          three ids, or three maps, are one for each job
//     findpoint`MAP[,MAP,MAP]`X`Y[`MONSTER,…]
//     findapath`MAP`X`Y                          a way to monsters, for automatic fighting
//
// Run by `LuaScript::script`, a command walks, and teleports only where no gates lead. Run by `excuteScript`, it teleports.
class Travel : public One<Travel, Lifetime::role> {
public:
    static void install(); // once, at the start
    Travel();

    enum class Fare { paid, free };
    // Teleports; on arrival the server sends the command back, and the player walks the rest of the way. To an NPC nearby he only walks. Returns
    // false if it was refused, like `teleport`.
    bool excuteScript(std::string_view command, Fare = Fare::paid);
    // Walks to a place that another player has shared. It takes numbers, so that no text of that player can reach the server.
    void ChatMoveTo(int map, int x, int y);

    // The command, or the mark-up with links, that has begun the present walk. The HUD offers to teleport instead. Empty without a walk, and for
    // a walk that no command has begun.
    Watched<std::string> cur_AutoRoadStr;
    // Runs `excuteScript` for each command in the links of `cur_AutoRoadStr`, or for its whole text if it has no links.
    bool flyAlongRoad();

    // Call it when a window has ordered a journey from the server without any command. The arrival then ends what the character was doing; a
    // refusal doesn't.
    void expectTransfer() { transferOrderedAt = Clock::getme().now(); }
    Signal<> transferred; // the dialog that ordered the journey may close; a change of map has closed it already

private:
    bool findnpc(const ScriptCommand&); // returns false, like the next three, if it needs a teleport that was refused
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
    bool seekElsewhere(const stNpcGen&, const ScriptCommand&); // returns false, like the next two, if no gates lead there
    bool headFor(MapRoute::Destination);
    bool planWayTo(MapRoute::Destination);
    void goToNpc(const stNpcGen&, const ScriptCommand&);
    int idForOwnJob(const Fields<','>& ids) const;
    void renewKey(u32 level);
    void testNpcPoint();

    MainPlayer& player = MainPlayer::getme();
    PlayerController& controller = PlayerController::getme();
    combat::AutoPlay& modes = combat::AutoPlay::getme();

    bool waitsForHand = false; // the waiting teleport was ordered by the player, not by a quest
    Flight lastFlight;
    Milliseconds refusesUntil{}; // until then the server's `findpoint` is ignored: it belongs to a refused `findapath`
    Milliseconds sentHomeAt = Milliseconds::min(), transferOrderedAt = Milliseconds::min();
    u32 checkKey = 0; // the key of the check number
    Scope scope;
};

// The commands of all links in a mark-up text, in their order: the text between "event:" and the end of the tag.
std::vector<std::string> linkCommands(std::string_view markup);
// Whether a link's command is for `LuaScript::script` or `excuteScript`. Any other is a request's name and argument.
bool isScriptCommand(std::string_view command);
// Whether the command leads to a place on this map, or nowhere. A request counts as leading elsewhere.
bool staysOnTheMap(std::string_view command);

}
