/*
 * Times a pass of the autoplay controller among 200 players, 100 wolves and 200 items, and sets it
 * against a plain loop over the same creatures and items. Both variants share one `TestFight`;
 * `measure` pushes the settings, restarts automatic attack and lets the two loops run in turns.
 * Each pass resets the character first, so that it has to decide anew.
 */
#include "bench.h"
#include "game/combat/autoplay/TestFight.h"
#include "game/items/ground/GroundItems.h"

namespace {

using namespace combat;

// Compares one pass of automatic fighting in a crowd with a loop over all creatures and items. In `hunt` he walks to an item; in
// `hunt-fight` he strikes.
void hunt() {
    constexpr int players = 200, monsters = 100, drops = 200, passes = 200;
    TestFight game;
    game.client.put(std::make_unique<Sounds>());
    Random& random = Random::getme();
    const auto somewhere = [&] {
        // The search begins at the start cell itself, so it draws at least once. It keeps the
        // cells around the character clear, except for the one wolf that is put beside him below.
        MapCell cell = game.start;
        while (cell.stepsTo(game.start) < 2) cell = game.off(random.between(-8, 8), random.between(-8, 8));
        return cell;
    };
    for (int i = 0; i < players; ++i) game.see(TestCreatures::player(CreatureId(1000 + i), somewhere(), "侠客" + toText(i)));
    for (int i = 0; i < monsters; ++i) game.wolf(CreatureId(2000 + i), i + 1 < monsters ? somewhere() : game.off(1, 0));
    const int kinds[] = {items::GOLD_ID, game.potion, game.sword, game.ring};
    for (int i = 0; i < drops; ++i) {
        const MapCell cell = somewhere();
        game.server.push(MapItemEventAdd{u16(cell.x), u16(cell.y), {u64(i + 1)}, kinds[i % 4], 1});
    }

    const CreatureManager& creatures = CreatureManager::getme();
    // A volatile sum keeps the compiler from dropping the loop whose result nobody reads.
    volatile i64 sum = 0;
    const auto plainWalk = [&] {
        i64 distances = 0;
        for (const BaseCreature* each : creatures.NowProcessPlayer()) distances += each->newCell().squaredDistanceTo(game.start);
        for (const BaseCreature* each : creatures.NowProcessCreature())
            distances += each->newCell().squaredDistanceTo(game.start);
        for (const auto& each : items::GroundItems::getme().all()) distances += each.cell.squaredDistanceTo(game.start);
        sum = distances;
    };
    const auto pass = [&] {
        game.clock.pass(1s);
        game.me().place(game.start, 4);
        game.me().SetMotionFrame(enumCreature::STATE_STAND);
        game.me().setHitTarget(nullptr);
        game.controller().update();
        // Guards against timing an idle pass: the controller must have left the character locked.
        if (!game.me().m_boLock()) throw std::logic_error("the pass did nothing");
    };
    const auto measure = [&](std::string_view name, bool wantsItems) {
        game.server.push(TestFight::Settings{
            .boPickItemLv = wantsItems, .nPickItemLvl = 1, .boPickItemDrug = wantsItems, .boPickItemGold = wantsItems});
        game.controller().stop();
        game.autoPlay().SetAutoAttack(true);
        const auto repeated = [](const auto& once) {
            return [&once] {
                for (int i = 0; i < passes; ++i) once();
            };
        };
        const auto [ours, other] = inTurns(101, repeated(pass), repeated(plainWalk));
        // The times are in milliseconds for 200 passes, so 1 ms comes to 5 µs a pass.
        const double microsecondsEach = 1000. / passes;
        figure(name, ours * microsecondsEach, "µs", other * microsecondsEach, "a look at all in sight");
        game.server.forget();
    };
    measure("hunt", true);
    measure("hunt-fight", false);
}

const Bench huntBench{"hunt", hunt};

}
