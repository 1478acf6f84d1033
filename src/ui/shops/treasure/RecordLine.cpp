/*
 * Lays out one line of a prize list from left to right: the player if there is one, the words,
 * then the item's name. Each part is placed by the width of the one before it, so setinfo() must
 * set the texts in this order. The subclasses mainly supply a Form with their labels, words and
 * gaps.
 */
#include "ui/shops/treasure/RecordLine.h"

#include "engine/component/Ink.h"
#include "game/creatures/shownNames.h"
#include "ui/widgets/itemshowpanel.h"

namespace shops {

namespace {
constexpr int ownPrizeText = 202, exchangedText = 234, drewText = 236; // indices in the section "system"
constexpr float intoTheColon = -8;                                     // closes the gap that a full-width colon leaves
}

RecordLine::RecordLine(const Q8Component& pattern, Form lineForm) : Row(pattern), form(std::move(lineForm)) {
    setHeight(form.height);
    // Without automatic widths, setinfo() would place the next label wrongly. `player` is null in
    // a line that names no player.
    for (Q8Label* label : {player, &words, &itemName})
        if (label) label->setAutoSize(TextField::horizontal);
    // The handler reads `item` at the time of the tap, so a reused row opens the prize that it
    // shows now.
    itemName.onTap([this](const Triggered& touch) { itemshowpanel::getme().showitempanel(item, items::TYPE_SHOW, touch.at); });
}

void RecordLine::setinfo(const TreasureRecord& record) {
    // A blank record empties all the texts, so that a reused row keeps nothing of its former
    // prize.
    const bool isBlank = record.itemId == 0 || record.count == 0 || (player && record.player.empty());
    item = {.dwBaseID = isBlank ? 0 : record.itemId, .dwCount = 1};

    if (player) {
        player->setText(isBlank ? "" : shownName(record.player));
        words.setPosition(player->x() + player->width() + form.gapBeforeWords, words.y());
    }
    words.setText(isBlank ? "" : form.words);

    const bool isKnown = item.ItemBase() != nullptr;
    const std::string shown{isKnown ? item.showname() : form.unknownItem};
    itemName.setText(isBlank || shown.empty() ? "" : "<u>" + shown + "</u>", isKnown ? Colour{item.getShowColor()} : Colour{red});
    itemName.setPosition(words.x() + words.width() + form.gapBeforeItem, itemName.y());
}

mygetiteminfocell::mygetiteminfocell(const Q8Component& pattern)
    : RecordLine(pattern, {.wordsLabel = 90,
                           .itemLabel = 92,
                           .words = text("system", ownPrizeText),
                           .gapBeforeItem = intoTheColon,
                           .unknownItem = "数据库没有找到该物品，请配置正确"}) {}

getiteminfocell::getiteminfocell(const Q8Component& pattern)
    : RecordLine(pattern, {.playerLabel = 95,
                           .wordsLabel = 96,
                           .itemLabel = 97,
                           .words = text("system", drewText) + "：",
                           .gapBeforeWords = 4,
                           .gapBeforeItem = intoTheColon}) {}

getiteminfo2cell::getiteminfo2cell(const Q8Component& pattern)
    : RecordLine(pattern, {.playerLabel = 47,
                           .wordsLabel = 46,
                           .itemLabel = 45,
                           .height = 30,
                           .words = formatText(" %s：", text("system", exchangedText))}) {
    // The other labels are placed from this one's x, so this shifts the whole line. Once is
    // enough, because setinfo() never moves the player's label.
    get<Q8Label>(47).setX(0);
}

}
