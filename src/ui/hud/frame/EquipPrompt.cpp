/*
 * Looks once a frame for a better item than the one worn and offers it on a card. The card's
 * contents are filled in first, then it moves from its place in the frame to the dialogs layer,
 * where it waits five seconds for a tap. `putOnEquip` answers the offer: it sends the request,
 * returns the card to its place and starts `pause`, which holds back the next search. The player's
 * death takes the card down without putting the item on.
 */
#include "ui/hud/frame/EquipPrompt.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/network/TcpSock.h"
#include "game/creatures/sounds.h"
#include "game/hud/heroRecords.h"
#include "game/items/ItemStore.h"
#include "game/items/Wearer.h"
#include "game/items/propertyTexts.h"
#include "game/items/requests.h"
#include "game/script/orders.h"
#include "ui/widgets/textInk.h"

namespace hud {

using namespace items;

EquipPrompt::EquipPrompt(Q8Dialog& frame) : HudPage(frame) {
    get<Q8Label>(179).setHVAlign("topleft");
    cell.touchable = confirmation.touchable = false;
    place.hide();
    confirmation.hide();
    everyFrame([this] { lookForItem(); });
}

// Answers an open offer as a tap would before taking the card down; withdrawing first would leave
// no offer to answer.
void EquipPrompt::onHide() {
    prompt.end(PromptCard::End::tapped);
    prompt.withdraw();
}

// Withdraws the card, which would cover the revive dialog.
void EquipPrompt::waitForRevival() {
    if (!prompt.isUp()) return;
    prompt.withdraw();
    place.addChild(card);
    place.hide();
    // This offer ended without an answer, so the hints get the item back for another one.
    hints.offerAgain(cell.getStitem().i64ItemID);
}

void EquipPrompt::lookForItem() {
    if (player.isDead()) return waitForRevival();
    // `pause` covers both the confirmation and the wait after it, so no search starts during
    // either.
    if (!isShown() || prompt.isUp() || pause.running()) return;
    if (const auto offer = hints.checkBetterItems())
        showBetterEquip(*ItemStore::getme().bag().find(offer->item), offer->position);
}

void EquipPrompt::showBetterEquip(const stItem& item, int position) {
    // A position with a hero job above 0 belongs to a hero, and scores and properties then use
    // that job instead of the player's.
    const int heroJob = heroJobOf(position), job = heroJob > 0 ? heroJob : player.nJob();
    const stItem* worn = ItemStore::getme().getEquipByWearPos(position);
    isForHero = heroJob > 0;

    cell.setitem(item);
    get<Q8Label>(179).setText(item.showname(), Colour{item.getShowColor()});
    setPicture(get<Q8Panel>(601), isForHero ? "gengqiang_yxtx" : "gengqiang_jstx");
    get<Q8Panel>(602).setVisible(isForHero);
    if (isForHero) setPicture(get<Q8Panel>(602), "zhiye" + toText(heroJob));
    // An empty position counts as score 0, and a loss shows as 0: 1200 against a worn 900 gives
    // 300, 900 against 1200 gives 0.
    gain.show(toText(std::max(item.getEquipScore(job) - (worn ? worn->getEquipScore(job) : 0), 0)) + ',');
    showProperties(item, job);

    place.show();
    place.setPosition(isForHero ? Point{-80, -230} : Point{306, -230});
    confirmation.setPosition(isForHero ? Point{55, -256} : Point{395, -320});
    Q8UIManager::root(Layer::dialogs).addChild(card);
    // The card has left its parent, so it needs the place's global position, taken after the place
    // has moved to the player's or the hero's side.
    card.setPosition(place.toGlobal({}));
    prompt.offer(5s);
}

void EquipPrompt::showProperties(const stItem& item, int job) {
    constexpr int firstLabel = 452, firstMark = 455, mostLines = 3;
    const Ink nameInk = textInk("equipHintProp", 1), valueInk = textInk("equipHintProp", 2);
    const Properties values = propertiesOf(effectFor(item.row(), job));
    std::vector<std::string> lines;
    const auto add = [&](const std::string& name, PropRange range) {
        const i64 least = values[std::size_t(range.floor)], most = values[std::size_t(range.ceil)];
        if (least != 0 || most != 0) lines.push_back(nameInk(name + ": ") + valueInk(toText(least) + '-' + toText(most)));
    };
    add(getAttackPropName(job), attackRange(job));
    for (const int defence : {PROP_INDEX_MAXAC, PROP_INDEX_MAXMAC}) add(getPropName(defence), rangeOf(defence));

    for (int i = 0; i < mostLines; ++i) {
        // With two lines, labels 452 and 453 and marks 455 and 456 show, while 454 and 457 are
        // hidden.
        const bool hasLine = i < std::ssize(lines);
        for (const int id : {firstMark + i, firstLabel + i}) get<Q8Component>(id).setVisible(hasLine);
        if (hasLine) get<Q8Label>(firstLabel + i).setText(lines[std::size_t(i)]);
    }
}

bool EquipPrompt::putOnEquip(PromptCard::End how) {
    const bool tapped = how == PromptCard::End::tapped;
    const stItem* item = ItemStore::getme().bag().find(cell.getStitem().i64ItemID);
    // The player may have put on something better since the offer.
    const int position = !item ? -1 : isForHero ? hints.getWearPoisition_hero(*item) : hints.getWearPoisition(*item);
    // The whole level gift is put on only at a tap; when the time runs out, just the offered item
    // is.
    const bool takesGift = item && tapped && hints.isInLevelGift(item->i64ItemID);
    // A negative position means that the item is gone or no longer better, which settles the offer
    // without a request.
    const bool isDone = takesGift ? hints.putonLvlUpItems() : position < 0 || putonEquip(*item, TYPE_EQUIP, position);
    if (!isDone) return false;

    place.addChild(card);
    if (isForHero && position >= 0) ask(HeroAbilityRequest{i8(heroJobOf(position) - 1)});

    const bool wears = takesGift || position >= 0;
    if (wears && tapped) playSound("sound_sys_changeeup");
    confirmation.setVisible(wears);
    // The second timer replaces the first in the same field, so `lookForItem` stays blocked until
    // both have run out.
    pause = after(wears ? 2s : 0s, [this] {
        place.hide();
        confirmation.hide();
        pause = after(Milliseconds{textNumber("BetterEquipHintime", 1, 1000)}, [] {});
    });
    return true;
}

}
