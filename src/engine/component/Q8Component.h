#pragma once

#include "engine/component/Layout.h"
#include "engine/component/Skin.h"
#include "engine/component/alertdialogmanager.h"
#include "engine/display/Touches.h"
#include "engine/runtime/Scope.h"

class Q8Component;

// A tap event. It bubbles from the tapped control up through its parents.
struct Triggered {
    Q8Component& target;
    Point at;             // in stage coordinates
    bool stopped = false; // a handler sets this to skip all remaining handlers
};

// The stage's size in points.
float stageWidth();
float stageHeight();

// The base of every control and dialog. It has an id, a skin, a position in its parent, tap handlers, and a size that never
// scales its children. A control is also a Scope: what it starts with `every`, `after` or `listen` stops when it ends.
//
// To add a kind of control, override `read` for its layout keys (and `addtexture` if it draws its own skin), and add it to the
// table in controls.cpp.
class Q8Component : public Container, public Scope {
public:
    Q8Component() = default;
    ~Q8Component() override;
    virtual std::string_view qualifiedName() const { return "Q8Component"; }

    int ID = 0;

    // The tree

    virtual void addChild(DisplayObject& child) { addTo(*this, child); }
    static void checkRoom(std::size_t children);                      // throws for more children than any real list has
    Q8Component* host() const;                                        // the nearest ancestor that is a control
    Q8Component* getComponent(int id) const;                          // searches the child controls only; null if none
    void eachControl(const std::function<void(Q8Component&)>&) const; // visits the child controls, also through plain containers
    template <class T> T* within() const {                            // the nearest ancestor of type T, or null
        for (Container* above = parent(); above; above = above->parent())
            if (T* found = dynamic_cast<T*>(above)) return found;
        return nullptr;
    }

    void setVisible(bool) override;
    void show() { setVisible(true); }
    void hide() { setVisible(false); }
    bool isOnScreen() const; // it is on the stage, and it and all its ancestors are visible

    // Size and place

    float width() const override { return size.x; }
    float height() const override { return size.y; }
    Rect bounds() const override; // covers both its children and its own size
    void setSize(float width, float height);
    void setWidth(float width) { setSize(width, size.y); }
    void setHeight(float height) { setSize(size.x, height); }
    float getUIWidth() const { return uiSize.x > 0 ? uiSize.x : size.x; } // the layout's width, else the current one
    float getUIHeight() const { return uiSize.y > 0 ? uiSize.y : size.y; }
    Signal<> resized;

    using Container::setPosition;
    void setPosition(float x, float y) override;           // x is cut to whole points
    void setY(float y) { Container::setPosition(x(), y); } // leaves x as it is, also if `Notch` has corrected it
    void centre();                                         // centres it horizontally in its parent, but not again after a resize
    Point centreOnStage() const { return toGlobal(size * 0.5f); }
    Rect boundsOnStage() const { return toTop() * Rect{0, 0, size.x, size.y}; }

    // Anchors the control in its parent (a dialog: on the stage), also after a resize.
    // The values are the layouts' location codes.
    enum Location { free, topLeft, topCentre, topRight, rightMiddle, bottomRight, bottomCentre, bottomLeft, leftMiddle, centred };
    void setLocation(int code); // ignores a code that is not a Location
    void autolocation();
    void locationChildren(); // re-anchors this control and its descendants, parents first

    void startDrag(); // the control follows the pointer until stopDrag
    void stopDrag() { dragging.reset(); }
    Signal<> ondrag;

    // Skin

    void setBgImage(std::string name, std::string star = "", bool takeItsSize = false);
    std::string getImageURL() const { return look.name.substr(look.name.find(':') + 1); } // without the atlas prefix
    void setShowBgType(int state);       // state n shows the skin's indices 10n+1 to 10n+9
    void setBgImageTextures(TextureRef); // replaces the texture of a single-picture skin
    bool skinTakesTouches = true;        // false: touches pass through the skin, though not through the child controls
    const Atlases& atlases() const;      // its layout's atlases; a control made in code uses its parent's

    // Taps

    // A handler takes no argument or a Triggered&. On a tap the control's own action runs first, then the `setOnTap` handler,
    // then the `onTap` handlers in the order of adding. The tap then bubbles to the parents.
    // onTap adds a handler for good, so call it only from code that runs once, such as a constructor.
    template <class F> void onTap(F f) { listen(triggered, tapHandler(std::move(f))); }
    // Replaces the handler of the previous setOnTap. Use it in code that runs repeatedly, such as a server code's handler.
    template <class F> void setOnTap(F f) { replaceableTap = std::make_shared<TapHandler>(tapHandler(std::move(f))); }
    void clearOnTap() { replaceableTap.reset(); } // removes the setOnTap handler
    // For the guide: while `owner` lives, `seen` is called for each tap on this control or inside it, before any action or
    // handler (which may close the dialog). `area`, in the control's coordinates, limits this to a part. A new watcher replaces
    // the old.
    void watchTaps(const Scope& owner, std::function<void()> seen, std::optional<Rect> area = {});

