/*
 * Draws random names from comma-separated lists and searches names for given characters.
 */
#include "ui/login/roleNames.h"

#include "engine/runtime/Random.h"
#include "engine/runtime/text.h"
#include "engine/runtime/utf8.h"

namespace login {

namespace {

std::string drawFrom(std::string_view list) {
    const Fields<','> names{list};
    // The field after the last comma is left out: "赵,沈," has three fields, so the index is 0 or 1.
    // The lower bound keeps an empty list at index 0.
    return names[std::size_t(Random::getme().between(0, std::max(int(names.size()) - 2, 0)))];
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

bool holdsAnyOf(std::string_view name, std::string_view characters) {
    // Compares code points, because different characters can share single UTF-8 bytes.
    return decodeUtf8(name).find_first_of(decodeUtf8(characters)) != std::u32string::npos;
}

}
