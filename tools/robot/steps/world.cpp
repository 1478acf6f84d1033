/*
 * Gives scripts the words for the game world and the connection: preparing the robot's own server,
 * logging in, sending requests and commands, and reading map, position and creatures. The steps
 * that shape the server write into the realm's world or scenario, from where the server takes them
 * up later. enterGame plays the login by handing script lines to the robot, and so depends on the
 * values registered here. The readers look up the live objects at each call, since these come and
 * go with the stages of the game.
 */
#include "Robot.h"
#include "app/Game.h"
#include "engine/component/Q8Component.h"
#include "engine/component/Q8UIManager.h"
#include "engine/display/Stage.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/TestSocket.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/login/LoginFlow.h"
#include "game/map/MapView.h"
#include "game/map/gamemap.h"
#include "game/scene/WorldScene.h"
#include "game/script/LuaScript.h"
#include "server/Realm.h"

#include <fmt/format.h>

namespace {

void setCrowd(Robot& robot, Words& words) {
    SampleWorld& world = robot.realm().world;
    // Once the world has inhabitants, a new number would come too late for them, so the step fails
    // instead of being ignored.
    if (!world.inhabitants().empty()) throw std::runtime_error("the crowd is set before the game");
    world.crowd = words.number("a number");
}

void refuseSteps(Robot& robot, Words& words) { robot.realm().scenario.refusedStep = words.number("a number"); }

void placeMap(Robot& robot, Words& words) {
    // The index becomes the Scenario::Place, so these names must stand in the order of that enum:
    // "last" gives 2.
    constexpr std::string_view places[] = {"first", "middle", "last"};
    const auto place = std::ranges::find(places, words.word("first, middle or last"));
    if (place == std::end(places)) throw std::invalid_argument("the map is named first, middle or last");
    robot.realm().scenario.mapNamed = Scenario::Place(place - places);
}

void breakLogin(Robot& robot, Words& words) {
    const int login = words.number("which login");
    robot.realm().scenario.breaks = {login, words.number("a percentage")};
}

// Goes from the list of servers to the list of roles and on into the game. The optional name picks
// the role; without it the default role is taken. Each wait has a limit of 60 seconds, and its
// failure ends this step too.
void enterGame(Robot& robot, Words& words) {
    // On a phone, the app store's library has logged the player in already.
    robot.take(SystemUtil::isDesktop() ? "tap NewselectserverDialog 2" : "tap NewselectserverDialog 8");
    robot.take("wait progress role 60");
    LoginFlow& login = LoginFlow::getme();
    std::size_t slot = login.defaultRole();
    if (const std::string name = words.rest(); !name.empty()) {
        const auto& roles = login.roles();
        const auto role = std::ranges::find_if(roles, [&](const stSelectPlayerInfo& each) { return each.szName == name; });
        if (role == roles.end()) throw std::runtime_error("the account has no role " + name);
        // chooseRole takes an index, so the position of the found role in the list is passed on.
        slot = std::size_t(role - roles.begin());
    }
    login.chooseRole(slot);
    robot.take("wait progress game 60");
    robot.pass(Game::stageReadyAfter + 500ms); // for the answers to the first requests

    // The login contains random secrets, so `sentSoFar` must leave it out.
    if (auto* socket = dynamic_cast<TestSocket*>(Socket::live())) socket->written.clear();
}

void sendRequest(Robot& robot, Words& words) {
    // The rest of the line is taken verbatim, so blanks and signs in the request reach the script
    // unchanged. The frame after it lets the client act before the next step.
    LuaScript::getme().sendLuaPack(words.verbatim("a request"), {}, true);
    robot.frame();
}

void openByName(Robot& robot, Words& words) {
    const std::string name = words.word("a dialog");
    if (!openDialog(name)) throw std::runtime_error("no dialog is named " + name);
    robot.frame();
}

void takeCommand(Robot& robot, Words& words) {
    LuaScript::getme().script(words.verbatim("a command"));
    robot.frame();
}

std::string progressNow(Words&) {
    // enterGame waits for "role" and "game", so these names must stay in step with its lines. A
    // progress that isn't in the table is called "start".
    constexpr std::pair<Progress, const char*> names[] = {
        {PROG_LOGIN, "login"}, {PROG_SELCHAR, "role"}, {PROG_LOADMAP, "map"}, {PROG_GAME, "game"}};
    for (const auto& [progress, name] : names)
        if (progress == Session::getme().progress()) return name;
    return "start";
}

std::string mapNow(Words&) {
    const gamemap* map = gamemap::live();
    // A map object can exist before it has an id, so the id 0 is reported as "none" too.
    return map && map->m_nMapID != 0 ? fmt::format("{} {}", map->m_nMapID, map->m_szMapName) : "none";
}

bool canWalkOnMap(Words& words) {
    const int id = words.number("a map's id");
    const gamemap* map = gamemap::live();
    // Asks for more than the value `map` shows: the id may already be right while the map isn't
    // ready to walk on. As `wait` prefers a condition, `wait map 12 5` comes here, and `print map`
    // goes to mapNow.
    return map && map->m_nMapID == id && map->boisready;
}

std::string cellNow(Words&) {
    if (!MapView::live()) return "none";
    const MainPlayer* player = MainPlayer::live();
    // While there is no player yet, the cell under the view's feet stands in for the player's.
    const MapCell cell = player ? player->cell() : cellAtPixel(MapView::getme().feet());
    return fmt::format("{} {}", cell.x, cell.y);
}

const MainPlayer& playerInGame() {
    if (const MainPlayer* player = MainPlayer::live()) return *player;
    // A runtime_error, so that a wait for the name, level, life or power goes on until the player
    // appears.
    throw std::runtime_error("the player is not in the game");
}

// All creatures but the main player.
std::vector<const BaseCreature*> creaturesInSight() {
    std::vector<const BaseCreature*> all;
    if (const CreatureManager* creatures = CreatureManager::live()) {
        std::ranges::copy(creatures->NowProcessPlayer(), std::back_inserter(all));
        std::ranges::copy(creatures->NowProcessCreature(), std::back_inserter(all));
    }
    return all;
}

std::string creaturesNow(Words&) {
    const auto all = creaturesInSight();
    // The number comes first, then each name with its cell: "2 wolf@10,12 wolf@11,12". With nobody
    // in sight the line is "0".
    std::string line = toText(all.size());
    for (const BaseCreature* one : all) line += fmt::format(" {}@{},{}", one->name(), one->cell().x, one->cell().y);
    return line;
}

// The living creatures of that name, the nearest first.
std::vector<const BaseCreature*> creaturesNamed(Words& words) {
    const std::string name = words.word("a creature's name");
    auto found = creaturesInSight();
    std::erase_if(found, [&](const BaseCreature* one) { return one->name() != name || one->isDead(); });
    // The distance is the larger of the two differences, so a diagonal step counts as one. From
    // 10,10 a creature at 12,12 is 2 away and comes before one at 13,11, which is 3 away. At equal
    // distance the order of creaturesInSight stays.
    std::ranges::stable_sort(found, {}, [](const BaseCreature* one) {
        const MapCell here = playerInGame().cell();
        return std::max(std::abs(one->cell().x - here.x), std::abs(one->cell().y - here.y));
    });
    return found;
}

// A point where a tap hits a creature of that name, and nothing else.
Point placeOfCreature(Words& words) {
    for (const BaseCreature* creature : creaturesNamed(words))
        for (const float aboveFeet : {30.f, 10.f, 50.f, 70.f, 90.f}) {
            // For a draw point at y 300 the heights tried are 270, 290, 250, 230 and 210, before
            // the conversion to the stage. Several are needed, because a control or another
            // creature may cover some of them.
            const Point exact = MapView::getme().toStage(creature->drawPoint() - Point{0, aboveFeet});
            // The tests below must use the shortened point, or they could approve a place that the
            // tap then misses by a fraction.
            const Point place{std::trunc(exact.x), std::trunc(exact.y)}; // as a touch is reported
            const bool onStage = Rect{0, 0, stageWidth(), stageHeight()}.contains(place);
            // The point must lie on the stage, no control may catch the tap, and the scene must
            // pick this very creature, not one standing in front of it.
            if (onStage && !Stage::getme().root.hit(place) && WorldScene::getme().pick(place) == creature->id()) return place;
        }
    // A runtime_error, so that a step waiting for the place tries again in the next frame, when
    // the creatures may have moved.
    throw std::runtime_error("no creature of that name is in reach of a finger");
}

std::string sentSoFar(Words&) {
    const auto* socket = dynamic_cast<TestSocket*>(Socket::live());
    // No waiting can change the kind of socket, hence an exception that ends a `wait` at once.
    if (!socket) throw std::invalid_argument("that is known only with the robot's own server");
    // The length and a hash stand for the bytes, which would be too long to print. Equal std::hash
    // results are guaranteed within one run of the program, so this suits `note` and `same`.
    return fmt::format("{} {:x}", socket->written.size(), std::hash<std::string_view>{}(asText(socket->written)));
}

const Step worldSteps[]{{"crowd", setCrowd},
                        {"refuse", refuseSteps},
                        {"map", placeMap},
                        {"break", breakLogin},
                        {"deaf", [](Robot& robot, Words& words) { robot.deafen(words.seconds()); }},
                        {"enter", enterGame},
                        {"request", sendRequest},
                        {"command", takeCommand},
                        {"open", openByName},
                        {"cut", [](Robot& robot, Words& words) { robot.cutLine(words.seconds()); }}};

const Condition worldConditions[]{
    {"map", canWalkOnMap},
    {"creature", [](Words& words) { return !creaturesNamed(words).empty(); }},
};

const Value worldValues[]{
    {"progress", progressNow},
    {"map", mapNow},
    {"cell", cellNow},
    {"creatures", creaturesNow},
    {"name", [](Words&) { return playerInGame().name(); }},
    {"level", [](Words&) { return toText(playerInGame().level()); }},
    {"life", [](Words&) { return toText(playerInGame().health().m_nHp); }},
    {"power", [](Words&) { return toText(playerInGame().fightPower.get()); }},
    {"sent", sentSoFar},
};

const Place worldPlaces[]{{"creature", placeOfCreature}};

}
