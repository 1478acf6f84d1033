#pragma once

#include "engine/component/DialogRules.h"
#include "engine/component/Q8Button.h"
#include "engine/component/Q8ContentPanel.h"
#include "engine/component/Q8Label.h"
#include "engine/component/Q8Panel.h"

struct DialogEntry;
class Page;

// A screen. Its constructor is its wiring: the layout is built when the members are initialised, so they fetch their controls with
// `get`. It is made hidden, by `getme()` or by its registered name; the client owns it until it closes.
class Q8Dialog : public Q8Component, public ScriptCodes {
public:
    explicit Q8Dialog(const std::string& layoutName) : Q8Dialog(Layout::load(layoutName)) {}
    explicit Q8Dialog(const std::shared_ptr<const Layout>&);
    ~Q8Dialog() override;
    void onCreated(); // the client's call after the constructor: builds the parts that other features registered

    template <class T> T& get(int id) { return table.get<T>(id); }
    template <class T = Q8Component> T* find(int id) const { return table.find<T>(id); }
    Q8ContentPanel& ContentPanel() { return table; }

    const DialogEntry* entry() const;    // null for one that isn't registered
    std::string_view DialogName() const; // the registered one, else its layout's
    const std::string xmlName;
    const bool showControlBg; // it wants the world dimmed behind it

    void open(const Wish& = {});                         // `onWish`, then `show`
    const Wish& wish() const { return wanted; }          // the opener's, while `open` runs; else empty
    virtual bool showsPage(std::string_view name) const; // override it together with `onWish`

    void setVisible(bool) override; // showing a dialog that is shown brings it to the front
    Signal<> shownOrHidden;         // after onShow or onHide
    // Silence now, destruction at the end of the frame: a dialog may close inside its own handler.
    void Close();
    bool closed() const { return isClosed; }
    virtual bool back(); // the player's Back key; false: this dialog can't be left that way

    std::string answerTo(std::string_view code) const; // for a request that says under which code its answer comes here
    virtual bool OnScriptMsg(const ScriptMsg&);        // false: neither it nor one of its pages knows the code
    virtual void update() {}                           // each frame, also while it is hidden

    void setTitleImage(const std::string& name, float y);
    void setTitleNameImage(const std::string& name, float y);
    bool hasCloseBtn() const { return closeButton.visible(); }
    void setNoCloseBtn(bool none) { closeButton.setVisible(!none); }
    Q8Button& getCloseBtn() { return closeButton; }

    void addChild(DisplayObject&) override; // among its controls: below title and close button
    void UppertoTop(Q8Component& control) { Container::addChild(control); }
    void silence() override;

protected:
    virtual void onWish(const Wish&); // by default presses the tab of the Page of that name, and hands it the wish
    virtual void onShow() {}          // each time it really appears
    virtual void onHide() {}          // when it is hidden, not when it closes
    virtual void onClose() {}         // its last call; the role's models still stand

    virtual Layer layer() const; // its entry's

    void addtexture() override;
    void onResized() override { arrange(); }
    float realHeight() const override { return height() + title.y(); }

private:
    friend class Page;
    friend class Q8UIManager;
    Page* pageNamed(std::string_view) const;
    void readFrame(const LayoutItem&);
    void arrange();
    void retire();

    const Milliseconds cretTime = Clock::getme().now();
    bool isClosed = false;
    Wish wanted;

    Q8ContentPanel table;
    std::vector<Page*> ownPages;
    std::vector<std::unique_ptr<Page>> parts; // other features' pages
    Container content, title;
    std::vector<std::unique_ptr<Image>> titlePieces;
    Image titleName;
    Q8Button closeButton;
    Point closeOffset;
    GridImage top; // of the frame, above all its content
};
