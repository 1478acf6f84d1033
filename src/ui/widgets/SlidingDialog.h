#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/display/Tweens.h"

// A dialog that slides in from the left edge when it is shown, and out again when it is hidden. While it slides out, it is still
// visible, but `isclosing` is true and it takes no taps.
//
//     Offer::Offer() : SlidingDialog("offer", Exit::closed) { get<Q8Button>(5).onTap([this] { hide(); }); }
//     void Offer::onSlideIn() { playOpenDialogSound(*this); }
//
// To keep the dialog hidden, override `setVisible` and don't call `SlidingDialog::setVisible`.
class SlidingDialog : public Q8Dialog {
public:
    enum class Exit {
        kept,   // it slides out and stays alive, hidden
        closed, // it slides out and is closed
        atOnce  // it is hidden without sliding, and stays alive
    };
    SlidingDialog(const std::string& layoutName, Exit exit) : SlidingDialog(Layout::load(layoutName), exit) {}
    SlidingDialog(const std::shared_ptr<const Layout>& layout, Exit exit) : Q8Dialog(layout), exit(exit) {}

    void setVisible(bool) override;
    bool isOpen() const { return visible() && !isclosing; }
    bool back() override;
    void silence() override;

protected:
    virtual float restingY() const { return 0; } // the y at which it slides
    virtual void onSlideIn() {}                  // called at every request to show it, also while it is open
    virtual void onSlideOut() {}                 // called when hiding begins; `onHide` or `onClose` follows when it has slid out

private:
    void slideIn();
    void slideOut();
    void leave();
    void markClosing(bool);

    const Exit exit;
    Glide glide{*this};
};
