/*
 * Draws the preview of the next feature from `ComingSoon`, again whenever the preview or the
 * visibility of the HUD's blocks changes.
 */
#include "ui/hud/frame/FunctionPreview.h"

#include "engine/config/featureRows.h"
#include "game/hud/ComingSoon.h"
#include "game/script/notice.h"

namespace hud {

FunctionPreview::FunctionPreview(Q8Dialog& frame) : HudPage(frame) {
    get<Q8Panel>(356).setBgImage("");
    get<Q8Panel>(287).skinTakesTouches = false;
    for (const int words : {355, 356}) get<Q8Panel>(words).touchable = false;
    picture.onTap([] { notice("还未达到开启等级"); });
    follow(&FunctionPreview::show, ComingSoon::getme().preview.changed, hud.shownChanged);
}

void FunctionPreview::show() {
    const Preview& next = ComingSoon::getme().preview;
    get<Q8Panel>(287).setVisible(next.function && hud.shown().usualBlocks);
    // Without a next feature the block is already hidden, and there is no row to read a picture
    // from.
    if (!next.function) return;
    setPicture(picture, next.function->img);
    setPicture(get<Q8Panel>(355), next.countsRebirths ? "main_gdikqdt_1w4" : "main_gdikqdt_1w3");
    toGo.setNumber(next.toGo);
    // A single digit starts 10 further right: 7 is drawn from x 10, 12 from x 0.
    toGo.setAlign(DigitStyle::left, {next.toGo < 10 ? 10.f : 0.f, -3});
}

}
