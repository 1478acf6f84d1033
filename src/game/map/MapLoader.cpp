/*
 * Carries a change of map from the server's record to the running game. `begin` ends the old map
 * and announces the new one; `startLoad` then sets off a chain of asynchronous steps: split packs,
 * fetch the archive, load common packs, unpack, and `show`, whose timers lead into the game. The
 * callbacks of these steps go through `forThisLoad`, so `cancel` silences them by raising
 * `loadNumber`. A record that comes during a load is taken over at once if it names the same map,
 * and otherwise stays in `waiting` until the load has finished or failed.
 */
#include "game/map/MapLoader.h"

#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "engine/display/AssetManager.h"
#include "engine/display/PicturePages.h"
#include "engine/display/splitPacks.h"
#include "engine/network/MsgProc.h"
#include "engine/runtime/Jobs.h"
#include "engine/runtime/RequestController.h"
#include "engine/runtime/Sounds.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/log.h"
#include "game/login/Session.h"
#include "game/map/MapPack.h"
#include "game/map/MapRoute.h"
#include "game/map/MapView.h"
#include "game/map/gamemap.h"
#include "game/map/mapIds.h"

namespace {

constexpr std::string_view loadingText = "加载地图资源:", failureText = "地图下载失败,请点击重试";
constexpr std::string_view unlistedText = "地图版本不符,请重启游戏";
constexpr std::string_view unwritableText = "地图无法保存,请检查存储空间后点击重试";
constexpr std::string_view splittingText = "解压资源文件中,此过程不消耗流量:", splitMarker = "temp/presplit.txt";
constexpr std::string_view downloadingText = "下载地图资源:";
// Unpacking fills the loading bar up to `unpackingShare`. A download fills it when the share `fullBarAt` has arrived.
constexpr float unpackingShare = 0.98f, fullBarAt = 0.72f;

// Entering or leaving these maps drops all unused pictures immediately.
constexpr int purgeOnEntering[] = {gamemap::MAP_TORSK_ID, gamemap::MAP_ASHVEL_ID, gamemap::DVG_MapId, mapIds::palace};
constexpr int purgeOnLeaving[] = {gamemap::MAP_TORSK_ID, gamemap::MAP_ASHVEL_ID};

std::vector<std::string> commonPacks() {
    using SystemUtil::platformAsset;
    std::vector<std::string> paths{platformAsset("grounditem.vmpk"), platformAsset("itemicons.vmpk"),
                                   platformAsset("runeItems.vmpk"),  "assets/icon/creature_atlas.vmpk",
                                   "assets/icon/bloodAtlas.vmpk",    "assets/icon/npchead.vmpk"};
    std::erase_if(paths, [](const std::string& path) { return !Files::getme().assets.exists(path); });
    return paths;
}

// The server may still be unknown. Then `MapDownload` asks the update service.
bool comesFromContentServer(const std::string& path) {
    // Also true for an archive that has already been downloaded: `fetchArchive` checks for that
    // itself, and `fail` needs it to know which archives it can fetch again.
    const bool hasServer = !AssetManager::getme().szRemoteCDNUrl.empty() || !WebServices::getme().update.empty();
    return hasServer && !Files::getme().assets.exists(path);
}

// Leaves out packs that an update has replaced.
std::vector<std::string> packsToSplit() {
    constexpr std::pair<const char*, const char*> lists[] = {{"npcPreSplit", "npc/npc_"},
                                                             {"monPreSplit", "monster/mon_"},
                                                             {"magicPreSplit", "magic/magic_"},
                                                             {"humPreSplit", "human/hum_"}};
    const Files& files = Files::getme();
    std::vector<std::string> paths;
    for (const auto& [section, stem] : lists)
        for (const std::string& id : textList(section, 1))
            if (auto path = SystemUtil::platformAsset(stem + id + ".vmpk"); files.assets.exists(path) && !files.data.exists(path))
                paths.push_back(std::move(path));
    return paths;
}

bool nameSameMap(const MapLoader::Record& one, const MapLoader::Record& other) {
    // Both numbers count: another `mapid` with the same map file is still a change of map.
    return one.location.mapid == other.location.mapid && one.dwMapFileID == other.dwMapFileID;
}

// In map pixels. Without a listed size, a map is as large as its cells.
Point sizeOf(const gamemap& map) {
    constexpr int largest = 1 << 17;
    const stMapInfo& info = mydb_gamecfg::getme().mapInfo(map.m_nMapFileID);
    // A listed size of 0 or less falls back on the cells: 60 columns give 60 * 56 = 3360 pixels.
    // Either value is capped at 131072.
    const auto side = [&](int listed, int ofCells) { return float(std::min(listed > 0 ? listed : ofCells, largest)); };
    return {side(info.pwidth, map.m_Mapdata.wWidth() * CELL_WITDH), side(info.pheight, map.m_Mapdata.wHeight() * CELL_HEIGHT)};
}

}

void MapLoader::listenToServer() {
    MsgProc::getme().on(getme().scope, [](const Record& record) { getme().ChangeMap(record); });
}

