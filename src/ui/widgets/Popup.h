#pragma once

#include "engine/component/Q8Component.h"

// A panel that hides when a touch begins anywhere else. Touches on item cells don't hide it, so that their tips can be read beside it.
// It starts hidden.
//
//     Popup help{get<Q8Panel>(176)};
//     help.toggleWith(get<Q8Button>(99));
class Popup {
public:
    explicit Popup(Q8Component& panel);

    void show() { panel.show(); }
    void hide() { panel.hide(); }
    void toggle() { panel.setVisible(!panel.visible()); }
    bool isShown() const { return panel.visible(); }

    void toggleWith(Q8Component& button);
    void spare(Q8Component& control); // touches on `control` don't hide the panel: its handler toggles it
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
