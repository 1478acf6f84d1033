#include "ui/instances/materials/CLFB.h"

#include "engine/component/Q8TouchSheet.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/formats.h"
#include "game/script/orders.h"

namespace instances {

namespace {
constexpr float topMargin = 10;
}

CLFB::CLFB() : Q8Dialog("cailiaofuben"), rows(get<Q8TouchSheet>(64), get<Q8Panel>(6), {.at = {0, topMargin}}) {
    detailPanel.hide();
    get<Q8Button>(34).onTap([this] { closeDetail(); });
    onCode(1, &CLFB::takeDetail);
    onCode(3, &CLFB::takeList);
    listen(MainPlayer::getme().levelTold, [this] { showList(); });
    ask(*this, "CLFubenStatus");
    showList();
}

void CLFB::takeList(const Json& list) {
    MaterialDungeons::getme().replace(list);
    showList();
}

void CLFB::showList() {
    using Dungeon = MaterialDungeons::Dungeon;
    rows.show(MaterialDungeons::getme().dungeons, &Dungeon::index, [this](FBIdTitlepanel& row, const Dungeon& dungeon) {
        row.setPosition(0, float(dungeon.place - 1) * row.height() + topMargin);
        row.setObj(dungeon);
        row.get<Q8Button>(11).setOnTap([this, index = dungeon.index] { openDungeon(index); });
    });
}

void CLFB::FBIdTitlepanel::setObj(const MaterialDungeons::Dungeon& dungeon) {
    get<Q8Label>(60).setText(dungeon.name);
    get<Q8Button>(11).setText(dungeon.caption);
    Q8Label& state = get<Q8Label>(7);
    if (dungeon.blocked) state.setText(red("(明日)"));
    else if (MainPlayer::getme().level() < dungeon.openingLevel)
        state.setText(GREEN_COLOR(::formatText("(%d级)", dungeon.openingLevel)));
    else state.formatText(greenIf(dungeon.entriesLeft > 0)(toText(dungeon.entriesLeft)));
}

void CLFB::openDungeon(int index) {
    ask(*this, "OpenNpc_CLFuben", index);
    detailPanel.show();
    detail.open(index);
    glide.moveto(stageWidth() / 2 - width(), y());
}

void CLFB::closeDetail() {
    detailPanel.hide();
    glide.moveto((stageWidth() - width()) / 2, y());
}

}
