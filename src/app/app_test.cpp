#include "app/Device.h"
#include "app/Game.h"
#include "app/Morv_Main.h"
#include "app/TestClient.h"
#include "engine/component/MaskedWords.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/alertdialogmanager.h"
#include "engine/config/BdfManager.h"
#include "engine/display/AssetManager.h"
#include "engine/display/findText.h"
#include "engine/runtime/SystemUtil.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/records.h"
#include "game/creatures/sounds.h"
#include "game/hud/chatRecords.h"
#include "game/login/LoginFlow.h"
#include "game/map/TestMap.h"
#include "game/map/gamemap.h"
#include "game/script/orders.h"
#include "game/settings/records.h"
#include "server/Realm.h"
#include "ui/hud/control.h"

#include <gmock/gmock.h>

#include <fstream>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

using Names = std::vector<std::string>;

struct Probe : Q8Dialog, One<Probe> {
    Probe() : Q8Dialog(TestScreen::layout(R"({"id": 1, "type": "edit", "rect": "0,0,200,40"})", R"("rect": "0,0,300,200",)")) {}
    void update() override { updated(); }
    Signal<> updated;
};

struct OfTheRole : One<OfTheRole, Lifetime::role> {};

Progress progress() { return Session::getme().progress(); }
void changeMap(TestClient& game, int map) { game.server.push(TestMap::record(map, {8, 50})); }

TEST(Frame, KeepsItsOrder) {
    TestClient game;
    if (game.stage.boFreeDraw) game.frame(); // so that the next frame handles messages

    Names order;
    const auto note = [&](const char* what) { return [&order, what](auto&&...) { order.push_back(what); }; };
    struct Closed {
        std::function<void()> note;
        ~Closed() { note(); }
    };
    struct Drawn : Container {
        std::function<void()> note;
        void draw(Painter&, const Inherited&) const override { note(); }
    } drawn;
    drawn.note = note("drawing");
    game.stage.root.addChild(drawn);

    // These are registered in the reverse of the expected order.
    const Scope scope;
    Leftovers::getme().keep(std::shared_ptr<Closed>{new Closed{note("destruction")}});
    scope.everyFrame([&] { order.push_back("timer"); });
    scope.listen(Probe::getme().updated, note("dialog"));
    MsgProc::getme().on(scope, [&](const stQuestScriptDataDecoder&) { order.push_back("message"); });
    scope.after(0ms, [&] { order.push_back("delay"); });
    Jobs::getme().run(
        scope, "probe", [] { return 0; }, note("worker"));
    scope.listen(TcpSock::getme().arrived, note("socket"));
    game.socket.arrive(FrameWriter{}.frame(stQuestScriptDataDecoder{.str = "nothing"}));

    game.frame();
    EXPECT_THAT(order, ElementsAre("socket", "worker", "delay", "message", "dialog", "timer", "destruction", "drawing"));
}

TEST(TopUp, BringsTheWindowsThatInviteToItUpToDateOnce) {
    for (const auto& [dialog, question] : {std::pair{"QuanMinJingCai", "JingCaiClientOpen()"},
                                           {"RedPacketDialog", "RedPacketOpen()"},
                                           {"vipDialog", "VIP_OpenPlane()"}}) {
        TestClient game;
        openDialog(dialog);
        game.pass(1s);
        game.server.forget();
        CreatureFeature look = MainPlayer::getme().toldFeature();
        look.vipLvl = 1 << 8; // level 2
        for (int told = 0; told < 2; ++told) MainPlayer::getme().featureChanged(look);
        EXPECT_THAT(game.requests(), ElementsAre(question));
    }
}

TEST(OpeningDoor, StaysOpenUntilTheLoginScreenStands) {
    TestClient game{PROG_LOGIN, TestClient::theTest, Platform::android};
    const auto& layer = game.stage.TopBGLayer.children();
    std::set<TextureRef> pictures;
    for (int frames = 0; frames < 100; ++frames, game.frame(), game.clock.pass(20ms)) {
        ASSERT_EQ(layer.size(), 1u);
        pictures.insert(dynamic_cast<const Image&>(*layer.front()).texture());
    }
    EXPECT_EQ(pictures.size(), 6u);
    game.native.channel.report("onInit", R"({"code": 1})");
    game.pass(OpeningDoor::openingTime + 100ms);
    EXPECT_EQ(progress(), PROG_LOGIN);
    EXPECT_TRUE(layer.empty());
    const auto soundName = [](const auto& effect) { return effect.first; };
    EXPECT_EQ(std::ranges::count(game.sounds.effects, "bgsound_openDoor", soundName), 1);
}

