#include "server/Visitor.h"

#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/Sighting.h"
#include "server/population.h"

namespace {

constexpr Milliseconds heartbeatInterval = 10s;
constexpr u32 firstDay = 1'767'225'600; // the start of 2026, in seconds since 1970

Inhabitant embody(const SampleRole& role) {
    Inhabitant player = playerInhabitant(role.info.szName, role.info.Feature, role.info.nlevel);
    if (role.looks) player.looks = *role.looks;
    player.place = role.place;
    player.dir = role.dir;
    return player;
}

AvaterMoveDecoder whereIs(const Inhabitant& who) {
    return {.location = who.place.location(), .dwTmpId = who.id, .dir = i8(who.dir)};
}

}

Visitor::Visitor(Peer& peer, Realm& realm, SampleRole& role)
    : realm(realm), role(role), self(realm.world.enter(embody(role))), peer(peer) {
    scope.listen(world.stepped, [this](const Inhabitant& walker) {
        AvaterMoveDecoder move = whereIs(walker);
        move.btmovesetp = 1;
        move.btMoveType = walker.isPlayer() || walker.runs ? MoveType::run : MoveType::step;
        if (seen.contains(walker.id)) this->peer.send(move);
    });
    scope.listen(world.changed, [this](const Inhabitant& who) {
        if (sees(who.id)) introduce(who);
    });
    realm.visitors.push_back(this);
}

Visitor::~Visitor() {
    std::erase(realm.visitors, this);
    world.leave(self);
}

void Visitor::welcome() {
    const bool terse = realm.scenario.terse;
    const bool knowsTheRest = role.wasCutOff && terse;
    const Scenario::Place mapNamed = terse ? Scenario::last : realm.scenario.mapNamed;
    if (mapNamed == Scenario::first) enterMap();
    if (!role.given && !role.looks) realm.answers.announce(*this, ScriptAnswers::onCreation);
    if (!knowsTheRest) {
        realm.loggedIn(*this);
        realm.answers.announce(*this, ScriptAnswers::onLogin);
    }
    if (mapNamed == Scenario::middle) enterMap();
    realm.emptied(*this);
    realm.answers.announce(*this, ScriptAnswers::onEmptied);
    if (mapNamed == Scenario::last) enterMap();
}

void Visitor::receive(RawMessage message) {
    route(message, *this, &Visitor::stageReady, &Visitor::step, &Visitor::visit, &Visitor::request, &Visitor::ping);
    realm.received(*this, message);
}

void Visitor::tick() {
    agenda.run(realm.now);
    role.place = self.place;
    role.dir = self.dir;
    role.looks = std::get<PlayerIntoViewDecoder>(self.looks);
    if (self.place.map != map) enterMap();
    if (ready) lookAround();
    if (peer.now - lastHeartbeat < heartbeatInterval) return;
    lastHeartbeat = peer.now;
    peer.send(HeartbeatCheckDecoder{.isneedACK = 1, .checknum = i8(++heartbeats)});
}

void Visitor::enterMap() {
    map = self.place.map;
    ready = false;
    seen.clear();
    peer.send(InitGameStageDecoder{
        .location = self.place.location(),
        .dwTmpId = self.id,
        .dwMapFileID = u32(SampleWorld::fileOf(map)),
        .szName = role.info.szName,
        .dir = i8(self.dir),
        .szMapName = mydb_gamecfg::getme().worldMap(map).sName,
        .lifestate = std::get<PlayerIntoViewDecoder>(self.looks).lifestate,
        .dwPlayerCreateTime = firstDay,
    });
}

void Visitor::stageReady(const AvaterStageReadyEncoder& echo) {
    ready = true;
    peer.send(echo);
    introduce(self);
    // By default, a client shows only a few of a crowd.
    if (world.crowd) script(formatText("mapplaynum`%d", world.inhabitants().size()));
    const std::string mapBefore = std::exchange(role.variables["mapBefore"], toText(map));
    role.variables["returned"] = mapBefore == toText(map) ? "1" : "0";
    realm.arrived(*this);
    realm.answers.announce(*this, formatText("%s(%d)", ScriptAnswers::onArrival, map));
}

void Visitor::lookAround() {
    std::set<CreatureId> gone = std::exchange(seen, {});
    for (const Inhabitant& other : world.inhabitants()) {
        if (other.id != self.id && !world.inSight(self.place, other.place)) continue;
        if (auto known = gone.extract(other.id)) seen.insert(std::move(known));
        else introduce(other);
    }
    for (const CreatureId id : gone) peer.send(AvaterInSightDecreationDecoder{.dwTmpId = id});
}

void Visitor::introduce(const Inhabitant& who) {
    seen.insert(who.id);
    std::visit(
        [&](auto record) {
            record.location = who.place.location();
            record.dwTmpId = who.id;
            record.btDir = i8(who.dir);
            peer.send(record);
        },
        who.looks);
}

void Visitor::step(const AvaterMoveEncoder& asked) {
    // During a change of map, the client's character may still run on the old map.
    if (!ready || self.place.map != map || world.gateAt(self.place)) return;
    const MapCell here = self.place.cell, wanted{asked.ncurx, asked.ncury};
    if (asked.btsetp == 0 && wanted == here) return;
    const int refusedStep = realm.scenario.refusedStep;
    const bool isRefused = refusedStep > 0 && ++steps % refusedStep == 0;
    if (!isRefused && isDirection(asked.dir) && wanted == here.ahead(asked.dir) && world.step(self, asked.dir)) return;
    AvaterMoveDecoder correction = whereIs(self);
    correction.moveerrorcode = 1;
    peer.send(correction);
}

void Visitor::visit(const VisitNPCEncoder& asked) {
    const Inhabitant* npc = world.find(asked.dwtmpid);
    if (npc && sees(npc->id)) realm.answers.answer(*this, formatText("Npc(%d)", npc->npcId()));
}

void Visitor::answer(std::string_view request) {
    if (realm.answers.answer(*this, request)) return;
    if (std::ranges::count(realm.unanswered, request) == 0) realm.unanswered.emplace_back(request);
}

std::string Visitor::variable(std::string_view name) const {
    if (name == "map") return toText(self.place.map);
    if (name == "level") return toText(role.info.nlevel);
    if (name == "cell") return formatText("%d,%d", self.place.cell.x, self.place.cell.y);
    const auto found = role.variables.find(name);
    return found == role.variables.end() ? realm.answers.firstValue(name) : found->second;
}

bool Visitor::moveTo(MapPlace wanted) {
    const std::optional<MapPlace> free = world.nearestFree(wanted);
    if (!free) return false;
    self.place = *free;
    // A client that is still loading its map would miss an AvatarMapMoveDecoder, so it is sent the map again.
    if (free->map != map || !ready) {
        enterMap();
    } else {
        const auto [x, y] = free->cell;
        sendAround(realm, self.id,
                   AvatarMapMoveDecoder{.dwTmpId = self.id, .dir = i8(self.dir), .ncurx = u16(x), .ncury = u16(y)});
    }
    return true;
}

void Visitor::changeLook(const std::function<void(PlayerIntoViewDecoder&)>& change) {
    auto& looks = std::get<PlayerIntoViewDecoder>(self.looks);
    change(looks);
    role.info.Feature = looks.feature.common.Feature;
    role.info.nlevel = looks.lvl;
    world.changed(self);
}
