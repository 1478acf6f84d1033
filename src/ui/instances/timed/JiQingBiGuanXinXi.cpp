/*
 * Runs the panel of the closed training. A message with code 1 stores the spots and starts the
 * countdown, whose end calls `beginTraining` to mark them on the ground.
 */
#include "ui/instances/timed/JiQingBiGuanXinXi.h"

#include "game/map/mapIds.h"
#include "game/scene/MapAnimations.h"
#include "game/script/LuaScript.h"

namespace instances {

namespace {

void walkToTrainingSpot(MapCell spot) {
    LuaScript::getme().script(formatText("findpoint`%d`%d`%d`", mapIds::closedTraining, spot.x, spot.y));
}

}

JiQingBiGuanXinXi::JiQingBiGuanXinXi() : Q8Dialog("jiqingbiguanxinxi") {
    get<Q8Button>(36).onTap([] { walkToTrainingSpot({20, 22}); });
    get<Q8Button>(39).onTap([] { walkToTrainingSpot({15, 13}); });
    onCode(1, &JiQingBiGuanXinXi::fill);
    onCode(2, [this] { hide(); });
}

void JiQingBiGuanXinXi::fill(const Json& training) {
    // Stored before the countdown starts, since a wait of 0 seconds ends at once and
    // `beginTraining` reads the spots.
    spots = training.list("POS");
    untilTraining.start(training.number("IS_JQ"));
    showInPlace();
}

void JiQingBiGuanXinXi::beginTraining() {
    constexpr int ringFrames = 8;
    wait.hide();
    MapAnimations& ground = MapAnimations::getme();
    // Marks from an earlier start stay, and a repeated one adds no second set.
    if (!ground.MapAnimaArr().empty()) return;
    for (const Json& spot : spots)
        ground.setMapAni({spot.number("x"), spot.number("y")}, formatText("jizhan%d_", spot.number("beishu")), ringFrames);
    ground.addMapAnima();
}

}