TEST(OtherWorlds, ArePlayableWithItemsAndMapsOfTheirOwn) {
    namespace fs = std::filesystem;
    const TemporaryFolder other;
    const auto write = [&](const char* table, const char* text) { std::ofstream{other.path / "assets/config" / table} << text; };
    fs::create_directories(other.path / "assets/config");
    write("mydb_item_base_tbl.txt", "id\tname\n900001\t玉簪\n");
    write("worldmap.xml", R"(<worldmap><map id="7" name="东海" fileid="7" /></worldmap>)"); // a map without a local file
    for (const char* folder : {".", "assets", "assets/config"})
        for (const fs::directory_entry& entry : fs::directory_iterator{fs::absolute(TestDevice::sampleWorld) / folder})
            if (const fs::path link = other.path / folder / entry.path().filename(); !fs::exists(link))
                fs::create_symlink(entry.path(), link);

    setenv("WORLD", other.path.c_str(), 1);
    TestClient game{PROG_GAME, TestClient::sampleServer};
    unsetenv("WORLD");
    game.pass(1s);
    game.expectError("the table of items lacks");
    EXPECT_EQ(progress(), PROG_GAME);
}

TEST(ChannelGate, AsksThePlayerWhenThePhonesChannelCannotStart) {
    TestClient game{PROG_LOGIN, TestClient::theTest, Platform::android};
    const auto& calls = game.native.channel.calls;
    const auto answer = [&](const char* told) { game.native.channel.report("onInit", told), game.pass(100ms); };
    answer(R"({"code": 0, "msg": "no network"})");
    EXPECT_EQ(progress(), PROG_LOADING);
    alertdialogmanager::getme().ok();
    EXPECT_THAT(calls, ElementsAre("init()", "init()"));
    answer(R"({"code": 1})");
    answer(R"({"code": 1})");
    EXPECT_EQ(progress(), PROG_LOGIN);
    EXPECT_EQ(std::ranges::count(calls, "login()"), 1) << "unasked";
}

TEST(Launching, AChannelThatComesFirstIsStartedOnceForAll) {
    struct : FailOnErrors, TestScreen {
        void frame() override { Morv_Main::getme().frame(); }
    } phone;
    phone.native.platform.system = Platform::android;
    const TemporaryFolder package;
    DataFolder{package.path}.write("start.hbd", asBytes("0,1"));
    Files::getme().assets = Files::getme().assets.with({{"start.hbd", package.path / "start.hbd"}});
    const auto question = [&] { return findText(phone.stage.root, "渠道初始化失败"); };

    Morv_Main::getme().launch();
    phone.pass(5s);
    for (int tries = 1; tries <= 2; ++tries) {
        EXPECT_EQ(phone.native.channel.calls.size(), std::size_t(tries));
        phone.native.channel.report("onInit", R"({"code": 0, "msg": "no network"})");
        phone.pass(1s);
        ASSERT_TRUE(question()) << "also when the next failure comes at once";
        const Rect again = findText(phone.stage.root, "确  定")->boundsIn(phone.stage.root);
        phone.tap(Point{again.x + again.width / 2, again.y + again.height / 2});
    }
    EXPECT_EQ(progress(), PROG_LOADING);
    phone.native.channel.report("onInit", R"({"code": 1})");
    phone.pass(1s);
    EXPECT_EQ(progress(), PROG_LOGIN);
    EXPECT_EQ(std::ranges::count(phone.native.channel.calls, "init()"), 3);
}

TEST(Frame, IsNotShownInAMinimisedWindow) {
    TestClient game;
    for (const bool minimised : {true, false}) {
        game.window.minimised = minimised;
        game.window.shown = 0;
        game.frame();
        EXPECT_EQ(game.window.shown, minimised ? 0 : 1);
    }
}

