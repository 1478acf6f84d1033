/*
 * Times the mall and the treasure hunt by the frame, each large case in turn with a shop of 12
 * goods as the yardstick. Each run closes both dialogs and stocks the game anew, so that an
 * opening isn't measured on a dialog that is already up. Only the work inside threadTime counts;
 * the stocking stays outside.
 */
#include "app/TestClient.h"
#include "bench.h"
#include "engine/component/Q8UIManager.h"
#include "game/shops/records.h"

namespace shops {
namespace {

constexpr int longShop = 300, shortShop = 12, fullWarehouse = 140;

void stockMall(TestClient& game, int goods) {
    closeDialog("malldialog");
    closeDialog("treasuredialog");
    stMallGetAllItemRetDecoder catalogue;
    // Three item ids repeat but the prices differ: goods 0 and 3 share id 619 at prices 100 and
    // 103, so a cell that passes from one to the other must be drawn again.
    for (int i = 0; i < goods; ++i)
        catalogue.items.push_back({.dwItemid = u32(619 + i % 3),
                                   .dwPrices = u32(100 + i),
                                   .btType = ShopType::materials,
                                   .btCostType = CostType::ingots,
                                   .nMinBuyCount = 1,
                                   .boShow = true});
    game.server.push(catalogue);
    game.pass(100ms);
}

// Also sets a hint, so that the treasure hunt opens on its warehouse.
void stockWarehouse(TestClient& game) {
    closeDialog("malldialog");
    closeDialog("treasuredialog");
    std::string list = "opendialog`control`7+0";
    // Gives 140 entries with 16 ids, 2001 to 2016.
    for (int i = 0; i < fullWarehouse; ++i) list += formatText("+%d=1", 2001 + i % 16);
    game.script(list);
    game.script(R"(opendialog`IconTip`1`{"baozang": {"baozang": {"content": {"1": {"t2": "ck", "st": 1}}}}})");
    game.pass(100ms);
}

// A long list gets its cells over several frames, so this measures those frames too.
double longestOpeningFrame(TestClient& game, const std::function<void()>& open) {
    double longest = threadTime([&] {
        open();
        game.pass(game.frameTime);
    });
    // 150 frames are enough for the long shop: 12 cells come at once and the other 288 at 3 a
    // frame, which takes 96 frames.
    for (int frame = 0; frame < longShop / 2; ++frame)
        longest = std::max(longest, threadTime([&] { game.pass(game.frameTime); }));
    return longest;
}

// Compares a shop of 300 goods with one of 12, while it opens and while a finger scrolls it. Also times the opening of the
// treasure hunt's full warehouse.
void mall() {
    TestClient game;
    const auto opening = [&](int goods) {
        stockMall(game, goods);
        return longestOpeningFrame(game, [] { openDialog("malldialog"); });
    };
    const auto scrolling = [&](int goods) {
        constexpr int frames = 60;
        // The opening runs through all its frames first, so the drag is timed on a filled grid.
        opening(goods);
        const Point middle = Q8UIManager::getme().findDialog("malldialog")->get<Q8Panel>(88).centreOnStage();
        return threadTime([&] { game.drag(middle, {0, -150}, frames); }) / frames;
    };
    constexpr std::string_view longestFrame = "ms for the longest frame", aShortShop = "a shop of 12 goods";
    const Medians scroll = selfTimedInTurns(
        11, [&] { return scrolling(longShop); }, [&] { return scrolling(shortShop); });
    figure("mall scroll", scroll.ours, "ms a frame", scroll.other, aShortShop);
    const Medians open = selfTimedInTurns(
        11, [&] { return opening(longShop); }, [&] { return opening(shortShop); });
    figure("mall open", open.ours, longestFrame, open.other, aShortShop);

    const auto openingWarehouse = [&] {
        stockWarehouse(game);
        return longestOpeningFrame(game, [] { openDialog("treasuredialog"); });
    };
    // The warehouse has no small counterpart here, so the short mall shop serves for comparison.
    const Medians warehouse = selfTimedInTurns(11, openingWarehouse, [&] { return opening(shortShop); });
    figure("mall warehouse", warehouse.ours, longestFrame, warehouse.other, aShortShop);
}

const Bench mallBench{"mall", mall};

}
}
