/*
 * Measures a crowded battle in two benches that share `Battlefield`, a scene with 200 players and
 * 100 monsters. The first replays a second of server messages frame by frame and compares its cost
 * with drawing as many still quads. The second times only the handling of the messages, hits
 * against moves. Both push encoded messages into the test server, and both throw if the scene
 * lacks the numbers it is meant to show.
 */
#include "bench.h"
#include "game/combat/TestBattle.h"
#include "game/combat/hits/FloatingNumbers.h"
#include "game/combat/spells/records.h"
#include "game/creatures/WorldFacts.h"
#include "game/creatures/skillIds.h"

#include <deque>

namespace combat {

namespace {

using namespace skillIds;

// A crowd that fills the screen. The settings show the numbers of all hits.
class Battlefield : public TestBattle {
public:
    static constexpr int players = 200, monsters = 100, fighters = players + monsters;

    Battlefield() {
        const std::string guild = "青云门";
        client.put(std::make_unique<Sounds>());
        UserSettings::getme().change([](auto& settings) { settings.blockOtherHarm = false; });
        WorldFacts::getme().setGuildName(1, guild);
        WorldFacts::getme().m_nAllpeopleNum = fighters;
        for (int i = 0; i < players; ++i) {
            auto record = player(idOf(i), anyCell(), "侠客" + toText(i));
            stCretFeature& look = record.feature.common;
            // The remainders mix the looks: sexes alternate, jobs go round in threes, and two
            // players of three are armed. The dress takes four values; player 3 gets 1 * 100 + 1 =
            // 101.
            look.Feature = {
                .sex = i8(1 + i % 2), .job = i8(1 + i % 3), .weapon = i % 3 != 0, .dress = u32(i % 2 * 100 + i / 2 % 2)};
            look.dwWingId = i % 4 == 0;
            look.nTitleId = i % 10 == 0;
            record.feature.dwClanId = i % 5 == 0;
            labels.push_back(see(record).name());
            if (record.feature.dwClanId) labels.push_back(guild);
        }
        for (int i = players; i < fighters; ++i) labels.push_back(see(monster(idOf(i), anyCell())).name());
        settle();
    }

    // Numbers past the last fighter start again at the first, so the ids run from 100 to 399 for
    // any number that isn't negative.
    static CreatureId idOf(int fighter) { return CreatureId(100 + fighter % fighters); }
    CreatureId anybody() { return idOf(random.between(0, fighters - 1)); }
    MapCell anyCell() { return start + MapCell{random.between(-7, 7), random.between(-3, 5)}; }
    MapCell cellOf(CreatureId id) { return creatures().find(id)->newCell(); }

    AvaterBeatenDecoder hitOn(CreatureId victim, CreatureId attacker) {
        // One roll of twenty misses, two are super hits and the other seventeen are ordinary.
        const int roll = random.between(1, 20);
        const int kind = roll == 1 ? HEALTH_TYPE_MISS : roll > 18 ? HEALTH_TYPE_SUPER_HIT : HEALTH_TYPE_DEFAULT;
        return {victim, attacker, random.between(50, 2000), kind, random.between(1, 49), 50};
    }
    void append(Bytes& to, const auto& record) { std::ranges::copy(writer.frame(record), std::back_inserter(to)); }

