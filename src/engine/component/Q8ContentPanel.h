#pragma once

#include "engine/component/Q8Component.h"

#include <unordered_map>

// The id table of a dialog or a row. It owns the controls built from layouts, so they can be moved to any parent safely.
class Q8ContentPanel {
public:
    // Builds the descendants of a layout item and adds them to `parent`.
    void build(const std::shared_ptr<const Layout>&, const LayoutItem&, const std::shared_ptr<const Atlases>&,
               Q8Component& parent);
    // Builds a whole layout, with its own atlases, inside an existing control. Used for a Page that has its own layout.
    void build(const std::string& layoutName, Q8Component& parent);

    // For Copy: builds `copy` and its descendants from the layout entry of `pattern`. `silenceCopy` stops their callbacks.
    void buildCopy(const Q8Component& pattern, Q8Component& copy);
    void silenceCopy(Q8Component& copy);

    // Registers a control made in code, so that `find` and the guide can reach it. The caller still owns the control, and the
    // entry ends with it. Throws if the id is taken, unless `overlay` is set.
    void putComp(int id, Q8Component&, bool overlay = false);

    // Null if the control is missing or of another type. Use it only for controls that a layout may leave out.
    template <class T = Q8Component> T* find(int id) const { return dynamic_cast<T*>(lookUp(id)); }
    // Never fails: if the control is missing or of another type, it reports a layout fault and returns an invisible stand-in.
    template <class T> T& get(int id) {
        if (T* control = find<T>(id)) return *control;
        return static_cast<T&>(standIn(id, std::make_unique<T>()));
    }

    void each(const std::function<void(Q8Component&)>&) const; // visits the controls that it owns, in the order of creation
    void silence();

private:
    struct Registered {
        Q8Component* control;
        std::weak_ptr<const void> alive;
    };
    Q8Component* lookUp(int id) const;
    void make(const std::shared_ptr<const Layout>&, const LayoutItem&, const std::shared_ptr<const Atlases>&,
              Q8Component* parent);
    Q8Component& standIn(int id, std::unique_ptr<Q8Component>);

    std::shared_ptr<const Layout> first; // the first layout built; faults are reported under its name
    std::unordered_map<int, Q8Component*> table;
    std::unordered_map<int, Registered> madeInCode;
    std::vector<std::unique_ptr<Q8Component>> controls;
};

// Creates the control for a layout's `type`; null if the type is unknown.
std::unique_ptr<Q8Component> makeControl(std::string_view type);
