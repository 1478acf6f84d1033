#include "engine/component/TestScreen.h"
#include "engine/runtime/TemporaryFolder.h"
#include "engine/runtime/log.h"
#include "game/login/Session.h"
#include "game/script/DialogCommands.h"
#include "game/script/LeftTimeTicker.h"
#include "game/script/TestScripts.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

#include <gmock/gmock.h>

using namespace std::string_literals;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct Heard : One<Heard, Lifetime::run>, std::vector<std::string> {};

template <int> class Listener final : public Q8Dialog {
public:
    Listener() : Q8Dialog(TestScreen::layout(R"({"id": 4, "type": "label", "rect": "600,400,100,20"})")) {}
    bool OnScriptMsg(const ScriptMsg& m) override {
        if (m.code == "fail") throw std::runtime_error("broken");
        if (m.code == "strange") return false;
        if (m.code == "close") Close();
        Heard::getme().push_back(m.code + std::string{m.first()});
        return true;
    }
};

struct Scripts : testing::Test, TestScreen {
    TestScripts server;
    LuaScript& bridge = LuaScript::getme();
    DialogCommands& commands = DialogCommands::getme();
    Q8UIManager& dialogs = Q8UIManager::getme();
    Session& session = Session::getme();
    stagenoticelabel& shownNotice = stagenoticelabel::getme();

    Scripts() {
        server.open();
        session.ClientMapchangeComplete = true;
        dialogs.add<Listener<0>>("Plain");
        dialogs.add<Listener<1>>("EquipDialog", {.earlyGate = {"200", "201"}});
        dialogs.add<Listener<2>>("YunRewardHallDialog", {.lateGate = {""}, .shortcuts = {{.thenAsks = "huodong_mianban"}}});
        dialogs.add<Listener<3>>("Private", {.createdBy = noCode});
    }
    static std::vector<std::string> heard() { return std::exchange(Heard::getme(), {}); }
    void work() override { shownNotice.update(); }
};

}

TEST_F(Scripts, TheSameRequestGoesOutOnceIn16Milliseconds) {
    orderMore("TiShi_Set", "dz", 2);
    clock.pass(15ms);
    orderMore("TiShi_Set", "dz", 2);
    orderMore("TiShi_Set");
    clock.pass(1ms);
    server.script("sendluapack`TiShi_Set`dz,2");
    server.script("sendluapack`Say`a`b");
    server.script("returnstr`bare");
    server.script("returnstr`bare");
    EXPECT_THAT(server.requests(), ElementsAre("TiShi_Set(dz,2)", "TiShi_Set()", "TiShi_Set(dz,2)", "Say(a`b)", "bare", "bare"));
    EXPECT_EQ(server.sent<stQuestClientDataEncoder>().back().dwClientType, 0u);
}

TEST_F(Scripts, APlayersTextCannotAddArgumentsOrCalls) {
    for (const char c : ",()[]{}'\"`"s) EXPECT_EQ(playerArgument("a"s + c + 'b'), std::nullopt) << c;
    orderMore("Rename", playerArgument("龙，（a b）").value(), "{1,2}");
    EXPECT_THAT(server.requests(), ElementsAre("Rename(龙，（a b）,{1,2})"));
}

TEST_F(Scripts, APlaceGoesWithOneRequest) {
    bridge.answerAt = {300, 200};
    orderMore("First");
    orderMore("Second");
    const auto sent = server.sent<stQuestClientDataEncoder>();
    EXPECT_EQ(std::pair(sent.at(0).posx, sent.at(0).posy), std::pair(300, 200));
    EXPECT_EQ(sent.at(1).posx, 0);
}