    std::vector<std::string> labels;
    Random& random = Random::getme();

private:
    FrameWriter writer;
};

// What the server sends in one second, frame by frame.
std::vector<Bytes> secondOfBattle(Battlefield& game) {
    constexpr int attacks = 300, spells = 100, hits = 600;
    constexpr int spellsCast[] = {SKILL_BOLT, SKILL_TALISMAN, SKILL_ICEBURST, SKILL_POISON, SKILL_HEAL};
    constexpr int blows[] = {SKILL_BASE, SKILL_PIERCE, SKILL_SWEEP, SKILL_FIREBLOW};
    std::vector<Bytes> frames(1s / TestDevice::frameTime);
    // Spreads the messages evenly over the second: number 150 of 300 goes to the frame in the
    // middle. `nth` must stay below `of`, or the index leaves the vector.
    const auto frameOf = [&](int nth, int of) -> Bytes& { return frames[std::size_t(nth) * frames.size() / std::size_t(of)]; };
    const auto strike = [&](CreatureId who, int skill) {
        return AvatorMagicDecoder{.dwTempId = who, .btDirect = i8(game.random.between(0, 7)), .nMagicId = skill};
    };

    for (int i = 0; i < attacks; ++i)
        game.append(frameOf(i, attacks), strike(game.idOf(i), i < game.players ? blows[i % 4] : SKILL_PLAIN));
    for (int i = 0; i < spells; ++i) {
        // The casters are the 100 players with even numbers, each once. The shift by 100 keeps a
        // player's blow and spell apart: player 0 strikes in the first frame and casts about half
        // a second later.
        const CreatureId caster = game.idOf((2 * i + game.players / 2) % game.players), target = game.anybody();
        const int spell = spellsCast[i % 5];
        const MapCell aim = game.cellOf(target);
        game.append(frameOf(i, spells), strike(caster, spell));
        game.append(frameOf(i, spells), AvatorSpellDecoder{caster, spell == SKILL_ICEBURST ? 0 : target,
                                                           AvatorSpellDecoder::keepsDirection, aim.x, aim.y, spell});
    }
    // As 7 and 300 have no common factor, the victims go through all fighters before one repeats,
    // and 600 hits strike each of them twice.
    for (int i = 0; i < hits; ++i) game.append(frameOf(i, hits), game.hitOn(game.idOf(i * 7), game.anybody()));
    return frames;
}

// Compares a frame of the battle with a frame of still labels and pictures that has as many vertices.
void battle() {
    constexpr int fires = 60, anHour = 3600, leastNumbers = 350;
    Battlefield game;
    for (int id = 1; id <= fires; ++id) {
        const MapCell cell = game.anyCell();
        game.server.push(MapMagicEventAdd{SKILL_FIREWALL, id, u16(cell.x), u16(cell.y), anHour});
    }
    const std::vector<Bytes> frames = secondOfBattle(game);
    std::size_t quads = 0;
    const auto fight = [&] {
        quads = 0;
        for (const Bytes& messages : frames) {
            game.server.pushBytes(messages);
            game.pass(TestDevice::frameTime);
            quads += game.stage.quadsDrawn();
        }
    };
    for (int round = 0; round < 5; ++round) {
        game.settle();
        fight();
    }
    // This round starts without settling, amid what the previous one left, as the timed rounds do.
    // `quads` then holds its total, which sets the size of the still scene.
    fight();
    // The fires are effects as well, so a count above 60 shows that spells are there too.
    if (FloatingNumbers::getme().inFlight().size() < leastNumbers || MagicManager::getme().effects().size() <= fires)
        throw std::logic_error("the battle lacks numbers or spells");

    Container plain;
    plain.setScale(Stage::worldScale);
    game.stage.background.addChild(plain);
    const auto addPlain = [&](DisplayObject& object) {
        object.setPosition(float(game.random.between(100, 800)), float(game.random.between(50, 350)));
        plain.addChild(object);
    };
    const auto showWorld = [&](bool on) {
        game.stage.gamemap.setVisible(on);
        plain.setVisible(!on);
    };
    // The container is handed references to these objects. A deque leaves its elements in place as
    // it grows at the end, where a vector would move them.
    std::deque<TextField> labels;
    for (const std::string& text : game.labels) {
        labels.emplace_back().setText(text);
        labels.back().setOutline(Outline{});
        addPlain(labels.back());
    }
    showWorld(false);
    game.stage.draw();
    std::deque<Image> pictures;
    // Adds pictures until this scene reaches the average count of the battle's frames, taking each
    // picture as one quad.
    for (std::size_t drawn = game.stage.quadsDrawn(); drawn < quads / frames.size(); ++drawn)
        addPlain(pictures.emplace_back(creaturePicture("shadow")));

    const auto [ours, other] = inTurns(
        51,
        [&] {
            showWorld(true);
            fight();
        },
        [&] {
            showWorld(false);
            for (std::size_t frame = 0; frame < frames.size(); ++frame) game.stage.draw();
        });
    figure("battle", ours / double(frames.size()), "ms a frame", other / double(frames.size()), "still labels and pictures");
}

// Compares the processor time of 1,000 hits with that of 1,000 moves. No creature may occur twice in a batch.
void hits() {
    // A batch of 250 stays below the 300 fighters, so no id comes twice even where the numbers
    // wrap: the second batch runs from 250 to 299 and then from 0 to 199.
    constexpr int batches = 4, batchSize = 250;
    constexpr int east = 2, west = 6;
    Battlefield game;
    const auto timeOf = [&](const auto& messageFor, std::size_t numbersDue) {
        double spent = 0;
        for (int batch = 0; batch < batches; ++batch) {
            Bytes messages;
            for (int i = 0; i < batchSize; ++i) game.append(messages, messageFor(game.idOf(batch * batchSize + i)));
            game.pass(1s); // ends the movements and numbers of the previous batch
            // Building the messages and ending the old movements stay outside the timing.
            spent += threadTime([&] {
                game.server.pushBytes(messages);
                game.creatures().Process();
            });
            // After a batch, 250 numbers are due for hits and none for moves, so a number left
            // from before would fail the check too.
            if (FloatingNumbers::getme().inFlight().size() != numbersDue) throw std::logic_error("a hit had no number");
        }
        return spent;
    };
    const auto hit = [&](CreatureId id) { return game.hitOn(id, game.anybody()); };
    const auto move = [&](CreatureId id) {
        const MapCell from = game.cellOf(id);
        // Walking towards the start column keeps the crowd from drifting away over many rounds.
        const int dir = from.x < game.start.x ? east : west;
        return game.move(id, from.ahead(dir), dir);
    };
    const auto [ours, other] = selfTimedInTurns(
        15, [&] { return timeOf(hit, batchSize); }, [&] { return timeOf(move, 0); });
    figure("hits", ours, "ms for 1,000", other, "as many moves");
}

const Bench battleBench{"battle", battle}, hitsBench{"hits", hits};

}

}
