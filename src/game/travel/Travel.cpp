#include "game/travel/Travel.h"

#include "buildSettings.h"
#include "engine/config/mydb_gamecfg.h"
#include "engine/network/MsgProc.h"
#include "engine/runtime/Window.h"
#include "engine/runtime/codepage.h"
#include "engine/runtime/compression.h"
#include "game/combat/autoplay/Looting.h"
#include "game/combat/state/records.h"
#include "game/creatures/MsgProc_Cret.h"
#include "game/creatures/roleModels.h"
#include "game/items/ItemUse.h"
#include "game/map/gamemap.h"
#include "game/map/mapIds.h"
#include "game/path/findMapGates.h"
#include "game/script/Answers.h"
#include "game/script/LuaScript.h"
#include "game/script/orders.h"

namespace travel {

namespace {

constexpr std::size_t fieldsOfAPoint = 4; // the verb, the map, x and y
constexpr Milliseconds stepOffNpcAfter = 1s;

// On these two maps, a link to the palace's guard means "fight automatically here".
constexpr int palaceGuard = 88;
bool isPalaceMap(int map) { return map == mapIds::palace || map == 1081; }

int mapUnderfoot() { return gamemap::getme().m_nMapID; }
const stNpcGen* placementOf(int npcId) { return mydb_gamecfg::getme().npc.find(npcId); }
MapCell cellOfNpc(const stNpcGen& npc) { return {npc.mapx, npc.mapy}; }

// Limits the numbers, so that no calculation overflows.
MapCell cellOfPoint(const ScriptCommand& command) {
    const auto coordinate = [&](std::size_t field) { return std::clamp(leadingInt(command[field]), -1, 0xFFFF); };
    return {coordinate(2), coordinate(3)};
}

bool isNear(MapRoute::Destination place) {
    constexpr int reach = 5;
    return place.map == mapUnderfoot() && MainPlayer::getme().cell().stepsTo(place.cell) <= reach;
}

// Also true while a map is being entered. The way is then searched later.
bool gatesLeadTo(int map) {
    return !gamemap::getme().boisready || map == mapUnderfoot() ||
           !findMapGates(mydb_gamecfg::getme().gate, mapUnderfoot(), map).empty();
}

std::string destinationText(const auto& map, const auto& x, const auto& y, std::string_view onArrival) {
    std::string command{onArrival};
    if (const std::size_t quote = command.find('\''); quote != command.npos) command.erase(quote, 1);
    return formatText("%s~%s~%s~\"%s\"", map, x, y, command);
}

bool meansHuntHere(const ScriptCommand& findnpc) {
    constexpr std::string_view mark = "havehook:";
    if (findnpc.size() < 3) return false;
    if (leadingInt(findnpc[1]) == palaceGuard && isPalaceMap(mapUnderfoot())) return true;
    const std::size_t at = findnpc[2].find(mark);
    return at != std::string_view::npos && leadingInt(findnpc[2].substr(at + mark.size())) == mapUnderfoot();
}

// The teleport that is requested if a walk can't reach its goal through gates.
struct WithoutGates : One<WithoutGates, Lifetime::map> {
    std::optional<Teleport> flight;
};

bool lootWaits() { return combat::Looting::getme().checkHasItem2Pick(); }

constexpr std::string_view linkMark = "event:";

std::size_t findLinkMark(std::string_view text) {
    const auto sameLetter = [](char a, char lowerCase) { return std::tolower(static_cast<unsigned char>(a)) == lowerCase; };
    const auto found = std::ranges::search(text, linkMark, sameLetter);
    return found.empty() ? text.npos : std::size_t(found.begin() - text.begin());
}

}

void Travel::install() {
    keepRoleModels<Travel>();
    LuaScript& scripts = LuaScript::getme();
    const std::pair<const char*, bool (Travel::*)(const ScriptCommand&)> ways[] = {
        {"findnpc", &Travel::findnpc},       {"findnpc()", &Travel::findnpc},   {"findpoint", &Travel::findpoint},
        {"findpoint()", &Travel::findpoint}, {"findapath", &Travel::findapath},
    };
    for (const auto& way : ways)
        scripts.onOrder(way.first, [handler = way.second](const ScriptCommand& command) {
            Travel* travel = live();
            if (!travel) return false;
            // A way that answers his tap is his own order. But one for which a quest's link has asked since belongs to the quest, and
            // the way to monsters to nobody: they never run out.
            const Milliseconds afterLink = travel->wayAskedAt + 2 * oneMoment;
            if (command.answersTap && Answers::getme().mayAnswerTapSince(afterLink) && !travel->modes.hasJustAskedForMonsters())
                travel->modes.setGiver(Giver::player);
            return (travel->*handler)(command);
        });
    scripts.onVerb("closeAutoAttack", [](const ScriptCommand&) {
        if (combat::AutoPlay* modes = combat::AutoPlay::live()) modes->postponeMonsterRequest();
    });
    scripts.onVerb("xfxreturn", [](const ScriptCommand& reply) {
        if (Travel* travel = live()) travel->xfxreturn(reply);
    });
}

Travel::Travel() {
    TravelRequests& requests = TravelRequests::getme();
    scope.listen(requests.xfxmove, [this](const Teleport& wanted, bool& accepted) { accepted = xfxmove(wanted); });
    scope.listen(requests.awaitsTeleport, [this](bool& answer) { answer = lastFlight.isExpected(); });
    scope.listen(requests.ChatMoveTo, [this](std::string_view arguments) {
        const Fields<'`'> place{arguments};
        if (startsWithInt(place[0]) && startsWithInt(place[1]) && startsWithInt(place[2]))
            ChatMoveTo(place.number(0), place.number(1), place.number(2));
    });

    scope.listen(modes.switchedByHand, [this] { controller.obey(PlayerController::Wish::flight, {}); }); // drops queued teleports
    scope.listen(MapRoute::getme().cancelled, [this] {
        if (!controller.seeksNpc()) cur_AutoRoadStr = std::string{};
    });
    scope.listen(MapRoute::getme().searched, [this](MapRoute::Result result) {
        WithoutGates& withoutGates = WithoutGates::getme();
        if (result == MapRoute::Result::impossible && isLed() && withoutGates.flight)
            xfxmove(*std::exchange(withoutGates.flight, {}), modes.giver() == Giver::player);
    });
    scope.listen(TcpSock::getme().opened, [this](TcpSock::Purpose) { lastFlight.loseReply(); });
    // Renew the key on these two messages only: the server does the same.
    MsgProc& messages = MsgProc::getme();
    messages.on(scope, [this](const AvatarBaseAbilityDecoder& m) { renewKey(u32(m.dwLevel)); });
    messages.on(scope, [this](const GradeUpDecoder& m) {
        if (m.dwTempId == player.id()) renewKey(m.dwLevel);
    });
    messages.on(scope, [this](const CretLifestateChangeDecoder& m) {
        if (m.dwTempID == player.id()) sentHomeAt = Clock::getme().now();
    });
    scope.listen(items::ItemUse::getme().cooling, [this](int baseId) {
        const stItemBase* row = items::getItemBase(baseId);
        if (row && row->typeex == items::ITEM_EX_TYPE_SCROLL && baseId != items::RANDOM_TRANS_ITEM)
            sentHomeAt = Clock::getme().now();
    });
    scope.listen(MapLoader::getme().entered, [this](const auto&) {
        if (lastFlight.isDue()) return land();
        if (endTransfer() || !isSentHome() || modes.m_boAutoQuest()) return;
        modes.begin(modes.giver());
        controller.stop();
    });
    scope.listen(MsgProc_Cret::getme().stageReady, [this] { testNpcPoint(); });
    scope.listen(player.jumped, [this](bool endsWalk) { jump(endsWalk); });
}

// Walking

bool Travel::findnpc(const ScriptCommand& command) {
    if (meansHuntHere(command)) {
        if (!modes.m_boAutoHoot()) modes.SetAutoAttack(); // it toggles, and this link may run more than once
        return true;
    }
    WithoutGates& withoutGates = WithoutGates::getme();
    withoutGates.flight.reset();
    const Fields<','> ids{command[1]};
    for (const std::string& id : ids) {
        const stNpcGen* npc = placementOf(leadingInt(id));
        if (!npc) continue;
        if (npc->mapid == mapUnderfoot()) {
            obeyHand();
            goToNpc(*npc, command);
            return true;
        }
    }

    const stNpcGen *own = placementOf(idForOwnJob(ids)), *first = placementOf(ids.number(0));
    if (first) withoutGates.flight = Teleport{destinationText(first->mapid, first->mapx, first->mapy, command.text)};
    if (!own || seekElsewhere(*own, command) || !first || seekElsewhere(*first, command)) return true;
    if (!lootWaits()) return xfxmove(*std::exchange(withoutGates.flight, {}));
    goToNpc(*first, command);
    return true;
}

bool Travel::seekElsewhere(const stNpcGen& npc, const ScriptCommand& command) {
    if (!gatesLeadTo(npc.mapid)) return false;
    obeyHand();
    if (!lootWaits() && !planWayTo({npc.mapid, cellOfNpc(npc)})) return false;
    goToNpc(npc, command);
    return true;
}

// An order by a tap ends what the character was doing. The orders of quests and of the server don't.
void Travel::obeyHand() {
    if (Window::getme().isHearingPlayer()) controller.takeOver(PlayerController::TakeOver::order);
}

void Travel::goToNpc(const stNpcGen& npc, const ScriptCommand& command) {
    modes.stopAutoAttack(); // or he would go to monsters on the way
    modes.lead();
    controller.goToNpc(npc.npcid);
    if (controller.seeksNpc()) cur_AutoRoadStr = std::string{command.text}; // otherwise the NPC was near, and is already visited
}

bool Travel::findpoint(const ScriptCommand& command) {
    if (!Window::getme().isHearingPlayer() && Clock::getme().now() < refusesUntil) return true;
    if (command.size() < fieldsOfAPoint) {
        obeyHand();
        modes.headFor({});
    } else {
        const Fields<','> maps{command[1]};
        const MapCell cell = cellOfPoint(command);
        const bool isHere = std::ranges::count(maps, mapUnderfoot(), leadingInt) > 0;
        const Teleport flight{destinationText(maps.number(0), command[2], command[3], command.text)};
        if (isHere) headFor({mapUnderfoot(), cell});
        else if (!headFor({idForOwnJob(maps), cell}) && !headFor({maps.number(0), cell})) return xfxmove(flight);
        WithoutGates::getme().flight = isHere ? std::nullopt : std::optional{flight};
    }

    const Fields<','> monsters{command[4]};
    modes.lead({monsters.begin(), monsters.end()}, modes.destination());
    if (modes.destination()) cur_AutoRoadStr = std::string{command.text}; // otherwise no walk has begun
    return true;
}

bool Travel::headFor(MapRoute::Destination place) {
    if (!gatesLeadTo(place.map)) return false; // the old walk goes on, because the teleport that follows may be refused
    obeyHand();
    if (!planWayTo(place)) return false;
    modes.headFor(place);
    return true;
}

// Returns true for a blocked way too, so that nobody pays for a teleport because of an obstacle.
bool Travel::planWayTo(MapRoute::Destination place) {
    controller.stop();
    return controller.plan(place) != MapRoute::Result::impossible;
}

int Travel::idForOwnJob(const Fields<','>& ids) const {
    constexpr int jobs = 3;
    const int job = player.nJob();
    return ids.number(ids.size() >= jobs && job >= 1 && job <= jobs ? std::size_t(job - 1) : 0);
}

bool Travel::findapath(const ScriptCommand& command) {
    constexpr Milliseconds restOfTheAnswer = 100ms; // the same script may also send a `findpoint`
    if (!modes.acceptWayToMonsters()) {
        refusesUntil = Clock::getme().now() + restOfTheAnswer;
        return true;
    }
    const bool obeys = !controller.seeksNpc() && command.size() >= fieldsOfAPoint;
    // Outside a fight, the attack button has asked. The monsters there never run out, so a quest may call him back.
    if (obeys && !controller.fightsAutomatically) modes.setGiver(Giver::nobody);
    const bool accepted =
        !obeys || findpoint(ScriptCommand{formatText("findpoint`%s`%s`%s", command[1], command[2], command[3])});
    if (modes.luaAutoRoadfly()) modes.setStatus(combat::AutoPlay::Status::walking);
    modes.postponeMonsterRequest();
    return accepted;
}

void Travel::ChatMoveTo(int map, int x, int y) {
    findpoint(ScriptCommand{formatText("findpoint`%d`%d`%d", map, x, y)});
    cur_AutoRoadStr = std::string{};
}

// Teleporting

bool Travel::excuteScript(std::string_view text, Fare fare) {
    std::string whole{text}; // the text may be `cur_AutoRoadStr`, which a command can change
    const ScriptCommand command{whole};
    const std::string_view verb = command[0].substr(0, command[0].find("()"));
    Teleport wanted{.destination = destinationText("", "", "", whole), .isCostTrans = fare == Fare::paid};

    if (verb == "sendluapack") return LuaScript::getme().script(whole);
    if (verb == "findnpc") {
        const stNpcGen* npc = placementOf(leadingInt(command[1]));
        if (!npc) return true;
        if (isBesideNpc(npc->npcid)) return findnpc(command);
        wanted.destination = destinationText(npc->mapid, npc->mapx, npc->mapy, whole);
        wanted.isAccurateTrans = false;
    } else if (verb == "findpoint" || verb == "findapath") {
        if (command.size() < fieldsOfAPoint) return true;
        const MapCell cell = cellOfPoint(command);
        const bool isBeside = isNear({leadingInt(command[1]), cell}) && findpoint(command);
        const bool walks = controller.isWalking() || controller.walksOnceReady();
        if (isBeside && (walks || player.cell() == cell)) return true; // else it is behind a wall
        wanted.destination = destinationText(leadingInt(command[1]), command[2], command[3], whole);
    }
    if (!xfxmove(wanted)) return false;
    lastFlight.command = std::move(whole);
    return true;
}

bool Travel::flyAlongRoad() {
    std::vector<std::string> commands = linkCommands(cur_AutoRoadStr.get());
    if (commands.empty()) commands = {cur_AutoRoadStr.get()};
    const Giver giver = modes.giver();
    const bool isAccepted = std::ranges::all_of(
        commands, [this](const std::string& command) { return !isScriptCommand(command) || excuteScript(command); });
    modes.setGiver(giver); // `xfxmove` has changed it, but he is still on the same way
    return isAccepted;
}

// The teleport waits until the character's step or attack is over and the map is entered. A newer one replaces it.
bool Travel::xfxmove(const Teleport& wanted, bool isOfTappedWay) {
    const bool isByHand = Window::getme().isHearingPlayer(), isOwn = isByHand || isOfTappedWay;
    const bool isOnMap = gamemap::getme().boisready;
    if (!TcpSock::getme().isOpen()) return depart(wanted, isOwn); // `depart` refuses it, and tells the player
    if (player.isDead() || !(isOnMap || isByHand)) return false;
    if (wanted.destination.find("xfxmove") != std::string::npos) return false; // on arrival, it would request the next teleport
    if (lastFlight.isUnderWayTo(wanted.destination)) return true;
    if (!isByHand && hasOwnFlight()) return false;

    const bool waits = player.m_boLock();
    if (isByHand) modes.setGiver(Giver::player);
    controller.obey(PlayerController::Wish::flight, [=, this, visit = ThisMap::getme().lifeline()] {
        if (!isOnMap && visit.expired()) return true; // drop the order: the player has left that map
        return (!waits || controller.isFree()) && depart(wanted, isOwn);
    });
    dropSecondTap();
    return true;
}

// Whether a teleport that the player has ordered waits or is under way. A quest then orders no other: he would pay for both.
bool Travel::hasOwnFlight() const {
    const std::optional<Teleport>& next = WithoutGates::getme().flight;
    const bool fetchesLootFirst = next && isLed() && !gatesLeadTo(leadingInt(next->destination));
    const bool waits = fetchesLootFirst || controller.awaits(PlayerController::Wish::flight);
    return (waits && modes.giver() == Giver::player) || lastFlight.isOwnUnderWay();
}

bool Travel::isLed() const { return controller.seeksNpc() || modes.destination(); }

bool Travel::depart(const Teleport& wanted, bool isOwn) {
    const std::string encoded = toGB2312(wanted.destination);
    const u32 check = buildSettings::teleportCheckNumber(checkKey, encoded, crc32(asBytes(encoded)));
    const std::string arguments =
        formatText("%s,%s,%d,%d", check, wanted.destination, int{wanted.isCostTrans}, int{wanted.isAccurateTrans});
    const auto request = LuaScript::getme().requestFor("xfxmove", arguments);
    if (Answers::getme().isImpatient(wordsOfOrder(request))) return true; // the same request was just sent
    if (!tryOrder(request)) return false;
    MapRoute::getme().awaitTeleport(); // only now, because the walk goes on if the request wasn't sent
    lastFlight.begin(wanted, isOwn);
    return true;
}

// If the player has ordered the teleport, its arrival ends automatic fighting and a walk to an NPC. Other walks go on.
void Travel::land() {
    if (!lastFlight.land()) return;
    const bool walksOn = !controller.fightsAutomatically && !controller.seeksNpc();
    modes.begin(modes.giver());
    if (!walksOn) controller.stop();
}

// Returns false if no window has announced the arrival by `expectTransfer`.
bool Travel::endTransfer() {
    if (!Answers::getme().isDue(std::exchange(transferOrderedAt, Milliseconds::min()))) return false;
    controller.takeOver(PlayerController::TakeOver::order);
    transferred();
    return true;
}

// Whether a scroll or the player's death has brought him here. Returns true only once.
bool Travel::isSentHome() { return Answers::getme().isDue(std::exchange(sentHomeAt, Milliseconds::min())); }

// xfxreturn`COMMAND is the reply to a teleport request.
void Travel::xfxreturn(const ScriptCommand& reply) {
    if (reply[1] == reply[0]) throw std::runtime_error("an arrival inside another, which could go on until the memory is full");
    if (lastFlight.isDue()) land();
    const std::string followUp = lastFlight.grant(); // first, because the command may request another teleport
    LuaScript::getme().script(reply.from(1));
    LuaScript::getme().script(followUp);
}

void Travel::jump(bool endsWalk) {
    if (lastFlight.takeJump()) {
        scope.after(stepOffNpcAfter, [this] { testNpcPoint(); });
        return;
    }
    if (lastFlight.isDue()) return land();
    if (endsWalk && endTransfer()) return;
    // A jump home (by a scroll or after death) ends everything. Any other jump ends the walk, but nothing during a quest.
    const bool isHome = isSentHome();
    if (!endsWalk || (!isHome && modes.m_boAutoQuest())) return;
    if (isHome || (!modes.m_boAutoHoot() && !player.hitTarget())) modes.begin(modes.giver());
    controller.stop();
}

void Travel::renewKey(u32 level) { checkKey = buildSettings::teleportKey(player.id(), level); }

// The player can't speak to an NPC whose cell he stands on, but a teleport may end there.
void Travel::testNpcPoint() {
    const gamemap& map = gamemap::getme();
    const ScriptCommand flight{lastFlight.command};
    const stNpcGen* npc = flight.size() >= 2 ? placementOf(leadingInt(flight[1])) : nullptr;
    if (!map.boisready || !npc || npc->mapid != map.m_nMapID || player.cell() != cellOfNpc(*npc)) return;

    for (const MapCell offset : {MapCell{1, 1}, MapCell{0, 1}, MapCell{1, 0}, MapCell{0, 0}}) {
        if (!map.m_Mapdata.isWalkable(player.cell() + offset)) continue;
        lastFlight.command.clear();
        return PlayerActions::getme().walkto(player.cell() + offset);
    }
}

// Links

std::vector<std::string> linkCommands(std::string_view markup) {
    std::vector<std::string> commands;
    for (std::size_t start = findLinkMark(markup); start != markup.npos; start = findLinkMark(markup)) {
        const std::size_t end = markup.find('>', start);
        if (end == markup.npos) break;
        std::string_view link = markup.substr(start, end - start);
        markup.remove_prefix(end + 1);
        if (link.ends_with('\'') || link.ends_with('"')) link.remove_suffix(1);

        std::string& command = commands.emplace_back();
        for (std::size_t mark = 0; mark != link.npos; mark = findLinkMark(link)) {
            command += link.substr(0, mark);
            link.remove_prefix(mark + linkMark.size());
        }
        command += link;
    }
    return commands;
}

bool isBesideNpc(int npcId) {
    const stNpcGen* npc = placementOf(npcId);
    return npc && isNear({npc->mapid, cellOfNpc(*npc)});
}

bool staysOnTheMap(std::string_view text) {
    const ScriptCommand command{text};
    const Fields<','> places{command[1]};
    if (command[0].starts_with("opendialog")) return true;
    if (command[0].starts_with("findpoint")) return std::ranges::count(places, mapUnderfoot(), leadingInt) > 0;
    if (!command[0].starts_with("findnpc")) return false;
    return meansHuntHere(command) || std::ranges::any_of(places, [](const std::string& id) {
               const stNpcGen* npc = placementOf(leadingInt(id));
               return npc && npc->mapid == mapUnderfoot();
           });
}

bool isScriptCommand(std::string_view command) {
    const auto holds = [command](std::string_view word) { return command.find(word) != command.npos; };
    return !holds("NA") && (holds("findnpc") || holds("findpoint") || holds("sendluapack") || holds("opendialog"));
}

}
