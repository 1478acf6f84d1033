#include "game/guide/Target.h"
#include "game/guide/guideManager.h"
#include "vocabulary.h"

namespace {

const guide::guideManager* waitingGuide() {
    const guide::guideManager* guide = guide::guideManager::live();
    return guide && guide->control() ? guide : nullptr;
}

const Value guideValue{"guide", [](Words&) -> std::string {
                           const guide::guideManager* guide = waitingGuide();
                           return guide ? formatText("%d %s", guide->CurGuideId, guide->step()->text) : "none";
                       }};

const Place guidedPlace{"guided", [](Words&) {
                            if (!waitingGuide()) throw std::runtime_error("no step of a guide waits");
                            return waitingGuide()->control()->centreOnStage();
                        }};

const Place iconPlace{"icon", [](Words& words) {
                          const std::string picture = words.word("the name of a picture");
                          const Q8Component* icon = guide::findControl({.kind = "MainIcon", .index = picture});
                          if (!icon || !icon->isOnScreen()) throw std::runtime_error("the HUD shows no icon " + picture);
                          return icon->centreOnStage();
                      }};

}