TEST(Frame, SlowsDownWhileThePlayerRests) {
    TestClient game;
    const auto fpsAfter = [&](Milliseconds time) { return game.clock.pass(time), game.pass(40ms), Morv_Main::getme().fps(); };
    EXPECT_EQ(fpsAfter(1min), 60) << "nothing has been touched yet";
    const Point joystick = placeToTap("control", 19);
    game.window.input({.phase = TouchReport::began, .x = joystick.x, .y = joystick.y});
    EXPECT_EQ(fpsAfter(1min), 60) << "the thumb is still down";
    game.window.input({.phase = TouchReport::ended});
    EXPECT_EQ(fpsAfter(19s), 60);
    EXPECT_EQ(fpsAfter(1s), 30);
    game.key(Key::f5);
    EXPECT_EQ(fpsAfter(0s), 60);
    game.server.push(stUserSettingsEndecoder{.boFps = true});
    EXPECT_EQ(fpsAfter(0s), 30) << "the player wants it so";
}

TEST(Music, FollowsTheSettingsWheneverTheyCome) {
    TestClient game;
    EXPECT_EQ(game.sounds.music, "");
    for (const bool on : {true, false}) {
        game.server.push(stUserSettingsEndecoder{.boBGMusic = on});
        EXPECT_EQ(game.sounds.music, on ? "bgsound_town" : "");
    }
}

TEST(Progress, EachChangeLeavesItsScreens) {
    using Change = void (*)(TestClient&);
    const Change onToRoles =
                     [](TestClient&game) {
                         game.goOnTo(PROG_SELCHAR), game.pass(1s); /* the screens slide */
                     },
                 onToMap = [](TestClient&game) { game.goOnTo(PROG_LOADMAP); },
                 onToGame = [](TestClient&game) { game.goOnTo(PROG_GAME); },
                 leave = [](TestClient&) { LoginFlow::getme().toSelectServer(); },
                 nextMap = [](TestClient&game) { changeMap(game, TestMap::field); },
                 lose = [](TestClient&game) { game.realm().scenario.gone = true, game.pass(6s); },
                 comeBack =
                     [](TestClient&game) {
                         game.realm().scenario.gone = false;
                         game.passUntil([] { return progress() == PROG_GAME; });
                     },
                 giveUp = [](TestClient&game) { game.passUntil([] { return !Session::getme().isReconnect; }); },
                 beRefused = [](TestClient&game) {
                     game.realm().scenario.gameLoginCode = -9;
                     game.passUntil([] { return progress() == PROG_LOGIN; });
                     game.realm().scenario.gameLoginCode = 0;
                 };
    const Names login{"NewselectserverDialog"}, roles{"selectrole"}, loading{"loadmap"}, hud{"control"};
    const Names playing{"control", "BossSkip"};
    const Change open = [](TestClient& game) { game.script("opendialog`BossSkip`1`600"); };

    // Each case begins where the previous one has ended.
    const struct {
        const char* name;
        Change change;
        Progress progress;
        const Names& screens;
        bool busy = false;
    } steps[]{
        {"the start", [](TestClient& game) { game.pass(OpeningDoor::openingTime); }, PROG_LOGIN, login},
        {"account accepted", onToRoles, PROG_SELCHAR, roles},
        {"back from the roles", leave, PROG_LOGIN, login},
        {"role accepted", onToMap, PROG_LOADMAP, loading},
        {"game login refused", beRefused, PROG_LOGIN, login},
        {"map drawn", onToGame, PROG_GAME, hud},
        {"a dialog", open, PROG_GAME, playing},
        {"an attempt of a re-login", lose, PROG_LOGIN, playing, true},
        {"re-login to the same map", comeBack, PROG_GAME, playing},
        {"map change", nextMap, PROG_LOADMAP, loading},
        {"next map drawn", onToGame, PROG_GAME, hud},
        {"a dialog again", open, PROG_GAME, playing},
        {"return to the login", leave, PROG_LOGIN, login},
        {"in once more", onToGame, PROG_GAME, hud},
        {"another loss", lose, PROG_LOGIN, hud, true},
        {"giving up", giveUp, PROG_LOGIN, login},
    };
    TestClient game{PROG_LOGIN, TestClient::sampleServer};
    for (const auto& step : steps) {
        SCOPED_TRACE(step.name);
        step.change(game);
        ASSERT_EQ(progress(), step.progress);
        EXPECT_EQ(namesOfDialogsOnScreen(), step.screens);
        EXPECT_EQ(Game::getme().notices().busy(), step.busy);
        EXPECT_EQ(game.stage.background.children().size(), &step.screens == &login || &step.screens == &roles);
        EXPECT_EQ(game.stage.TopBGLayer.children().size(), &step.screens == &loading);
    }
    EXPECT_EQ(MaskedWords::getme().mask("卖外挂"), "卖*");
}

