#pragma once

#include "engine/component/TextComponent.h"

// A check box with a plain-text caption on its right. Skin indices: 1 unticked, 11 ticked; 21 and 31 the same when disabled.
// A tap toggles `selected` before the tap handlers run.
class Q8CheckBox : public TextComponent {
public:
    Q8CheckBox();
    std::string_view qualifiedName() const override { return "Q8CheckBox"; }

    bool selected() const { return ticked; }
    void setSelected(bool);

    using TextComponent::setText;
    void setText(std::string words) override;
    void setPlainText(std::string_view words) override { setText(std::string{words}); }
    void setHVAlign(std::string_view name) { field.setAlignment(alignment(name)); }

protected:
    void addtexture() override;
    void onResized() override { arrange(); }
    bool takesTaps() const override { return true; }
    void onEnabled() override { addtexture(); }
    void act() override { setSelected(!ticked); }

private:
    void arrange();

    Image box;
    std::unique_ptr<MissingPicture> missing;
    bool ticked = false;
};
