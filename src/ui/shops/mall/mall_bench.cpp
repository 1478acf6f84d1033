#include "app/TestClient.h"
#include "bench.h"
#include "engine/component/Q8UIManager.h"
#include "game/shops/records.h"

namespace shops {
namespace {

constexpr int longShop = 300, shortShop = 12;

void stockMall(TestClient& game, int goods) {
    closeDialog("malldialog");
    stMallGetAllItemRetDecoder catalogue;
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

// The longest frame from the opening until the longest shop has all its cells.
double longestOpeningFrame(TestClient& game, const std::function<void()>& open) {
    double longest = threadTime([&] {
        open();
        game.pass(game.frameTime);
    });
    for (int frame = 0; frame < longShop / 2; ++frame)
        longest = std::max(longest, threadTime([&] { game.pass(game.frameTime); }));
    return longest;
}

// A shop of 300 goods against one of 12: a frame while a finger scrolls it, and the longest frame while it opens.
void mall() {
    TestClient game;
    const auto opening = [&](int goods) {
        stockMall(game, goods);
        return longestOpeningFrame(game, [] { openDialog("malldialog"); });
    };
    const auto scrolling = [&](int goods) {
        constexpr int frames = 60;
        opening(goods);
        const Point middle = Q8UIManager::getme().findDialog("malldialog")->get<Q8Panel>(88).centreOnStage();
        return threadTime([&] { game.drag(middle, {0, -150}, frames); }) / frames;
    };
    const Medians scroll = selfTimedInTurns(
        11, [&] { return scrolling(longShop); }, [&] { return scrolling(shortShop); });
    figure("mall scroll", scroll.ours, scroll.other);
    const Medians open = selfTimedInTurns(
        11, [&] { return opening(longShop); }, [&] { return opening(shortShop); });
    figure("mall open", open.ours, open.other);
}

const Bench mallBench{"mall", mall};

}
}