TEST(Progress, AReturnToTheLoginEndsTheRole) {
    TestClient game;
    OfTheRole::getme();
    Probe::getme(); // creates it hidden
    game.script("opendialog`BossSkip`1`1");
    LoginFlow::getme().toSelectServer();
    EXPECT_FALSE(OfTheRole::live() || Probe::live() || hud::control::live() || gamemap::live());
    EXPECT_EQ(game.sounds.music, "bgsound_login");

    game.goOnTo(PROG_GAME);
    game.pass(2s);
    EXPECT_THAT(game.requests(), testing::Not(testing::Contains("BZJ_EnterOtherFuBen()")));
}

TEST(Progress, AReLoginToAnotherMapClosesTheDialogs) {
    TestClient game;
    game.script("opendialog`BossSkip`1`600");
    TestMap::relogin();
    game.script("opendialog`BossSkip`1`700"); // before the server has named the map
    changeMap(game, TestMap::field);
    TestMap::finishLoading(game);
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre("control"));
    game.pass(1s);
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre("control", "BossSkip"));
}

TEST(Progress, OnTheWayBackACountsRequestWaitsAndThePlayersIsRefused) {
    for (const bool toTheSameMap : {true, false}) {
        TestClient game{PROG_GAME, TestClient::sampleServer};
        const auto transfers = [&] { return std::ranges::count(game.requests(), "BZJ_EnterOtherFuBen()"); };
        game.script("opendialog`BossSkip`1`8");
        game.realm().scenario.gone = true;
        game.pass(6s);
        game.tap("BossSkip", 5);
        EXPECT_EQ(shownNotice(), "正在重新连接,请稍后再试");
        EXPECT_TRUE(dialogIsShown("BossSkip"));
        {
            const Window::Hearing tap{game.window};
            openDialog("ZunGuiTeQuan");
        }
        game.pass(3s);
        EXPECT_FALSE(dialogIsShown("BossSkip"));

        if (!toTheSameMap) game.realm().roles.front().place = {TestMap::field, {10, 50}};
        game.realm().scenario.gone = false;
        game.passUntil([] { return progress() == PROG_GAME; });
        EXPECT_EQ(transfers(), 0);
        game.pass(1s);
        EXPECT_EQ(transfers(), toTheSameMap);
        EXPECT_EQ(std::ranges::count(game.requests(), "ZGTQ_Open()"), toTheSameMap)
            << "a window that was opened meanwhile asks then";
    }
}

TEST(Progress, AWindowThatThePlayerCannotOpenAgainOutlivesARefusal) {
    constexpr std::pair<const char*, int> windows[] = {{"DengJiLiBao", 5}, {"KuaFuZhanChangJieshu", 8}};
    for (const auto& [name, button] : windows) {
        TestClient game{PROG_GAME, TestClient::sampleServer};
        order("Shot", name);
        game.pass(1s);
        game.realm().scenario.gone = true;
        game.pass(100ms);
        game.tap(name, button);
        EXPECT_TRUE(dialogIsShown(name)) << name;
    }
}

TEST(Progress, WhatACountHasAskedForOnADeadLineIsAskedForAgain) {
    constexpr std::pair<const char*, const char*> counts[] = {
        {R"(DengJiLiBao`1`{"lv": 40, "item": []})", "LevelGiftGet()"},
        {R"(KuaFuZhanChangJieshu`1`{"addexp": 1, "point": 1, "status": 1, "rewardcnt": 1, "itemtab": []})", "GetCrossReward()"},
        {"DravelGu`11", "DVG_TuiChu()"},
        {"HeroOpenDialog`1`1,0", "firstGenHero()"}};
    for (const auto& [command, request] : counts) {
        TestClient game;
        const auto isAskedFor = [&, request = request] { return std::ranges::count(game.requests(), request) > 0; };
        game.script(formatText("opendialog`%s", command));
        game.passUntil(isAskedFor);
        game.server.close();
        game.server.forget();
        game.comeBack();
        EXPECT_TRUE(isAskedFor()) << request;
    }
}

TEST(Progress, AListedDialogOutlivesTheMapWhileItIsShown) {
    TestClient game;
    const_cast<std::string&>(text("changmapDialogs", 1)) = "other,test";
    Probe::getme().show();
    changeMap(game, TestMap::field);
    TestMap::finishLoading(game);
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre("control", "test"));

    Probe::getme().hide();
    changeMap(game, TestMap::town);
    EXPECT_FALSE(Probe::live());
}

