/*
 * Turns layout entries into live controls and finds them again by id. `build` and `make` call each
 * other down the tree: `make` creates and registers one control, and `build` does the same for its
 * children. The panel owns what it builds, while controls made in code are only referred to and
 * drop out when they end. Copies are built from the same entries as their pattern and then fixed
 * in place. Faults in a layout are noted rather than thrown.
 */
#include "engine/component/Q8ContentPanel.h"

#include <stdexcept>

namespace {

// A hidden parent for a control that has none in the layout. Dialogs use `host()` without a check for null.
Q8Component& addNowhere(std::vector<std::unique_ptr<Q8Component>>& controls) {
    Q8Component& nowhere = *controls.emplace_back(std::make_unique<Q8Component>());
    nowhere.hide();
    return nowhere;
}

}

void Q8ContentPanel::build(const std::shared_ptr<const Layout>& layout, const LayoutItem& item,
                           const std::shared_ptr<const Atlases>& atlases, Q8Component& parent) {
    if (!first) first = layout;
    for (const LayoutItem* child : item.children) make(layout, *child, atlases, &parent);
    // Orphans belong to the layout as a whole, so only the call for the frame handles them, after
    // the regular tree. Nested calls and copies of a single control stop here.
    if (&item != &layout->frame) return;
    for (const LayoutItem* orphan : layout->orphans) {
        LayoutFaults::getme().add({layout->name, orphan->id, "parent " + orphan->text("parentid"), "missing"});
        make(layout, *orphan, atlases, &addNowhere(controls));
    }
}

void Q8ContentPanel::build(const std::string& layoutName, Q8Component& parent) {
    const auto layout = Layout::load(layoutName);
    const LayoutItem& frame = layout->frame;
    build(layout, frame, std::make_shared<const Atlases>(frame.text("atlas"), frame.text("appendatlas")), parent);
}

void Q8ContentPanel::make(const std::shared_ptr<const Layout>& layout, const LayoutItem& item,
                          const std::shared_ptr<const Atlases>& atlases, Q8Component* parent) {
    std::unique_ptr<Q8Component> made = makeControl(item.text("type"));
    if (!made) return LayoutFaults::getme().add({layout->name, item.id, "a known type", item.text("type")});
    // The first control with an id wins. The second is destroyed on return, and its children are
    // never built.
    if (!table.try_emplace(item.id, made.get()).second) return LayoutFaults::getme().add({layout->name, item.id, "one", "two"});

    Q8Component& control = *controls.emplace_back(std::move(made));
    control.ID = item.id;
    // The layout is held along with the plain pointer to its entry, which keeps the entry alive.
    // Both are set before `read`, so a fault noted there can name the layout.
    control.layout = layout;
    control.item = &item;
    control.source = atlases;
    control.read(item);
    if (item.integer("visible") == 1) control.hide(); // in layout files, "visible": 1 means hidden
    parent->addChild(control);
    // The children come after the control has its parent, and `onBuilt` runs after them, so inner
    // controls are finished before outer ones.
    build(layout, item, atlases, control);
    control.onBuilt();
}

void Q8ContentPanel::buildCopy(const Q8Component& pattern, Q8Component& copy) {
    copy.ID = pattern.ID;
    copy.isCopy = true;
    if (!pattern.item) return; // `pattern` is a stand-in
    copy.source = pattern.source;
    copy.read(*pattern.item);
    // The pattern's current position counts, not its anchor, so the location is cleared before the
    // position is set.
    copy.setLocation(Q8Component::free);
    copy.setPosition(pattern.position());
    build(pattern.layout, *pattern.item, pattern.source, copy);
    copy.onBuilt();
    copy.onCopied();
    // This reaches only the parts inside the copy, because `controls` doesn't contain the copy
    // itself. Parts that the layout hides are shown here.
    each([](Q8Component& control) {
        control.location = Q8Component::free; // it keeps the position that its location code gave it
        if (control.item->integer("visible") == 1) control.show();
        control.onCopied();
    });
}

// Doesn't stop controls from elsewhere, such as a list's selection frame: they are still needed.
void Q8ContentPanel::silenceCopy(Q8Component& copy) {
    const auto quiet = [](Q8Component& control) {
        control.end();
        control.eachControl([](Q8Component& inner) {
            if (inner.isCopy) inner.silence();
        });
    };
    quiet(copy);
    each(quiet);
}

void Q8ContentPanel::putComp(int id, Q8Component& control, bool overlay) {
    if (!overlay && lookUp(id)) throw std::logic_error("has a same id component");
    // The layout's table stays untouched, so its control is found again once an overlaying one has
    // ended.
    madeInCode[id] = {&control, control.lifeline()};
}

Q8Component* Q8ContentPanel::lookUp(int id) const {
    if (const auto at = madeInCode.find(id); at != madeInCode.end() && !at->second.alive.expired()) return at->second.control;
    const auto at = table.find(id);
    return at == table.end() ? nullptr : at->second;
}

Q8Component& Q8ContentPanel::standIn(int id, std::unique_ptr<Q8Component> control) {
    const Q8Component* found = find(id);
    LayoutFaults::getme().add({first ? first->name : "", id, std::string{control->qualifiedName()},
                               found ? std::string{found->qualifiedName()} : "missing"});
    control->ID = id;
    addNowhere(controls).addChild(*control);
    return *controls.emplace_back(std::move(control));
}

void Q8ContentPanel::each(const std::function<void(Q8Component&)>& visit) const {
    for (std::size_t i = 0; i < controls.size(); ++i) visit(*controls[i]); // by index, because `visit` may add stand-ins
}

// Goes by ownership and not by the tree, so a control that now hangs in another dialog is silenced
// too.
void Q8ContentPanel::silence() {
    each([](Q8Component& control) { control.silence(); });
}
