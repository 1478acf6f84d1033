/*
 * Cuts a text with HTML-like mark-up into runs of one format and passes each to a callback, in
 * order. `Reader` takes `left` from the front: a tag can change `now`, an entity becomes its
 * character, and other text is passed on as it stands. Open tags lie on a stack with the format
 * that was valid before them, so closing one restores it. Malformed input is no error: what can't
 * be read as a tag or an entity is shown as text.
 */
#include "engine/display/Markup.h"

#include "engine/runtime/utf8.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <map>
#include <optional>
#include <vector>

namespace {

constexpr std::string_view blanks = " \t\r\n";
constexpr int largest = 100; // points; a limit, because players can send mark-up

bool isLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }

std::string lower(std::string_view text) {
    std::string made{text};
    for (char& c : made)
        if (c >= 'A' && c <= 'Z') c = char(c + 'a' - 'A');
    return made;
}

// The whole text must be a number: "12px", an empty text and a value too large for `T` give
// nothing.
template <class T> std::optional<T> number(std::string_view text, int base = 10) {
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, base);
    return error == std::errc{} && end == text.data() + text.size() ? std::optional{value} : std::nullopt;
}

struct Entity {
    std::string_view name;
    char32_t character;
};
constexpr std::array entities{Entity{"lt", '<'},   Entity{"gt", '>'},    Entity{"amp", '&'},
                              Entity{"quot", '"'}, Entity{"apos", '\''}, Entity{"nbsp", 0xA0}};

std::optional<char32_t> entity(std::string_view name) {
    // "#x" is tested first, because '#' matches it too: "#x4E2D" is hexadecimal, "#65" is the
    // decimal code of 'A'.
    if (name.starts_with("#x")) return number<std::uint32_t>(name.substr(2), 16);
    if (name.starts_with('#')) return number<std::uint32_t>(name.substr(1));
    const auto at = std::ranges::find(entities, name, &Entity::name);
    return at == entities.end() ? std::nullopt : std::optional{at->character};
}

class Reader {
public:
    Reader(std::string_view text, const TextFormat& format, const TextPieces& pieces) : left(text), now(format), pieces(pieces) {}

    void read() {
        while (!left.empty()) {
            if (left[0] == '<' && readTag()) continue;
            if (left[0] == '&' && readEntity()) continue;
            // The search starts at 1, so a '<' or '&' that was refused above goes out as text and
            // the loop advances: "a < b" gives "a " and "< b".
            const std::size_t end = std::min(left.find_first_of("<&", 1), left.size());
            add(take(end));
        }
    }

private:
    struct Open {
        std::string tag;
        TextFormat before;
    };

    std::string_view take(std::size_t count) {
        const std::string_view taken = left.substr(0, count);
        left.remove_prefix(count);
        return taken;
    }

    void add(std::string_view text) { pieces(text, now); }

    bool readEntity() {
        // This counts '&' and ';' too, so "&#x1F600;" fits with its 9 characters. The limit keeps
        // the search short when a text has many '&'.
        constexpr std::size_t longest = 10;
        const std::size_t end = left.substr(0, longest).find(';');
        if (end == left.npos) return false;
        const auto character = entity(left.substr(1, end - 1));
        if (!character) return false;
        // The character goes straight to the output, so the '<' made from "&lt;" can't begin a
        // tag.
        add(encodeUtf8({&*character, 1}));
        take(end + 1);
        return true;
    }

    bool readTag() {
        const bool closes = left.size() > 1 && left[1] == '/';
        const std::size_t start = closes ? 2 : 1;
        // Nothing is taken before the last check, because `read` shows the text from the '<' on if
        // this returns false.
        if (left.size() <= start || !isLetter(left[start])) return false;
        const std::size_t end = tagEnd();
        if (end == left.npos) return false;
        std::string_view inside = take(end + 1).substr(start, end - start);
        const auto nameEnd = std::ranges::find_if_not(inside, isLetter);
        const std::string name = lower({inside.begin(), nameEnd});
        inside.remove_prefix(name.size());
        if (closes) close(name);
        else open(name, inside);
        return true;
    }

