#include "engine/runtime/text.h"
#include "launcher/Vrell_Mobile.h"

#include "engine/display/TestStage.h"
#include "engine/display/findText.h"
#include "engine/runtime/codepage.h"
#include "engine/runtime/signature.h"
#include "launcher/installation.h"
#include "packmap/mapFiles.h"
#include "web/WebServer.h"

#include <gmock/gmock.h>

using testing::HasSubstr;
using testing::StartsWith;
using namespace std::string_literals;

namespace {

constexpr const char *confirm = "确  定", *cancel = "取  消";

struct Launching : testing::Test, TestStage {
    Launching() {
        WebServices::getme().update = "https://update.test/";
        WebServices::getme().updateKey = signature::publicKeyOf(key);
        scope.listen(window.closed, [this] { left = true; });
    }

    const std::string key = signature::makeKey();
    std::optional<Vrell_Mobile> launcher;
    std::optional<StartParameters> started;
    int sdkStarts = 0;
    bool left = false;
    Scope scope;

    void pack(const std::string& path, std::string_view text) {
        DataFolder{package.path}.write(path, asBytes(text));
        packed[path] = package.path / path;
        Files::getme().assets = Files::getme().assets.with(packed);
    }
    void launch(const StartParameters& known = {}) {
        started.reset();
        launcher.emplace(known);
        scope.listen(launcher->startMain, [this](const StartParameters& given) {
            EXPECT_FALSE(started);
            started = given;
        });
        scope.listen(launcher->sdkWanted, [this] { ++sdkStarts; });
        launcher->start();
    }
    // For a test with a real server, which needs real time.
    void passUntil(const std::function<bool()>& holds) {
        for (int frames = 0; frames < 1000 && !holds(); ++frames) {
            pass(frameTime);
            std::this_thread::sleep_for(5ms);
        }
        EXPECT_TRUE(holds());
    }
    void launchToCheck() {
        launch();
        pass(600ms);
        ASSERT_EQ(webRequests.asked.size(), 1u);
    }
    bool shows(std::string_view words) const { return findText(stage.root, words) != nullptr; }
    using TestStage::tap;
    void tap(std::string_view words) {
        const TextField* text = findText(stage.root, words);
        ASSERT_TRUE(text) << words;
        const Rect place = text->boundsIn(stage.root);
        tap(Point{place.x + place.width / 2, place.y + place.height / 2});
    }

    const TemporaryFolder package;
    ByName<std::filesystem::path> packed;
};

}

TEST_F(Launching, AsksForNothingWithoutSplashAndService) {
    WebServices::getme().update.clear();
    launch({.cdn = "c/", .cashurl = "p"});
    ASSERT_TRUE(started);
    EXPECT_EQ(started->cdn + started->cashurl, "c/p");
    EXPECT_TRUE(webRequests.asked.empty());
}

