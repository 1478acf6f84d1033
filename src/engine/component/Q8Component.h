#pragma once

#include "engine/component/Layout.h"
#include "engine/component/Skin.h"
#include "engine/component/alertdialogmanager.h"
#include "engine/display/Touches.h"
#include "engine/runtime/Scope.h"

class Q8Component;

// A tap on its way up: from the control that was tapped to each parent that listens.
struct Triggered {
    Q8Component& target;
    Point at;             // on the stage
    bool stopped = false; // set by a handler: nobody else hears of it
};

// In points.
float stageWidth();
float stageHeight();

// The base of every control and dialog: an id, a size of its own that never stretches what it holds, a skin, a place in its parent,
// and taps. A control is the owner of what it starts (`every`, `after`, `listen`).
//
// A new kind of control overrides `read` for its layout keys and `addtexture` where it draws its skin itself, and gets a line in the
// table of controls.cpp.
class Q8Component : public Container, public Scope {
public:
    Q8Component() = default;
    ~Q8Component() override;
    virtual std::string_view qualifiedName() const { return "Q8Component"; }

    int ID = 0;

    // The tree

    virtual void addChild(DisplayObject& child) { Container::addChild(child); }
    Q8Component* host() const;                                        // the nearest control above
    Q8Component* getComponent(int id) const;                          // among the children
    void eachControl(const std::function<void(Q8Component&)>&) const; // the nearest controls below
    template <class T> T* within() const {                            // the nearest control of that kind above
        for (Container* above = parent(); above; above = above->parent())
            if (T* found = dynamic_cast<T*>(above)) return found;
        return nullptr;
    }

    void setVisible(bool) override;
    void show() { setVisible(true); }
    void hide() { setVisible(false); }
    bool isOnScreen() const; // it and all above it are visible, up to the stage

    // Size and place

    float width() const override { return size.x; }
    float height() const override { return size.y; }
    Rect bounds() const override; // around its content, and at least its size
    void setSize(float width, float height);
    void setWidth(float width) { setSize(width, size.y); }
    void setHeight(float height) { setSize(size.x, height); }
    float getUIWidth() const { return uiSize.x > 0 ? uiSize.x : size.x; } // what the layout gave it
    float getUIHeight() const { return uiSize.y > 0 ? uiSize.y : size.y; }
    Signal<> resized;

    using Container::setPosition;
    void setPosition(float x, float y) override; // x in whole points
    void centre();                               // across its parent, once; y stays
    Point centreOnStage() const { return toGlobal(size * 0.5f); }

    // Where it keeps itself in its parent, or on the stage; the numbers are those of layouts.
    enum Location { free, topLeft, topCentre, topRight, rightMiddle, bottomRight, bottomCentre, bottomLeft, leftMiddle, centred };
    void setLocation(int code); // other numbers are ignored
    void autolocation();
    void locationChildren(); // it and all below it, parents first

    void startDrag(); // it moves with the finger or the mouse until it is told to stop
    void stopDrag() { dragging.reset(); }
    Signal<> ondrag;

    // Skin

    void setBgImage(std::string name, std::string star = "", bool takeItsSize = false);
    std::string getImageURL() const { return look.name.substr(look.name.find(':') + 1); } // without its atlas
    void setShowBgType(int state);                                                        // which ten indices of the skin show
    void setBgImageTextures(TextureRef);                                                  // in place of the skin's one picture
    const Atlases& atlases() const; // its layout's; one made in code asks upwards

    // Taps

    // f takes nothing or the Triggered. The control's own action comes first, then handlers in the order of adding, then the parents'.
    template <class F> void onTap(F f) {
        listen(triggered, [f = std::move(f)](Triggered& tap) mutable {
            if (tap.stopped) return;
            if constexpr (std::is_invocable_v<F&, Triggered&>) f(tap);
            else f();
        });
    }
    void callclick();                                          // a tap from code: the same handlers
    void setDebounce(Milliseconds least) { debounce = least; } // taps that follow each other more closely are dropped
    void setAllowTouchWhenScroll(bool on) { tap.keepsPress = on; }
    bool enabled() const { return isEnabled; }
    void setEnabled(bool); // a disabled control keeps its touches from what lies below, and does nothing with them

    // Asks the player first; the box goes with this control, unless `yes` captures nothing.
    template <class F> void confirm(std::string question, F yes) const {
        alertdialogmanager::confirm(*this, std::move(question), std::move(yes));
    }

    // The hint badge

    enum HintPlace { HINT_CORNER = -1, TOP_LEFT, TOP_RIGHT, TOP_CENTER };
    void showHint(HintPlace place = HINT_CORNER, Point offset = {}) { showHintNum(-1, place, offset); }
    void showHintNum(int count, HintPlace = HINT_CORNER, Point offset = {}); // yellow for -1, else red
    void hideHint() { badge.reset(); }
    const Image* hintPanel() const { return badge.get(); }

    // From here on nothing that it has started calls back, nor what the controls below it have that were made in code. Those of a
    // layout are silenced by their id table, so one that is only a guest here lives on.
    virtual void silence();
    void noteFault(std::string wanted, std::string found) const; // in its layout

    // For the screen check

    std::string
        onPurpose; // the layout's "onpurpose": kinds of fault that are meant, here and below (tools/screencheck/README.md)
    std::string_view layoutName() const { return layout ? std::string_view{layout->name} : ""; } // empty for one made in code
    bool isTappable() const { return takesTaps(); }
    const Skin& skin() const { return look; }

protected:
    friend class Q8ContentPanel;
    virtual void read(const LayoutItem&); // an override calls the base first
    virtual void onBuilt() {}             // the layout has given it all its children
    void setAtlases(std::shared_ptr<const Atlases> found) { source = std::move(found); }

    virtual void addtexture(); // the skin or the atlases have changed
    virtual void onResized() {}
    virtual void onLeftScreen() {} // it, or a control above it, was hidden or taken away
    virtual float realHeight() const { return height(); }

    enum class Press { up, over, down };
    virtual bool takesTaps() const { return triggered.heard(); }
    virtual bool scrolls() const { return false; } // a finger that moves in it wants to scroll, not to press
    bool isInTouchSheet() const;
    virtual void onPress(Press) {}
    virtual void onEnabled() {}
    virtual void act() {} // its own answer to a tap
    void onTouch(const Touch&) override;
    DisplayObject* hitOwn(Point) override;
    void onParentChanged() override;

    Tap tap;
    bool heldSelected = false; // shows as pressed and takes no tap

private:
    friend class Row;
    void trigger(Point at);
    bool isTapOwner(const Touch&) const;
    Point spareRoom() const; // in its parent, or on the stage
    void leaveScreen();
    void dressGuests();

    Point size, uiSize;
    float wantedX = 0; // before a notch moved it
    Location location = free;
    std::unique_ptr<Scope> dragging;

    Skin look;
    int state = 0;
    bool takesSkinSize = false;
    Point textureScale{1, 1};
    std::unique_ptr<Background> background;
    std::shared_ptr<const Atlases> source;
    std::unique_ptr<Image> badge;

    Signal<Triggered&> triggered;
    Milliseconds debounce{}, lastTap{};
    bool isEnabled = true;

    // What it was built from, for the rows of which it is the template.
    std::shared_ptr<const Layout> layout;
    const LayoutItem* item = nullptr;
};
