#pragma once

#include "engine/component/EditLine.h"
#include "engine/component/TextComponent.h"
#include "engine/runtime/Window.h"

// A single-line input box for plain text. It gains the focus by a touch or `makeFocus`, and loses it on Enter, Escape,
// Back, Tab or a touch elsewhere, and when it is disabled or leaves the screen.
class Q8Edit : public TextComponent {
public:
    Q8Edit();
    ~Q8Edit() override;
    std::string_view qualifiedName() const override { return "Q8Edit"; }
    Rect bounds() const override { return {0, 0, width(), height()}; }

    const std::string& text() const override { return value; } // up to date during typing too
    using TextComponent::setText;
    void setText(std::string plain) override;
    void setPlainText(std::string_view plain) override { setText(std::string{plain}); }

    void setMaxChar(std::size_t most) { line.limit = most; }
    void setRestrict(std::string_view allowed);          // e.g. "0-9"; see EditLine::allowed
    void setTakesForeign() { line.takesForeign = true; } // accepts characters that can't be sent; the dialog must warn the player
    void setFilter(bool on) { filters = on; }            // masks forbidden words, on setText and when typing ends
    void setPassword(bool);
    void setTextAlign(std::string_view name); // "left", "center", "right"
    void setEditable(bool on) { setEnabled(on); }

    bool hasFocus() const { return typing != nullptr; }
    void makeFocus();
    void loseFocus();
    // When typing ends, these are emitted in order: `change` if the text differs, `focusout`, then `entered` if Enter ended it, or
    // `dismissed` if Escape or Back did.
    Signal<> focusin, change, focusout, entered, dismissed;

protected:
    void addtexture() override;
    void onResized() override { showLine(); }
    void onTextChanged() override { showLine(); }
    void onLeftScreen() override { loseFocus(); }
    void onEnabled() override { loseFocus(); }
    bool takesTaps() const override { return true; }
    void act() override { makeFocus(); }
    void onTouch(const Touch&) override;

private:
    friend class Keyboard;
    void onKey(Key);
    void goToNext(bool back);
    void onShortcut(Key);
    void type(std::string_view);
    void compose(std::string_view, int caret);
    void eachTypingFrame();
    void releaseKeys();

    void showLine();
    void scrollToShow(std::size_t place);
    void cover(Box&, std::size_t from, std::size_t to, float top, float height);

    EditLine line;
    std::string value, committed;
    std::u32string composed; // the input method's pending text: shown at the caret, not yet in `value`
    std::size_t composedCaret = 0;
    bool filters = false, secret = false;

    Container view;
    Box selection{0, 0, Colour{0x3D7BD9}, 0.6f}, underline, caret;
    float aligned = 0, scrolled = 0;
    Milliseconds lastEdit{}, lastPress{};
    Point pressedAt;
    bool isDoubleClick = false;
    Rect announced;                // the area last reported to the input method, in pixels
    std::unique_ptr<Scope> typing; // exists while the box has the focus
};