MapLoader::MapLoader() {
    scope.listen(Client::current().ending, [this](Lifetime ends) {
        if (ends <= Lifetime::map) cancel();
    });
    scope.listen(Session::getme().progressChanged, [this](Progress progress) {
        // `begin` itself sets `PROG_LOADMAP`, which isn't below this limit and so doesn't cancel
        // its own load.
        if (progress < PROG_LOADMAP && now != State::inPlace) cancel(); // a loaded map is kept for the re-login
    });
}

void MapLoader::ChangeMap(const Record& next) {
    // Stays false, whichever way is taken below, until `turnToGame` sets it again.
    Session::getme().ClientMapchangeComplete = false;
    if (boIsChangeMap()) changeDuringLoad(next);
    else if (now == State::inPlace && Session::getme().isReconnect && nameSameMap(record, next)) returnToSameMap(next);
    else begin(next);
}

// While town loads, the records field and cave leave cave waiting and report field as dropped. The
// records field and town instead drop field and go on with the load of town, whose `entering` and
// `entered` are emitted a second time.
void MapLoader::changeDuringLoad(const Record& next) {
    const bool wasElsewhere = waiting.has_value();
    if (waiting && !nameSameMap(*waiting, next)) waitingMapDropped();
    if (!nameSameMap(record, next)) {
        waiting = next;
        return;
    }
    waiting.reset();
    takeRecord(next);
    if (!wasElsewhere) return recordRenewed(record);
    // The player has left this map and come back, so the creatures of his first visit are out of date.
    entering(record);
    entered(record);
}

// Doesn't touch the cells: `show` brings those of a new map, and a re-login to the same map keeps
// the old ones.
void MapLoader::takeRecord(const Record& next) {
    record = next;
    gamemap& map = gamemap::getme();
    map.m_nMapID = record.location.mapid;
    map.m_nMapFileID = int(record.dwMapFileID);
    map.m_szMapName = record.szMapName;
    map.boisready = false;
    MapView::getme().follow(centreOfCell({record.location.ncurx, record.location.ncury}));
}

void MapLoader::returnToSameMap(const Record& next) {
    takeRecord(next);
    sameMapAgain(record);
    turnToGame();
}

void MapLoader::begin(const Record& next) {
    // Read now, because `takeRecord` overwrites it and the purge below needs the map that is being
    // left.
    const int left = gamemap::getme().m_nMapID;
    guarded("leaving a map", leaving);
    Client::current().end(Lifetime::map); // this also cancels the previous load
    Sounds::getme().removeAllSound();
    // The old map has to have ended before this, or its pictures would still be in use and stay.
    if (std::ranges::count(purgeOnLeaving, left) || std::ranges::count(purgeOnEntering, next.location.mapid))
        AssetManager::getme().dropUnused();
    PicturePages::getme().dropEmpty();

    takeRecord(next);
    MapRoute::getme().forgetPath();
    // Comes before the signals, so their listeners already see `boIsChangeMap` return true. The
    // files' steps start later, from a timer.
    startLoad();
    Session::getme().SetGameProgress(PROG_LOADMAP);
    entering(record);
    entered(record);
    loading(loadingText, 0);
}

void MapLoader::startLoad() {
    now = State::loading;
    // Loads alongside the other steps; `unpack` waits for it before the map is shown.
    preview = AssetManager::getme().loadPicture(MapPack::previewPath(int(record.dwMapFileID)));
    scope.after(0ms, forThisLoad([this] { checkAssetsSplit(); })); // later, so that the load goes on even if a listener throws
}

// Writes the marker first. If the player then ends the program, the packs that are not split yet are read whole.
void MapLoader::checkAssetsSplit() {
    const Files& files = Files::getme();
    if (files.data.exists(splitMarker)) return fetchArchive();
    const auto date = std::chrono::duration_cast<Milliseconds>(Clock::getme().date().time_since_epoch());
    files.data.write(splitMarker, asBytes(std::to_string(date.count())));

    const std::vector<std::string> paths = packsToSplit();
    if (paths.empty()) return fetchArchive();
    for (std::size_t i = 0; i < paths.size(); ++i)
        Jobs::getme().run(
            scope, paths[i],
            [assets = files.assets, data = files.data, path = paths[i]] {
                splitVmpk(assets, data, path);
                return true;
            },
            forThisLoad([this, done = i + 1, all = paths.size()](std::optional<bool>) {
                // The job's result is ignored, so a pack that can't be split doesn't stop the
                // load. With four packs the bar shows 0.25, 0.5, 0.75 and 1.
                loading(splittingText, float(done) / float(all));
                // `done` is the pack's place in the list, not a count, so this relies on the jobs
                // ending in the order in which they were started.
                if (done == all) fetchArchive();
            }));
    loading(splittingText, 0);
}

