#include "game/items/TaskItem.h"

#include <pugixml.hpp>

namespace items {

Reward TaskItem::reward() const { return {.id = id, .count = co.empty() ? 1 : leadingI64(co), .binding = bd}; }

std::vector<TaskItem> parseTaskItem(std::string_view xml) {
    std::vector<TaskItem> entries;
    pugi::xml_document document;
    if (!document.load_buffer(xml.data(), xml.size(), pugi::parse_default, pugi::encoding_utf8)) return entries;
    for (const pugi::xml_node entry : document.document_element().children("i"))
        entries.push_back({entry.attribute("id").as_int(), entry.attribute("co").value(), entry.attribute("bd").as_int()});
    return entries;
}

}
