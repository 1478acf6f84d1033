/*
 * Turns a JSON layout into a tree of controls: load finds the file, the constructor parses it and
 * drops leftover controls, and nest links the rest to their parents. The tree consists of plain
 * pointers into items, so all controls must be added before nest runs, and items must not grow or
 * be reordered afterwards.
 */
#include "engine/component/Layout.h"

#include "engine/runtime/Files.h"
#include "engine/runtime/log.h"
#include "engine/runtime/text.h"

#include <array>
#include <set>
#include <stdexcept>
#include <unordered_map>

namespace {

template <std::size_t count> std::array<float, count> numbers(std::string_view text) {
    std::array<float, count> all{};
    for (float& number : all) {
        // Each round reads the number at the front and cuts the text behind the next comma.
        // "10,20" read as four numbers gives 10, 20, 0, 0, as the text is then used up.
        number = float(leadingReal(text));
        if (!std::isfinite(number)) number = 0;
        const std::size_t comma = text.find(',');
        text.remove_prefix(comma == text.npos ? text.size() : comma + 1);
    }
    return all;
}

// Removes the controls whose "PId" names no page. The layout editor leaves them in the file.
std::vector<Json> withoutLeftovers(const LayoutItem& frame) {
    std::vector<Json> controls = frame.keys.list("controls");
    const auto isDeferred = [](const Json& control) { return control.has("PId") && control.number("PId", 0) >= 0; };
    std::set<int> pages;
    // Pages are gathered only if the frame has "initall" and it is off. Otherwise the set stays
    // empty, and every control with a "PId" of 0 or more is dropped. A negative "PId" counts as
    // none.
    if (frame.has("initall") && !frame.flag("initall"))
        for (const Json& control : controls)
            if (control.number("contains", 0) == 1 && !isDeferred(control)) pages.insert(control.number("id", 0));
    std::erase_if(controls,
                  [&](const Json& control) { return isDeferred(control) && !pages.contains(control.number("PId", 0)); });
    return controls;
}

}

Rect readRect(std::string_view text) {
    const auto [x, y, width, height] = numbers<4>(text);
    return {std::trunc(x), std::trunc(y), std::trunc(width), std::trunc(height)};
}

Rect LayoutItem::rect(std::string_view key, Rect otherwise) const {
    const std::string value = text(key);
    // The fallback stands in for an absent or empty text only; "0,0,0,0" is taken as it is.
    return value.empty() ? otherwise : readRect(value);
}

Point LayoutItem::pair(std::string_view key, Point otherwise) const {
    const std::string value = text(key);
    const auto [x, y] = numbers<2>(value);
    return value.empty() ? otherwise : Point{x, y};
}

std::shared_ptr<const Layout> Layout::load(const std::string& name) {
    for (const char* ending : {".Xml", ".xml", ".XML"}) {
        const std::string path = "assets/ui/" + name + ending;
        const auto file = Files::getme().assets.load(path);
        if (!file) continue;
        try {
            // A parsing error doesn't lead on to the next ending: it is thrown again with the path
            // in front, so that the message names the broken file.
            return std::make_shared<const Layout>(name, asText(*file));
        } catch (const std::exception& error) { throw std::runtime_error(path + ": " + error.what()); }
    }
    filelog("error", "createdialog find no xml", name);
    throw std::runtime_error("there is no layout " + name);
}

Layout::Layout(std::string name, std::string_view json) : name(std::move(name)), frame(Json::parse(json)["dialog"]) {
    if (!frame.has("controls")) return;
    const std::vector<Json> controls = withoutLeftovers(frame);
    items.reserve(controls.size());
    for (const Json& control : controls) items.emplace_back(control);
    nest();
}

void Layout::nest() {
    std::unordered_map<int, LayoutItem*> byId{items.size()};
    // When two controls share an id, try_emplace keeps the first, which then gets the children of
    // both.
    for (LayoutItem& item : items) byId.try_emplace(item.id, &item);
    const auto parentOf = [&](const LayoutItem& item) -> LayoutItem* {
        const int id = item.integer("parentid");
        // A control without a "parentid" reads as 0 here and so becomes a top-level one.
        if (id == 0) return &frame;
        const auto parent = byId.find(id);
        return parent == byId.end() ? nullptr : parent->second;
    };
    for (const LayoutItem& item : items) {
        LayoutItem* parent = parentOf(item);
        (parent ? parent->children : orphans).push_back(&item);
    }
    // Top-level controls keep the file's order; all other children are sorted by id.
    for (LayoutItem& item : items) std::ranges::sort(item.children, {}, &LayoutItem::id);
}

void LayoutFaults::add(Fault fault) {
    if (std::ranges::find(faults, fault) != faults.end()) return; // every row of a list would report the same fault
    filelog("error", "layout " + fault.layout + ", control " + std::to_string(fault.id),
            "wanted " + fault.wanted + ", found " + fault.found);
    faults.push_back(std::move(fault));
}