TEST(Progress, AMapChangeDropsQuestionsButNotTheLoginsOwn) {
    TestClient game;
    alertdialogmanager& alerts = alertdialogmanager::getme();
    const auto answer = [] { order("Answered"); };
    Probe::getme().confirm("shown", answer);
    alerts.setAlertDialog({.content = "queued", .twoBtnFun = answer});
    alerts.setAlertDialog({.content = "news"});
    LoginFlow::getme().alerted({.text = "lost", .leadsToLogin = true});
    changeMap(game, TestMap::field);

    Names left;
    for (; alerts.shown(); alerts.ok()) left.push_back(alerts.shown()->content);
    EXPECT_THAT(left, ElementsAre("news", "lost"));
    EXPECT_THAT(game.requests(), testing::Not(testing::Contains("Answered()")));
}

TEST(Progress, ACastleMapsScriptIsAskedBeforeTheFirstStep) {
    TestClient game;
    changeMap(game, 1002);
    EXPECT_THAT(game.requests(), ElementsAre("HalvardMapChange()"));
    EXPECT_THAT(game.server.sentIds(), ElementsAre(stQuestClientDataEncoder::value, AvaterMoveEncoder::value));
}

TEST(Progress, TheStageIsReadyOnceForTheMapThatStays) {
    TestClient game;
    const auto told = [&] { return game.server.sent<AvaterStageReadyEncoder>().size(); };
    changeMap(game, TestMap::field);
    TestMap::finishLoading(game);
    game.pass(Game::stageReadyAfter - 20ms);

    changeMap(game, TestMap::cave);
    game.script("opendialog`BossSkip`1`60");
    TestMap::finishLoading(game);
    EXPECT_EQ(told(), 0u);
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre("control"));

    game.pass(Game::stageReadyAfter);
    EXPECT_EQ(told(), 1u);
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre("control", "BossSkip"));
}

TEST(Progress, AMapChangeWaitsForNoPicture) {
    TestClient game;
    game.pass(AtlasHandle::usualStay + 1s);
    Names decoded;
    const Scope scope;
    scope.listen(AssetManager::getme().textureAdded, [&](std::string_view atlas) { decoded.emplace_back(atlas); });
    changeMap(game, TestMap::field);
    EXPECT_EQ(decoded, Names{});
    EXPECT_EQ(game.stage.TopBGLayer.bounds().width, game.stage.StageWidth) << "the loading screen has its picture at once";
}

TEST(Progress, AMapThatFailsIsToldAboveTheLoadingScreen) {
    TestClient game;
    game.expectError("7777");
    changeMap(game, 7777);
    game.passUntil([] { return dialogOnScreen("alertdialog"); });
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre("loadmap", "alertdialog"));
    game.tap("alertdialog", 6);
    EXPECT_TRUE(MapLoader::getme().boIsChangeMap());

    game.passUntil([] { return dialogOnScreen("alertdialog"); });
    changeMap(game, TestMap::town);
    TestMap::finishLoading(game);
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre("control"));
}

TEST(Progress, ALostLineIsToldAndLeadsBackToTheLogin) {
    TestClient game;
    game.server.push(ChatMessageEnDecoder{.btChatType = ChatMessageEnDecoder::CHAT_TYPE_CENTER, .szChatMsg = "强制断线"});
    game.server.close();
    ASSERT_TRUE(alertdialogmanager::getme().shown());
    EXPECT_EQ(alertdialogmanager::getme().shown()->content, "强制断线\n与服务器断开连接");
    game.tap("alertdialog", 6);
    EXPECT_EQ(progress(), PROG_LOGIN);
}

TEST(Keys, BackClosesWhatIsOnTopAndThenAsks) {
    TestClient game;
    Probe::getme().show();
    game.key(Key::escape);
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre("control"));

    game.key(Key::back);
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre("control", "alertdialog"));
    game.key(Key::back);
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre("control"));

    game.key(Key::back);
    game.tap("alertdialog", 6);
    EXPECT_EQ(progress(), PROG_LOGIN);
}

TEST(Keys, BackDoesNothingWhileAMapLoads) {
    TestClient game{PROG_LOADMAP};
    game.key(Key::back);
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre("loadmap"));
}

