#pragma once

#include "engine/display/Image.h"
#include "engine/runtime/Sounds.h"
#include "game/combat/spells/SpellPictures.h"
#include "game/creatures/MagicInfo.h"
#include "game/creatures/records.h"
#include "game/path/MapCell.h"

#include <optional>

namespace combat {

// Who casts a spell, and at what.
struct Launch {
    int magic = 0;
    CreatureId source = 0, target = 0;
    MapCell targetCell; // the goal while the target is not in sight
    Point start;        // in map pixels
    int direction = 0;  // the caster's
    Milliseconds delay{};
    Milliseconds loopsFor{}; // how long a burst or a link is repeated
};

// One spell effect on the map: a flight and its burst, a link, or an effect on the ground. It skips the stages that `MagicInfo`
// doesn't list for its magic.
class stMagicInfo {
public:
    enum Stage {
        TYPE_FLY,
        TYPE_BOMB,
        TYPE_LOCK,
        TYPE_GROUND_START,
        TYPE_GROUND_LAST,
        TYPE_GROUND_END,
        TYPE_GROUND_OUT,
        TYPE_FINISH
    };

    stMagicInfo(const Launch&, Point targetPoint, SpellPictures&);

    void enter(Stage);
    void Update(Milliseconds now);

    Stage stage() const { return current; }
    const Launch launch;
    Image image; // `MagicManager` puts it on a layer

    std::optional<int> groundId; // only for an effect that lies on a cell
    Milliseconds lifetime{};     // `TYPE_GROUND_LAST` ends when the effect is older than this
    // True once, when the burst has reached the frame that starts a ground effect.
    bool takeGroundWish() { return std::exchange(wantsGround, false); }

private:
    struct Plan {
        int frames = 0, interval = 0;
        bool additive = false;
        Point offset;
    };
    Plan planOf(Stage) const;
    void chooseClips();
    void playSound(const MagicStageRow&, std::string_view moment);

    void nextFrame(Milliseconds now);
    void move(Milliseconds now);
    void fly(Milliseconds now);
    void arch();
    void link();
    void aim(Point from, Point to);
    void draw();
    void drawPicture(Image&, SpellClip*) const;

    SpellPictures& pictures;
    const stMagicFlyInfo& flight = MagicInfo::getme().fly(launch.magic);
    const stMagicBombInfo& burst = MagicInfo::getme().bomb(launch.magic);
    const Milliseconds created;

    Stage current = TYPE_FINISH;
    Plan plan;
    int frame = 0;
    Milliseconds frameBegan;
    SpellClip *upperClip = nullptr, *lowerClip = nullptr;
    Image lower; // the part of a burst that is drawn below the creatures
    bool wantsGround = false;

    Point targetPoint, reached, shownAt;
    float heading = 0;                                 // radians, clockwise from up
    float turn = 0;                                    // the picture's rotation
    float nearest = std::numeric_limits<float>::max(); // the smallest squared distance to the target until now
    std::optional<Milliseconds> movedAt, firstFrameAt;
    std::optional<Q8Sound> flightSound;
};

}
