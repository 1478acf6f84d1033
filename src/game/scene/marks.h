#pragma once

#include "engine/display/Container.h"
#include "engine/display/Image.h"
#include "engine/display/TextField.h"
#include "game/creatures/records.h"

class BaseCreature;

// Pictures and texts around a creature. Their positions count from its `drawPoint`. `MapLoader` loads their atlases.

TextureRef creaturePicture(std::string_view name);
TextureRef headPicture(std::string_view name);

inline constexpr float groundBelow = 20; // from the draw point down to where rings and shadows lie

// Shows pictures one after another in an endless loop, centred on its position.
class PictureLoop final : public DisplayObject {
public:
    PictureLoop(std::string_view prefix, Milliseconds interval); // the pictures of the creatures' atlas that begin so
    PictureLoop(const std::vector<TextureRef>&, Milliseconds interval);
    void restart();
    const Image* shown() const; // null if it has no pictures
    Rect bounds() const override { return {}; }

private:
    void draw(Painter&, const Inherited&) const override;
    std::vector<Image> pictures;
    Milliseconds interval, began{};
};

std::unique_ptr<PictureLoop> makeSelectionRing();
std::unique_ptr<PictureLoop> makeBossRing();

float healthBarTop(const BaseCreature&); // from its draw point, whether or not the bar shows

// A health bar, and for players a bar for the inner power below it.
class HealthBar final : public Container {
public:
    HealthBar(bool withInnerPower, float top);
    void setHealth(int now, int most) { fill(health, now, most); }
    void setInnerPower(int now, int most) { fill(innerPower, now, most); }

private:
    static void fill(Image&, int now, int most);
    Image trough, health, innerPower;
};

// Makes the field a line of text in the world, centred on its position. It shows names without zone tags such as "[12区]".
void writeInWorld(TextField&, std::string_view, Colour, float size = 16);

// A speech bubble above a creature. Its position is the tip of the bubble.
class monstertalkpanel final : public Container {
public:
    explicit monstertalkpanel(const std::string& line);

private:
    Image bubble{creaturePicture("select_talknpc")};
    TextField words;
};

// The treasure box above its carrier, with the remaining time. Its position is the middle of its lower edge.
class TreasureBox final : public Container {
public:
    TreasureBox(CreatureId carrier, int seconds);
    const CreatureId carrier;

private:
    Image box{creaturePicture("main_headicon1tiem_1")};
    TextField timeLeft;
    Scope scope;
};
