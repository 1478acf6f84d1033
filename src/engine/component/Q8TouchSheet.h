#pragma once

#include "engine/component/Q8Button.h"
#include "engine/component/Q8Panel.h"
#include "engine/component/ScrollAxis.h"

// A window onto content that a finger or the mouse wheel moves. The content glides on when it is let go and springs back from beyond its edges.
// What is added becomes content; like all of the tree the sheet owns none of it. Emptied, it is at its start again.
class Q8TouchSheet : public Q8Panel {
public:
    Q8TouchSheet();
    std::string_view qualifiedName() const override { return "Q8TouchSheet"; }
    Rect bounds() const override { return {0, 0, width(), height()}; }

    enum Style { TOUCH_STYLE_FREE, TOUCH_STYLE_HORIZONTAL, TOUCH_STYLE_VERTICAL };
    void setStyle(Style);
    Style getStyle() const { return style; }
    void setCross(bool on) { crosses = on; }      // false: the content can't be pulled beyond its edges
    void setMoveEnable(bool on) { movable = on; } // false: neither finger nor wheel moves it

    void addChild(DisplayObject& child) override { contents.addChild(child); }
    void Clear() { contents.removeChildren(); }
    Container& getContents() { return contents; }
    virtual Point extent(); // of the content, from its origin

    Point offset() const { return contents.position(); } // 0 at the start, negative further on
    void scrollTo(Point offset);                         // at once, and no further than the edges
    void freshLocal() { scrollTo({}); }
    void ScrollToEnd();

    // The player has pulled or flung long content beyond its start or its end, and it has come back: pages turn on these.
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

    virtual void onContentChanged(); // asks for one `refresh`, however often it is called in a frame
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
    bool caught = false;             // this touch has stopped a glide, and means nothing else
    bool dragged = false;            // it has gone further than a tap may
    std::array<Sample, 5> samples{}; // of the last frames, the oldest first
    ScrollAxis across, down;
    Timer motion;
    Milliseconds lastFrame{};

    std::unique_ptr<Q8Button> upBtn, downBtn;
};
