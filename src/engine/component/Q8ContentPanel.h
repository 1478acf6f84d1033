#pragma once

#include "engine/component/Q8Component.h"

#include <unordered_map>

// The id table of a dialog or a row. It owns the controls that layouts make; the tree only shows them, so they may wander.
class Q8ContentPanel {
public:
    // Makes the controls that stand below an item of a layout, and puts them into `parent`.
    void build(const std::shared_ptr<const Layout>&, const LayoutItem&, const std::shared_ptr<const Atlases>&,
               Q8Component& parent);
    // A whole layout with its own atlases, into a control that stands already: a page that has a layout of its own.
    void build(const std::string& layoutName, Q8Component& parent);

    // For the few controls that a layout may lack.
    template <class T = Q8Component> T* find(int id) const {
        const auto at = table.find(id);
        return at == table.end() ? nullptr : dynamic_cast<T*>(at->second);
    }
    // Never fails: a control that is missing or of another kind is noted as a fault, and one that nobody sees stands in for it.
    template <class T> T& get(int id) {
        if (T* control = find<T>(id)) return *control;
        return static_cast<T&>(standIn(id, std::make_unique<T>()));
    }

    void each(const std::function<void(Q8Component&)>&) const; // in the order of making
    void silence();

private:
    void make(const std::shared_ptr<const Layout>&, const LayoutItem&, const std::shared_ptr<const Atlases>&,
              Q8Component* parent);
    Q8Component& standIn(int id, std::unique_ptr<Q8Component>);

    std::shared_ptr<const Layout> first; // faults are noted under its name
    std::unordered_map<int, Q8Component*> table;
    std::vector<std::unique_ptr<Q8Component>> controls;
};

// The control that a layout's `type` stands for, or null.
std::unique_ptr<Q8Component> makeControl(std::string_view type);
