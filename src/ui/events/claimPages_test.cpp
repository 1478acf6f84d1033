/*
 * Drives many reward and shop pages through the same steps and compares what they show and
 * request. A table describes the pages, and a single test walks through it with a client for each.
 * Server commands go in as text; the results are read from the controls on screen and from the
 * client's list of requests. The order of steps matters: taps before the data must send nothing
 * unless the case says otherwise, taps after it must send the listed claims, and a further round
 * must send nothing again.
 */
#include "app/TestClient.h"
#include "engine/component/Q8Tab.h"
#include "engine/component/Q8UIManager.h"
#include "ui/widgets/itembox.h"

#include <gmock/gmock.h>

namespace {

// The table fills this with designated initializers, which must follow the order of declaration,
// so moving a field can stop the cases from compiling. An unset `cells` skips its check, whereas
// an empty `requests` still demands that no request goes out.
struct ClaimPageCase {
    // Goes into SCOPED_TRACE, so that a failure in the shared loop tells which page it belongs to.
    std::string name;
    // Used both in the `opendialog` command and to find the dialog on screen, so it must be the
    // name that both know.
    std::string dialog;
    // An empty string still counts as a command: {"", "11+9"} first sends the dialog's name alone
    // and then the name with "11+9". Only an empty list leads to `openDialog`.
    std::vector<std::string> opening;  // server commands that open the dialog; if none, the test calls `openDialog`
    // The tap comes before the test notes how many requests there are, so a request already sent
    // by the tap isn't mistaken for a claim.
    int tab = 0;                       // the button to tap after `opening`; 0: none
    // Several commands check that new data replaces the old. The chest case first sends a chest
    // with two items, then three chests with one item between them, and expects 1 filled cell
    // rather than 3.
    std::vector<std::string> data;     // server commands with the page's data
    // With 0 no text is collected, and `texts` has to be empty too, because the comparison runs in
    // either case.
    int label = 0;                     // the id of a label that every row has
    // Their order checks how the page sorts. The merge login days arrive as 12, 3, 10, 1 and are
    // expected as 1, 3, 12, 10: first those with `bj` 1, then `bj` 0, then `bj` 2. Day 12 is
    // expected as "第天", without a numeral.
    std::vector<std::string> texts{};  // the texts of `label`, from the top
    // Rows of a list share their ids, so one id can stand for a button in several rows. Pages with
    // fixed places list an id for each place, such as 144, 150, 156 and 162.
    std::vector<int> buttons;          // the ids of the claim buttons
    // The argument need not be the row's place or key. The daily packs show 7, 9 and 8元宝 under the
    // keys 2, 9 and 10; the first has none left, and the other two send their `index`, 4 and 1.
    std::vector<std::string> requests; // the requests that the enabled `buttons` send, from the top
    // Counted over the whole visible dialog, not for each row. Unset means that nobody counts,
    // while 0 would demand that no cell is filled.
    std::optional<int> cells{};        // how many item cells are filled after `data`
    // Skips the first round of taps altogether, since a request at that point would be legitimate.
    bool isToldElsewhere = false;      // its buttons work even before `data`
};

// Shared by the cases of KaiFuHuoDong, which send it after "0" and before they tap a tab. It must
// stay above the table: globals in one file are initialized from top to bottom, and the table
// copies this string while it is being built.
const std::string openingTabs =
    R"(1`{"General": [{"id": 1, "state": 1}, {"id": 3, "state": 1}, {"id": 7, "state": 1}, {"id": 10, "state": 1},
                                              {"id": 12, "state": 1}]})";

