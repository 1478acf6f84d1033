#include "ui/login/roleNames.h"

#include "engine/display/Glyphs.h"
#include "engine/runtime/Chance.h"
#include "engine/runtime/codepage.h"
#include "engine/runtime/text.h"
#include "engine/runtime/utf8.h"

namespace login {

namespace {

std::string drawFrom(std::string_view list) {
    const Fields<','> names{list};
    return names[std::size_t(Chance::getme().between(0, std::max(int(names.size()) - 2, 0)))];
}

}

std::string randomName(std::string_view surnames, std::string_view givenNames) {
    const auto draw = [&] {
        const std::string surname = drawFrom(surnames);
        return surname + drawFrom(givenNames);
    };
    const std::string name = draw();
    return name.empty() ? draw() : name;
}

bool fitsInName(char32_t character) {
    const std::string written = encodeUtf8({&character, 1});
    const Glyphs& font = Glyphs::getme();
    return fromGB2312(toGB2312(written)) == written && (font.has(character) || !font.usable());
}

SiftedName siftName(std::string_view name, const std::function<bool(char32_t)>& fits) {
    std::u32string kept, removed;
    for (const char32_t character : decodeUtf8(name)) {
        if (fits(character)) kept += character;
        else (removed += removed.empty() ? U"" : U",") += character;
    }
    return {encodeUtf8(kept), encodeUtf8(removed)};
}

bool holdsAnyOf(std::string_view name, std::string_view characters) {
    return decodeUtf8(name).find_first_of(decodeUtf8(characters)) != std::u32string::npos;
}

}
