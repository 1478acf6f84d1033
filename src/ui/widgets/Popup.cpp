#include "ui/widgets/Popup.h"

#include "engine/display/Stage.h"
#include "ui/widgets/itembox.h"

Popup::Popup(Q8Component& shown) : panel(shown) {
    hide();
    scope.listen(Stage::getme().root.touched, [this](const Touch& touch) {
        if (touch.phase == Touch::began && isShown() && !isSpared(touch)) hide();
    });
}

void Popup::toggleWith(Q8Component& button) {
    spare(button);
    button.onTap([this] { toggle(); });
}

void Popup::spare(Q8Component& control) {
    std::erase_if(spared, [](const Spared& one) { return one.alive.expired(); });
    spared.push_back({&control, control.lifeline()});
}

void Popup::hideOnOwnTap() {
    panel.onTap([this] { hide(); });
}

bool Popup::isSpared(const Touch& touch) const {
    for (const DisplayObject* object = touch.target; object; object = object->parent())
        if (object == &panel || dynamic_cast<const itembox*>(object)) return true;
    return std::ranges::any_of(
        spared, [&touch](const Spared& one) { return !one.alive.expired() && touch.isTouchingQ8component(*one.control); });
}
