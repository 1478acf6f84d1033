#pragma once

#include <string>

// A line that is being typed: its characters, the caret and the selection. Places lie between characters, counted from 0.
class EditLine {
public:
    // Both bind the player only, not `assign`.
    std::size_t limit = 0;  // 0: as many as any box can take
    std::u32string allowed; // "a-z_"; after "^" come exceptions, after "\" a plain character; empty: all

    const std::u32string& text() const { return characters; }
    void assign(std::u32string);            // the caret goes to the end
    void insert(std::u32string_view typed); // in place of the selection, as much as is allowed and fits
    void eraseTo(std::size_t place);        // the selection, or without one all between the caret and there

    std::size_t caret() const { return head; }
    void moveTo(std::size_t place, bool selecting = false);
    void selectAll() { anchor = 0, head = characters.size(); }
    std::size_t from() const { return std::min(head, anchor); }
    std::size_t to() const { return std::max(head, anchor); }
    std::u32string_view selected() const { return std::u32string_view{characters}.substr(from(), to() - from()); }

    enum class Stride { character, word, line };
    std::size_t before(Stride) const; // the caret
    std::size_t after(Stride) const;

private:
    bool allows(char32_t) const;
    void replaceSelection(std::u32string_view);

    std::u32string characters;
    std::size_t head = 0, anchor = 0;
};
