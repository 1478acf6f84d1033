#include "engine/component/Q8Edit.h"

#include "engine/component/Keyboard.h"
#include "engine/component/MaskedWords.h"
#include "engine/display/Stage.h"
#include "engine/runtime/utf8.h"

namespace {
constexpr float caretWidth = 2, rimOfSkin = 10;
constexpr Milliseconds blink{530}, doubleClickTime{500};
}

Q8Edit::Q8Edit() {
    Keyboard::getme();
    Container::addChild(view);
    for (DisplayObject* part : std::initializer_list<DisplayObject*>{&selection, &field, &underline, &caret})
        view.addChild(*part);
    field.setAlignment(alignment("left"));
    setFontsize(25);
}

Q8Edit::~Q8Edit() { releaseKeys(); }

void Q8Edit::setText(std::string plain) {
    committed = filters ? MaskedWords::getme().mask(plain) : std::move(plain);
    line.assign(decodeUtf8(committed));
    composed.clear();
    showLine();
}

void Q8Edit::setRestrict(std::string_view allowed) { line.allowed = decodeUtf8(allowed); }

void Q8Edit::setPassword(bool on) {
    secret = on;
    showLine();
}

void Q8Edit::setTextAlign(std::string_view name) {
    aligned = alignment(name).x;
    showLine();
}

// The focus

void Q8Edit::makeFocus() {
    if (hasFocus() || !enabled()) return;
    Keyboard& keyboard = Keyboard::getme();
    keyboard.endTyping();
    if (keyboard.focus) return; // a focusout listener gave the focus to another box
    keyboard.focus = this;

    typing = std::make_unique<Scope>();
    Window& window = Window::getme();
    typing->listen(window.textTyped, [this](const std::string& text) { type(text); });
    typing->listen(window.textComposed, [this](const std::string& text, int at) { compose(text, at); });
    typing->listen(Stage::getme().root.touched, [this](const Touch& touch) {
        if (touch.phase == Touch::began && !touch.isTouchingQ8component(*this)) loseFocus();
    });
    typing->everyFrame([this] { eachTypingFrame(); });

    line.moveTo(line.text().size());
    showLine();
    focusin();
}

void Q8Edit::eachTypingFrame() {
    if (!isOnScreen()) return loseFocus();
    caret.setVisible(line.selected().empty() && (Clock::getme().now() - lastEdit) / blink % 2 == 0);

    const Stage& stage = Stage::getme();
    const float scale = stage.contentScale();
    const Rect area = Matrix{scale, 0, 0, scale, stage.viewport().x, stage.viewport().y} * toTop() * bounds();
    if (std::exchange(announced, area) != area)
        Window::getme().startText(int(area.x), int(area.y), int(area.width), int(area.height));
}

void Q8Edit::loseFocus() {
    if (!hasFocus()) return;
    if (!composed.empty()) { // keeps the input method's unfinished text
        const bool isPinyin = std::ranges::all_of(composed, [](char32_t letter) { return letter < 0x80; });
        if (isPinyin) std::erase(composed, U' '); // the input method has put them between the syllables
        type(encodeUtf8(composed));
    }
    releaseKeys();
    const bool differs = value != committed;
    setText(value);
    if (differs) change();
    focusout();
}

void Q8Edit::releaseKeys() {
    if (!std::exchange(typing, nullptr)) return;
    announced = {};
    if (Keyboard* keyboard = Keyboard::live()) keyboard->focus = nullptr;
    if (Window* window = Window::live()) window->stopText();
}

// Typing

void Q8Edit::onTouch(const Touch& touch) {
    TextComponent::onTouch(touch);
    if (touch.phase != Touch::began && touch.phase != Touch::moved) return;
    if (touch.phase == Touch::began) {
        const Milliseconds now = Clock::getme().now();
        const Point way = touch.now - std::exchange(pressedAt, touch.now);
        isDoubleClick = now - std::exchange(lastPress, now) < doubleClickTime && std::hypot(way.x, way.y) < Tap::slack;
    }
    if (!hasFocus()) {
        // In a scroll view the touch may start a drag, so there only a completed tap gives the focus.
        if (touch.phase == Touch::began && !isInTouchSheet()) makeFocus();
        return;
    }
    if (touch.phase == Touch::began) announced = {}; // brings back a phone's keyboard that the player has hidden
    const bool drags = touch.phase == Touch::moved;
    if (!composed.empty() || (drags && (isDoubleClick || (line.selected().empty() && !touch.movedBeyond(4))))) return;
    if (drags && line.selected().empty()) line.moveTo(field.caretAt(field.toLocal(touch.first)));
    const std::size_t place = field.caretAt(touch.in(field));
    if (!isDoubleClick) line.moveTo(place, drags || Window::getme().held(Key::shift));
    else if (secret) line.selectAll(); // selecting a word would reveal the spaces
    else line.selectWord(place);
    showLine();
}

