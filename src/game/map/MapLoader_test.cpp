/*
 * Tests changes of map on a stage where the test itself passes the time and answers the web
 * requests. `Loading` writes the loader's signals down as lines of text, and `after` lets time
 * pass and hands those lines over, so a test compares order and timing as one list. Archives for
 * map 7 are made with `givePack`, and removed again where a download has to bring them. The last
 * test builds its own assets folder to follow the splitting of packs.
 */
#include "engine/display/AssetManager.h"
#include "engine/display/TestStage.h"
#include "engine/network/TestNetwork.h"
#include "engine/runtime/FileList.h"
#include "engine/runtime/compression.h"
#include "engine/runtime/text.h"
#include "engine/runtime/updateService.h"
#include "game/login/Session.h"
#include "game/map/MapPack.h"
#include "game/map/MapView.h"
#include "game/map/TestMap.h"
#include "game/map/gamemap.h"
#include "pack/writePack.h"
#include "packmap/mapFiles.h"

#include <gmock/gmock.h>

namespace {

using namespace TestMap;
using State = MapLoader::State;
using Lines = std::vector<std::string>;

// `cells` is given apart from the size, so that a test can make a file whose cells don't fill its
// grid. The file is filled with 1, so the upper bytes of both sizes have to be cleared.
Bytes cellFile(u8 columns, u8 rows, std::size_t cells) {
    Bytes file(48 + 2 * cells, 1);
    file[42] = columns, file[44] = rows, file[43] = file[45] = 0;
    return deflate(file);
}

struct Loading : TestStage {
    explicit Loading(const std::filesystem::path& assets = sampleWorld) : TestStage(assets) {
        scope.listen(loader.leaving, [this] { note("leaving %d", gamemap::getme().m_nMapID); });
        scope.listen(loader.entered, [this](auto& m) { note("entered %d as %d", gamemap::getme().m_nMapID, m.dwTmpId); });
        scope.listen(loader.sameMapAgain, [this](auto& m) { note("again as %d", m.dwTmpId); });
        scope.listen(loader.drawn, [this] { note("drawn"); });
        scope.listen(loader.mapchangefinish, [this] { note("rules of %d", gamemap::getme().m_nMapID); });
        scope.listen(loader.failed, [this](std::string_view words) { note("failed"), told = words; });
        scope.listen(loader.loading, [this](std::string_view text, float share) { shown.emplace_back(text, share); });
        scope.listen(session.progressChanged, [this](Progress p) {
            note(p == PROG_GAME ? "game" : p == PROG_LOADMAP ? "load" : "login");
        });
    }
    void note(const char* pattern, auto... values) { heard.push_back(formatText(pattern, values...)); }
    // The time passes first, then the lines are taken and the list is emptied. Lines noted before
    // the call, such as those of `ChangeMap` itself, are therefore included.
    Lines after(Milliseconds time) { return pass(time), std::exchange(heard, {}); }
    void passUntil(State state) {
        // The limit of 100 frames turns a load that hangs into a failed test instead of an endless
        // loop.
        for (int frames = 0; loader.state() != state && frames < 100; ++frames) pass(frameTime);
        ASSERT_EQ(loader.state(), state);
    }

    std::filesystem::path archive(int map) const { return data.path / MapPack::archivePath(map); }
    void givePack(int map, const MapFiles& files) const {
        create_directories(archive(map).parent_path());
        writeZip(archive(map), files);
    }

