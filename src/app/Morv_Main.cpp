/*
 * Runs the program from the launcher to the game. The constructor creates the features and
 * connects the window's events, `start` loads what the game needs and creates `Game`, and `frame`
 * does the work of one round: input, connection, finished jobs, timers, game, drawing. The events
 * set `isActive` and `lastOperateTime`, which decide whether a frame is drawn and how many come in
 * a second. Features must exist before their listeners are needed, so the order in the constructor
 * and in `start` matters.
 */
#include "app/Morv_Main.h"

#include "app/Game.h"
#include "app/RegistUIComs.h"
#include "engine/component/Keyboard.h"
#include "engine/component/Notch.h"
#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "engine/display/AssetManager.h"
#include "engine/display/Glyphs.h"
#include "engine/display/Stage.h"
#include "engine/network/MsgProc.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/Jobs.h"
#include "engine/runtime/Leftovers.h"
#include "engine/runtime/Platform.h"
#include "engine/runtime/Sounds.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/development.h"
#include "engine/runtime/deviceInfo.h"
#include "game/creatures/creatures.h"
#include "game/login/LoginFlow.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/scene/WorldScene.h"
#include "game/script/LuaScript.h"
#include "game/script/notice.h"
#include "game/sdk/PayInterface.h"
#include "game/sdk/channelSdk.h"
#include "game/sdk/startSdk.h"
#include "game/settings/UserSettings.h"
#include "launcher/Vrell_Mobile.h"
#include "ui/hud/control.h"
#include "ui/login/NewselectserverDialog.h"

#include <thread>

namespace {

std::string texturePath(std::string_view file) { return SystemUtil::platformAsset("textures/") + std::string{file}; }

// Throws with the absolute path, so that the message shows which folder was really searched.
void requireAsset(bool there, std::string_view path) {
    if (there) return;
    const std::filesystem::path place = std::filesystem::absolute(Files::getme().assets.place(path).value());
    throw std::runtime_error(place.string() + " is missing or damaged; --assets names the folder that holds assets/");
}

}

Morv_Main::Morv_Main() {
    Stage::getme();
    LoginFlow::getme();
    LuaScript::getme();
    UserSettings::listenToServer();
    MapLoader::listenToServer();
    startCreatures();
    startScene();
    startSdk();
    RegistUIComs::Register(); // last: the features' listeners must run after those of `startCreatures` and `startScene`

    Window& window = Window::getme();
    if (deviceInfo::hasNotch()) {
        const auto turn = [](bool upsideDown) { Notch::getme().setSide(upsideDown ? Notch::right : Notch::left); };
        scope.listen(window.turned, turn);
        // The listener hears only later turns. This call sets the side for the way the device is
        // held now.
        turn(window.isUpsideDown());
    }
    scope.listen(window.activated, [this] { onActivate(); });
    scope.listen(window.deactivated, [this] { onDeactivate(); });
    scope.listen(window.closed, [this] { wantsToLeave = true; });
    scope.listen(window.touch, [this](TouchReport) { lastOperateTime = Clock::getme().now(); });
    scope.listen(window.keyDown, [this](Key) { lastOperateTime = Clock::getme().now(); });
    // A change of progress while the game is inactive activates it without the wait of 1.5 s that
    // `onDeactivate` allows, provided that `isOnLogin` is still set.
    scope.listen(Session::getme().progressChanged, [this](Progress) {
        if (!isActive) dispatchActive(0ms);
    });
    scope.listen(Keyboard::getme().keyUp, [this](Key key) { onKeyUp(key); });
}

Morv_Main::FirstPacks Morv_Main::loadAssets() {
    const auto load = [](std::string_view pack) { return AssetManager::getme().loadTextureFromVmpk(texturePath(pack)); };
    return {load("ui_base.vmpk"), load("ui_login.vmpk"), load("login_dlbg.vmpk")};
}

