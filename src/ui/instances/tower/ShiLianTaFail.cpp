/*
 * Builds the advice shown after a failed floor from JSON in the "shilianta" texts: each group
 * gives a title and one line of links. The constructor reads all of it once, so code 0 only shows
 * the finished dialog. A tapped link either runs a travel script or opens another dialog.
 */
#include "ui/instances/tower/ShiLianTaFail.h"

#include "engine/component/Ink.h"
#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/hud/gates.h"
#include "game/script/LuaScript.h"
#include "game/script/notice.h"
#include "game/travel/Travel.h"

namespace instances {

namespace {

void openStrongerDialog(const std::string& command) {
    const std::string_view dialog = ScriptCommand{command}[1];
    if (dialog == "AchievementDialog") LuaScript::getme().script("opendialog`AchievementDialog`200");
    hud::openOrAlert(dialog);
}

}

void SLTStrongPanel::setValue(const Json& entry, int playerLevel) {
    constexpr Ink locked{0x808080};
    const int level = entry.number("showlv", 0);
    Q8LabelButton& link = get<Q8LabelButton>(7);
    link.setText("<u>" + entry.text("dis") + "</u>", playerLevel >= level ? green : locked);
    // The colour is fixed when the row is built, but the level is read again at the tap, so a
    // player who has gained levels since can use a link that is still grey.
    link.setOnTap([level, command = entry.text("params"), travels = entry.text("flag", "") == "src"] {
        if (MainPlayer::getme().level() < level) notice("您的等级不足，赶紧升级去吧");
        else if (!travels) openStrongerDialog(command);
        else if (travel::Travel::getme().excuteScript(command)) closeDialog("ShiLianTaFail");
    });
}

ShiLianTaFail::ShiLianTaFail()
    : Q8Dialog("shiliantafail"), groups(get<Q8Panel>(4), get<Q8Panel>(5), {.at = get<Q8Panel>(5).position(), .pitch = {0, 35}}) {
    constexpr int groupCount = 99, firstGroup = 100;
    get<Q8Panel>(23).hide();
    // Text 99 holds the number of groups, which start at 100: a count of 3 reads texts 100 to 102.
    // A null group adds no row.
    for (int i = 0, count = optionalTextNumber("shilianta", groupCount); i < count; ++i)
        if (const Json group = textJson("shilianta", firstGroup + i); !group.isNull()) addGroup(group);
    onCode(0, [this] { show(); });
}

void ShiLianTaFail::addGroup(const Json& group) {
    Q8Panel& pattern = get<Q8Panel>(23);
    const std::vector<Json> entries = group.list("content");
    Group& row = groups.add();
    row.get<Q8Label>(6).setText(group.text("title"));
    row.links.emplace(row, pattern, RowPlaces{.at = pattern.position(), .columns = int(entries.size()), .pitch = {110, 0}});
    for (const Json& entry : entries) row.links->add().setValue(entry, MainPlayer::getme().level());
}

}
