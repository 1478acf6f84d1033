/*
 * Converts text between UTF-8 and GBK, the larger set that contains GB2312. Plain ASCII is the
 * same in both and is copied at once. Other text goes through a `Converter`, which puts a
 * replacement where a character can't be converted and goes on behind it, so bad input doesn't end
 * the conversion.
 */
#include "runtime/codepage.h"

#include <iconv.h>

#include <algorithm>

namespace {

// `unsigned char` matters: as a signed char, a byte from 0x80 on would be negative and pass the
// test.
bool isAscii(std::string_view text) {
    return std::ranges::all_of(text, [](unsigned char c) { return c < 0x80; });
}

// Owns one iconv handle. It can't be copied, or the handle would be closed twice.
class Converter {
public:
    Converter(const char* to, const char* from) : handle(iconv_open(to, from)) {}
    ~Converter() {
        if (handle != iconv_t(-1)) iconv_close(handle);
    }
    Converter(const Converter&) = delete;
    Converter& operator=(const Converter&) = delete;

    // `growth`: how many bytes one byte can become. `faulty` tells the length of the character at which the conversion stopped.
    template <class Faulty>
    void operator()(std::string_view text, std::string& made, std::size_t growth, std::string_view replacement,
                    Faulty faulty) const {
        // Makes room for the longest result and cuts it at the end: three UTF-8 bytes that become
        // two in GBK leave a `room` of 1.
        made.resize(text.size() * growth);
        char* in = const_cast<char*>(text.data());
        char* out = made.data();
        std::size_t left = text.size(), room = made.size();
        // On an error iconv has already moved all four values past what it converted, so `in`
        // stands at the faulty character.
        while (left > 0 && iconv(handle, &in, &left, &out, &room) == std::size_t(-1)) {
            // Must be from 1 to `left`: with 0 the loop would never end.
            const std::size_t skipped = faulty(std::string_view{in, left});
            in += skipped, left -= skipped;
            out = std::ranges::copy(replacement, out).out, room -= replacement.size();
        }
        made.resize(made.size() - room);
    }

private:
    iconv_t handle;
};

}

std::string toGB2312(std::string_view utf8) {
    if (isAscii(utf8)) return std::string{utf8};
    // One for each thread, since an iconv handle keeps state and can't be used by two at once.
    thread_local const Converter convert{"GBK", "UTF-8"};
    std::string made;
    convert(utf8, made, 1, "?", [](std::string_view rest) {
        // Bytes of the form 10xxxxxx continue a character, so a whole one of three bytes becomes a
        // single "?".
        const auto next = std::ranges::find_if(rest.substr(1), [](unsigned char c) { return (c & 0xC0) != 0x80; });
        return std::size_t(next - rest.begin());
    });
    return made;
}

std::string fromGB2312(std::string_view bytes) {
    std::string made;
    fromGB2312(bytes, made);
    return made;
}

// `bytes` must not point into `into`, which is resized before they are read.
void fromGB2312(std::string_view bytes, std::string& into) {
    if (isAscii(bytes)) return void(into = bytes);
    thread_local const Converter convert{"UTF-8", "GBK"};
    // A plain letter after a lone first byte stays.
    convert(bytes, into, 3, "\uFFFD", [](std::string_view rest) { return rest.size() > 1 && (rest[1] & 0x80) ? 2u : 1u; });
}
