/*
 * Leads from the notice to the ring list. The countdown, the button and the back key all end in
 * `goOn`, which starts the flight of the ring's icon and sets the guide, or opens the list at once
 * if the flight can't start. The notice then closes, and a flight under way opens the list when
 * the icon arrives.
 */
#include "ui/equipment/rings/SpecialRingOpenDialog.h"

#include "engine/component/Q8UIManager.h"
#include "engine/display/Tweens.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/equipment/SpecialRings.h"
#include "game/guide/Target.h"
#include "game/guide/guideManager.h"

namespace equipment {

namespace {

void openRings() { openDialog("SpecialRingDialog"); }

// Moves the ring's icon to the HUD. The dialog closes before the icon arrives, so it can't own the icon.
class RingFlight : public One<RingFlight, Lifetime::role> {
public:
    bool start() { // false without the picture or the HUD
        constexpr Milliseconds flightTime{200};
        Q8Dialog* screen = Q8UIManager::getme().findDialog(guide::hudDialog);
        // A missing HUD and a missing picture both end as null here, so one check covers them
        // before anything is added to the screen.
        const TextureRef picture = screen ? screen->atlases().findOptional("main_specialringBtn_1") : nullptr;
        if (!picture) return false;
        icon.setTexture(picture);
        icon.touchable = false;
        screen->addChild(icon);
        icon.setPosition(screen->toLocal({std::floor(stageWidth() / 2), std::floor(stageHeight() / 2)}));
        // The goal is in stage coordinates, but the icon is a child of the HUD and moves in the
        // HUD's own.
        const Point end = screen->toLocal(goal());
        glide.moveto(end.x, end.y, flightTime, [this] {
            icon.removeFromParent();
            openRings();
        });
        return true;
    }

private:
    // Prefers the ring button, then the fold button, then the end of the stage's width at height
    // 0. The inset leads into the button: one at (100, 50) gives (120, 70).
    static Point goal() {
        constexpr std::string_view foldButton = "437";
        constexpr Point inset{20, 20};
        const Q8Component* button = guide::findControl({.kind = "MainIcon", .index = "main_specialringBtn"});
        if (!button) button = guide::findControl({.kind = "button", .index = foldButton});
        return button ? button->toGlobal({}) + inset : Point{stageWidth(), 0};
    }

    Image icon;
    Glide glide{icon};
};

}

SpecialRingOpenDialog::SpecialRingOpenDialog() : Q8Dialog("tejiekaiqi") {
    countdown = after(5s, [this] { goOn(); });
    get<Q8Button>(3).onTap([this] { goOn(); });
    onBack([this] { goOn(); });
}

void SpecialRingOpenDialog::onShow() { combat::AutoPlay::getme().hold(holdsPlay.emplace()); }

void SpecialRingOpenDialog::onHide() {
    // Without this the countdown could call `goOn` again after a tap or the back key had closed
    // the notice.
    countdown.stop();
    holdsPlay.reset();
}

void SpecialRingOpenDialog::goOn() {
    if (RingFlight::getme().start()) guide::guideManager::getme().SetStudyByID(ringGuide);
    else openRings();
    Close();
}

}