// Codes differ from page to page, so don't carry them from one case to another. `flag` 0 sends a
// request in the mystery shop and in premium finance, but 1 does so in the panic-buy; `bj` 1
// claims a chest, but `bj` 0 buys an opening gift. Numbers also arrive as text, such as "flag":
// "0" or "leftcnt": "1", and must count the same. Some data has gaps or strays: the mystery shop
// has no entry 3 and still buys 4, and "0": 4 among the daily packs must not become a row.
const std::vector<ClaimPageCase> claimPages = {
    // The activity centre
    {.name = "activeness chests",
     .dialog = "activeDialog",
     .tab = 158,
     .data = {R"(7`{"value": 1, "maxvalue": 9, "tab": [],
                     "wardtab": [{"id": 1, "value": 9, "bj": 1, "item": [{"index": 200}, {"index": 200}]}]})",
              R"(7`{"value": 1, "maxvalue": 9, "tab": [],
                     "wardtab": [{"id": 7, "value": 20, "bj": 2, "item": []}, {"id": 4, "value": 40, "bj": 1, "item": [{"index": 200}]},
                                 {"id": 5, "value": 60, "bj": 0, "item": []}]})"},
     .label = 177,
     .texts = {"20", "40", "60"},
     .buttons = {179},
     .requests = {"HuoYueGetWard(4)"},
     .cells = 1},

    // The first days of a server
    {.name = "opening gifts",
     .dialog = "KaiFuHuoDong",
     .opening = {"0", openingTabs},
     .data = {R"(2`{"id": 1, "yuanbao": 9, "bj": 1, "item": [{"index": 200}, {"index": 617}, {"index": 200}]})",
              R"(2`{"id": 3, "yuanbao": 9, "bj": 0, "item": [{"index": 200}]})"},
     .buttons = {13},
     .requests = {"TeHuiBuy(3)"},
     .cells = 1},
    {.name = "an opening gift that has been bought",
     .dialog = "KaiFuHuoDong",
     .opening = {"0", openingTabs},
     .data = {R"(2`{"id": 1, "yuanbao": 9, "bj": 2, "item": []})"},
     .buttons = {13}},
    {.name = "royal city",
     .dialog = "KaiFuHuoDong",
     .opening = {"0", openingTabs},
     .tab = 25,
     .data = {R"(4`{"leftsec": 9, "Bj": 2, "Item": [{"index": 200}, {"index": 617}, {"index": 200}]})",
              R"(4`{"leftsec": 9, "Bj": 1, "Item": [{"index": 200}]})"},
     .buttons = {73},
     .requests = {"LongChengGet()"},
     .cells = 1},
    {.name = "races",
     .dialog = "KaiFuHuoDong",
     .opening = {"0", openingTabs},
     .tab = 49,
     .data = {R"(5`{"leftsec": 9, "id": 4, "flag": 0, "item": [{"index": 1, "bj": 2, "tiaojian": "c", "item": []},
                             {"index": 7, "bj": 0, "tiaojian": "b", "item": [{"index": 200}]},
                             {"index": 9, "bj": 1, "tiaojian": "a", "cnt": "3/9", "item": [{"index": 200}]}]})"},
     .label = 39,
     .texts = {"a", "b", "c"},
     .buttons = {44},
     .requests = {"JingJiGet(4,9)"},
     .cells = 2},
    {.name = "goals of an opening day",
     .dialog = "KaiFuHuoDong",
     .opening = {"0", openingTabs},
     .tab = 76,
     .data =
         {R"(6`{"leftsec": 9, "str": "", "opendays": 5, "item": [], "rank": [], "join": [{"lv": "a", "bj": 0, "item": [{"index": 200}]},
                             {"lv": "b", "bj": 1, "item": [{"index": 200}, {"index": 617}]}, {"lv": "c", "bj": 2, "item": []}]})",
          R"(6`{"leftsec": 9, "str": "", "opendays": 5, "item": [], "rank": [], "join": [{"lv": "a", "bj": 0, "item": []},
                             {"lv": "b", "bj": 1, "item": [{"index": 200}]}]})"},
     .buttons = {144, 150, 156, 162},
     .requests = {"KaiFuJingJiGet(5,2)"},
     .cells = 1},
    {.name = "treasure",
     .dialog = "KaiFuHuoDong",
     .opening = {"0", openingTabs},
     .tab = 212,
     .data = {R"(10`{"leftsec": 9, "lvl": 2, "yuanbao": 5, "rank": [{"name": "c+d+e", "state": 2, "1": {"index": 200}},
                             {"name": "b", "state": 0}, {"name": "<u>a", "state": 1, "1": {"index": 200}, "2": {"index": 617}, "3": {"index": 200}}]})"},
     .label = 221,
     .texts = {"c<br>d+e", "b", "&lt;u&gt;a"},
     .buttons = {223},
     .requests = {"DuobaoConsumeRankGet(2,3)"},
     .cells = 3},

    // After servers have merged
    {.name = "merge login gifts",
     .dialog = "HeQuHuoDong",
     .opening = {"0"},
     .tab = 2,
     .data = {R"(1`{"leftsec": 9, "d": {"index": 12, "bj": 0, "item": []}, "b": {"index": 3, "bj": 1, "item": [{"index": 200}]},
                             "a": {"index": 10, "bj": 2, "item": []}, "c": {"index": 1, "bj": 1, "item": [{"index": 200}]}})"},
     .label = 5,
     .texts = {"第一天", "第三天", "第天", "第十天"},
     .buttons = {7},
     .requests = {"HeQuLoginGet(1)", "HeQuLoginGet(3)"},
     .cells = 2},
    {.name = "merge packs",
     .dialog = "HeQuHuoDong",
     .opening = {"0"},
     .data = {R"(6`{"leftsec": 9, "item": {"1": {"index": 5, "yuanbao": 1, "show": true, "leftcnt": 0, "item": [{"index": 200}]},
                             "2": {"index": 7, "yuanbao": 2, "show": true, "leftcnt": "1", "item": []},
                             "3": {"index": 6, "yuanbao": 3, "show": false, "leftcnt": 2, "item": []}}})"},
     .label = 153,
     .texts = {"3元宝", "2元宝", "1元宝"},
     .buttons = {155},
     .requests = {"HeQuBianQiangBuy(6)", "HeQuBianQiangBuy(7)"}},
    {.name = "merge zones",
     .dialog = "HeQuHuoDong",
     .opening = {"0"},
     .tab = 9,
     .data = {R"(2`{"leftsec": 9, "pzone": 1, "bj1": 0, "bj2": 1, "item1": [{"index": 200}, {"index": 200}], "item2": []})"},
     .buttons = {21, 32},
     .requests = {"HeQuJiFenGet(2)"},
     .cells = 2},
    {.name = "mystery shop",
     .dialog = "HeQuHuoDong",
     .opening = {"0"},
     .tab = 176,
     .data = {R"(8`{"shengyu": 9, "shuaxin": 9, "tab": {"1": {"index": 200, "num": 1, "flag": 1, "need": "1"},
                             "2": {"index": 200, "num": 1, "flag": 0, "need": "2"}, "4": {"index": 200, "num": 1, "flag": "0", "need": "4"}}})"},
     .buttons = {185, 192, 199, 206},
     .requests = {"_ShenMi_Buy(2,1)", "_ShenMi_Buy(4,1)"},
     .cells = 3},

    // Wonderful activities
    {.name = "daily packs",
     .dialog = "WonderfulActDialog",
     .opening = {"0", R"(1`{"txt": "1"})"},
     .data = {R"(14`{"lefttime": 9, "1": {"index": 3, "rmb": 5, "leftcnt": 1, "1": {"itemid": 200}, "2": {"itemid": 200}}})",
              R"(14`{"lefttime": 9, "2": {"index": 2, "rmb": 7, "leftcnt": "0", "1": {"itemid": 200}},
                              "10": {"index": 1, "rmb": 8, "leftcnt": 3}, "0": 4, "9": {"index": 4, "rmb": 9, "leftcnt": 1}})"},
     .label = 413,
     .texts = {"7元宝", "9元宝", "8元宝"},
     .buttons = {412},
     .requests = {"EverydayBuyPacks(4)", "EverydayBuyPacks(1)"},
     .cells = 1},
    {.name = "panic-buy",
     .dialog = "WonderfulActDialog",
     .opening = {"0", R"(1`{"txt": "5"})"},
     .data = {R"(7`{"lefttime": 9, "4": {"index": 617, "num": 1, "flag": 1, "price": "d"},
                             "2": {"index": 210, "num": 1, "flag": 1, "price": "b"}, "1": {"index": 200, "num": 2, "flag": 0, "price": "a"}})"},
     .label = 75,
     .texts = {"a", "b"},
     .buttons = {72},
     .requests = {"LimitTimePanicBuy(210)"},
     .cells = 2},
    {.name = "gift bags",
     .dialog = "WonderfulActDialog",
     .opening = {"0", R"(1`{"txt": "6"})"},
     .data = {R"(9`{"lefttime": 9, "context": "", "1": {"index": 3, "rmb": 30, "leftcnt": 2, "1": {"index": 200}},
                             "2": {"index": 4, "rmb": 40, "leftcnt": 0}, "3": {"index": 5, "rmb": 50, "leftcnt": 1}})"},
     .label = 56,
     .texts = {"消耗50元宝", "消耗30元宝", "消耗40元宝"},
     .buttons = {57},
     .requests = {"BuyLimitTimeGiftBag(5)", "BuyLimitTimeGiftBag(3)"},
     .cells = 1},
    {.name = "growth fund",
     .dialog = "WonderfulActDialog",
     .opening = {"0", R"(1`{"txt": "2"})"},
     .data = {R"(3`{"state": 0, "yuanbao": 9, "djs": 9, "item": {"a": {"index": 1, "buffton": 2, "1": {"index": 200}},
                             "b": {"index": 3, "buffton": 1}, "c": {"index": 2, "buffton": 0}, "d": {"index": 1, "buffton": "1"}}})"},
     .label = 41,
     .texts = {"理财后<font color='#00ff00'>立即</font>可领", "<font color='#ff0000'>第3天</font> 可领",
               "理财后<font color='#00ff00'>立即</font>可领", "<font color='#ff0000'>第2天</font> 可领"},
     .buttons = {44, 400},
     .requests = {"CZJJ_buy0413()", "CZJJ_LingQu(1)", "CZJJ_LingQu(3)"},
     .cells = 1},
    {.name = "premium finance",
     .dialog = "WonderfulActDialog",
     .opening = {"0", R"(1`{"txt": "3"})"},
     .data = {R"(4`{"daojishi": "9", "shengyucnt": 1, "buyflag": 1, "tab": [{"idx": 1, "ms": "a", "num": 1, "flag": "2"},
                             {"idx": 2, "ms": "b", "num": 1, "flag": 1}, {"idx": 4, "ms": "c", "num": 1, "flag": 0},
                             {"idx": 3, "ms": "d", "num": 1, "flag": "0"}]})"},
     .label = 24,
     .texts = {"d", "c", "b", "a"},
     .buttons = {20, 27},
     .requests = {"ChaoZhiLC_LingQu(3)", "ChaoZhiLC_LingQu(4)"}},
    {.name = "resource activity",
     .dialog = "WonderfulActDialog",
     .opening = {"0", R"(1`{"txt": "12"})"},
     .data = {R"(15`{"lefttime": 9, "introduce": "", "achieve": "", "type": 2, "1": {"state": 2, "order": 1, "name": "a"},
                              "2": {"state": 0, "order": 2, "name": "b"}, "3": {"state": "1", "order": 3, "name": "c"}})"},
     .label = 468,
     .texts = {"c", "b", "a"},
     .buttons = {467},
     .requests = {"GetNationalResourceAward(3)"}},
    {.name = "consumption gift",
     .dialog = "WonderfulActDialog",
     .opening = {"0", R"(1`{"txt": "20"})"},
     .data = {R"(17`{"lefttime": 9, "introduce": "", "achieve": "", "type": "1", "1": {"state": 1, "order": 7, "name": "a"}})"},
     .label = 468,
     .texts = {"a"},
     .buttons = {467},
     .requests = {"GetConsumeGiftAward(7)"}},

    // The reward hall
    {.name = "holiday gifts",
     .dialog = "YunRewardHallDialog",
     .opening = {"", "11+9"},
     .data = {R"(5`{"item": {"1": {"flag": "old", "bj": 1, "item": [{"index": 200}, {"index": 200}]}}})",
              R"(5`{"item": {"7": {"flag": "c", "bj": 5, "item": []}, "4": {"flag": "b", "bj": 0, "item": []},
                             "x": {"flag": "a", "bj": 1, "item": [{"index": 617}]}}})"},
     .label = 162,
     .texts = {"c", "b", "a"},
     .buttons = {163},
     .requests = {"JieRiLiBaoGet(x)"},
     .cells = 1},
    {.name = "online rewards",
     .dialog = "YunRewardHallDialog",
     .opening = {"", "11+3"},
     .data = {"3+4-0+2+1200+2+0+0+1+600-200=1+900-200=1+1000-200=1+6000-200=1"},
     .buttons = {92, 94},
     .requests = {"zaixiangjiangli_minbandakai,2()", "zaixiangjiangli_minbandakai,5()"}},
    {.name = "online rewards before their data", .dialog = "YunRewardHallDialog", .opening = {"", "11+3"}, .buttons = {92, 94}},

    // Top-ups
    {.name = "first top-up",
     .dialog = "FirstAndDailyTopUp",
     .opening = {"0"},
     .data = {R"(1`{"bj": 0, "item": {"1": {"index": 25}, "2": {"index": 25}, "3": {"index": 25}}})",
              R"(1`{"bj": 7, "item": {"1": {"index": 617}}})"},
     .buttons = {16, 17},
     .requests = {"FirstChargeGet()"},
     .cells = 1,
     .isToldElsewhere = true},
    {.name = "daily top-up",
     .dialog = "MeiRiChongZhi",
     .opening = {"0"},
     .data =
         {R"(1`{"rmb": 5, "1": {}, "2": {}, "3": {}, "4": {"bj": 1, "num": 1, "item": [{"index": 25}, {"index": 25}, {"index": 25}, {"index": 25}, {"index": 25},
                                                                 {"index": 25}]}})",
          R"(1`{"10": {"bj": 1, "num": 900, "item": [{"index": 25}]}, "3": {"bj": 2, "num": 1, "item": []}, "rmb": 5,
                    "1": {"bj": 0, "num": 70, "item": []}, "2": {"bj": 0, "num": 6}, "4": {"bj": 1, "num": -1, "item": []}})"},
     .label = 28,
     .texts = {"任意", "900", "70", "1"},
     .buttons = {30},
     .requests = {"MeiRiChongZhiGet(4)", "MeiRiChongZhiGet(5)"},
     .cells = 1},
};

