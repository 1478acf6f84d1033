#include "engine/component/Q8Dialog.h"

#include "engine/component/Page.h"
#include "engine/component/Q8UIManager.h"
#include "engine/display/Stage.h"
#include "engine/runtime/Leftovers.h"
#include "engine/runtime/Window.h"
#include "engine/runtime/log.h"

namespace {

// A listener that throws is logged, and the next one is still called.
template <class... A> void emitGuarded(const Q8Dialog& dialog, const Signal<A...>& signal, std::type_identity_t<A>... args) {
    signal.emitThrough([&](const auto& call) { guarded(dialog.DialogName(), call); }, args...);
}

}

Q8Dialog::Q8Dialog(const std::shared_ptr<const Layout>& layout)
    : xmlName(layout->name), showControlBg(layout->frame.flag("showbg")) {
    const LayoutItem& frame = layout->frame;
    const auto atlases = std::make_shared<const Atlases>(frame.text("atlas"), frame.text("appendatlas"));
    setAtlases(atlases);
    Container::setVisible(false);
    for (DisplayObject* part : std::initializer_list<DisplayObject*>{&content, &title, &titleName, &closeButton, &top})
        Container::addChild(*part);
    top.touchable = false;
    closeButton.onTap([this] { Close(); });

    readFrame(frame);
    table.build(layout, frame, atlases, *this);
    Q8UIManager::getme().dialogs.push_back(this);
}

Q8Dialog::~Q8Dialog() {
    if (Q8UIManager* manager = Q8UIManager::live()) std::erase(manager->dialogs, this);
}

void Q8Dialog::readFrame(const LayoutItem& frame) {
    read(frame);
    setNoCloseBtn(frame.flag("noclosebtn"));
    closeOffset = {float(frame.integer("closebtnx")), float(frame.integer("closebtny"))};
    closeButton.setBgImage(frame.text("closebtnimage"), "1,11,21");
    setTitleImage(frame.text("titleimage"), frame.real("titleimagey"));
    setTitleNameImage(frame.text("titlenameimage"), frame.real("titlenameimagey"));
}

Q8Component* Q8Dialog::namedTarget(std::string_view kind, std::string_view name) const {
    for (const auto& [itsKind, find] : targetFinders)
        if (Q8Component* control = itsKind == kind ? find(name) : nullptr) return control;
    return nullptr;
}

const DialogEntry* Q8Dialog::entry() const { return Q8UIManager::getme().entry(typeid(*this)); }

std::string_view Q8Dialog::DialogName() const {
    const DialogEntry* registered = entry();
    return registered ? registered->name : xmlName;
}

std::string Q8Dialog::answerTo(std::string_view code) const { return std::string{DialogName()} + '`' + std::string{code}; }

Layer Q8Dialog::layer() const {
    const DialogEntry* registered = entry();
    return registered ? registered->rules.layer : Layer::dialogs;
}

void Q8Dialog::addChild(DisplayObject& child) { addTo(content, child); }

// Life cycle

void Q8Dialog::onCreated() {
    for (const auto& [dialog, make] : Q8UIManager::getme().parts)
        if (dialog == DialogName() && !isClosed) guarded(dialog, [&, &build = make] { parts.push_back(build(*this)); });
    // The constructor may have shown the dialog before the parts existed.
    for (const auto& part : parts) part->followFrame();
}

void Q8Dialog::open(const Wish& wish) {
    wanted = wish;
    if (!wish.page.empty() || !wish.argument.empty()) guarded(DialogName(), [&] { onWish(wish); });
    show();
    wanted = {};
}

void Q8Dialog::onWish(const Wish& wish) {
    Page* page = pageNamed(wish.page);
    if (!page) throw std::invalid_argument("no page is named \"" + wish.page + '"');
    if (!page->press || page->press()) page->onWish(wish);
}

bool Q8Dialog::showsPage(std::string_view name) const {
    const Page* page = pageNamed(name);
    return page && page->isShown();
}

Page* Q8Dialog::pageNamed(std::string_view name) const {
    const auto at = std::ranges::find(ownPages, name, &Page::pageName);
    return name.empty() || at == ownPages.end() ? nullptr : *at;
}

