#pragma once

#include "engine/component/EditLine.h"
#include "engine/component/TextComponent.h"
#include "engine/runtime/Window.h"

// One line of plain text that the player types. It has the focus from a touch or `makeFocus` until Enter, Escape, a touch elsewhere
// or its leaving the screen.
class Q8Edit : public TextComponent {
public:
    Q8Edit();
    ~Q8Edit() override;
    std::string_view qualifiedName() const override { return "Q8Edit"; }
    Rect bounds() const override { return {0, 0, width(), height()}; }

    const std::string& text() const override { return value; } // also while it is being typed
    using TextComponent::setText;
    void setText(std::string plain) override;
    void setPlainText(std::string_view plain) override { setText(std::string{plain}); }

    void setMaxChar(std::size_t most) { line.limit = most; }
    void setRestrict(std::string_view allowed); // "0-9"
    void setFilter(bool on) { filters = on; }   // masked words go when the text is set and when the typing ends
    void setPassword(bool);
    void setTextAlign(std::string_view name); // "left", "center", "right"
    void setEditable(bool on) { setEnabled(on); }

    bool hasFocus() const { return typing != nullptr; }
    void makeFocus();
    void loseFocus();
    // When the typing ends: `change` if the text is another now, `focusout`, and `entered` if it was by Enter.
    Signal<> focusin, change, focusout, entered;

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
    std::u32string composed; // by the input method: shown at the caret, no part of the text yet
    std::size_t composedCaret = 0;
    bool filters = false, secret = false;

    Container view;
    Box selection{0, 0, Colour{0x3D7BD9}, 0.6f}, underline, caret;
    float aligned = 0, scrolled = 0;
    Milliseconds lastEdit{};
    Rect announced;                // to the input method, in pixels
    std::unique_ptr<Scope> typing; // lives as long as the focus
};
