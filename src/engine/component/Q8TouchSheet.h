#pragma once

#include "engine/component/Q8Button.h"
#include "engine/component/Q8Panel.h"
#include "engine/component/ScrollAxis.h"

// A scroll view, moved by dragging or by the mouse wheel. `addChild` adds to its content, without taking ownership. If the
// content is replaced within a frame, the scroll position stays.
class Q8TouchSheet : public Q8Panel {
public:
    Q8TouchSheet();
    std::string_view qualifiedName() const override { return "Q8TouchSheet"; }
    Rect bounds() const override { return {0, 0, width(), height()}; }

    enum Style { TOUCH_STYLE_FREE, TOUCH_STYLE_HORIZONTAL, TOUCH_STYLE_VERTICAL };
    void setStyle(Style);
    Style getStyle() const { return style; }
    void setCross(bool on) { crosses = on; }      // whether the content can be pulled beyond its edges
    void setMoveEnable(bool on) { movable = on; } // whether the player can scroll

    void addChild(DisplayObject& child) override { addTo(contents, child); }
    void Clear() { contents.removeChildren(); }
    Container& getContents() { return contents; }
    virtual Point extent(); // the content's size, measured from its origin

    Point offset() const { return contents.position(); } // 0 at the start, negative when scrolled
    void scrollTo(Point offset);                         // jumps there, clamped to the edges
    void freshLocal() { scrollTo({}); }
    void ScrollToEnd();
    bool isHeld() const { return finger.has_value(); } // a finger is down on it
    static void bringIntoView(const Q8Component&);     // scrolls the sheet that contains it, if any, just far enough to show it

    // Emitted when the player has scrolled past the start or end and the content has sprung back. Not emitted if all of it fits
    // in the view. Used for paging.
    Signal<> moveBegin, moveEnd;

protected:
    void read(const LayoutItem&) override;
    virtual Style styleIn(const LayoutItem&) const;
    void onResized() override;
    void onLeftScreen() override;
    bool scrolls() const override { return true; }
    bool takesTaps() const override { return caught || Q8Panel::takesTaps(); }
    void onTouch(const Touch&) override;
    bool onWheel(Point notches) override;
    DisplayObject* hitOwn(Point) override;

    virtual void onContentChanged(); // schedules one `refresh`, however often it is called in a frame
    virtual void refresh();
    virtual std::span<DisplayObject* const> inView() { return contents.children(); }
    bool wasTap(const Touch& touch) const { return touch.phase == Touch::ended && !caught && !dragged; }

private:
    class Contents final : public Container {
    public:
        explicit Contents(Q8TouchSheet& sheet) : sheet(sheet) {}

    private:
        void draw(Painter&, const Inherited&) const override;
        DisplayObject* hitOwn(Point) override;
        void onChildrenChanged() override { sheet.onContentChanged(); }
        Q8TouchSheet& sheet;
    };
    struct Sample {
        Milliseconds time;
        Point finger;
    };
    struct Rooms {
        ScrollAxis::Room x, y;
    };

    Rooms rooms();
    Point alongStyle(Point) const;
    void moveContents(Point offset);
    bool glides() const { return across.glides() || down.glides(); }

    void hold(const Touch&);
    void follow(const Touch&);
    void letGo(Point speed);
    Point fingerSpeed(Point now) const;
    void startMotion();
    void stopGliding();
    void eachMovingFrame();
    void sampleFinger();
    void coast(float elapsed);

    std::unique_ptr<Q8Button> readShiftButton(const LayoutItem&, const std::string& which, float side);
    void showShiftButtons();

    Contents contents{*this};
    Style style = TOUCH_STYLE_VERTICAL;
    bool crosses = true, movable = true;
    Timer pendingRefresh;

    std::optional<int> finger;
    bool caught = false;             // this touch stopped a glide, so it isn't a tap
    bool dragged = false;            // this touch moved too far to be a tap
    std::array<Sample, 5> samples{}; // the finger's positions in the last frames, oldest first
    ScrollAxis across, down;
    Timer motion;
    Milliseconds lastFrame{};

    std::unique_ptr<Q8Button> upBtn, downBtn;
};
