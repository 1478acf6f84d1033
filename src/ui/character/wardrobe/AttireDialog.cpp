/*
 * Lets the player try on looks on a doll and keeps the rows of four tabs in step with the server.
 * Selecting a tab builds its rows once from the configuration and asks for their states, which the
 * reply gives by place in the list and not by id. Tapping an open row changes only the doll, while
 * a change on the player himself updates the buttons and then the doll. Showing the dialog again
 * drops whatever was tried on.
 */
#include "ui/character/wardrobe/AttireDialog.h"

#include "engine/component/Q8TouchSheet.h"
#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/orders.h"

#include <cmath>

namespace character {

namespace {

struct WardrobeTab {
    AttireKind kind;
    int list;   // the control with its rows
    int idList; // the entry of "attireMsg" with its ids
    float gap;
};
// The place in this table is the tab's index, and `rows` uses the same index. The kind sent to the
// server differs from it: the wings are tab 2 but kind 4.
constexpr WardrobeTab wardrobeTabs[] = {
    {AttireKind::dress, 39, 1, 2}, {AttireKind::weapon, 40, 2, 4}, {AttireKind::wing, 41, 3, 4}, {AttireKind::title, 42, 4, 4}};
constexpr int firstWardrobeTab = 2; // the dialog opens on the wings
constexpr int attireTemplate = 26, titleTemplate = 33;

DollLooks looksOfPlayer() {
    const MainPlayer& player = MainPlayer::getme();
    return {.dress = player.dress(), .weapon = player.weaponId(), .wing = player.wingId()};
}

}

AttireDialog::AttireDialog() : Q8Dialog("zhuangban"), askedTab(firstWardrobeTab) {
    for (const int pattern : {attireTemplate, titleTemplate}) get<Q8Panel>(pattern).hide();
    previewPanel.addChild(titlePicture);
    dressNote.hide();

    for (int tab = 0; tab < std::ssize(wardrobeTabs); ++tab) tabs.onSelect(tab, [this, tab] { askForStates(tab); });
    listen(tabs.tabselected, [this](int tab) { buildRows(tab); });
    // The listener for tabselected has to be in place before this, because nothing else builds the
    // rows of the first tab.
    tabs.setSelectIndex(firstWardrobeTab);

    listen(MainPlayer::getme().lookTold, [this] {
        Answers::getme().told();
        updateAttires();
        followPlayer();
    });
    onCode(1, &AttireDialog::takeStates);
}

void AttireDialog::onShow() {
    askForStates(askedTab);
    worn = looksOfPlayer();
    wornTitle = MainPlayer::getme().titleId();
    preview(worn);
    previewTitle(wornTitle);
}

void AttireDialog::buildRows(int tab) {
    auto& built = rows.at(std::size_t(tab));
    if (!built.empty()) return;
    const WardrobeTab& rules = wardrobeTabs[tab];
    const Fields<','> ids{text("attireMsg", rules.idList)};
    float top = 0;
    for (std::size_t i = 0; i < ids.size(); ++i) {
        // The slot is added before the lookup, so an unknown id leaves a null row. If the second
        // of three ids is unknown, the third state still reaches the third row.
        std::unique_ptr<WardrobeRow>& row = built.emplace_back();
        const stAttireData* attire = mydb_gamecfg::getme().attire.find(ids.number(i));
        if (!attire) continue;
        if (rules.kind == AttireKind::title) row = std::make_unique<TitlePanel>(get<Q8Panel>(titleTemplate));
        else row = std::make_unique<AttirePanel>(get<Q8Panel>(attireTemplate));
        row->setY(top);
        get<Q8TouchSheet>(rules.list).addChild(*row);
        row->setInfo(*attire, rules.kind);
        // The pointer stays valid while the list grows, since growth moves the unique_ptr and not
        // the row it owns.
        row->onTap([this, tab, tapped = row.get()] { choose(tab, *tapped); });
        top += row->height() + rules.gap;
    }
}

void AttireDialog::askForStates(int tab) {
    askedTab = tab;
    const AttireKind kind = wardrobeTabs[tab].kind;
    told.ask(*this, "dressPanel", int(kind));
    dressNote.setVisible(kind == AttireKind::dress);
}

void AttireDialog::takeStates(const Json& reply) {
    // Drops a late reply to an earlier question. The states do not name their tab, so they would
    // otherwise be put on the rows of the tab asked last.
    if (!told.answered()) return;
    const auto& asked = rows[std::size_t(askedTab)];
    const std::vector<Json> states = reply.sequence();
    for (std::size_t i = 0; i < std::min(asked.size(), states.size()); ++i)
        if (asked[i]) asked[i]->setData(states[i]);
}

void AttireDialog::updateAttires() {
    for (const auto& ofTab : rows)
        for (const auto& row : ofTab)
            if (row) row->updateButton();
}

void AttireDialog::choose(int tab, const WardrobeRow& chosen) {
    if (!chosen.isOpen()) return;
    for (const auto& row : rows[std::size_t(tab)])
        if (row) row->setChosen(row.get() == &chosen);

    // Starting from the doll and not from the player keeps what was tried on in the other tabs.
    DollLooks looks = doll.looks();
    switch (wardrobeTabs[tab].kind) {
    case AttireKind::dress: looks.dress = chosen.look(); break;
    case AttireKind::weapon: looks.weapon = chosen.look(); break;
    case AttireKind::wing: looks.wing = chosen.look(); break;
    case AttireKind::title: previewTitle(chosen.look()); break;
    }
    preview(looks);
}

// The figure follows what the player puts on or takes off, and keeps what he only tries on.
void AttireDialog::followPlayer() {
    // Compares the player with his own last looks, not with the doll. If he wears wing 1 and tries
    // on wing 2, a new dress leaves wing 2 on the doll, but taking off wing 1 sets the doll's wing
    // to 0.
    const DollLooks before = std::exchange(worn, looksOfPlayer());
    DollLooks looks = doll.looks();
    for (const auto part : {&DollLooks::dress, &DollLooks::weapon, &DollLooks::wing})
        if (worn.*part != before.*part) looks.*part = worn.*part;
    preview(looks);
    const int title = MainPlayer::getme().titleId();
    if (std::exchange(wornTitle, title) != title) previewTitle(title);
}

void AttireDialog::preview(DollLooks looks) {
    looks.dress = DollLooks::dressFor(looks.dress, MainPlayer::getme().isFemale());
    doll.setLooks(looks);
}

// Some titles have no picture.
void AttireDialog::previewTitle(int titleId) {
    constexpr float titleTop = -200;
    // An id of 0 or below means no title, and a title without a picture also ends with no texture.
    titlePicture.setTexture(titleId > 0 ? atlases().findOptional(formatText("icon_%d_1", titleId)) : nullptr);
    // Centred after the texture is set, because the picture's width enters the sum. A panel of 300
    // and a picture of 101 give 99.5, rounded down to 99.
    titlePicture.setPosition(std::floor((previewPanel.width() - titlePicture.width()) / 2), titleTop);
}

}