TEST(Keys, BackLeavesWindowsWhoseCloseButtonIsTheirLayouts) {
    TestClient game;
    for (const char* name : {"RedPacketDialog", "XianShiHuoDong", "GuildEditDialog", "guildalertDialog"}) {
        openDialog(name);
        game.pass(100ms);
        ASSERT_TRUE(dialogIsShown(name)) << name;
        game.key(Key::back);
        EXPECT_FALSE(dialogIsShown(name)) << name;
    }
}

TEST(Keys, BackTwiceClosesATalkThatSlidesOutAndThenTheWindowBelow) {
    TestClient game;
    Probe::getme().show();
    openDialog("npcdialog");
    game.pass(1s);
    game.key(Key::back);
    game.pass(50ms);
    game.key(Key::back);
    game.pass(1s);
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre("control"));
}

TEST(Keys, DoNothingElseWhileThePlayerTypes) {
    TestClient game;
    Probe::getme().show();
    Probe::getme().get<Q8Edit>(1).makeFocus();
    game.key(Key::o);
    game.key(Key::escape); // ends the typing
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre("control", "test"));
}

TEST(Window, MusicPausesInTheBackground) {
    TestClient game{PROG_LOGIN};
    game.window.focus(false);
    EXPECT_EQ(game.sounds.music, "");
    game.window.focus(true);
    EXPECT_EQ(game.sounds.music, "bgsound_login");
}

TEST(Window, NoSoundStartsInTheBackground) {
    TestClient game;
    const auto playsAButton = [&] {
        game.sounds.effects.clear();
        playActiveSound();
        return !game.sounds.effects.empty();
    };
    for (const bool withMusic : {true, false}) {
        game.server.push(stUserSettingsEndecoder{.boBGMusic = withMusic, .boEfMusic = true});
        game.window.focus(false);
        gamemap::getme().playBgSound(); // as after a change of map
        EXPECT_EQ(game.sounds.music, "");
        EXPECT_FALSE(playsAButton());
        game.window.focus(true);
        EXPECT_EQ(game.sounds.music, withMusic ? "bgsound_town" : "");
        EXPECT_TRUE(playsAButton());
    }
}

TEST(Start, NamesWhatItCannotDoWithout) {
    const std::string textures = SystemUtil::platformAsset("textures/");
    const std::pair<std::string, bool> cases[]{{"assets/config", true},
                                               {textures + "ui_base.vmpk", true},
                                               {textures + "ui_login.vmpk", true},
                                               {textures + "background.jpg", false},
                                               {textures + "login_dlbg.vmpk", false}};
    const TemporaryFolder world;
    copy(TestDevice::sampleWorld, world.path, std::filesystem::copy_options::recursive);
    for (const auto& [missing, fatal] : cases) {
        SCOPED_TRACE(missing);
        rename(world.path / missing, world.path / "aside");
        TestDevice device{world.path};
        const auto start = [] { Morv_Main::getme().start(); };
        if (fatal) EXPECT_THAT(start, testing::ThrowsMessage<std::runtime_error>(HasSubstr(world.path / missing)));
        else start();
        EXPECT_EQ(progress(), fatal ? PROG_LOADING : PROG_LOGIN);
        rename(world.path / "aside", world.path / missing);
    }
}

TEST(Start, DrawsAndPlaysNothingWhileAPhoneHasTheGameInTheBackground) {
    TestDevice device;
    device.native.platform.system = Platform::android;
    Morv_Main& program = Morv_Main::getme();
    device.window.focus(false);
    program.start();
    program.frame();
    EXPECT_EQ(device.window.shown, 0);
    EXPECT_TRUE(device.sounds.effects.empty() && device.sounds.music.empty());
    device.window.focus(true);
    program.frame();
    EXPECT_EQ(device.window.shown, 1);
}

TEST(Start, TakesOnlyAWholeServerAddress) {
    const auto parse = [](std::string address) {
        std::string name = "--server";
        return LaunchOptions::parse(std::array{name.data(), address.data()});
    };
    EXPECT_EQ(parse("game.example:8002").server->host, "game.example");
    EXPECT_EQ(parse("game.example:8002").server->port, 8002);
    for (const char* faulty : {"game.example", "8002", ":8002", "a:", "a:0", "a:65536", "a:80x"})
        EXPECT_THROW(parse(faulty), std::invalid_argument) << faulty;
}

}
