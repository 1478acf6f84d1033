/*
 * Searches a display tree for a text field by its words, skipping hidden and fully transparent
 * branches.
 */
#include "engine/display/findText.h"

#include "engine/display/Container.h"
#include "engine/runtime/text.h"

#include <ranges>

const TextField* findText(const DisplayObject& top, std::string_view words) {
    if (!top.visible() || top.alpha() <= 0) return nullptr;
    if (const auto* field = dynamic_cast<const TextField*>(&top))
        return replaceAll(field->shownText(), "\n", "").find(words) == std::string::npos ? nullptr : field;
    // Later children lie on top, so going backwards finds the topmost match first.
    if (const auto* container = dynamic_cast<const Container*>(&top))
        for (const DisplayObject* child : container->children() | std::views::reverse)
            if (const TextField* found = findText(*child, words)) return found;
    return nullptr;
}