    MapLoader& loader = MapLoader::getme();
    Session& session = Session::getme();
    const DataFolder& kept = Files::getme().data;
    Lines heard;
    std::string told; // by the last `failed`
    std::vector<std::pair<std::string, float>> shown;
    // Declared last and so destroyed first, because the listeners write into the members above.
    Scope scope;
};
struct MapChange : testing::Test, Loading {};

TEST_F(MapChange, GoesFromTheMessageIntoTheGame) {
    TestNetwork server;
    server.open();
    MapLoader::listenToServer();
    auto message = record(town, {30, 31}, 7);
    message.szMapName = "青石镇";
    server.push(message);
    EXPECT_TRUE(loader.boIsChangeMap());
    EXPECT_EQ(gamemap::getme().m_szMapName, "青石镇");

    passUntil(State::drawn);
    // Times count from `drawn`: 180 ms is just short of `gameAfter`, the next 20 ms reach its 200
    // ms, and another 200 ms reach the 400 ms of `rulesAfter`.
    EXPECT_EQ(after(180ms), (Lines{"leaving 0", "load", "entered 1001 as 7", "drawn"}));
    EXPECT_FALSE(session.ClientMapchangeComplete);
    EXPECT_EQ(after(20ms), Lines{"game"});
    EXPECT_TRUE(session.ClientMapchangeComplete && !loader.boIsChangeMap());
    EXPECT_TRUE(MapView::getme().complete());
    EXPECT_EQ(after(200ms), Lines{"rules of 1001"});

    EXPECT_EQ(gamemap::getme().m_Mapdata.wWidth(), 60);
    // One cell above the start cell 30,31, because the camera looks at the figure's body and not
    // at its feet.
    EXPECT_EQ(MapView::getme().GetPosMouseToTile({683, 384}), (MapCell{30, 30}));
    // Pairs compare by text first and then by share, so this also shows that the bar doesn't go
    // back while its text stays the same.
    EXPECT_TRUE(std::ranges::is_sorted(shown) && shown.size() > 3 && shown.back().second == 1);
}

TEST_F(MapChange, OfRecordsThatComeMeanwhileOnlyTheNewestCounts) {
    loader.ChangeMap(record(town));
    loader.ChangeMap(record(field));
    loader.ChangeMap(record(cave, {}, 3));
    // The field is missing because the cave replaced it while the town was loading. The town is
    // drawn but has no "game" and no "rules" line: after 200 ms the waiting cave starts instead,
    // and that silences the town's later timer.
    EXPECT_EQ(after(2s), (Lines{"leaving 0", "load", "entered 1001 as 1", "drawn", "leaving 1001", "load", "entered 1003 as 3",
                                "drawn", "game", "rules of 1003"}));

    loader.ChangeMap(record(town));
    loader.ChangeMap(record(field));
    loader.ChangeMap(record(town, {20, 21}, 4));
    // The way back to the town starts no second load, so "leaving" and "load" appear once.
    // "entered" comes twice, and the newer record, 4, sets the player's place.
    EXPECT_EQ(after(2s),
              (Lines{"leaving 1003", "load", "entered 1001 as 1", "entered 1001 as 4", "drawn", "game", "rules of 1001"}));
    EXPECT_EQ(MapView::getme().GetPosMouseToTile({683, 384}), (MapCell{20, 20}));
}

TEST_F(MapChange, ALoadThatIsAbandonedAtAnyMomentIsHeardNoMore) {
    const std::function<void()> ways[] = {[&] { loader.Exit(); }, [&] { client.end(Lifetime::role); },
                                          [&] { session.SetGameProgress(PROG_LOGIN); }};
    for (const auto& leave : ways)
        for (const Milliseconds time : {0ms, 20ms, 40ms, 60ms, 80ms, 180ms}) {
            loader.ChangeMap(record(cave));
            // A second record makes sure that a waiting map is forgotten too, and doesn't start
            // later.
            loader.ChangeMap(record(field));
            pass(time);
            leave();
            // Leaving may itself be heard, for instance as "login"; what counts is the silence
            // after it.
            heard.clear();
            EXPECT_FALSE(loader.boIsChangeMap());
            EXPECT_EQ(after(1s), Lines{});
        }
    // The loader must still be able to load a map after all these cancelled loads.
    enter(*this, cave);
    EXPECT_EQ(session.progress(), PROG_GAME);
}

TEST_F(MapChange, AReLoginKeepsOnlyAMapThatStands) {
    const auto relogin = [&](int map, MapCell cell) {
        session.isReconnect = true;
        session.SetGameProgress(PROG_LOGIN);
        heard.clear();
        loader.ChangeMap(record(map, cell, 9));
    };
    // This load hasn't reached the game when the progress falls back to the login, so it is
    // cancelled. The same map then has to be loaded from the start.
    loader.ChangeMap(record(town));
    relogin(town, {});
    EXPECT_THAT(after(1s), testing::Contains("drawn"));

    // Set by hand, to show that the new record clears it even though the map itself stays.
    gamemap::getme().boisready = true;
    relogin(town, {20, 21});
    // No "leaving", "load" or "drawn": the map stands already, so the game goes on without a load.
    EXPECT_EQ(after(1s), (Lines{"again as 9", "game"}));
    EXPECT_FALSE(gamemap::getme().boisready);
    EXPECT_EQ(MapView::getme().GetPosMouseToTile({683, 384}), (MapCell{20, 20}));

    // A re-login that leads to another map is an ordinary change of map.
    relogin(cave, {});
    EXPECT_THAT(after(1s), testing::Contains("drawn"));
}

TEST_F(MapChange, AFailedLoadIsToldAndBlocksNothing) {
    // There is no archive for map 7 yet, so the unpacking fails.
    loader.ChangeMap(record(7));
    EXPECT_EQ(after(1s), (Lines{"leaving 0", "load", "entered 7 as 1", "failed"}));
    EXPECT_FALSE(loader.boIsChangeMap());

    givePack(7, {{"mapdata_7.cfg", cellFile(3, 2, 6)}});
    loader.retry();
    EXPECT_THAT(after(1s), testing::Contains("game"));

    // Map 8 fails while map 7 waits. The loader goes on to 7 without an alert, since the player
    // isn't on map 8 any more.
    loader.ChangeMap(record(8));
    loader.ChangeMap(record(7));
    EXPECT_THAT(after(1s), testing::AllOf(testing::Contains("rules of 7"), testing::Not(testing::Contains("failed"))));
}

TEST_F(MapChange, DownloadsAPackThatIsMissingUntilItIsSound) {
    const std::string path = MapPack::archivePath(7);
    // Returns the bytes of an archive whose map has this many columns. Another number gives a pack
    // that can be unpacked but differs from the listed one.
    const auto archive = [&](u8 columns) {
        givePack(7, {{"mapdata_7.cfg", cellFile(columns, 2, 2 * columns)}});
        return std::string{asText(kept.read(path).value())};
    };
    const std::string another = archive(4), sound = archive(3);
    kept.remove(path);
    const FileList list{.version = "1", .files = {{path, FileList::Content::of(asBytes(sound))}}};
    AssetManager::getme().szRemoteCDNUrl = "https://content.example/v1";

    const std::string signIn = "<html>sign in first</html>";
    // In turn: a web page while no list exists, which is stored but can't be unpacked; no answer
    // at all; the same page, now refused by the list; and a sound archive that isn't the listed
    // one.
    const std::pair<RequestController::Reply, bool> badAnswers[] = {{signIn, false}, {{}, true}, {signIn, true}, {another, true}};
    loader.ChangeMap(record(7));
    for (const auto& [bad, isListed] : badAnswers) {
        // Written from the second round on, so the first round shows what happens without a list.
        if (isListed) kept.write(FileList::given, asBytes(list.json()));
        pass(100ms);
        EXPECT_EQ(webRequests.asked.at(0).url, "https://content.example/v1/assets/res_and/map/7.zip");
        webRequests.answer(bad);
        // The next round sees a new request, which shows that the bad file wasn't kept as the
        // map's archive.
        EXPECT_EQ(after(1s).back(), "failed");
        EXPECT_EQ(told.find("重启") != told.npos, isListed && bad); // only a newer update brings the listed map
        loader.retry();
    }
    pass(100ms);
    // 0.36 of the file, divided by the 0.72 at which the bar is full, shows as 0.5.
    webRequests.asked.at(0).onProgress(0.36f);
    EXPECT_THAT(shown.back(), testing::Pair("下载地图资源:", testing::FloatEq(0.5f)));
    webRequests.answer(sound);
    EXPECT_EQ(after(1s).back(), "rules of 7");

    // Map 7 is stored by now, so entering it again needs no request.
    for (const int atHand : {7, cave}) enter(*this, atHand);
    EXPECT_TRUE(webRequests.asked.empty());
}

TEST_F(MapChange, FindsTheContentServerAsSoonAsTheUpdateServiceAnswers) {
    WebServices::getme().update = "https://update.example/";
    const std::string found = R"({"ErrorCode": 0, "Data": "{\"cdn\":\"https://content.example/v1\"}"})";
    givePack(7, {{"mapdata_7.cfg", cellFile(3, 2, 6)}});
    // The pack is made in place, read and removed, so that its bytes can serve as the server's
    // answer later.
    const std::string path = MapPack::archivePath(7), pack{asText(kept.read(path).value())};
    kept.remove(path);