void MapLoader::fetchArchive() {
    const std::string path = MapPack::archivePath(int(record.dwMapFileID));
    if (!comesFromContentServer(path) || Files::getme().data.exists(path)) return loadCommonPacks();
    // A received share of 0.36 shows as 0.36 / 0.72 = 0.5; from 0.72 on, the bar stays full.
    const auto tell = [this](float share) { loading(downloadingText, std::min(share / fullBarAt, 1.f)); };
    // A download that `cancel` kept for a re-login is joined here if it is for the same archive
    // and still runs. One that is over emits nothing more, so it is replaced.
    if (!download || download->path != path || download->isOver()) {
        download.emplace(path);
        tell(0);
    }
    scope.listen(download->progress, forThisLoad(tell));
    scope.listen(download->ended, forThisLoad([this](Result result) {
                     if (result == Result::complete) loadCommonPacks();
                     else fail(result);
                 }));
}

void MapLoader::loadCommonPacks() {
    const auto goOn = [this] {
        commonPacksLoaded = true;
        unpack(std::make_shared<MapPack>(Files::getme().assets, Files::getme().data, int(record.dwMapFileID)));
    };
    if (commonPacksLoaded) goOn();
    else AssetManager::getme().loadQueue(scope, commonPacks(), {}, forThisLoad(goOn));
}

// Each job does one step of the unpacking, and its callback queues the next until a step returns
// the grid of cells, which marks the last one. The shared pointer keeps the pack and its progress
// alive between the jobs.
void MapLoader::unpack(std::shared_ptr<MapPack> pack) {
    const auto goOn = [this, pack](std::optional<MapPack::Step> step) {
        if (!step) return fail(pack->unwritable() ? Result::unwritable : Result::failed);
        if (step->grid.empty()) unpack(pack);
        else preview.whenArrived(scope, forThisLoad([this, grid = std::move(step->grid)]() mutable { show(std::move(grid)); }));
        loading(loadingText, step->share * unpackingShare);
    };
    Jobs::getme().run(
        scope, MapPack::archivePath(int(record.dwMapFileID)), [pack] { return pack->advance(); }, forThisLoad(goOn));
}

void MapLoader::show(stMapData grid) {
    gamemap& map = gamemap::getme();
    // Must come before `sizeOf`, which counts the cells if no size is listed.
    map.m_Mapdata = std::move(grid);
    MapView::getme().show(map.m_nMapFileID, sizeOf(map), preview.texture());
    now = State::drawn;
    // If another map waits, the first timer begins its load, which raises `loadNumber`. The second
    // timer then does nothing, and the rules of the skipped map are never applied.
    scope.after(gameAfter, forThisLoad([this] { goOnAfterLoad(); }));
    scope.after(rulesAfter, forThisLoad([this] { mapchangefinish(); }));
    loading(loadingText, 1);
    drawn();
}

void MapLoader::goOnAfterLoad() {
    // `waiting` is emptied first. Otherwise the `cancel` inside `begin` would report this map as
    // dropped just before the player enters it.
    if (waiting) begin(*std::exchange(waiting, {}));
    else turnToGame();
}

void MapLoader::turnToGame() {
    const stCretLocation& start = record.location;
    // A start cell outside the map is logged but doesn't keep the player out of the game.
    if (!gamemap::getme().m_Mapdata.contains({start.ncurx, start.ncury}))
        logOnce("map", formatText("the start cell %d,%d", start.ncurx, start.ncury), "is outside of its map");
    now = State::inPlace;
    Session::getme().SetGameProgress(PROG_GAME);
    Session::getme().ClientMapchangeComplete = true;
}

void MapLoader::fail(Result why) {
    const std::string path = MapPack::archivePath(int(record.dwMapFileID));
    // If the storage was the trouble, the archive stays for the retry. It also stays if no server
    // is known, since it couldn't be fetched again.
    if (why != Result::unwritable && comesFromContentServer(path))
        Files::getme().data.remove(path);                   // a damaged download would make every retry fail
    if (waiting) return begin(*std::exchange(waiting, {})); // the player is no longer on the map that failed
    cancel();
    // Must follow `cancel`, which sets the state to `none`.
    now = State::failed;
    failed(why == Result::unwritable ? unwritableText : why == Result::unlisted ? unlistedText : failureText);
}

void MapLoader::retry() {
    // Makes a second tap harmless: the first has already set the state to `loading`. The record is
    // kept from the failed load, so `entering` and `entered` aren't repeated.
    if (now != State::failed) return;
    startLoad();
    loading(loadingText, 0);
}

void MapLoader::Exit() {
    // Reaches `cancel` through the listener in the constructor.
    Client::current().end(Lifetime::map);
    if (MapRoute* route = MapRoute::live()) route->forgetPath();
    AssetManager::getme().dropUnused();
}

void MapLoader::cancel() {
    ++loadNumber;
    now = State::none;
    // Emptied before the signal, so a listener already sees `anotherMapWaits` return false.
    if (std::exchange(waiting, {})) waitingMapDropped();
    if (!Session::getme().isReconnect) download.reset(); // a re-login continues the download
    preview = {};
}
