/*
 * Edits a line through two places, head and anchor, with the selection between them; when they are
 * equal, nothing is selected. Inserting and erasing both end in replaceSelection, which leaves the
 * caret behind the new text. Typed characters pass a filter first, while assigned text doesn't.
 */
#include "engine/component/EditLine.h"

#include "engine/runtime/codepage.h"

#include <utility>

namespace {
constexpr std::size_t longest = 2000; // the limit when none is set; a paste can be huge

// True for letters and digits of languages that put spaces between words. Chinese has no spaces, so its words can't be told apart.
bool isOfWord(char32_t c) {
    if (c < 0x80) return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z');
    return c >= U'À' && c < 0x2000 && c != U'×' && c != U'÷';
}

}

void EditLine::assign(std::u32string text) {
    characters = std::move(text);
    moveTo(characters.size());
}

bool EditLine::allows(char32_t c) const {
    if (c < ' ' || c == 0x7F || (!takesForeign && !isInGB2312(c))) return false;
    // The last entry that matches decides. With "a-z^q", the range first allows q, then the entry
    // after ^ refuses it, because ^ flips the meaning of what follows. A leading ^ starts from
    // allowing everything, so "^0-9" takes out just the digits.
    bool verdict = allowed.empty() || allowed.front() == '^', listsAllowed = true;
    for (std::size_t i = 0; i < allowed.size(); ++i) {
        if (allowed[i] == '^') {
            listsAllowed = !listsAllowed;
            continue;
        }
        if (allowed[i] == '\\' && i + 1 < allowed.size()) ++i;
        const char32_t first = allowed[i];
        if (i + 2 < allowed.size() && allowed[i + 1] == '-') i += 2;
        if (c >= first && c <= allowed[i]) verdict = listsAllowed;
    }
    return verdict;
}

void EditLine::insert(std::u32string_view typed) {
    // The selection's length doesn't count, since the new text takes its place: a full line can
    // still be overwritten.
    const std::size_t staying = characters.size() - selected().size(), most = limit > 0 ? limit : longest;
    std::u32string taken;
    const auto take = [&](char32_t c) {
        if (staying + taken.size() < most && allows(c)) taken += c;
    };
    // Pasting "a", a line break and "b" gives "a b"; breaks at either end add nothing.
    bool isApart = false; // a line break or a tab follows the text taken so far
    for (const char32_t c : typed) {
        if (c < ' ') isApart = !taken.empty();
        else if (std::exchange(isApart, false)) take(' ');
        take(c);
    }
    if (!taken.empty()) replaceSelection(taken); // a rejected character must not erase the selection
}

void EditLine::eraseTo(std::size_t place) {
    if (head == anchor) moveTo(place, true);
    replaceSelection({});
}

void EditLine::replaceSelection(std::u32string_view with) {
    characters.replace(from(), to() - from(), with);
    moveTo(from() + with.size());
}

void EditLine::moveTo(std::size_t place, bool selecting) {
    head = std::min(place, characters.size());
    if (!selecting) anchor = head;
}

void EditLine::selectWord(std::size_t place) {
    moveTo(place);
    while (anchor > 0 && isOfWord(characters[anchor - 1])) --anchor;
    while (head < characters.size() && isOfWord(characters[head])) ++head;
}

std::size_t EditLine::before(Stride stride) const {
    if (head == 0 || stride == Stride::line) return 0;
    // In "ab cd" with the caret at 5, a word stride goes back to 3: it passes spaces, then
    // characters until a space stands before the place.
    std::size_t place = head - 1;
    while (stride == Stride::word && place > 0 && (characters[place] == ' ' || characters[place - 1] != ' ')) --place;
    return place;
}

std::size_t EditLine::after(Stride stride) const {
    const std::size_t end = characters.size();
    if (head == end || stride == Stride::line) return end;
    std::size_t place = head + 1;
    while (stride == Stride::word && place < end && (characters[place] == ' ' || characters[place - 1] != ' ')) ++place;
    return place;
}
