#include "game/scene/WorldTouch.h"

#include "engine/component/Q8JoyStick.h"
#include "engine/component/doubleTap.h"
#include "engine/display/Stage.h"
#include "game/login/Session.h"
#include "game/script/notice.h"

namespace {
constexpr char tapAgainToStop[] = "<font color='#ff3300' size='18'>再次点击地面取消当前动作</font>";
constexpr float tapSlack = 15; // a finger that has moved no further means what it touched first, even if the view has moved
}

WorldTouch::WorldTouch() {
    scope.listen(Stage::getme().root.touched, [this](const Touch& touch) { onTouch(touch); });
    scope.listen(CreatureManager::getme().drawingDue, [this](Milliseconds) { followFinger(); }); // the camera has moved by then
}

void WorldTouch::onTouch(const Touch& touch) {
    if (touch.phase == Touch::began) return begin(touch);
    if (touch.phase == Touch::ended || touch.phase == Touch::cancelled) return end(touch);
    if (touch.phase != Touch::moved || !finger || finger->id != touch.id) return;
    finger->at = touch.now;
    followFinger();
}

void WorldTouch::begin(const Touch& touch) {
    const Milliseconds now = Clock::getme().now();
    if (Session::getme().progress() != PROG_GAME || now < deafUntil) return;
    // The next finger may be a slip, but not after the thumb that steers.
    if (!dynamic_cast<const Q8JoyStick*>(touch.target)) deafUntil = now + nextFingerAfter;
    finger.reset();
    controller.touchCancelled();
    if (touch.target || touch.lostTarget) return;

    const CreatureId on = scene.pick(touch.now);
    const bool onGround = on == 0 || on == MainPlayer::getme().id();
    constexpr float around = 20;
    const Rect area{touch.now.x - around, touch.now.y - around, 2 * around, 2 * around};
    // Drops the second tap of a double tap if a creature has appeared or left there since the first.
    if (isStraySecondTap(onGround ? "the ground" : "creature " + std::to_string(on), touch.now, area)) return;
    if (warnsInsteadOfStopping() && onGround) return;
    finger = {touch.id, touch.now, on};
    controller.touchDown(MapView::getme().GetPosMouseToTile(touch.now), on);
}

// One tap must not end a walk or automatic fighting: it only shows a warning, and a second tap soon after it stops the player.
bool WorldTouch::warnsInsteadOfStopping() {
    const Milliseconds now = Clock::getme().now();
    if (now < std::exchange(warnedUntil, 0ms)) {
        controller.takeOver(PlayerController::TakeOver::secondTap);
        return false;
    }
    if (!controller.fightsAutomatically && !controller.walksOnceReady() && MapRoute::getme().m_APathList.empty()) return false;
    setServerGlobalStringMsg(tapAgainToStop, NoticePlace::still);
    warnedUntil = now + warningLasts;
    return true;
}

void WorldTouch::end(const Touch& touch) {
    deafUntil = {};
    if (!finger || finger->id != touch.id) return;
    const CreatureId on = std::exchange(finger, {})->on;
    if (touch.phase == Touch::cancelled) controller.touchCancelled();
    else controller.touchLifted(!touch.movedBeyond(tapSlack) || scene.inTouch(on, touch.now) ? on : 0);
}

void WorldTouch::followFinger() {
    if (finger) controller.touchHeld(MapView::getme().GetPosMouseToTile(finger->at));
}
