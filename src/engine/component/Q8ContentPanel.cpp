#include "engine/component/Q8ContentPanel.h"

void Q8ContentPanel::build(const std::shared_ptr<const Layout>& layout, const LayoutItem& item,
                           const std::shared_ptr<const Atlases>& atlases, Q8Component& parent) {
    if (!first) first = layout;
    for (const LayoutItem* child : item.children) make(layout, *child, atlases, &parent);
    if (&item != &layout->frame) return;
    for (const LayoutItem* orphan : layout->orphans) {
        LayoutFaults::getme().add({layout->name, orphan->id, "parent " + orphan->text("parentid"), "missing"});
        make(layout, *orphan, atlases, nullptr);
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
    if (!table.try_emplace(item.id, made.get()).second) return LayoutFaults::getme().add({layout->name, item.id, "one", "two"});

    Q8Component& control = *controls.emplace_back(std::move(made));
    control.ID = item.id;
    control.layout = layout;
    control.item = &item;
    control.source = atlases;
    control.read(item);
    if (item.integer("visible") == 1) control.hide(); // so the layout editor has it
    if (parent) parent->addChild(control);
    build(layout, item, atlases, control);
    control.onBuilt();
}

Q8Component& Q8ContentPanel::standIn(int id, std::unique_ptr<Q8Component> control) {
    const Q8Component* found = find(id);
    LayoutFaults::getme().add({first ? first->name : "", id, std::string{control->qualifiedName()},
                               found ? std::string{found->qualifiedName()} : "missing"});
    control->ID = id;
    return *controls.emplace_back(std::move(control));
}

void Q8ContentPanel::each(const std::function<void(Q8Component&)>& visit) const {
    for (std::size_t i = 0; i < controls.size(); ++i) visit(*controls[i]); // a visit may add stand-ins
}

void Q8ContentPanel::silence() {
    each([](Q8Component& control) { control.silence(); });
}
