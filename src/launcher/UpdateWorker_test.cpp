#include "launcher/UpdateWorker.h"

#include "engine/runtime/TestDevice.h"
#include "engine/runtime/signature.h"
#include "engine/runtime/text.h"
#include "launcher/installation.h"
#include "packmap/mapFiles.h"
#include "web/WebServer.h"

#include <gmock/gmock.h>

#include <csignal>
#include <sys/resource.h>

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;
using namespace std::string_literals;
using Fault = WebServer::Fault;

namespace {

using Texts = std::map<std::string, std::string>; // by path

struct Package {
    const TemporaryFolder package;
};

// An installed program with some files, and its maker's content server.
struct Updates : testing::Test, Package, TestDevice {
    static constexpr auto none = "assets/none.txt", old = "assets/ui/old.txt", a = "assets/a.txt", b = "assets/ui/b.txt";

    const TemporaryFolder content;
    const std::string key = signature::makeKey();
    WebServer web{content.path};
    std::string shippedVersion;
    u64 askedFor = 0; // how much the last update had to download
    std::function<void()> beforeDownload = [] {};

    Updates() : TestDevice(package.path) {
        setenv("no_proxy", "127.0.0.1", 1);
        WebServices::getme().updateKey = signature::publicKeyOf(key);
        client.put(RequestController::open(WebServer::certificate()));
        start();
    }

    static FileList write(const std::filesystem::path& folder, const Texts& texts, const std::string& version = "") {
        FileList list{.version = version, .files = {}};
        for (const auto& [path, text] : texts) {
            EXPECT_TRUE(DataFolder{folder}.write(path, asBytes(text)));
            list.files.emplace(path, FileList::Content::of(asBytes(text)));
        }
        return list;
    }
    void ship(const Texts& texts) {
        const std::string list = write(package.path, texts, shippedVersion).json();
        write(package.path, {{FileList::given, list}});
    }
    void shipInArchive(const Texts& texts) {
        MapFiles files;
        for (const auto& [path, text] : texts) files[path] = {text.begin(), text.end()};
        writeZip(package.path / "all.data", files);
        installation::unpackPackage(Files::getme().data, package.path / "all.data");
        start();
    }
    std::string publish(const std::string& version, const Texts& texts) const {
        return signature::sign(write(content.path, texts, version).json(), key);
    }

    // Does what the program does at its start.
    void start() { installation::use(Files::getme()); }
    std::string update(const std::string& list) {
        UpdateWorker worker;
        Scope scope;
        std::string outcome;
        scope.listen(worker.begin, [&](u64 bytes) {
            askedFor = bytes;
            beforeDownload();
            worker.download();
        });
        scope.listen(worker.complete, [&](const std::string& version) { outcome = "complete " + version; });
        scope.listen(worker.noRoom, [&](u64) { outcome = "no room"; });
        scope.listen(worker.error, [&] { outcome = "error"; });
        worker.checkfile(web.url() + "content/", list);
        for (int frames = 0; outcome.empty() && frames < 1000; ++frames) frame();
        return outcome;
    }

    Texts seenByTheGame() const {
        Texts all;
        for (const char* folder : {"assets/", "assets/ui"})
            for (const std::string& path : Files::getme().assets.list(folder))
                all[path] = asText(*Files::getme().assets.read(path));
        return all;
    }
    std::vector<std::string> fetched() { // since the last call
        std::vector<std::string> all;
        for (const WebServer::Request& request : web.heard()) all.push_back(request.page.substr("content/"s.size()));
        return {all.begin() + std::ptrdiff_t(std::exchange(told, all.size())), all.end()};
    }
    std::size_t told = 0;
};

}

