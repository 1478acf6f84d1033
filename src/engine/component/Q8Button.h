#pragma once

#include "engine/component/TextComponent.h"

// A push button. Its skin has up to four pictures (1 up, 11 over, 21 down, 31 disabled), and it takes the size of the current one.
// Without a "down" picture it shrinks when pressed; without a "disabled" picture it turns translucent.
class Q8Button : public TextComponent {
public:
    Q8Button();
    std::string_view qualifiedName() const override { return "Q8Button"; }

    enum class State { up, over, down, disabled };
    State state() const;
    virtual bool selected() const { return heldSelected; }
    virtual void setSelected(bool); // a selected button looks pressed and ignores taps; its Q8TouchSheet scrolls to it

    void setFgImage(const std::string& name, const std::string& index = "1"); // shows the picture name_index in the centre
    const std::string& frontName() const { return frontPicture; }
    Container& overlay() { return contents; } // children added here lie above the pictures and shrink with them
    void setColor(Colour tint) { body.setTint(tint); }
    void setTextOffset(Point);
    void setDownTextOffset(Point);

protected:
    void read(const LayoutItem&) override;
    void addtexture() override;
    void onResized() override { arrange(); }
    bool takesTaps() const override { return true; }
    void onPress(Press) override;
    virtual bool looksDown() const { return press == Press::down || heldSelected; }
    void showState();

private:
    void arrange();

    Container contents;
    Image body, front;
    std::unique_ptr<MissingPicture> missing;
    std::array<TextureRef, 4> pictures; // indexed by State
    std::string frontPicture;
    Point textOffset, downTextOffset;
    Press press = Press::up;
};
