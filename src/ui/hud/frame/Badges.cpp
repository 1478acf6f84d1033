/*
 * Puts hint badges on the HUD's fixed buttons from a table that pairs a control's id with a hint
 * spot. A change of the badges triggers `redraw`, which runs `show` over the whole table; the
 * constructor calls it once for the first state.
 */
#include "ui/hud/frame/Badges.h"

#include "game/hints/IconTip.h"
#include "game/items/ItemStore.h"

namespace hud {

namespace {
using Spot = hints::IconTip::Spot;
// Controls may share a spot, as 14 and 44 do, and then show the same badge. A row may leave out
// the place, which is then the corner, and the offset.
struct BadgedControl {
    int id;
    Spot spot;
    Q8Component::HintPlace place = Q8Component::HINT_CORNER;
    Point offset;
};
constexpr BadgedControl badgedControls[] = {{14, Spot::character},     {44, Spot::character},
                                            {471, Spot::hero},         {438, Spot::heroHead, Q8Component::HINT_CORNER, {-40, 0}},
                                            {188, Spot::forge},        {350, Spot::exchange},
                                            {476, Spot::runes},        {474, Spot::treasures},
                                            {613, Spot::compound},     {472, Spot::growth},
                                            {119, Spot::achievements}, {120, Spot::guild},
                                            {16, Spot::guild},         {17, Spot::bag},
                                            {159, Spot::vip},          {528, Spot::summary, Q8Component::TOP_CENTER, {6, 0}}};
}

Badges::Badges(Q8Dialog& frame) : HudPage(frame) {
    get<Q8Panel>(503).touchable = false;
    redraw.on(hints::IconTip::getme().badgesChanged);
    show();
}

void Badges::show() {
    for (const BadgedControl& row : badgedControls)
        if (Q8Component* control = find(row.id))
            hints::showBadge(*control, hints::IconTip::getme().badgeOf(row.spot), row.place, row.offset);
    get<Q8Panel>(503).setVisible(items::ItemStore::getme().isBagFull());
}

}
