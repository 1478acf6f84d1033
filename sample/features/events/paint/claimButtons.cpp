#include "kit.h"

// The claim buttons and marks that the event dialogs share.
namespace {

constexpr int claimWidth = 140, claimHeight = 56;

void claimedStamp(Canvas& c) { kit::word(c, "已领取", material::jade, kit::outline::forest); }

Pictures claimPictures() {
    const std::string pack = "ui_events";
    const kit::Lettering usable{material::gold, kit::outline::brown}, unusable{material::silver, kit::outline::night};
    Pictures all{
        {pack, "yilingqu_1", 96, 34, claimedStamp},
        kit::caption(pack, "lingqu_1", "领取", 66, 34, usable),
        kit::caption(pack, "weidacheng_1", "未达成", 96, 34, unusable),
        kit::caption(pack, "goumai_1", "购买", 66, 34, usable),
        kit::caption(pack, "yigoumai_1", "已购买", 96, 34, unusable),
    };
    for (const char* name : {"kfan2", "anniu", "buyBtn2"})
        kit::inStates(all, pack, name, claimWidth, claimHeight,
                      [](Canvas& c, kit::State state) { kit::button(c, kit::amberFace, state); });
    for (const char* name : {"kfan1", "anniu2", "buyBtn1"})
        kit::inStates(all, pack, name, claimWidth, claimHeight,
                      [](Canvas& c, kit::State state) { kit::button(c, kit::greyFace, state); });
    return all;
}

const Painter paintsClaims{claimPictures};

}
