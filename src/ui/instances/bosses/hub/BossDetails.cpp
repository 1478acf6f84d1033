#include "ui/instances/bosses/hub/BossDetails.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/hud/fightSoulGate.h"
#include "game/items/ItemStore.h"
#include "game/items/effects.h"
#include "game/map/MapRoute.h"
#include "game/script/formats.h"
#include "game/script/orders.h"
#include "game/travel/Travel.h"

namespace instances {

namespace {

bool leadsToMaps(BossKind kind) { return kind == BossKind::home || kind == BossKind::wild; }

void leadToMap(Q8Button& button, int map, std::string caption) {
    button.setText(std::move(caption));
    button.setOnTap([map] {
        if (!order("JiZhanBoss_ChuanSong", map)) return;
        MapRoute::getme().ClearMapRoadPoint();
        travel::Travel::getme().expectTransfer();
    });
    button.show();
}

}

BossDetails::BossDetails(Q8Dialog& hub) : Page(hub) {
    Q8Panel& pictureFrame = get<Q8Panel>(154);
    pictureFrame.addChildAt(mysteryOverlay, pictureFrame.children().size() - 1); // behind the picture
    if (hud::isFightSoulOpen()) get<Q8Panel>(185).show();
    description.setWordWrap(true);
    setKillMarkers({});

    frame.listen(travel::Travel::getme().transferred, [this] { frame.Close(); });

    costRedraw.on(items::ItemStore::getme().changed);
    costItem.onTap([this] {
        if (selected && selected->cost)
            openDialog("BuyItemInfo", {.argument = formatText("%d,%d", selected->cost->id, cost.missing())});
    });
}

void BossDetails::setKind(BossKind next) {
    kind = next;
    get<Q8Panel>(97).setVisible(leadsToMaps(kind));
    get<Q8Panel>(109).setVisible(kind == BossKind::personal || kind == BossKind::tower);
    get<Q8Panel>(162).setVisible(kind == BossKind::realm);
    get<Q8Label>(157).setVisible(kind == BossKind::realm);
    minutes.setVisible(kind == BossKind::realm);
    description.setVisible(leadsToMaps(kind));
    if (leadsToMaps(kind)) setKillMarkers({});
    clear();
}

void BossDetails::clear() {
    selected.reset();
    for (Q8Component* control : std::initializer_list<Q8Component*>{&bossName, &levelRange, &requirement, &vipNeeded,
                                                                    &mysteryOverlay, &mysteryCaption, &realmButton})
        control->hide();
    for (Q8Label* label : {&minutes, &description, &soulPower}) label->setText("");
    picture.clear();
    drops.show({});
    respawn.stop();
    processMap({});
    showCost();
}

void BossDetails::show(const ListedBoss& boss) {
    clear();
    selected = boss;
    setBossInfo(boss);

    const MainPlayer& me = MainPlayer::getme();
    const Challenger player{me.level(), me.m_nRLevel.get()};
    if (const std::string rule = realmRuleOf(boss.bossId); !rule.empty()) {
        const auto [words, met] = realmRequirement(rule, player);
        requirement.setText("挑战需求：" + words, met ? green : red);
        requirement.show();
    }

    switch (kind) {
    case BossKind::home: return showHome(boss, player);
    case BossKind::personal: return showPersonal(boss, player);
    case BossKind::realm: return showRealm(boss);
    case BossKind::tower: return soulPower.setText(text("hunli4", boss.bossId));
    case BossKind::wild:
        soulPower.setText(text("hunli", boss.bossId));
        description.setText(text("yewaiboss", boss.id));
        return processMap(boss.maps);
    }
}

void BossDetails::setBossInfo(const ListedBoss& boss) {
    const stMonsterInfo& monster = mydb_gamecfg::getme().monster(boss.bossId);
    const bool isMysterious = boss.bossId == mysteriousBoss;
    picture.show(isMysterious ? mysteriousBoss : monster.dressId);
    bossName.setText(formatText("%s(%d级)", monster.showName, monster.level));
    bossName.setVisible(!isMysterious);
    mysteryOverlay.setVisible(isMysterious);
    mysteryCaption.setVisible(isMysterious);
    drops.show(dropsOf(boss.bossId));

    // A wild boss's row already shows its time.
    if (const int seconds = boss.respawn.secondsLeft(); seconds > 0 && kind != BossKind::wild) {
        timeCaption.show();
        respawn.start(seconds);
    }
}

void BossDetails::showHome(const ListedBoss& home, Challenger player) {
    soulPower.setText(text("hunli2", home.id));
    description.setText(text("bosshome", home.id));
    const auto [words, met] = homeRequirement(textNumber("bosshomelvl", home.id), textNumber("maxRelevel", 0), player);
    requirement.setText("挑战等级：" + words, greenIf(met));
    requirement.show();

    const bool hasVip = MainPlayer::getme().vipLevel() >= home.vipLvl;
    vipNeeded.setText(formatText("进入需求:VIP%d", home.vipLvl), greenIf(hasVip));
    vipNeeded.setVisible(home.namesVip);
    processMap(home.maps.empty() ? homeMaps : home.maps);
}

void BossDetails::showPersonal(const ListedBoss& boss, Challenger player) {
    constexpr Ink captionInk{0xFFCC00};
    soulPower.setText(text("hunli3", boss.bossId));
    const auto [words, met] = personalRequirement(boss.range, player);
    levelRange.setText(captionInk("挑战等级:") + (met ? green : red)(words));
    levelRange.show();
    showCost();
}

void BossDetails::showRealm(const ListedBoss& boss) {
    if (!boss.minutes.empty()) minutes.setText(boss.minutes + "分钟");
    if (boss.maps.empty()) return;
    const int id = boss.maps.front();
    const stWorldMapInfo* map = mydb_gamecfg::getme().worldMap.find(id);
    leadToMap(realmButton, id, map ? map->sName : "worldmap表中未配置此地图ID:" + toText(id));
}

void BossDetails::hideTime() {
    timeLeft.hide();
    timeCaption.hide();
}

void BossDetails::showCost() {
    constexpr Ink linkInk{0x009900};
    const bool costs = selected && selected->cost;
    for (Q8Label* label : std::initializer_list<Q8Label*>{&costItem, &costCaption, &costCount}) label->setVisible(costs);
    if (!costs) return;
    const items::Reward& needed = *selected->cost;
    costItem.setText("<u>" + linkInk(items::getItemName(needed.id)) + "</u>:");
    cost.show(items::ItemStore::getme().getItemCount(needed.id), needed.count);
}

void BossDetails::processMap(const std::vector<int>& maps) {
    for (Q8Button* button : mapButtons) button->hide();
    auto button = mapButtons.begin();
    for (const int id : maps) {
        const stWorldMapInfo* map = mydb_gamecfg::getme().worldMap.find(id);
        if (map && button != mapButtons.end()) leadToMap(**button++, id, map->sName);
    }
}

void BossDetails::setHomeMaps(const Json& mapIds) {
    homeMaps.clear();
    for (const Json& id : mapIds.list()) homeMaps.push_back(id.number());
    if (kind == BossKind::home) processMap(homeMaps);
}

// The markers may arrive after the player has opened another tab.
void BossDetails::setKillMarkers(const Json& markers) {
    constexpr int beforeFirst = 169;
    for (const int boss : {1, 2, 3}) {
        const std::string key = toText(boss);
        const bool isLeft = markers.has(key) && markers[key].number("flag", 0) != 1;
        get<Q8Label>(beforeFirst + boss).setVisible(isLeft && !leadsToMaps(kind));
    }
}

}
