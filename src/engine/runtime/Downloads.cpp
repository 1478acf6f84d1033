/*
 * Downloads a list of files over up to eight curl connections, and does so only during calls of
 * advance. A waiting file goes to an idle line, where start opens a part file and receive writes
 * and hashes the bytes as they come. When curl reports the end, finish compares size and digest
 * with the listed ones and renames the part into place. A failed file goes to the back of the
 * queue for another try; a disk fault, a third failure or too little speed throws out of advance.
 */
#include "engine/runtime/Downloads.h"

#include "engine/runtime/FileLock.h"
#include "engine/runtime/curl.h"
#include "engine/runtime/log.h"
#include "engine/runtime/signature.h"

#include <algorithm>
#include <array>
#include <deque>
#include <fstream>
#include <optional>
#include <random>

namespace fs = std::filesystem;
using std::chrono::steady_clock;

namespace {

constexpr std::size_t mostAtATime = 8;
constexpr int mostTries = 3;
constexpr auto pauseAfterFailure = 500ms; // after the first failure; twice that after the second
constexpr long bytesAPiece = 256 << 10;

struct WaitingFile {
    Downloads::File file;
    int tries = 0;
    steady_clock::time_point notBefore{};
};

// An unfinished file. Each has a name of its own, because several clients may download the same files at once. The lock shows that its
// client is still at work, and deletes the file at the end.
struct Part {
    explicit Part(fs::path place) : path(place += '.' + std::to_string(std::random_device{}()) + ".part") {}
    const fs::path path;
    // Must stay below path, from which it is made. After a successful rename, its end finds
    // nothing left to delete under this name.
    const FileLock lock = tryLock(path);
};

// A connection, which fetches one file after the other.
struct Line {
    Held<CURL, curl_easy_cleanup> easy{curl_easy_init()};
    std::optional<WaitingFile> now; // empty: the connection is idle
    std::optional<Part> part;
    std::ofstream stream;
    Sha256 sum;
    // The first counts the current try and returns to 0 in finish. The second keeps growing,
    // failed tries included, and serves the check of the speed.
    u64 received = 0, receivedInAll = 0;

    void start(WaitingFile next, const fs::path& trusted, std::chrono::seconds patience) {
        now = std::move(next);
        ++now->tries;
        sum = {};
        fs::create_directories(now->file.place.parent_path());
        // Replacing the part ends the previous one, which deletes what a failed try left behind.
        // If the file can't be opened, the stream stays bad and finish throws.
        stream.open(part.emplace(now->file.place).path, std::ios::binary);
        const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(easy.get(), option, value); };
        setUsualOptions(easy.get(), now->file.url, trusted, patience);
        set(CURLOPT_BUFFERSIZE, bytesAPiece);
        set(CURLOPT_WRITEDATA, this);
        set(CURLOPT_WRITEFUNCTION, &receive);
    }

    static std::size_t receive(char* bytes, std::size_t, std::size_t count, void* into) {
        Line& line = *static_cast<Line*>(into);
        // Returning less than count makes curl abort the transfer. With 100 bytes listed and 90
        // received, a piece of 20 is refused before it reaches the disk.
        if (line.received + count > line.now->file.content.size) return 0;
        line.received += count;
        line.receivedInAll += count;
        line.sum.add(asBytes({bytes, count}));
        return line.stream.write(bytes, std::streamsize(count)) ? count : 0;
    }

    // Makes the connection idle. Returns what was wrong, or an empty text if the file is as listed. Throws if the disk is at fault.
    std::string finish(CURLcode result) {
        // A copy, because emptying `now` destroys the original.
        const Downloads::File file = now->file;
        const FileList::Content content{std::exchange(received, 0), sum.digest()};
        now.reset();
        // Closing flushes the last bytes, so it must come before the check. The disk is checked
        // before curl's result, because a failed write also makes curl report an error, and that
        // one would be retried.
        stream.close();
        if (!stream) throw std::runtime_error("a file can't be written");
        if (result != CURLE_OK) return curl_easy_strerror(result);
        if (content != file.content) return "it is not the listed file";
        // The part lies in the same folder, so the rename replaces an older file in one step.
        fs::rename(part->path, file.place);
        return {};
    }
};

}

