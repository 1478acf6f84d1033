#include "ui/instances/bosses/SelmMiJing.h"

#include "engine/component/Ink.h"
#include "engine/config/BdfManager.h"
#include "engine/runtime/utf8.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/sounds.h"
#include "game/hud/gates.h"
#include "game/instances/SecretRealm.h"
#include "game/items/ItemStore.h"
#include "game/items/effects.h"
#include "game/script/dataInCode.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "ui/instances/bosses/bossData.h"

#include <numeric>

namespace instances {

namespace {

constexpr int firstRealmLevel = 1;

int ownRebirths() { return MainPlayer::getme().m_nRLevel.get(); }

// Levels 1 and 2 share a set of runes, 3 and 4 the next one, and so on.
std::array<int, RuneWheel::pieces> runesOfSecretLevel(int key) {
    constexpr int firstSet = 180100, lastSet = 180600, setPitch = 100, levelsWithOwnSet = 10;
    const int set = key >= 1 && key <= levelsWithOwnSet ? firstSet + (key - 1) / 2 * setPitch : lastSet;
    std::array<int, RuneWheel::pieces> runes{};
    std::iota(runes.begin(), runes.end(), set + 1);
    return runes;
}

// Returns "2转以下" for "秘境一层(2转以下)".
std::string requirementInName(std::string_view mapname) {
    const std::size_t bracket = mapname.find('(');
    if (bracket == std::string_view::npos) return "";
    std::u32string words = decodeUtf8(mapname.substr(bracket + 1));
    if (!words.empty()) words.pop_back();
    return encodeUtf8(words);
}

}

SelmMiJing::SelmMiJing() : Q8Dialog("selmmijing") {
    get<Q8TouchSheet>(73).setStyle(Q8TouchSheet::TOUCH_STYLE_VERTICAL);
    get<Q8TouchSheet>(73).setCross(false);
    for (const int ornament : {83, 124, 135}) get<Q8Panel>(ornament).touchable = false;
    noRunesMark.hide();
    showActivityHint(false);

    for (const Kind kind : {secret, elite, rift}) get<Q8TabButton>(kind).onTap([this, kind] { listLevels(kind); });
    get<Q8Button>(75).onTap([this] { enter(secret); });
    get<Q8Button>(91).onTap([this] { enter(elite); });
    get<Q8Button>(105).onTap([this] { enter(rift); });
    get<Q8LabelButton>(136).onTap([] { hud::openOrAlert("activeDialog", {.page = "activeness"}); });

    ownRedraw.on(items::ItemStore::getme().changed);
    ownRedraw.on(MainPlayer::getme().m_nRLevel.changed);
    onCode(1, [this] { show(); });
    onCode(20, &SelmMiJing::showEliteLevel);
    onCode(30, &SelmMiJing::showRiftLevel);
}

void SelmMiJing::onShow() {
    playOpenDialogSound(*this);
    if (get<Q8TabButton>(elite).selected()) listLevels(elite);
    else if (get<Q8TabButton>(rift).selected()) listLevels(rift);
    else listLevels(secret);
}

void SelmMiJing::listLevels(Kind kind) {
    const auto askAbout = [this, kind](int key) {
        if (kind == secret) return;
        needs.ask(*this, kind == elite ? "FB_JingYingMiJing_clientopen" : "FB_ShiKongLieHen_clientopen", key);
        ownNeeds.await();
    };
    const int listText = kind - secret + 1;
    const std::map<int, Json> listed = byNonzeroKey(textJson("selmmijing", listText));

    levels.restart();
    m_ncurkey.clear();
    for (const auto& [number, record] : listed) {
        SelmMiJingCell& cell = levels.add();
        cell.face.setText(record.text("mapname", ""));
        cell.face.onTap([this, &cell, kind, askAbout, key = number, level = record] {
            if (kind == rift) showActivityHint(key == firstRealmLevel);
            askAbout(key);
            select(kind, cell, key, level);
        });
    }
    showActivityHint(kind == rift && listed.contains(firstRealmLevel));
    askAbout(firstRealmLevel);
    if (!listed.empty()) select(kind, levels.front(), listed.begin()->first, listed.begin()->second);
}

void SelmMiJing::select(Kind kind, const SelmMiJingCell& chosen, int key, const Json& level) {
    for (SelmMiJingCell& cell : levels) cell.face.setSelected(&cell == &chosen);
    m_ncurkey = toText(key);
    if (kind == secret) showSecretLevel(key, level);
}

void SelmMiJing::showActivityHint(bool shown) {
    for (const int label : {136, 138, 139}) get<Q8Label>(label).setVisible(shown);
}

void SelmMiJing::showSecretLevel(int key, const Json& level) {
    secretRunes.show(runesOfSecretLevel(key));
    get<Q8Label>(60).setText(requirementInName(level.text("mapname", "")), green);
    writeOwned([this, level] {
        get<Q8Label>(62).setText(toText(ownRebirths()) + "转", suitsRebirths(level, ownRebirths()) ? green : red);
    });
}

void SelmMiJing::writeOwned(std::function<void()> write) {
    write();
    writeOwn = std::move(write);
}

void SelmMiJing::showEliteLevel(const ScriptMsg& message) {
    if (!needs.answered()) return;
    ownNeeds.answered();
    const Json level = dataInCode(message);
    get<Q8Label>(88).setText(level.text("NeedZSLV") + "转以上");
    writeOwned([this, needed = level["NeedItem"]] {
        get<Q8Label>(90).setText(toText(ownRebirths()) + "转");
        showNeededItems(needed);
    });

    if (!level.has("ShowPlane")) return;
    const Json plane = level["ShowPlane"];
    noRunesMark.setVisible(plane.isNull());
    if (plane.isNull()) return;
    std::vector<int> runes;
    for (const Json& entry : plane.list()) runes.push_back(entry.number("index"));
    eliteRunes.show(runes);
}

void SelmMiJing::showNeededItems(const Json& needed) {
    struct Line {
        int name, counts;
    };
    constexpr Line lines[] = {{93, 112}, {109, 86}, {108, 113}, {110, 114}};
    constexpr int lastLine = std::size(lines) - 1;
    const auto write = [this](Line line, std::string_view itemName, std::string counts) {
        get<Q8Label>(line.name).setText(std::string{itemName});
        get<Q8Label>(line.counts).setText(std::move(counts));
    };

    for (const Line line : lines) write(line, "", "");
    for (const auto& [key, entry] : needed.members()) {
        const int number = leadingInt(key);
        const items::Reward item = items::readReward(entry);
        write(lines[number >= 1 && number <= lastLine ? number - 1 : lastLine], items::getItemName(item.id),
              formatText("(%s/%s)", item.count, items::ItemStore::getme().getItemCount(item.id)));
    }
}

void SelmMiJing::showRiftLevel(const ScriptMsg& message) {
    static constexpr Ink itemInk{0x33FF00};
    if (!needs.answered()) return;
    ownNeeds.answered();
    if (visible()) trackerHold.emplace(hud::Hud::questArea);
    const Json level = dataInCode(message);
    writeOwned([this, ticket = items::readReward(level["NeedItem"]["1"])] {
        get<Q8Label>(100).setText(itemInk(formatText("%s*%d", items::getItemName(ticket.id), ticket.count)) + "(拥有" +
                                  itemInk(toText(items::ItemStore::getme().getItemCount(ticket.id))) + ")");
    });
    showRiftRewards(level["ShowPlane"]);
}

void SelmMiJing::showRiftRewards(const Json& byKey) {
    constexpr int keysOfFirstRow = 5;
    constexpr float side = 91, inset = 4, pitch = 110;
    riftRewards.clear();
    std::array<int, 2> inRow{};
    for (const auto& [key, entry] : byNonzeroKey(byKey)) {
        const std::size_t row = key > keysOfFirstRow;
        RiftReward& reward = *riftRewards.emplace_back(std::make_unique<RiftReward>());
        get<Q8Panel>(103).addChild(reward);
        reward.setBgImage("vip_itemBg", "1");
        reward.setSize(side, side);
        reward.setPosition(pitch * float(inRow[row]++), float(row) * (inset + itembox::side));
        reward.cell.setPosition(inset, inset);
        reward.cell.setReward(items::readReward(entry));
    }
}

// The client checks only the rebirths for the rift. The server decides the rest.
void SelmMiJing::enter(Kind kind) {
    constexpr int riftRebirths = 5;
    if (m_ncurkey.empty()) return;
    if (kind == rift && ownRebirths() < riftRebirths) return notice("转生等级不足，5转之后开启");
    const char* request = kind == secret ? "SLMJ_Enter" : kind == elite ? "FB_JingYingMiJing_JinRu" : "FB_ShiKongLieHen_JinRu";
    if (order(request, m_ncurkey) && kind != secret) SecretRealm::getme().mjlv = m_ncurkey;
}

}
