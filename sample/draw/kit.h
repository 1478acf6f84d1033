#pragma once

#include "Picture.h"
#include "ornaments.h"

// Functions that draw the common pictures, also for use in the features' pictures. Most of them fill the canvas.
namespace kit {

// Panels
Area whole(const Canvas&, double margin = 0, double radius = 0);
void dialog(Canvas&);
void panel(Canvas&);
void inset(Canvas&);
void row(Canvas&, bool chosen);
void tip(Canvas&);
void banner(Canvas&, double length, double from);
void alertFrame(Canvas&);
void titleStrip(Canvas&);
void noticeStrip(Canvas&);
void backdrop(Canvas&);

// Buttons
enum State { up = 1, over = 11, down = 21, disabled = 31 };

struct Face {
    Ramp ground;
    Color light;
};
inline const Face amberFace{{{0, rgb(0xc07a2c)}, {0.5, rgb(0x8d4a17)}, {1, rgb(0x5a260b)}}, paint::amber};
inline const Face blueFace{{{0, rgb(0x3d6ba4)}, {0.5, rgb(0x234678)}, {1, rgb(0x132849)}}, paint::sky};
inline const Face redFace{{{0, rgb(0xb8402f)}, {0.5, rgb(0x86211a)}, {1, rgb(0x4c0e0d)}}, paint::flame};
inline const Face greyFace{{{0, rgb(0x4a5262)}, {0.5, rgb(0x343b49)}, {1, rgb(0x222833)}}, paint::mist};

using Sign = void (*)(Canvas&); // adds an icon button's sign to the path; x and y go from -10 to 10
void face(Canvas&, Area a, const Face& wanted, State state);
void button(Canvas&, const Face& look, State state);
void cross(Canvas&);
void plus(Canvas&);
void minus(Canvas&);
void arrow(Canvas&);
void back(Canvas&);
void cog(Canvas&);
void iconButton(Canvas&, Sign sign, double turn, bool round, const Face& look, State state);
void tab(Canvas&, State state, bool upright);
// Adds a picture for each state: NAME_1, NAME_11, NAME_21 and NAME_31.
void inStates(Pictures& all, const std::string& pack, const std::string& name, int w, int h,
              const std::function<void(Canvas&, State)>& draw);

// Other controls
void checkBox(Canvas&, bool round, bool ticked, bool enabled);
void barGround(Canvas&);
void barFill(Canvas&, const Ramp& metal);
void thumb(Canvas&, bool pressed);
void edit(Canvas&);
void combo(Canvas&);
void dropDown(Canvas&);
void dot(Canvas&, const Ramp& stone, double margin = 2.5);
void selection(Canvas&);
void frameNinth(Canvas&, int index);
void expander(Canvas&, bool open);
void halo(Canvas&, double turn);
void cell(Canvas&, const Ramp& quality, double light);
void padlock(Canvas&);
void star(Canvas&, bool lit);
void stick(Canvas&);
void knob(Canvas&, bool pressed);
void spinner(Canvas&, int frame);

// Digits and words
struct Lettering {
    Ramp metal;
    Color edge;
};
namespace outline {
inline const Color brown = rgb(0x2a1204), night = rgb(0x070b14), blood = rgb(0x2c0303), forest = rgb(0x03210f),
                   deep = rgb(0x06163a);
}
void digitStrip(Canvas&, const std::string& glyphs, const Ramp& metal, Color edge);
void word(Canvas&, const std::string& words, const Ramp& metal, Color edge);
Picture digits(const std::string& pack, const std::string& name, const std::string& glyphs, int glyphWidth, int height,
               const Lettering&);
Picture caption(const std::string& pack, const std::string& name, const std::string& words, int width, int height,
                const Lettering&);

// Icons of items, 64 x 64
void carve(Canvas&, const Ramp& metal, double depth, double tone = 0.52); // makes the path look like a solid object
void potion(Canvas&, const Ramp& liquid);
void sword(Canvas&, const Ramp& steel);
void staff(Canvas&);
void fan(Canvas&);
void robe(Canvas&, const Ramp& cloth);
void armour(Canvas&);
void ring(Canvas&);
void necklace(Canvas&);
void crystal(Canvas&);
void nugget(Canvas&, const Ramp& stuff, double radius, int corners); // ore or a soul stone
void feather(Canvas&, const Ramp& vane);
void rebirthPill(Canvas&, const Ramp& stuff);
void scroll(Canvas&);
void book(Canvas&);
void coin(Canvas&, double x, double y, double r);
void coins(Canvas&);
void ingot(Canvas&);
void key(Canvas&);
void chest(Canvas&);
void helmet(Canvas&);
void boots(Canvas&);
void shield(Canvas&);
Picture onTheGround(int icon, const std::function<void(Canvas&)>& draw); // how the item with this icon lies on the map

// Icons of skills, 64 x 64. Each draws a `field`, its sign, then the `edge`.
void field(Canvas&, Color dark, Color light);
void edge(Canvas&);
void flame(Canvas&, double k, Color color);
void fire(Canvas&);
void ice(Canvas&);
void thunder(Canvas&);
void heal(Canvas&);
void slash(Canvas&);
void talisman(Canvas&);
void ward(Canvas&);
void beast(Canvas&);

// The common pictures themselves
Pictures panels();
Pictures buttons();
Pictures controls();
Pictures numbers();
Pictures icons();

}
