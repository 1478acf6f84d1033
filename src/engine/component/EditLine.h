#pragma once

#include <string>

// The editing state of one line: its characters, caret and selection. A place is a gap between characters, counted from 0.
class EditLine {
public:
    // These restrict typing and pasting only; `assign` ignores them.
    std::size_t limit = 0;     // the greatest length; 0 means the built-in one
    std::u32string allowed;    // e.g. "a-z_"; "^" starts the exceptions, a backslash escapes; empty allows all
    bool takesForeign = false; // also accepts characters that the servers' code page lacks, such as emojis

    const std::u32string& text() const { return characters; }
    void assign(std::u32string); // moves the caret to the end
    // Replaces the selection. Drops what isn't allowed or doesn't fit, and joins pasted lines with a space.
    void insert(std::u32string_view typed);
    void eraseTo(std::size_t place); // erases the selection, or if there is none, from the caret to `place`

    std::size_t caret() const { return head; }
    void moveTo(std::size_t place, bool selecting = false);
    void selectAll() {
        anchor = 0;
        head = characters.size();
    }
    void selectWord(std::size_t place); // selects the letters and digits around or beside `place`, if any
    std::size_t from() const { return std::min(head, anchor); }
    std::size_t to() const { return std::max(head, anchor); }
    std::u32string_view selected() const { return std::u32string_view{characters}.substr(from(), to() - from()); }

    enum class Stride { character, word, line };
    // The place one stride before or after the caret.
    std::size_t before(Stride) const;
    std::size_t after(Stride) const;

private:
    bool allows(char32_t) const;
    void replaceSelection(std::u32string_view);

    std::u32string characters;
    std::size_t head = 0, anchor = 0;
};
