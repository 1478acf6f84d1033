#include "engine/component/Notch.h"

#include "engine/component/Q8UIManager.h"

namespace {

// The notched phone's stage width, and the notch's depth, top and bottom, in points.
constexpr float wide = 1624, depth = 60, top = 166, bottom = 584;
constexpr int hudPanels[] = {633, 644};

// True if `shift` must not move the control: the HUD dialog, or in any dialog a control with an id from `hudPanels`.
bool looksAfterItself(const Q8Component& control, const Q8Dialog& dialog) {
    return (&control == &dialog && dialog.DialogName() == "control") || std::ranges::count(hudPanels, control.ID) > 0;
}

}

void Notch::setSide(Side now) {
    side = now;
    for (Q8Dialog* dialog : Q8UIManager::getme().liveDialogs()) dialog->locationChildren();
    turned();
}

float Notch::shift(Side side, Rect at) {
    // Moving a full-width backdrop would uncover a strip. A control beyond the stage waits there until the code places it.
    if (at.width >= wide || at.x >= wide || at.bottom() < top) return 0;
    if (side == right) return std::min(0.f, wide - depth - at.right());
    return at.x >= 0 && at.x <= depth && at.y <= bottom ? depth - at.x : 0;
}

float Notch::shift(const Q8Component& control, Point wanted) const {
    const auto* itself = dynamic_cast<const Q8Dialog*>(&control);
    const auto* dialog = itself ? itself : dynamic_cast<const Q8Dialog*>(control.host());
    if (!dialog || (!itself && control.ID == 0)) return 0;
    if (side == left ? looksAfterItself(control, *dialog) : itself != nullptr) return 0;
    const Point at = itself ? wanted : wanted + dialog->position();
    return shift(side, {at.x, at.y, control.width(), control.height()});
}
