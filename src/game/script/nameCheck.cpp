#include "game/script/nameCheck.h"

#include "engine/component/alertdialogmanager.h"
#include "engine/display/Glyphs.h"
#include "engine/display/Markup.h"
#include "engine/runtime/codepage.h"
#include "engine/runtime/utf8.h"

bool fitsInName(char32_t character) {
    const Glyphs& font = Glyphs::getme();
    return isInGB2312(character) && (font.has(character) || !font.usable());
}

SiftedName siftName(std::string_view name, const std::function<bool(char32_t)>& fits) {
    std::u32string kept, removed;
    for (const char32_t character : decodeUtf8(name)) {
        if (fits(character)) kept += character;
        else (removed += removed.empty() ? U"" : U",") += character;
    }
    return {encodeUtf8(kept), encodeUtf8(removed)};
}

std::string testNameValid(const Scope& owner, std::string_view name) {
    const SiftedName sifted = siftName(name);
    if (!sifted.removed.empty())
        alertdialogmanager::setAlertDialog(owner, {.content = "存在不允许使用的字符:" + escapeMarkup(sifted.removed)});
    return sifted.kept;
}