    loader.ChangeMap(record(7));
    // First no answer, then one that names no address. Both must fail, and the next try must ask
    // the update service again.
    for (const RequestController::Reply& none : {RequestController::Reply{}, {R"({"ErrorCode": 0, "Data": "{\"cdn\":\"\"}"})"}}) {
        pass(100ms);
        EXPECT_EQ(webRequests.asked.at(0).url, "https://update.example/getUpdate.php");
        webRequests.answer(none);
        EXPECT_EQ(after(1s).back(), "failed");
        loader.retry();
        loader.retry(); // a second tap
    }
    pass(100ms);
    // Outside a re-login, `cancel` destroys the download and with it the wait for the address, so
    // the late answer starts no transfer.
    loader.Exit();
    webRequests.answer(found); // too late
    EXPECT_TRUE(webRequests.asked.empty());

    loader.ChangeMap(record(7));
    pass(100ms);
    webRequests.answer(found);
    EXPECT_EQ(webRequests.asked.at(0).url, "https://content.example/v1/" + path);
    webRequests.answer(pack);
    EXPECT_EQ(after(1s).back(), "rules of 7");
    // The stored address ends with a slash although the answer's doesn't. `fetch` adds one only
    // where it is missing, so the request above has a single slash there.
    EXPECT_EQ(updateService::stored()->servers.cdn, "https://content.example/v1/");
}

TEST_F(MapChange, ADownloadRunsOnWhileTheClientLogsInAgain) {
    AssetManager::getme().szRemoteCDNUrl = "https://content.example";
    givePack(7, {{"mapdata_7.cfg", cellFile(3, 2, 6)}});
    const std::string pack{asText(kept.read(MapPack::archivePath(7)).value())};
    enum Meanwhile { nothing, arrival, failure };
    // With `nothing`, the new load joins the download that still runs. With `arrival`, it finds
    // the stored archive. With `failure`, the old download is over and a new one must ask again.
    for (const Meanwhile happens : {nothing, arrival, failure}) {
        SCOPED_TRACE(happens);
        kept.remove(MapPack::archivePath(7));
        loader.ChangeMap(record(7));
        pass(100ms);
        // Has to be set before the progress falls, because `cancel` then decides by it whether to
        // keep the download.
        session.isReconnect = true;
        session.SetGameProgress(PROG_LOGIN);
        if (happens == arrival) webRequests.answer(pack);
        if (happens == failure) webRequests.answer({});
        EXPECT_THAT(after(1s), testing::Not(testing::Contains("drawn")));
        loader.ChangeMap(record(7));
        pass(100ms);
        if (happens != arrival) webRequests.answer(pack);
        EXPECT_THAT(after(1s), testing::Contains("game"));
        EXPECT_TRUE(webRequests.asked.empty());
        // Otherwise the next round would count as a re-login to the map that stands, and nothing
        // would be loaded.
        session.isReconnect = false;
    }
}

TEST_F(MapChange, WaitsWhileAnotherClientDownloadsTheMap) {
    AssetManager::getme().szRemoteCDNUrl = "https://content.example";
    givePack(7, {{"mapdata_7.cfg", cellFile(3, 2, 6)}});
    const std::string path = MapPack::archivePath(7), pack{asText(kept.read(path).value())};
    for (const bool otherFinishes : {true, false}) {
        kept.remove(path);
        // This download stands for the other client: it takes the lock first, and the loader's own
        // download has to wait for it.
        std::optional<MapDownload> other{path};
        loader.ChangeMap(record(7));
        EXPECT_THAT(after(1s), testing::Not(testing::Contains("drawn")));
        // The one request is the other client's.
        EXPECT_EQ(webRequests.asked.size(), 1u);
        if (!otherFinishes) {
            // Gives the lock back without an archive. The loader's download looks every 50 ms, so
            // the 100 ms below are enough for it to take over and send its own request.
            other.reset();
            webRequests.asked.clear();
            pass(100ms); // now this client downloads it
        }
        webRequests.answer(pack);
        EXPECT_THAT(after(1s), testing::Contains("game"));
        EXPECT_TRUE(webRequests.asked.empty());
    }
}

TEST_F(MapChange, WaitsWhileAnotherClientUnpacksTheMap) {
    const std::string folder = MapPack::unpackedPath(7);
    MapFiles files{{"mapdata_7.cfg", cellFile(3, 2, 6)}};
    for (int i = 0; i < 300; ++i) files["tile" + std::to_string(i)] = {'x'}; // more than `advance` unpacks at once
    givePack(7, files);
    for (const bool otherFinishes : {true, false}) {
        kept.remove(folder);
        std::optional<MapPack> other{std::in_place, Files::getme().assets, kept, 7};
        // An empty grid means that the other client is only partly done and still holds the
        // folder.
        EXPECT_TRUE(other->advance().grid.empty());
        loader.ChangeMap(record(7));
        EXPECT_THAT(after(1s), testing::Not(testing::Contains("drawn")));
        if (otherFinishes) {
            EXPECT_FALSE(other->advance().grid.empty());
            // Put into the finished folder. It survives only if the loader uses this folder as it
            // is.
            kept.write(folder + "/witness", {});
        }
        other.reset();
        EXPECT_THAT(after(1s), testing::Contains("game"));
        EXPECT_EQ(kept.exists(folder + "/witness"), otherFinishes); // else the map was unpacked again
        // 300 tiles, the cell file and `fileversion.crc` make 302; the witness is one more where
        // it survived.
        EXPECT_EQ(kept.list(folder).size(), 302u + otherFinishes);
    }
}

TEST_F(MapChange, NamesTheCauseWhenAMapCannotBeStored) {
    givePack(7, {{"mapdata_7.cfg", cellFile(3, 2, 6)}});
    const std::string path = MapPack::archivePath(7), pack{asText(kept.read(path).value())};
    const auto folderOf = [](const std::string& file) { return file.substr(0, file.rfind('/')); };
    // The first round blocks the folder for the unpacked files, the second the folder for the
    // archive itself. Both must tell the player about the storage and not about the download.
    for (const bool isDownloaded : {false, true}) {
        const std::string inTheWay = folderOf(isDownloaded ? path : MapPack::unpackedPath(7));
        if (isDownloaded) AssetManager::getme().szRemoteCDNUrl = "https://content.example";
        kept.remove(inTheWay);
        kept.write(inTheWay, {}); // a file where the loader needs a folder
        loader.ChangeMap(record(7));
        pass(100ms);
        if (isDownloaded) webRequests.answer(pack);
        EXPECT_THAT(after(1s), testing::Contains("failed"));
        EXPECT_THAT(told, testing::HasSubstr("存储空间")) << isDownloaded;
        EXPECT_TRUE(isDownloaded || kept.exists(path)); // the archive is sound, and isn't fetched again

        // With the obstacle gone, a retry is enough; the server needn't send the record again.
        kept.remove(inTheWay);
        loader.retry();
        pass(100ms);
        if (isDownloaded) webRequests.answer(pack);
        EXPECT_THAT(after(1s), testing::Contains("game"));
    }
}

TEST_F(MapChange, RefusesPacksThatAreNotSound) {
    // Makes the archive long enough for the damage at byte 3000 below.
    const Bytes tile(5000, 'x');
    const MapFiles sound{{"mapdata_7.cfg", cellFile(3, 2, 6)}, {"tile", tile}};
    const auto damaged = [&](auto change) {
        givePack(7, sound);
        Bytes bytes = kept.read(MapPack::archivePath(7)).value();
        change(bytes);
        kept.write(MapPack::archivePath(7), bytes);
    };
    const std::function<void()> cases[] = {
        [&] { damaged([](Bytes& bytes) { bytes.resize(3000); }); },
        [&] { damaged([](Bytes& bytes) { bytes[3000] ^= 1; }); },
        [&] {
            // A single file of 17 MiB.
            givePack(7, {{"mapdata_7.cfg", cellFile(3, 2, 6)}, {"tile", Bytes(17 << 20)}});
        },
        [&] {
            // The 300 tiles have no cell file among them. They are too many for one step, so the
            // loader must notice this before it unpacks the first of them.
            MapFiles tiles;
            for (int i = 0; i < 300; ++i) tiles["tile" + std::to_string(i)] = tile;
            givePack(7, tiles);
        },
        [&] {
            // Five cells for a grid of 3 by 2, which needs six.
            givePack(7, {{"mapdata_7.cfg", cellFile(3, 2, 5)}});
        },
    };
    for (const auto& make : cases) {
        make();
        enter(*this, 7);
        // The number printed on a failure is the case's place in the list, from 0.
        EXPECT_EQ(loader.state(), State::failed) << &make - cases;
        // The last share is still the 0 from the start of the load, so no step of the unpacking
        // has reported progress.
        EXPECT_EQ(shown.back().second, 0) << &make - cases; // no tiles were unpacked
        const std::string folder = MapPack::unpackedPath(7);
        EXPECT_FALSE(kept.exists(folder) || kept.exists(folder + ".part")) << &make - cases;
    }
}

TEST_F(MapChange, UnpacksPlainNamesIntoItsOwnFolderOnly) {
    // Folders in a name are dropped: this file is expected as `mapdata_7.cfg` directly in the
    // map's folder, and `../../up` below as `up`.
    MapFiles files{{"deep/er/mapdata_7.cfg", cellFile(3, 2, 6)}};
    for (const char* name :
         {"../../up", "/root", "..", "a/..", "..\\back", "c:drive", "fileversion.crc", "x/FileVersion.CRC", "new\nline"})
        files[name] = Bytes{'!'};
    givePack(7, files);
    enter(*this, 7);
    // Names that can't be used are left out, and the load succeeds without them.
    EXPECT_EQ(loader.state(), State::inPlace);

    Lines written;
    for (const auto& entry : std::filesystem::recursive_directory_iterator{data.path})
        if (entry.is_regular_file() && entry != archive(7)) written.push_back(relative(entry, data.path));
    const std::string folder = MapPack::unpackedPath(7);
    // Of the nine odd names only `up` and `root` are written. The marker comes from the loader's
    // check for packs to split.
    EXPECT_THAT(written, testing::UnorderedElementsAre("temp/presplit.txt", folder + "/mapdata_7.cfg", folder + "/up",
                                                       folder + "/root", folder + "/fileversion.crc"));
    // This file is the loader's own record. The pack's entries of that name, in either spelling,
    // must not replace it.
    EXPECT_NE(kept.read(folder + "/fileversion.crc"), Bytes{'!'});
}

TEST_F(MapChange, UnpacksAgainOnlyWhenItMust) {
    const std::string folder = MapPack::unpackedPath(7);
    // The witness disappears if the folder is built anew, and stays if the loader uses it as it
    // stands.
    const auto unpacks = [&] {
        kept.write(folder + "/witness", {});
        enter(*this, 7);
        EXPECT_EQ(loader.state(), State::inPlace);
        return !kept.exists(folder + "/witness");
    };
    givePack(7, {{"mapdata_7.cfg", cellFile(3, 2, 6)}});
    // The folder exists already, but holds nothing except the witness, so it doesn't count as
    // unpacked.
    EXPECT_TRUE(unpacks());
    EXPECT_FALSE(unpacks());
    // Six cells can't fill 200 by 200, so the unpacked copy is of no use although the archive
    // hasn't changed.
    kept.write(folder + "/mapdata_7.cfg", cellFile(200, 200, 6));
    EXPECT_TRUE(unpacks());
    // Another archive for the same map: the unpacked files are complete but out of date. The width
    // of 2 below shows that the new ones are used.
    givePack(7, {{"mapdata_7.cfg", cellFile(2, 3, 6)}});
    EXPECT_TRUE(unpacks());
    EXPECT_EQ(gamemap::getme().m_Mapdata.wWidth(), 2);
}

TEST(PackSplit, GoesPastPacksThatFailAndHappensOnce) {
    const TemporaryFolder place;
    const DataFolder assets{place.path};
    // A pack with two atlases of one square picture each. `last` names the second, so that a test
    // can give it a name that can't be written.
    const auto pack = [](int size, const char* last = "frame") {
        const Drawing drawing{.name = "frame", .width = size, .height = size, .pixels = Bytes(size * size * 4, 255)};
        return writePack({{.name = "walk", .drawings = {drawing}}, {.name = last, .drawings = {drawing}, .alone = true}});
    };
    const auto path = [](int id) { return formatText("assets/res_and/monster/mon_%d.vmpk", id); };
    // Lists six packs, of which number 3 has no file at all.
    assets.write("assets/config/string.txt", asBytes("section\tindex\ttext\nmonPreSplit\t1\t1,2,3,4,5,6\n"));
    assets.write(path(1), inflate(pack(8), 1 << 20).value()); // has no checksum
    assets.write(path(2), asBytes("rubbish"));
    assets.write(path(4), pack(8));
    assets.write(path(5), pack(8));
    assets.write(path(6), pack(8, "../frame")); // its second file can't be written

    // Made by hand and not as a fixture, because the assets must be written before the loader
    // exists.
    Loading game{place.path};
    // An update has replaced pack 5, so its old version in the assets must not be split.
    game.kept.write(path(5), pack(8));
    game.givePack(7, {{"mapdata_7.cfg", cellFile(3, 2, 6)}});
    game.loader.ChangeMap(record(7));
    EXPECT_THAT(game.after(400ms), testing::Contains("game"));
    // The bar reaches 1 although some packs fail on the way, because a failed pack counts as done.
    EXPECT_THAT(game.shown, testing::Contains(testing::Pair("解压资源文件中,此过程不消耗流量:", 1)));
    for (const int id : {1, 2, 5, 6}) EXPECT_FALSE(game.kept.exists(formatText("temp/res_and/monster/mon_%d", id)));

    const auto widths = [&] {
        // Without this, the pictures could come from memory and wouldn't show which file they are
        // read from.
        AssetManager::getme().dropUnused();
        const auto width = [&](const char* atlas) {
            const TextureRef texture = AssetManager::getme().loadNow(path(4), atlas).texture("frame");
            return texture ? texture->framewidth : 0;
        };
        return std::pair{width("walk"), width("frame")};
    };
    // Keeps just the last 16 bytes of the pack, so it has no pictures left but still ends like the
    // one that was split.
    assets.write(path(4), assets.readEnd(path(4), 16).value()); // now only the split files have the pictures
    EXPECT_EQ(widths(), std::pair(8.f, 8.f));
    // A different pack with pictures of 12 pixels. The split files no longer belong to it, so a
    // width of 8 would mean that old pictures are used.
    assets.write(path(4), pack(12));
    EXPECT_EQ(widths(), std::pair(12.f, 12.f));

    game.shown.clear();
    enter(game, 7);
    // The marker exists since the first load, so the text about splitting doesn't appear again.
    EXPECT_THAT(game.shown, testing::Each(testing::Key("加载地图资源:")));
}

}
