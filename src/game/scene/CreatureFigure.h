#pragma once

#include "engine/display/Image.h"
#include "game/scene/FigureLook.h"

// Directions 5 to 7 show the pictures of 3 to 1 in a mirror.
constexpr bool isMirrored(int direction) { return direction >= FigureLook::drawnDirections; }
constexpr int drawnDirection(int direction) { return isMirrored(direction) ? 8 - direction : direction; }

// A creature's body with its weapon and wing, around its draw point. The three change their pictures together: the old ones
// stay until all of the new pose are loaded, so nothing flickers and the weapon always fits the body.
class CreatureFigure final : public DisplayObject {
public:
    enum Part { body, weapon, wing };
    struct Pose {
        FigureLook::Action action;
        int direction;
        int picture; // from 1
    };

    void wear(Part, std::shared_ptr<FigureLook>, float below); // null: none. Its pictures are centred `below` the draw point.
    void undress();                                            // the body too
    bool show(const Pose&);                                    // false: a picture is still loading, so call it again
    void fetch(FigureLook::Action, int direction);             // loads these pictures in advance

    void setTint(Colour tint) { parts[body].picture.setTint(tint); }
    void setPetrified(bool on) { parts[body].picture.setGrey(on); }

    Rect bounds() const override; // of what the body's picture really covers; empty while it has none

private:
    void draw(Painter&, const Inherited&) const override;

    struct Layer {
        Image picture;
        std::shared_ptr<FigureLook> look;
        float below = 0;
    };
    std::array<Layer, 3> parts;
    std::array<Part, 3> stacking{body, weapon, wing};
    bool mirrored = false;
};
