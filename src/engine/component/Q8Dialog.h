#pragma once

#include "engine/component/DialogRules.h"
#include "engine/component/Q8Button.h"
#include "engine/component/Q8ContentPanel.h"
#include "engine/component/Q8Label.h"
#include "engine/component/Q8Panel.h"

struct DialogEntry;
class Page;

// A screen. This base builds the layout first, so a subclass fetches its controls with `get` in its member initialisers and wires
// them in its constructor. A dialog is created hidden, by `getme()` or by its registered name.
// The Client owns it until it closes or calls `makeWay`.
class Q8Dialog : public Q8Component, public ScriptCodes {
public:
    explicit Q8Dialog(const std::string& layoutName) : Q8Dialog(Layout::load(layoutName)) {}
    explicit Q8Dialog(const std::shared_ptr<const Layout>&);
    ~Q8Dialog() override;
    void onCreated(); // called by Client after the constructor; builds the pages that other features added

    template <class T> T& get(int id) { return table.get<T>(id); }
    template <class T = Q8Component> T* find(int id) const { return table.find<T>(id); }
    Q8ContentPanel& ContentPanel() { return table; }

    // Lets others find a control by a name instead of an id: an icon, a skill, a ware (game/guide/Target.h lists the kinds).
    // `find` returns null for a name that isn't there now. It may be called every frame, so it must be cheap and change nothing.
    using TargetFinder = std::function<Q8Component*(std::string_view name)>;
    void nameTargets(std::string kind, TargetFinder find) { targetFinders.emplace_back(std::move(kind), std::move(find)); }
    Q8Component* namedTarget(std::string_view kind, std::string_view name) const;

    const DialogEntry* entry() const;    // its registration; null if it isn't registered
    std::string_view DialogName() const; // the registered name, or else the layout's name
    const std::string xmlName;
    const bool showControlBg; // the layout asks for the world to be dimmed behind the dialog

    void open(const Wish& = {});                         // calls `onWish` unless the wish is empty, then `show`
    const Wish& wish() const { return wanted; }          // what the caller of `open` asks for; empty when `open` has returned
    virtual bool showsPage(std::string_view name) const; // override it together with `onWish`

    void setVisible(bool) override; // showing a visible dialog brings it to the front
    // Like `show`, but a dialog that is already visible doesn't come to the front.
    void showInPlace() {
        if (!visible()) show();
    }
    Signal<> shownOrHidden; // emitted after onShow or onHide
    // Stops all callbacks immediately, but destroys the dialog only at the end of the frame, so its own handlers may call this.
    void Close();
    bool closed() const { return isClosed; }
    Milliseconds createdAt() const { return cretTime; }
    bool isclosing = false; // set while it slides out: the tutorial and the Back key then ignore it
    virtual bool back();    // handles the Back key: calls the `onBack` function or closes; false if it did neither

    std::string answerTo(std::string_view code) const; // "NAME`code": put it into a request to get the server's reply here
    virtual bool OnScriptMsg(const ScriptMsg&);        // false if neither the dialog nor a page handles the code
    virtual void update() {}                           // called every frame, even while hidden

    void setTitleImage(const std::string& name, float y);
    void setTitleNameImage(const std::string& name, float y);
    bool hasCloseBtn() const { return closeButton.visible(); }
    void setNoCloseBtn(bool none) { closeButton.setVisible(!none); }
    Q8Button& getCloseBtn() { return closeButton; }

    void addChild(DisplayObject&) override; // adds it behind the title and the close button
    void UppertoTop(Q8Component& control) { Container::addChild(control); }
    void silence() override;

protected:
    // Call it when the dialog begins to slide out: `findDialog` no longer returns it, and `openDialog` creates a new one.
    void makeWay();
    void onBack(std::function<void()> leave) { onBackKey = std::move(leave); } // for a dialog whose own buttons close it

    virtual void onWish(const Wish&); // by default selects the tab of the named Page and calls its onWish
    virtual void onShow() {}          // called each time the dialog becomes visible
    // Called after onShow if no page was asked for. An override selects a page whose tab has a hint badge (a dot).
    virtual void landOnHint() {}
    virtual void onHide() {}  // called when it is hidden, but not on Close
    virtual void onClose() {} // the last callback; the data of the player's character still exists

    virtual Layer layer() const; // by default the layer of its registration

    void addtexture() override;
    void draw(Painter&, const Inherited&) const override; // draws nothing until its pictures have been loaded
    void onResized() override { arrange(); }
    float realHeight() const override { return height() + title.y(); }

private:
    friend class Page;
    friend class Q8UIManager;
    Page* pageNamed(std::string_view) const;
    void comeForward();
    void readFrame(const LayoutItem&);
    void arrange();
    void retire();

    const Milliseconds cretTime = Clock::getme().now();
    bool isClosed = false;
    Client::Erased itself{nullptr, [](void*) {}}; // owns this dialog from `makeWay` until it closes
    std::function<void()> onBackKey;
    Wish wanted;

    Q8ContentPanel table;
    std::vector<std::pair<std::string, TargetFinder>> targetFinders;
    std::vector<Page*> ownPages;
    std::vector<std::unique_ptr<Page>> parts; // other features' pages
    Container content, title;
    std::vector<std::unique_ptr<Image>> titlePieces;
    Image titleName;
    Q8Button closeButton;
    Point closeOffset;
    GridImage top; // the skin's "_top" overlay, drawn above all content
};
