#include "engine/runtime/log.h"

#include <spdlog/logger.h>
#include <spdlog/sinks/rotating_file_sink.h>
#include <spdlog/sinks/stdout_sinks.h>

namespace {

// The error stream: what a program prints is its result, and others read that.
spdlog::sink_ptr console() { return std::make_shared<spdlog::sinks::stderr_sink_mt>(); }

spdlog::logger logTo(const std::vector<spdlog::sink_ptr>& sinks) {
    spdlog::logger log{"", sinks.begin(), sinks.end()};
    log.set_pattern("%Y-%m-%d %H:%M:%S.%e %v");
    log.flush_on(spdlog::level::info); // the last line before a crash is the one that matters
    return log;
}

// The process has one, whichever clients come and go in it.
spdlog::logger& theLog() {
    static spdlog::logger log = logTo({console()});
    return log;
}

}

void filelog(std::string_view tag, std::string_view message, std::string_view detail) {
    theLog().info("{} {} {}", tag.empty() ? "-" : tag, message, detail);
}

void openLog(const std::filesystem::path& file) {
    guarded("open the log", [&] {
        constexpr std::size_t fileSize = 1 << 20, formerFiles = 3;
        std::vector<spdlog::sink_ptr> sinks{
            std::make_shared<spdlog::sinks::rotating_file_sink_mt>(file.string(), fileSize, formerFiles)};
#ifdef DEVELOPMENT
        sinks.push_back(console());
#endif
        theLog() = logTo(sinks);
    });
}
