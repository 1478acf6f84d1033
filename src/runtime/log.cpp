/*
 * Sends the program's log lines to a file through spdlog's default logger. Until `openLog` has
 * replaced that logger, `filelog` writes to the one that spdlog starts with.
 */
#include "runtime/log.h"

#include <spdlog/sinks/rotating_file_sink.h>
#include <spdlog/sinks/stdout_color_sinks.h>
#include <spdlog/spdlog.h>

void filelog(std::string_view tag, std::string_view message, std::string_view detail) {
    // The texts are arguments and not the format, so braces in them do no harm.
    spdlog::info("{} {} {}", tag.empty() ? "-" : tag, message, detail);
}

void openLog(const std::filesystem::path& file) {
    // If the file can't be opened, the former logger stays and gets the error line.
    guarded("open the log", [&] {
        // The current file and three former ones of 1,048,576 bytes each: about 4 MiB at most.
        constexpr std::size_t fileSize = 1 << 20, formerFiles = 3;
        std::vector<spdlog::sink_ptr> sinks{
            std::make_shared<spdlog::sinks::rotating_file_sink_mt>(file.string(), fileSize, formerFiles)};
#ifdef DEVELOPMENT
        sinks.push_back(std::make_shared<spdlog::sinks::stderr_color_sink_mt>());
#endif
        const auto log = std::make_shared<spdlog::logger>("", sinks.begin(), sinks.end());
        log->set_pattern("%Y-%m-%d %H:%M:%S.%e %v");
        log->flush_on(spdlog::level::info); // the last line before a crash is the one that matters
        spdlog::set_default_logger(log);
    });
}
