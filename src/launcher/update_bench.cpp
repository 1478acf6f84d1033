/*
 * Measures how long an update of many files takes, beside the fetch of one file with the same
 * bytes. `updating` makes the content and a signed list, starts a local server, and lets `update`
 * and `fetchOne` run in turns from an emptied data folder. Both write to the same folder and check
 * what they receive, so the figures mainly differ by the handling of many files.
 */
#include "bench.h"
#include "engine/runtime/TestDevice.h"
#include "engine/runtime/curl.h"
#include "engine/runtime/signature.h"
#include "launcher/UpdateWorker.h"
#include "launcher/installation.h"
#include "web/WebServer.h"

#include <algorithm>
#include <fstream>
#include <thread>

namespace {

constexpr int files = 500;
constexpr std::size_t bytesAFile = 400'000; // 200 MB in all

// Runs a whole update at 60 frames a second.
void update(const WebServer& web, const std::string& list) {
    UpdateWorker worker;
    Scope scope;
    bool done = false;
    // The download waits for this signal, which `checkfile` leads to once it has been started
    // below.
    scope.listen(worker.begin, [&](u64) { worker.download(); });
    scope.listen(worker.complete, [&](const std::string&) { done = true; });
    scope.listen(worker.noRoom, [](u64) { throw std::runtime_error("the disk has no room for the update"); });
    scope.listen(worker.error, [] { throw std::runtime_error("the update failed"); });
    worker.checkfile(web.url() + "content/", list);
    // `done` is looked at once in a round, so the time may include up to about 16 ms of mere
    // waiting.
    while (!done) {
        Jobs::getme().deliver();
        std::this_thread::sleep_for(16ms);
    }
}

// The target of the single fetch: it writes and hashes the bytes as they come, so the file needn't
// be read again for the check.
struct WholeFile {
    std::ofstream file;
    Sha256 sum;

    // Has the form that curl asks of a write function. The second parameter is always 1 there, so
    // `count` is the number of bytes. Returning 0 for bytes that couldn't be written makes curl
    // end the transfer with an error.
    static std::size_t receive(char* bytes, std::size_t, std::size_t count, void* into) {
        auto& [file, sum] = *static_cast<WholeFile*>(into);
        sum.add(asBytes({bytes, count}));
        return file.write(bytes, std::streamsize(count)) ? count : 0;
    }
};

// The milliseconds from the first byte on: before that, the sample server reads the whole file.
double fetchOne(const std::string& url, const DataFolder& data, const FileList::Content& content) {
    WholeFile target{.file{data.place("whole").value(), std::ios::binary}, .sum{}};
    const Held<CURL, curl_easy_cleanup> easy{curl_easy_init()};
    setUsualOptions(easy.get(), url, WebServer::certificate(), 30s);
    curl_easy_setopt(easy.get(), CURLOPT_WRITEDATA, &target);
    curl_easy_setopt(easy.get(), CURLOPT_WRITEFUNCTION, &WholeFile::receive);
    const double time = elapsedTime([&] {
        // The flush comes before `settle`, since bytes still held in the stream's buffer haven't
        // reached the system yet.
        const bool fetched = curl_easy_perform(easy.get()) == CURLE_OK && target.file.flush();
        if (!fetched || target.sum.digest() != content.sha256) throw std::runtime_error("the one file can't be had");
        data.settle(); // as the update does
    });
    double secondsToFirstByte = 0;
    curl_easy_getinfo(easy.get(), CURLINFO_STARTTRANSFER_TIME, &secondsToFirstByte);
    // Curl tells seconds: 900 ms in all with the first byte after 0.25 s gives 650 ms.
    return time - secondsToFirstByte * 1000;
}

void updating() {
    TestDevice device;
    device.client.put(std::make_unique<Jobs>());
    device.client.put(RequestController::open(WebServer::certificate()));
    // Keeps curl from sending the requests for the local server through a proxy.
    setenv("no_proxy", "127.0.0.1", 1);

    const TemporaryFolder folder;
    const DataFolder content{folder.path};
    // Gives 8 random bits a call. It has no seed of its own, so each run of the program gets the
    // same bytes.
    std::independent_bits_engine<std::mt19937_64, 8, u64> chance;
    Bytes all(files * bytesAFile);
    std::ranges::generate(all, [&] { return u8(chance()); });
    FileList list{.version = "2", .files = {}};
    for (int i = 0; i < files; ++i) {
        const std::string path = "assets/new/" + std::to_string(i);
        // File 2 takes the bytes from 800,000 up to, but not including, 1,200,000.
        const std::span<const u8> bytes = std::span{all}.subspan(std::size_t(i) * bytesAFile, bytesAFile);
        content.write(path, bytes);
        list.files.emplace(path, FileList::Content::of(bytes));
    }
    content.write("whole", all);
    const auto whole = FileList::Content::of(all);
    // The key is made for this run, so its public half must be set below before a worker checks
    // the list.
    const std::string key = signature::makeKey(), given = signature::sign(list.json(), key);
    WebServices::getme().updateKey = signature::publicKeyOf(key);

    const WebServer web{folder.path};
    const DataFolder& data = Files::getme().data;
    // Takes away what the last round left, as files already there would spare the next round its
    // work.
    const auto empty = [&] {
        for (const char* left : {"assets", "whole", FileList::given, FileList::stored}) data.remove(left);
        data.settle();
    };
    const auto [ours, other] = selfTimedInTurns(
        5,
        [&] {
            // Stands outside `elapsedTime`, so that the clearing isn't measured.
            empty();
            return elapsedTime([&] { update(web, given); });
        },
        [&] {
            empty();
            return fetchOne(web.url() + "content/whole", data, whole);
        });
    figure("update", ours, "ms", other, "one file of that size");
}

const Bench updateBench{"update", updating};

}