    void callclick();                                          // simulates a tap
    void cancelPress();                                        // the finger that presses it now won't cause a tap
    void setDebounce(Milliseconds least) { debounce = least; } // drops a tap that comes sooner than this after the last
    void setAllowTouchWhenScroll(bool on) { tap.keepsPress = on; }
    bool enabled() const { return isEnabled; }
    void setEnabled(bool); // a disabled control ignores touches, but still blocks them from what lies below

    // Shows a yes/no box and calls `yes` on confirmation. The box closes when this control ends, unless `yes` captures nothing.
    template <class F> void confirm(std::string question, F yes) const {
        alertdialogmanager::confirm(*this, std::move(question), std::move(yes));
    }

    // The hint badge

    // A place beyond TOP_CENTER leaves the badge where it is.
    enum HintPlace : int { HINT_CORNER = -1, TOP_LEFT, TOP_RIGHT, TOP_CENTER };
    void showHint(HintPlace place = HINT_CORNER, Point offset = {}) { showHintNum(-1, place, offset); }
    void showHintNum(int count, HintPlace = HINT_CORNER, Point offset = {}); // yellow for -1, else red; the count isn't drawn
    void hideHint() { badge.reset(); }
    const Image* hintPanel() const { return badge.get(); }

    // Stops all callbacks of this control and of its descendants that were made in code. For those from a layout, the
    // Q8ContentPanel that owns them does it.
    virtual void silence();
    void noteFault(std::string wanted, std::string found) const; // reports a fault of this control to LayoutFaults

    // For the screen check

    // The layout's "onpurpose": kinds of fault that are intended in this control and its descendants.
    // tools/screencheck/README.md lists them.
    std::string onPurpose;
    std::string_view layoutName() const { return layout ? std::string_view{layout->name} : ""; } // empty for one made in code
    bool isTappable() const { return takesTaps(); }
    const Skin& skin() const { return look; }

protected:
    friend class Q8ContentPanel;
    // For the `addChild` of a control that keeps its children in another container.
    static void addTo(Container& holder, DisplayObject& child);
    virtual void read(const LayoutItem&); // applies the layout's keys; an override calls the base first
    virtual void onBuilt() {}             // called when the layout has added all its children
    virtual void onCopied() {}            // called after onBuilt when the control is a Copy or part of one
    void setAtlases(std::shared_ptr<const Atlases> found) { source = std::move(found); }

    virtual void addtexture(); // rebuilds the pictures after the skin or the atlases changed
    virtual void onResized() {}
    virtual void onLeftScreen() {} // called when it or an ancestor is hidden or removed
    virtual float realHeight() const { return height(); }

    enum class Press { up, over, down };
    virtual bool takesTaps() const { return triggered.heard() || replaceableTap; }
    virtual bool scrolls() const { return false; } // if true, dragging inside it scrolls and cancels the press
    bool isInTouchSheet() const;
    virtual void onPress(Press) {}
    virtual void onEnabled() {}
    virtual void act() {}             // the control's built-in reaction to a tap
    void callTapHandlers(Triggered&); // calls only this control's handlers, without bubbling
    void onTouch(const Touch&) override;
    DisplayObject* hitOwn(Point) override;
    void onParentChanged() override;

    Tap tap;
    bool heldSelected = false; // looks pressed and ignores taps

private:
    using TapHandler = std::function<void(Triggered&)>;
    template <class F> static TapHandler tapHandler(F f) {
        return [f = std::move(f)](Triggered& event) mutable {
            if (event.stopped) return;
            if constexpr (std::is_invocable_v<F&, Triggered&>) f(event);
            else f();
        };
    }
    struct TapWatcher {
        std::weak_ptr<const void> owner;
        std::function<void()> seen;
        std::optional<Rect> area;
    };
    bool isWatched() const { return watcher && !watcher->owner.expired(); }
    bool isWatchedAt(Point own) const;
    bool tracksTaps() const { return takesTaps() || isWatched(); }
    void trigger(Point at);
    bool isTapOwner(const Touch&) const;
    Point spareRoom() const; // the parent's (or the stage's) size minus its own
    void leaveScreen();
    void dressGuests();

    Point size, uiSize;
    float wantedX = 0; // x before the notch correction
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
    std::shared_ptr<TapHandler> replaceableTap; // shared, because a handler may replace itself while it runs
    std::shared_ptr<const TapWatcher> watcher;
    Milliseconds debounce{}, lastTap{};
    bool isEnabled = true;

    // The layout entry that it was built from; copies are built from the same entry. Null for a control made in code.
    std::shared_ptr<const Layout> layout;
    const LayoutItem* item = nullptr;
    bool isCopy = false; // it is a Copy or a Row
};
