#include "engine/component/Countdown.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Rows.h"
#include "engine/component/TestScreen.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct Diary : One<Diary, Lifetime::run>, std::vector<std::string> {};
void note(std::string what) { Diary::getme().push_back(std::move(what)); }
std::vector<std::string> noted() { return std::exchange(Diary::getme(), {}); }

struct Purse : One<Purse, Lifetime::role> {
    ~Purse() { note("purse gone"); }
};

struct Line : Row {
    using Row::Row;
    Q8Button& button = get<Q8Button>(4);
    Countdown left{*this};
};

class Shop final : public Q8Dialog, public One<Shop> {
public:
    Rows<Line> rows{get<Q8Panel>(2), get<Q8Panel>(3), {.columns = 2, .pitch = {200, 0}, .limit = 4}};

    Shop()
        : Q8Dialog(TestScreen::layout(R"(
            {"id": 2, "type": "panel", "rect": "0,100,400,400"},
            {"id": 3, "type": "panel", "rect": "0,0,150,60", "parentid": 2},
            {"id": 4, "type": "button", "rect": "0,0,100,50", "parentid": 3, "visible": 1})",
                                      R"("rect": "0,0,400,500", "closebtnimage": "close",)")) {
        onCode(0, &Shop::balance);
        onCode(1, &Shop::price);
        onCode(2, &Shop::days);
    }

private:
    void balance(i64 gold) { note("balance " + std::to_string(gold)); }
    void price(const Json& data) { note("price " + std::to_string(data.number("gold"))); }
    void days(const Fields<'+'>& fields) { note("day " + fields[2]); }
    void onShow() override { note("shown"); }
    void onHide() override { note("hidden"); }
    void onClose() override { note("closed"); }
};

template <int> struct Bare : Q8Dialog {
    Bare() : Q8Dialog(TestScreen::layout("")) {}
    void update() override {
        Close();
        Shop::getme();
    }
};

struct Dialogs : testing::Test, TestScreen {
    Diary& diary = Diary::getme();
    Q8UIManager& manager = Q8UIManager::getme();
    Dialogs() { manager.add<Shop>("Shop"); }
};

}

TEST_F(Dialogs, ShowingHidingAndClosingAreThreeThings) {
    EXPECT_EQ(manager.findDialog("Shop"), nullptr);
    EXPECT_EQ(manager.creategetmeDialog("shop"), nullptr);
    Q8Dialog& shop = *manager.creategetmeDialog("Shop");
    EXPECT_EQ(&shop, Shop::live());
    Scope hud;
    hud.listen(manager.dialogShown, [](Q8Dialog&) { note("all told"); });
    shop.show();
    shop.show();
    shop.hide();
    shop.hide();
    shop.show();
    tap(shop.getCloseBtn());
    shop.Close();
    EXPECT_THAT(noted(), ElementsAre("shown", "all told", "hidden", "shown", "all told", "closed"));
    EXPECT_EQ(Shop::live(), nullptr);
}

TEST_F(Dialogs, ClosingIsSilenceAtOnceAndLeavesTheNextOneAlone) {
    Shop& shop = Shop::getme();
    shop.show();
    Line& line = shop.rows.add();
    shop.after(1s, [&] {
        shop.Close();
        Shop::getme(); // a new one, while the old one isn't destroyed yet
    });
    line.left.start(1, [](int) { note("counted"); });
    noted();
    pass(2s);
    EXPECT_THAT(noted(), ElementsAre("closed"));
    EXPECT_THAT(manager.liveDialogs(), ElementsAre(Shop::live()));
}

TEST_F(Dialogs, ClosingIsTheLastCallAlsoInTheMiddleOfHiding) {
    Shop& shop = Shop::getme();
    Q8Edit edit;
    shop.addChild(edit);
    shop.show();
    edit.makeFocus();
    shop.listen(edit.focusout, [&] { shop.Close(); });
    shop.hide();
    EXPECT_THAT(noted(), ElementsAre("shown", "closed"));
}

TEST_F(Dialogs, ShowWithWhatThereIsWhenTheirPackIsMissing) {
    Q8Dialog dialog{layout(R"({"id": 1, "type": "button", "bgimageurl": "an1", "bgimageidx": "1"})", R"("atlas": "ui_lost",)")};
    dialog.show();
    EXPECT_TRUE(dialog.isOnScreen());
    EXPECT_GT(dialog.get<Q8Button>(1).width(), 0);
}

TEST_F(Dialogs, CloseBeforeTheRolesModelsGoAndOutliveMaps) {
    Shop::getme();
    Purse::getme();
    client.end(Lifetime::map);
    EXPECT_NE(Shop::live(), nullptr);
    client.end(Lifetime::role);
    EXPECT_THAT(noted(), ElementsAre("closed", "purse gone"));
}

