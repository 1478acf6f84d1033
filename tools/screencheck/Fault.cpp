/*
 * Thins out a list of faults and prints it as a table with a heading for each screen.
 */
#include "screencheck/Fault.h"

#include "engine/runtime/utf8.h"

#include <fmt/core.h>

#include <algorithm>
#include <set>

namespace screencheck {

std::vector<Fault> withoutRepeats(const std::vector<Fault>& faults) {
    std::vector<Fault> firsts;
    std::set<std::string> seen;
    for (const Fault& fault : faults) {
        // For a control, its kind of fault is enough to call two equal, even if the words differ.
        // Pictures and faults without a control are told apart by their words too.
        const bool toldByItsWords = fault.control.empty() || fault.kind == "picture";
        const bool endedTheRun = fault.kind == "crash" || fault.kind == "hang";
        if (seen.insert(fault.control + fault.kind + (toldByItsWords ? fault.what : "")).second || endedTheRun)
            firsts.push_back(fault);
    }
    return firsts;
}

std::string table(const std::vector<Fault>& faults) {
    std::size_t widest = 0;
    for (const Fault& fault : faults) widest = std::max(widest, fault.control.size());
    std::string text, screen;
    for (const Fault& fault : faults) {
        // The heading appears when the screen changes, so faults of one screen must stand
        // together.
        if (fault.screen != screen) text += fault.screen + '\n';
        screen = fault.screen;
        text += fmt::format("    {:<9} {:<{}}  {}\n", fault.kind, fault.control, widest, fault.what);
    }
    return text;
}

std::string excerpt(std::string_view text, std::size_t mostLetters) {
    std::u32string letters = decodeUtf8(text);
    // Cuts between code points, never inside one: 20 letters become 16 and an ellipsis.
    if (letters.size() > mostLetters) letters = letters.substr(0, mostLetters) + U'…';
    std::ranges::replace(letters, U'\n', U' ');
    return '"' + encodeUtf8(letters) + '"';
}

}