// The visible controls of a kind, from the top and then from the left.
template <class Control> std::vector<Control*> shownControls(const Q8Component& dialog) {
    // The pointers don't own their controls. Collect them again after a message that may rebuild
    // the rows, as the test does.
    std::vector<Control*> found;
    // It has to be a std::function with a name, because the lambda calls itself for the children
    // through the captured variable.
    const std::function<void(Q8Component&)> visit = [&](Q8Component& control) {
        // Returning here also leaves out the children, so nothing inside a hidden panel is found.
        if (!control.isOnScreen()) return;
        // The cast accepts derived classes too, and the walk goes on below a match, so controls
        // nested in one another are both found.
        if (auto* wanted = dynamic_cast<Control*>(&control)) found.push_back(wanted);
        control.eachControl(visit);
    };
    // Starts with the dialog's children; the dialog itself is neither tested for visibility nor
    // added.
    dialog.eachControl(visit);
    // Being stable, the sort keeps controls at the same point in the order in which the walk met
    // them.
    std::ranges::stable_sort(found, {}, [](const Control* control) {
        // Positions within different parents can't be compared, so each control's origin is first
        // converted to global coordinates.
        const Point at = control->toGlobal({});
        // With y first, the pairs sort in reading order: a control at x 300, y 10 comes before one
        // at x 0, y 40.
        return std::pair{at.y, at.x};
    });
    return found;
}