void Q8Dialog::setVisible(bool on) {
    if (isClosed) return;
    if (on) comeForward();
    if (on == visible()) return;
    Q8Component::setVisible(on);
    if (isClosed || on != visible()) return; // a handler, e.g. of an edit box's focusout, closed or re-showed the dialog
    guarded(DialogName(), [&] {
        if (!on) return onHide();
        onShow();
        if (visible() && wanted.page.empty()) landOnHint();
    });
    emitGuarded(*this, shownOrHidden);
    if (isClosed || on != visible()) return;
    const Q8UIManager& manager = Q8UIManager::getme();
    emitGuarded(*this, on ? manager.dialogShown : manager.dialogHidden, *this);
}

void Q8Dialog::comeForward() {
    Container& root = Q8UIManager::root(layer());
    if (layer() == Layer::hud || layer() == Layer::loading) return root.addChildAt(*this, 0);
    const std::vector<Q8Dialog*> all = Q8UIManager::shownDialogs(layer());
    const auto own = std::ranges::find(all, this);
    const auto& staysAbove = Q8UIManager::getme().staysAbove;
    const auto above = std::find_if(own == all.end() ? all.begin() : own + 1, all.end(), [&](const Q8Dialog* other) {
        if (layer() == Layer::panels && other->layer() == Layer::dialogs) return true;
        return staysAbove && staysAbove(*other, *this);
    });
    root.addChild(*this);
    if (above != all.end())
        root.addChildAt(*this, std::size_t(std::ranges::find(root.children(), *above) - root.children().begin()));
}

void Q8Dialog::Close() {
    if (std::exchange(isClosed, true)) return;
    silence();
    Container::setVisible(false);
    removeFromParent();
    retire();
    guarded(DialogName(), [&] {
        // Requests that `onClose` sends don't count as the player's orders.
        const Window::Hearing nobody{Window::getme(), false};
        onClose();
    });
    emitGuarded(*this, Q8UIManager::getme().dialogClosed, *this);
}

void Q8Dialog::makeWay() {
    if (!itself) itself = Client::current().release(dynamic_cast<const void*>(this));
}

void Q8Dialog::retire() {
    makeWay();
    if (itself) Leftovers::getme().keep(std::move(itself));
}

void Q8Dialog::silence() {
    Q8Component::silence();
    table.silence();
    for (Page* page : ownPages) page->end();
}

bool Q8Dialog::OnScriptMsg(const ScriptMsg& message) {
    if (handle(message)) return true;
    bool known = false;
    for (std::size_t i = 0; i < ownPages.size() && !isClosed; ++i) known |= ownPages[i]->OnScriptMsg(message);
    return known;
}

bool Q8Dialog::back() {
    if (onBackKey) {
        onBackKey();
        return true;
    }
    if (hasCloseBtn()) Close();
    return isClosed;
}

// The frame's pictures

void Q8Dialog::addtexture() {
    Q8Component::addtexture();
    top.setTexture(skin().stretches() ? atlases().findOptional(skin().name + "_top") : nullptr);
    if (top.texture()) top.setGrid(skin().centre());
    arrange();
}

void Q8Dialog::draw(Painter& painter, const Inherited& mine) const {
    if (atlases().drawable()) Q8Component::draw(painter, mine);
}

void Q8Dialog::setTitleImage(const std::string& name, float y) {
    if (name.empty()) return;
    titlePieces.clear();
    const auto add = [&](const std::string& picture, float overlap = 0) -> Image& {
        const float x = titlePieces.empty() ? 0 : titlePieces.back()->x() + titlePieces.back()->width() - overlap;
        Image& piece = *titlePieces.emplace_back(std::make_unique<Image>(atlases().find(picture)));
        piece.setX(x);
        title.addChild(piece);
        return piece;
    };
    if (name.find("uibase_dialogtitle_scale3") != name.npos || name.find("title#split") != name.npos) {
        for (const char part : {'1', '2', '3', '4'})
            if (Image& piece = add(std::string{"ui_base:title#split"} + part + "_1", 1); !piece.texture()) piece.setSize(294, 66);
    } else if (Skin{name}.mirrors()) {
        add(name + "_1");
        add(name + "_1").setMirrored(true);
    } else {
        add(name);
    }
    title.setY(y);
    arrange();
}

void Q8Dialog::setTitleNameImage(const std::string& name, float y) {
    titleName.setTexture(name.empty() ? nullptr : atlases().find(name));
    titleName.setY(y);
    arrange();
}

void Q8Dialog::arrange() {
    for (DisplayObject* centred : std::initializer_list<DisplayObject*>{&title, &titleName})
        centred->setX(std::floor((width() - centred->width()) / 2 + 0.5f));
    closeButton.setPosition(Point{width() - closeButton.width(), 0} + closeOffset);
    if (top.texture()) top.setSize(width(), height());
}
