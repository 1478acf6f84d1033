#include "ui/hud/frame/AttackButton.h"

#include "engine/component/doubleTap.h"
#include "game/combat/autoplay/AutoPass.h"
#include "game/combat/autoplay/Looting.h"
#include "game/combat/autoplay/targeting.h"
#include "game/guide/guideManager.h"
#include "game/script/notice.h"

namespace hud {

namespace {
constexpr float dimmedSign = 0.4f;
}

AttackButton::AttackButton(Q8Dialog& frame) : HudPage(frame) {
    playersSign.setAlpha(dimmedSign);
    // The signs stick out of the button, and a thumb that slips onto one mustn't send the character away from his fight.
    for (Q8Component* part : std::initializer_list<Q8Component*>{&get<Q8Button>(8), &playersSign, &monstersSign})
        listen(part->touched, [this](const Touch& touch) { onTouch(touch); });
    get<Q8Button>(33).onTap([this] { onAutoMonster(); });
    get<Q8Button>(631).onTap([] { combat::Looting::getme().startPickItem(); });
    follow(&AttackButton::showHunt, autoPlay.changed);
}

void AttackButton::onTouch(const Touch& touch) {
    constexpr float leastSwipe = 40;
    if (touch.phase != Touch::ended) return;
    const auto& button = get<Q8Button>(8);
    const Rect area = button.boundsOnStage().around(playersSign.boundsOnStage()).around(monstersSign.boundsOnStage());
    const float down = touch.now.y - touch.first.y;
    if (down >= leastSwipe) findMonster(Gesture::swipe);
    else if (down <= -leastSwipe) findPlayer(Gesture::swipe);
    else if (!seeksPlayers || !isStraySecondTap(pathTo(button), touch.now, area)) press();
}

// Chooses a target, which `combat::AutoPass` then strikes.
void AttackButton::press() {
    BaseCreature* selected = player.selected();
    if (selected && combat::isEnemy(*selected)) return attack(*selected); // also while a hunt has another target
    if (BaseCreature* foe = combat::chosenFoe(combat::Way::button)) return attack(*foe);
    combat::tellWhySpared();
    // Looks nearby first: the server's answer to `findMonster` could lead the character away.
    BaseCreature* next = seeksPlayers && selected && selected->isPlayer() ? combat::nearestEnemy() : nullptr;
    if (!next && selected) next = combat::AutoAttack(combat::Way::button);
    if (next) return attack(*next);
    if (!seeksPlayers) return findMonster(Gesture::tap);
    if (!selected || !selected->isDead()) return findPlayer(Gesture::tap);
    // The tap was meant for the creature that has just died, so it must not strike a bystander.
    player.select(nullptr);
    dropSecondTap();
}

void AttackButton::attack(BaseCreature& foe) {
    player.setHitTarget(&foe);
    player.m_boAutoBattle = true;
    foe.noteFightWithMainPlayer();
    combat::AutoPass::getme().strikeOnTheWay();
}

void AttackButton::findPlayer(Gesture gesture) {
    BaseCreature* found = combat::setAutoSelectTarget(enumCreature::TYPE_PLAYER);
    if (gesture == Gesture::swipe) turnSigns(true);
    if (found) {
        if (gesture == Gesture::tap || PlayerController::getme().fightsAutomatically) attack(*found);
        return;
    }
    player.select(nullptr);
    if (gesture == Gesture::tap) notice("当前没有可攻击的玩家");
    else onAutoMonster();
}

void AttackButton::findMonster(Gesture gesture) {
    if (gesture == Gesture::swipe) turnSigns(false);
    BaseCreature* found = combat::setAutoSelectTarget(enumCreature::TYPE_MONSTER);
    if (!found) found = combat::AutoAttack(combat::Way::button);
    if (found) attack(*found);
    autoPlay.requestServerForMonster();
}

void AttackButton::turnSigns(bool toPlayers) {
    seeksPlayers = toPlayers;
    Q8Panel& chosen = toPlayers ? playersSign : monstersSign;
    Q8Panel& other = toPlayers ? monstersSign : playersSign;
    other.setAlpha(dimmedSign);
    // Fades the sign in, out and in again.
    blink.start(*this, 750ms, ease::linear,
                [&chosen](float share) { chosen.setAlpha(1 - std::abs(std::fmod(share * 3, 2.f) - 1)); });
}

void AttackButton::onAutoMonster() {
    guide::guideManager::getme().cancelAutoAttack();
    autoPlay.switchByHand();
}

void AttackButton::showHunt() {
    if (!autoPlay.m_boAutoHoot()) return huntRing.stop();
    if (huntRing.running()) return;
    get<Q8Panel>(519).addChild(huntRing);
    huntRing.start();
}

}
