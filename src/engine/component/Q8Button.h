#pragma once

#include "engine/component/TextComponent.h"

// The push button. Its skin gives up to four pictures, 1 up, 11 over, 21 down and 31 disabled, and it is as large as the one it
// shows. Without a picture for "down" it shrinks instead, without one for "disabled" it pales.
class Q8Button : public TextComponent {
public:
    Q8Button();
    std::string_view qualifiedName() const override { return "Q8Button"; }

    enum class State { up, over, down, disabled };
    State state() const;
    virtual bool selected() const { return heldSelected; }
    virtual void setSelected(bool); // held down: it takes no tap

    void setFgImage(const std::string& name, const std::string& index = "1"); // the picture name_index, in the middle
    const std::string& frontName() const { return frontPicture; }
    Container& overlay() { return contents; } // what is added lies above the pictures and shrinks with them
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
    std::array<TextureRef, 4> pictures; // by state
    std::string frontPicture;
    Point textOffset, downTextOffset;
    Press press = Press::up;
};
