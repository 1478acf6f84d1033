/*
 * Runs the dialog for the merge events: it opens on code 0, offers the tabs named by code 4 and
 * passes code 7 to the spenders' list. Choosing a tab sends its request, if it has one, and the
 * pages held as members handle the answers. They register their codes on this same dialog, so a
 * new code must differ from those of the pages too.
 */
#include "ui/events/merge/HeQuHuoDong.h"

#include "game/hud/gates.h"
#include "game/script/orders.h"

namespace events {

namespace {

// The server's numbers of the tabs.
enum MergeTab { loginGiftTab = 1, contestTab, bossTab, packTab, spenderTab, shopTab };
// `yWithoutContest` is set only for the tabs below the contest's, which move up by 76 to fill its
// place, as from 243 to 167. Where it is empty, the tab isn't moved.
struct TabPlace {
    int button;
    float y;
    std::optional<float> yWithoutContest{};
};
// The contest's button isn't listed, because it stays where the layout puts it.
constexpr TabPlace tabPlaces[] = {{147, 10}, {2, 86}, {86, 243, 167}, {160, 323, 247}, {176, 403, 327}};

constexpr const char* packRequest = "HeQuBianQiangOpen";

}

HeQuHuoDong::HeQuHuoDong()
    : Q8Dialog("hequhuodong"), tabs(*this, {.pages = get<Q8TabButton>(147).within<Q8Tab>(), .hints = "hqhd"}),
      spenders(*this, {.sheet = 246,
                       .row = 238,
                       .badge = 239,
                       .name = 240,
                       .amount = 241,
                       .rewards = 242,
                       .ownAmount = 235,
                       .timeLeft = 233,
                       .lowBadgeAt = get<Q8Panel>(239).position() + Point{15, 10},
                       .framed = true}) {
    tabs.add(get<Q8TabButton>(147), {.number = packTab, .requests = {{packRequest}}});
    tabs.add(get<Q8TabButton>(2), {.number = loginGiftTab, .hint = "dlhl", .requests = {{"HeQuLoginOpen"}}});
    // Has no request here, because `open` chooses a section whose own request goes out.
    tabs.add(get<Q8TabButton>(9), {.number = contestTab, .hint = "hqjf", .before = [this] { contest.open(); }});
    tabs.add(get<Q8TabButton>(86), {.number = bossTab, .hint = "jykh"});
    tabs.add(get<Q8TabButton>(160), {.number = spenderTab, .requests = {{"XinFuConsumeOpen"}}});
    // The shop is made before the request, so that it exists when the wares arrive.
    tabs.add(get<Q8TabButton>(176), {.number = shopTab, .before = [this] { openShop(); }, .requests = {{"ShenMi_Open"}}});

    get<Q8Button>(90).onTap([] { hud::openOrAlert("BossJiZhan"); });
    onCode(0, &HeQuHuoDong::askAndShow);
    onCode(4, &HeQuHuoDong::offerTabs);
    onCode(7, &HeQuHuoDong::showSpenders);
}

void HeQuHuoDong::onShow() { tabs.choose(packTab); }

// Asks for the packs itself, because `show` doesn't ask if the dialog is already visible.
void HeQuHuoDong::askAndShow() {
    // On opening, `onShow` chooses the tab with this same request; `merge_test.cpp` expects just
    // one to be sent.
    ask(*this, packRequest);
    show();
}

void HeQuHuoDong::offerTabs(const Json& data) {
    std::vector<int> numbers;
    // A closed tab may be listed too: `{"1": 1, "2": false, "3": true}` offers 1 and 3.
    for (const auto& [number, isOpen] : data.members())
        if (isOpen.number() != 0) numbers.push_back(leadingInt(number));
    tabs.offer(numbers);

    // Read after `offer`, which sets whether the button is visible.
    const bool hasContest = get<Q8TabButton>(9).visible();
    for (const TabPlace& place : tabPlaces)
        if (const auto y = hasContest ? place.y : place.yWithoutContest) get<Q8TabButton>(place.button).setY(*y);
    // The player stays on his tab while it is still offered. If it has closed, he is moved to the
    // first one rather than left on its page.
    if (const auto current = tabs.current(); current && std::ranges::count(tabs.offered(), *current) == 0) tabs.chooseFirst();
}

void HeQuHuoDong::openShop() {
    // Later visits to the tab keep the existing shop and its state.
    if (shop) return;
    shop.emplace(*this, MysteryShop::Controls{.timeLeft = 179,
                                              .nextWares = 210,
                                              .refresh = 208,
                                              .slots = {{{.name = 181, .cell = 182, .price = 184, .buy = 185},
                                                         {.name = 188, .cell = 189, .price = 191, .buy = 192},
                                                         {.name = 195, .cell = 196, .price = 198, .buy = 199},
                                                         {.name = 202, .cell = 203, .price = 205, .buy = 206}}}});
}

}
