/*
 * The place of each slot follows from one number, the rotation, and turnTo is where it changes. A
 * finger turns the ring through onTouch; on release, letGo turns it on, frame by frame, until a
 * slot sits exactly in its place. At rest only the slots in view are visible, while a drag shows
 * them all. The ring gains slots as rows come into use and doesn't lose them again.
 */
#include "ui/hud/frame/SkillRing.h"

#include "game/guide/Target.h"
#include "game/guide/guideManager.h"
#include "game/items/ItemStore.h"

namespace hud {

namespace {
constexpr int turningGuide = 34;
constexpr int degreesAFrame = 3; // the speed of a released ring
}

SkillRing::SkillRing(Q8Dialog& frame) : HudPage(frame) {
    moreAheadMark.touchable = moreBehindMark.touchable = false;
    frame.nameTargets(guide::named::skill, [this](std::string_view skill) { return slotOfSkill(leadingInt(skill)); });
    recount.on(items::ItemStore::getme().changed);
    follow(&SkillRing::growToUsedRows, combat::QuickSlots::getme().changed);
}

void SkillRing::growToUsedRows() {
    const int before = int(slots.size());
    for (int row = before; row < combat::QuickSlots::rows; ++row) {
        // An empty row beyond the view adds nothing by itself, but a used row after it also
        // creates the slots that were passed over, so the slot at index i stands for row i.
        if (row >= ring::slotsInView && combat::QuickSlots::getme().at(row).kind == combat::Slot::empty) continue;
        while (std::ssize(slots) <= row) addSlot();
        if (row == ring::slotsInView) guide::guideManager::getme().SetStudyByID(turningGuide);
    }
    if (std::ssize(slots) == before) return;
    // A snap still under way would turn the ring from home back to its old goal.
    snap.stop();
    turnTo(ring::home);
    showSlots(false);
}

void SkillRing::addSlot() {
    const std::size_t index = slots.size();
    // The layout's own button serves as slot 0 and as the model for the copies. Both lists are
    // deques because growth at the end leaves references to their elements valid.
    Q8Button& button = index == 0 ? firstSlot : copies.emplace_back(firstSlot);
    ringPanel.addChild(button);
    slots.emplace_back(button, int(index));
    listen(button.touched, [this, index](const Touch& touch) { onTouch(touch, index); });
}

void SkillRing::onTouch(const Touch& touch, std::size_t slot) {
    constexpr float leastDrag = 15; // a shorter movement is still a tap
    // The first finger owns the ring until it is lifted, and other fingers are ignored. Its touch
    // also stops a ring that is still snapping.
    if (touch.phase == Touch::began && !grip) {
        snap.stop();
        grip = {touch.id, rotation, ring::slotCentre(rotation, int(slot))};
    }
    if (!grip || grip->finger != touch.id) return;
    if (touch.phase == Touch::ended || touch.phase == Touch::cancelled) return letGo();
    if (touch.phase != Touch::moved) return;

    const Point way = touch.now - touch.first;
    // The ring follows shorter movements too, but the press survives them: after 10 points the
    // release still counts as a tap, after 16 it doesn't.
    if (!grip->drags && std::max(std::abs(way.x), std::abs(way.y)) > leastDrag) {
        grip->drags = true;
        slots[slot].button.cancelPress();
        showSlots(true);
    }
    // The angle is worked out from the start of the touch, not from the last step, so rounding to
    // whole degrees doesn't add up.
    turnTo(ring::turned(grip->rotation, grip->from, grip->from + way, int(slots.size())));
}

void SkillRing::letGo() {
    guide::guideManager& guides = guide::guideManager::getme();
    // This empties the grip while reading it, so it may only run with a grip in place, as onTouch
    // makes sure.
    if (std::exchange(grip, {})->drags && guides.isGuiding() && guides.CurGuideId == turningGuide) guides.closeForceGuide();
    snap = everyFrame([this, goal = ring::home - ring::gap * ring::firstInView(rotation)] {
        // The last step is cut to what remains, so the goal is met exactly: 7 degrees take steps
        // of 3, 3 and 1.
        turnTo(rotation + std::clamp(goal - rotation, -degreesAFrame, degreesAFrame));
        if (rotation != goal) return;
        snap.stop();
        showSlots(false);
        recount.request();
    });
}

void SkillRing::turnTo(int degrees) {
    rotation = degrees;
    const Point centre = attackButton.position() + Point{63, 63};
    for (std::size_t i = 0; i < slots.size(); ++i) {
        Q8Button& button = slots[i].button;
        const Point corner = centre + ring::slotCentre(rotation, int(i)) - Point{button.width(), button.height()} * 0.5f;
        button.setPosition(corner.x, std::trunc(corner.y));
    }
    const int first = ring::firstInView(rotation);
    moreAheadMark.setVisible(first + ring::slotsInView < std::ssize(slots));
    moreBehindMark.setVisible(first > 0);
}

void SkillRing::showSlots(bool all) {
    const int first = ring::firstInView(rotation);
    for (int i = 0; i < std::ssize(slots); ++i)
        slots[std::size_t(i)].button.setVisible(all || (i >= first && i < first + ring::slotsInView));
}

Q8Component* SkillRing::slotOfSkill(int skill) const {
    // The search runs from the end, so a skill that lies in several slots yields the last of them.
    const auto found =
        std::ranges::find(slots.rbegin(), slots.rend(), combat::Slot{combat::Slot::skill, skill}, &magiccontainer::content);
    return found == slots.rend() ? nullptr : &found->button;
}

}
