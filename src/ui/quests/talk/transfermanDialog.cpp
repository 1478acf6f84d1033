#include "ui/quests/talk/transfermanDialog.h"

#include "engine/config/BdfManager.h"
#include "engine/display/Q8Filter.h"
#include "game/creatures/sounds.h"
#include "game/script/orders.h"
#include "game/travel/Travel.h"

namespace quests {

namespace {

constexpr struct {
    int button, map, x, y;
} fixedDestinations[] = {{6, 1000, 60, 42}, {7, 1003, 45, 45}, {8, 1001, 57, 39}, {9, 1002, 61, 56}};

constexpr int mapTeleportersControls[] = {16, 17, 19, 21};

}

transfermanDialog::transfermanDialog() : Q8Dialog("transferm") {
    setLocation(centred);
    for (const int id : mapTeleportersControls) get<Q8Component>(id).hide();
    get<Q8Panel>(15).touchable = false;

    for (const auto& place : fixedDestinations) {
        Q8Button& button = get<Q8Button>(place.button);
        button.setNativeFilter(Q8Filter::showBtnFilterArr);
        button.onTap([this, &place] { travel(formatText("findpoint`%d`%d`%d", place.map, place.x, place.y)); });
    }
    get<Q8Button>(10).onTap([this] { enterHuntingGround(0); });
    get<Q8Button>(11).onTap([this] { enterHuntingGround(1); });
    buildGrid();
}

void transfermanDialog::onShow() {
    anchor.dropNowhere();
    playOpenDialogSound(*this);
}

// The text is "NAME,COMMAND#NAME,COMMAND#…". An entry without a name leaves an empty place.
void transfermanDialog::buildGrid() {
    constexpr std::size_t columns = 4;
    constexpr Point buttonSize{227, 58}, gap{30, 38};
    const Fields<'#'> entries{text("transferman", 0)};
    for (std::size_t i = 0; i < entries.size(); ++i) {
        const Fields<','> entry{entries[i]};
        if (entry[0].empty()) continue;

        Q8Button& button = *grid.emplace_back(std::make_unique<Q8Button>());
        get<Q8Panel>(12).addChild(button);
        button.setBgImage("transf_btn", "1,21");
        button.setSize(buttonSize.x, buttonSize.y);
        button.setPosition(float(i % columns) * (buttonSize.x + gap.x), float(i / columns) * (buttonSize.y + gap.y));
        button.setFontsize(26);
        button.setText(entry[0], Colour{0xEADF9D});
        button.onTap([this, command = entry.from(1)] { travel(command); });
    }
}

void transfermanDialog::travel(const std::string& command) {
    if (!command.empty() && travel::Travel::getme().excuteScript(command)) Close();
}

void transfermanDialog::enterHuntingGround(int number) {
    if (!order("guaji_enter", number)) return;
    travel::Travel::getme().expectTransfer();
    Close();
}

}