void Morv_Main::launch(const StartParameters& known) {
    Vrell_Mobile& launcher = Client::current().put(std::make_unique<Vrell_Mobile>(known));
    // The parameters are only stored here. `start` destroys the launcher, which must not happen
    // while the launcher is still sending this signal.
    scope.listen(launcher.startMain, [this](const StartParameters& given) { launched = given; });
    channelSdk& channel = channelSdk::getme();
    scope.listen(launcher.sdkWanted, [&channel] { channel.init(); });
    scope.listen(channel.sdkinited, [] {
        // The channel may answer when the launcher is already gone, so it is looked up at that
        // moment.
        if (Vrell_Mobile* waiting = Vrell_Mobile::live()) waiting->sdkStarted();
    });
    scope.listen(channel.initFailed, [] {
        if (Vrell_Mobile* waiting = Vrell_Mobile::live()) waiting->sdkFailed();
    });
    // Comes after all the listeners, so that no signal of the launcher is missed.
    launcher.start();
}

void Morv_Main::start(const StartParameters& given) {
    requireAsset(!Files::getme().assets.list("assets/config/").empty(), "assets/config");
    // Without a `cdn`, all three addresses keep their values, even if the other two were given.
    if (!given.cdn.empty()) {
        AssetManager::getme().szRemoteCDNUrl = given.cdn;
        PayInterface::getme().PAYURLSTATIC = given.cashurl;
        Session::getme().POSITIVEURL = given.appurl;
    }

    OpeningDoor::prepare();
    const auto [base, login, scenery] = loadAssets();
    if (mayDraw()) {
        Stage::getme().draw();
        Window::getme().show();
    }
    if (!Glyphs::getme().usable()) throw std::runtime_error("a font with Chinese characters is missing or damaged");
    BdfManager::getme();
    mydb_gamecfg::getme();
    // The door's time runs from its construction, so it is built after the tables have been read.
    // Otherwise their loading would use up the 150 ms of the opening.
    door.emplace();
    // Waits for all three packs, but only the first two are required below. A missing scenery
    // doesn't stop the start.
    for (const AtlasHandle& atlas : {base, login, scenery}) awaitArrival(atlas);
    requireAsset(base.loaded(), texturePath("ui_base.vmpk"));
    requireAsset(login.loaded(), texturePath("ui_login.vmpk"));
    Client::current().release<Vrell_Mobile>(); // until now, the launcher was visible behind the door
    AssetManager::getme().dropUnused();        // the game must not reuse pictures that an update has replaced

    // `Game` must exist before the gate can set the progress, because its listener shows the login
    // screen.
    Game::getme();
    channelGate.emplace([this] {
        Session::getme().SetGameProgress(PROG_LOGIN);
        // The door stays for 6 * 25 ms = 150 ms after the login screen has been called up, then
        // its pictures are released.
        scope.after(OpeningDoor::openingTime, [this] { door.reset(); });
        login::NewselectserverDialog::getme().setOpenDoor();
    });
}

// No frame runs during `start`, so this loop does the part of one that loading needs: it reads the
// window's events, delivers finished jobs and runs the timers. The pause of 1 ms keeps it from
// occupying the processor.
void Morv_Main::awaitArrival(const AtlasHandle& atlas) const {
    for (; !atlas.arrived(); std::this_thread::sleep_for(1ms)) {
        Window::getme().poll();
        Jobs::getme().deliver();
        Timers::getme().runTimers();
        if (mayDraw() && Stage::getme().drawChanges()) Window::getme().show(); // so that the door keeps opening
    }
}

void Morv_Main::frame() {
    // `launched` is emptied before `start` runs, so the game is started once even if `start`
    // throws. The call isn't guarded, so that such an error leaves `frame`.
    if (launched) start(*std::exchange(launched, {}));
    Window& window = Window::getme();
    Stage& stage = Stage::getme();
    Timers& timers = Timers::getme();

    guarded("input", [&] { window.poll(); });
    Platform::getme().deliver();
    guarded("connection", [] { TcpSock::getme().poll(); });
    Jobs::getme().deliver();
    timers.runDelays();

    stage.beginFrame();
    // Until `start` has created `Game`, the rest of the frame serves the launcher alone.
    if (Game::live()) guarded("frame", [this] { work(); });
    timers.runTimers(); // after `work`: a `Countdown` that a message has just started must show its time in this frame
    Leftovers::getme().sweep();

    // Everything above also runs in the background, so the connection and the timers go on while
    // nothing is drawn.
    if (!mayDraw()) return;
    guarded("drawing", [&] {
        if (!drawsOnlyChanges) stage.draw();
        else if (!stage.drawChanges()) return;
        window.show();
    });
}

