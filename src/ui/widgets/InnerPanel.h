#pragma once

#include "engine/component/Page.h"

// A panel over a window or page, such as a question or a small shop. It starts hidden. Its close buttons hide it, and it hides
// together with the window or page.
class InnerPanel {
public:
    template <class Owner> // a dialog or a page
    InnerPanel(Owner& owner, int id, std::initializer_list<int> closeButtons = {}) : panel(owner.template get<Q8Panel>(id)) {
        hide();
        for (const int button : closeButtons) owner.template get<Q8Button>(button).onTap([this] { hide(); });
        scope.listen(owner.shownOrHidden, [this, &owner] {
            if (!isShown(owner)) hide();
        });
    }

    void show() { panel.show(); }
    void hide() { panel.hide(); }
    void setVisible(bool on) { panel.setVisible(on); }
    bool visible() const { return panel.visible(); }
    void toggle() { setVisible(!visible()); }

    Q8Panel& panel;

private:
    static bool isShown(const Q8Dialog& dialog) { return dialog.visible(); }
    static bool isShown(const Page& page) { return page.isShown(); }

    Scope scope;
};
