/*
 * Finds the control that a guide step points at. `findControl` picks the row of `targetKinds` for
 * the target's kind, then the dialog, and calls the row's function on it. Those functions search
 * by numeric id or by the names that a dialog gives its rows and icons. Nothing is kept between
 * calls.
 */
#include "game/guide/Target.h"

#include "engine/component/Q8Animation.h"
#include "engine/component/Q8UIManager.h"
#include "engine/runtime/text.h"

namespace guide {

namespace {

// Without a `#` the result is empty; with several, it keeps all after the first: "3#17#2" gives
// "17#2".
std::string_view secondField(std::string_view index) {
    const std::size_t mark = index.find('#');
    return mark == index.npos ? std::string_view{} : index.substr(mark + 1);
}

// Asks the control itself first, then goes depth-first through its children. Once something is
// found, the test in the lambda skips the remaining ones.
Q8Component* descendant(const Q8Component& control, int id) {
    Q8Component* found = control.getComponent(id);
    control.eachControl([&found, id](Q8Component& child) {
        if (!found) found = descendant(child, id);
    });
    return found;
}

template <class T> Q8Component* byId(Q8Dialog& dialog, const Target& target) { return dialog.find<T>(leadingInt(target.index)); }

template <class T> Q8Component* byInnerId(Q8Dialog& dialog, const Target& target) {
    return dialog.find<T>(leadingInt(secondField(target.index)));
}

Q8Component* buttonOrClose(Q8Dialog& dialog, const Target& target) {
    return target.index == "close" ? &dialog.getCloseBtn() : byId<Q8Button>(dialog, target);
}

Q8Component* activityIcon(Q8Dialog& hud, const Target& target) { return hud.namedTarget(named::icon, target.index); }

Q8Component* questRow(Q8Dialog& hud, const Target& target) { return hud.namedTarget(named::quest, secondField(target.index)); }

// With "SHEET#5" the search goes on inside the ware's cell for the control 5; with "SHEET" the
// cell itself is the result. A missing cell gives null in both cases.
Q8Component* wareCell(Q8Dialog& dialog, const Target& target) {
    Q8Component* cell = dialog.namedTarget(named::ware, std::to_string(target.item));
    const std::string_view child = secondField(target.index);
    return cell && !child.empty() ? descendant(*cell, leadingInt(child)) : cell;
}

struct TargetKind {
    std::string_view name;
    Q8Component* (*find)(Q8Dialog&, const Target&);
    bool isOnHud = false;
};

constexpr TargetKind targetKinds[] = {
    {"button", buttonOrClose},        {"panel", byId<Q8Panel>},
    {"label", byId<Q8Label>},         {"tabbutton", byId<Q8TabButton>},
    {"animation", byId<Q8Animation>}, {"panel2", byInnerId<Q8Component>},
    {"panel3", byInnerId<Q8Panel>},   {"point", [](Q8Dialog& dialog, const Target&) -> Q8Component* { return &dialog; }},
    {"MainIcon", activityIcon, true}, {"listbox", questRow, true},
    {"touchsheet", wareCell},         {"clonepanel", [](Q8Dialog&, const Target&) -> Q8Component* { return nullptr; }},
};
constexpr TargetKind anyOtherKind{"", byId<Q8Component>};

}

Q8Component* findControl(const Target& target) {
    const auto listed = std::ranges::find(targetKinds, target.kind, &TargetKind::name);
    const TargetKind& kind = listed == std::end(targetKinds) ? anyOtherKind : *listed;
    // Kinds marked `isOnHud` ignore the dialog that the target names.
    Q8Dialog* dialog = Q8UIManager::getme().findWindow(kind.isOnHud || target.dialog.empty() ? hudDialog : target.dialog);
    return dialog ? kind.find(*dialog, target) : nullptr;
}

}
