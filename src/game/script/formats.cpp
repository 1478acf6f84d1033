#include "game/script/formats.h"

#include "engine/runtime/text.h"
#include "engine/runtime/utf8.h"

namespace {
constexpr i64 tenThousand = 10'000;
}

std::string NumtoTenTh(i64 number) {
    return number < tenThousand ? toText(number) : toText((number - 1) / tenThousand + 1) + "万";
}

std::string FormatCount(i64 number, std::string_view unit) {
    if (number < tenThousand) return toText(number);
    const i64 tenths = number / 1000 % 10;
    return toText(number / tenThousand) + (tenths == 0 ? "" : '.' + toText(tenths)) + std::string{unit};
}

std::string changeNumberToChinese(int number) {
    constexpr const char* numerals[] = {"零", "一", "二", "三", "四", "五", "六", "七", "八", "九", "十"};
    return number >= 0 && number < std::ssize(numerals) ? numerals[number] : "";
}

std::string parseLevel(int rebirths, int level) { return (rebirths > 0 ? toText(rebirths) + "转" : "") + toText(level) + "级"; }

std::string formatTextByRSpace(std::string text, std::size_t characters) {
    return text.append(characters - std::min(characters, countCharacters(text)), ' ');
}

std::string replaceAllSpace(std::string_view text) {
    constexpr std::u32string_view white = U" \t\n\v\f\r\u00A0\u3000";
    std::u32string kept = decodeUtf8(text);
    std::erase_if(kept, [&](char32_t character) { return white.find(character) != white.npos; });
    return encodeUtf8(kept);
}

std::string getRealName(std::string_view text) {
    constexpr std::string_view tagEnd = "区]";
    std::string plain;
    for (std::size_t at; (at = text.find('[')) != text.npos;) {
        const std::size_t behindDigits = text.find_first_not_of("0123456789", at + 1);
        const bool isTag = behindDigits != text.npos && text.substr(behindDigits).starts_with(tagEnd);
        plain += text.substr(0, isTag ? at : at + 1);
        text.remove_prefix(isTag ? behindDigits + tagEnd.size() : at + 1);
    }
    plain += text;
    return plain;
}
