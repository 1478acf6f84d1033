/*
 * Composes a creature's figure from a body, a weapon and a wing. A new look is stored first and
 * becomes visible when `show` has the clips of all worn parts for the requested pose. `show` then
 * replaces the pictures together and picks the stacking that `draw` follows. Nothing here repeats
 * a `show` that returned false, so the caller has to.
 */
#include "game/scene/CreatureFigure.h"

namespace {
using enum CreatureFigure::Part;
using Stacking = std::array<CreatureFigure::Part, 3>; // bottom to top

constexpr Stacking fromBehind{weapon, body, wing}, fromTheSide{body, wing, weapon}, fromTheFront{wing, body, weapon};
// The index is the drawn direction, so direction 6 uses entry 2.
constexpr Stacking stackings[FigureLook::drawnDirections] = {fromBehind, fromTheSide, fromTheSide, fromTheFront, fromTheFront};

// In the action `hold`, a figure that faces sideways turns its chest to the viewer.
const Stacking& stackingOf(FigureLook::Action action, int drawn) {
    return action == FigureLook::hold && drawn == 2 ? fromTheFront : stackings[drawn];
}

// If the pack has fewer pictures than the motion, the last one stays.
const TextureRef* pictureOf(const FigureLook::Clip* clip, int number) {
    // Picture 8 of a clip of 6 gives index 5. `number` must be at least 1, since 0 would wrap
    // around. Null can mean a clip still loading or an empty one, so `show` checks for loading
    // itself.
    return clip && !clip->empty() ? &(*clip)[std::min(std::size_t(number), clip->size()) - 1] : nullptr;
}
}

void CreatureFigure::wear(Part part, std::shared_ptr<FigureLook> look, float below) {
    // The old picture stays, even for a null look, until a `show` gets through.
    parts[part].look = std::move(look);
    parts[part].below = below;
}

void CreatureFigure::undress() {
    for (Layer& layer : parts) {
        layer.look.reset();
        layer.picture.setTexture(nullptr);
    }
}

void CreatureFigure::fetch(FigureLook::Action action, int direction) {
    // The result isn't needed: asking for a clip is what makes it load.
    for (const Layer& layer : parts)
        if (layer.look) layer.look->clip(action, drawnDirection(direction));
}

bool CreatureFigure::show(const Pose& pose) {
    const int drawn = drawnDirection(pose.direction);
    std::array<const TextureRef*, 3> pictures{};
    bool complete = true;
    for (const Part part : {body, weapon, wing}) {
        if (!parts[part].look) continue;
        const FigureLook::Clip* clip = parts[part].look->clip(pose.action, drawn);
        // The loop goes on after a missing clip, so that all parts are requested in the same call.
        complete &= clip != nullptr;
        pictures[part] = pictureOf(clip, pose.picture);
    }
    // Nothing has been changed up to here, so the old figure stays whole.
    if (!complete) return false;
    // A pack may lack a motion. A living creature then keeps its previous picture; a dead one must not keep standing.
    if (parts[body].look && !(pictures[body] && *pictures[body]) && pose.action != FigureLook::die) return true;

    // Stores the new side and tells whether it differs from the old one.
    const bool flips = std::exchange(mirrored, isMirrored(pose.direction)) != isMirrored(pose.direction);
    stacking = stackingOf(pose.action, drawn);
    for (const Part part : {body, weapon, wing}) {
        Layer& layer = parts[part];
        if (!pictures[part]) layer.picture.setTexture(nullptr);
        else if (*pictures[part] != layer.picture.texture()) layer.picture.setTexture(*pictures[part]);
        // Layers without a picture turn too, so that a weapon put on later faces the same way as
        // the body.
        if (flips) layer.picture.setMirrored(mirrored);
        // Must follow the change of texture, whose size it uses.
        layer.picture.setPosition(-layer.picture.width() / 2, layer.below - layer.picture.height() / 2);
    }
    return true;
}

Rect CreatureFigure::bounds() const {
    const Image& picture = parts[body].picture;
    const Texture* shown = picture.texture().get();
    if (!shown) return {};
    // Removes the transparent margin. With x -50 and `frameX` -20, the visible part starts at -30;
    // if it is 40 wide, it ends at 10, and its mirror image covers -10 to 30.
    const float left = picture.x() - shown->frameX;
    return {mirrored ? -left - shown->width : left, picture.y() - shown->frameY, shown->width, shown->height};
}

void CreatureFigure::draw(Painter& painter, const Inherited& mine) const {
    for (const Part part : stacking)
        if (const Image& picture = parts[part].picture; picture.texture()) picture.paint(painter, mine);
}
