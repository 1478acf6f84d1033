#include "ui/hud/frame/magiccontainer.h"

#include "game/combat/skills/Skills.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/gates.h"
#include "game/hud/skillTap.h"
#include "game/items/ItemStore.h"
#include "game/items/ItemUse.h"
#include "game/items/requests.h"
#include "game/settings/UserSettings.h"
#include "ui/widgets/itembox.h"

#include <numbers>

namespace hud {

using combat::Slot;

namespace {
constexpr Milliseconds restAfterEmptying = 1s; // he may still be tapping what was in the slot

TextureRef iconOf(Slot slot, const Atlases& hudPictures) {
    if (slot.kind == Slot::skill) return hudPictures.find(formatText("skillIcon_%d_1", slot.id));
    return slot.kind == Slot::item ? itemIcon({.dwBaseID = slot.id}) : nullptr;
}
}

magiccontainer::magiccontainer(Q8Button& button, int row)
    : button(button), row(row), shade(button.atlases().find("control_circle_0")) {
    for (DisplayObject* part : std::initializer_list<DisplayObject*>{&icon, &shade, &count}) {
        part->touchable = false;
        button.overlay().addChild(*part);
    }
    shade.setPosition(5, 5);
    count.setSize(80, 22);
    count.setPosition(0, 70);
    count.setFontsize(18);
    count.setHVAlign("bottomright");
    count.setNativeFilter(Q8Filter::nameNativeFilter);
    button.addChild(glow);
    glow.setBgImage("main_skillopen", "4");
    glow.setPosition(-6, -6);
    glow.delay = 200ms;

    button.onTap([this] { use(); });
    listen(combat::QuickSlots::getme().changed, [this](int changed) {
        if (changed != this->row) return;
        if (content().kind == Slot::empty) restUntil = Clock::getme().now() + restAfterEmptying;
        showContent();
    });
    listen(combat::Skills::getme().changed, [this](int) { showGlow(); });
    listen(UserSettings::getme().changed, [this](const auto&) { showGlow(); });
    listen(combat::Skills::getme().cooling, [this] { startcolding(); });
    listen(items::ItemUse::getme().cooling, [this](int) { startcolding(); });
    showContent();
}

void magiccontainer::showContent() {
    icon.setTexture(iconOf(content(), button.atlases()));
    icon.setPosition(Point{button.width() - icon.width(), button.height() - icon.height()} * 0.5f);
    freshQuickItem();
    showGlow();
    startcolding();
}

void magiccontainer::freshQuickItem() {
    const items::ItemStore& store = items::ItemStore::getme();
    const bool holdsItem = content().kind == Slot::item;
    const int held = holdsItem ? store.getItemCount(content().id) : 0;
    count.setText(held > 1 ? toText(held) : "");
    if (holdsItem && held == 0 && store.isBagComplete()) combat::QuickSlots::getme().clear(row);
}

void magiccontainer::showGlow() {
    const combat::Skill* skill = content().kind == Slot::skill ? combat::Skills::getme().find(content().id) : nullptr;
    const bool works =
        skill && (skill->boContinuousCasting || skill->isopen || skill->skillid == MainPlayer::getme().nowSkillID() ||
                  UserSettings::getme().isAutoSkill(skill->skillid));
    if (!works) glow.stop();
    else if (!glow.running()) glow.start();
}

float magiccontainer::shareLeft() const {
    const auto share = [](Milliseconds left, Milliseconds whole) {
        return whole > 0ms ? float(left.count()) / float(whole.count()) : 0;
    };
    const auto [kind, id] = content();
    if (kind == Slot::item) {
        const auto cooldown = items::ItemUse::getme().cooldown(id);
        return share(cooldown.left(), cooldown.m_nColdTime);
    }
    const combat::Skill* skill = kind == Slot::skill ? combat::Skills::getme().find(id) : nullptr;
    return skill ? share(skill->coldTimeLeft(), skill->m_nColdTime) : 0;
}

void magiccontainer::startcolding() {
    const auto draw = [this] {
        const float left = shareLeft();
        shade.setVisible(left > 0);
        shade.setColdingData(2 * std::numbers::pi_v<float> * left);
        if (left <= 0) cooling.stop();
    };
    draw();
    if (shade.visible() && !cooling.running()) cooling = everyFrame(draw);
}

void magiccontainer::use() {
    const auto [kind, id] = content();
    if (kind == Slot::skill) return tapSkill(id, button.centreOnStage());
    if (kind == Slot::empty) {
        if (const Milliseconds now = Clock::getme().now(); now < restUntil) {
            restUntil = now + restAfterEmptying;
            return;
        }
        openOrAlert("characterDialog", {.page = "quickslots"});
        return;
    }
    items::ItemUse& itemUse = items::ItemUse::getme();
    const items::stItem* item = items::ItemStore::getme().getbasestItem(id);
    if (!item || itemUse.isColdIng(id)) return;
    if (items::requestUse(item->i64ItemID)) itemUse.SetColdTime(item->row());
}

}
