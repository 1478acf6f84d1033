/*
 * Shows the main player's running passive buffs as a row of icons that moves with him. The row is
 * laid out anew when the buffs change and when one of them runs out, and `draw` paints the filled
 * slots.
 */
#include "game/combat/state/BuffImage.h"

#include "game/combat/skills/SkillUtils.h"
#include "game/scene/WorldScene.h"

namespace combat {

BuffImage::BuffImage() {
    constexpr Point fromBarTop{-21, 10};
    MainPlayer& player = MainPlayer::getme();
    setPosition(fromBarTop + Point{0, healthBarTop(player)});
    WorldScene::getme().attachToMainPlayer(*this);
    scope.listen(player.buffsChanged, [this] { layOut(); });
    layOut();
}

void BuffImage::layOut() {
    constexpr float pitch = 11;
    const Milliseconds now = Clock::getme().now();
    // A new scope for each layout, so that timers belong to the buffs found in this one.
    untilOneEnds.emplace();
    std::vector<std::pair<Milliseconds, int>> running;
    for (const auto& [id, buff] : MainPlayer::getme().m_BuffMap) {
        // A buff without an end is stored with -1 seconds, so it counts as over here and gets no
        // icon.
        const Milliseconds left = buff.nBuffStartTime + std::chrono::seconds{buff.nBuffTime} - now;
        if (left <= 0ms || !SkillUtils::isPassiveSkill(id)) continue;
        running.emplace_back(buff.nBuffStartTime, id);
        untilOneEnds->after(left, [this] { layOut(); });
    }
    // Sorted by start, then by id. With six running, the two latest get no slot until an older one
    // ends.
    std::ranges::sort(running);
    for (std::size_t i = 0; i < slots.size(); ++i) {
        Slot& slot = slots[i];
        slot.buffId = i < running.size() ? running[i].second : 0;
        slot.buffImage.setTexture(slot.buffId != 0 ? creaturePicture("bufficon_" + std::to_string(slot.buffId)) : TextureRef{});
        slot.buffImage.setX(pitch * float(i));
    }
}

std::vector<int> BuffImage::shownBuffs() const {
    std::vector<int> ids;
    for (const Slot& slot : slots)
        if (slot.buffId != 0) ids.push_back(slot.buffId);
    return ids;
}

void BuffImage::draw(Painter& painter, const Inherited& mine) const {
    for (const Slot& slot : slots)
        if (slot.buffId != 0) slot.buffImage.paint(painter, mine);
}

}
