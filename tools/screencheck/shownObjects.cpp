/*
 * Walks down from a display object and notes for each visible one its nearest control, the areas
 * in which its content shows or can be scrolled to, and whether touches get through its parents.
 * The texts and the tappable controls are both picked from that one walk, so what it skips is in
 * neither. Names and `onPurpose` are looked up the other way, from a control up through its hosts.
 */
#include "screencheck/shownObjects.h"

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/display/MissingPicture.h"

namespace screencheck {

namespace {

constexpr Rect everywhere{-1e6, -1e6, 2e6, 2e6};

// The area whose content the sheet can scroll into view.
Rect reachWithin(const Q8TouchSheet& sheet, Rect reach) {
    const Q8TouchSheet::Style style = sheet.getStyle();
    if (style == Q8TouchSheet::TOUCH_STYLE_VERTICAL) return {reach.x, everywhere.y, reach.width, everywhere.height};
    if (style == Q8TouchSheet::TOUCH_STYLE_HORIZONTAL) return {everywhere.x, reach.y, everywhere.width, reach.height};
    return everywhere;
}

void gather(DisplayObject& object, const Shown& above, std::vector<Shown>& all) {
    if (!object.visible() || object.alpha() <= 0) return;
    auto* control = dynamic_cast<Q8Component*>(&object);
    Shown mine{object,        control ? control : above.control,   above.reach,
               above.visible, above.touchable && object.touchable, above.scrolls};
    // Added before the clipping and scrolling below, which therefore count for the children only,
    // not for the object itself.
    all.push_back(mine);

    const auto* container = dynamic_cast<Container*>(&object);
    if (!container || dynamic_cast<MissingPicture*>(&object)) return;
    if (container->clipRect) {
        const Rect clip = mine.onStage(*container->clipRect);
        mine.reach = mine.reach.shared(clip);
        mine.visible = mine.visible.shared(clip);
    }
    if (auto* sheet = dynamic_cast<Q8TouchSheet*>(&object)) {
        sheet->extent(); // makes a list position its rows
        // Must follow the clipping, which would cut the scrolling axis back. A vertical sheet
        // clipped to x 100 and width 300 passes on the reach {100, -1e6, 300, 2e6}, while
        // `visible` stays clipped.
        mine.reach = reachWithin(*sheet, mine.reach);
        mine.scrolls = true;
    }
    if (dynamic_cast<Q8Edit*>(&object)) mine.scrolls = true;
    for (DisplayObject* child : container->children()) gather(*child, mine, all);
}

}

bool Shown::isTappable() const {
    // Pictures and texts inside a control carry it as `control` too. The first test leaves them
    // out, and stops at a null `control` before it is used.
    return &object == control && touchable && control->isTappable() && control->enabled() && !control->bounds().empty();
}

std::vector<Shown> shownObjects(DisplayObject& top) {
    const Rect stage{0, 0, stageWidth(), stageHeight()};
    std::vector<Shown> all;
    gather(top, {top, nullptr, stage, stage, true, false}, all);
    return all;
}

std::multiset<std::string> textsIn(DisplayObject& top) {
    std::multiset<std::string> texts;
    for (const Shown& shown : shownObjects(top))
        if (const auto* text = dynamic_cast<const TextField*>(&shown.object)) texts.insert(text->shownText());
    return texts;
}

std::string nameOf(const Q8Component* control) {
    for (const Q8Component* at = control; at; at = at->host()) {
        const std::string madeInCode = at == control ? "" : "+";
        if (const auto* dialog = dynamic_cast<const Q8Dialog*>(at)) return dialog->xmlName + madeInCode;
        // If a host from the layout BAG has the ID 5, its name is BAG#5, and a control made in
        // code inside it is BAG#5+.
        if (!at->layoutName().empty()) return formatText("%s#%d%s", at->layoutName(), at->ID, madeInCode);
    }
    return "+";
}

bool isMeant(const Q8Component* control, std::string_view kind) {
    for (; control; control = control->host())
        if (control->onPurpose.find(kind) != std::string::npos) return true;
    return false;
}

KeyedControls tappableControls(DisplayObject& top) {
    KeyedControls controls;
    std::map<std::string, int> counts;
    for (const Shown& shown : shownObjects(top)) {
        if (!shown.isTappable()) continue;
        const std::string name = nameOf(shown.control);
        controls.push_back({{name, counts[name]++}, shown.control});
    }
    return controls;
}

}
