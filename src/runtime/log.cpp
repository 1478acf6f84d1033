#include "runtime/log.h"

#include <spdlog/spdlog.h>

void filelog(std::string_view tag, std::string_view message, std::string_view detail) {
    spdlog::info("{} {} {}", tag, message, detail);
}