TEST_F(Launching, TheServicesAnswerDecides) {
    const struct {
        RequestController::Reply reply;
        std::string outcome; // the start parameters, an alert's text or the next request
    } cases[]{
        {{}, "known/||http://known"},
        {"no JSON", "known/||http://known"},
        {R"({"ErrorCode": 1, "Data": "{\"cdn\":\"c\"}"})", "known/||http://known"},
        {R"({"ErrorCode": "none", "Data": "{\"cdn\":\"c\"}"})", "known/||http://known"},
        {R"({"ErrorCode": 0, "Data": "no JSON"})", "known/||http://known"},
        {R"({"ErrorCode": "0", "Data": "{\"cashurl\":\"p\"}"})", "known/|p|"},
        {R"({"ErrorCode": 0, "Data": "{\"cdn\":\"\",\"appstoreurl\":\"https://s\",\"positiveurl\":\"https://a\"}"})",
         "known/||https://a"},
        {R"({"ErrorCode": 0, "Data": "{\"cdn\":\"\",\"positiveurl\":\"file:///http\"}"})", "known/||"},
        {R"({"ErrorCode": 0, "Data": "{\"cdn\":\"c\",\"appstoreurl\":\"https://s\"}"})", "有新版本需要更新,若更新请确认"},
        {R"({"ErrorCode": 0, "Data": "{\"cdn\":\"c\",\"appstoreurl\":\"file:///s\"}"})", "有新版本需要更新,若更新请确认"},
        {R"({"ErrorCode": 0, "Data": "{\"cdn\":\"c/\"}"})", "c/filesversion.json"},
    };
    Files::getme().data.write("update.info", asBytes(R"({"ver":"1 2","cdn":"known/","appurl":"http://known"})"));
    for (const auto& c : cases) {
        SCOPED_TRACE(c.reply.value_or("nothing"));
        launchToCheck();
        EXPECT_TRUE(shows("检查更新中"));
        EXPECT_EQ(webRequests.asked[0].url, "https://update.test/getUpdate.php");
        EXPECT_EQ(webRequests.asked[0].params, "ver=1%202&plat=android&appid=com.orvane.morv&appver=1.0.0");
        webRequests.answer(c.reply);
        pass(30s); // far longer than the launcher waits for an answer
        EXPECT_LE(webRequests.asked.size(), 1u);
        if (started) EXPECT_EQ(started->cdn + '|' + started->cashurl + '|' + started->appurl, c.outcome);
        else if (webRequests.asked.empty()) EXPECT_TRUE(shows(c.outcome));
        else {
            EXPECT_EQ(webRequests.asked[0].url, c.outcome);
            webRequests.answer({});
            EXPECT_TRUE(started) << "without the list";
        }
        webRequests.asked.clear();
    }
}

TEST_F(Launching, AServiceThatNeverAnswersIsAskedThreeTimes) {
    Files::getme().data.write("update.info", asBytes(R"({"ver":"1","cdn":"known/","appurl":""})"));
    launchToCheck();
    for (const char* version : {"ver=1&", "ver=&", "ver=&"}) {
        EXPECT_THAT(webRequests.asked.back().params, StartsWith(version));
        EXPECT_FALSE(started);
        pass(10s);
    }
    ASSERT_TRUE(started);
    EXPECT_EQ(started->cdn, "known/");
    EXPECT_EQ(webRequests.asked.size(), 3u);
    for (const auto& late : webRequests.asked) late.answer(R"({"ErrorCode": 0, "Data": "{\"cdn\":\"late\"}"})");
    EXPECT_EQ(webRequests.asked.size(), 3u);
}

TEST_F(Launching, SplashPicturesShowInTheirOrder) {
    for (const auto& [name, picture] : {std::pair{"10.png", "alertbg"}, {"2.png", "alert_btn_1"}, {"1 no picture.txt", "none"}})
        packed["splash/"s + name] = sampleWorld + "/launcher/"s + picture + ".png";
    pack("start.hbd", "100,0.5");
    launch();
    launcher->sdkStarted();
    std::vector<std::pair<float, Milliseconds>> shown; // each picture's width, and when it appeared
    const Milliseconds start = clock.now();
    while (webRequests.asked.empty()) {
        pass(frameTime);
        const auto* bottom = dynamic_cast<const Image*>(stage.root.children().front());
        const float width = bottom && bottom->texture() ? bottom->texture()->framewidth : 0;
        if (width > 0 && (shown.empty() || shown.back().first != width)) shown.emplace_back(width, clock.now() - start);
    }
    ASSERT_EQ(shown.size(), 3u);
    EXPECT_EQ(shown[0].first, 160);
    EXPECT_EQ(shown[1].first, 480);
    EXPECT_EQ(shown[2].first, 1366);
    EXPECT_NEAR(double((shown[1].second - shown[0].second).count()), 2540, 60);
}

TEST_F(Launching, AnUpdateIsAskedForFetchedOnceAndRead) {
    const TemporaryFolder content;
    const WebServer web{content.path};
    const std::string path = "assets/news.txt", news(3 << 19, 'n');
    const FileList list{.version = "1.1", .files = {{path, FileList::Content::of(asBytes(news))}}};
    DataFolder{content.path}.write(path, asBytes(news));
    DataFolder{content.path}.write("filesversion.json", asBytes(signature::sign(list.json(), key)));
    setenv("no_proxy", "127.0.0.1", 1);
    client.put(RequestController::open(WebServer::certificate()));
    WebServices::getme().update = web.url();

    launch();
    passUntil([&] { return shows("需要更新,更新的数据为1.50MB,若更新请确认"); });
    EXPECT_FALSE(shows("检查更新中"));
    tap(confirm);
    tap(confirm);
    tap(cancel); // no effect: the box already fades out
    passUntil([&] { return shows("MB/1.50MB") || started; });
    passUntil([&] { return started.has_value(); });
    EXPECT_FALSE(left);
    EXPECT_EQ(std::ranges::count(web.heard(), "content/" + path, &WebServer::Request::page), 1);
    EXPECT_EQ(asText(Files::getme().assets.read(path).value()), news);

    launch(); // the version is stored now
    passUntil([&] { return started.has_value(); });
    EXPECT_THAT(web.heard()[3].query, StartsWith("ver=1.1&"));
    WebServices::getme().update.clear();
    launch();
    EXPECT_EQ(started->cdn, web.url() + "content/");
}

TEST_F(Launching, WithoutRoomForAnUpdateTheGameStartsIfThePlayerAgrees) {
    const FileList::Content large{.size = u64{1} << 62, .sha256 = std::string(64, '0')};
    const FileList list{.version = "2", .files = {{"assets/large.txt", large}}};
    for (const char* answer : {confirm, cancel}) {
        launchToCheck();
        webRequests.answer(WebServer::enveloped(R"({"cdn":"c"})"));
        webRequests.answer(signature::sign(list.json(), key));
        pass(1s);
        EXPECT_TRUE(shows("存储空间不足,更新需要4398046511120.00MB可用空间"));
        EXPECT_FALSE(started);
        tap(answer);
        EXPECT_EQ(started.has_value(), answer == confirm);
        EXPECT_EQ(left, answer == cancel);
    }
}

TEST_F(Launching, ANewerProgramComesFromTheWebOrThePhonesShop) {
    for (const char* store : {"https://store.test/", "market://details?id=a", "itms-apps://a/id1", "file:///s"}) {
        window.browsed.clear();
        launchToCheck();
        webRequests.answer(WebServer::enveloped(formatText(R"({"cdn":"c","appstoreurl":"%s"})", store)));
        tap(confirm);
        pass(10s);
        EXPECT_EQ(window.browsed, store[0] == 'f' ? std::vector<std::string>{} : std::vector<std::string>{store});
        EXPECT_FALSE(started) << "the outdated program";
        webRequests.asked.clear();
    }
}

TEST_F(Launching, CancelLeavesTheGame) {
    launchToCheck();
    webRequests.answer(WebServer::enveloped(R"({"cdn":"c","appstoreurl":"https://store.test/"})"));
    tap(cancel);
    tap(confirm);
    pass(1s);
    EXPECT_TRUE(left && !started && window.browsed.empty());
}

TEST_F(Launching, AChannelThatCannotStartIsTriedAgain) {
    pack("start.hbd", "0,1");
    launch();
    pass(10s);
    EXPECT_EQ(sdkStarts, 1);
    EXPECT_TRUE(webRequests.asked.empty());
    launcher->sdkFailed();
    tap(confirm);
    EXPECT_EQ(sdkStarts, 2);
    launcher->sdkFailed();
    pass(1s);
    launcher->sdkStarted();
    pass(1s);
    EXPECT_FALSE(shows("若重试请确认"));
    launcher->sdkStarted();
    pass(1s);
    EXPECT_EQ(webRequests.asked.size(), 1u);
}

TEST_F(Launching, AnIosPackageIsUnpackedOnce) {
    native.platform.system = Platform::ios;
    native.device.answers["getAppID"] = R"("com.test")";
    WebServices::getme().update.clear();
    const auto bytes = [](std::string_view text) { return Bytes{text.begin(), text.end()}; };
    client.put(std::make_unique<Files>(package.path, data.path));
    const std::string archive = package.path / "com_test_ios.data";
    const struct {
        MapFiles files;
        std::string told;
        std::optional<std::string> unpacked;
    } cases[]{
        {{{"assets/new.txt", bytes("bad")}, {"savedata.cfg", bytes("")}}, "校验失败", {}},
        {{{"assets/new.txt", bytes("sound")}}, "校验成功", "sound"},
        {{{"assets/new.txt", bytes("not read")}}, "资源校验中", "sound"},
    };
    for (const auto& c : cases) {
        writeZip(archive, c.files);
        launch();
        std::string told;
        for (; !started; pass(frameTime))
            for (const char* words : {"资源校验中", "校验成功", "校验失败"})
                if (shows(words)) told = words;
        EXPECT_EQ(told, c.told);
        EXPECT_FALSE(Files::getme().data.exists("unpacked.part"));
        const auto file = Files::getme().assets.read("assets/new.txt");
        EXPECT_EQ(file ? std::optional{std::string{asText(*file)}} : std::nullopt, c.unpacked);
    }
    // The marker contains the version, so the next version unpacks its archive again.
    EXPECT_EQ(asText(Files::getme().data.read("temp/decodeRes.txt").value()), "com.test#1.0.0");
}

TEST_F(Launching, OnlyAndroidRunsAStoredModuleAndOnlyItsMakersOwn) {
    WebServices::getme().update.clear();
    const std::string module{FileList::mainModule};
    const FileList list{.version = "2", .files = {{module, FileList::Content::of(asBytes("new program"))}}};
    const std::string path = (data.path / module).string();
    native.loader.answers["start"] = "true";
    const struct {
        Platform::System system;
        std::string stored, list;
        bool runs;
    } cases[]{
        {Platform::android, "new program", signature::sign(list.json(), key), true},
        {Platform::android, "bad program", signature::sign(list.json(), key), false},
        {Platform::android, "new program", signature::sign(list.json(), signature::makeKey()), false},
        {Platform::android, "new program", "", false},
        {Platform::desktop, "new program", signature::sign(list.json(), key), false},
        {Platform::ios, "new program", signature::sign(list.json(), key), false},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        native.platform.system = c.system;
        native.loader.calls.clear();
        left = false;
        Files::getme().data.write(module, asBytes(c.stored));
        Files::getme().data.write("filesversion.json", asBytes(c.list));
        launch({.cdn = "c/"});
        pass(2s);
        EXPECT_EQ(native.loader.calls.size(), c.runs ? 1u : 0u);
        EXPECT_EQ(left, c.runs);
        EXPECT_NE(left, started.has_value());
        if (c.runs) { EXPECT_EQ(native.loader.calls[0], "start(\"" + path + "\",\"c/\",\"\",\"\")"); }
    }
}
