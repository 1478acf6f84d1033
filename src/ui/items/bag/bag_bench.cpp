/*
 * Measures how long it takes to absorb the deletion of 120 pieces of equipment. The work is timed
 * in two ways: with the dialog visible while the deletions arrive, and with it hidden and opened
 * afterwards. The second serves as the yardstick, the cost of one recount.
 */
#include "bench.h"
#include "engine/component/Q8UIManager.h"
#include "game/items/TestItems.h"

namespace items {
namespace {

// When the server deletes a whole bag of equipment in one frame, the recycle page must not recount for each piece.
void bagFlood() {
    constexpr int pieces = 120, forMages = 2008;
    TestItems game;
    game.script("opendialog`bag`5+10");
    std::vector<stItem> all;
    for (int i = 0; i < pieces; ++i) all.push_back(game.item(u64(i + 1), forMages, i));

    const auto flood = [&](bool isShowing) {
        game.give(all);
        openDialog("bag", {.page = "recycle"});
        game.pass(100ms);
        Q8UIManager::getme().findDialog("bag")->setVisible(isShowing);
        const double time = threadTime([&] {
            for (const stItem& piece : all) game.server.push(BagItemDeleteDecoder{TYPE_BAG, piece.i64ItemID});
            // This gives the hidden run its recount inside the measured time.
            if (!isShowing) openDialog("bag", {.page = "recycle"});
            game.frame();
        });
        // If a piece were left, the time wouldn't cover the whole flood.
        if (game.store().bag().size() != 0) std::abort();
        return time;
    };
    const Medians times = selfTimedInTurns(
        31, [&] { return flood(true); }, [&] { return flood(false); });
    figure("bagflood", times.ours, "ms", times.other, "one recount");
}

const Bench bagFloodBench{"bagflood", bagFlood};

}
}