// A phone forbids drawing in the background.
bool Morv_Main::mayDraw() const { return !Window::getme().isMinimised() && (isActive || SystemUtil::isDesktop()); }

void Morv_Main::work() {
    // Messages are handled only in frames with `boFreeDraw`, and the frame rate is governed only
    // in the others. Creatures and dialogs are updated in both.
    const bool logicFrame = Stage::getme().boFreeDraw;
    if (logicFrame) MsgProc::getme().DoMsg();
    updateCreatures(Clock::getme().now());
    if (!logicFrame) governFrameRate();
    Q8UIManager::getme().updateDialogs();
    if (stagenoticelabel* label = stagenoticelabel::live()) label->update();
}

void Morv_Main::governFrameRate() {
    const Milliseconds now = Clock::getme().now();
    if (!Touches::getme().running().empty()) lastOperateTime = now; // a still finger on the joystick causes no events
    const Milliseconds idleAfter = SystemUtil::isAndroid() ? 30s : 20s;
    // With a last touch at 100 s, an Android client becomes idle just after 130 s, others just
    // after 120 s. While the time is still 0, the client doesn't count as idle.
    const bool isIdle = lastOperateTime > 0ms && now - lastOperateTime > idleAfter;
    frameRate = isIdle || settinginfo().boFps ? FRAMERATEMIN : FRAMERATEMAX;
}

void Morv_Main::awaitNextFrame() {
    // At 60 frames a second, the step is about 16.7 ms. If a frame was due at 100 ms and is done
    // at 110 ms, the next is due at 116.7 ms. If it is done only at 130 ms, the next starts at
    // once, and the lost frames aren't made up for. The first call doesn't sleep either.
    nextFrame = std::max(nextFrame + std::chrono::nanoseconds{1s} / frameRate, std::chrono::steady_clock::now());
    std::this_thread::sleep_until(nextFrame);
}

void Morv_Main::onKeyUp(Key key) {
    if (Game* game = Game::live(); game && (key == Key::back || key == Key::escape)) game->onBack();
    if (!development::isOn) return;
    if (hud::control* hud = hud::control::live(); hud && key == Key::o) hud->setVisible(!hud->visible());
    if (Game::live() && key == Key::f1) openDialog("gallery");
}

void Morv_Main::onActivate() {
    deviceInfo::onResume();
    // Sets the flag and tests its old value in one step, so a repeated activation ends here.
    if (std::exchange(isActive, true)) return; // the music plays already
    Sounds::getme().setActive(true);
    const Session& session = Session::getme();
    // A reconnect passes through the login's progress while the map stays on the screen, so it is
    // tested first and keeps the map's music.
    if (session.progress() == PROG_GAME || session.isReconnect) gamemap::getme().playBgSound();
    else if (session.progress() == PROG_LOGIN || session.progress() == PROG_SELCHAR) Sounds::getme().PlayBGSound("bgsound_login");
}

void Morv_Main::onDeactivate() {
    isActive = false;
    Sounds::getme().setActive(false);
    dispatchActive(1500ms);
}

// The system may not report that the channel's login screen has closed. Then this activates the game.
void Morv_Main::dispatchActive(Milliseconds delay) {
    // Takes the flag away, so that one opening of the channel's login screen leads to at most one
    // activation from here.
    if (!std::exchange(channelSdk::getme().isOnLogin, false)) return;
    scope.after(delay, [this] {
        // Tested again after the delay, because the system may have reported the activation in the
        // meantime.
        if (!isActive) onActivate();
    });
}
