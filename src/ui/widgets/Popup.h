#pragma once

#include "engine/component/Q8Component.h"

// A panel that hides when the player touches anything else, except an item cell. It starts hidden.
class Popup {
public:
    explicit Popup(Q8Component& panel);

    void show() { panel.show(); }
    void hide() { panel.hide(); }
    void toggle() { panel.setVisible(!panel.visible()); }
    bool isShown() const { return panel.visible(); }

    void toggleWith(Q8Component& button);
    void spare(Q8Component& control); // for a button that toggles the panel: a touch on it doesn't hide the panel
    void hideOnOwnTap();              // a tap on the panel, or on a button in it, hides it too

    Q8Component& panel;

private:
    struct Spared {
        const Q8Component* control;
        std::weak_ptr<const void> alive;
    };
    bool isSpared(const Touch&) const;

    std::vector<Spared> spared;
    Scope scope;
};