void Q8Edit::onKey(Key key) {
    if (!composed.empty()) return; // the input method handles keys while it composes
    using Stride = EditLine::Stride;
    const Window& window = Window::getme();
    const bool ctrl = window.held(Key::ctrl), shift = window.held(Key::shift);
    const bool collapses = !shift && !line.selected().empty();
    // Word jumps would reveal the spaces in a password.
    const Stride stride = !ctrl ? Stride::character : secret ? Stride::line : Stride::word;
    switch (key) {
    case Key::left: line.moveTo(collapses ? line.from() : line.before(stride), shift); break;
    case Key::right: line.moveTo(collapses ? line.to() : line.after(stride), shift); break;
    case Key::home: line.moveTo(line.before(Stride::line), shift); break;
    case Key::end: line.moveTo(line.after(Stride::line), shift); break;
    case Key::backspace: line.eraseTo(line.before(stride)); break;
    case Key::del: line.eraseTo(line.after(stride)); break;
    case Key::enter:
        loseFocus();
        entered();
        return;
    case Key::tab: return goToNext(shift);
    case Key::escape:
    case Key::back:
        loseFocus();
        dismissed();
        return;
    default:
        if (ctrl) onShortcut(key);
    }
    showLine();
}

// Moves the focus to the next box in reading order, or to the previous one.
void Q8Edit::goToNext(bool back) {
    const Q8Component* outermost = this;
    while (outermost->host()) outermost = outermost->host();
    std::vector<std::pair<std::pair<float, float>, Q8Edit*>> boxes;
    const std::function<void(Q8Component&)> collect = [&](Q8Component& control) {
        auto* edit = dynamic_cast<Q8Edit*>(&control);
        if (edit && edit->isOnScreen() && edit->enabled()) boxes.push_back({{edit->toGlobal({}).y, edit->toGlobal({}).x}, edit});
        control.eachControl(collect);
    };
    outermost->eachControl(collect);
    std::ranges::sort(boxes);
    if (back) std::ranges::reverse(boxes);
    auto next = std::ranges::find(boxes, this, [](const auto& box) { return box.second; });
    if (next == boxes.end() || ++next == boxes.end()) next = boxes.begin();
    if (next == boxes.end()) return;
    Q8Edit& box = *next->second;
    box.makeFocus();
    if (!box.hasFocus()) return;
    box.line.selectAll();
    box.showLine();
}

void Q8Edit::onShortcut(Key key) {
    Window& window = Window::getme();
    if (key == Key::a) line.selectAll();
    if (key == Key::v) type(window.clipboard());
    if ((key != Key::c && key != Key::x) || secret || line.selected().empty()) return;
    window.setClipboard(encodeUtf8(line.selected()));
    if (key == Key::x) line.eraseTo(line.caret());
}

void Q8Edit::type(std::string_view text) {
    composed.clear();
    line.insert(decodeUtf8(text));
    showLine();
}

void Q8Edit::compose(std::string_view text, int at) {
    composed = decodeUtf8(text);
    composedCaret = std::size_t(std::max(at, 0));
    if (!composed.empty()) line.eraseTo(line.caret());
    showLine();
}

// Drawing

void Q8Edit::addtexture() {
    TextComponent::addtexture();
    showLine();
}

void Q8Edit::showLine() {
    value = encodeUtf8(line.text());
    lastEdit = Clock::getme().now();
    std::u32string shown = std::u32string{line.text()}.insert(line.caret(), composed);
    if (secret) shown.assign(shown.size(), U'•');
    std::ranges::replace(shown, U'\n', U' ');
    field.setText(encodeUtf8(shown));

    const std::size_t at = line.caret() + std::min(composedCaret, composed.size());
    scrollToShow(hasFocus() ? at : 0);

    const float tall = std::round(field.format().size * 1.2f), top = std::round((height() - tall) / 2);
    cover(selection, line.from(), line.to(), top, tall);
    cover(underline, line.caret(), line.caret() + composed.size(), top + tall, 1);
    cover(caret, at, at, top, tall);
    caret.setSize(caretWidth, tall);
    caret.setVisible(hasFocus() && line.selected().empty());
    for (Box* mark : {&underline, &caret}) mark->setColour(field.format().colour);
}

// A text that fits follows its alignment. A longer one scrolls just enough to show `place`.
void Q8Edit::scrollToShow(std::size_t place) {
    const float rim = skin().name.empty() ? 0 : rimOfSkin, room = std::max(width() - 2 * rim - caretWidth, 0.f);
    view.clipRect = {rim, 0, room + caretWidth, height()};
    field.setSize(room, height());
    const float spare = room - field.caret(field.length()).x, x = field.caret(place).x;
    scrolled = spare >= 0 ? 0 : std::clamp(std::clamp(scrolled, x - room, x), 0.f, -spare);
    field.setX(std::round(rim + std::max(spare, 0.f) * aligned - scrolled));
}

void Q8Edit::cover(Box& box, std::size_t from, std::size_t to, float top, float tall) {
    const float left = std::round(field.caret(from).x), right = std::round(field.caret(to).x);
    box.setPosition(field.x() + left, top);
    box.setSize(right - left, tall);
    box.setVisible(from != to);
}
