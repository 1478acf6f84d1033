/*
 * Delivers the server's commands to a dialog again, with one large number in each variant, and
 * looks for numbers on the screen that were cut or need too much room. `growNumbers` takes the
 * commands tab by tab, `grown` makes the variants, and `wrongNumbers` is read before and after, so
 * that just the new faults count.
 */
#include "screencheck/largeNumbers.h"

#include "engine/display/TextField.h"
#include "screencheck/monkey.h"
#include "ui/widgets/Digits.h"

#include <regex>

namespace screencheck {

namespace {

// Above 2,147,483,647, the largest signed number of 32 bits. Wrapped to such a number it becomes
// -838,178,284, whose minus sign `wrongNumbers` notices.
constexpr std::string_view large = "3456789012";

// Variants of a command, each with another of its numbers from 1,000 on replaced. The code of a dialog's command stays.
std::vector<std::string> grown(const std::string& command) {
    static const std::regex number{R"(\b[1-9]\d{3,}\b)"};
    // The place after the second backtick. In "x`y`1234`5000" it is 4, so 1234 stays and 5000 is
    // replaced. Without two backticks `npos` + 1 gives 0, and a number at the very start stays.
    const std::size_t code = command.find('`', command.find('`') + 1) + 1;
    std::vector<std::string> variants;
    for (std::sregex_iterator at{command.begin(), command.end(), number}, end; at != end; ++at)
        if (const auto place = std::size_t(at->position()); place != code)
            variants.push_back(std::string{command}.replace(place, std::size_t(at->length()), large));
    return variants;
}

// What looks like a number that was cut to 32 bits, and digits that leave their panel; by the control's name.
std::set<std::pair<std::string, std::string>> wrongNumbers(const Meeting& meeting) {
    // A minus sign counts only if no digit stands before it, so a range such as "1-20" passes and
    // "-5" doesn't.
    static const std::regex cut{R"(2147483647|214749|(^|\D)-\d)"};
    constexpr float slack = 20;
    std::set<std::pair<std::string, std::string>> found;
    for (DisplayObject* top : meeting.shown()) {
        for (const Shown& shown : shownObjects(*top)) {
            const auto* field = dynamic_cast<const TextField*>(&shown.object);
            const auto* digits = dynamic_cast<const Digits*>(&shown.object);
            const std::string text = field ? field->shownText() : digits ? digits->text() : "";
            // Digits are drawn at a scale, so their width is multiplied by it before it is
            // compared with the panel that holds them.
            const bool isWide = digits && digits->width() * digits->scale().x > digits->host()->width() + slack;
            if (isWide || std::regex_search(text, cut)) found.emplace(nameOf(shown.control), excerpt(text, 30));
        }
    }
    return found;
}

}

void growNumbers(Meeting& meeting) {
    meeting.open();
    std::set<std::string> kinds;
    meeting.eachTab([&] {
        for (const std::string& command : meeting.takeCommands()) {
            // `kinds` lives outside the loop over the tabs, so a kind that was tried on one tab is
            // skipped on the next.
            if (!kinds.insert(kindOfCommand(command)).second) continue;
            const auto before = wrongNumbers(meeting);
            for (const std::string& variant : grown(command)) {
                meeting.awaitMap();
                // Each variant starts from the restored dialog, or the last one's numbers would be
                // blamed on it. If that fails, the return gives up this tab, not the whole run.
                if (!meeting.restore()) return;
                meeting.step(formatText("%s with a number of %s", kindOfCommand(command), large));
                deliver(meeting, variant);
                for (const auto& fault : wrongNumbers(meeting))
                    if (!before.contains(fault)) meeting.report.add(fault.first, "grown", fault.second);
                meeting.closeOtherDialogs();
            }
            // Brings back the real data, so that the next kind of command doesn't meet large
            // numbers left by this one.
            deliver(meeting, command);
        }
    });
}

}
