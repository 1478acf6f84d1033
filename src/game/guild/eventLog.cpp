#include "game/guild/eventLog.h"

#include "engine/config/mydb_gamecfg.h"
#include "engine/runtime/text.h"
#include "engine/runtime/utf8.h"
#include "game/script/formats.h"

#include <ctime>

namespace guild {

namespace {

std::string eventTimeText(std::time_t time) {
    char written[sizeof "12-31 23:59:59"]{};
    if (const std::tm* local = std::localtime(&time)) std::strftime(written, sizeof written, "%m-%d %H:%M:%S", local);
    return written;
}

// Breaks a long line about the guild's wealth, and indents its second half like the text above it.
std::string withWealthBroken(std::string words) {
    constexpr std::size_t longestLine = 62, indent = 26;
    constexpr std::string_view wealth = "帮会 财富增加";
    const std::size_t at = words.find(wealth);
    if (at != std::string::npos && countCharacters(words) > longestLine)
        words.replace(at, wealth.size(), ",帮会财富增加<br>" + std::string(indent, ' '));
    return words;
}

std::string colouredItemName(const stItemBase& item) {
    constexpr int hexadecimal = 16;
    std::array<char, 8> digits;
    char* end = std::to_chars(digits.data(), digits.data() + digits.size(), item.namecolor, hexadecimal).ptr;
    return "<font color='#" + std::string{digits.data(), end} + "'>" + item.showname + "</font>";
}

// Returns nothing if the event names an item that the tables lack.
std::optional<std::string> eventWords(const std::string& told) {
    const Fields<'+'> parts{told};
    const std::string& second = parts[1];
    if (second.empty() && parts.size() <= 2) return withWealthBroken(parts[0]);
    // If no number follows the "+", it belongs to somebody's name.
    if (second.empty() || second.find_first_not_of("0123456789") != std::string::npos) return withWealthBroken(told);
    const stItemBase* item = mydb_gamecfg::getme().item.find(parts.number(1));
    if (!item) return {};
    return parts[0] + ' ' + colouredItemName(*item);
}

}

std::string eventLogText(std::span<const stGuildEvent> events) {
    std::string log;
    for (auto event = events.rbegin(); event != events.rend(); ++event)
        if (const auto words = eventWords(event->szEventText))
            log += eventTimeText(event->dwEventTime) + "  " + getRealName(*words) + "<br>";
    return log;
}

}