TEST_F(Updates, FetchWhatDiffersAndGiveTheGameOneWholeVersion) {
    struct Case {
        Texts version;
        std::vector<std::string> fetched;
    };
    const std::vector<Case> cases{
        {{{a, "1"}, {b, "1"}, {old, "1"}}, {}}, // what the program came with
        {{{a, "2"}, {b, "1"}, {none, "2"}}, {a, none}},
        {{{a, "2"}, {b, "3"}, {none, "2"}}, {b}},
        {{{a, "1"}, {b, "3"}, {old, "1"}}, {}}, // `a` is again as shipped, and `none` is gone
        {{{a, "1"}, {b, "33"}}, {b}},
    };
    for (const auto shipping : {&Updates::ship, &Updates::shipInArchive}) {
        SCOPED_TRACE(shipping == &Updates::ship ? "in a folder" : "in an archive");
        for (const char* left : {"assets", FileList::given, FileList::stored}) {
            Files::getme().data.remove(left);
            remove_all(package.path / left);
        }
        (this->*shipping)(cases[0].version);
        for (const Case& c : cases) {
            const std::string version = std::to_string(&c - cases.data());
            EXPECT_EQ(update(publish(version, c.version)), "complete " + version);
            EXPECT_THAT(fetched(), testing::UnorderedElementsAreArray(c.fetched)) << version;
            start();
            Texts expected = c.version;
            expected.emplace(old, "1"); // an update removes no file that the program came with
            EXPECT_EQ(seenByTheGame(), expected) << version;
        }
        EXPECT_EQ(askedFor, 2u);
        EXPECT_FALSE(Files::getme().data.exists("update") || Files::getme().data.exists("update.part"));
    }
}

TEST_F(Updates, FetchOfTheMapsThoseThatThePlayerHas) {
    const std::string known = "assets/res_and/map/1.zip", unknown = "assets/res_and/map/2.zip";
    const std::string shipped = "assets/res_and/map/3.zip";
    ship({{shipped, "old"}});
    Files::getme().data.write(known, asBytes("old"));
    EXPECT_EQ(update(publish("2", {{known, "new"}, {unknown, "new"}, {shipped, "new"}})), "complete 2");
    EXPECT_THAT(fetched(), UnorderedElementsAre(known, shipped));
}

TEST_F(Updates, ChangeNothingWhenSomethingIsWrong) {
    shippedVersion = "1.10";
    ship({{a, "old"}});
    const Texts next{{a, "new"}, {b, "new"}};
    const std::string sound = publish("2", next);
    const auto naming = [&](const std::string& path) {
        const FileList list{.version = "2", .files = {{path, FileList::Content::of(asBytes("new"))}}};
        return signature::sign(list.json(), key);
    };
    const struct {
        std::string list;
        std::optional<Fault> fault = {};
        bool trusted = true;
        std::size_t bytesASecond = SIZE_MAX;
    } cases[]{
        {""},
        {"{}"},
        {sound.substr(0, sound.rfind(',')) + "}"},                 // not signed
        {signature::sign(sound, signature::makeKey())},            // signed by somebody else
        {replaceAll(sound, "\"size\": 3", "\"size\": 4")},         // changed afterwards
        {sound.substr(0, sound.size() - 2) + ",\"files\": []}\n"}, // with more text after the signature
        {naming("assets/../savedata.cfg")},
        {naming("private/storage.key")},
        {naming("assets//a.txt")},
        {naming("assets/c:a")},
        {sound, Fault::cut},
        {sound, Fault::corrupt},
        {sound, Fault::refuse},
        {sound, {}, false},
        {publish("2", {{none, std::string(2000, 'n')}}), {}, true, 400},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        web.slowDown(c.bytesASecond);
        const bool isSlow = c.bytesASecond != SIZE_MAX;
        client.put(RequestController::open(c.trusted ? WebServer::certificate() : "", isSlow ? 1s : 30s));
        if (c.fault) web.spoil("content/"s + b, *c.fault, 3);
        EXPECT_EQ(update(c.list), "error");
        start();
        EXPECT_EQ(seenByTheGame(), (Texts{{a, "old"}}));
        Files::getme().data.remove("update.part");
    }
    web.slowDown(SIZE_MAX);
    client.put(RequestController::open(WebServer::certificate()));
    EXPECT_EQ(update(publish("1.9", {{a, "older"}})), "complete 1.10"); // a refusal is no error
    EXPECT_EQ(seenByTheGame(), (Texts{{a, "old"}}));
    publish("2", next);
    web.spoil("content/"s + b, Fault::cut, 2);
    EXPECT_EQ(update(sound), "complete 2"); // at the third try
    for (const char* version : {"1.11", "1"}) EXPECT_EQ(update(publish(version, {{a, "older"}})), "complete 2") << version;
    EXPECT_EQ(seenByTheGame(), next);
    for (const char* version : {"2", "2.0", "newest"}) EXPECT_EQ(update(publish(version, next)), "complete "s + version);
}

