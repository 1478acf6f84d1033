#pragma once

#include "engine/display/Image.h"
#include "game/scene/FigureLook.h"

// Directions 5 to 7 show the pictures of 3 to 1 in a mirror.
constexpr bool isMirrored(int direction) { return direction >= FigureLook::drawnDirections; }
constexpr int drawnDirection(int direction) { return isMirrored(direction) ? 8 - direction : direction; }

// A creature's body with its weapon and wing. The old pictures stay until all those of a new pose are loaded, so that the weapon
// always fits the body.
class CreatureFigure final : public DisplayObject {
public:
    enum Part { body, weapon, wing };
    struct Pose {
        FigureLook::Action action;
        int direction;
        int picture; // from 1
    };

    // A null look removes the part. Its pictures are centred `below` pixels under the creature's `drawPoint`.
    void wear(Part, std::shared_ptr<FigureLook>, float below);
    void undress();                                // removes the body too
    bool show(const Pose&);                        // false: a picture is still loading, so call it again
    void fetch(FigureLook::Action, int direction); // loads these pictures in advance

    void setTint(Colour tint) { parts[body].picture.setTint(tint); }
    void setPetrified(bool on) { parts[body].picture.setGrey(on); }

    Rect bounds() const override; // the visible part of the body's picture; empty while it has none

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
