/*
 * Shows the fight-soul tab and sends its orders. The server's code 201 delivers every position
 * with the exchange terms, and code 202 delivers a single position; both pass through `takeTotal`,
 * which must store the total level before the positions are drawn. Levels are also written to the
 * shared `GameData`, while prices and the soul held stay in this page. Upgrades and exchanges are
 * first checked here to give a quick refusal, and their results come back as new server messages.
 * Worn items, level and gold trigger their own redraws.
 */
#include "ui/character/fightsoul/FightSoulDialog.h"

#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/gates.h"
#include "game/items/ItemStore.h"
#include "game/items/propertyTexts.h"
#include "game/items/purse.h"
#include "game/items/soulChains.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "ui/character/fightsoul/fightSoulRules.h"

#include <fmt/format.h>

namespace character {

namespace {

// Entries of "fightSoulMsg".
enum SoulText {
    // The grade is added to this entry, so grades 0 to 6 use the entries 20 to 26. A further grade
    // would run into `opensAtSuffix`.
    firstGradeText = 20,
    opensAtSuffix = 27,
    soulHelp = 28,
    positionLevelPattern = 100,
    lacksGoldForSoul = 102,
    soulExplanation = 105,
    soulExchangeLevel = 107,
    soulExchangeLocked = 108,
    highestSoulTotal = 109
};
const std::string& soulText(int entry) { return text("fightSoulMsg", entry); }

std::string describeSoulLevel(const stFightSoul& row) {
    using namespace items;
    const auto line = [](const std::string& name, int least, int most) {
        // A range whose upper value is 0 yields an empty string, so an attribute that the row does
        // not raise takes up no line.
        return most > 0 ? name + ':' + GREEN_COLOR(formatText(" +%d-%d", least, most)) + "<br>" : "";
    };
    return line(getAttackPropName(), row.minattk, row.maxattk) + line(getPropName(PROP_INDEX_MINAC), row.mindef, row.maxdef) +
           line(getPropName(PROP_INDEX_MINMAC), row.minmdef, row.maxmdef);
}

}

FightSoulDialog::FightSoulDialog(Q8Dialog& frame)
    : Page(frame, {.name = "fightsoul", .layout = "juese_zhanhun", .into = 889, .deafUntilShown = true}) {
    for (int position = 1; position <= fightsoul::positionCount; ++position) {
        panelOf(position).touchGroup = true;
        panelOf(position).onTap([this, position] { choose(position); });
    }
    upgradeButton.onTap([this] { upgrade(); });
    get<Q8LabelButton>(805).onTap([this] {
        hud::openOrAlert("BossJiZhan");
        this->frame.Close();
    });
    wireExchange();
    wireHelp();
    get<Q8Label>(539).setText(soulText(soulExplanation));
    levelBonus.setWordWrap(true);
    levelBonus.setLeading(6);
    // Nothing has come from the server yet, so these draw the starting state: position 1 marked
    // and no soul.
    showMarker(chosen);
    showSoul();

    // The bonus includes a share of the worn items' values, so it changes with the items and not
    // only with the server's messages.
    redrawBonus.on(items::ItemStore::getme().changed);
    onCode(201, &FightSoulDialog::onAllPositions);
    onCode(202, &FightSoulDialog::onOnePosition);
}

void FightSoulDialog::wireExchange() {
    // The handle stays visible while the drawer is closed, so the clip area includes it.
    Q8Button& handle = get<Q8Button>(804);
    // The top edge is where the handle stands when the drawer is open. With a frame 400 high, a
    // panel 300 high and a handle 40 high at y -40, the area starts at 60, is 340 high and ends at
    // the frame's lower edge.
    drawerFrame.clipRect = Rect{0, handle.y() + drawerFrame.height() - drawerPanel.height(), drawerFrame.width(),
                                drawerPanel.height() + handle.height()};
    handle.onTap([this] { drawer.toggle(); });
    drawer.mayOpen = [this, &handle] {
        constexpr Point aboveHandle{0, -160};
        if (mayExchange()) return true;
        // The notice is placed relative to the handle, 160 above its centre, and the drawer stays
        // closed.
        setServerGlobalStringMsg(soulText(soulExchangeLocked), NoticePlace::usual, handle.centreOnStage() + aboveHandle);
        return false;
    };
    exchangeButton.onTap([this] { exchange(); });

    MainPlayer& player = MainPlayer::getme();
    // The level decides the colour of one label and the gold that of the other, so either change
    // has to redraw them.
    redrawExchange.on(player.levelTold);
    redrawExchange.on(player.m_dwGold.changed);
    redrawExchange.on(player.m_dwBindGold.changed);
    redrawExchange.now();
}

void FightSoulDialog::wireHelp() {
    Q8Panel& wholeTab = get<Q8Panel>(498);
    Q8Button& helpButton = get<Q8Button>(769);
    get<Q8Label>(807).wrap().setText(soulText(soulHelp));
    // One handler serves the whole tab. A tap on the help button shows the help, even if it is
    // already open, and a tap elsewhere in the tab hides it.
    wholeTab.onTap([this, &helpButton](Triggered& tap) { help.setVisible(&tap.target == &helpButton); });
}

void FightSoulDialog::onShow() {
    showTotal();
    redrawBonus.now();
}

void FightSoulDialog::onAllPositions(const Json& message) {
    int position = 0;
    for (const Json& one : message["wstab"].sequence()) {
        // Positions are numbered by their order in the message, not by its keys, and entries
        // beyond the last known position are dropped.
        if (++position > fightsoul::positionCount) break;
        positions[position] = {one.number("lvl"), one.number64("maxexp")};
        data.updateFightSoulLvl(position, positions[position].level);
    }
    const Json terms = message["exchangetab"];
    exchangeGold = terms.number64("gold");
    get<Q8Label>(504).setText(toText(terms.number64("exp")));
    goldNeeded.setText(toText(exchangeGold));
    costs.answered();
    get<Q8Label>(508).setText(toText(terms.number64("soul")));
    // The price in `exchangeGold` has to be stored before this, since the colour of the gold label
    // depends on it.
    redrawExchange.now();
    // The soul held is called "curexp" in this message but "cursoul" in the one for a single
    // position, so the caller picks it out. The total must be stored before `showPositions`, which
    // reads it to decide what can be touched.
    takeTotal(message, message.number64("curexp"));
    showPositions();
}

void FightSoulDialog::onOnePosition(const Json& message) {
    const int position = message.number("pos"), level = message.number("lvl");
    // A position out of range is not stored, but the total and the soul in the same message are
    // still taken over.
    if (position >= 1 && position <= fightsoul::positionCount) {
        data.updateFightSoul(message);
        positions[position] = {level, message.number64("maxexp")};
    }
    takeTotal(message, message.number64("cursoul"));
    // For a position at level 0 without experience, the positions and the bonus are left as drawn.
    // Only what `takeTotal` shows is renewed.
    if (level != 0 || message.number64("curexp") != 0) showPositions();
}

void FightSoulDialog::takeTotal(const Json& message, i64 soulHeld) {
    data.fightSoulLvl = message.number("totallvl");
    soulOfTotal = message.number64("maxexp");
    soul = soulHeld;
    showTotal();
    showSoul();
}

void FightSoulDialog::choose(int position) {
    chosen = position;
    ask(*this, "updatelWarSoulPanel", position);
    // The price and details are drawn at once from what is already stored, without waiting for the
    // answer to the request.
    showSoul();
    showChosenPosition();
}

void FightSoulDialog::upgrade() {
    using namespace fightsoul;
    const int level = data.getFightSoulLvl(hud::GameData::transRealPos(chosen));
    const Refusal refusal = refusalOfUpgrade(data.fightSoulLvl, level, soul, soulNeeded());
    // A refusal found here counts only while no result is awaited. Otherwise the numbers may be
    // out of date, for example when an exchange is about to bring soul, and the order is sent for
    // the server to decide.
    if (refusal != Refusal::none && !Answers::getme().awaitsResult()) return notice(soulText(int(refusal)), upgradeButton);
    if (isAdvanced(data.fightSoulLvl)) LuaScript::getme().answerAt = upgradeButton.centreOnStage();
    orderAttempt("upgradeWarSoul", chosen);
}

void FightSoulDialog::exchange() {
    // As with upgrades, missing gold is not reported while a result is still awaited.
    if (!items::isGoldSatisfy(exchangeGold) && !Answers::getme().awaitsResult())
        return notice(soulText(lacksGoldForSoul), exchangeButton);
    LuaScript::getme().answerAt = exchangeButton.centreOnStage();
    orderMore("exchangeWarSoulExp");
}

// The required level is configured as an entry among the texts, so it is read as a number.
bool FightSoulDialog::mayExchange() const { return MainPlayer::getme().level() >= textNumber("fightSoulMsg", soulExchangeLevel); }

i64 FightSoulDialog::soulNeeded() const {
    const auto position = positions.find(chosen);
    // From the advanced stage on, each position has its own price. At a total of 60 with position
    // 3 chosen, a stored 300 is used; at 59, or for a position not yet received, the price of the
    // total applies.
    return fightsoul::isAdvanced(data.fightSoulLvl) && position != positions.end() ? position->second.soulNeeded : soulOfTotal;
}

void FightSoulDialog::showSoul() {
    get<Q8Label>(520).setText(toText(soul));
    get<Q8Label>(545).formatText(soulNeeded());
}

void FightSoulDialog::showPositions() {
    for (const auto& [position, told] : positions) {
        Q8Panel& panel = panelOf(position);
        // Each label's ID follows that of its panel: position 3 has panel 526 and label 527.
        Q8Label& label = get<Q8Label>(panel.ID + 1);
        const bool isOpen = told.level < fightsoul::lockedLevel;
        const int opensAt = fightsoul::openingTotal(position);
        // A locked position can be touched once the total reaches its opening level, because it
        // has to be chosen before an upgrade can open it.
        panel.touchable = isOpen || data.fightSoulLvl.get() >= opensAt;
        panel.setBgImage("fsicon" + toText(position) + (isOpen ? "2" : ""), "1");
        if (isOpen) label.setText(formatText(soulText(positionLevelPattern), told.level), YELLOW_COLOR);
        else label.setText(toText(opensAt) + soulText(opensAtSuffix), greenIf(panel.touchable));
    }
    showChosenPosition();
    redrawBonus.now();
}

void FightSoulDialog::showChosenPosition() {
    const int total = data.fightSoulLvl;
    const MainPlayer& player = MainPlayer::getme();
    // Without a job there is no row to look up, so the old text stays. Game masters are told about
    // it.
    if (player.nJob() <= 0) {
        if (player.m_btGmType.get() > 0)
            setServerGlobalStringMsg("战魂初阶" + toText(total) + "级属性没有配置", NoticePlace::alertBox);
        return;
    }
    levelBonus.setText(describeSoulLevel(mydb_gamecfg::getme().fightSoul(player.nJob(), total)));

    const bool isAdvanced = fightsoul::isAdvanced(total);
    Q8Panel& detailFrame = get<Q8Panel>(538);
    Q8Label& name = get<Q8Label>(547);
    Q8Label& factor = get<Q8Label>(548);
    detailFrame.setVisible(isAdvanced);
    name.setVisible(isAdvanced);
    factor.setVisible(isAdvanced);
    if (!isAdvanced) return;

    showMarker(chosen);
    // All positions share one detail frame, which moves into the chosen panel. Its coordinates are
    // then relative to that panel, so it is set back to 0, 0.
    panelOf(chosen).addChild(detailFrame);
    detailFrame.setPosition(0, 0);
    name.formatText(text("fightSoulPos", chosen));
    // A position that the server has not sent counts as locked, which also avoids a lookup that
    // would throw.
    const int level = positions.contains(chosen) ? positions.at(chosen).level : fightsoul::lockedLevel;
    factor.setText(fmt::format("{}%", items::getFightSoulFactor(level)));
}

void FightSoulDialog::showMarker(int position) {
    constexpr int beforeFirst = 760;
    for (int each = 1; each <= fightsoul::positionCount; ++each) get<Q8Panel>(beforeFirst + each).setVisible(each == position);
}

void FightSoulDialog::showTotal() {
    constexpr int emblem = 740, topMark = 900;
    const int total = data.fightSoulLvl, grade = fightsoul::gradeOf(total);
    // The grade is derived from the total at each redraw and stored beside it, so the two agree in
    // the shared data.
    data.fightSoulGrade = grade;
    get<Q8Panel>(emblem).setBgImage("zidj" + toText(grade), "1");
    get<Q8Label>(546).formatText(total);
    Q8Label& cap = get<Q8Label>(521);
    cap.formatText(fightsoul::levelCap(grade));
    cap.setVisible(grade > 0);

    const bool isAtTop = total >= textNumber("fightSoulMsg", highestSoulTotal);
    Q8Label& gradeText = get<Q8Label>(808);
    gradeText.setText(soulText(firstGradeText + grade));
    gradeText.setVisible(!isAtTop);
    // At the highest total there is nothing left to upgrade, so the mark replaces both the button
    // and the grade's text.
    upgradeButton.setVisible(!isAtTop);
    get<Q8Panel>(topMark).setVisible(isAtTop);
}

void FightSoulDialog::showFightSoulProp() {
    using namespace enumCreature;
    constexpr int attackName = 777, attack = 512, defence = 515, magicDefence = 516;
    const int job = MainPlayer::getme().nJob();
    // Any job other than these two gets the last picture, including a job that is not yet known.
    get<Q8Panel>(attackName).setBgImage(job == JOB_TAOIST ? "fdsgj" : job == JOB_WARRIOR ? "fwlgj" : "fmfgj", "1");

    const fightsoul::Bonus bonus = fightsoul::playersBonus();
    for (const auto& [label, range] :
         {std::pair{attack, bonus.attack}, {defence, bonus.defence}, {magicDefence, bonus.magicDefence}})
        get<Q8Label>(label).setText(toText(range.least) + '-' + toText(range.most));
    power.setNumber(bonus.fightPower());
}

void FightSoulDialog::refreshExchangeExp() {
    get<Q8Label>(904).setTextColor(greenIf(mayExchange()));
    goldNeeded.setTextColor(greenIf(items::isGoldSatisfy(exchangeGold)));
}

}
