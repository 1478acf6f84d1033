#include "game/scene/marks.h"

#include "engine/display/AssetManager.h"
#include "engine/runtime/text.h"
#include "game/creatures/BaseCreature.h"
#include "game/scene/FigureLook.h"
#include "game/script/formats.h"

namespace {

constexpr float barWidth = 41, ringScale = 0.8f;
constexpr Outline labelOutline{.colour = Colour{0x050303}, .radius = 1.25f};

std::unique_ptr<PictureLoop> makeRing(std::string_view prefix, Milliseconds interval) {
    auto ring = std::make_unique<PictureLoop>(prefix, interval);
    ring->setScale(ringScale);
    ring->setY(groundBelow);
    return ring;
}

}

TextureRef creaturePicture(std::string_view name) { return AssetManager::getme().getTextureInAtlas("creature_atlas", name); }
TextureRef headPicture(std::string_view name) { return AssetManager::getme().getTextureInAtlas("npchead", name); }

PictureLoop::PictureLoop(std::string_view prefix, Milliseconds interval)
    : PictureLoop(numberedPictures(AssetManager::getme().getTextureAtlas("creature_atlas"), prefix), interval) {}

PictureLoop::PictureLoop(const std::vector<TextureRef>& textures, Milliseconds interval)
    : pictures(textures.size()), interval(interval) {
    for (std::size_t i = 0; Image & picture : pictures) {
        picture.setTexture(textures[i++]);
        picture.setPosition(-picture.width() / 2, -picture.height() / 2);
    }
}

void PictureLoop::restart() { began = Clock::getme().now(); }

const Image* PictureLoop::shown() const {
    return pictures.empty() ? nullptr : &pictures[std::size_t((Clock::getme().now() - began) / interval) % pictures.size()];
}

void PictureLoop::draw(Painter& painter, const Inherited& mine) const {
    if (const Image* picture = shown()) picture->paint(painter, mine);
}

std::unique_ptr<PictureLoop> makeSelectionRing() { return makeRing("select_red_", 100ms); }
std::unique_ptr<PictureLoop> makeBossRing() { return makeRing("select_boss_", 110ms); }

float healthBarTop(const BaseCreature& creature) { return creature.isMonster() && creature.isBoss() ? -130 : -100; }

HealthBar::HealthBar(bool withInnerPower, float top)
    : trough(creaturePicture(withInnerPower ? "bloodbg" : "human_bloodbg_1")), health(creaturePicture("human_bloodhp_1")),
      innerPower(creaturePicture("human_bloodng_1")) {
    setPosition(-trough.width() / 2, top);
    health.setPosition(1, 1);
    innerPower.setPosition(1, 5);
    addChild(trough);
    addChild(health);
    if (withInnerPower) addChild(innerPower);
}

void HealthBar::fill(Image& bar, int now, int most) {
    if (most > 0) bar.setSize(barWidth * std::clamp(float(now) / float(most), 0.f, 1.f), bar.height());
}

// The field's width and height are 0, so the text is centred on the field's position.
void writeInWorld(TextField& field, std::string_view text, Colour colour, float size) {
    field.setOutline(labelOutline);
    field.setFormat({.size = size, .colour = colour, .bold = true});
    if (std::string shown = getRealName(text); shown != field.text()) field.setText(std::move(shown));
}

monstertalkpanel::monstertalkpanel(const std::string& line) {
    constexpr Point size{174, 74}, margin{8, 3};
    constexpr float tail = 8;
    setPivot({size.x / 2, size.y});
    words.setSize(size.x - 2 * margin.x, size.y - tail - 2 * margin.y);
    words.setPosition(margin);
    words.setWordWrap(true);
    words.setShrink(true);
    words.setText(line);
    addChild(bubble);
    addChild(words);
}

TreasureBox::TreasureBox(CreatureId carrier, int seconds) : carrier(carrier) {
    box.setPosition(-box.width() / 2, -box.height());
    timeLeft.setY(-78);
    addChild(box);
    addChild(timeLeft);

    const auto write = [this, end = Clock::getme().now() + std::chrono::seconds{seconds}] {
        const auto left = std::max(std::chrono::round<std::chrono::seconds>(end - Clock::getme().now()), 0s).count();
        writeInWorld(timeLeft, formatText("%d:%.2d", left / 60, left % 60), Colour{}, 32);
    };
    write();
    scope.every(1s, write);
}
