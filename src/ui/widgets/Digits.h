#pragma once

#include "engine/component/Q8Component.h"
#include "engine/runtime/types.h"

struct DigitStyle {
    enum Align { left, centred, right }; // in the holder's width

    std::string_view pattern; // the pictures' names; "%s" is the character. May begin with an atlas, as in "ui_hero:fpNum%s_1"
    float pitch = 0;          // from the left edge of one picture to the next; 0: they touch
    Align align = left;
    Point at;                    // an offset from the aligned place
    std::string_view zero = "0"; // replaces the "%s" for the character 0
    std::string_view comma{};    // the comma's picture, if its name doesn't follow the pattern
    float room = 0;              // a wider number is drawn smaller; 0: never
};

// A number drawn with pictures from the holder's atlases, one for each character. `DigitImage` has all digits in a single
// picture.
//
//     Digits power{get<Q8Panel>(659), {.pattern = "fpNum%s_1", .pitch = 35}};
//     power.setNumber(1234);
class Digits final : public Q8Component {
public:
    Digits(Q8Component& holder, DigitStyle);

    void setNumber(i64 number) { setText(std::to_string(number)); }
    void setText(std::string characters);
    const std::string& text() const { return shown; }
    void setAlign(DigitStyle::Align, Point at = {});

private:
    void addtexture() override;
    std::string pictureOf(char) const;

    DigitStyle style;
    std::string shown;
    std::vector<std::unique_ptr<Image>> pictures;
};
