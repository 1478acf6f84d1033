/*
 * Keeps the HUD's state for one role and derives from it what is on screen. Changes to the player,
 * the bar, the icons or the chat dialog emit `shownChanged`, and `shown` then computes the result
 * afresh. A drawn map resets the bar and the icons through `enterMap`; `special_mapUI_Fun` applies
 * the map's configuration row, opens its panels and decides whether the player is in an instance.
 * The marquee and the tip icons are separate small stores with signals of their own.
 */
#include "game/hud/Hud.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/MainPlayer.h"
#include "game/guide/guideManager.h"
#include "game/items/itemLinks.h"
#include "game/login/Session.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/map/mapIds.h"
#include "game/scene/WorldScene.h"
#include "game/script/formats.h"
#include "game/script/orders.h"

namespace hud {

namespace {

// A panel that opens on the maps whose `stMapUiConfig::param` has a 1 at the index `param`.
struct MapPanel {
    std::size_t param;
    std::string_view dialog;
    std::string_view page;
    // `isInstance` marks the player as being in an instance; `asksForInfo` sends the map's request
    // from `infoRequests`, if it has one.
    bool isInstance, asksForInfo;
};
// Each row is tested on its own, so one map can open several panels. The last row names no dialog
// and serves for its request.
constexpr MapPanel mapPanels[] = {
    {6, "ActRankInfoDialog", "", false, false}, // the server sends this ranking without a request
    {7, "ActRankInfoDialog", "", false, true},
    {16, "DravelGu", "", true, true},
    {15, "ChuangTianGuanXinXi", "", true, true},
    {17, "SuoYaoTaXinxi", "", true, true},
    {18, "KuaFuZhanChangXinxi", "", false, true},
    {19, "ShiLianTaxinxi", "", false, true},
    {21, "ShiMuMiGongXinXi", "", true, true},
    {8, "FBInfoDialog", "running", true, true},
    {14, "", "", false, true},
};

struct InfoRequest {
    mapIds::Range maps;
    std::string_view name;
};
constexpr InfoRequest infoRequests[] = {{{1332, 1332}, "HHSH_JinRu_INFO"}, // must precede the next range, which includes it
                                        {{mapIds::event, 1340}, "HHMJ_JinRu_INFO"},
                                        {mapIds::eliteRealms, "JingYingMiJing_Info"},
                                        {mapIds::timeRifts, "ShiKongLieHen_Info"}};

// Without a row, both guild names and titles are shown again.
void setNamePlates(const stMapUiConfig* row) {
    constexpr std::size_t guildSwitch = 11, titleSwitch = 13;
    WorldScene* scene = WorldScene::live();
    if (!scene) return;
    scene->hidePlayerGuild(row && row->param[guildSwitch] == 1);
    scene->hidePlayerHeadTop(row && row->param[titleSwitch] == 1);
}

}

Hud::Hud() {
    MainPlayer& player = MainPlayer::getme();
    // Takes any arguments, so that one listener fits signals with different payloads.
    const auto tell = [this](const auto&...) { shownChanged(); };
    scope.listen(player.levelTold, tell);
    scope.listen(player.m_btGmType.changed, tell);
    scope.listen(iconsOpen.changed, tell);
    scope.listen(bar.changed, tell);
    Q8UIManager& dialogs = Q8UIManager::getme();
    for (Signal<Q8Dialog&>* change : {&dialogs.dialogShown, &dialogs.dialogHidden, &dialogs.dialogClosed})
        scope.listen(*change, [this](const Q8Dialog& dialog) {
            // `shown` drops the chat strip while this dialog is open, so it must be computed
            // again.
            if (dialog.DialogName() == "chatDialog") shownChanged();
        });
    scope.listen(limitedActivity.changed, [this](const LimitedActivity&) { tipsChanged(); });
    guide::guideManager& guide = guide::guideManager::getme();
    // This callback isn't tied to `scope` and can be called after the `Hud` is gone, hence the
    // check of `live`.
    guide.isQuestAreaVisible = [] { return live() && live()->shown().questArea; };
    scope.listen(guide.barWanted, [this](bool mustshow) { changebarpanel(mustshow); });
    scope.listen(MapLoader::getme().drawn, [this] { enterMap(); });
    scope.listen(Session::getme().progressChanged, [this](Progress now) {
        if (now == PROG_GAME) enterGame();
    });
}

Shown Hud::shown() const {
    const MainPlayer& player = MainPlayer::getme();
    Shown shown = whatShows({.map = gamemap::getme().m_nMapID,
                             .row = mapRow,
                             .level = player.level(),
                             .cleanScreenLevel = optionalTextNumber("controlMode", 1),
                             .isGm = player.m_btGmType > 0,
                             .barIsOut = bar != Bar::folded,
                             .iconsOpen = iconsOpen,
                             .questAreaHeld = holds[questArea] > 0,
                             .questButtonHeld = holds[questButton] > 0,
                             .iconsHeld = holds[icons] > 0});
    if (dialogIsShown("chatDialog")) shown.chatStrip = false;
    return shown;
}

// Holds are counted, so two dialogs can hide the same block: when one goes, the count falls from 2
// to 1 and the block stays hidden.
Hud::Hold::Hold(Block block) : block(block), ofThisRole(getme().scope.lifeline()) {
    ++getme().holds[block];
    getme().shownChanged();
}

// A closed dialog keeps its `Hold` until the end of the frame. By then, the `Hud` may be gone.
Hud::Hold::~Hold() {
    // A later role's `Hud` never counted this hold; subtracting it there would make the count
    // negative.
    if (ofThisRole.expired()) return;
    --getme().holds[block];
    getme().shownChanged();
}

void Hud::changebarpanel(bool mustshow) {
    // After a guide, the state goes from `outForGuide` to `out` on the first toggle and to
    // `folded` on the second.
    if (mustshow) bar = Bar::outForGuide;
    else bar = bar == Bar::out ? Bar::folded : Bar::out;
}

// The map

void Hud::enterMap() {
    if (!gamemap::getme().isYZAV_Map() && !guide::guideManager::getme().holdsBar()) bar = Bar::folded;
    // The icons start open on each map, except on those that the text lists, whatever the player
    // chose on the last map.
    iconsOpen = !textHoldsId("hideAppMaps", 1, gamemap::getme().m_nMapID);
    floorName = std::string{};
}

void Hud::enterGame() {
    // Covers entering the game directly on such a map: the instance is marked here, without a row
    // of `mapUi`.
    if (!gamemap::getme().isDVG_Map()) return;
    inInstance = true;
    if (!dialogIsShown("DravelGu")) openDialog("DravelGu"); // opening it again would put it over newer dialogs
    GetMsgFromSev_fb();
}

void Hud::special_mapUI_Fun() {
    const int map = gamemap::getme().m_nMapID;
    const stMapUiConfig* row = mydb_gamecfg::getme().mapUi.find(map);
    if (!row && inInstance) return setNamePlates(mapRow); // in an instance, the last map's row still applies

    mapRow = row;
    // Must be cleared before the loop, which sets it again only if one of this map's panels
    // belongs to an instance.
    inInstance = false;
    setNamePlates(row);
    if (map == mapIds::closedTraining) ask(ThisMap::getme(), "JQBG_INFO");
    if (!row) {
        closeDialog("FBInfoDialog");
        closeDialog("ActRankInfoDialog");
    }
    for (const MapPanel& panel : mapPanels) {
        if (!row || row->param[panel.param] != 1) continue;
        // Uses "or", so that a later panel outside instances can't undo the mark.
        inInstance |= panel.isInstance;
        openDialog(panel.dialog, {.page = std::string{panel.page}});
        if (panel.asksForInfo) GetMsgFromSev_fb();
    }
    shownChanged();
}

void Hud::setUpAnew() {
    // With the mark cleared, a map without a row no longer returns early but drops `mapRow` and
    // closes the panels.
    inInstance = false;
    special_mapUI_Fun();
}

void Hud::leaveInstance() { inInstance = false; }

void Hud::GetMsgFromSev_fb() {
    const int map = gamemap::getme().m_nMapID;
    // The first range that contains the map wins; a map in none of them sends nothing.
    for (const InfoRequest& info : infoRequests)
        if (info.maps.contains(map)) return ask(ThisMap::getme(), info.name);
}

// The marquee

void Hud::broadcast(std::string_view text) {
    constexpr std::size_t mostBroadcasts = 10;
    marquee.push_back(getRealName(items::withItemNames(replaceAll(text, "*", "+"))));
    // With an eleventh text, the oldest one still waiting goes, and ten remain.
    if (marquee.size() > mostBroadcasts) marquee.erase(marquee.begin() + 1); // the first is on screen
    broadcastCame();
}

void Hud::broadcastEnded() {
    // `pop_front` on an empty deque is undefined, so an extra call must do nothing.
    if (!marquee.empty()) marquee.pop_front();
}

// Tip icons

void Hud::setTip(Tip tip, bool waits) {
    tips[tip] = waits;
    tipsChanged();
}

void Hud::setXianShi(int id, int state, int index) {
    // Only the activity on offer can be withdrawn: if 6 has replaced 5, a late withdrawal of 5
    // leaves 6 in place.
    if (state == 1) limitedActivity = LimitedActivity{id, index};
    else if (id == limitedActivity.get().id) limitedActivity = LimitedActivity{};
}

}