TEST_F(Scripts, CommandsMakeShowAndFeedDialogsAsTheirRulesSay) {
    enum State { none, hidden, shown };
    const struct {
        std::string dialog, rest;
        State state;
        std::vector<std::string> heard;
    } steps[] = {
        {"Plain", "`hide", none},
        {"Plain", "", hidden},
        {"Plain", "`show`x", shown, {"showx"}},
        {"Plain", "`fail", shown},
        {"Plain", "`hide", hidden},
        {"Plain", "`close", none, {"close"}},
        {"Unknown", "`1", none},
        {"Private", "`1", none},
        {"EquipDialog", "`300", none},
        {"EquipDialog", "`200", hidden, {"200"}},
        {"EquipDialog", "`300`{}", hidden, {"300{}"}},
        {"YunRewardHallDialog", "`1", none},
        {"YunRewardHallDialog", "", shown},
    };
    for (const auto& step : steps) {
        SCOPED_TRACE(step.dialog + step.rest);
        server.script("opendialog`" + step.dialog + step.rest);
        const Q8Dialog* dialog = dialogs.findDialog(step.dialog);
        EXPECT_EQ(!dialog ? none : dialog->visible() ? shown : hidden, step.state);
        EXPECT_EQ(heard(), step.heard);
    }
    EXPECT_THAT(server.requests(), ElementsAre("huodong_mianban()"));
}

TEST_F(Scripts, LargeNumbersMayHaveExponents) {
    server.script("opendialog`Plain`1+1.5e+14+小明1e+14`{\"12e5\": -1.5e+15, \"a1.5e+1\": \"1.5e+167\"}");
    EXPECT_THAT(heard(), ElementsAre("1+150000000000000+小明1e+14{\"12e5\": -1500000000000000, \"a1.5e+1\": \"1.5e+167\"}"))
        << "小明1e may be a player of level 14";
}

TEST_F(Scripts, DialogCommandsWaitForTheMapAndKeepTheirOrder) {
    session.ClientMapchangeComplete = false;
    for (const char* rest : {"Plain`1", "EquipDialog`300", "Plain`fail", "EquipDialog`200"}) server.script("opendialog`"s + rest);
    session.ClientMapchangeComplete = true;
    server.script("opendialog`Plain`2");
    EXPECT_THAT(heard(), IsEmpty());
    commands.Do_delayUIMsg();
    server.script("opendialog`Plain`3");
    EXPECT_THAT(heard(), ElementsAre("1", "200", "2", "3"));

    session.ClientMapchangeComplete = false;
    server.script("opendialog`Plain`4");
    session.SetGameProgress(PROG_LOGIN);
    commands.Do_delayUIMsg();
    EXPECT_THAT(heard(), IsEmpty());
}

