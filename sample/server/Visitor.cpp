#include "server/Visitor.h"

#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/Sighting.h"
#include "server/population.h"

namespace {

constexpr Milliseconds heartbeatInterval = 10s;

Inhabitant embody(const SampleRole& role) {
    Inhabitant player = playerInhabitant(role.info.szName, role.info.Feature, role.info.nlevel);
    player.place = role.place;
    player.dir = role.dir;
    return player;
}

AvaterMoveDecoder whereIs(const Inhabitant& who) {
    return {.location = who.place.location(), .dwTmpId = who.id, .dir = i8(who.dir)};
}

}

Visitor::Visitor(Peer& peer, Realm& realm, SampleRole& role)
    : peer(peer), answers(realm.answers), world(realm.world), role(role), self(world.enter(embody(role))) {
    scope.listen(world.stepped, [this](const Inhabitant& walker) {
        AvaterMoveDecoder move = whereIs(walker);
        move.btmovesetp = 1;
        move.btMoveType = walker.isPlayer() ? MoveType::run : MoveType::step;
        if (seen.contains(walker.id)) this->peer.send(move);
    });
    enterMap();
}

Visitor::~Visitor() { world.leave(self); }

void Visitor::receive(RawMessage message) {
    route(message, *this, &Visitor::stageReady, &Visitor::step, &Visitor::visit, &Visitor::request, &Visitor::ping);
}

void Visitor::tick() {
    role.place = self.place;
    role.dir = self.dir;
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
    const stWorldMapInfo& info = mydb_gamecfg::getme().worldMap(map);
    peer.send(InitGameStageDecoder{
        .location = self.place.location(),
        .dwTmpId = self.id,
        .dwMapFileID = u32(info.nFildId),
        .szName = role.info.szName,
        .dir = i8(self.dir),
        .szMapName = info.sName,
    });
}

void Visitor::stageReady(const AvaterStageReadyEncoder& echo) {
    ready = true;
    peer.send(echo);
    introduce(self);
    // Unless told otherwise, a client shows only the first few of a crowd.
    if (world.crowd) peer.send(stQuestScriptDataDecoder{.str = formatText("mapplaynum`%d", world.inhabitants().size())});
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
    if (!ready || self.place.map != map || world.gateAt(self.place)) return; // it runs on, on a map that it is leaving
    const MapCell here = self.place.cell, wanted{asked.ncurx, asked.ncury};
    if (asked.btsetp == 0 && wanted == here) return;
    if (isDirection(asked.dir) && wanted == here.ahead(asked.dir) && world.step(self, asked.dir)) return;
    AvaterMoveDecoder correction = whereIs(self);
    correction.moveerrorcode = 1;
    peer.send(correction);
}

void Visitor::visit(const VisitNPCEncoder& asked) {
    const auto npc = std::ranges::find(world.inhabitants(), asked.dwtmpid, &Inhabitant::id);
    if (npc != world.inhabitants().end() && seen.contains(npc->id)) answer(formatText("Npc(%d)", npc->npcId()));
}

void Visitor::answer(std::string_view request) {
    for (const std::string& command : answers.to(request)) peer.send(stQuestScriptDataDecoder{.str = command});
}
