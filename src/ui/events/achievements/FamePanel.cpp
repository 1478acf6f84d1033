/*
 * Shows the player's fame and its effects, the figures of the most famous players, and buttons
 * that lead to activities. `open` must run first: it sets `wasOpened`, without which `takeFame`
 * drops its data, and asks for the fame and the player's place. `takeFame` writes the standing and
 * the famous names, and requests each player's details; these arrive later through `fameReplied`,
 * and `setAppearence` dresses the matching figure.
 */
#include "ui/events/achievements/FamePanel.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/enumCreature.h"
#include "game/creatures/shownNames.h"
#include "game/items/propertyTexts.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/social/Rankings.h"

#include <climits>

namespace events {

namespace {

constexpr int fameBonusLabel = 239;

// Gives an empty text for an id without an effect, so the label for the next effect is empty when
// none follows.
std::string fameProperties(int effectId, Ink valueInk) {
    const stItemEffect* effect = items::getItemEffect(effectId);
    if (!effect) return {};
    const auto line = [&](const std::string& name, const std::string& value) { return name + ": " + valueInk(value) + "<br>"; };
    return line(items::getPropName(items::PROP_INDEX_HP), toText(items::getValue(*effect, items::PROP_INDEX_HP))) +
           line(items::getAttackPropName(), items::getAttackValue(*effect));
}

// The figures on this page carry no shield.
DollLooks famousLooks(const items::Inspected& player) {
    DollLooks looks{.dress = 0};
    for (const items::stItem& item : player.items) {
        const stItemBase* row = item.ItemBase();
        if (!row) continue;
        if (row->subtype == items::EQUIP_CLOTHES) looks.dress = row->looks;
        else if (row->subtype == items::EQUIP_WEAPONS) looks.weapon = row->looks;
        else if (row->subtype == items::EQUIP_WING) looks.wing = row->looks;
    }
    // Comes after the loop, so that a player without clothes, whose `dress` is still 0, goes
    // through `dressFor` too.
    looks.dress = DollLooks::dressFor(looks.dress, player.wearer.sex == enumCreature::SEX_FEMALE);
    return looks;
}

}

FamePanel::Place::Place(Q8Dialog& dialog, int nameLabel, int figurePanel)
    : label(dialog.get<Q8Label>(nameLabel)), figure(dialog.get<Q8Panel>(figurePanel), {.y = -350}) {}

FamePanel::FamePanel(Q8Dialog& frame) : Page(frame) {
    Q8Panel& page = get<Q8Panel>(223);
    page.clipRect = Rect{0, 0, page.width(), page.height()};
    bar.setWidth(1);
    dailyLoss.setText("");
    get<Q8Label>(fameBonusLabel).setWordWrap(true);
    wireSources();

    onCode(10, &FamePanel::takeFame);
    listen(items::Inspection::getme().fameReplied, [this](const items::Inspected& player) { setAppearence(player); });
    // The signal carries the type of the ranking, and places in other rankings must not overwrite
    // the fame label.
    listen(social::Rankings::getme().myPlace, [this](int type, int place) {
        if (type == stTopMsg::RANK_TYPE_FAME) setMyRankInfo(place);
    });
}

void FamePanel::wireSources() {
    constexpr int sources = 248, handle = 249, prestigeQuests = 244, limitedActivity = 245, notOpen = 246, cityWar = 247;
    constexpr int fameActivity = 4;
    constexpr float pulledUp = -1, putAway = 564;
    get<Q8Button>(handle).onTap([this] {
        showsSources = !showsSources;
        get<Q8Panel>(sources).setY(showsSources ? pulledUp : putAway);
    });
    get<Q8Button>(prestigeQuests).onTap([this] {
        // If the other dialog doesn't open, nothing is asked and this one stays open.
        if (!openDialog("FameTaskDialog")) return;
        askFor("FameTaskDialog", "prestigeQuestPanel");
        frame.Close();
    });
    // The braces pass a temporary: if `order` takes its arguments by reference, naming the local
    // constant itself would need a capture.
    get<Q8Button>(limitedActivity).onTap([] { order("LimitActivitiesJoin", int{fameActivity}); });
    get<Q8Button>(notOpen).onTap([] { notice("活动暂未开启"); });
    get<Q8Button>(cityWar).onTap([this] {
        if (order("LCZB_clientopen")) frame.Close();
    });
}

void FamePanel::open() {
    wasOpened = true;
    ask(*this, "prestigePanel");
    social::Rankings::askForMyPlace(*this, stTopMsg::RANK_TYPE_FAME);
}

void FamePanel::takeFame(const ScriptMsg& message) {
    // Data that comes before `open` is ignored, which also keeps `showTopThree` from requesting
    // players' details for a page that hasn't been opened.
    if (!wasOpened || message.data.empty()) return;
    const Json data = Json::parse(message.first());
    showStanding(data);
    showTopThree(data.has("rank") ? data["rank"] : Json{});
}

void FamePanel::showStanding(const Json& data) {
    constexpr int progress = 285, title = 276, properties = 217, nextProperties = 221;
    constexpr int bonusWithoutAny = 7;
    constexpr double fullBar = 262;
    const int damage = data.number("damage", 0);
    // Without a positive damage the label shows 7%; a damage of 12 shows 12%.
    get<Q8Label>(fameBonusLabel).setText(text("fameMsg", 1) + toText(damage > 0 ? damage : bonusWithoutAny) + '%');
    dailyLoss.formatText(data.number64("daydelexp", 0));

    const i64 fame = data.number64("minexp", 0), needed = data.number64("maxexp", 0);
    get<Q8Label>(progress).setText(toText(fame) + " / " + toText(needed));
    // A fame of 50 out of 200 gives a quarter of 262, which is 65.5. The clamp keeps the bar
    // within its frame when the fame exceeds the need, and a need of 0 gives an empty bar instead
    // of a division by zero.
    bar.setWidth(needed > 0 ? float(fullBar * std::clamp(double(fame) / double(needed), 0.0, 1.0)) : 0);

    // Row 0 holds the number of levels, and level n is in row n + 1: with 10 levels, 0 to 9 read
    // rows 1 to 10. Any other level leaves the title as it is.
    if (const int level = data.number("prestigeid", -1); level >= 0 && level < textNumber("fameData", 0))
        get<Q8Label>(title).setText(textJson("fameData", level + 1).text("name", ""));

    const int effect = data.number("effid", 0);
    get<Q8Label>(properties).setText(fameProperties(effect, Ink{0xFFFFFF}));
    // The check keeps `effect + 1` from overflowing.
    get<Q8Label>(nextProperties).setText(effect < INT_MAX ? fameProperties(effect + 1, green) : "");
}

void FamePanel::showTopThree(const Json& names) {
    for (int number = 1; Place & place : places) {
        place.player = names.text(toText(number++), "");
        place.label.setText(shownName(place.player));
        // Clears the former player's looks at once, because the new ones come only with the reply.
        place.figure.setLooks({});
        items::Inspection::getme().requestOtherInfo(place.player, 0, items::Inspection::Origin::REQUEST_ORIGIN_FAME);
    }
}

// Finds the figure by name, so the replies may come in any order, and one for a player who has
// left the list changes nothing. Places without a player are skipped.
void FamePanel::setAppearence(const items::Inspected& player) {
    for (Place& place : places)
        if (!place.player.empty() && place.player == player.playerName) place.figure.setLooks(famousLooks(player));
}

void FamePanel::setMyRankInfo(int place) {
    constexpr int myPlace = 225, firstUnlisted = 100;
    // Place 99 is shown as a number, 100 and above as unlisted.
    get<Q8Label>(myPlace).setText(place < firstUnlisted ? toText(place) : "未上榜");
}

}
