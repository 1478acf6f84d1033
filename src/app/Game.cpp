/*
 * Exchanges the screens when the session's progress changes. `turnTo` picks the step for the new
 * progress, and the steps share the backdrop, which login, role selection and map loading replace
 * and the game removes. While the client reconnects, the steps for login and role selection do
 * nothing, so the player keeps the screen of the map. `stageReady` completes the entry into a map
 * a little later, and `onBack` handles the back key.
 */
#include "app/Game.h"

#include "app/onScreen.h"
#include "engine/component/MaskedWords.h"
#include "engine/component/Q8UIManager.h"
#include "engine/component/alertdialogmanager.h"
#include "engine/config/BdfManager.h"
#include "engine/display/AssetManager.h"
#include "engine/display/Stage.h"
#include "engine/runtime/Sounds.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/deviceInfo.h"
#include "engine/runtime/log.h"
#include "game/login/LoginFlow.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/script/DialogCommands.h"
#include "game/script/orders.h"
#include "game/sdk/PushNotifications.h"
#include "ui/hud/control.h"
#include "ui/login/NewselectserverDialog.h"
#include "ui/login/loadmap.h"
#include "ui/login/selectrole.h"

namespace {

constexpr int castleMaps[] = {1002, 1006}; // the client must tell the server's script when the player enters them

// The picture behind the loading screen. It takes long to load, so it is loaded in advance and kept.
struct LoadingPicture : One<LoadingPicture, Lifetime::role> {
    const AtlasHandle atlas = AssetManager::getme().loadTextureFromVmpk(backgroundPath("ui_bgimg"));
};

// Empty texts are left out, so the result holds up to eight patterns.
std::vector<std::string> maskingWords() {
    std::vector<std::string> patterns;
    for (int index = 0; index < 8; ++index)
        if (const std::string& pattern = text("maskingword", index); !pattern.empty()) patterns.push_back(pattern);
    return patterns;
}

// A dialog without an entry has no rules, so the answer for it is false.
bool hasRule(const Q8Dialog& dialog, bool DialogRules::*rule) { return dialog.entry() && dialog.entry()->rules.*rule; }

void closeLoginScreens() {
    for (Q8Dialog* dialog : Q8UIManager::getme().liveDialogs())
        if (hasRule(*dialog, &DialogRules::endsWithLogin)) dialog->Close();
}

// Dialogs without a parent stay: they haven't been shown yet, but may already hold the server's data.
void closeDialogsOfTheOldMap() {
    const std::vector<std::string> stayIfShown = textList("changmapDialogs", 1);
    for (Q8Dialog* dialog : Q8UIManager::getme().liveDialogs()) {
        if (dialog->parent() != &Stage::getme().UIRoot || hasRule(*dialog, &DialogRules::outlivesMap)) continue;
        // Being in the list helps a dialog only while it is visible. A hidden one under `UIRoot`
        // is closed even if it is listed.
        if (!dialog->visible() || !std::ranges::count(stayIfShown, dialog->DialogName())) dialog->Close();
    }
}

}

Game::Game() {
    scope.listen(session.progressChanged, [this](Progress now) { guarded("change of progress", [&] { turnTo(now); }); });
    scope.listen(MapLoader::getme().entering, [](const MapLoader::Record& map) {
        if (std::ranges::count(castleMaps, map.location.mapid)) ask(ThisMap::getme(), "HalvardMapChange");
    });
}

void Game::turnTo(Progress now) {
    // Otherwise a player who leaves the game within 500 ms of entering would still trigger
    // `stageReady`, which would report a stage that is no longer shown and set
    // `ClientMapchangeComplete`.
    stageReadyStep.stop();
    switch (now) {
    case PROG_LOADING: return;
    case PROG_LOGIN: return toLogin();
    case PROG_SELCHAR: return toRoleSelection();
    case PROG_LOADMAP: return toMapLoading();
    case PROG_GAME: return toGame();
    }
}

void Game::toLogin() {
    if (session.isReconnect) return;
    if (gamemap::live()) Sounds::getme().removeAllSound();
    Sounds::getme().PlayBGSound("bgsound_login");
    session.ClientMapchangeComplete = false;
    // This comes before the login dialog is shown, and it also ends `LoadingPicture`, which has
    // the role's lifetime. `toRoleSelection` creates that anew.
    Client::current().end(Lifetime::role);
    login::NewselectserverDialog::getme().show();
    backdrop.emplace(AssetManager::getme().loadNow(backgroundPath("login_dlbg")), Stage::getme().background).letCloudsDrift();
    MapLoader::getme().Exit(); // last, because it drops all pictures that nothing shows
}

void Game::toRoleSelection() {
    if (session.isReconnect) return;
    backdrop.emplace(AssetManager::getme().loadNow(backgroundPath("login_dlbgc")), Stage::getme().background);
    // Creating the object starts the loading, so the picture can arrive while the player chooses a
    // role. `toMapLoading` then uses its atlas.
    LoadingPicture::getme();
    MaskedWords::getme().setFilterText(maskingWords());
    login::showRoleScreen();
}

void Game::toMapLoading() {
    closeLoginScreens();
    // The login screens are closed by now in either case. A reconnect that leads to another map
    // goes on and takes all the steps below.
    if (session.isReconnect && !MapLoader::getme().boIsChangeMap()) return; // a re-login to the same map changes no screen
    closeDialogsOfTheOldMap();
    alertdialogmanager::getme().dropQuestions();
    login::loadmap::getme().startloading();
    backdrop.emplace(LoadingPicture::getme().atlas, Stage::getme().TopBGLayer);
    // Hides the HUD only if it exists, without creating it. `toGame` creates it if necessary and
    // shows it.
    if (hud::control* hud = hud::control::live()) hud->hide();
}

void Game::toGame() {
    hud::control::getme().show();
    if (login::loadmap* screen = login::loadmap::live()) screen->stoploading();
    backdrop.reset();
    // The timer is kept in a member so that `turnTo` can stop it.
    stageReadyStep = scope.after(stageReadyAfter, [this] { stageReady(); });
    // Only the exact text "false" gives 0. Any other value of the flag gives 1.
    if (!SystemUtil::isIOS()) tryOrder("AndroidXiaoBao", deviceInfo::getBundleInfo("PART_PCK_FLAG") == "false" ? 0 : 1);
}

void Game::stageReady() {
    TcpSock::getme().send(AvaterStageReadyEncoder{});
    // Set before the calls below, so that whatever they cause already finds the change of map
    // complete.
    session.ClientMapchangeComplete = true;
    Questions::getme().goOut();
    DialogCommands::getme().Do_delayUIMsg();
    PushNotifications::getme().sendTokenToGame();
}

void Game::onBack() {
    std::vector<Q8Dialog*> shown = dialogsOnScreen();
    std::erase_if(shown, [](const Q8Dialog* dialog) { return dialog->isclosing; }); // the key then acts on the dialog behind them
    // The topmost dialog gets the key first. If its `back` returns false, or no dialog is shown,
    // the question about returning to the login screen follows, but only in the game.
    if ((!shown.empty() && shown.back()->back()) || session.progress() != PROG_GAME) return;
    alertdialogmanager::setAlertDialog(hud::control::getme(), {.content = "是否返回登录界面",
                                                               .oneBtnName = "确 定",
                                                               .oneBtnFun = [] { LoginFlow::getme().toSelectServer(); },
                                                               .twoBtnName = "取 消"});
}
