/*
 * Shows single looks of the wardrobe, each with a button to wear it or take it off and a label for
 * the time left. Configuration comes in first through setInfo, which starts the row as not owned,
 * and setData then applies the server's state. Whether a look is worn is not stored but compared
 * with the player at each use, so the caption has to be refreshed after his looks change.
 */
#include "ui/character/wardrobe/wardrobeRows.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/orders.h"

namespace character {

WardrobeRow::WardrobeRow(const Q8Component& pattern, Ids ids)
    : Row(pattern), button(get<Q8Button>(ids.button)), timeLabel(get<Q8Label>(ids.timeLabel)),
      highlight(get<Q8Panel>(ids.highlight)) {
    // Touches pass the highlight by, so a chosen row can still be tapped.
    highlight.touchable = false;
    highlight.hide();
    // Kind, look and worn state are read at the tap, not when the row is made. The last argument
    // is 1 to take off and 0 to wear.
    button.onTap([this] { order("dressWearAndTakeoff", int(kind), look(), int{isWorn()}); });
}

void WardrobeRow::setInfo(const stAttireData& attire, AttireKind listedAs) {
    kind = listedAs;
    dressId = attire.dressId;
    femaleDressId = attire.dressId2;
    setStatus(0);
}

void WardrobeRow::setData(const Json& state) { setStatus(state.number("status", 0)); }

// 0: not owned; above 0: owned for this number of seconds; below 0: owned permanently.
void WardrobeRow::setStatus(int status) {
    constexpr Colour ownedColour{0xFFFFFF}, notOwnedColour{0xA8A8A8};
    isOwned = status != 0;
    button.setBgImage(isOwned ? "attirebutton" : "gray_attirebutton", "1,11,21,31");
    button.setEnabled(isOwned);
    button.setTextColor(isOwned ? ownedColour : notOwnedColour);
    updateButton();

    if (status > 0) return ticker.start(status);
    // The ticker writes to the same label, so it has to stop before the fixed text is set.
    ticker.stop();
    timeLabel.setText(untimedText);
}

void WardrobeRow::updateButton() {
    enum Caption { wear = 10, takeOff, notOwned };
    // The captions are entries 10 to 12 of "attireMsg", in the order of the enum.
    button.setText(text("attireMsg", !isOwned ? notOwned : isWorn() ? takeOff : wear));
}

int WardrobeRow::look() const { return kind == AttireKind::dress && MainPlayer::getme().isFemale() ? femaleDressId : dressId; }

bool WardrobeRow::isWorn() const {
    const MainPlayer& player = MainPlayer::getme();
    switch (kind) {
    // Either sex's id counts as this dress, whereas look() returns only the one for the player's
    // sex.
    case AttireKind::dress: return player.dress() == dressId || player.dress() == femaleDressId;
    case AttireKind::weapon: return player.weaponId() == dressId;
    case AttireKind::title: return player.titleId() == dressId;
    case AttireKind::wing: return player.wingId() == dressId;
    }
    return false;
}

AttirePanel::AttirePanel(const Q8Component& pattern) : WardrobeRow(pattern, {.button = 13, .timeLabel = 38, .highlight = 43}) {
    // Until the first state arrives the row is uncovered and can be tried on, though its button is
    // disabled.
    cover.hide();
}

void AttirePanel::setInfo(const stAttireData& attire, AttireKind listedAs) {
    constexpr int firstStar = 15, stars = 10;
    // With 3 stars, panels 15 to 17 are visible and 18 to 24 hidden.
    for (int i = 0; i < stars; ++i) get<Q8Panel>(firstStar + i).setVisible(i < attire.star);
    Q8Label& description = get<Q8Label>(14);
    description.setWordWrap(true);
    description.setHtmlText(attire.desc);
    get<Q8Label>(25).setText(attire.name);
    get<Q8Panel>(29).setBgImage("icon_" + toText(attire.icon), "1");
    WardrobeRow::setInfo(attire, listedAs);
}

void AttirePanel::setData(const Json& state) {
    // A state without "open" counts as closed and brings up the cover.
    const bool open = state.number("open", 0) == 1;
    content.setVisible(open);
    cover.setVisible(!open);
    WardrobeRow::setData(state);
}

TitlePanel::TitlePanel(const Q8Component& pattern) : WardrobeRow(pattern, {.button = 35, .timeLabel = 36, .highlight = 44}) {
    get<Q8Label>(36).setWordWrap(true);
}

void TitlePanel::setInfo(const stAttireData& attire, AttireKind listedAs) {
    get<Q8Panel>(34).setBgImage("icon_" + toText(attire.id), "1");
    // Must precede the base call, whose setStatus(0) already writes this text into the label.
    untimedText = attire.desc;
    WardrobeRow::setInfo(attire, listedAs);
}

}
