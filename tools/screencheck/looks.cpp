#include "screencheck/looks.h"

#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8ProgressBar.h"
#include "engine/component/Q8TouchSheet.h"

namespace screencheck {

namespace {

constexpr std::string_view choiceMark = ", marks a choice";

std::string wordsFor(const Q8Component& control) {
    std::string words{control.qualifiedName()};
    if (!control.skin().name.empty()) words += ' ' + control.skin().name;
    if (!control.enabled()) words += ", disabled";
    if (const auto* bar = dynamic_cast<const Q8ProgressBar*>(&control))
        words += formatText(" %d/%d", bar->value(), bar->maxValue());
    if (const auto* box = dynamic_cast<const Q8CheckBox*>(&control); box && box->selected()) words += ", ticked";
    if (const auto* button = dynamic_cast<const Q8Button*>(&control)) {
        if (!button->frontName().empty()) words += ' ' + button->frontName();
        if (button->selected()) words += ", selected";
    }
    if (const auto* sheet = dynamic_cast<const Q8TouchSheet*>(&control); sheet && sheet->offset() != Point{})
        words += formatText(", scrolled by %d %d", -sheet->offset().x, -sheet->offset().y);
    return words;
}

// The place of a picture around the chosen row shows which row that is.
std::string choiceMarkedBy(const Q8Component& control, const std::string& host) {
    const std::string& picture = control.skin().name;
    if (picture.find("elect") == picture.npos && picture.find("chosen") == picture.npos) return {};
    return formatText("%s in %s at %d %d", choiceMark, host, control.x(), control.y());
}

}

bool marksChoice(const Look& look) { return look.words.find(choiceMark) != std::string::npos; }

Looks looksOf(const Meeting& meeting, bool inColour) {
    Looks looks;
    std::map<std::string, int> counts;
    std::map<const Q8Component*, std::string> keys;
    for (DisplayObject* top : meeting.shown()) {
        for (const Shown& shown : shownObjects(*top)) {
            if (!shown.control || isMeant(shown.control, "lost")) continue;
            std::string& key = keys[shown.control];
            if (&shown.object == shown.control) {
                const std::string name = nameOf(shown.control);
                key = formatText("%s %d", name, counts[name]++);
                const std::string& host = keys[shown.control->host()];
                looks[key] = {wordsFor(*shown.control) + choiceMarkedBy(*shown.control, host), host};
            } else if (const auto* text = dynamic_cast<const TextField*>(&shown.object)) {
                const Colour ink = text->format().colour;
                looks[key].words +=
                    inColour ? formatText(" %s %d.%d.%d", excerpt(text->text(), 80), ink.red(), ink.green(), ink.blue())
                             : ' ' + excerpt(text->shownText(), 40);
            }
        }
    }
    for (const Q8Dialog* other : dialogsOnScreen())
        looks.try_emplace(nameOf(other) + " 0", Look{"a dialog"}); // also dialogs of other features
    return looks;
}

Looks looksAfter(const std::function<bool()>& act, const Meeting& meeting, bool inColour) {
    const std::string told = tellFromCopy([&] {
        if (!act()) return ""s;
        std::string lines;
        for (const auto& [key, look] : looksOf(meeting, inColour)) lines += key + '\t' + look.host + '\t' + look.words + '\n';
        return lines;
    });
    Looks looks;
    for (const std::string_view line : splitText(told, '\n')) {
        const Fields<'\t'> fields{line};
        if (fields.size() > 1) looks[fields[0]] = {fields.from(2), fields[1]};
    }
    return looks;
}

void compare(const Looks& before, const Looks& undisturbed, const Looks& after, const std::string& kind, Report& report,
             std::span<const Exception> mayChange) {
    const std::string nothing = "nothing";
    const auto wordsIn = [&](const Looks& looks, const std::string& key) {
        const auto found = looks.find(key);
        return found == looks.end() ? nothing : found->second.words;
    };
    Looks all = before;
    all.insert(after.begin(), after.end());
    for (const auto& [key, look] : all) {
        const std::string first = wordsIn(before, key), expected = wordsIn(undisturbed, key), now = wordsIn(after, key);
        const bool runs = first != expected;
        const bool differs = runs ? now == nothing && first != nothing && expected != nothing : now != first;
        const bool isOutermost = look.host.empty() || (undisturbed.contains(look.host) && after.contains(look.host));
        if (differs && isOutermost && !isAmong(mayChange, key))
            report.add(key.substr(0, key.find(' ')), kind, first + ", now " + now);
    }
}

}
