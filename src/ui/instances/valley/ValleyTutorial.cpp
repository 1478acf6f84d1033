#include "ui/instances/valley/ValleyTutorial.h"

#include "game/guide/guideManager.h"

namespace instances {

ValleyTutorial::ValleyTutorial(Q8Dialog& frame) : Page(frame, {.name = "study"}) {
    tip.hide();
    tip.touchable = false;
}

void ValleyTutorial::onShow() {
    constexpr int ownGuide = 250;
    if (step == notBegun) guide::guideManager::getme().SetStudyByID(ownGuide);
}

// The server may request the tutorial again, which must not restart it.
void ValleyTutorial::startStudy() {
    if (step != notBegun) return;
    point(choosing, {235, 250}, "点击选择电守卫");
    tip.show();
    arrow.start();
}

void ValleyTutorial::advance() {
    constexpr int followingGuide = 101;
    if (step == choosing) return point(placing, {270, -55}, "点击放置电守卫");
    if (step != placing) return;
    step = done;
    tip.hide();
    arrow.stop();
    guide::guideManager::getme().SetStudyByIDFromSever(followingGuide);
}

void ValleyTutorial::point(Step next, Point at, std::string words) {
    step = next;
    tip.setPosition(at);
    get<Q8Label>(119).setText(std::move(words));
}

}