TEST_F(Dialogs, StandOnTheirLayersAndMayComeAndGoInAnUpdate) {
    manager.add<Bare<0>>("hud", {.layer = Layer::hud});
    manager.add<Bare<1>>("loading", {.layer = Layer::top});
    for (const char* name : {"Shop", "hud", "loading"}) manager.creategetmeDialog(name)->show();
    EXPECT_THAT(manager.shownDialogs(Layer::dialogs), ElementsAre(manager.findDialog("hud"), Shop::live()));
    EXPECT_THAT(manager.shownDialogs(Layer::top), ElementsAre(manager.findDialog("loading")));
    Shop::getme().Close();
    frame();
    EXPECT_THAT(manager.liveDialogs(), ElementsAre(Shop::live()));
}

TEST_F(Dialogs, TheCleanUpTakesOldHiddenOnes) {
    manager.add<Bare<0>>("kept", {.keep = true});
    manager.add<Bare<1>>("young");
    manager.add<Bare<2>>("shown");
    Shop::getme();
    manager.creategetmeDialog("kept");
    manager.creategetmeDialog("shown")->show();
    clock.pass(2s);
    manager.creategetmeDialog("young");
    clock.pass(9s);
    manager.closeIdleDialogs();
    EXPECT_EQ(Shop::live(), nullptr);
    EXPECT_EQ(manager.liveDialogs().size(), 3u);
}

TEST_F(Dialogs, AHandlersParameterSaysHowItsMessageIsRead) {
    Shop& shop = Shop::getme();
    EXPECT_TRUE(shop.OnScriptMsg({"1", {R"({"gold": "12"})"}}));
    EXPECT_TRUE(shop.OnScriptMsg({"2+7+9"}));
    EXPECT_FALSE(shop.OnScriptMsg({"3"}));
    EXPECT_EQ(shop.answerTo("5,0"), "Shop`5,0");
    EXPECT_THAT(noted(), ElementsAre("price 12", "day 9"));
}

TEST_F(Dialogs, ACodeWithoutADigitIsNotCodeZero) {
    Shop& shop = Shop::getme();
    for (const char* code : {"show", "", "-", "a0"}) EXPECT_FALSE(shop.OnScriptMsg({code, {"1"}})) << code;
    EXPECT_TRUE(shop.OnScriptMsg({"0,5", {"5000000000"}}));
    EXPECT_THAT(noted(), ElementsAre("balance 5000000000"));
}

TEST_F(Dialogs, AListenerThatThrowsDoesNotStopTheNext) {
    Shop& shop = Shop::getme();
    Scope hud;
    hud.listen(shop.shownOrHidden, [] { throw std::runtime_error("broken listener"); });
    for (auto [signal, what] : {std::pair{&manager.dialogShown, "all: shown"},
                                {&manager.dialogHidden, "all: hidden"},
                                {&manager.dialogClosed, "all: closed"}}) {
        hud.listen(*signal, [](Q8Dialog&) { throw std::runtime_error("broken listener"); });
        hud.listen(*signal, [text = what](Q8Dialog&) { note(text); });
    }
    shop.show();
    shop.hide();
    shop.Close();
    EXPECT_THAT(noted(), ElementsAre("shown", "all: shown", "hidden", "all: hidden", "closed", "all: closed"));
}

TEST_F(Dialogs, ARowsButtonMayRebuildItsList) {
    Shop& shop = Shop::getme();
    shop.show();
    Q8Panel guest;
    for (int i = 0; i < 5; ++i) shop.rows.add();
    ASSERT_EQ(shop.rows.size(), 4u);
    Line& line = shop.rows.back();
    EXPECT_EQ(line.position(), (Point{200, 60}));
    line.addChild(guest);
    line.button.onTap([&] {
        shop.rows.clear();
        shop.rows.add();
    });
    line.button.onTap([] { note("a row that is gone"); });
    guest.onTap([] { note("guest"); });
    noted();
    tap(line.button);
    frame();
    EXPECT_EQ(shop.rows.size(), 1u);
    guest.callclick();
    EXPECT_THAT(noted(), ElementsAre("guest"));
}

TEST_F(Dialogs, ACountdownGoesByTheClock) {
    Scope owner;
    Countdown left{owner};
    std::vector<int> told;
    left.start(10, [&](int now) { told.push_back(now); });
    pass(2s);
    clock.pass(5s); // the phone slept
    pass(10s);
    EXPECT_THAT(told, ElementsAre(9, 8, 3, 2, 1, 0));
    EXPECT_FALSE(left.running());
}
