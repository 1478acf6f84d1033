#include "ui/hud/guide/GuideView.h"

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/display/Stage.h"

namespace hud {

namespace {

// The hole in the mask. For a single point, it has room for a finger.
Rect holeOf(const guide::GuideSpot& spot) {
    constexpr float side = 80;
    return spot.area.value_or(Rect{spot.point.x - side / 2, spot.point.y - side / 2, side, side});
}

}

GuideView::GuideView() {
    scope.listen(guide.changed, [this] { renderdiplay(); });
    atlases.own.whenArrived(scope, [this] { renderdiplay(); });
}

void GuideView::renderdiplay() {
    following.stop();
    shownSign.reset();
    mask.hide();
    Q8Component* control = guide.control();
    if (!control || !atlases.own.arrived()) return;

    const stGuideStep& step = *guide.step();
    spot = guide::spotOf(step);
    if (guide::isBubble(step)) shownSign = std::make_unique<guideplusone>(step, atlases);
    else shownSign = std::make_unique<guildPluge>(step, atlases);
    shownSign->touchable = step.compType != "touchsheet"; // in a touch sheet, taps on the sign reach the cells behind it

    Container& home = homeOfSign(step, *control);
    home.addChild(*shownSign);
    if (&home == control && !spot) control->parent()->addChild(*control); // so that no sibling covers the sign
    if (guide::isForced(step)) mask.show();
    followControl();
    following = scope.everyFrame([this] { followControl(); });
}

// The container for the step's sign. For a forced step, it is the mask. If the control is in a list or could clip the sign
// (`global`), it is the dialog. Otherwise it is the control, which then receives the taps on the sign.
Container& GuideView::homeOfSign(const stGuideStep& step, Q8Component& control) {
    if (guide::isForced(step)) return mask.signs();
    const bool isInList = step.compType == "listbox" || step.compType == "touchsheet";
    const bool leavesControl = !spot && (isInList || (step.global && !guide::isBubble(step)));
    Q8Dialog* dialog = leavesControl ? control.within<Q8Dialog>() : nullptr;
    return dialog ? *dialog : control;
}

void GuideView::followControl() {
    const Q8Component* control = guide.control();
    if (!control || !shownSign->parent()) return;
    const Matrix toHome = shownSign->parent()->toTop().inverse() * control->toTop();
    const Rect whole{0, 0, control->width(), control->height()};
    if (spot) shownSign->setPoint(toHome * spot->point);
    else shownSign->setLocal(toHome * whole);
    shownSign->setVisible(!isOutOfSight(*control));
    if (guide::isForced(*guide.step())) mask.setHole(control->toTop() * (spot ? holeOf(*spot) : whole));
}

// True if the control is scrolled out of its list, or if the sign would hide something that covers the list.
bool GuideView::isOutOfSight(const Q8Component& control) const {
    const Q8TouchSheet* list = control.within<Q8TouchSheet>();
    if (!list) return false;
    const auto isInList = [list](Point place) { return list->bounds().contains(list->toLocal(place)); };
    const Point aim = control.centreOnStage();
    if (!isInList(aim)) return true;
    if (guide::isForced(*guide.step())) return false;

    const auto isCovered = [&](Point place) {
        const DisplayObject* top = Stage::getme().root.hit(place);
        return isInList(place) && top && !top->isWithin(*list) && !top->isWithin(*shownSign);
    };
    const Rect own = shownSign->bounds();
    const Point middle = shownSign->toGlobal({own.x + own.width / 2, own.y + own.height / 2}) - shownSign->swung();
    return isCovered(aim) || isCovered(middle);
}

}
