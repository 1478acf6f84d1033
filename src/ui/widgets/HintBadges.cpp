/*
 * Keeps a list of controls with their hint codes and redraws their badges when the category
 * changes. A control may be deleted before this object, so each mark holds a weak lifeline that is
 * checked before the control's pointer is used.
 */
#include "ui/widgets/HintBadges.h"

HintBadges::HintBadges(Q8Dialog& dialog, std::string inCategory, std::initializer_list<Mark> listed)
    : category(std::move(inCategory)) {
    for (const Mark& mark : listed) add(dialog.get<Q8Component>(mark.control), std::string{mark.hint});
    scope.listen(hints::IconTip::getme().changed(category), [this] {
        for (const Marked& mark : marks) show(mark);
    });
}

void HintBadges::add(Q8Component& control, std::string hint, Q8Component::HintPlace place, Point offset) {
    // Marks of deleted controls are dropped only here, so the other methods have to skip them.
    std::erase_if(marks, [](const Marked& mark) { return mark.alive.expired(); });
    marks.push_back({&control, control.lifeline(), std::move(hint), place, offset});
    show(marks.back());
}

// The order in which the marks were added decides, not the place of the controls.
std::optional<int> HintBadges::firstHinted() const {
    for (const Marked& mark : marks)
        if (!mark.alive.expired() && !hintsOf(mark).entries.empty()) return mark.control->ID;
    return {};
}

// A control may have several marks. Each of its hints with something available is reported, the
// others are not.
void HintBadges::acknowledge(int control) const {
    for (const Marked& mark : marks)
        if (!mark.alive.expired() && mark.control->ID == control && hintsOf(mark).available() > 0)
            hints::IconTip::seen(category, mark.hint);
}

hints::Hints HintBadges::hintsOf(const Marked& mark) const { return hints::IconTip::getme()[category].about(mark.hint); }

void HintBadges::show(const Marked& mark) const {
    if (!mark.alive.expired()) hints::showBadge(*mark.control, hintsOf(mark).badge(), mark.place, mark.offset);
}