    // Players may send long texts with many '<', so `hasStrayQuote` and `noTagLeft` prevent repeated searches to the end.
    std::size_t tagEnd() {
        // While quotes are balanced, a '>' inside them doesn't end the tag. `noTagLeft` stays true
        // once set, since `left` loses text only at its front. When an end is found, the caller
        // takes the text up to it, so those characters aren't searched again.
        if (noTagLeft) return left.npos;
        char quote = 0;
        for (std::size_t i = 1; i < left.size() && !hasStrayQuote; ++i) {
            if (quote) quote = left[i] == quote ? char{} : quote;
            else if (left[i] == '"' || left[i] == '\'') quote = left[i];
            else if (left[i] == '>') return i;
        }
        hasStrayQuote = true; // from now on, a '>' inside quotes ends a tag too, because none is left outside
        const std::size_t end = left.find('>');
        noTagLeft = end == left.npos;
        return end;
    }

    void open(const std::string& name, std::string_view attributes) {
        if (name == "br") return add("\n");
        // Tags with unknown names vanish from the text and aren't pushed, so their closing tags do
        // nothing. A font tag is pushed even without attributes, so that its closing tag finds it.
        const TextFormat before = now;
        if (name == "b") now.bold = true;
        else if (name == "i") now.italic = true;
        else if (name == "u") now.underline = true;
        else if (name == "font") readFont(attributes);
        else return;
        opened.push_back({name, before});
        ++countOpened[name];
    }

    // Also closes the tags that were opened inside this one.
    void close(const std::string& name) {
        const auto count = countOpened.find(name);
        if (count == countOpened.end() || count->second == 0) return;
        // Pops until the latest tag of this name is gone, whose `before` is then the last one
        // restored. In "<b><i>x</b>y" both tags end before the y, and a later "</i>" does nothing.
        // The count avoids searching the stack for a tag that isn't open.
        for (const int before = count->second; count->second == before; opened.pop_back()) {
            now = opened.back().before;
            --countOpened[opened.back().tag];
        }
    }

    void readFont(std::string_view text) {
        const auto skip = [&](std::string_view characters) {
            text.remove_prefix(std::min(text.find_first_not_of(characters), text.size()));
        };
        const auto upTo = [&](std::string_view characters) {
            const std::string_view word = text.substr(0, text.find_first_of(characters));
            text.remove_prefix(word.size());
            return word;
        };
        // Each round takes at least one character, so the loop ends. A name without '=' is
        // skipped.
        for (skip(blanks); !text.empty(); skip(blanks)) {
            const std::string name = lower(upTo(" \t\r\n="));
            skip(blanks);
            if (!text.starts_with('=')) continue;
            text.remove_prefix(1);
            skip(blanks);
            std::string_view value;
            if (text.starts_with('\'') || text.starts_with('"')) {
                const char quote = text[0];
                text.remove_prefix(1);
                value = upTo({&quote, 1});
                text.remove_prefix(std::min<std::size_t>(1, text.size()));
            } else {
                value = upTo(blanks);
            }
            value.remove_prefix(std::min(value.find_first_not_of(blanks), value.size()));
            // If the value was all blanks, nothing is found and `npos + 1` is 0, which leaves it
            // empty.
            value = value.substr(0, value.find_last_not_of(blanks) + 1);
            if (name == "color") readColour(value);
            else if (name == "size") readSize(value);
        }
    }

    // The digits are a number: "#cc00" is 0x00CC00.
    void readColour(std::string_view value) {
        if (value.starts_with('#')) value.remove_prefix(1);
        else if (value.starts_with("0x")) value.remove_prefix(2);
        // The mask drops digits above the lowest six: "#80FF0000" gives 0xFF0000. An unreadable
        // value leaves the colour as it was.
        if (const auto rgb = number<std::uint32_t>(value, 16)) now.colour = Colour{*rgb & 0xFFFFFF};
    }
    void readSize(std::string_view value) {
        if (const auto size = number<int>(value); size && *size > 0) now.size = float(std::min(*size, largest));
    }

    std::string_view left;
    TextFormat now;
    const TextPieces& pieces;
    std::vector<Open> opened;
    std::map<std::string, int> countOpened;
    bool hasStrayQuote = false, noTagLeft = false;
};

}

void readMarkup(std::string_view text, const TextFormat& format, const TextPieces& pieces) {
    Reader{text, format, pieces}.read();
}

std::string escapeMarkup(std::string_view text) {
    std::string made;
    made.reserve(text.size());
    // One pass over the source, so the '&' of an entity just written isn't escaped again.
    for (const char c : text) {
        switch (c) {
        case '<': made += "&lt;"; break;
        case '>': made += "&gt;"; break;
        case '&': made += "&amp;"; break;
        case '"': made += "&quot;"; break;
        case '\'': made += "&apos;"; break;
        default: made += c;
        }
    }
    return made;
}
