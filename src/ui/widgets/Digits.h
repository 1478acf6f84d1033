#pragma once

#include "engine/component/Q8Component.h"
#include "engine/runtime/types.h"

// How a number is drawn, one picture a character.
struct DigitStyle {
    enum Align { left, centred, right }; // in the holder's width

    std::string_view pattern; // the pictures' names, as "fpNum%s_1" or "ui_hero:fpNum%s_1"
    float pitch = 0;          // from one picture to the next
    Align align = left;
    Point at;                    // an offset from the aligned place
    std::string_view zero = "0"; // fills the pattern for a 0
    std::string_view comma{};    // the whole name of a comma's picture, if that doesn't follow the pattern
};

// A number in pictures, inside a control whose atlases have them. DigitImage draws from one strip instead.
//
//     Digits power{get<Q8Panel>(659), {.pattern = "fpNum%s_1", .pitch = 35}};
//     power.setNumber(1234);
class Digits final : public Q8Component {
public:
    Digits(Q8Component& holder, DigitStyle);

    void setNumber(i64 number) { setText(std::to_string(number)); }
    void setText(std::string characters); // an empty text shows nothing
    const std::string& text() const { return shown; }
    void setAlign(DigitStyle::Align, Point at = {});

private:
    void addtexture() override;
    std::string pictureOf(char) const;

    DigitStyle style;
    std::string shown;
    std::vector<std::unique_ptr<Image>> pictures; // those beyond the text are hidden
};