TEST_F(Scripts, ALineThatSendsTooManyOfThemIsLost) {
    session.ClientMapchangeComplete = false;
    const std::string large = "opendialog`Plain`1`" + std::string(60'000, 'x');
    for (int map = 0; map < 10; ++map, commands.Do_delayUIMsg())
        for (int i = 0; i < 50; ++i) server.script(large);
    EXPECT_EQ(heard().size(), 500u);
    int sent = 0;
    for (; sent < 1000 && TcpSock::getme().connected(); ++sent) server.script(large);
    EXPECT_THAT(sent, testing::AllOf(testing::Gt(50), testing::Lt(1000)));
    commands.Do_delayUIMsg();
    EXPECT_THAT(heard(), IsEmpty());
}

TEST_F(Scripts, ADialogCommandFirstClosesIdleDialogs) {
    dialogs.creategetmeDialog("Plain");
    pass(11s);
    EXPECT_TRUE(dialogs.findDialog("Plain"));
    server.script("opendialog");
    EXPECT_FALSE(dialogs.findDialog("Plain"));
}

TEST_F(Scripts, ModelsClaimCommandsBeforeOrBehindTheWait) {
    const auto model = [](const ScriptMsg& m) { Heard::getme().push_back("model " + m.code); };
    commands.claim({.name = "EquipDialog", .code = "5+", .early = true}, model);
    commands.claim({.name = "Plain", .code = "30", .early = true, .unlessLive = true}, model);
    commands.claim({.name = "Hints"}, model);

    session.ClientMapchangeComplete = false;
    for (const char* rest : {"Hints`1", "EquipDialog`5+12", "EquipDialog`5", "Plain`30"}) server.script("opendialog`"s + rest);
    EXPECT_THAT(heard(), ElementsAre("model 5+12", "model 30"));
    session.ClientMapchangeComplete = true;
    commands.Do_delayUIMsg();
    EXPECT_THAT(dialogs.liveDialogs(), IsEmpty());
    for (const char* rest : {"Plain`1", "Plain`30"}) server.script("opendialog`"s + rest);
    EXPECT_THAT(heard(), ElementsAre("model 1", "1", "30"));
}

TEST_F(Scripts, TheGamesStateGatesCommandsAndShortcuts) {
    bool isOpen = false;
    dialogs.add<Listener<4>>("Gated", {.allow = [&](const ScriptMsg&) { return isOpen; }});
    dialogs.add<Listener<5>>("Card", {.shortcuts = {{.codes = Codes{}, .allow = [&] { return isOpen; }}}});
    for (const char* rest : {"Gated`1", "Card`2"}) server.script("opendialog`"s + rest);
    EXPECT_FALSE(dialogIsShown("Card"));
    isOpen = true;
    for (const char* rest : {"Gated`3", "Card`4"}) server.script("opendialog`"s + rest);
    EXPECT_TRUE(dialogIsShown("Card"));
    EXPECT_THAT(heard(), ElementsAre("2", "3", "4"));
}

TEST_F(Scripts, OnlyWhatNobodyKnowsIsUnknown) {
    dialogs.add<Listener<4>>("Hunt", {.shortcuts = {{.name = "ui_hunt"}}});
    std::vector<std::string> unknown;
    Scope check;
    check.listen(commands.unknown, [&](const ScriptCommand& command) { unknown.emplace_back(command.from(1)); });
    for (const char* rest : {"Nobody`1", "Plain`strange", "Plain`1", "Private`1", "EquipDialog`300", "ui_hunt", "ui_hunt`1"})
        server.script("opendialog`"s + rest);
    EXPECT_THAT(unknown, ElementsAre("Nobody`1", "Plain`strange"));
    EXPECT_TRUE(dialogIsShown("Hunt"));
}

TEST_F(Scripts, AnUnknownNameIsLoggedOnceAndNoFloodOfThem) {
    const TemporaryFolder temporary;
    openLog(temporary.path / "log");
    const auto logged = [&] {
        std::vector<std::string> lines;
        for (const std::string& line : Fields<'\n'>{asText(Folder{temporary.path}.read("log").value())})
            if (const std::size_t at = line.find("unknown"); at != line.npos) lines.push_back(line.substr(at));
        return lines;
    };
    for (const char* command : {"opendialog`Nobody`1", "opendialog`Nobody`2", "opendialog`Plain`strange", "opendialog`Plain`1",
                                "Nobody`1", "Nobody`2", "gettop", ""})
        server.script(command);
    EXPECT_THAT(logged(), ElementsAre("unknown dialog Nobody ", "unknown code Plain`strange ", "unknown verb Nobody "));
    for (int i = 0; i < 1000; ++i) server.script("verb" + std::to_string(i));
    EXPECT_LT(logged().size(), 100u);
}

TEST_F(Scripts, NothingIsRegisteredTwice) {
    commands.claim({.name = "bag", .code = "5+"}, {});
    EXPECT_THROW(commands.claim({.name = "bag"}, {}), std::logic_error);
    EXPECT_THROW(commands.claim({.name = "bag", .code = "5+1"}, {}), std::logic_error);
    EXPECT_THROW(bridge.onVerb("openurl", {}), std::logic_error);
    EXPECT_THROW(dialogs.add<Listener<4>>("Plain"), std::logic_error);
    EXPECT_THROW(dialogs.add<Listener<0>>("Other"), std::logic_error);
    Q8Dialog& plain = *dialogs.creategetmeDialog("Plain");
    plain.onCode(1, &Q8Dialog::Close);
    EXPECT_THROW(plain.onCode(1, &Q8Dialog::Close), std::logic_error);
}

TEST_F(Scripts, OpenWebPagesOnlyAndNotOneAfterTheOther) {
    for (const char* address : {"file:///etc/passwd", "https://example.org/a", "--help", "https://example.org/b"})
        server.script("openurl`"s + address);
    EXPECT_THAT(window.browsed, ElementsAre("https://example.org/a"));
    pass(2s);
    server.script("openurl`https://example.org/c");
    EXPECT_THAT(window.browsed, ElementsAre("https://example.org/a", "https://example.org/c"));
}

TEST_F(Scripts, ANoticeRisesFromItsControlAndEnds) {
    server.script("ShowBtnTips`Plain`4,[12区]%s%n");
    EXPECT_EQ(shownNotice.position(), (Point{650 - 173, 410 - 70}));
    EXPECT_EQ(dynamic_cast<Q8Label&>(*shownNotice.children().back()).text(), "%s%n");
    pass(500ms);
    EXPECT_EQ(shownNotice.alpha(), 1);
    EXPECT_EQ(shownNotice.y(), 410 - 70 - 20);
    pass(1500ms);
    EXPECT_EQ(shownNotice.parent(), nullptr);
}

TEST_F(Scripts, ANoticeFindsAPageInAWindowThatExists) {
    dialogs.add<Listener<4>>("Window", {.pages = {"Page"}});
    server.script("ShowBtnTips`Page`4,none");
    EXPECT_FALSE(dialogs.findDialog("Window"));
    dialogs.creategetmeDialog("Window");
    server.script("ShowBtnTips`Page`4,here");
    server.script("opendialog`Page`1");
    EXPECT_EQ(shownNotice.nowHintStr(), "here");
    EXPECT_THAT(heard(), IsEmpty());
}

TEST_F(Scripts, QuickRepeatsOfANoticeAreDroppedButAtTheUsualPlace) {
    for (const auto& [place, again] : {std::pair{NoticePlace::bottom, false}, {NoticePlace::usual, true}}) {
        setServerGlobalStringMsg("full", place);
        shownNotice.setValue("other");
        pass(1400ms);
        setServerGlobalStringMsg("full", place);
        EXPECT_EQ(shownNotice.nowHintStr(), again ? "full" : "other");
        pass(3s);
    }
}

TEST_F(Scripts, ANoticeThatHasFadedCanBeReadAgain) {
    notice("full");
    pass(1800ms);
    EXPECT_GT(shownNotice.alpha(), 0.5f);
    notice("full");
    pass(100ms);
    EXPECT_LT(shownNotice.alpha(), 0.5f) << "it can still be read, and goes on";
    pass(100ms);
    notice("full");
    pass(500ms);
    EXPECT_EQ(shownNotice.alpha(), 1);
}

TEST_F(Scripts, ATickerEndsOnceAndItsOwnerHasTheLastWord) {
    for (const int seconds : {-1, 0, 2}) {
        Q8Label label;
        int ends = 0;
        LeftTimeTicker ticker{label, {.finishedText = "已结束", .finishInvisible = true}, [&] {
                                  EXPECT_THAT(label.text(), HasSubstr("已结束"));
                                  ++ends, label.setText("mine");
                              }};
        ticker.start(seconds);
        pass(5s);
        EXPECT_EQ(ends, 1);
        EXPECT_EQ(label.text(), "mine");
        EXPECT_EQ(label.visible(), seconds <= 0) << "a start shows the label, whatever is left";
    }
}

TEST_F(Scripts, ATickersOwnerMayEndItInItsLastCall) {
    Q8Label label;
    std::unique_ptr<LeftTimeTicker> ticker;
    const auto last = [&, words = std::string(40, 'x')] {
        ticker.reset();
        label.setText(words);
    };
    ticker = std::make_unique<LeftTimeTicker>(label, LeftTimeTicker::Style{}, last);
    ticker->start(1);
    pass(2s);
    EXPECT_EQ(label.text(), std::string(40, 'x'));
}

TEST_F(Scripts, ATickerWritesTheSecondsLeft) {
    Q8Label label;
    LeftTimeTicker hero{label, {.suffix = "后复活", .format = TimerFormat::FORMAT_MS_NON_COLON}};
    hero.start(67);
    pass(2s);
    EXPECT_THAT(label.text(), testing::EndsWith(">01分05秒后复活</font>"));
}