TEST_F(Updates, LeaveNothingOnADiskWithoutRoom) {
    ship({{a, "old"}});
    const Texts next{{a, "new"}, {b, "new"}};
    const std::string sound = publish("2", next);
    const DataFolder& data = Files::getme().data;
    FileList large = FileList::parse(sound);
    large.files.at(b).size = u64{1} << 62;
    data.write(installation::gathered(a), asBytes("new"));
    EXPECT_EQ(update(signature::sign(large.json(), key)), "no room");
    EXPECT_THAT(fetched(), IsEmpty());
    EXPECT_FALSE(data.exists("update.part"));

    std::signal(SIGXFSZ, SIG_IGN);
    const auto limitFiles = [](rlim_t bytes) { // beyond this size, writing fails as on a full disk
        const rlimit limit{bytes, RLIM_INFINITY};
        setrlimit(RLIMIT_FSIZE, &limit);
    };
    beforeDownload = [&] { limitFiles(0); };
    const std::string outcome = update(sound);
    limitFiles(RLIM_INFINITY);
    EXPECT_EQ(outcome, "no room");
    EXPECT_FALSE(data.exists("update.part"));
    EXPECT_EQ(seenByTheGame(), (Texts{{a, "old"}}));
    beforeDownload = [] {};
    EXPECT_EQ(update(sound), "complete 2");
}

TEST_F(Updates, TakeSlowFilesThatGetOnTogether) {
    client.put(RequestController::open(WebServer::certificate(), 1s));
    web.slowDown(900);
    Texts files;
    for (char name = 'a'; name < 'i'; ++name) files["assets/"s + name] = std::string(2000, name);
    EXPECT_EQ(update(publish("2", files)), "complete 2");
}

// Stops an update after each step. The next start must then find all the old files or all the new ones.
TEST_F(Updates, StoppedAnywhereLeaveTheOldFilesOrTheNew) {
    const Texts first{{a, "1"}, {b, "1"}, {old, "1"}}, next{{a, "2"}, {b, "2"}, {none, "2"}};
    const std::string list = publish("2", next);
    const DataFolder& data = Files::getme().data;
    const auto gather = [&](const char* path) { data.write(installation::gathered(path), asBytes("2")); };
    const auto move = [&](const std::string& path) { data.rename("update/" + path, path); };
    const struct {
        std::function<void()> last; // runs after the steps of the rows above
        bool isNew;
        std::vector<std::string> stillToFetch;
    } steps[]{
        {[&] { data.write(installation::gathered(a) + ".part", asBytes("2")); }, false, {a, b, none}},
        {[&] { gather(a); }, false, {b, none}},
        {[&] { gather(b), gather(none); }, false, {}},
        {[&] { installation::complete(data, write(content.path, next, "2"), list); }, true, {}},
        {[&] { data.remove(old); }, true, {}},
        {[&] { move(b); }, true, {}},
        {[&] { move(a), move(none), move(FileList::given); }, true, {}},
        {[&] { move(FileList::stored); }, true, {}},
    };
    for (const auto& stopped : steps) {
        SCOPED_TRACE(&stopped - steps);
        for (const char* left : {"assets", "update", "update.part"}) data.remove(left);
        const FileList before = write(this->data.path, first, "1");
        write(this->data.path, {{FileList::stored, before.json()}});
        for (const auto* step = steps; step <= &stopped; ++step) step->last();

        start();
        EXPECT_EQ(seenByTheGame(), stopped.isNew ? next : first);
        fetched();
        EXPECT_EQ(update(list), "complete 2");
        EXPECT_THAT(fetched(), testing::UnorderedElementsAreArray(stopped.stillToFetch));
        EXPECT_EQ(seenByTheGame(), next);

        Files::getme().assets = Folder{package.path}; // as in a second client, which has started before the update
        EXPECT_EQ(update(list), "complete 2");
        EXPECT_EQ(seenByTheGame(), next);
    }
}