// Puts the dialog's name in front of each command: for activeDialog, "7`{}" goes out as
// "opendialog`activeDialog`7`{}".
void sendToPage(TestClient& game, const ClaimPageCase& page, const std::vector<std::string>& commands) {
    for (const std::string& command : commands) {
        game.script("opendialog`" + page.dialog + (command.empty() ? "" : '`' + command));
        // Time passes after each command, not just once at the end, so the page can react to one
        // message before the next arrives.
        game.pass(100ms);
    }
}

// A failed EXPECT lets the remaining steps and pages run. The ASSERT on the dialog returns from
// the whole test, so the pages after it in the table are then not tried.
TEST(ClaimPages, ReadTheirStatesOrderTheirRowsAndClaimWhatTheyShow) {
    for (const ClaimPageCase& page : claimPages) {
        SCOPED_TRACE(page.name);
        // Built inside the loop, so one page's client is destroyed before the next page gets its
        // own.
        TestClient game;
        if (page.opening.empty()) openDialog(page.dialog);
        sendToPage(game, page, page.opening);
        if (page.tab != 0) game.tap(page.dialog, page.tab);
        // Looks the dialog up again at each call, because the rounds run before and after messages
        // that may open or change it.
        const auto tapAll = [&] { // taps the claim buttons, and returns the requests that were sent
            // The list of requests grows over the whole case, so its length marks where this round
            // begins. With 4 requests before and 2 claims now, the last 2 of 6 are returned.
            const auto earlier = std::ssize(game.requests());
            // A dialog that isn't on screen yet gets no taps, and the round then counts as silent
            // instead of failing.
            if (const Q8Dialog* open = dialogOnScreen(page.dialog))
                for (Q8Button* button : shownControls<Q8Button>(*open))
                    if (std::ranges::count(page.buttons, button->ID) > 0 && button->touchable && button->enabled())
                        button->callclick();
            // Leaves time for requests that don't go out within the click itself.
            game.pass(100ms);
            // Takes one copy, so that both iterators below surely belong to the same vector.
            const std::vector<std::string> sent = game.requests();
            return std::vector(sent.begin() + earlier, sent.end());
        };
        // This has to run before the data goes out, because afterwards the same taps are expected
        // to claim.
        if (!page.isToldElsewhere) { EXPECT_THAT(tapAll(), testing::IsEmpty()) << "nobody knows yet what it pays"; }
        sendToPage(game, page, page.data);
        const Q8Dialog* dialog = dialogOnScreen(page.dialog);
        // The checks below dereference the pointer, so a missing dialog must end the test here.
        ASSERT_TRUE(dialog);

        std::vector<std::string> texts;
        for (const Q8Label* label : shownControls<Q8Label>(*dialog))
            if (page.label != 0 && label->ID == page.label) texts.push_back(label->text());
        // Compares the markup, not just the visible words. In the treasure case "c+d+e" must read
        // "c<br>d+e", with only the first plus turned into a break, and the tag in "<u>a" must
        // come out escaped.
        EXPECT_EQ(texts, page.texts);
        if (page.cells) { EXPECT_EQ(std::ranges::count_if(shownControls<itembox>(*dialog), &itembox::hasItem), *page.cells); }

        // The order counts as well. In the growth fund the entry for day 3 arrives before the
        // claimable one for day 1, yet the purchase is expected first, then 1, then 3.
        EXPECT_EQ(tapAll(), page.requests);
        // The test hasn't answered the claims, so the same buttons must now stay silent. A page
        // that left them active would send its requests twice.
        EXPECT_THAT(tapAll(), testing::IsEmpty()) << "what it pays may have changed";
    }
}

}