struct Downloads::Queue {
    Queue(std::vector<File> files, fs::path trusted, std::chrono::seconds patience)
        : trusted(std::move(trusted)), patience(patience), count(files.size()) {
        for (File& file : files) waiting.push_back({std::move(file)});
    }
    ~Queue() {
        // curl wants the connections removed before either side is cleaned up. For an idle line
        // this does nothing.
        for (Line& line : lines) curl_multi_remove_handle(multi.get(), line.easy.get());
    }

    Progress advance(Milliseconds length) {
        const auto end = steady_clock::now() + length;
        while (done.files < count && steady_clock::now() < end) {
            // Looking at the front is enough to get fresh files going, because retries are queued
            // behind them.
            for (Line& line : lines)
                if (!line.now && !waiting.empty() && waiting.front().notBefore <= steady_clock::now()) startNext(line);
            int left = 0;
            curl_multi_perform(multi.get(), &left);
            const CURLMsg* message = curl_multi_info_read(multi.get(), &left);
            // Waits for the network only when no transfer has just ended, so that a freed line
            // gets its next file at once.
            if (message) finish(*message);
            else curl_multi_poll(multi.get(), nullptr, 0, int(length.count()), nullptr);
        }
        demandSpeed(length);
        Progress now = done;
        // The bytes of a failed try drop out again, so the sum can go down between two calls.
        for (const Line& line : lines) now.bytes += line.received;
        return now;
    }

private:
    // Throws if all connections together are too slow. A single one may be slow.
    void demandSpeed(Milliseconds spent) {
        // Adds the time that was asked for, not the time that passed, so pauses between calls of
        // advance don't count as slowness.
        sinceLastLook += spent;
        if (sinceLastLook < patience) return;
        u64 now = 0;
        for (const Line& line : lines) now += line.receivedInAll;
        // With a patience of 30 s, this demands 30 times leastBytesASecond since the previous
        // look. Once the last file is done, a slow end no longer matters.
        if (done.files < count && now - receivedBefore < u64(leastBytesASecond * patience.count()))
            throw std::runtime_error("the files come too slowly");
        receivedBefore = now;
        sinceLastLook = {};
    }

    void startNext(Line& line) {
        line.start(std::move(waiting.front()), trusted, patience);
        waiting.pop_front();
        curl_multi_add_handle(multi.get(), line.easy.get());
    }

    void finish(const CURLMsg& message) {
        const CURLcode result = message.data.result; // copied, because removing the handle deletes the message
        // Needs no check for a miss, because only handles of these lines are ever added to multi.
        Line& line = *std::ranges::find(lines, message.easy_handle, [](const Line& each) { return each.easy.get(); });
        curl_multi_remove_handle(multi.get(), message.easy_handle);
        // Copied before the line's finish empties it, because a retry needs the file and its count
        // of tries.
        WaitingFile file = *line.now;
        if (const std::string fault = line.finish(result); fault.empty()) {
            ++done.files;
            done.bytes += file.file.content.size;
        } else {
            filelog("download", addressForTheLog(file.file.url), fault);
            if (file.tries == mostTries) throw std::runtime_error("a file can't be had: " + fault);
            file.notBefore = steady_clock::now() + file.tries * pauseAfterFailure;
            waiting.push_back(std::move(file));
        }
    }

    const fs::path trusted;
    const std::chrono::seconds patience;
    Milliseconds sinceLastLook{};
    u64 receivedBefore = 0;
    const std::size_t count;
    Progress done;
    std::deque<WaitingFile> waiting;
    Held<CURLM, curl_multi_cleanup> multi{curl_multi_init()};
    // Below multi, so that the lines are destroyed first.
    std::array<Line, mostAtATime> lines;
};

// Only fills the queue. The first connection starts in advance.
Downloads::Downloads(std::vector<File> files, const fs::path& trusted, std::chrono::seconds patience)
    : queue(std::make_unique<Queue>(std::move(files), trusted, patience)) {}

// Defined here because Queue is an incomplete type in the header.
Downloads::~Downloads() = default;

Downloads::Progress Downloads::advance(Milliseconds length) { return queue->advance(length); }
