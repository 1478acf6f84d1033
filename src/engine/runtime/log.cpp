/*
 * Writes the program's log: to stderr at first, and to a rotating file after openLog. Lines go
 * through filelog, which cuts and cleans each part and also hands error lines to the newest
 * ErrorLines. logOnce is a filter in front of it. The mutex guards the collected lines, not the
 * logger, so openLog must replace the logger before other threads use it.
 */
#include "engine/runtime/log.h"

#include "engine/runtime/Client.h"
#include "engine/runtime/ErrorLines.h"
#include "engine/runtime/development.h"
#include "engine/runtime/utf8.h"

#include <spdlog/logger.h>
#include <spdlog/sinks/rotating_file_sink.h>
#include <spdlog/sinks/stdout_sinks.h>

#include <algorithm>
#include <map>
#include <mutex>
#include <set>
#include <utility>

namespace {

// stderr, because other programs may read stdout.
spdlog::sink_ptr console() { return std::make_shared<spdlog::sinks::stderr_sink_mt>(); }

spdlog::logger logTo(const std::vector<spdlog::sink_ptr>& sinks) {
    spdlog::logger log{"", sinks.begin(), sinks.end()};
    // The level isn't written, so in the file only the tag shows that a line is an error.
    log.set_pattern("%Y-%m-%d %H:%M:%S.%e %v");
    log.flush_on(spdlog::level::info); // so that a crash loses no lines
    return log;
}

// Made at the first use, so lines can be logged before openLog.
spdlog::logger& theLog() {
    static spdlog::logger log = logTo({console()});
    return log;
}

// The text may come from a server, so it is cut and loses its line breaks.
std::string fitForLog(std::string_view text) {
    // The cut moves back to the start of a character. For a text of three-byte characters, byte
    // 500 is inside the 167th, so 498 bytes remain. The "…" is added on top of the limit.
    constexpr std::size_t mostBytes = 500;
    std::size_t end = std::min(text.size(), mostBytes);
    while (end > 0 && end < text.size() && continuesCharacter(text[end])) --end;

    std::string fit{text.substr(0, end)};
    // The byte must be unsigned: as a signed char, the bytes of Chinese text would be negative,
    // count as less than a space and be erased.
    std::ranges::replace_if(
        fit, [](unsigned char byte) { return byte < ' ' || byte == 0x7F; }, ' ');
    return end < text.size() ? fit + "…" : fit;
}

// These tags decide three things: the level, what logOnlyErrors lets through, and what ErrorLines
// collects.
bool isErrorTag(std::string_view tag) { return tag == "error" || tag == "config" || tag == "sound"; }

struct Mistakes : One<Mistakes, Lifetime::run> {
    std::map<std::string, std::set<std::string>> logged; // the subjects of each
};

std::mutex collecting;
std::vector<std::string>* collectedErrors = nullptr; // of the newest ErrorLines

}

// Collectors form a stack through `outer`. While this one lives, the one outside gets no lines, so
// they must be destroyed in reverse order.
ErrorLines::ErrorLines() {
    const std::lock_guard lock{collecting};
    outer = std::exchange(collectedErrors, &lines);
}

ErrorLines::~ErrorLines() {
    const std::lock_guard lock{collecting};
    collectedErrors = outer;
}

std::vector<std::string> ErrorLines::take() {
    const std::lock_guard lock{collecting};
    return std::exchange(lines, {});
}

void filelog(std::string_view tag, std::string_view message, std::string_view detail) {
    // Each part is cut separately, so a long message can't push out the detail. An empty tag
    // becomes "-".
    const std::string line = fitForLog(tag.empty() ? "-" : tag) + ' ' + fitForLog(message) + ' ' + fitForLog(detail);
    const bool isError = isErrorTag(tag);
    // The line is an argument and not the format, so braces in a server's text stay as they are.
    theLog().log(isError ? spdlog::level::err : spdlog::level::info, "{}", line);
    if (!isError) return;
    const std::lock_guard lock{collecting};
    if (collectedErrors) collectedErrors->push_back(line);
}

void logOnce(std::string_view tag, std::string_view subject, std::string_view mistake) {
    constexpr std::size_t mostSubjects = 64;
    std::set<std::string>& subjects = Mistakes::getme().logged[std::string{mistake}];
    // The size is tested first, so a subject beyond the 64th is neither logged nor stored.
    // Mistakes themselves aren't limited, so `mistake` should be a fixed text and what varies
    // belongs in `subject`.
    if (subjects.size() < mostSubjects && subjects.emplace(subject).second) filelog(tag, subject, mistake);
}

void openLog(const std::filesystem::path& file) {
    guarded("open the log", [&] {
        constexpr std::size_t fileSize = 1 << 20, formerFiles = 3;
        // Opening the file may throw. The logger isn't replaced until that has worked, so after a
        // failure the old one goes on.
        std::vector<spdlog::sink_ptr> sinks{
            std::make_shared<spdlog::sinks::rotating_file_sink_mt>(file.string(), fileSize, formerFiles)};
        if (development::isOn) sinks.push_back(console());
        theLog() = logTo(sinks);
    });
}

// Call it after openLog, whose new logger starts again at the info level.
void logOnlyErrors() { theLog().set_level(spdlog::level::err); }

std::string addressForTheLog(std::string_view url) {
    // The query goes first, so an '@' inside it doesn't count. Without any '@', rfind gives npos,
    // and npos + 1 is 0, which keeps the whole rest. "a:b@c/d?e" becomes "c/d".
    url = url.substr(0, url.find_first_of("?#"));
    return std::string{url.substr(url.rfind('@') + 1)};
}
