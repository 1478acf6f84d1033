#include "bench.h"
#include "game/creatures/WorldFacts.h"
#include "game/scene/TestScene.h"

#include <deque>

namespace {

// Compares a frame in which 300 players walk with a frame of as many labels and pictures that never change.
void crowd() {
    constexpr int walkers = 300;
    constexpr MapCell reach{7, 4};
    TestScene game;
    game.client.put(std::make_unique<Sounds>());
    Random& random = Random::getme();
    const MapCell middle = game.start + MapCell{0, 1};
    const std::string guild = "青云门";
    WorldFacts::getme().setGuildName(1, guild);
    WorldFacts::getme().m_nAllpeopleNum = walkers;

    Container plain;
    plain.setScale(Stage::worldScale);
    game.stage.background.addChild(plain);
    const auto addPlain = [&](DisplayObject& object) {
        object.setPosition(float(random.between(100, 800)), float(random.between(50, 350)));
        plain.addChild(object);
    };
    std::deque<TextField> labels;
    const auto addLabel = [&](const std::string& text) {
        labels.emplace_back().setText(text);
        labels.back().setOutline(Outline{});
        addPlain(labels.back());
    };

    for (int i = 0; i < walkers; ++i) {
        const MapCell cell = middle + MapCell{random.between(-reach.x, reach.x), random.between(-reach.y, reach.y)};
        auto record = game.player(CreatureId(100 + i), cell, "侠客" + toText(i));
        stCretFeature& look = record.feature.common;
        look.Feature = {.sex = i8(1 + i % 2), .job = 1, .weapon = i % 3 != 0, .dress = u32(i % 2 * 100 + i / 2 % 2)};
        look.dwWingId = i % 4 == 0;
        look.nTitleId = i % 10 == 0;
        record.feature.dwClanId = i % 5 == 0;
        addLabel(game.see(record).name());
        if (record.feature.dwClanId) addLabel(guild);
    }

    const MotionTiming& run = stMotionInfo::getMotion(stMotionInfo::HUMAN_IDX).run;
    const int framesARound = (run.frames + 1) * run.interval / int(TestDevice::frameTime.count()); // one step, without a pause
    int frames = 0;
    const auto walk = [&] {
        for (const int last = frames + framesARound; frames < last; ++frames) {
            for (int i = frames % framesARound; i < walkers; i += framesARound) {
                BaseCreature& walker = *game.creatures().NowProcessPlayer()[std::size_t(i)];
                const MapCell from = walker.newCell();
                const bool strayed = std::abs(from.x - middle.x) >= reach.x || std::abs(from.y - middle.y) >= reach.y;
                const int dir = strayed ? from.directionTo(middle) : random.between(0, 7);
                walker.pushDelayMsg(game.move(walker.id(), from.ahead(dir), dir));
            }
            game.pass(TestDevice::frameTime);
        }
    };
    const auto showWorld = [&](bool on) { game.stage.gamemap.setVisible(on), plain.setVisible(!on); };
    showWorld(true);
    for (int round = 0; round < 5; ++round) walk();
    const std::size_t quads = game.stage.quadsDrawn();

    showWorld(false);
    game.stage.draw();
    std::deque<Image> pictures;
    for (std::size_t drawn = game.stage.quadsDrawn(); drawn < quads; ++drawn)
        addPlain(pictures.emplace_back(creaturePicture("shadow")));

    const auto [ours, other] = inTurns(
        101, [&] { showWorld(true), walk(); },
        [&] {
            showWorld(false);
            for (int frame = 0; frame < framesARound; ++frame) game.stage.draw();
        });
    figure("crowd", ours / framesARound, "ms a frame", other / framesARound, "still labels and pictures");
}

// Measures the processor time to show a creature, from the bytes on the socket, and the time to remove it.
void sight() {
    constexpr CreatureId first = 100, count = 1000;
    TestScene game;
    game.client.put(std::make_unique<Sounds>());
    WorldFacts::getme().m_nAllpeopleNum = count;
    FrameWriter writer;
    Bytes entering, leaving;
    const auto append = [&](Bytes& to, const auto& record) { std::ranges::copy(writer.frame(record), std::back_inserter(to)); };
    for (CreatureId id = first; id < first + count; ++id) {
        const MapCell cell = game.start + MapCell{int(id % 15) - 7, int(id / 15 % 9) - 4};
        if (id % 2) append(entering, game.player(id, cell, "侠客" + toText(id)));
        else append(entering, game.monster(id, cell));
        append(leaving, AvaterInSightDecreationDecoder{.dwTmpId = first + id * 7 % count});
    }
    const auto handle = [&](const Bytes& messages, std::size_t inSight) {
        const double spent = threadTime([&] {
            game.server.pushBytes(messages);
            game.creatures().Process();
            updateCreatures(game.clock.now()); // part of the cost: gives new creatures their pictures
        });
        if (game.creatures().size() != inSight) throw std::logic_error("not all messages were handled");
        game.settle();
        return spent;
    };
    const Medians times = selfTimedInTurns(
        31, [&] { return handle(entering, count); }, [&] { return handle(leaving, 0); });
    const double microsecondsEach = 1000. / count;
    figure("sight", (times.ours + times.other) / 2 * microsecondsEach, "µs a creature");
    figure("sight-enter", times.ours * microsecondsEach, "µs a creature");
    figure("sight-leave", times.other * microsecondsEach, "µs a creature");
}

const Bench crowdBench{"crowd", crowd}, sightBench{"sight", sight};

}
